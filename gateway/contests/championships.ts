import {
  COMMCONF_CHAMPIONSHIPS_OPEN_DAY_PK_LEGEND,
  COMMCONF_CHAMPIONSHIPS_OPEN_LVL,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  SCORE_RANK_CHAMPIONSHIPS_LEGEND,
  SCORE_RANK_CHAMPIONSHIPS_MASTER,
} from '../../src/proto';
import { CHAMPIONSHIP_DAYS, grades } from '../conf/championships';
import { commonNumber } from '../conf/common';
import type { Gateway } from '../gateway';
import { DAY, HOUR, type Season, season } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { ranking } from '../store/ranking';
import { records } from '../store/records';
import { type Neighbour, neighboursEverywhere } from '../world/people';
import { ordered } from '../world/standings';

/**
 * The seven lands' championships: who plays for which grade this season. Up to the masters a score decides; the best of
 * them are legends, who stand in an order and take each other's places. Neighbours win and lose while nobody looks.
 */

export const MASTER = 13;
export const LEGEND = 14;
const gradeOf = (grade: number) => grades[grade - 1];
/** How many legends there are. */
export const LEGENDS = gradeOf(LEGEND).iminscores;

/** Who stands for somebody while they are away. */
export const GUARDS = [LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND, LINEUP_GENERAL_TEAM_PVE];

/** The grade that a score is worth; legends are more than their score. */
export const gradeFor = (score: number): number =>
  grades.findLast(({ igradelvl, iminscores }) => igradelvl < LEGEND && iminscores <= score)?.igradelvl ?? 1;
export const leastScore = (grade: number): number => gradeOf(Math.min(MASTER, grade)).iminscores;

export const seasonAt = (now: number): Season => season(now, CHAMPIONSHIP_DAYS);
const legendsOpen = ({ begin }: Season): number => begin + commonNumber(COMMCONF_CHAMPIONSHIPS_OPEN_DAY_PK_LEGEND) * DAY;

// Neighbours

interface Entrant {
  readonly key: string;
  readonly score: number;
  /** A neighbour's own self; players have none here. */
  readonly person?: Neighbour;
}

/** How far somebody gets in a season: the strength that others have decides, and a little luck. */
const LUCK = 0.12;
const TOP = 3100;
/** With what part of it they begin, after what they have brought along, and how fast the rest follows. */
const BROUGHT = 0.75;
const PACE = 1.6 * DAY;
/** Every fight moves somebody so far up or down. */
const SWING = 45;
/** The last ones have signed in after so long. */
const SIGNED = 30 * HOUR;

const known = new Map<string, readonly (Entrant & { joined: number })[]>();

/** The neighbours of all zones as this hour finds them, and when each of them has signed in for the season. */
function troupes(gateway: Gateway): readonly (Entrant & { joined: number })[] {
  const now = gateway.now();
  const hour = Math.floor(now / HOUR);
  const id = `${gateway.day}/${hour}`;
  const cached = known.get(id);
  if (cached) return cached;
  const { id: number, begin } = seasonAt(now);
  const grown = neighboursEverywhere(gateway)
    .filter(({ level }) => level >= commonNumber(COMMCONF_CHAMPIONSHIPS_OPEN_LVL))
    .sort((a, b) => a.power - b.power);
  const result = grown.map((person, i) => {
    const random = randomFrom(seedOf('championships', number, person.zone, person.uin));
    const strength = Math.min(1, Math.max(0, i / grown.length + LUCK * (random() - 0.5)));
    const aim = TOP * strength ** 0.6;
    const progress = 1 - (1 - BROUGHT) * Math.exp((begin - now) / PACE);
    const form = randomFrom(seedOf('championships', hour, person.zone, person.uin))() - 0.5;
    const score = Math.max(0, Math.round(aim * progress + SWING * form));
    return { key: `${person.zone}_${person.uin}`, person, score, joined: begin + SIGNED * random() ** 1.5 };
  });
  if (known.size > 50) known.clear();
  known.set(id, result);
  return result;
}

// Players

const players = ranking('championships');

/** Puts a player's score on the list of this season. */
export const keepScore = (gateway: Gateway, key: string, score: number): void =>
  players.set(gateway, seasonAt(gateway.now()).id, key, score);

/** Everybody who has signed in, in no order. */
export function entrants(gateway: Gateway): Entrant[] {
  const now = gateway.now();
  const own = players.top(gateway, seasonAt(now).id, Number.POSITIVE_INFINITY).map(({ who: key, score }) => ({ key, score }));
  return [...own, ...troupes(gateway).filter(({ joined }) => joined <= now)];
}

// Legends

interface Legends {
  /** From the first. */
  order: string[];
  /** The moment up to which the neighbours have lived. */
  lived: number;
}
/** By season. */
const legends = records<Legends>('championships/legends');

/** How far up a legend may look, and how often one of the neighbours does. */
export const REACH = 10;
const TURN = HOUR / 2;

/** The best masters, on the day on which somebody may call himself a legend. */
function firstLegends(gateway: Gateway): string[] {
  return entrants(gateway)
    .filter(({ score }) => score >= leastScore(MASTER))
    .sort((a, b) => b.score - a.score)
    .slice(0, LEGENDS)
    .map(({ key }) => key);
}

/** Those who are legends now; nobody is before their day. */
export function legendsOf(gateway: Gateway): string[] {
  const now = gateway.now();
  const season = seasonAt(now);
  if (now < legendsOpen(season)) return [];
  const known = legends.get(gateway, season.id);
  return (known ?? legends.put(gateway, season.id, { order: firstLegends(gateway), lived: now })).order;
}

/** The winner takes the place; a legend leaves his own for it, and for a master all below move down by one. */
export function takePlace(order: string[], winner: string, place: number): void {
  const from = order.indexOf(winner);
  if (from >= 0) [order[from], order[place - 1]] = [order[place - 1], winner];
  else order.splice(place - 1, 0, winner);
  order.length = Math.min(LEGENDS, order.length);
}

/** A neighbour who tries his luck against somebody further up. */
interface Challenge {
  readonly challenger: Neighbour;
  readonly key: string;
  /** How many places the loser would go down. */
  readonly distance: number;
  readonly time: number;
}

/** Lets the neighbours among the legends live up to now; `meet` decides where a player is challenged. */
export function live(gateway: Gateway, meet: (challenge: Challenge) => boolean): void {
  const order = legendsOf(gateway);
  const known = legends.get(gateway, seasonAt(gateway.now()).id);
  if (!known) return;
  const [first, last] = [Math.floor(known.lived / TURN) + 1, Math.floor(gateway.now() / TURN)];
  if (first > last) return;
  known.lived = gateway.now();
  const people = new Map(troupes(gateway).map((entrant) => [entrant.key, entrant]));
  for (let turn = first; turn <= last; turn++) {
    const random = randomFrom(seedOf('legends', turn));
    const from = 1 + Math.floor(random() * order.length);
    const place = Math.max(1, from - Math.floor(random() * REACH));
    // A challenger from beyond the last place is the best of the masters.
    const key = order[from] ?? bestMaster(people, order);
    const [challenger, target] = [people.get(key)?.person, order[place - 1]];
    if (!challenger || !target) continue;
    const other = people.get(target)?.person;
    const won = other
      ? challenger.power * (0.85 + 0.3 * random()) > other.power
      : meet({ challenger, key: target, distance: order[from] ? from + 1 - place : 1, time: turn * TURN });
    if (won) takePlace(order, key, place);
  }
}
function bestMaster(people: ReadonlyMap<string, Entrant>, order: readonly string[]): string {
  const masters = [...people.values()].filter(({ key }) => !order.includes(key));
  return masters.reduce((best, entrant) => (entrant.score > best.score ? entrant : best)).key;
}

// The end of a season

/** The best of the last season. */
const champions = records<{ key: string }>('championships/champion');
const LAST = 'last';

/** Before the first season has ended, the strongest of all neighbours passes for it. */
export function champion(gateway: Gateway): string {
  const strongest = () => troupes(gateway).at(-1)!.key;
  return (champions.get(gateway, LAST) ?? champions.put(gateway, LAST, { key: strongest() })).key;
}

/** Forgets a season that is over, and tells how it has ended for the players. */
export function closeSeason(gateway: Gateway, { id }: Season): { key: string; grade: number }[] {
  const order = legends.get(gateway, id)?.order ?? [];
  const results = players.top(gateway, id, Number.POSITIVE_INFINITY).map(({ who: key, score }) => {
    return { key, grade: order.includes(key) ? LEGEND : gradeFor(score) };
  });
  if (order[0]) champions.put(gateway, LAST, { key: order[0] });
  legends.remove(gateway, id);
  players.clear(gateway, id);
  return results;
}

ordered(SCORE_RANK_CHAMPIONSHIPS_MASTER, (gateway) => {
  const legends = new Set(legendsOf(gateway));
  return entrants(gateway)
    .filter(({ key, score }) => score >= leastScore(MASTER) && !legends.has(key))
    .sort((a, b) => b.score - a.score)
    .map(({ key: who, score }) => ({ who, score }));
});
ordered(SCORE_RANK_CHAMPIONSHIPS_LEGEND, legendsOf);
