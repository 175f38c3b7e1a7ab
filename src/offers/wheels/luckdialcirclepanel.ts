/*
 * Lets the player turn his own round wheel for tickets and keeps its prizes up to date. The wheel
 * is read from the profile at each use, and its list is laid out again after a turn or a refresh.
 * Two clocks start in show and are set again when a refresh is answered: one waits for the next
 * free refresh, the other for the forced change of prizes. A turn is handed to wheelpanel, for
 * which draw supplies the request and onRollFinish the work at its end.
 */
import { getCommConf, getCommConfInt, getTips } from '../../data/configdata';
import {
  getCurrentLv,
  getGotPrivilegeLimitVIPLv,
  getItemCount,
  getProfileDb,
  getServerTime,
  getVipExtraNum,
} from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { ClipPlayer, type Label, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { knowsRepeats } from '../../net/prototransmanager';
import {
  COMMCONF_LUCKY_TURNTABLE_FREE_REFRESH_INTERVAL,
  COMMCONF_LUCKY_TURNTABLE_REFRESH_DEL_NUMS,
  COMMCONF_LUCKY_TURNTABLE_REFRESH_INTERVAL,
  COMMCONF_LUCKY_TURNTABLE_TEN_DISCOUNT,
  COMMCONF_LUCKY_TURNTABLE_TEN_OPEN_LVL,
  ParamWrapper_SORP as cmd,
  ITEMID_LUCKY_TURNTABLE_MYSELF,
  ITEMID_LUCKY_TURNTABLE_SHOP,
  LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH,
  LUCKY_TURNTABLE_MYSELF_OP_REFRESH,
  LUCKY_TURNTABLE_MYSELF as MYSELF,
  SHOP_PRICETYPE_LUCKY_TURNTABLE,
  type TCommAward,
  type TLuckyTurnTableDb,
  type TMsgTitleDb,
  VIP_PRIVILEGE_CATEGORY_LUCKY_TURN_TABLE,
  WORLD_MSG_LUCKY_TURNTABLE_LOTTERY,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { paysByHabit } from '../../shell/habit';
import { showScene } from '../../shell/navigation';
import type { PanelOwner } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import type { dialcirclegamectrl } from './dialcirclegamectrl';
import type { luckdialrecord } from './luckdialrecord';
import { wheelpanel } from './wheelpanel';

const HELP = 20;
const RECORDS = 20;
const EFFECT = 'effect/ui/renovate';
/** Seconds to wait at least before the daily refresh is requested, even if it is due a little sooner. */
const LEAST_WAIT = 3;
/** Seconds between two looks at the clock, since a sleeping device runs no timers. */
const LOOK = 10;

const two = (count: number): string => String(count).padStart(2, '0');

/** The lucky wheel: a round lantern with the player's own prizes, which change every day and whenever he likes. */
export class luckdialcirclepanel extends wheelpanel {
  nodeGameTable!: dialcirclegamectrl;
  nodeWinRecord!: luckdialrecord;
  nodeItemLabel!: Node;
  nodeRefresh!: Node;
  /** For a free refresh, and for one that costs. */
  nodeRefreshBtn!: readonly [Node, Node];
  lblNextForceRefreshTime!: Label;
  lblPlayTenCost!: Label;
  lblRefreshTableCost!: Label;
  private effect: Node | null = null;
  private refreshing = false;

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
    btnPlay_1: () => this.turn(1),
    btnPlay_10: () => this.turnTen(),
    btnRefresh: () => this.refresh(),
    btnRefreshPay: () => this.refresh(),
    btnShop: () => showScene('ShopScene', { fromscene: 'MainScene', type: SHOP_PRICETYPE_LUCKY_TURNTABLE }),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, HELP),
  };

  protected override get game(): dialcirclegamectrl {
    return this.nodeGameTable;
  }
  /**
   * Looked up at each use rather than kept, so a callback works on what the profile holds at that
   * moment.
   */
  private get wheel(): TLuckyTurnTableDb | undefined {
    return getProfileDb()?.mluckyturntabledb[MYSELF];
  }

  /**
   * Wrapped in a function because checkWhenDue is a field set further down: read directly here, it
   * would still be undefined.
   */
  protected override readonly eachMorning = (): void => this.checkWhenDue();

  // ---- opening

  override start(): void {
    this.lblPlayTenCost.text = String(getCommConfInt(COMMCONF_LUCKY_TURNTABLE_TEN_DISCOUNT));
    this.lblRefreshTableCost.text = getCommConf(COMMCONF_LUCKY_TURNTABLE_REFRESH_DEL_NUMS);
    this.showTickets(ITEMID_LUCKY_TURNTABLE_MYSELF, this.nodeItemLabel);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    // Comes before the test for the wheel, so the records load even when there are no prizes to
    // lay out yet.
    this.reqSysInfo();
    const { wheel } = this;
    if (!wheel) return;
    this.game.createAwardtItems(wheel.vluckyturntableitemlist);
    this.checkHadFreeChance();
    resmanager.loadPrefabAsyn(EFFECT, (build) => {
      // The load may end after the panel is gone, or twice if the panel was opened again
      // meanwhile; a second effect would then lie over the first.
      if (!this.isValid || this.effect?.isValid) return;
      this.effect = build();
      this.nodeRefresh.addChild(this.effect);
    });
    this.setForceRefreshTimer();
  }
  override removePanel(): void {
    // The clip may not reach its end once the panel is closed. A flag left true would make refresh
    // ignore every later tap.
    this.refreshing = false;
    super.removePanel();
  }

  // ---- turning

  private turn(count: number): void {
    // The price of ten turns is configured and needn't be ten: at a price of 9, a player with 8
    // tickets is sent to buyTickets instead.
    const cost = count === 1 ? 1 : getCommConfInt(COMMCONF_LUCKY_TURNTABLE_TEN_DISCOUNT);
    if (getItemCount(ITEMID_LUCKY_TURNTABLE_MYSELF) < cost) this.buyTickets(ITEMID_LUCKY_TURNTABLE_MYSELF);
    else this.turnWheel(count);
  }
  private turnTen(): void {
    // A missing level counts as 0 and lets everyone through. Otherwise the level or the VIP extra
    // is enough, one without the other.
    const level = getCommConfInt(COMMCONF_LUCKY_TURNTABLE_TEN_OPEN_LVL) || 0;
    const privilege = VIP_PRIVILEGE_CATEGORY_LUCKY_TURN_TABLE;
    if (getCurrentLv() >= level || getVipExtraNum(privilege)) return this.turn(10);
    const text = getTips('needviporlevel', getGotPrivilegeLimitVIPLv(privilege), level);
    const toVip = () => void commpanelmanager.showCommonVipPanel(this.father, 0);
    void commpanelmanager.showOkCancelPanel(this, text, toVip, { okText: getTips('gotoactive'), okOnly: true });
  }
  protected override readonly draw: wheelpanel['draw'] = {
    had: () => this.wheel?.ialreadytimes ?? 0,
    send: (iturnnums, onOk, options) =>
      ask(cmd.CMD_LUCKY_TURNTABLE, { itype: MYSELF, iturnnums }, ({ vawardlist, iendidx }) => onOk(vawardlist, iendidx), options),
  };
  /**
   * Laying out the list greys the cells whose prizes are gone. Done before the pointer stops, it
   * would give the result away.
   */
  protected override onRollFinish(): void {
    const { wheel } = this;
    if (wheel) this.game.createAwardtItems(wheel.vluckyturntableitemlist);
    this.checkHadFreeChance();
    this.updateRecord();
  }
  /** Shadow coins are only an extra, so they aren't shown among the prizes. */
  protected override isShown({ iawardid }: TCommAward): boolean {
    return iawardid !== ITEMID_LUCKY_TURNTABLE_SHOP;
  }

  // ---- records

  private reqSysInfo(): void {
    const fields = { itype: WORLD_MSG_LUCKY_TURNTABLE_LOTTERY, igetnum: RECORDS };
    // The list is copied from msglist to luckdialwinrecord, which the great wheel's panel reads
    // too. The copy is made even if this panel is gone; just the drawing needs it valid.
    const show = () => {
      setUserDb('luckdialwinrecord', (getUserDb('msglist') ?? []) as TMsgTitleDb[]);
      if (this.isValid) this.updateRecord();
    };
    ask(cmd.CMD_LOAD_WORLD_MSG, fields, show);
  }
  updateRecord(): void {
    this.nodeWinRecord.setRecordData(getUserDb('luckdialwinrecord'));
  }

  // ---- other prizes

  private refresh(): void {
    if (this.refreshing || paysByHabit('wheel', this.isFree)) return;
    this.reqRefreshTable(LUCKY_TURNTABLE_MYSELF_OP_REFRESH);
  }
  /**
   * Serves both the player's refresh and the forced one. If the panel was closed before the
   * answer, nothing is drawn, since show lays out the list and sets the clocks at the next
   * opening.
   */
  reqRefreshTable(ioptype: number): void {
    ask(cmd.CMD_REFRESH_LUCKY_TURNTABLE_LIST, { itype: MYSELF, ioptype }, () => {
      if (!this.isValid || !this.isShowing() || !this.wheel) return;
      this.game.createAwardtItems(this.wheel.vluckyturntableitemlist);
      this.checkHadFreeChance();
      this.setForceRefreshTimer();
      this.playRefreshEffect();
    });
  }
  /** Shows whether a refresh is free now, and looks again when the next free one is due. */
  checkHadFreeChance(): void {
    const { wheel } = this;
    if (!wheel) return;
    // Either one may be pending, depending on how near the free refresh was. Left in place, it
    // would run beside the new one.
    for (const awaited of [this.awaitFreeChance, this.checkWhenDue]) this.unschedule(awaited);
    if (!this.showFreeChance()) this.awaitFreeChance();
  }
  private readonly awaitFreeChance = (): void => {
    // With a last refresh at 1000 and an interval of 600, 101 seconds are left at 1500, so it
    // looks again in 10; at 1595 it is 6, and checkWhenDue follows in 6 seconds. An overdue one
    // waits 0.2.
    const due = (this.wheel?.ilastrefreshtime ?? 0) + getCommConfInt(COMMCONF_LUCKY_TURNTABLE_FREE_REFRESH_INTERVAL);
    const left = due + 1 - getServerTime();
    if (left > LOOK) this.scheduleOnce(this.awaitFreeChance, LOOK);
    else this.scheduleOnce(this.checkWhenDue, Math.max(0.2, left));
  };
  private get isFree(): boolean {
    return (this.wheel?.ifreerefreshnums ?? 0) > 0;
  }
  private showFreeChance(): boolean {
    const { isFree } = this;
    for (const [i, node] of this.nodeRefreshBtn.entries()) node.active = isFree === (i === 0);
    return isFree;
  }
  /** Only the server counts free refreshes. Ours tells how many there are when it is asked for the daily one too early. */
  private readonly checkWhenDue = (): void => {
    const fields = { itype: MYSELF, ioptype: LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH };
    // Runs on the answer, or at once if nothing is asked. A rolling wheel keeps its cells, and
    // onRollFinish lays out the list later.
    const show = () => {
      if (!this.isValid || !this.wheel) return;
      this.showFreeChance();
      // The daily refresh may have been due as well.
      if (!this.game.gameIsRolling()) this.game.createAwardtItems(this.wheel.vluckyturntableitemlist);
    };
    if (knowsRepeats()) ask(cmd.CMD_REFRESH_LUCKY_TURNTABLE_LIST, fields, show, { waiting: false });
    else show();
  };

  /** Seconds until the wheel gets other prizes by itself. */
  private get leftToForcedRefresh(): number {
    const last = this.wheel?.ilastfrocerefreshtime ?? 0;
    return last + getCommConfInt(COMMCONF_LUCKY_TURNTABLE_REFRESH_INTERVAL) - getServerTime();
  }
  private readonly forceRefresh = (): void => {
    // While the wheel turns, its prizes can't be changed.
    if (this.game.gameIsRolling()) return this.scheduleOnce(this.forceRefresh, LEAST_WAIT);
    this.reqRefreshTable(LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH);
  };
  /**
   * Works out the rest anew at each look: with 45 seconds left it looks again in 10, with 8 it
   * refreshes in 8, with 2 it waits 3, and at 0 or below it refreshes at once. The pending refresh
   * is dropped first, so two calls don't lead to two requests.
   */
  private readonly setForceRefreshTimer = (): void => {
    const left = this.leftToForcedRefresh;
    this.unschedule(this.forceRefresh);
    if (left <= 0) return this.forceRefresh();
    if (left > LOOK) return this.scheduleOnce(this.setForceRefreshTimer, LOOK);
    if (left < LEAST_WAIT) console.info('force refresh time to small, delay to refresh');
    this.scheduleOnce(this.forceRefresh, Math.max(LEAST_WAIT, left));
  };
  override update(): void {
    const left = Math.floor(this.leftToForcedRefresh);
    // 3725 seconds give 1, 2 and 5, shown as 01:02:05.
    const parts = [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60];
    this.lblNextForceRefreshTime.text = this.wheel && left > 0 ? parts.map(two).join(':') : '';
  }

  private playRefreshEffect(): void {
    // The game ignores this while it rolls. If the effect hasn't loaded, the ring spins without it
    // and refreshing stays false.
    this.game.startRefresh();
    const player = this.effect?.getComponent(ClipPlayer);
    if (!player) return;
    const [{ name }] = player.clips;
    this.refreshing = true;
    player.onFinished = () => {
      // Taken off before the clip starts again; otherwise each end would start it once more, for
      // ever.
      player.onFinished = null;
      player.play(name);
      this.refreshing = false;
    };
    player.play(name);
  }
}
