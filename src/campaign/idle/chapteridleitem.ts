/*
 * Shows how full the player's idle store is and collects it. setData binds the owner and the
 * chapter, manageIdleItemsNode fills the rows from the current awards, and refreshTime keeps the
 * percentage, the countdown and the cart in step with server time. Harvesting clears any pointer
 * on the button, asks first if the score limit would be reached, and then goes through
 * collectIncome, whose callback redraws the rows and informs the rest of the screen. The
 * percentage worked out in refreshTime also decides when checkwakeguide points at the button.
 */
import { getCommConf, getTips } from '../../data/configdata';
import {
  checkPveRewardScoreReachLimit,
  getCurIdle,
  getCurrentLv,
  getGuideValue,
  getLastAwardTime,
  getPveCurrentLevelData,
  getPveIdleAwardData,
  getServerTime,
  getStoreTime,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { getCountDownTime, MINUTE } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { type ClipPlayer, Component, type Label, type Node, type ProgressBar } from '../../engine';
import { COMMCONF_OFFLINE_GAINS_GUIDE_PERCENT, TASK_TYPE_MAIN } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { collectIncome } from './collect';
import { outputsOf } from './outputs';
import type { pveoutputamountitem } from './pveoutputamountitem';

/** Who shows what comes in: a map that knows the player's tasks. */
export interface IncomeOwner extends PanelOwner {
  /**
   * Called after each successful collection, so that the owner can bring its main tasks up to
   * date.
   */
  reqTaskInfo(type: number): void;
}

/** The load of the cart grows after so many minutes. */
const LOADS = [1, 10, 120];
/**
 * Seconds between the redrawn rows and the events about the drop.
 */
const SOON = 0.1;

/** The cart that fills with what the chosen land sends, and the button that unloads it. */
export class chapteridleitem extends Component {
  rows!: pveoutputamountitem[];
  getbtn!: Node;
  lblCountdown!: Label;
  lblPercent!: Label;
  bar!: ProgressBar;
  /** The cart; one clip for each load. */
  carriage!: ClipPlayer;

  private father!: IncomeOwner;
  private chapter = 0;
  private offlineguide = false;
  private wakeguide = false;
  private lastSecond = 0;
  private percent = 0;

  setData(father: IncomeOwner, chapter: number, offlineguide = false): void {
    Object.assign(this, { father, chapter, offlineguide });
    if (offlineguide) {
      // Removed before it is created, so that repeated calls of setData do not pile up pointers on
      // the button.
      commonprefabmanager.removeClickGuide(this.getbtn);
      commonprefabmanager.createClickGuide(this.getbtn);
    }
    this.manageIdleItemsNode();
  }
  manageIdleItemsNode(): void {
    const { itempicid, itemNum, maxItemNum, beforeItemNum } = getPveIdleAwardData();
    // Matched with the rows by position: outputsOf must give at least as many entries as there are
    // rows, or reading the rate fails.
    const rates = outputsOf(this.chapter);
    for (const [i, row] of this.rows.entries())
      row.setData(itempicid[i], itemNum[i], rates[i].rate, maxItemNum[i], beforeItemNum[i]);
    // Makes refreshTime draw even if the server time has not moved since the last call.
    this.lastSecond = 0;
    this.refreshTime();
  }

  override update(): void {
    this.refreshTime();
  }
  refreshTime(): void {
    const now = getServerTime();
    // update comes with every frame, but the texts and the bar change only when the server time
    // does.
    if (now === this.lastSecond) return;
    this.lastSecond = now;
    const room = getStoreTime();
    const began = getLastAwardTime();
    const { isend, countdown } = getCountDownTime(began + room);
    // With room for 28800 and 7300 gone by, 25.3 is cut to 25. The clamp keeps a start that lies
    // ahead of the server time at 0.
    this.percent = isend ? 100 : Math.max(0, Math.min(100, Math.floor(((now - began) / room) * 100)));
    this.lblPercent.text = `${this.percent}%`;
    this.bar.progress = this.percent / 100;
    this.lblCountdown.text = isend ? getTips('hanguprewardfull') : getTips('howlongfull', countdown);
    const minutes = (now - began) / MINUTE;
    // After 15 minutes the limits 1 and 10 are passed, which gives caibao_3; exactly 1 minute is
    // still caibao_1, and beyond 120 it is caibao_4.
    const load = `caibao_${1 + LOADS.filter((limit) => minutes > limit).length}`;
    // Playing the same clip again would start it over at every change of the time.
    if (this.carriage.playing !== load) this.carriage.play(load);
  }
  /** After so many whole intervals. */
  notifyUpdate(intervals: number): void {
    for (const row of this.rows) row.notifyUpdate(intervals);
  }
  getOnceAcqurieItems(): { id: number; num: number }[] {
    return this.rows.map((row) => row.getOnceAcqurieItems());
  }

  /** Points at the button when much has piled up: a little later with each visit. */
  checkwakeguide(): void {
    if (this.offlineguide || this.wakeguide || getCurrentLv() > WAKE_GUIDE_KEY.GUIDE_MAX_LV) return;
    const { chapter, level } = getPveCurrentLevelData();
    if (chapter === 1 && level <= 2) return;
    const limits = getCommConf(COMMCONF_OFFLINE_GAINS_GUIDE_PERCENT).split('|').map(Number);
    // The stored guide value is the place in the list. With limits 30|50|80 and a value of 1, the
    // pointer waits for 50 percent; a value of 3 finds no limit, and the pointer stays away.
    const limit = limits[Number(getGuideValue(WAKE_GUIDE_KEY.GUIDE_OFFLINE_GAINS)) || 0];
    // Written as a negation so that a limit that is not a number is turned down too.
    if (limit === undefined || !(this.percent >= limit)) return;
    this.wakeguide = true;
    commonprefabmanager.createClickGuide(this.getbtn, 0, 0, 0.8, true);
  }

  // ---- unloading

  readonly taps: Taps = {
    getbtn: () => this.harvest(),
  };
  private harvest(): void {
    if (this.offlineguide || this.wakeguide) commonprefabmanager.removeClickGuide(this.getbtn);
    if (this.wakeguide)
      setGuideValue(WAKE_GUIDE_KEY.GUIDE_OFFLINE_GAINS, (Number(getGuideValue(WAKE_GUIDE_KEY.GUIDE_OFFLINE_GAINS)) || 0) + 1);
    // Time beyond the store's room earns nothing: 50000 gone by with room for 28800 counts as
    // 28800 in the check of the score limit.
    const seconds = Math.min(getServerTime() - getLastAwardTime(), getStoreTime());
    const collect = () => void this.collectIdleItems();
    if (!checkPveRewardScoreReachLimit(seconds)) return collect();
    commpanelmanager.showOkCancelPanel(this.father, getTips('pverewardsysscoreupperlimit'), collect);
  }
  collectIdleItems(): boolean {
    return collectIncome(() => {
      // The rows are drawn again only if an idle chapter is still set.
      if (getCurIdle()) this.manageIdleItemsNode();
      this.scheduleOnce(() => {
        postEvent(userEvent.showdropinfo);
        postEvent(userEvent.refreshrewardsysbar);
      }, SOON);
      this.father.reqTaskInfo(TASK_TYPE_MAIN);
    });
  }
}
