/*
 * Sells the daily gifts: it shows amounts, prices and remaining purchases, and sends each purchase
 * to the server. Opening the panel and every answer that arrives while it is open lead through the
 * same reload, which recounts from the profile and forgets the pending requests. Between reloads
 * the remaining counts don't change; a set of pending slots stands in for purchases not yet
 * answered. Each frame looks at the server's clock, which drives the countdown and the renewal.
 */
import { getCommConf, getCommConfInt, getStringValue, getTips } from '../../data/configdata';
import {
  getCurrentLv,
  getKpiActiveCF,
  getKpiActiveKey,
  getProfileDb,
  getServerTime,
  getZoneID,
  isRankActivePuttingOn,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { Reminder } from '../../data/reminder';
import { getCountDownTime } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, Label, Node } from '../../engine';
import { otherwise } from '../../net/ask';
import { reqDotmoreHand } from '../../net/requestprotocol';
import {
  COMMCONF_DOTMORE_HAND_ACTIVE_LIMIT_NUMS,
  COMMCONF_DOTMORE_HAND_EXP_BUY_OPEN_LVL,
  COMMCONF_DOTMORE_HAND_LIMIT_NUMS,
  KPI_ACTIVE_DOT_MORE_HAND,
  OP_BUY,
  OP_UPDATE,
  SCORE_RANK_DOT_MORE_HAND,
  type TCommAward,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showGetAwardToast, showToast } from '../../shell/toasts';

const HELP = 24;
const SLOTS = 4;
/** The last gift, which is unlocked at a higher level than the others. */
const LAST = SLOTS - 1;
const VIP_COLOUR = '#D8B63C';

/** One touch, and there are coins: four gifts a day, the first of them free. */
export class goldfingerpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  itemvaluelabel!: readonly Label[];
  /** Prices; the first gift has none. */
  itemconsume!: readonly (Label | null)[];
  surpluslab!: readonly Label[];
  btnBuy!: readonly Button[];
  timeendlabel!: Label;
  lockbtn!: Node;
  unlocktip!: Label;

  private left: number[] = [];
  /** Gifts that the server has been asked for since the purchases were last counted; until it answers, none is asked for twice. */
  private readonly asked = new Set<number>();
  private lastSecond = 0;
  private readonly renewal = new Reminder(() => this.request(OP_UPDATE, 1));

  override show(father: PanelOwner | null): void {
    super.show(father);
    // Forgets the last second, so that the countdown is written at once on opening, even within
    // the second in which it was last drawn.
    this.lastSecond = 0;
    this.loadInfo();
  }
  override update(): void {
    if (this.isShowing()) this.refreshTime();
  }

  private get periodEnd(): number {
    return getProfileDb()?.stdotmorehanddb?.ilastdotmorehandtime ?? 0;
  }
  private refreshTime(): void {
    const [now, end] = [getServerTime(), this.periodEnd];
    // Frames come faster than seconds; the work below is done once for each new second.
    if (now === this.lastSecond) return;
    this.lastSecond = now;
    this.renewal.look(end);
    this.timeendlabel.text = getTips('refreshcountdown', getCountDownTime(end, true).countdown);
  }

  /**
   * Offers are separated by bars and their parts by colons, the second being the amount and the
   * third the price: 1:5000:20 shows 5000 and x20. Entries with fewer than three parts are
   * dropped, and the later ones move up. The lock comes last because it overwrites the last gift's
   * count.
   */
  loadInfo(): void {
    const offers = getStringValue('userLevel', getCurrentLv(), 'dotmore_hand')
      .split('|')
      .map((entry) => entry.split(':').map(Number))
      .filter((parts) => parts.length >= 3);
    for (const [i, [, count, price]] of offers.slice(0, SLOTS).entries()) {
      this.itemvaluelabel[i].text = String(count);
      const cost = this.itemconsume[i];
      if (cost) cost.text = `x${price}`;
    }
    this.manageSurplus();
    this.lockLast();
  }
  manageSurplus(): void {
    const key = hasActivity() ? COMMCONF_DOTMORE_HAND_ACTIVE_LIMIT_NUMS : COMMCONF_DOTMORE_HAND_LIMIT_NUMS;
    const limits = getCommConf(key).split('|').map(Number);
    const bought = getProfileDb()?.stdotmorehanddb?.mbuystatus ?? {};
    // Limits go by index from 0, purchases by slot from 1. With limits 1|5|5|5 and three purchases
    // of slot 2, the counts are 1, 2, 5 and 5. A missing limit counts as 0, and a lowered one
    // can't make the rest negative.
    this.left = this.btnBuy.map((_, i) => Math.max(0, (limits[i] || 0) - (bought[i + 1] ?? 0)));
    // The fresh counts already hold the answered purchases; a mark left here would take one off
    // twice.
    this.asked.clear();
    for (const [i, left] of this.left.entries()) {
      this.btnBuy[i].interactable = left > 0;
      this.surpluslab[i].text = `${getTips('remain')}：${left}`;
    }
  }
  private lockLast(): void {
    const level = getCommConfInt(COMMCONF_DOTMORE_HAND_EXP_BUY_OPEN_LVL);
    const isLocked = level > getCurrentLv();
    this.lockbtn.active = isLocked;
    this.btnBuy[LAST].node.active = !isLocked;
    if (!isLocked) return;
    // Replaces the count just written by the recount, since nothing can be bought while the lock
    // stands.
    this.surpluslab[LAST].text = `${getTips('remain')}：0`;
    this.unlocktip.text = getTips('limitlvopen', level);
  }

  protected override readonly taps: Taps = {
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Other buttons of the panel aren't in the list and give -1, which ends the purchase below.
    const slot = this.btnBuy.findIndex(({ node }) => node === event.target);
    if (slot < 0 || (slot !== LAST && !this.timelimiter(slot))) return;
    this.asked.add(slot);
    this.request(OP_BUY, slot + 1);
  }
  private timelimiter(slot: number): boolean {
    // A pending purchase is taken off in advance: with 2 left another tap passes, with 1 left it
    // gets the toast.
    if (this.left[slot] > (this.asked.has(slot) ? 1 : 0)) return true;
    showToast(getTips('goldfingerlimittips'));
    return false;
  }
  private request(operation: number, slot: number): void {
    const done = ({ vawardlist }: { readonly vawardlist: readonly TCommAward[] }) => {
      showWon(vawardlist);
      // Only the free gift has a dot that must go out after the purchase.
      if (operation === OP_BUY && slot === 1) postEvent(userEvent.refreshGoldFingerRedPoint);
      // The answer may come after the panel was closed; the awards are shown all the same, but the
      // labels are left alone.
      if (this.isShowing()) this.loadInfo();
    };
    // If the purchase failed, the counts that were raised in advance are read anew.
    const countAnew = otherwise(() => this.isShowing() && this.loadInfo());
    reqDotmoreHand(operation, slot, done, countAnew);
  }
}

function hasActivity(): boolean {
  const tab = getKpiActiveKey(KPI_ACTIVE_DOT_MORE_HAND);
  // Compared with null, so that a key of 0 still counts as an activity.
  const activity = tab === null ? null : getKpiActiveCF(tab);
  const now = getServerTime();
  // Both ends of the period count, and the zone must be a key of the map, whatever its value.
  const runs = activity && activity.ibegintime <= now && now <= activity.iendtime && getZoneID() in activity.mzoneid;
  return Boolean(runs) || isRankActivePuttingOn(null, SCORE_RANK_DOT_MORE_HAND) !== null;
}

/** VIPs are told that they get more. */
function showWon(awards: readonly TCommAward[]): void {
  const vip = getProfileDb()?.stvipdb?.iviplvl ?? 0;
  // Without awards there is no first one to name in the toast below, so this way out must come
  // before it.
  if (!awards.length || !vip) return showAwardAction(awards);
  const bonus = `<color=${VIP_COLOUR}>${getTips('vipaddition', vip)}</color>`;
  showGetAwardToast(awards[0].iawardid, awards[0].iawardnums, true, undefined, undefined, bonus);
}
