import { PK_RET_WIN, type TPKReport } from '../../src/proto';
import type { Player } from './player';

/** What players do, by the numbers of t_task_category.csv. Those from 1001 on are asked for by the activity hub alone. */
export const Deed = {
  level: 1,
  win: 2,
  poster: 3,
  generals: 4,
  generalLevel: 5,
  strengthen: 6,
  beauties: 7,
  drink: 8,
  gift: 9,
  travelEvent: 10,
  quickKill: 11,
  goldFinger: 12,
  friendPoint: 13,
  instance: 14,
  valley: 15,
  study: 16,
  leagueTask: 17,
  darkNight: 18,
  kite: 19,
  wheel: 20,
  bounty: 21,
  letter: 22,
  idleIncome: 23,
  fate: 24,
  skins: 25,
  prison: 26,
  nightPeakWin: 27,
  championship: 28,
  fairylandHarvest: 29,
  jadeSpent: 30,
  train: 31,
  power: 32,
  fireTower: 33,
  waterTower: 34,
  woodTower: 35,
  date: 36,
  constellations: 37,
  charms: 38,
  candle: 39,
  bossFirst: 40,
  schoolBattle: 41,
  array: 42,
  leagueJoined: 43,
  awaken: 44,
  grade: 45,
  darkNightPlace: 46,
  lanternStolen: 47,
  story: 48,
  fairylandJade: 49,
  kiteFull: 50,
  logIn: 110,
  charged: 237,
  putOn: 242,
  stars: 252,
  stage: 280,
  divine: 307,
  visit: 308,
  gentleCharms: 311,
  boldCharms: 312,
  allCharms: 313,
  dailyTasks: 314,
  bowl: 315,
  confidantes: 316,
  signIn: 317,
  /** Turns of the great wheel; the small one counts as `wheel`. */
  greatWheel: 1001,
  /** Points won in a night on the battlefield. */
  darkNightScore: 1002,
  /** Points of daily tasks. */
  dailyScore: 1003,
  /** Golden posters; a poster of any wall counts as `poster`. */
  goldPoster: 1004,
  /** Several generals become one of a higher quality. */
  compose: 1005,
  /** Levels of the charms of the beauty whose day it is. */
  charmOfTheDay: 1006,
  /** How much the year beast has been frightened. */
  beastHurt: 1007,
  /** Generals who have come because the player called them: the great ones, and those of each element. */
  ssr: 1010,
  recruitWater: 1011,
  recruitFire: 1012,
  recruitWood: 1013,
} as const;

type Count = (player: Player, deed: number, times: number) => void;
const counts: Count[] = [];

/** Registers who keeps count of deeds: tasks, the activity hub. */
export const whenDone = (count: Count): void => void counts.push(count);

/** Says that a player has done something, for everybody who asks for it. Call it once, where the deed is done. */
export function did(player: Player, deed: number, times = 1): void {
  if (times > 0) for (const count of counts) count(player, deed, times);
}

/** How a fight of his own has ended for somebody; whoever counts victories hears of it. Friendly ones aren't told. */
export function hasWon(player: Player, { shpkret }: TPKReport): boolean {
  const won = shpkret === PK_RET_WIN;
  if (won) did(player, Deed.win);
  return won;
}
