import { getDataBy1Key, getNumberValue } from '../data/configdata';
import { getBeautyDb, getCurrentLv, getProfileDb, getSceneByID, mirror } from '../data/datamanager';
import { GuideSceneType } from '../data/guidekeys';
import { userEvent } from '../data/userevent';
import type { Node } from '../engine';
import { SHOP_PRICETYPE_DIVINE, SHOP_PRICETYPE_LUCKY_TURNTABLE } from '../proto';
import { postEvent, showScene } from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import { shell } from '../shell/shell';
import type { mainscene } from './mainscene';
import { FIRST_BEAUTY, isNeedHideSomeUi } from './opening';
import type { CityPanel } from './panels';

/** The new player's guide: each step leads to a feature, and names the step of the next visit. */

/** The first two lead into the campaign; the third belongs to the first beauty. */
const FIRST_STEPS = [1, 2];
const BEAUTY_STEP = 3;
const MARKET_STEP = 12;
const ONLINE_GIFT_STEP = 22;
/** Between a step and the next. */
const PAUSE = 0.2;

/** The fields of the closed guide panel. */
export type GuidePanel = CityPanel & { guideid: number; insideStep: number; insideGuideId: number; iscanReq?: boolean };

const column = (step: number, name: string): number => getNumberValue('newguide', step, name) || 0;
const guideOfLevel = (level: number): number => getNumberValue('userLevel', level, 'guide_id') || 0;

/** Decides which step a visit starts with. */
export function startGuide(city: mainscene): void {
  const { SceneData: record } = shell;
  const data = record.data as Partial<Record<string, unknown>> | number | null | undefined;
  const cameFromPrologue = () => typeof data === 'object' && data?.plotid === 0 && data.mapid === 1 && data.levelid === 1;
  if (mirror.nextguideid) manageNewGuide(city, mirror.nextguideid);
  else if (record.enable) {
    if (record.type === GuideSceneType.PveOpenLvGuide || record.type === GuideSceneType.PveBackMainSceneAfterFight)
      manageNewGuide(city, Number(data) || 0);
    else if (record.type === SHOP_PRICETYPE_LUCKY_TURNTABLE) commpanelmanager.showLuckDialCirclePanel(city);
    else if (record.type === SHOP_PRICETYPE_DIVINE) commpanelmanager.showDivinationPanel(city);
    else if (typeof data === 'object' && data?.showrankactivitypanel) city.showMainRankActivityPanel(false);
  } else if (cameFromPrologue()) manageNewGuide(city, MARKET_STEP);
  else if (guideOfLevel(getCurrentLv())) manageNewGuide(city, guideOfLevel(getCurrentLv()));

  if (city.isNewGuiding || !getBeautyDb(FIRST_BEAUTY) || !isNeedHideSomeUi()) return;
  city.isNewGuiding = true;
  city.guideid = BEAUTY_STEP;
  postEvent(userEvent.gotbeauty, FIRST_BEAUTY);
}

function isDue(city: mainscene, step: number): boolean {
  if (step === BEAUTY_STEP) return true;
  if (FIRST_STEPS.includes(step) && city.curPassChapter === 1 && city.curPassLevel === 1) return true;
  return getProfileDb()?.stsysguiderecorddb?.msysguiderecord[step] === undefined;
}

/** Starts a step unless the player has done it: its story first, when it has one. */
export function manageNewGuide(city: mainscene, step: number): void {
  if (!isDue(city, step)) return;
  city.isNewGuiding = true;
  city.opendevicemotion = false;
  const plotid = column(step, 'plot_id');
  if (plotid) {
    const story = { plotid, mapid: -1, levelid: -1, pass: true, guideid: step, isNewguide: true };
    city.panels.show('plottalk', story);
  } else city.showNewGuiPanel(step, false);
  mirror.nextguideid = column(step, 'next_id');
}

type Way = readonly [scene: string, type: number, noPush?: boolean];
const { BeautyFirstGuide, DarkNightBattleFieldFirstGuide, FlyGledeFirstGuide, PetFirstGuide } = GuideSceneType;

/** Where a step leads, by the column scene_id. */
const ways: Readonly<Record<number, Way>> = {
  1: ['PveMainScene', GuideSceneType.PveFirstGuide],
  2: ['PetMainScene', PetFirstGuide],
  3: ['SchoolScene', GuideSceneType.SchoolFirstGuide],
  6: ['BeautyOwnScene', BeautyFirstGuide, true],
  8: ['BagScene', GuideSceneType.BagFirstGuide],
  9: ['DarkNightBattleFieldScene', DarkNightBattleFieldFirstGuide],
  15: ['MysteryShopScene', GuideSceneType.MysteryShopFirstGuide],
  16: ['PetMainScene', PetFirstGuide],
  18: ['WantedScene', GuideSceneType.WantedFirstGuide],
  23: ['CareerScene', GuideSceneType.CareerFirstGuide],
  25: ['PetSamsaraScene', GuideSceneType.PetSamsaraFirstGuide],
};
/** Inner guides that begin on the second map. */
const secondMap: Readonly<Record<number, number>> = { 25: DarkNightBattleFieldFirstGuide, 26: FlyGledeFirstGuide };

/** The button that a step is about. */
const targets: Readonly<Record<number, string>> = {
  [-1]: 'onlinegiftitem',
  [-2]: 'leaguebtn',
  1: 'pvebtn',
  2: 'btnAssassin',
  3: 'schoolbtn',
  6: 'btnBeauty',
  8: 'bagbtn',
  9: 'btnDarkNightBattleField',
  12: 'mysterymarketbtn',
  15: 'shopbtn',
  16: 'btnAssassin',
  18: 'randompetbtn',
  23: 'btnCareer',
  25: 'altarbtn',
  30: 'flygledebtn',
};
export const guideTarget = (city: mainscene, step: number): Node | null =>
  city.node.find(targets[column(step, 'scene_id')] ?? '');

/** Leads the player on; false when the next inner step waits for a panel. */
function follow(city: mainscene, step: number, innerGuide: number): boolean {
  const target = column(step, 'scene_id');
  const data = { indeguideid: innerGuide || null };
  const go = ([scene, type, noPush]: Way) => showScene(scene, { type, data }, noPush);
  if (ways[target]) go(ways[target]);
  else if (target === -1) {
    if (city.guideStep) return true;
    city.onlinenewguide = true;
    city.onlinegiftItemCallBack();
    return false;
  } else if (target === -2) city.tryOpenLeagueScene();
  else if (target === MARKET_STEP) showScene('CreateRoleScene', { data: step });
  else if (target === 30) {
    if (secondMap[innerGuide] !== undefined) go(['SecondScene', secondMap[innerGuide]]);
  } else if (target) showScene(getSceneByID(target));
  return true;
}

/** The guide panel has closed: the player is led on, and sees the next inner step. */
export function onGuideClosed(city: mainscene): void {
  const panel = city.panels.get('newguidePanel') as GuidePanel | null;
  if (!panel) return;
  const { guideid: step, insideGuideId, iscanReq } = panel;
  city.guideStep = panel.insideStep;
  const goesOn = follow(city, step, insideGuideId);
  if (step === ONLINE_GIFT_STEP) onOnlineGiftStep(city);
  if (!city.guideStep) return;
  const next = ++city.guideStep;
  if (goesOn && next <= getDataBy1Key('insidenewguide', step).length)
    city.scheduleOnce(() => city.showNewGuiPanel(step, true, next, iscanReq), PAUSE);
}

function onOnlineGiftStep(city: mainscene): void {
  const gifts = city.panels.get('onlinegiftPanel') as (CityPanel & { setIsNewguide(): void }) | null;
  if (city.guideStep === 1) gifts?.setIsNewguide();
  else if (city.guideStep === 2) {
    gifts?.hide();
    city.onlinenewguide = false;
  } else if (city.guideStep === 3) showScene('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 23 } });
}

/** The first beauty has introduced herself. */
export function onRevealClosed(city: mainscene): void {
  const step = city.guideid;
  if (!step) return;
  city.guideid = 0;
  city.scheduleOnce(() => manageNewGuide(city, step), PAUSE);
}

/** A new level may have opened a feature with a guide of its own. */
export function onLevelUpClosed(city: mainscene): void {
  const panel = city.panels.get('pveleveluppanel') as (CityPanel & { curOpenSysLv: number }) | null;
  const guide = panel?.curOpenSysLv ? guideOfLevel(panel.curOpenSysLv) : 0;
  if (guide) showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: guide }, true);
}
