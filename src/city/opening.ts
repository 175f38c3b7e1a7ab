import { getCommConf, getCommConfInt, getTips } from '../data/configdata';
import {
  ableToEnterEquip,
  checkCanTenLottery,
  checkLimitTimeGiftIsInEffect,
  getBeautyDb,
  getCurrentLv,
  getGuideValue,
  getSevenDayLoginAvaliableGetTips,
  getSlayerGodActiveType,
  getTodayBeautyCharmRankBeautyID,
  isMainRankActivityOpen,
  isOpenHighLadder,
  isOpenLimitTimeActive,
  isOpenLimitTimeBagActive,
  isOpenSkyFallingActivity,
  isOpenSurpriseGiftActive,
  isOpenTreasureHouseActive,
  isSevenDayLoginOnline,
  isShowDrawhighActivityPanel,
  isSkinActiveOnline,
  isSlayerGodActiveOpen,
  isSlayerGodAwardAbleToGet,
  isSuperFirstChargeEnable,
} from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { SDK_PLATFORM } from '../data/platforms';
import { Label, type Node, stage } from '../engine';
import * as proto from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { checkMiniGameKeepOut, evnconf, getSceneSkipIsOpen, isChargeOpen } from '../shell/commonutils';
import { resmanager } from '../shell/resmanager';
import { openlimit } from '../shell/widgets/openlimit';
import type { mainscene } from './mainscene';
import { isPanelBuilt } from './panels';

/** Which entrances the player finds open, which are shown at all, and where a finger points at something new. */

/** The first beauty, who shows the player around. */
export const FIRST_BEAUTY = 30005;

/** A level that the server doesn't name keeps its entrance closed. */
const reached = (key: string): boolean => getCommConfInt(key) <= getCurrentLv();

/** Order of the lock marks on the houses. */
const lockLevels = [
  proto.COMMCONF_BEAUTY_OPEN_LV,
  proto.COMMCONF_LEAGUE_OPEN_LV,
  proto.COMMCONF_SECT_OPEN_LV,
  proto.COMMCONF_WANTED_POSTER_OPEN_LV,
  proto.COMMCONF_SACRIFICEMATRIX_OPEN_LVL,
  proto.COMMCONF_MYSTERY_FAIR_OPEN_LVL,
];
const LOCKED = 170;

export function manageFuncOpen(city: mainscene): void {
  const pressable = [
    [city.marrybtn, reached(proto.COMMCONF_PK_TOURNAMENT_OPEN_LV)],
    [city.nightpeakbtn, reached(proto.COMMCONF_NIGHT_PEAK_OPEN_LVL)],
    [city.darkNightBtn, reached(proto.COMMCONF_CAVE_SPRING_OPEN_LV)],
    [city.fairylandBtn, reached(proto.COMMCONF_FAIRYLAND_OPEN_LVL)],
    [city.friendBtn, reached(proto.COMMCONF_FRIEND_OPEN_LV)],
    [city.equipbtn, ableToEnterEquip()],
    [city.luckDialBtn, getSceneSkipIsOpen(509)],
    [city.kingpeakBtn, getSceneSkipIsOpen(35)],
    [city.beautyBtn, reached(proto.COMMCONF_BEAUTY_OPEN_LV)],
    [city.ghostvalleyBtn, reached(proto.COMMCONF_GHOST_VALLEY_OPEN_LVL)],
    [city.careerBtn, reached(proto.COMMCONF_CAREER_OPEN_LVL)],
  ] as const;
  for (const [button, open] of pressable) {
    button.interactable = open;
    dim(button.node.getChild('namebg') ?? button.node, !open);
  }
  // On the narrow edge of the screen only what is open takes room.
  for (const button of city.contests) button.node.active = button.interactable;

  city.divinationRoomBtn.node.active = getSceneSkipIsOpen(32);
  city.championshipsBtn.node.active = getSceneSkipIsOpen(37);
  if (!city.panels.isShowing('newguidePanel') && !city.panels.isShowing('plottalk')) offerWakeGuides(city);
  for (const [i, mark] of city.opennodelist.entries()) showLock(mark, getCommConfInt(lockLevels[i]));
  city.limitedgiftBtn.active = checkLimitTimeGiftIsInEffect();
  city.nodeFBFansBtn.active = evnconf.platformid === SDK_PLATFORM.CHUANG_KU_ANDROID;
}

function showLock(mark: Node, level: number): void {
  mark.active = level > getCurrentLv();
  const board = mark.parent?.getChild('namebg');
  if (board) dim(board, mark.active);
  if (!mark.active) return;
  mark.opacity = LOCKED;
  mark.getComponent(openlimit)?.setData(level);
}

/** What is still closed to the player stands in the shade. */
function dim(node: Node, closed: boolean): void {
  node.opacity = closed ? LOCKED : 255;
}

/** A finger points at what has opened since the last visit: at one thing, or two when great draws wait as well. */
function offerWakeGuides(city: mainscene): void {
  const level = getCurrentLv();
  const point = (target: Node, scale: number, y = 0) => commonprefabmanager.createClickGuide(target, 0, y, scale, true);
  const unknown = (key: string) => level <= WAKE_GUIDE_KEY.GUIDE_MAX_LV && !getGuideValue(key);
  let offered = checkCanTenLottery();
  if (offered) point(city.wantedbtn.node, 1);
  if (reached(proto.COMMCONF_GHOST_VALLEY_OPEN_LVL) && unknown(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST)) {
    point(city.flygledebtn.node, 1);
    offered = true;
  }
  if (offered) return;
  const fairyland = city.fairylandBtn;
  if (fairyland.node.active && fairyland.interactable && unknown(WAKE_GUIDE_KEY.GUIDE_FAIRYLAND_FIRST))
    return point(fairyland.node, 0.5);
  if (getSceneSkipIsOpen(9) && unknown(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST)) return point(city.darkNightBtn.node, 0.5);
  const remembered = (name: keyof mainscene['wakeguides'], target: Node, y = 0, scale = 0.5) => {
    city.wakeguides[name] = target;
    point(target, scale, y);
  };
  if (getSceneSkipIsOpen(35) && unknown(WAKE_GUIDE_KEY.GUIDE_FIRST_KING_PEAK))
    return remembered('kingpeak', city.kingpeakBtn.node, -30);
  if (getSceneSkipIsOpen(36) && unknown(WAKE_GUIDE_KEY.GUIDE_FIRST_WORLD_BOSS))
    return remembered('worldboss', city.nodeWorldBossBtn, 0, 1);
  if (getSceneSkipIsOpen(41) && unknown(WAKE_GUIDE_KEY.GUIDE_FIRST_MATRIX)) remembered('matrix', city.mysteryshopbtn.node);
}

// ---- before the first beauty has been met

/** She introduces herself, and then leads to her house: without either the city would stay bare for ever. */
const canBeMet = () => stage.hasScene('BeautyOwnScene') && isPanelBuilt('effect/scene/petals');

/** The city is bare until the player has been kind to the first beauty. */
export function isNeedHideSomeUi(): boolean {
  const beauty = getBeautyDb(FIRST_BEAUTY);
  return canBeMet() && beauty !== null && beauty.ifavor <= 0 && beauty.shfavorlvl <= 0;
}

export function checkNeedHideUi(city: mainscene): void {
  if (isNeedHideSomeUi()) for (const node of city.hud) node.active = false;
  else if (checkMiniGameKeepOut()) city.keepTopBarOut();
}

// ---- activities and offers

/** False while the server's calendar of the carnival is missing: then the rest of the buttons stays as it is. */
export function showOffers(city: mainscene): boolean {
  city.firstchargeBtn.active = isChargeOpen() && isSuperFirstChargeEnable();
  if (city.firstchargeBtn.active) createButtonLightEffect(city.firstchargeBtn);
  if (getCommConf(proto.COMMCONF_CARNIVAL_TASK_DAY_DELAY).split('|').length !== 2) return false;
  updateSevenDayLoginRedPoints(city);
  city.beautyskinbtn.active = isSkinActiveOnline();
  city.btn_limittimeactivity.active = [
    isOpenLimitTimeActive,
    isOpenTreasureHouseActive,
    isOpenSkyFallingActivity,
    isOpenLimitTimeBagActive,
    isOpenSurpriseGiftActive,
  ].some((isOpen) => isOpen());
  city.btnHighLadder.active = isOpenHighLadder();
  city.btnDrawhigh.active = isShowDrawhighActivityPanel();
  return true;
}

/** A light goes round the button that must not be missed. */
function createButtonLightEffect(button: Node): void {
  resmanager.loadPrefabAsyn('effect/ui/ui_light_1', (prefab) => {
    if (!button.isValid || button.getChild('ui_light_1')) return;
    button.addChild(prefab().setPosition(0, 2));
  });
}

export function updateSevenDayLoginRedPoints(city: mainscene): void {
  const button = city.sevendayloginBtn;
  button.active = Boolean(isSevenDayLoginOnline());
  if (!button.active) return;
  const [text, now] = getSevenDayLoginAvaliableGetTips() ?? ['', false];
  showNote(button, text);
  city.setDot('sevendaylogin', button, now);
}

/** The small line below an activity's name. */
export function showNote(button: Node, text: string): void {
  const note = button.getChild('lblTips');
  if (!note) return;
  note.active = text !== '';
  note.getComponent(Label)!.text = text;
}

export function showMainRankActivity(city: mainscene): void {
  city.btnMainRankActivity.active = isMainRankActivityOpen();
  if (!city.btnMainRankActivity.active) return;
  const beauty = getTodayBeautyCharmRankBeautyID();
  city.beautyMainRankActivitylab.text = beauty > 0 ? getTips('officeriwantit') : '';
  city.showRankBeauty(beauty);
}

export function updateSlayerGodStatus(city: mainscene): void {
  city.slayergodBtn.active = city.slayerGodIsOnline = isSlayerGodActiveOpen();
  city.showSlayerGod(getSlayerGodActiveType() === proto.TASK_TYPE_KILL_GOD);
  city.setDot('slayergod', city.slayergodBtn, isSlayerGodAwardAbleToGet());
}
