import type { TNightPeakRoleInfo } from '../../src/proto';
import { nightPeak, nightPeakGrades } from '../conf/nightpeak';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { DAY, HOUR } from '../store/clock';
import { type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { num, rows } from '../store/tables';
import { neighbours } from '../world/people';

/** The ladder of grades that everybody climbs by the night peak's rules, and how the neighbours get on there. */

export type Climber = Pick<TNightPeakRoleInfo, 'igradelvl' | 'istarnum' | 'icurwinmax' | 'iwinmax' | 'ialtarscore'>;

/** The last grade: scores count there, not stars. */
export const ALTAR = Math.max(...Object.keys(nightPeakGrades).map(Number));
/** From the third win in a row on each brings two stars. */
const STREAK = 3;

const promotions = new Set(rows('t_night_grade').flatMap((row) => (row.promotion === '1' ? num(row.igradelvl) : [])));
/** Full stars aren't enough to leave some grades: a bout decides. */
export const isInBout = ({ igradelvl, istarnum }: Climber): boolean =>
  promotions.has(igradelvl) && istarnum >= nightPeakGrades[igradelvl].istar;

export function countStreak(who: Climber, won: boolean): void {
  who.icurwinmax = won ? who.icurwinmax + 1 : 0;
  who.iwinmax = Math.max(who.iwinmax, who.icurwinmax);
}

/** What one fight brings or costs; the result is the stars won. Only a bout leads further from the grades that have one. */
export function climb(who: Climber, won: boolean): number {
  countStreak(who, won);
  const { istar, iwinscore, ifailscore, ifailstar } = nightPeakGrades[who.igradelvl];
  if (who.igradelvl >= ALTAR) {
    who.ialtarscore += won ? iwinscore : ifailscore;
    return 0;
  }
  if (!won) {
    who.istarnum = Math.max(0, who.istarnum - ifailstar);
    return 0;
  }
  const stars = who.icurwinmax >= STREAK ? 2 : 1;
  who.istarnum += stars;
  if (who.istarnum < istar) return stars;
  if (promotions.has(who.igradelvl)) who.istarnum = istar;
  else Object.assign(who, { igradelvl: who.igradelvl + 1, istarnum: who.igradelvl + 1 < ALTAR ? who.istarnum - istar : 0 });
  return stars;
}

/** How a bout ends: one grade up, or one star short of the next bout. */
export function settleBout(who: Climber, won: boolean): void {
  if (won) Object.assign(who, { igradelvl: who.igradelvl + 1, istarnum: 0 });
  else who.istarnum--;
}

// Players

/** Somebody who has chosen a general in this season, as the others see him. */
export interface Entrant {
  role: TNightPeakRoleInfo;
  /** Whom he has chosen, as cards name generals, and the beauty at his side. */
  general: number;
  beauty: number;
  /** Fights of all time: each draws the next opponents anew. */
  fights: number;
  /** Whom he has met today: nobody comes twice. */
  met?: string[];
}

export const entrants = records<Entrant>('nightpeak');
/** The grade at which a player stands; some goods are only for those who have come far. */
export const nightPeakGradeOf = ({ gateway, key }: Player): number => entrants.get(gateway, key)?.role.igradelvl ?? 0;

// Seasons

const { ifirstbeginday: FIRST, iintervaltime: SEASON } = nightPeak;

/** Counts from 1. */
export const seasonAt = (time: number): number => Math.floor((time - FIRST) / SEASON) + 1;
const beginOf = (season: number): number => FIRST + (season - 1) * SEASON;

// Neighbours

/** Seconds between two fights of a neighbour. */
const FIGHT_EVERY = 3 * HOUR;
/** The strongest miss few fights, the weakest come when they feel like it. */
const zeal = (strength: number): number => 0.15 + 0.75 * strength;

interface Rival extends Climber {
  readonly key: string;
  /** 0 for the weakest of all zones, 1 for the strongest. */
  readonly strength: number;
  readonly random: Random;
}

/** The best of them begin a season at the foot of the altar, and are there first. */
function gather(gateway: Gateway, season: number): Rival[] {
  const day = gateway.day - Math.floor((gateway.now() - beginOf(season)) / DAY);
  const people = zoneIds.flatMap((zone) => neighbours(zone, Math.max(0, day))).sort((a, b) => a.power - b.power);
  return people.map(({ zone, uin }, i) => ({
    key: `${zone}_${uin}`,
    strength: i / (people.length - 1),
    random: randomFrom(seedOf('nightpeak', season, zone, uin)),
    ...{ igradelvl: 1 + Math.floor(((ALTAR - 1) * i) / people.length), istarnum: 0, icurwinmax: 0, iwinmax: 0, ialtarscore: 0 },
  }));
}

/** At each grade one meets one's like: whoever is stronger than it wins more often than not. */
function fight(who: Rival): void {
  if (who.random() > zeal(who.strength)) return;
  const ahead = who.igradelvl < ALTAR ? who.strength - who.igradelvl / ALTAR : who.strength - 0.9;
  const won = who.random() < Math.min(0.8, Math.max(0.25, 0.54 + 0.8 * ahead));
  if (!isInBout(who)) climb(who, won);
  else {
    countStreak(who, won);
    settleBout(who, won);
  }
}

interface Troupe {
  readonly season: number;
  fights: number;
  readonly rivals: readonly Rival[];
}

/** What they have done until now is kept: only new fights are fought. */
const troupes = new WeakMap<Gateway, Troupe>();

/** The neighbours of all zones as they stand in a season: now, or at its end when it is over. */
export function rivalsIn(gateway: Gateway, season: number): readonly Rival[] {
  const fights = Math.floor(Math.min(SEASON, Math.max(0, gateway.now() - beginOf(season))) / FIGHT_EVERY);
  let troupe = troupes.get(gateway);
  if (troupe?.season !== season || troupe.fights > fights) {
    troupe = { season, fights: 0, rivals: gather(gateway, season) };
    troupes.set(gateway, troupe);
  }
  for (; troupe.fights < fights; troupe.fights++) for (const rival of troupe.rivals) fight(rival);
  return troupe.rivals;
}
