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
import { commonNumber, commonText } from '../conf/common';
import type { Gateway } from '../gateway';
import { send } from '../player/letters';
import { DAY, HOUR } from '../store/clock';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { list } from '../store/tables';
import { cardByKey } from '../world/people';
import { ordered } from '../world/standings';
import { type Climbers, live, orderBefore, type Rungs } from './rungs';

/**
 * The ladder that leans against the sky: everybody of all zones on one rung each. Who beats somebody further up changes
 * places with them. Neighbours climb and fall while nobody looks; each week ends with awards for everybody.
 */
interface Ladder extends Rungs {
  /** When this week's window opened. */
  began: number;
  /** The best three of last week, and how much applause they have had since. */
  heroes: { key: string; likes: number }[];
}

const ladders = records<Ladder>('ladder');
const ONLY = 1;

const HEROES = 3;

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
  const bands = gateway.conf.mtyperankawardcf[RANK_TYPE_CROSS_LADDER]?.vrankawardcf ?? [];
  for (const { irankmin, irankmax, imsggiftid } of bands) {
    for (let rank = irankmin; rank <= Math.min(irankmax, ladder.order.length); rank++) {
      const player = gateway.playerByKey(ladder.order[rank - 1]);
      if (player) send(player, imsggiftid, { rank: String(rank) });
    }
  }
  ladder.heroes = ladder.order.slice(0, HEROES).map((key) => ({ key, likes: 0 }));
  ladder.began = windowAt(gateway.now() + 7 * DAY - 1).began;
  close.set(gateway, ladderEnds(ladder.began), ONLY);
});

// Climbing

const climbers: Climbers = {
  name: 'ladder',
  level: () => commonNumber(COMMCONF_CROSS_LADDER_OPEN_LVL),
  pace: 180,
  reach: 0.12,
  guards: LADDER_GUARDS,
  onVisit(gateway, { who, whom, won, rungs, time: itime }) {
    const outcome = { ichgrank: -rungs, shpkret: won ? PK_RET_FAIL : PK_RET_WIN };
    note(gateway, whom, 'foes', { stpashotdatainfo: cardByKey(gateway, who), itime, ...outcome });
  },
};

/** The ladder as it was before the first player looked up. */
function lean(gateway: Gateway): Ladder {
  const now = gateway.now();
  const heroes = orderBefore(gateway, climbers, 'last')
    .slice(0, HEROES)
    .map((key, i) => ({ key, likes: 40 - 12 * i }));
  close.set(gateway, ladderEnds(now), ONLY);
  return ladders.put(gateway, ONLY, {
    ...{ order: orderBefore(gateway, climbers, 'this'), began: windowAt(now).began, lived: now, day: gateway.day, heroes },
  });
}

/** Everybody's place as they remember it: nobody moves while a player makes up his mind. */
export const ladderOf = (gateway: Gateway): Ladder => ladders.get(gateway, ONLY) ?? lean(gateway);

/** Lets the neighbours live up to now. */
export function climb(gateway: Gateway): Ladder {
  const ladder = ladderOf(gateway);
  const until = Math.min(gateway.now(), ladderEnds(ladder.began));
  live(gateway, ladder, climbers, Math.max(ladder.lived, ladder.began), until);
  return ladder;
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
