import { recordEnterDuelMarry } from '../contests/tournament/tournament.dots';
import { isShadowHere } from '../contests/worldboss/entrance';
import { getCommConfInt, getTips } from '../data/configdata';
import {
  ableToEnterEquip,
  checkIsNewWorldBoss,
  getAllAvailableNoticeMsg,
  getCurrentLv,
  isOpenHighLadder,
  isPveLvLimitActiveOpen,
  isWorldBossActivityOpen,
  isWorldBossMonsterOnline,
  ownBeauties,
  setGuideValue,
  worldbossClickIn,
} from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import type { SceneSkip } from '../data/sceneskip';
import { type Node, stage } from '../engine';
import { tryOpenLeagueScene } from '../league/leagueentrance';
import { ask } from '../net/ask';
import * as proto from '../proto';
import { loadPrefab } from '../resources';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { commpanelmanager } from '../shell/commpanelmanager';
import { CommSkipScene, CommSkipSceneByName, getSceneSkipIsOpen } from '../shell/gates';
import { showScene } from '../shell/navigation';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';
import type { SceneRequest } from '../shell/shell';
import { showToast } from '../shell/toasts';
import { readMail } from '../social/mail/letters';
import { brideTournament, championships, leagueWar, offers, onCalendar } from './offers';
import { isSomePlaceOpen } from './second/places';

/** Whether the player may pass; with `tell` a closed one says what is lacking. */
type Gate = (tell?: boolean) => boolean;
/** What opens; `button` is what the player has tapped. */
type Way = (city: PanelOwner, button: Node) => void;

/** A way from the city into a feature. */
export interface Entrance {
  readonly go: Way;
  /** While it is closed the entrance stands in the shade. */
  readonly open?: Gate;
  /** All that lies behind it is still closed: it stands in the shade, though it may be entered. */
  readonly quiet?: () => boolean;
  /** Opens at the level under this key of the common configuration, which is written on its lock. */
  readonly level?: string;
  /** It comes and goes; left out, it is always there. */
  readonly shown?: () => boolean;
  /** What is written below the button, where that changes: its name, and what is left of its time. */
  readonly title?: () => string;
  readonly note?: () => string;
  /** Which of its pictures it shows. */
  readonly icon?: () => number;
}

// ---- conditions

/** Closed as well while the server names no level. */
const fromLevel =
  (key: string): Gate =>
  (tell) => {
    const needed = getCommConfInt(key);
    if (getCurrentLv() >= needed) return true;
    if (tell) showToast(needed ? getTips('limitlvopen', needed) : getTips('temporarynotopen'));
    return false;
  };
const skipGate =
  (id: number): Gate =>
  (tell) =>
    getSceneSkipIsOpen(id, tell);

/** On the narrow edges of the screen only what is open takes room. */
const onlyOpen = (open: Gate, go: Way): Entrance => ({ open, go, shown: () => open() });

// ---- what opens

const scene =
  (name: string, request?: SceneRequest): Way =>
  () =>
    showScene(name, request);
const gated =
  (name: (typeof SceneSkip)[number]): Way =>
  (city) =>
    CommSkipSceneByName(city, name, true);
const panel =
  (path: string): Way =>
  (city) =>
    void openPanel(city, path);

/** Notes that the player has found the feature, so that no finger points at it any more. */
function markFound(flag: string, button: Node): void {
  if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(flag, true);
  commonprefabmanager.removeClickGuide(button);
}
const found =
  (flag: string, enter: Way): Way =>
  (city, button) => {
    markFound(flag, button);
    enter(city, button);
  };
/** For scenes that want to know that the player has followed a finger. */
function followed(button: Node, flag: string): SceneRequest | undefined {
  if (!button.getChild('click')) return undefined;
  markFound(flag, button);
  return { data: { wakeguide: true } };
}

const beauties: Way = () => {
  if (ownBeauties().length) showScene('BeautyOwnScene');
  else showToast(getTips('nobeauty'));
};
const career = (focuscareer: boolean): Entrance => ({
  open: fromLevel(proto.COMMCONF_CAREER_OPEN_LVL),
  go: scene('CareerScene', { fromscene: 'MainScene', data: { focuscareer } }),
});
const kingsPeak = onlyOpen(skipGate(35), (city, button) =>
  CommSkipSceneByName(city, 'KingPeakScene', true, followed(button, WAKE_GUIDE_KEY.GUIDE_FIRST_KING_PEAK)),
);
const array: Way = (city, button) =>
  CommSkipSceneByName(city, 'SacrificialArrayScene', true, followed(button, WAKE_GUIDE_KEY.GUIDE_FIRST_MATRIX));

/** The boss comes at certain hours, and stays until it has fallen. */
const worldBoss: Way = (_city, button) => {
  const request = followed(button, WAKE_GUIDE_KEY.GUIDE_FIRST_WORLD_BOSS);
  if (!getSceneSkipIsOpen(36, true)) return;
  if (!isWorldBossActivityOpen() || !isWorldBossMonsterOnline()) return showToast(getTips('temporarynotopen'));
  showScene('WorldBossScene', request);
  if (stage.hasScene('WorldBossScene')) worldbossClickIn();
};
const duelMarry: Way = () => {
  recordEnterDuelMarry();
  showScene('BattleMarryMainScene');
};
/** The ladder opens once the server has told the player's place on it. */
const highLadder: Way = (city) =>
  ask(proto.ParamWrapper_SORP.CMD_CROSS_LADDER_INFO, {}, () => CommSkipSceneByName(city, 'HighLadderScene', true));

const friends: Entrance = {
  open: fromLevel(proto.COMMCONF_FRIEND_OPEN_LV),
  go: (city) => commpanelmanager.showFriendPanel(city),
};
const mail: Way = (city) => {
  // The letter box is fetched together with the letters: one after the other, neither is slow enough for the sign of waiting.
  loadPrefab('prefabs/mail/mailpanel').catch(() => {});
  readMail(() => void openPanel(city, 'mail/mailpanel'));
};
const notices: Way = (city) => {
  if (Object.keys(getAllAvailableNoticeMsg(true)).length) openPanel(city, 'notice/noticepanel');
  else showToast(getTips('nonotice'));
};

/** By the name of the button. */
export const entrances: Readonly<Record<string, Entrance>> = {
  // Houses and the way out
  pvebtn: { go: scene('PveMainScene') },
  flygledebtn: { quiet: () => !isSomePlaceOpen(), go: scene('SecondScene') },
  petbtn: { go: scene('PetMainScene') },
  btnAssassin: { go: scene('PetMainScene') },
  beautybtn: { level: proto.COMMCONF_BEAUTY_OPEN_LV, go: beauties },
  btnBeauty: { open: fromLevel(proto.COMMCONF_BEAUTY_OPEN_LV), go: beauties },
  schoolbtn: { level: proto.COMMCONF_SECT_OPEN_LV, go: scene('SchoolScene') },
  randompetbtn: { level: proto.COMMCONF_WANTED_POSTER_OPEN_LV, go: scene('WantedScene') },
  mysteryshopbtn: { level: proto.COMMCONF_SACRIFICEMATRIX_OPEN_LVL, go: array },
  mysterymarketbtn: { level: proto.COMMCONF_MYSTERY_FAIR_OPEN_LVL, go: panel('notice/noticecontentmysterymarket') },
  altarbtn: { go: scene('PetSamsaraScene') },
  btnDivination: { shown: () => getSceneSkipIsOpen(32), open: skipGate(32), go: gated('DivinationScene') },
  btnCareer: career(false),
  btn_career: career(true),
  equipbtn: { open: ableToEnterEquip, go: gated('EquipScene') },

  // Things to do
  bagbtn: { go: scene('BagScene') },
  leaguebtn: { level: proto.COMMCONF_LEAGUE_OPEN_LV, go: tryOpenLeagueScene },
  shopbtn: {
    level: proto.COMMCONF_MYSTERY_SHOP_OPEN_LV,
    go: scene('MysteryShopScene', { fromscene: 'MainScene', data: { sceneid: 50001 } }),
  },
  mailbtn: { go: mail },
  pai_0: { go: notices },
  pai_1: { level: proto.COMMCONF_RANK_OPEN_LVL, go: scene('NewRankingListScene') },
  pai_2: friends,
  pai_3: { go: (city) => void commpanelmanager.showWantStrongPanel(city) },
  pai_4: kingsPeak,
  btnKingPeak: kingsPeak,
  maintaskbg: { go: panel('mainscene/maintaskpanel') },

  // Contests and travels
  btnWorldBoss: {
    shown: () => getSceneSkipIsOpen(36) && isShadowHere(),
    note: () => (checkIsNewWorldBoss() ? '新' : ''),
    go: worldBoss,
  },
  btn_leaguewar: { ...leagueWar, go: scene('LeagueWarScene') },
  btn_championships: { ...championships, go: gated('ChampionshipsScene') },
  btn_battlemarry: { ...brideTournament, go: duelMarry },
  btn_marrypvpbtn: onlyOpen(fromLevel(proto.COMMCONF_PK_TOURNAMENT_OPEN_LV), duelMarry),
  btnNightPeak: onlyOpen(fromLevel(proto.COMMCONF_NIGHT_PEAK_OPEN_LVL), gated('NightPeakEnterScene')),
  btnDarkNightBattleField: onlyOpen(
    fromLevel(proto.COMMCONF_CAVE_SPRING_OPEN_LV),
    found(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST, gated('DarkNightBattleFieldScene')),
  ),
  btnGhostvalley: onlyOpen(
    (tell) =>
      fromLevel(proto.COMMCONF_GHOST_VALLEY_OPEN_LVL)(tell) && isPveLvLimitActiveOpen(proto.COMMCONF_GHOST_VALLEY_OPEN_MAP, tell),
    found(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST, gated('GhostValleyScene')),
  ),
  btnFairyland: onlyOpen(
    fromLevel(proto.COMMCONF_FAIRYLAND_OPEN_LVL),
    found(WAKE_GUIDE_KEY.GUIDE_FAIRYLAND_FIRST, scene('FairylandScene')),
  ),
  btn_highladder: { shown: onCalendar(isOpenHighLadder), go: highLadder },
  btnLuckDial: {
    shown: () => getSceneSkipIsOpen(507),
    open: skipGate(509),
    go: found(WAKE_GUIDE_KEY.GUIDE_LUCKDIAL_FIRST, (city) => CommSkipScene(city, 509, true)),
  },

  ...offers,
};

/** The level that keeps an entrance closed; 0 when none does. One that the server doesn't name keeps nobody out. */
export function lockOf({ level }: Entrance): number {
  const needed = level ? getCommConfInt(level) : 0;
  return needed > getCurrentLv() ? needed : 0;
}
export const isClosed = (entrance: Entrance): boolean => lockOf(entrance) > 0 || entrance.open?.() === false;

/** Goes where the button leads, or says why it doesn't yet. */
export function enter(city: PanelOwner, button: Node, ways = entrances): void {
  const entrance = ways[button.name];
  if (!entrance) return console.debug(button.name);
  const lock = lockOf(entrance);
  if (lock) showToast(getTips('limitlvopen', lock));
  else if (entrance.open?.(true) !== false) entrance.go(city, button);
}
