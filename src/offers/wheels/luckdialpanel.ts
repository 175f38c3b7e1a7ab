/*
 * Lets the player turn the great wheel for tickets and shows his luck, the pool and the records.
 * Opening it lays out the prizes of the current dial and then asks for the pool; updateGameTable
 * draws from stored data after that answer, after a roll and after the chest is opened. The dial
 * may be one that is already over, so it serves for showing things, while turning depends on
 * running. Luck grows with the turns taken, and a full count turns the chest from a preview into a
 * request.
 */
import { getCommConfInt, getConfDb, getLastLuckTurnTabelHighCFAndDetail, getTips } from '../../data/configdata';
import {
  getItemCount,
  getNextLuckTurnTabelHighCFAndDetail,
  getProfileDb,
  isActiveCFinPutOnZone,
  isLuckDialOnline,
  isRunning,
} from '../../data/datamanager';
import { dateOf, getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { ClipPlayer, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_LUCKY_TURNTABLE_HIGH_TEN_DISCOUNT,
  ParamWrapper_SORP as cmd,
  ITEMID_LUCKY_TURNTABLE_HIGH as TICKET,
  type TLuckyTurnTableHighCF,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward, showCommAwardPanel } from '../../shell/factories';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { splicenumber } from '../../shell/widgets/splicenumber';
import type { dialgamectrl } from './dialgamectrl';
import type { luckdialrecord } from './luckdialrecord';
import { wheelpanel } from './wheelpanel';

const HELP = 21;
const TEN = 10;

/** The player's wheel, or the one that turns now: his record still names the last one when seasons have changed while he plays. */
const running = (): TLuckyTurnTableHighCF | undefined =>
  isLuckDialOnline()?.[0] ??
  Object.values(getConfDb('mLuckyTurnTableHighCF') ?? {}).find((dial) => isActiveCFinPutOnZone(dial) && isRunning(dial));

/** The great wheel: a light runs round a square of lamps, for prizes and for half of a pool that everybody fills. */
export class luckdialpanel extends wheelpanel {
  nodeAwardItems!: dialgamectrl;
  nodeWinRecord!: luckdialrecord;
  nodeRewardRecord!: luckdialrecord;
  nodeItemLabel!: Node;
  lblTenTimesCost!: Label;
  lblPoolTips!: Label;
  /** What lies in the pool, once the server has told it. */
  nodePool!: Node;
  lblPoolNum!: Label;
  nodeHalfCoin!: splicenumber;
  lblCurLuckValue!: Label;
  progressLuck!: progressbar;
  /** The chest: it hops while it can be opened. */
  nodeLuckBox!: ClipPlayer;
  nodeRemain!: Node;
  lblRemainTime!: Label;

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
    btn_one: () => this.turn(1),
    btn_ten: () => this.turn(TEN),
    btnGetAward: () => this.openChest(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, HELP),
  };

  protected override get game(): dialgamectrl {
    return this.nodeAwardItems;
  }
  /** The wheel that turns now, or between two seasons the last one that was announced. */
  private get dial(): TLuckyTurnTableHighCF | undefined {
    return running() ?? getLastLuckTurnTabelHighCFAndDetail()[0];
  }
  /**
   * Turns count just for the dial they were made on: if the profile still holds another iactiveid,
   * or there is no dial, the luck is 0.
   */
  private get luck(): number {
    const own = getProfileDb()?.stluckyturntablehighdb;
    return own && own.iactiveid === this.dial?.iactiveid ? own.ialreadytimes : 0;
  }
  private get isLuckFull(): boolean {
    // Without a dial the goal is infinite, so the chest can't be claimed.
    return this.luck >= (this.dial?.iluckycount ?? Number.POSITIVE_INFINITY);
  }

  // ---- opening

  override start(): void {
    this.lblTenTimesCost.text = String(getCommConfInt(COMMCONF_LUCKY_TURNTABLE_HIGH_TEN_DISCOUNT));
    const label = this.showTickets(TICKET, this.nodeItemLabel);
    if (!label) return;
    label.node.x = 5;
    label.setBgVisible(false);
    label.setItemSmall(0.8);
    // Moves the label from where it stands, so running this twice would shift it by 40.
    label.getLabel().node.x -= 20;
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    const { dial } = this;
    const prizes = dial && getConfDb('mLuckyTurnTableHighDetailMap')?.[dial.iactiveid];
    // Without prizes for this dial there is nothing to turn, and the pool isn't asked for either.
    if (!prizes) return;
    this.game.createAwardtItems(prizes.vdetail);
    this.reqLoadTable();
  }
  reqLoadTable(): void {
    // The answer isn't read here: updateGameTable takes the pool and the records from the user
    // data.
    ask(cmd.CMD_LUCKY_TURNTABLE_HIGH_JACKPOT, {}, () => this.updateGameTable());
  }

  // ---- what is shown

  updateGameTable(): void {
    if (!this.isValid) return;
    const { luck, dial } = this;
    this.lblPoolTips.text = getTips('luckfullshouldwontreasure');
    const pool = getUserDb('luckdialawardpool')?.uimoneypool;
    if (pool !== undefined) {
      this.nodePool.active = true;
      this.lblPoolNum.text = `x ${pool}`;
      // The pool is a bigint, so halving drops the remainder: 7 gives 3. It becomes a number after
      // the division, when it is smaller.
      this.nodeHalfCoin.setNum(Number(pool / 2n));
    }
    // A missing or zero goal becomes 1, which keeps the division below from giving NaN. With 130
    // turns of 100 the text says 130/100, while the bar stops at 1.
    const full = dial?.iluckycount || 1;
    this.lblCurLuckValue.text = `${luck}/${full}`;
    this.progressLuck.setPercent(Math.min(1, luck / full));
    this.nodeWinRecord.setRecordData(getUserDb('luckdialwinrecord'));
    this.nodeRewardRecord.setRecordData(getUserDb('luckdialpoolrecord'));
    if (this.isLuckFull) return void this.nodeLuckBox.play(this.nodeLuckBox.clips[0].name);
    // Stopping may leave the chest tilted in the middle of a hop, so its angle is set back as
    // well.
    this.nodeLuckBox.stop();
    this.nodeLuckBox.node.angle = 0;
  }
  override update(): void {
    const { dial } = this;
    this.nodeRemain.active = dial?.ihightype === 0;
    if (!dial) return;
    const { isend, countdown } = getCountDownTime(dial.iendtime, true);
    // Between seasons dial falls back to the last one announced, which differs from running and so
    // shows as ended. They are compared by identity, so both lookups must give the same object.
    this.lblRemainTime.text = isend || dial !== running() ? getTips('hasend') : countdown;
  }

  // ---- turning

  private turn(count: number): void {
    // Asks running and not dial, which may be over; no tickets are bought or spent then.
    if (!running()) return this.showNextGameOpenTime();
    const cost = count === 1 ? 1 : getCommConfInt(COMMCONF_LUCKY_TURNTABLE_HIGH_TEN_DISCOUNT);
    if (getItemCount(TICKET) < cost) return this.buyTickets(TICKET);
    this.turnWheel(count);
  }
  protected override readonly draw: wheelpanel['draw'] = {
    had: () => this.luck,
    send: (iturnnums, onOk, options) =>
      ask(cmd.CMD_LUCKY_TURNTABLE_HIGH, { iturnnums }, ({ vawardlist, iendidx }) => onOk(vawardlist, iendidx), options),
  };
  /** Ten turns show at once. */
  protected override isPlayed(count: number): boolean {
    return count === 1;
  }
  protected override onRollFinish(): void {
    this.updateGameTable();
  }
  showNextGameOpenTime(): void {
    const next = getNextLuckTurnTabelHighCFAndDetail();
    if (!next) return showToast(getTips('notopen'));
    const { month, day } = dateOf(next[0].ibegintime);
    showToast(getTips('timetobegindialgame', month, day));
  }

  // ---- the chest

  private openChest(): void {
    // Until the luck is full, a tap shows what the chest holds, with an amount of 1 if none is
    // given. Without a prize id it does nothing.
    if (this.isLuckFull) return this.reqGetLuckAward();
    const { iluckyawardid, iluckyawardnum } = this.dial ?? {};
    if (!iluckyawardid) return;
    const title = getTips('luckfullshouldopenchest');
    void commpanelmanager.showPveTrophyPanel(this, [makeCommAward(iluckyawardid, iluckyawardnum ?? 1)], { title });
  }
  reqGetLuckAward(): void {
    ask(cmd.CMD_GET_LUCKY_TURN_TABLE_HIGH_AWARD, {}, ({ vawardlist }) => {
      // The award is shown even if this panel has gone meanwhile; updateGameTable tests that for
      // itself.
      showCommAwardPanel(vawardlist);
      this.updateGameTable();
    });
  }
}
