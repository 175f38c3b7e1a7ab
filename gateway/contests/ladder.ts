import {
  COMMCONF_CROSS_LADDER_OPEN_DAY_TIME,
  COMMCONF_CROSS_LADDER_OPEN_LVL,
  create,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  type MessageInitShape,
  PK_RET_FAIL,
  PK_RET_WIN,
  RANK_TYPE_CROSS_LADDER,
  SCORE_RANK_CROSS_LADDER,
  type TCrossLadderInfo,
  TCrossLadderInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { teamOfNeighbour } from '../battle/fighter';
import { commonNumber, commonText } from '../conf/common';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { send } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { list } from '../store/tables';
import { teamOfAnybody } from '../world/duels';
import { cardByKey, type Neighbour, neighbours } from '../world/people';
import { ordered } from '../world/standings';

/**
 * The ladder that leans against the sky: everybody of all zones on one rung each. Who beats somebody further up changes
 * places with them. Neighbours climb and fall while nobody looks; each week ends with awards for everybody.
 */
export interface Ladder {
  /** Everybody's key, from the top. */
  order: string[];
  /** When this week's window opened. */
  began: number;
  /** The moment and the day up to which the neighbours have lived. */
  lived: number;
  day: number;
  /** The best three of last week, and how much applause they have had since. */
  heroes: { key: string; likes: number }[];
}

const ladders = records<Ladder>('ladder');
const ONLY = 1;

/** Seconds in which one neighbour somewhere challenges somebody above. */
const PACE = 180;
const HEROES = 3;
/** How far up a challenger looks, as a part of the way that he has left. */
const REACH = 0.12;

/** Who stands for somebody on the ladder while they are away. */
export const LADDER_GUARDS = [
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
];

// The week

/** When the window that holds a moment, or the last one before it, opened, and when it closes: with its last minute. */
function windowAt(now: number): { began: number; ends: number } {
  const [weekday = 1, hour = 0, length = 0] = list(commonText(COMMCONF_CROSS_LADDER_OPEN_DAY_TIME));
  // The first day of all time was a Thursday, and everybody's clocks show UTC+8.
  const first = ((weekday + 3) % 7) * DAY + (hour - 8) * HOUR;
  const began = first + 7 * DAY * Math.floor((now - first) / (7 * DAY));
  return { began, ends: began + Math.floor(length / 60) * 60 + 60 };
}
export const isLadderOpen = (now: number): boolean => now < windowAt(now).ends;
export const ladderEnds = (now: number): number => windowAt(now).ends;

/** The week is over: everybody gets what their rung is worth, and the best go up on the wall. */
const close = alarm('ladder/close', (gateway, _ladder: number) => {
  const ladder = climb(gateway);
  const bands = gateway.configuration.whole(gateway.now()).mtyperankawardcf[RANK_TYPE_CROSS_LADDER]?.vrankawardcf ?? [];
  for (const { irankmin, irankmax, imsggiftid } of bands) {
    for (let rank = irankmin; rank <= Math.min(irankmax, ladder.order.length); rank++) {
      const player = gateway.playerByKey(ladder.order[rank - 1]!);
      if (player) send(player, imsggiftid, { rank: String(rank) });
    }
  }
  ladder.heroes = ladder.order.slice(0, HEROES).map((key) => ({ key, likes: 0 }));
  ladder.began = windowAt(gateway.now() + 7 * DAY - 1).began;
  close.set(gateway, ladderEnds(ladder.began), ONLY);
});

// Climbing

const keyOf = ({ zone, uin }: Neighbour): string => `${zone}_${uin}`;
const grown = (gateway: Gateway): Neighbour[] =>
  zoneIds
    .flatMap((zone) => neighbours(zone, gateway.day))
    .filter(({ level }) => level >= commonNumber(COMMCONF_CROSS_LADDER_OPEN_LVL));

/** The ladder as it was before the first player looked up: the strong further up, but not always. */
function lean(gateway: Gateway): Ladder {
  const now = gateway.now();
  const luck = ({ zone, uin, power }: Neighbour, week: string) =>
    power * (0.85 + 0.3 * randomFrom(seedOf('ladder', week, zone, uin))());
  const by = (week: string) =>
    grown(gateway)
      .map((person) => ({ key: keyOf(person), power: luck(person, week) }))
      .sort((a, b) => b.power - a.power)
      .map(({ key }) => key);
  const heroes = by('last')
    .slice(0, HEROES)
    .map((key, i) => ({ key, likes: 40 - 12 * i }));
  close.set(gateway, ladderEnds(now), ONLY);
  return ladders.put(gateway, ONLY, {
    ...{ order: by('this'), began: windowAt(now).began, lived: now, day: gateway.day, heroes },
  });
}

/** Everybody's place as they remember it: nobody moves while a player makes up his mind. */
export const ladderOf = (gateway: Gateway): Ladder => ladders.get(gateway, ONLY) ?? lean(gateway);

/** Lets the neighbours live up to now. */
export function climb(gateway: Gateway): Ladder {
  const ladder = ladderOf(gateway);
  const until = Math.min(gateway.now(), ladderEnds(ladder.began));
  const from = Math.max(ladder.lived, ladder.began);
  const [first, last] = [Math.floor(from / PACE) + 1, Math.floor(until / PACE)];
  ladder.lived = Math.max(ladder.lived, until);
  if (first > last) return ladder;
  const people = new Map(grown(gateway).map((person) => [keyOf(person), person]));
  if (ladder.day !== gateway.day) {
    const known = new Set(ladder.order);
    ladder.order.push(...[...people.keys()].filter((key) => !known.has(key)));
    ladder.day = gateway.day;
  }
  for (let turn = first; turn <= last; turn++) challenge(gateway, ladder, people, turn);
  return ladder;
}

/** Somebody tries their luck a few rungs higher. */
function challenge(gateway: Gateway, { order }: Ladder, people: ReadonlyMap<string, Neighbour>, turn: number): void {
  const random = randomFrom(seedOf('ladder', turn));
  const from = 1 + Math.floor(random() * (order.length - 1));
  const to = from - 1 - Math.floor(random() * REACH * from);
  const [person, key] = [people.get(order[from] ?? ''), order[to]];
  if (!person || !key) return;
  const other = people.get(key);
  const won = other ? person.power * (0.85 + 0.3 * random()) > other.power : meet(gateway, person, key, random);
  if (!other) {
    const card = cardByKey(gateway, order[from]!);
    const outcome = { ichgrank: won ? to - from : 0, shpkret: won ? PK_RET_FAIL : PK_RET_WIN };
    note(gateway, key, 'foes', { stpashotdatainfo: card, itime: turn * PACE, ...outcome });
  }
  if (won) [order[from], order[to]] = [order[to]!, order[from]!];
}

/** A neighbour against a player's guards. */
function meet(gateway: Gateway, person: Neighbour, key: string, random: Random): boolean {
  const [zone, uin = ''] = key.split('_');
  const guards = teamOfAnybody(gateway, Number(zone), uin, LADDER_GUARDS);
  return !guards || battle(teamOfNeighbour(person), guards, random).shpkret === PK_RET_WIN;
}

// What players remember

interface Memories {
  /** Fights that they began, and those that others did; the latest first. */
  own: TCrossLadderInfo[];
  foes: TCrossLadderInfo[];
}
const memories = records<Memories>('ladder-fights');
const REMEMBERED = 20;

export const ladderFights = (gateway: Gateway, key: string): Memories =>
  memories.get(gateway, key) ?? memories.put(gateway, key, { own: [], foes: [] });

export function note(
  gateway: Gateway,
  key: string,
  whose: keyof Memories,
  fight: MessageInitShape<typeof TCrossLadderInfoSchema>,
) {
  const known = ladderFights(gateway, key);
  known[whose] = [create(TCrossLadderInfoSchema, fight), ...known[whose]].slice(0, REMEMBERED);
}

ordered(SCORE_RANK_CROSS_LADDER, (gateway) => climb(gateway).order);
