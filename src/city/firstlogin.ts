import { getCommConfInt, getDaySignActiveCF, getNoticeScrollMsgCF, getTips } from '../data/configdata';
import {
  checkHadLimitTimeOverOnline,
  checkLimitTimeGiftIsInEffect,
  getAllAvailableNoticeMsg,
  getCurIdle,
  getCurrentLv,
  getLastAwardTime,
  getMaxPveIdleTime,
  getProfileDb,
  getServerTime,
  getUin,
  getVipExtraNum,
  getZoneID_Uin,
  hadBeenSignInToday,
  isShowDrawhighActivityPanel,
  isShowPetActivityPanel,
  isSlayerGodActiveOpen,
  mirror,
} from '../data/datamanager';
import { GB_HAD_LOGIN_TODAY } from '../data/guidekeys';
import { getUserDb, setUserDb } from '../data/userdata';
import { services } from '../engine';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import { CommSkipScene, DiffDaysOfUinxTime, showScene } from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { mainscene } from './mainscene';
import { isPanelBuilt } from './panels';

/** What greets the player at his first visit after the log-in, one panel after the other, and the daily sign-in. */

/** Only what can be seen joins the queue: the next panel comes when one has closed. */
type Opener = () => void;

const GRADE_FUNDS = [60, 50, 40];
const NEW_ROLE_DAYS = 30;

/** How full the stores of the campaign are, in percent; without a camp there are none. */
export function idleFill(): number {
  if (!getCurIdle()) return 0;
  const extra = getVipExtraNum(proto.VIP_PRIVILEGE_CATEGORY_PVE_IDLE_EXTRA_TIME) * 60;
  const most = getMaxPveIdleTime(getCurrentLv()) + extra;
  return Math.min(100, Math.max(0, Math.floor((100 * (getServerTime() - getLastAwardTime())) / most)));
}

function askToCollect(city: mainscene, tip: string): void {
  const ok = getTips('completeconfirm_');
  commpanelmanager.showOkCancelPanel(
    city,
    getTips('littletip'),
    getTips(tip),
    city,
    () => showScene('PveMainScene'),
    ok,
    false,
    undefined,
    true,
  );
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

export function manageFirstTimeLoginInDay(city: mainscene): void {
  if (city.isNewGuiding) return;
  const queue: Opener[] = [];
  const add = (path: string, open: Opener) => {
    if (isPanelBuilt(path)) queue.push(open);
  };
  city.autoShowPanelArray = queue;
  if (city.signInBtnNode.active && getCurrentLv() >= getCommConfInt(proto.COMMCONF_DAY_SIGN_OPEN_LVL)) refreshSignRedPoint(city);

  if (mirror.autoShowNoticePanel) {
    const hasNotices = getNoticeScrollMsgCF() && Object.keys(getAllAvailableNoticeMsg(true)).length > 0;
    if (hasNotices && getCurrentLv() >= getCommConfInt(proto.COMMCONF_SCROLL_MSG_OPEN_LVL))
      add('notice/noticepanel', () => city.panels.show('noticePanelCom'));
    mirror.autoShowNoticePanel = false;
  }
  if (isShowDrawhighActivityPanel() && !mirror.showDrawhighActive) {
    add('notice/noticecontentdrawhigh', () => city.panels.show('drawHighNoticePanelCom'));
    mirror.showDrawhighActive = true;
  }
  if (isShowPetActivityPanel() && !mirror.showPetActive) {
    add('notice/noticecontentpet', () => city.panels.show('petNoticePanelCom'));
    mirror.showPetActive = true;
  }
  const gift = mirror.needToShowPanelArray && checkHadLimitTimeOverOnline();
  if (gift) add('charge/levelreachchargepanel', () => city.panels.show('levelReachCharge', gift));
  if (mirror.autoShowChapterIdleFullPanel) {
    const fill = idleFill();
    const tip = fill === 100 ? 'reachupperlimitgotopve2' : fill >= 80 ? 'reachupperlimitgotopve' : '';
    if (tip) add('common/yesnocommonpanel', () => askToCollect(city, tip));
    mirror.autoShowChapterIdleFullPanel = false;
  }
  if (isSlayerGodActiveOpen(proto.TASK_TYPE_SWORD_GOD) && !mirror.showSlayerGodActive) {
    add('charge/slayergodpanel', () => CommSkipScene(city, 527, true));
    mirror.showSlayerGodActive = true;
  }
  if (isPanelBuilt('goodcharge/gradefundpanel') && takeGradeFund())
    add('goodcharge/gradefundpanel', () => commpanelmanager.showGradeFundPanel(city));
}

/** Opens the next panel of the queue; the last one ends the first log-in of the day. */
export function executeShowPanelArray(city: mainscene): void {
  const open = city.autoShowPanelArray.shift();
  if (!open) return;
  open();
  if (city.autoShowPanelArray.length) return;
  mirror.needToShowPanelArray = false;
  sendmessageEx(
    proto.ParamWrapper_SORP.CMD_SYS_GUIDE_RECORD,
    { suin: getUin(), isysguideid: GB_HAD_LOGIN_TODAY },
    () => {},
    false,
  );
}

/** A gift for a short time, won since the last visit. */
export function manageLimitTimeGift(city: mainscene): void {
  if (city.isNewGuiding || mirror.nextguideid) return;
  const gift = getUserDb('subLimitGiftID');
  if (!gift) return;
  city.panels.show('levelReachCharge', gift);
  city.limitedgiftBtn.active = checkLimitTimeGiftIsInEffect();
  setUserDb('subLimitGiftID', null);
}

// ---- signing in each day

/** New players have an event of their own; everybody else sees the button while one runs, and old players always. */
export function manageSignIn(city: mainscene): void {
  const profile = getProfileDb();
  const mine = profile?.stdaysignactivedb;
  const event = mine && getDaySignActiveCF()?.[mine.iactiveid];
  const now = getServerTime();
  city.signInBtnNode.active = Boolean(
    mine?.bnewzone ||
      (event &&
        (DiffDaysOfUinxTime(now, profile!.icreateroletime) > NEW_ROLE_DAYS ||
          (event.iputontime < now && now < event.iputofftime))),
  );
}

export const refreshSignRedPoint = (city: mainscene): void => city.setDot('signin', city.signInBtnNode, !hadBeenSignInToday());
