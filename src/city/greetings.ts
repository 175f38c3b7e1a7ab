import { getCommConfInt, getNoticeScrollMsgCF, getTips } from '../data/configdata';
import {
  checkHadLimitTimeOverOnline,
  checkPvePassRecord,
  deletePvePassRecord,
  getAllAvailableNoticeMsg,
  getCurIdle,
  getCurrentLv,
  getLastAwardTime,
  getMaxPveIdleTime,
  getProfileDb,
  getServerTime,
  getVipExtraNum,
  getZoneID_Uin,
  isShowDrawhighActivityPanel,
  isShowPetActivityPanel,
  isSlayerGodActiveOpen,
  mirror,
  sessionState,
} from '../data/datamanager';
import { GB_HAD_LOGIN_TODAY } from '../data/guidekeys';
import { getStep, isRoadBare } from '../data/mirror/progress';
import { getUserDb, setUserDb } from '../data/userdata';
import { Component, services, stage } from '../engine';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { hasPrefab } from '../resources';
import { commpanelmanager } from '../shell/commpanelmanager';
import { checkIsPassSlayerGod5_10 } from '../shell/gamerules';
import { CommSkipScene } from '../shell/gates';
import { showScene } from '../shell/navigation';
import { openPanel, panelOf } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { offers as medals } from './offers';

const GRADE_FUNDS = [60, 50, 40];
const GIFT = 'charge/levelreachchargepanel';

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

const offers = sessionState(() => ({ made: false }));

/** How full the stores of the campaign are, in percent; without a camp on the map there are none. */
function idleFill(): number {
  if (!getCurIdle() || isRoadBare()) return 0;
  const extra = getVipExtraNum(proto.VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME) * 60;
  const most = getMaxPveIdleTime(getCurrentLv()) + extra;
  return Math.min(100, Math.max(0, Math.floor((100 * (getServerTime() - getLastAwardTime())) / most)));
}

/** The fund of the player's tier, offered once on this device. */
function takeGradeFund(): boolean {
  const tier = GRADE_FUNDS.find((level) => getCurrentLv() >= level);
  if (!tier || getProfileDb()?.stchargedb?.stlevelfundactivedb?.iactivetime) return false;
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
      mirror.autoShowChapterIdleFullPanel = false;
    }
  }

  /** Nobody is offered more than one thing between two log-ins; whoever comes home wants to see his city. */
  private chooseOffer(): Offer | undefined {
    if (offers.made) return undefined;
    const offer = this.nextOffer();
    offers.made = offer !== undefined;
    return offer;
  }
  private nextOffer(): Offer | undefined {
    const { city } = this;
    const news = this.chooseNews();
    if (news) return [news];
    const gift = mirror.needToShowPanelArray && checkHadLimitTimeOverOnline();
    if (gift) return [GIFT, () => openPanel(city, GIFT, gift)];
    if (isSlayerGodActiveOpen(proto.TASK_TYPE_SWORD_GOD) && !mirror.showSlayerGodActive) {
      mirror.showSlayerGodActive = true;
      return ['charge/slayergodpanel', () => CommSkipScene(city, 527, true)];
    }
    const hasFund = hasPrefab('goodcharge/gradefundpanel') && takeGradeFund();
    return hasFund ? ['goodcharge/gradefundpanel', () => commpanelmanager.showGradeFundPanel(city)] : undefined;
  }
  /** Of what is new in the city one thing is told after each log-in; newcomers have enough to look at. */
  private chooseNews(): string | undefined {
    const { autoShowNoticePanel, showDrawhighActive, showPetActive } = mirror;
    Object.assign(mirror, { autoShowNoticePanel: false, showDrawhighActive: true, showPetActive: true });
    if (getCurrentLv() < getCommConfInt(proto.COMMCONF_SCROLL_MSG_OPEN_LVL)) return undefined;
    if (autoShowNoticePanel && getNoticeScrollMsgCF() && Object.keys(getAllAvailableNoticeMsg(true)).length)
      return 'notice/noticepanel';
    if (!showDrawhighActive && isShowDrawhighActivityPanel()) return 'notice/noticecontentdrawhigh';
    return !showPetActive && isShowPetActivityPanel() ? 'notice/noticecontentpet' : undefined;
  }
  private askToCollect(tip: string): void {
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
    if (mirror.nextguideid || isBusy) return;
    const gift = getUserDb('subLimitGiftID');
    if (gift) {
      void openPanel(this.city, GIFT, gift);
      setUserDb('subLimitGiftID', null);
    } else if (!this.offerCostume()) checkIsPassSlayerGod5_10(true);
  }
  /** The sale waits until its button hangs in the city. */
  private offerCostume(): boolean {
    const { from = 0, shown, go } = medals.btn_beautyskin;
    const won = getStep(proto.COMMCONF_BEAUTY_SKIN_ACTIVE_UI_OPEN_MAP);
    if (!won || !checkPvePassRecord(won.chapter, won.level) || getCurrentLv() < from || !shown?.()) return false;
    deletePvePassRecord(won.chapter, won.level);
    go(this.city, this.node);
    return true;
  }

  onPanelClosed(name: string): void {
    if (greetingPanels.includes(name)) this.executeShowPanelArray();
    // The next gift gets a panel of its own.
    if (name === 'levelreachchargepanel') panelOf(this.city, GIFT)?.node.destroy();
  }
}
