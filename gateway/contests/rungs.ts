import { PK_RET_WIN } from '../../src/proto';
import { battle } from '../battle/battle';
import { teamOfNeighbour } from '../battle/fighter';
import type { Gateway } from '../gateway';
import { type Random, randomFrom, seedOf } from '../store/random';
import { teamOfAnybody } from '../world/duels';
import { type Neighbour, neighboursEverywhere } from '../world/people';

/** Ladders on which everybody has a rung of his own: who beats somebody further up changes places with him. */
export interface Rungs {
  /** Everybody's key, from the top. */
  order: string[];
  /** The moment and the day up to which the neighbours have lived. */
  lived: number;
  day: number;
}

/** How the neighbours of all zones climb on one of them while nobody looks. */
export interface Climbers {
  /** Also the seed of their random numbers. */
  readonly name: string;
  /** The level at which they come. */
  readonly level: () => number;
  /** Seconds in which one of them somewhere challenges somebody above. */
  readonly pace: number;
  /** How far up a challenger looks, as a part of the way that he has left. */
  readonly reach: number;
  /** Who stands for a player while he is away. */
  readonly guards: readonly number[];
  /** Somebody has challenged a player, and climbed so many rungs by it if he won. */
  readonly onVisit: (gateway: Gateway, visit: Visit) => void;
}
interface Visit {
  readonly who: string;
  readonly whom: string;
  readonly won: boolean;
  readonly rungs: number;
  readonly time: number;
}

const keyOf = ({ zone, uin }: Neighbour): string => `${zone}_${uin}`;
const grown = (gateway: Gateway, { level }: Climbers): Neighbour[] =>
  neighboursEverywhere(gateway).filter((person) => person.level >= level());

/** How strong somebody is on a day, which isn't always the same. */
const formOf = ({ power }: Neighbour, random: Random): number => power * (0.92 + 0.16 * random());

/** A ladder as it may have been before the first player looked up: the strong further up, but not always. */
export function orderBefore(gateway: Gateway, climbers: Climbers, week: string): string[] {
  const luckOf = ({ zone, uin }: Neighbour) => randomFrom(seedOf(climbers.name, week, zone, uin));
  return grown(gateway, climbers)
    .map((person) => ({ key: keyOf(person), form: formOf(person, luckOf(person)) }))
    .sort((a, b) => b.form - a.form)
    .map(({ key }) => key);
}

/** Lets the neighbours live from one moment to another. */
export function live(gateway: Gateway, rungs: Rungs, climbers: Climbers, from: number, until: number): void {
  const { pace } = climbers;
  const [first, last] = [Math.floor(from / pace) + 1, Math.floor(until / pace)];
  rungs.lived = Math.max(rungs.lived, until);
  if (first > last) return;
  const people = new Map(grown(gateway, climbers).map((person) => [keyOf(person), person]));
  if (rungs.day !== gateway.day) {
    const known = new Set(rungs.order);
    rungs.order.push(...[...people.keys()].filter((key) => !known.has(key)));
    rungs.day = gateway.day;
  }
  for (let turn = first; turn <= last; turn++) challenge(gateway, rungs, climbers, people, turn);
}

/** Somebody tries their luck a few rungs higher. */
function challenge(
  gateway: Gateway,
  { order }: Rungs,
  { name, pace, reach, guards, onVisit }: Climbers,
  people: ReadonlyMap<string, Neighbour>,
  turn: number,
): void {
  const random = randomFrom(seedOf(name, turn));
  const from = 1 + Math.floor(random() * (order.length - 1));
  const to = from - 1 - Math.floor(random() * reach * from);
  const [person, key] = [people.get(order[from] ?? ''), order[to]];
  if (!person || !key) return;
  const other = people.get(key);
  const won = other ? formOf(person, random) > other.power : meet(gateway, person, key, guards, random);
  if (!other) onVisit(gateway, { who: order[from], whom: key, won, rungs: won ? from - to : 0, time: turn * pace });
  if (won) [order[from], order[to]] = [order[to], order[from]];
}

/** A neighbour against a player's guards. */
function meet(gateway: Gateway, person: Neighbour, key: string, lineUps: readonly number[], random: Random): boolean {
  const [zone, uin = ''] = key.split('_');
  const guards = teamOfAnybody(gateway, Number(zone), uin, lineUps);
  return !guards || battle(teamOfNeighbour(person), guards, random).shpkret === PK_RET_WIN;
}

/** The longest steps on offer, as parts of the way up that is left, and of the same way down. */
const [FAR_UP, FAR_DOWN] = [0.75, 0.4];

/**
 * Whom somebody at a place can challenge, from the top: a few close by, the others further and further away. The same luck
 * finds the same people.
 */
export function around(at: number, { length }: readonly string[], above: number, below: number, random: Random): number[] {
  const steps = (count: number, farthest: number) => {
    let last = 0;
    return Array.from({ length: count }, (_, i) => {
      last = Math.max(last + 1, Math.round(farthest * at * ((i + 0.4 + 0.6 * random()) / count) ** 2));
      return last;
    });
  };
  const up = steps(above, FAR_UP).map((step) => at - step);
  const down = steps(below, FAR_DOWN).map((step) => at + step);
  return [...up.reverse(), ...down].filter((place) => place >= 0 && place < length);
}
