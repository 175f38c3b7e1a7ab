import type { TPKReport, TPrisonLvlCF, TSubDataNotify } from '../../proto';

const resets: (() => void)[] = [];

/**
 * State about the player: it returns to its first contents whenever the log-in scene starts, but for the fields that last
 * as long as the program.
 */
export function sessionState<T extends object>(initial: () => T, lasting: readonly (keyof T)[] = []): T {
  const state = initial();
  resets.push(() => {
    const kept = Object.fromEntries(lasting.map((key) => [key, state[key]]));
    for (const key of Object.keys(state)) Reflect.deleteProperty(state, key);
    Object.assign(state, initial(), kept);
  });
  return state;
}

/** Values that one feature leaves for another. They stay until somebody sets them anew, or another player signs in. */
const values = () => ({
  /** The player is in the game, not only signed in. */
  isEnterGame: false,
  slayerGodActiveType: null as number | null,
  /** Changes of the player's data that a reply brought, until they are applied. */
  dataNotify: {} as Record<number, TSubDataNotify>,

  // Where the player has been since the game was started
  notFirstEnterTreasureHouse: false,

  // Just gained
  /** A new beauty, to be introduced after the battle; 0 for none. */
  beautyGotId: 0,
  /** Generals of the last change. */
  curcomposepet: [] as number[],
  talentpointadded: 0,
  /** Achievements that wait for their animation. */
  cachedHonorArray: [] as number[],

  // Time in the game
  /** Seconds online. */
  myonlinetime: 0,
  timelimit: false,
  timelimitdata: null as PlayTimeNotice | null,

  // Pop-ups of the main city on the first log-in of the day
  isFirstTimeLoginToday: false,
  needToShowPanelArray: false,
  autoShowNoticePanel: false,
  autoShowChapterIdleFullPanel: false,
  autoShowMainRankActivity: false,
  showPetActive: false,
  showDrawhighActive: false,
  showSlayerGodActive: false,
  /** Something has been offered since the log-in. */
  hadOffer: false,
  onceflag: false,

  // Guides
  nextguideid: 0,
  guidepve: false,
  /** The last fight before the city taught something; null when there was none, undefined before the first lesson. */
  lastTaught: undefined as TPKReport | null | undefined,

  // The campaign fight under way
  pvetype: 0,
  bOpenNewmap: false,
  /** How far the campaign had come when the map was left for a battle. */
  oldPassChapter: 0,
  oldPassLevel: 0,
  pvelastidletime: 0,
  bPveNormalPKAction: false,

  /** The floor of the prison that was fought for last. */
  tLastPrisonLvlCF: null as TPrisonLvlCF | null,

  // Contests
  bnightpeakfightauto: false,
  championShipsoldgradelvl: 0,
  championShipsoldrank: 0,
  champoonShipsGradeNums: 0,
  beginRankId: 0,
  endRankId: 0,
  lastschoolbattlerankno: 0,
  battleninfoType: 0,
  bShowBattleninfo: false,

  // Screens that open each other
  noShowBeautyPanel: false,
  petmainpetuid: 0,
  focustasktype: 1,
  /** Whose equipment lists of pieces keep together; 0 for nobody's. */
  GB_SORT_TARGET_PET_ID: 0,
  /** Beauties named for a glamour list, at most 3. */
  appointBeautyCount: 0,
  cache_FingerGuessResult: null as { wineResult: number; continueFavor: number } | null,
  /** Server time at which it last told who has drunk how much. */
  cupsToldAt: 0,

  // Chat and friends
  bBeginWorldrunhorse: false,
  worldChatMsgContAllCount: 0,
  /** Server time of the last request for recommended friends. */
  lastfriendCdtime: 0,

  // Payments
  vipShellMoney: 0,
  wartokenlv: 0,

  /** From a general's id to the item id of his pieces. */
  petidinterval: 60000,

  /** Reminders that the player has switched off. */
  localSettings: {
    AuguryNotEnoughDoNotTip: false,
    AdvancedNotEnoughDoNotTip: false,
    wishesInJadeDoNotTip: false,
    keepsakeCombineDoNotTip: false,
    washPulpDoNotTip: false,
    qualityDismissDoNotTip: false,
    oneKeyTreasureDoNotTip: false,
  },
});
export const mirror = sessionState(values, ['timelimit', 'timelimitdata', 'onceflag', 'showSlayerGodActive']);

/** The notice that tells a minor of the end of today's play time. */
export interface PlayTimeNotice {
  type: number;
  modal: number;
  title: string;
  content: string;
  url: string;
}

export function resetData(): void {
  for (const reset of resets) reset();
}
