/*
 * Lets the player choose one general and pay at the altar to revive or heal him. The mode given on
 * opening decides the texts, the price table, the request and which generals are listed. Showing,
 * a morning reload and a successful request all lead through loadInfo, which reads the stored role
 * info and then rebuilds the heads. A tap on a head sets the choice that the button later sends.
 */
import { nichePicture } from '../../art/prison/altar';
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { setPanelTitle } from '../../common/panelframe';
import { caculateTotalPrice } from '../../common/tieredprices';
import { getBuyTournamentTimesCF, getCommConfInt, getTips } from '../../data/configdata';
import { ownGenerals } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Button, type Label, type Node, ScrollView, type Sprite } from '../../engine';
import { byWorth } from '../../generals/growth/upgradechoosepetpanel';
import { pethead } from '../../generals/pethead';
import { ask, isAsking } from '../../net/ask';
import { reqPrisonGetInfo } from '../../net/requestprotocol';
import {
  COMMCONF_PRISON_PK_GENERAL_LVL,
  ParamWrapper_SORP as cmd,
  ITEMID_PRISON_CURE_BADGE,
  PRISON_ALTAR_CURE,
  PRISON_ALTAR_REVIVE,
  PRISON_CURE_BADGE_CURE_BUY_TIMES,
  PRISON_CURE_BADGE_REVIVE_BUY_TIMES,
  type TGeneralDb,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';

/**
 * Keys into the table of modes, and what other panels pass on opening. The server is sent the
 * mode's operation instead.
 */
export const [REVIVE, CURE] = [1, 2];
const HEAD = 90 / 104;

/**
 * Nothing left, or less than nothing, counts as fallen.
 */
const isFallen = ({ iprisoncurhp }: TGeneralDb): boolean => iprisoncurhp <= 0;
const modes = {
  [REVIVE]: {
    niche: 'revive',
    title: 'mechanism1',
    action: 'resurrection',
    done: 'resurrectionsuccess',
    none: '没有倒下的刺客',
    prices: PRISON_CURE_BADGE_REVIVE_BUY_TIMES,
    operation: PRISON_ALTAR_REVIVE,
    needs: isFallen,
  },
  [CURE]: {
    niche: 'cure',
    title: 'mechanism2',
    action: 'healing2',
    done: 'treatmentsuccess',
    none: '没有受伤的刺客',
    prices: PRISON_CURE_BADGE_CURE_BUY_TIMES,
    operation: PRISON_ALTAR_CURE,
    // With a full life of 100, a general at 50 is listed, while one at 0 or at 100 is not. The
    // fallen are left to the other mode, so nobody appears in both.
    needs: (general: TGeneralDb) => !isFallen(general) && general.iprisoncurhp !== general.iprisonfullhp,
  },
} as const;

/** Brings back somebody who has fallen in the tower, or heals somebody who is hurt. */
export class mechanismpanel1and2 extends panelbase {
  override bHideClickOut = true;
  niche!: Sprite;
  list!: scrollview;
  emptytip!: Label;
  costnode!: Node;
  lblPrice!: Label;
  resurrectionbtn!: Button;
  petHeadPrefab?: Prefab;
  private mode: (typeof modes)[number] = modes[REVIVE];
  /**
   * Points at a head inside the list, so it has to be let go whenever the heads are destroyed.
   */
  private chosen: pvelinehead | null = null;

  protected override readonly eachMorning = (): void =>
    reqPrisonGetInfo(() => this.isShowing() && this.loadInfo(), { waiting: false });

  override onLoad(): void {
    super.onLoad();
    commonprefabmanager.createItemLabel(ITEMID_PRISON_CURE_BADGE, this.costnode);
  }
  override show(father: PanelOwner | null, mode: number = REVIVE): void {
    super.show(father);
    this.mode = modes[mode];
    // Dropped before loading, because buildList would otherwise try to choose the same general
    // again in the new mode.
    this.chosen = null;
    this.loadInfo();
  }
  private loadInfo(): void {
    const role = getUserDb('prisonRoleInfo');
    // Without role info there is no count to reckon the price from, so the panel stays as it is.
    if (!role) return;
    const { mode } = this;
    setPanelTitle(this.node, getTips(mode.title));
    setButtonString(this.resurrectionbtn, getTips(mode.action));
    this.niche.picture = nichePicture(mode.niche);
    // Revivals and cures are counted apart, so paying for one doesn't raise the price of the
    // other. The price below is for one more after that many.
    const times = mode.operation === PRISON_ALTAR_REVIVE ? role.irevivetimes : role.icuretimes;
    this.lblPrice.text = String(caculateTotalPrice(getBuyTournamentTimesCF(mode.prices), times, 1));
    this.buildList();
  }
  /**
   * Remembers the chosen general by id, since the heads are about to be destroyed, and chooses him
   * again if he is still listed. After a successful revival he no longer passes the filter, so
   * nobody is chosen.
   */
  private buildList(): void {
    const chosen = this.chosen?.getPetInsId();
    this.chosen = null;
    const content = this.list.getComponent(ScrollView)!.content!;
    content.destroyAllChildren();
    // Generals below the level needed for prison fights are left out, however hurt they are.
    const least = getCommConfInt(COMMCONF_PRISON_PK_GENERAL_LVL);
    const generals = ownGenerals()
      .filter((general) => general.shlvl >= least && this.mode.needs(general))
      .sort(byWorth());
    for (const general of generals) {
      const node = this.petHeadPrefab!();
      node.scale = HEAD;
      content.addChild(node);
      const head = node.getComponent<pvelinehead>('pvelinehead')!;
      head.setData(general.igeneralinsid);
      head.showPrisonLife();
      // Grey, but still to be tapped: fallen generals can be chosen here.
      if (isFallen(general)) node.getComponent(pethead)!.setGray(true);
      head.setCallBack(this, this.clickPetCallBack);
      if (general.igeneralinsid === chosen) this.clickPetCallBack(head);
    }
    // Comes after the heads have been added, since the size depends on them.
    this.list.recaculateSize();
    this.emptytip.node.active = !generals.length;
    this.emptytip.text = this.mode.none;
  }
  /**
   * Tapping the chosen head again switches its effect off and on, so it stays chosen.
   */
  private clickPetCallBack(head: pvelinehead): void {
    this.chosen?.showEffect(false);
    this.chosen = head;
    head.showEffect(true);
  }

  private reqPrisonAltar(): void {
    const { operation: itype, done } = this.mode;
    if (!this.chosen) return showToast(getTips('nochoicepet'));
    // After the one on its way the next costs more than stands there.
    if (isAsking(cmd.CMD_PRISON_ALTAR)) return;
    // The success message appears even if the panel has been closed; only the redraw needs it
    // alive. By then the general's life and the number of uses have changed, so list and price are
    // both drawn anew.
    const tell = () => {
      if (this.isValid) this.loadInfo();
      showToast(getTips(done));
    };
    ask(cmd.CMD_PRISON_ALTAR, { itype, igeneralinsid: this.chosen.getPetInsId() }, tell, { waiting: false });
  }
  protected override readonly taps: Taps = {
    resurrectionbtn: () => this.reqPrisonAltar(),
  };
}
