/*
 * Draws one class of the ladder from a ClassEntry and sends the request for what can be taken
 * there. updateItem stores the index and the entry, and showAwards, the buttons and the request
 * read them, so it has to run first. The index counts from 0 and classes from 1. When an award
 * arrives, the entry's onCollected passes it to whoever supplied the entry.
 */
import type { SilkState } from '../art/career';
import { getTips } from '../data/configdata';
import { extractIDnum, isSeverOpenLessAWeek } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Picture, type Sprite } from '../engine';
import { reqGetCareerAward } from '../net/requestprotocol';
import type { TCommAward } from '../proto';
import { CAREER_DAY_AWARD, CAREER_LV_AWARD, type TCareerPrivilegeCF } from '../proto';
import { setButtonString } from '../shell/nodes';
import type { awardrow } from './awardrow';
import type { careerlevelflag } from './careerlevelflag';

/** The class of a silk, and what waits there. */
export interface ClassEntry {
  readonly config: TCareerPrivilegeCF;
  /** The player's class. */
  readonly curCareerLv: number;
  readonly goldCanGet: boolean;
  readonly itemCanGet: boolean;
  /**
   * Receives the index from 0, not the class number.
   */
  readonly onCollected: (index: number, type: number, awards: readonly TCommAward[]) => void;
}

/** The third thing of a promotion comes only while the zone is new. */
const EXTRA = 2;

/** One official class as a hanging silk: its badge, its salary or the award of the promotion, and the button to take it. */
export class careerlevelitem extends Component {
  index = -1;
  silk!: Sprite;
  silks!: Readonly<Record<SilkState, Picture>>;
  flag!: careerlevelflag;
  lblName!: Label;
  lblAward!: Label;
  awards!: awardrow;
  btnGetGold!: Button;
  btnGet!: Button;
  entry!: ClassEntry;

  updateItem(index: number, entry: ClassEntry): void {
    this.index = index;
    this.entry = entry;
    const { config, curCareerLv: level, goldCanGet, itemCanGet } = entry;
    // At level 3 the indexes 0 to 2 are held, 2 is also the present class, 3 is the next one, and
    // 4 and above are far.
    const isHeld = index < level;
    const isNow = index === level - 1;
    this.silk.picture = this.silks[isNow ? 'now' : isHeld ? 'held' : index === level ? 'next' : 'far'];
    this.flag.updateShield(config.sasseturl, config.sdegree, isHeld);
    this.lblName.text = config.scareerdesc;
    this.btnGet.node.active = itemCanGet;
    // The award of the promotion goes first and hides the salary button while it waits. On the
    // present class that button stays in view once the salary is taken, but disabled and with
    // another caption.
    this.btnGetGold.node.active = !itemCanGet && (goldCanGet || isNow);
    this.btnGetGold.interactable = goldCanGet;
    setButtonString(this.btnGetGold, getTips(goldCanGet ? 'receiverewardmoney' : 'alreadyreceive'));
    this.showAwards(isHeld, isNow);
  }
  /** Of a class that was held before only what is left of its salary. */
  private showAwards(isHeld: boolean, isNow: boolean): void {
    const { config, goldCanGet, itemCanGet } = this.entry;
    const isNew = isSeverOpenLessAWeek();
    // A held class shows its salary; an earlier one with nothing left gets a count of 0, which
    // empties the row. A class still ahead shows the award of its promotion, taken from the
    // open-zone columns while the zone is new.
    const [id, count] = isHeld
      ? [config.idayawardid, isNow || goldCanGet ? config.idayawardnums : 0]
      : isNew
        ? [config.iopenzoneawardid, config.iopenzoneawardnums]
        : [config.iawardid, config.iawardnums];
    const cells = this.awards.show(count > 0 ? extractIDnum(id, count) : []);
    const limited = isNew && !isHeld ? getTips('timelimit') : '';
    this.lblAward.text = cells.length ? limited + getTips(isHeld ? 'careersalary' : 'willacquire') : '';
    for (const [i, cell] of cells.entries()) {
      cell.setDiscountStr(isNew && i === EXTRA && getTips('timelimit'));
      // The present class is marked as taken once neither salary nor promotion award is left.
      cell.showSelectStatusNode(isNow && !goldCanGet && !itemCanGet);
    }
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.btnGetGold.node) this.reqGetAward(CAREER_DAY_AWARD);
    if (target === this.btnGet.node) this.reqGetAward(CAREER_LV_AWARD);
  }
  reqGetAward(type: number): void {
    // Both are kept from before the request, since by the time the answer comes this item may show
    // another class.
    const { index, entry } = this;
    reqGetCareerAward(index + 1, type, ({ vawardlist }) => {
      // A salary is announced at once, while the award of a promotion goes to onCollected alone.
      if (type === CAREER_DAY_AWARD) postEvent(userEvent.showCommAwardArray, vawardlist);
      entry.onCollected(index, type, vawardlist);
    });
  }
}
