/*
 * Shows one row of an activity that rewards reaching a number: its text, progress, awards and the
 * button that fits its state. updateItem stores the target first, derives from the player's record
 * whether the award is taken, ready or still to be earned, and leaves the text to showProgress or,
 * for limited awards, to showLimit. These steps and the click handler read the stored target, so
 * updateItem must run before them. A claim does not change the row itself: the reply shows the
 * awards and posts an event for the refresh.
 */
import { fillCells, type item } from '../../../common/item';
import { getItemCF, getTips } from '../../../data/configdata';
import { getKpiActiveCF, getKpiActiveKey, isSdkUnitPriceFen, thingsIn } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type RichText } from '../../../engine';
import { reqGetScoreAward } from '../../../net/requestprotocol';
import * as proto from '../../../proto';
import { showCommAwardPanel } from '../../../shell/factories';
import { CommSkipScene } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { progressbar } from '../../../shell/widgets/progressbar';
import { inCurrency } from '../../payments/prices';

/** A number to be reached in an activity, and how far the player is. */
export interface Target {
  /** The server's name for the activity. */
  readonly keyid: number;
  readonly curcount: number;
  /**
   * Its ionecount changes meaning with the activity: a category for general calls, the upper limit
   * for general compose, and the way to go for consumption.
   */
  readonly activegift: proto.TKpiActiveGiftCF;
  readonly activeDb: proto.KpiActiveDb;
}

/** The server's number for the targets of an activity is the activity's own number plus this. */
const TARGETS = 10_000;

/** Where the count is raised. */
const ways: Readonly<Record<number, number>> = {
  [proto.KPI_ACTIVE_LOTTERY_ADVANCED_WANTED]: 18,
  [proto.KPI_ACTIVE_SSR]: 18,
  [proto.KPI_ACTIVE_FLYING_KITE_FLY]: 17,
  [proto.KPI_ACTIVE_CAVE_SPRING_SCORE]: 9,
  [proto.KPI_ACTIVE_LUCKY_TURNTABLE]: 507,
  [proto.KPI_ACTIVE_LUCKY_TURNTABLE_HIGH]: 510,
  [proto.KPI_ACTIVE_DOT_MORE_HAND]: 508,
  [proto.KPI_ACTIVE_REWARD_SYSTEM]: 1,
  [proto.KPI_ACTIVE_SCORE_AWARD]: 23,
  [proto.KPI_ACTIVE_QUICK_KILL]: 1,
  [proto.KPI_ACTIVE_GENERAL_CALL]: 18,
  [proto.KPI_ACTIVE_GENERAL_COMPOSE]: 25,
  [proto.KPI_ACTIVE_ADD_UP_RECHARGE]: 505,
  [proto.KPI_ACTIVE_DIVINE]: 32,
};

/** Height of the text above a progress bar, and above the two lines that limited awards have instead. */
const [ABOVE_BAR, ABOVE_LIMIT] = [16, 27];

export class accumulationactiveitem extends Component {
  /**
   * Counts from 0, while the server counts targets from 1, so lookups and claims use index + 1.
   */
  index = -1;
  progressbar!: progressbar;
  deslab!: Label;
  /** Only where the awards are limited. */
  deslab2!: RichText;
  cells!: readonly item[];
  btnGet!: Button;
  btnGoto!: Button;
  btnNotAble!: Button;
  lblNotAble!: Label;
  private target!: Target;

  /**
   * Exactly one of the three buttons ends up active: btnGet when ready, btnGoto when still to be
   * earned, btnNotAble when taken or waiting for a day.
   */
  updateItem(index: number, target: Target): void {
    Object.assign(this, { index, target });
    const { keyid, activeDb, activegift } = target;
    const award = activeDb.mscoreaward[index + 1];
    const taken = (award?.igettimes ?? 0) > 0;
    // With ibuffpktid 5 the award is ready at igettimes 0 and taken at igettimes 1; without a
    // record it is neither.
    const ready = !taken && (award?.ibuffpktid ?? 0) > 0;
    // For log-ins the player can only wait for the next day, so there is no button.
    const waits = !taken && !ready && keyid === proto.KPI_ACTIVE_CONTINUE_LOGIN;
    this.btnGet.node.active = ready;
    this.btnGoto.node.active = !taken && !ready && !waits;
    this.btnNotAble.node.active = taken || waits;
    this.lblNotAble.text = getTips(waits ? 'othergetlab' : 'alreadyreceive');
    const limited = keyid === proto.KPI_ACTIVE_GENERAL_COMPOSE;
    this.progressbar.node.active = !limited;
    this.deslab2.node.active = limited;
    this.deslab.node.y = limited ? ABOVE_LIMIT : ABOVE_BAR;
    if (limited) this.showLimit();
    else this.showProgress();
    this.showAwards(activegift.igiftid, taken, !limited);
  }

  private showProgress(): void {
    const { keyid, activegift } = this.target;
    const { ionecount } = activegift;
    let total = activegift.itotalcount;
    // Capped so that the bar can't pass its end: 45 of 30 is shown as 30/30. The equality test for
    // ATTR_CATEGORY_ALL below relies on this too.
    let count = Math.min(this.target.curcount, total);
    const key = `accuactivetip${keyid}`;
    let text = '';
    if (keyid === proto.KPI_ACTIVE_ADD_UP_RECHARGE) {
      const inCents = isSdkUnitPriceFen();
      // Both numbers are divided, so text and bar agree: a goal of 3000 with 1500 paid becomes
      // 15/30.
      if (inCents) [total, count] = [total / 100, count / 100];
      text = inCurrency(getTips(inCents ? key : `${key}_2`, total));
    } else if (keyid === proto.KPI_ACTIVE_GENERAL_CALL) {
      const isEvery = ionecount === proto.ATTR_CATEGORY_ALL;
      // The key joins both numbers: keyid 7 with ionecount 3 asks for accuactivetip73.
      text = getTips(`accuactivetip${10 * keyid + ionecount}`, ...(isEvery ? [] : [total]));
      // Here the goal is either met or not, so the bar shows 0/1 or 1/1. The right side is worked
      // out before either variable changes.
      if (isEvery) [count, total] = [Number(count === total), 1];
    } else if (keyid === proto.KPI_ACTIVE_ADD_UP_CONSUME) {
      const consumed = getKpiActiveCF(getKpiActiveKey(keyid, true) ?? -1)?.iconsumeid ?? 0;
      text = getTips(key, `${getItemCF(consumed)?.sitemname ?? ''}${total}`);
    } else text = getTips(key, total);
    this.deslab.text = text;
    this.progressbar.setLabString(`${count}/${total}`);
    // A goal of 0 would divide 0 by 0 and give NaN, so the bar stays empty then.
    this.progressbar.setPercent(total ? count / total : 0);
  }
  private showLimit(): void {
    const { curcount, activegift } = this.target;
    const { itotalcount, ionecount } = activegift;
    // A goal of 1 picks accuactivetip81, 3 picks accuactivetip82 and 0 picks accuactivetip80.
    const key = itotalcount === 1 ? 81 : itotalcount > 1 ? 82 : 80;
    this.deslab.text = getTips(`accuactivetip${key}`, itotalcount);
    this.deslab2.text = `<color=#56362C>${getTips('limitreward')}<br/><b>${curcount}/${ionecount}</b></color>`;
  }
  /** With `toRight` the awards stand at the right, which leaves room for a bar. */
  private showAwards(packet: number, taken: boolean, toRight: boolean): void {
    const things = thingsIn(packet);
    // Empty places go in front: 5 cells and 2 things give 3 undefined entries, then the things.
    // With more things than cells, the floor of 0 keeps Array from getting a negative length,
    // which would throw.
    const free = toRight ? Math.max(0, this.cells.length - things.length) : 0;
    const cells = fillCells(this.cells, [...Array<undefined>(free), ...things]);
    for (const cell of cells) cell.showSelectStatusNode(taken);
  }

  onBtnClick(event: ClickEvent): void {
    const { keyid, activegift } = this.target;
    // The row at index 2 of activity 40 claims target 3 under the number 10040.
    if (event.target.name === 'btnGet')
      reqGetScoreAward(this.index + 1, keyid + TARGETS, ({ vawardlist }) => {
        showCommAwardPanel(vawardlist);
        postEvent(userEvent.refreshactivitycontent, this);
      });
    // An activity without an entry yields undefined, and the tap on btnGoto then does nothing.
    const way = keyid === proto.KPI_ACTIVE_ADD_UP_CONSUME ? activegift.ionecount : ways[keyid];
    if (event.target.name === 'btnGoto' && way) CommSkipScene(getCurrentSceneScript(), way, true);
  }
}
