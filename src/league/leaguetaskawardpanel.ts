import type { item } from '../common/item';
import type { Label } from '../engine';
import { ITEMID_LEAGUE_SHOP_MONEY, ITEMID_LEAGUE_SKILL_MONEY, ITEMID_MONEY } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';

/** What tasks of the league bring. */
export interface TaskAward {
  readonly skillitemnum: number;
  readonly storeitemnum: number;
  /** Oil for the league's lamp. */
  readonly buildingnum: number;
  /** The task's own award; 0 when there is none. */
  readonly awardid: number;
  readonly awardnum: number;
}

/** What finished tasks have brought; whatever comes in while it is open is added. */
export class leaguetaskawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  skillMoney!: item;
  shopMoney!: item;
  own!: item;
  lblOil!: Label;
  private award!: TaskAward;

  override onLoad(): void {
    super.onLoad();
    this.setEnableClickOutHide(true);
  }
  override show(father: PanelOwner | null, award: TaskAward): void {
    super.show(father, true, true);
    this.fill(award);
  }
  addData(more: TaskAward): void {
    const { award } = this;
    const awardid = award.awardid || more.awardid;
    this.fill({
      skillitemnum: award.skillitemnum + more.skillitemnum,
      storeitemnum: award.storeitemnum + more.storeitemnum,
      buildingnum: award.buildingnum + more.buildingnum,
      awardid,
      awardnum: award.awardnum + (more.awardid === awardid ? more.awardnum : 0),
    });
  }
  private fill(award: TaskAward): void {
    this.award = award;
    this.skillMoney.setItem(ITEMID_LEAGUE_SKILL_MONEY, award.skillitemnum);
    this.shopMoney.setItem(ITEMID_LEAGUE_SHOP_MONEY, award.storeitemnum);
    this.own.setItem(award.awardid || ITEMID_MONEY, award.awardnum);
    this.lblOil.text = `+${award.buildingnum}`;
  }
}
