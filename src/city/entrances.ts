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
import type { SceneSkip } from '../data/sceneskip';
import { services, stage } from '../engine';
import { reqFriendGetList, reqReadMsg } from '../net/requestprotocol';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { CommSkipScene, CommSkipSceneByName, getSceneSkipIsOpen, showErrorToast, showScene } from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import type { SceneRequest } from '../shell/shell';
import type { mainscene } from './mainscene';
import type { PanelField } from './panels';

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
  (name: string, request?: SceneRequest): Entrance =>
  () =>
    showScene(name, request);
const gated =
  (name: (typeof SceneSkip)[number]): Entrance =>
  (city) =>
    CommSkipSceneByName(city, name, true);
const panel =
  (field: PanelField, ...values: unknown[]): Entrance =>
  (city) =>
    city.panels.show(field, ...values);
/** Behind a gate that tells why it is closed. */
const skip =
  (id: number): Entrance =>
  (city) =>
    CommSkipScene(city, id, true);

const beauties: Entrance = () => {
  if (Object.keys(getOwnBeauty() ?? {}).length) showScene('BeautyOwnScene');
  else showErrorToast(getTips('nobeauty'));
};
const career = (focuscareer: boolean): Entrance =>
  fromLevel(proto.COMMCONF_CAREER_OPEN_LVL, scene('CareerScene', { fromscene: 'MainScene', data: { focuscareer } }));
const kingsPeak: Entrance = (city) =>
  CommSkipSceneByName(city, 'KingPeakScene', true, followed(city, 'kingpeak', WAKE_GUIDE_KEY.GUIDE_FIRST_KING_PEAK));
const array: Entrance = (city) =>
  CommSkipSceneByName(city, 'SacrificialArrayScene', true, followed(city, 'matrix', WAKE_GUIDE_KEY.GUIDE_FIRST_MATRIX));

/** The boss comes at certain hours, and stays until it has fallen. */
const worldBoss: Entrance = (city) => {
  const request = followed(city, 'worldboss', WAKE_GUIDE_KEY.GUIDE_FIRST_WORLD_BOSS);
  if (!getSceneSkipIsOpen(36, true)) return;
  if (!isWorldBossActivityOpen() || !isWorldBossMonsterOnline()) return showErrorToast(getTips('temporarynotopen'));
  showScene('WorldBossScene', request);
  if (stage.hasScene('WorldBossScene')) worldbossClickIn();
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
const slayerGod: Entrance = (city) => skip(getSlayerGodActiveType() === proto.TASK_TYPE_KILL_GOD ? 520 : 527)(city);
const luckDial: Entrance = (city) => {
  commonprefabmanager.removeClickGuide(city.luckDialBtn.node);
  skip(509)(city);
};

/** The ladder opens once the server has told the player's place on it. */
const highLadder: Entrance = (city) => {
  const { CMD_CROSS_LADDER_INFO } = proto.ParamWrapper_SORP;
  sendmessageEx(
    CMD_CROSS_LADDER_INFO,
    { suin: getUin() },
    ({ shcmd, shresultid }) => {
      if (shcmd === CMD_CROSS_LADDER_INFO && shresultid === proto.RET_OK) CommSkipSceneByName(city, 'HighLadderScene', true);
    },
    true,
  );
};

/** The activity centre, opened at one of its groups. */
const activities =
  (...place: [group?: number, tab?: number, activity?: number]): Entrance =>
  (city) =>
    commpanelmanager.showMainActivityPanel(city, ...place);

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
  equipbtn: (city) => CommSkipSceneByName(city, 'EquipScene', true),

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
  pai_3: (city) => commpanelmanager.showWantStrongPanel(city),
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
  btn_firstcharge: (city) => commpanelmanager.showFirstChargePanel(city),
  btn_vip: (city) => city.showVipChargePanel(),
  btn_wartoken: (city) => commpanelmanager.showWarTokenPanel(city),
  btn_beautyskin: skip(518),
  btn_slayergod: slayerGod,
  btn_fans: () => services.device.openUrl(GB_FACEBOOK_LINK),
};
