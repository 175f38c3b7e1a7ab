import { getCommConfInt, getLimitTimeGiftCF, getTips } from '../data/configdata';
import {
  checkHadLimitTimeOverOnline,
  checkPvePassRecord,
  deletePvePassRecord,
  getAllAvailableNoticeMsg,
  getCurIdle,
  getCurrentLv,
  getInEffectTimeLimitActivityList,
  getLastAwardTime,
  getProfileDb,
  getServerTime,
  getStoreTime,
  getZoneID_Uin,
  isShowDrawhighActivityPanel,
  isShowPetActivityPanel,
  isSlayerGodActiveOpen,
  mirror,
} from '../data/datamanager';
import { GB_HAD_LOGIN_TODAY } from '../data/guidekeys';
import { getLocalUserData, saveLocalUserData } from '../data/localrecords';
import { getStep, hasCamp } from '../data/mirror/progress';
import { getUserDb, setUserDb } from '../data/userdata';
import { Component, services, stage } from '../engine';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { hasPrefab } from '../resources';
import { canPay } from '../shell/charge';
import { commpanelmanager } from '../shell/commpanelmanager';
import { checkIsPassSlayerGod5_10 } from '../shell/gamerules';
import { CommSkipScene } from '../shell/gates';
import { hasJustLearned } from '../shell/lessons';
import { showScene } from '../shell/navigation';
import { openPanel, panelOf } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { hasBoardGreeted, hasNewNotice, noteGreeting } from './notice/audience';
import { offers as medals } from './offers';

const GRADE_FUNDS = [60, 50, 40];
const GIFT = 'charge/levelreachchargepanel';
/** The board and the general's poster among the kinds of offers. */
const [BOARD, POSTER] = [0, 2];

/** Panels after which the next one of the queue comes, by the names that they report. */
const greetingPanels = [
  'signinpanel',
  'monthcardpanel',
  'noticepanel',
  'noticecontentpet',
  'noticecontentdrawhigh',
  'levelreachchargepanel',
  'gradefundpanel',
  'slayergodpanel',
  'yesnocommonpanel',
];

/** A panel, and how it opens unless by itself. */
type Offer = readonly [path: string, open?: () => unknown];

/** How full the stores of the campaign are, in percent; without a camp on the map there are none. */
function idleFill(): number {
  if (!getCurIdle() || !hasCamp()) return 0;
  return Math.min(100, Math.max(0, Math.floor((100 * (getServerTime() - getLastAwardTime())) / getStoreTime())));
}

/** The fund of the player's tier, offered once on this device. */
function takeGradeFund(): boolean {
  const tier = GRADE_FUNDS.find((level) => getCurrentLv() >= level);
  if (!tier || !canPay() || getProfileDb()?.stchargedb?.stlevelfundactivedb?.iactivetime) return false;
  const place = `${getZoneID_Uin()}_${tier}gradefund`;
  if (services.storage.get(place)) return false;
  services.storage.set(place, 'true');
  return true;
}

/** What greets the player at his first visit after the log-in, one panel after the other. */
export class greetings extends Component {
  autoShowPanelArray: (() => void)[] = [];
  private isOffering = false;

  private get city(): scenebase {
    return this.getComponent(scenebase)!;
  }

  manageFirstTimeLoginInDay(): void {
    const { city } = this;
    this.autoShowPanelArray = [];
    if (hasJustLearned()) return;
    // Only what can be seen joins the queue: the next panel comes when one has closed.
    const add = (path: string, open: () => unknown = () => openPanel(city, path)) => {
      if (hasPrefab(path)) this.autoShowPanelArray.push(open);
    };
    const offer = this.chooseOffer();
    this.isOffering = offer !== undefined;
    if (offer) add(...offer);
    if (mirror.autoShowChapterIdleFullPanel) {
      const fill = idleFill();
      const tip = fill === 100 ? 'reachupperlimitgotopve2' : fill >= 80 ? 'reachupperlimitgotopve' : '';
      if (tip) add('common/yesnocommonpanel', () => this.askToCollect(tip));
      else mirror.autoShowChapterIdleFullPanel = false;
    }
  }

  /**
   * Nobody is offered more than one thing between two log-ins: whoever comes home wants to see his city. Each time the next
   * kind that has something to tell has its turn, but for notices that he hasn't seen: they come first, and take nobody's turn.
   */
  private chooseOffer(): Offer | undefined {
    const { kinds } = this;
    const last = Math.max(BOARD, Object.keys(kinds).indexOf(getLocalUserData('greetedwith') ?? ''));
    const turns = kinds.map((_, i) => (last + 1 + i) % kinds.length);
    const isNews = hasNewNotice();
    if (isNews) turns.unshift(BOARD);
    // Its own turn doesn't follow on its news.
    else if (hasBoardGreeted()) turns.push(...turns.splice(turns.indexOf(BOARD), 1));
    // Somebody who has left by a general's poster finds it again when he is back.
    const candidates = mirror.hadOffer ? [POSTER] : turns;
    let offer: Offer | undefined;
    const chosen = candidates.find((kind) => {
      offer = kinds[kind]();
      return offer;
    });
    Object.assign(mirror, { autoShowNoticePanel: false, showDrawhighActive: true, showPetActive: true });
    if (chosen === undefined) return undefined;
    mirror.hadOffer = true;
    noteGreeting(chosen === BOARD);
    if (chosen !== BOARD || !isNews) saveLocalUserData('greetedwith', chosen);
    return offer;
  }
  private readonly kinds: readonly (() => Offer | undefined)[] = [
    () => {
      const isRunning = Object.keys(getAllAvailableNoticeMsg(true)).length > 0;
      return this.news('notice/noticepanel', mirror.autoShowNoticePanel && isRunning);
    },
    () => this.news('notice/noticecontentdrawhigh', !mirror.showDrawhighActive && isShowDrawhighActivityPanel()),
    () => this.news('notice/noticecontentpet', !mirror.showPetActive && isShowPetActivityPanel()),
    () => {
      const gift = mirror.needToShowPanelArray && checkHadLimitTimeOverOnline();
      return gift ? [GIFT, () => openPanel(this.city, GIFT, gift)] : undefined;
    },
    () => {
      if (!isSlayerGodActiveOpen(proto.TASK_TYPE_SWORD_GOD) || mirror.showSlayerGodActive) return undefined;
      mirror.showSlayerGodActive = true;
      return ['charge/slayergodpanel', () => CommSkipScene(this.city, 527, true)];
    },
    () => {
      const hasFund = hasPrefab('goodcharge/gradefundpanel') && takeGradeFund();
      return hasFund ? ['goodcharge/gradefundpanel', () => commpanelmanager.showGradeFundPanel(this.city)] : undefined;
    },
  ];
  /** Newcomers have enough to look at. */
  private news(path: string, isDue: boolean): Offer | undefined {
    return isDue && getCurrentLv() >= getCommConfInt(proto.COMMCONF_SCROLL_MSG_OPEN_LVL) ? [path] : undefined;
  }
  /** Who has left for somewhere else before this came hears it at the next visit. */
  private askToCollect(tip: string): void {
    mirror.autoShowChapterIdleFullPanel = false;
    const go = () => showScene('PveMainScene');
    commpanelmanager.showOkCancelPanel(this.city, getTips(tip), go, { noTapOutside: true });
  }

  /** Opens the next panel of the queue; the last one ends the first log-in of the day. */
  executeShowPanelArray(): void {
    const open = this.autoShowPanelArray.shift();
    if (!open) return;
    open();
    if (this.autoShowPanelArray.length) return;
    mirror.needToShowPanelArray = false;
    ask(proto.ParamWrapper_SORP.CMD_SYS_GUIDE_RECORD, { isysguideid: GB_HAD_LOGIN_TODAY }, undefined, { waiting: false });
  }

  /** What the last fights have opened, one thing a visit: a gift for a short time, a costume on sale, the slayer god. */
  manageLimitTimeGift(): void {
    const isBusy = this.isOffering || this.autoShowPanelArray.length > 0 || stage.veils.length > 0;
    if (mirror.nextguideid || isBusy || hasJustLearned()) return;
    const gift = getUserDb('subLimitGiftID');
    setUserDb('subLimitGiftID', null);
    const isForJade = getLimitTimeGiftCF(gift)?.ibuytype === proto.BUY_TYPE_SHELL_MONEY;
    // The gift may have been bought, or have run out, since it was noted.
    const isOnSale =
      (isForJade || canPay()) && getInEffectTimeLimitActivityList()?.some(({ id, enableBuy }) => id === gift && enableBuy);
    if (isOnSale) void openPanel(this.city, GIFT, gift);
    else if (!this.offerCostume()) checkIsPassSlayerGod5_10(true);
  }
  private offerCostume(): boolean {
    const { shown, go } = medals.btn_beautyskin;
    const won = getStep(proto.COMMCONF_BEAUTY_SKIN_ACTIVE_UI_OPEN_MAP);
    if (!won || !canPay() || !checkPvePassRecord(won.chapter, won.level) || !shown?.()) return false;
    deletePvePassRecord(won.chapter, won.level);
    go(this.city, this.node);
    return true;
  }

  onPanelClosed(name: string): void {
    if (greetingPanels.includes(name)) this.executeShowPanelArray();
    // Destroyed, so that the next gift gets a new panel.
    if (name === 'levelreachchargepanel') panelOf(this.city, GIFT)?.node.destroy();
  }
}
