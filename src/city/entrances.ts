import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import { getCommConfInt, getTips } from '../data/configdata';
import {
  getAllAvailableNoticeMsg,
  getCurrentLv,
  getOwnBeauty,
  getSlayerGodActiveType,
  getUin,
  isWorldBossActivityOpen,
  isWorldBossMonsterOnline,
  setGuideValue,
  worldbossClickIn,
} from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { GB_FACEBOOK_LINK } from '../data/links';
import { services } from '../engine';
import { reqFriendGetList, reqReadMsg } from '../net/requestprotocol';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { CommSkipScene, getSceneSkipIsOpen, showErrorToast } from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { mainscene } from './mainscene';
import type { PanelField } from './panels';
import { goTo, goToGated, isSceneBuilt } from './ways';

/** What opens behind a button of the city. */
type Entrance = (city: mainscene) => void;

// ---- conditions

/** Open from a level on; a level that the server doesn't name keeps nobody out. */
const fromLevel =
  (key: string, enter: Entrance): Entrance =>
  (city) => {
    const needed = getCommConfInt(key);
    if (needed > getCurrentLv()) showErrorToast(getTips('limitlvopen', needed));
    else enter(city);
  };

/** Notes that the player has found the feature, so that no finger points at it any more. */
const found =
  (flag: string, enter: Entrance): Entrance =>
  (city) => {
    if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(flag, true);
    enter(city);
  };

/** The same for features whose scene wants to know that the player followed the finger. */
function followed(city: mainscene, flag: keyof mainscene['wakeguides'], key: string) {
  const target = city.wakeguides[flag];
  if (!target) return undefined;
  city.wakeguides[flag] = null;
  if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(key, true);
  commonprefabmanager.removeClickGuide(target);
  return { data: { wakeguide: true } };
}

// ---- what opens

const scene =
  (name: string, request?: Parameters<typeof goTo>[1]): Entrance =>
  () =>
    goTo(name, request);
const gated =
  (name: Parameters<typeof goToGated>[1]): Entrance =>
  (city) =>
    goToGated(city, name);
const panel =
  (field: PanelField, ...values: unknown[]): Entrance =>
  (city) =>
    city.panels.show(field, ...values);
/** A panel that other screens open as well. */
const shared =
  (path: string, open: Entrance): Entrance =>
  (city) =>
    city.panels.shared(path, () => open(city));
const skip =
  (path: string, id: number): Entrance =>
  (city) => {
    if (getSceneSkipIsOpen(id, true)) shared(path, () => CommSkipScene(city, id, true))(city);
  };

const beauties: Entrance = () => {
  if (Object.keys(getOwnBeauty() ?? {}).length) goTo('BeautyOwnScene');
  else showErrorToast(getTips('nobeauty'));
};
const career = (focuscareer: boolean): Entrance =>
  fromLevel(proto.COMMCONF_CAREER_OPEN_LVL, scene('CareerScene', { fromscene: 'MainScene', data: { focuscareer } }));
const kingsPeak: Entrance = (city) =>
  goToGated(city, 'KingPeakScene', followed(city, 'kingpeak', WAKE_GUIDE_KEY.GUIDE_FIRST_KING_PEAK));
const array: Entrance = (city) =>
  goToGated(city, 'SacrificialArrayScene', followed(city, 'matrix', WAKE_GUIDE_KEY.GUIDE_FIRST_MATRIX));

/** The boss comes at certain hours, and stays until it has fallen. */
const worldBoss: Entrance = (city) => {
  const request = followed(city, 'worldboss', WAKE_GUIDE_KEY.GUIDE_FIRST_WORLD_BOSS);
  if (!getSceneSkipIsOpen(36, true)) return;
  if (!isWorldBossActivityOpen() || !isWorldBossMonsterOnline()) return showErrorToast(getTips('temporarynotopen'));
  goTo('WorldBossScene', request);
  if (isSceneBuilt('WorldBossScene')) worldbossClickIn();
};

const friends: Entrance = (city) => {
  const needed = getCommConfInt(proto.COMMCONF_FRIEND_OPEN_LV);
  if (!(getCurrentLv() >= needed)) return showErrorToast(getTips('limitlvopen', needed || 0));
  city.panels.with('goodFriendsPanel', () => reqFriendGetList(() => city.showFriendPanel()));
};
const mail: Entrance = (city) => {
  city.panels.with('mailPanel', (mails) =>
    reqReadMsg(proto.MSG_GIFT, getCommConfInt(proto.COMMCONF_MAX_GIFT_MSG), false, () => {
      mails.show(city);
      mails.buildList?.();
    }),
  );
};
const notices: Entrance = (city) => {
  if (Object.keys(getAllAvailableNoticeMsg(true)).length) city.panels.show('noticePanelCom');
  else showErrorToast(getTips('nonotice'));
};
const slayerGod: Entrance = (city) =>
  skip('charge/slayergodpanel', getSlayerGodActiveType() === proto.TASK_TYPE_KILL_GOD ? 520 : 527)(city);
const luckDial: Entrance = (city) => {
  commonprefabmanager.removeClickGuide(city.luckDialBtn.node);
  skip('luckdial/luckdialselectmodel', 509)(city);
};

/** The ladder opens once the server has told the player's place on it. */
const highLadder: Entrance = (city) => {
  const { CMD_CROSS_LADDER_INFO } = proto.ParamWrapper_SORP;
  sendmessageEx(
    CMD_CROSS_LADDER_INFO,
    { suin: getUin() },
    ({ shcmd, shresultid }) => {
      if (shcmd === CMD_CROSS_LADDER_INFO && shresultid === proto.RET_OK) goToGated(city, 'HighLadderScene');
    },
    true,
  );
};

/** The activity centre, opened at one of its groups. */
const activities = (...place: [group?: number, tab?: number, activity?: number]): Entrance =>
  shared('mainactivity/mainactivitypanel', (city) => commpanelmanager.showMainActivityPanel(city, ...place));

/** By the name of the button. */
export const entrances: Readonly<Record<string, Entrance>> = {
  // Houses and the way out
  pvebtn: scene('PveMainScene'),
  flygledebtn: scene('SecondScene'),
  petbtn: scene('PetMainScene'),
  btnAssassin: scene('PetMainScene'),
  beautybtn: beauties,
  btnBeauty: beauties,
  schoolbtn: fromLevel(proto.COMMCONF_SECT_OPEN_LV, scene('SchoolScene')),
  randompetbtn: fromLevel(proto.COMMCONF_WANTED_POSTER_OPEN_LV, scene('WantedScene')),
  mysteryshopbtn: array,
  mysterymarketbtn: fromLevel(proto.COMMCONF_MYSTERY_FAIR_OPEN_LVL, panel('mysteryMarketPanel')),
  altarbtn: scene('PetSamsaraScene'),
  btnDivination: gated('DivinationScene'),
  btnCareer: career(false),
  btn_career: career(true),
  equipbtn: (city) => goToGated(city, 'EquipScene', null, 'PetMainScene'),

  // Things to do
  bagbtn: scene('BagScene'),
  leaguebtn: fromLevel(proto.COMMCONF_LEAGUE_OPEN_LV, (city) => city.tryOpenLeagueScene()),
  shopbtn: fromLevel(
    proto.COMMCONF_MYSTERY_SHOP_OPEN_LV,
    scene('MysteryShopScene', { fromscene: 'MainScene', data: { sceneid: 50001 } }),
  ),
  mailbtn: mail,
  pai_0: notices,
  pai_1: fromLevel(proto.COMMCONF_RANK_OPEN_LVL, scene('NewRankingListScene')),
  pai_2: friends,
  pai_3: shared('common/wantstrongpanel', (city) => commpanelmanager.showWantStrongPanel(city)),
  pai_4: kingsPeak,
  btnKingPeak: kingsPeak,
  maintaskbg: panel('maintaskpanel'),

  // Contests and travels
  btnWorldBoss: worldBoss,
  btn_leaguewar: scene('LeagueWarScene'),
  btn_championships: gated('ChampionshipsScene'),
  btn_battlemarry: scene('BattleMarryMainScene'),
  btn_marrypvpbtn: fromLevel(proto.COMMCONF_PK_TOURNAMENT_OPEN_LV, scene('BattleMarryMainScene')),
  btnNightPeak: gated('NightPeakEnterScene'),
  btnDarkNightBattleField: found(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST, gated('DarkNightBattleFieldScene')),
  btnGhostvalley: fromLevel(
    proto.COMMCONF_GHOST_VALLEY_OPEN_LVL,
    found(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST, gated('GhostValleyScene')),
  ),
  btnFairyland: fromLevel(
    proto.COMMCONF_FAIRYLAND_OPEN_LVL,
    found(WAKE_GUIDE_KEY.GUIDE_FAIRYLAND_FIRST, scene('FairylandScene')),
  ),
  btn_highladder: highLadder,
  btnLuckDial: found(WAKE_GUIDE_KEY.GUIDE_LUCKDIAL_FIRST, luckDial),

  // Gifts, offers and activities
  btn_signin: panel('signInPanelCom'),
  btn_sevendaylogin: panel('sevendayloginpanel'),
  btn_sevencharge: panel('sevendaychargepanel'),
  btn_carnivaltask: panel('carnivaltaskpanel'),
  btn_dailyfirstcharge: panel('dailyfirstchargepanel'),
  btn_newzonegift: panel('newzonelimittimepanel'),
  btn_limitedgift: panel('levelReachCharge'),
  btn_levelreachcharge: panel('levelReachCharge'),
  btn_goodCharge: panel('monthCardPanelCom'),
  btn_singlecharge: panel('mainactivitypanel'),
  btn_mainrankactive: (city) => city.showMainRankActivityPanel(true),
  btn_limittimeactivity: activities(4),
  btn_drawhigh: activities(undefined, 0, TIME_LIMIT_ACTIVITY_TYPE.WANTED_REACH_STANDARD_AWARD),
  btn_firstcharge: shared('charge/superfirstchargepanel', (city) => commpanelmanager.showFirstChargePanel(city)),
  btn_vip: (city) => city.showVipChargePanel(),
  btn_wartoken: shared('mainscene/wartokenpanel', (city) => commpanelmanager.showWarTokenPanel(city)),
  btn_beautyskin: skip('charge/beautyskinsalepanel', 518),
  btn_slayergod: slayerGod,
  btn_fans: () => services.device.openUrl(GB_FACEBOOK_LINK),
};
