import type { TPkTournamentPlayer } from '../../src/proto';
import type { Team } from '../battle/fighter';
import { type Timetable, tournament } from '../conf/tournament';
import type { Gateway } from '../gateway';
import { records } from '../store/records';
import { alarm, everyDay } from '../store/schedule';

/** This week's tournament as everybody sees it. What happens in it, and when, is up to the rules of its phases. */

export interface Match {
  /** Places on the shortlist; the first one stands on the left. */
  readonly sides: readonly [number, number];
  /** What a guess on either side pays, in ten-thousandths. */
  readonly odds: readonly [number, number];
  /** What players have staked on either side. */
  readonly stakes: [number, number];
  /** Which side won each turn: 0 or 1. */
  readonly turns: number[];
}

export interface Tournament {
  /** How many moments of its timetable have been. */
  past: number;
  /** The players who go on from the melee to the knockout. */
  shortlist: { readonly key: string; readonly portrait: TPkTournamentPlayer }[];
  /** The knockout, round by round; a round is drawn when the one before it is over. */
  rounds: Match[][];
  /** Players' teams, by place, as they stood when the odds were named: what they change afterwards counts from the next round. */
  teams?: Record<number, Team>;
  /** Winner and loser of the final, as places on the shortlist. */
  final?: { readonly champion: number; readonly second: number };
  /** 1 a cup of tea, 2 the wedding chair, 3 lanterns all over town; 0 while the champion makes up his mind. */
  wedding: number;
  declaration: string;
}

const tournaments = records<Tournament>('tournaments');

type Work = (gateway: Gateway, contest: Tournament, times: Timetable) => void;
const plan: { readonly at: (times: Timetable) => number; readonly work: Work }[] = [];

/** Registers what happens at a moment of every tournament. */
export const atMoment = (at: (times: Timetable) => number, work: Work): void => void plan.push({ at, work });

/** The tournament of the week, with everything that is due by now. */
export function tournamentOf(gateway: Gateway): Tournament {
  const now = gateway.now();
  const times = tournament(now);
  const known = tournaments.get(gateway, times.iid);
  const fresh = () => ({ past: 0, shortlist: [], rounds: [], wedding: 0, declaration: '' });
  const contest = known ?? tournaments.put(gateway, times.iid, fresh());
  const moments = plan.map(({ at, work }) => ({ at: at(times), work })).sort((a, b) => a.at - b.at);
  const { past } = contest;
  for (const { at, work } of moments.slice(past)) {
    if (at > now) break;
    work(gateway, contest, times);
    contest.past++;
  }
  const next = moments[contest.past];
  if (next && (!known || contest.past > past)) bell.set(gateway, next.at, 'next');
  return contest;
}

const bell = alarm('tournament', (gateway) => void tournamentOf(gateway));
everyDay('04:00', 'tournament', (gateway) => void tournamentOf(gateway));
