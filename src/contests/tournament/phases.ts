import { getCommConf, getPkTournamentActiveCF } from '../../data/configdata';
import { getProfileDb, getUin, getZoneID } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import {
  COMMCONF_PK_TOURNAMENT_ROB_INTERVAL,
  type TAllPkTournamentWinnerDb,
  type TPkTournamentActiveCF,
  type TPkTournamentPlayer,
} from '../../proto';

/** Where the bride tournament stands, by its timetable. */

export const TournamentPhase = {
  /** There is no tournament. */
  none: -1,
  /** Over and put away. */
  away: 0,
  ended: 1,
  ahead: 2,
  gifts: 3,
  melee: 4,
  /** The shortlist can be read. */
  published: 5,
  knockout: 6,
  wedding: 7,
  redPackets: 8,
} as const;
export type TournamentPhase = (typeof TournamentPhase)[keyof typeof TournamentPhase];
type Times = Readonly<TPkTournamentActiveCF>;

/** While these last, the stage belongs to the fighters. */
export const isFighting = (phase: TournamentPhase): boolean =>
  phase >= TournamentPhase.melee && phase <= TournamentPhase.knockout;

/** Phases up to the red packets, each with the time at which the next one begins. */
const ends = [
  [TournamentPhase.ahead, 'ibridebegintime'],
  [TournamentPhase.gifts, 'ipkbegintime'],
  [TournamentPhase.melee, 'ipublishtime'],
  [TournamentPhase.published, 'istakebegintime'],
  [TournamentPhase.knockout, 'iweddingbegintime'],
  [TournamentPhase.wedding, 'iredpagbegintime'],
] as const;

export function phaseAt(times: Times, now: number): TournamentPhase {
  if (now > times.iredpagendtime) return now < times.iendtime ? TournamentPhase.ended : TournamentPhase.away;
  return ends.find(([, end]) => now < times[end])?.[0] ?? TournamentPhase.redPackets;
}

/** What the countdown of a phase runs to; 0 for none. The wedding has to be chosen before the red packets begin. */
export function countdownOf(times: Times, phase: TournamentPhase): number {
  if (phase === TournamentPhase.wedding) return times.iweddingendtime;
  if (phase === TournamentPhase.redPackets) return times.iredpagendtime;
  const end = ends.find(([each]) => each === phase)?.[1];
  return end ? times[end] : 0;
}

// The knockout

export const ROUNDS = 5;
export const TURNS = 5;

/** Seconds from one round of the knockout to the next, and from one turn of it to the next; null without a timetable. */
export function knockoutPace(): readonly [round: number, turn: number] | null {
  const [round, turn] = (getCommConf(COMMCONF_PK_TOURNAMENT_ROB_INTERVAL) ?? '')
    .split('|')
    .map((part) => Number.parseInt(part, 10));
  return round && turn ? [round, turn] : null;
}

/** When a turn of a round begins, both counted from 1; the turn after the last one is the round's end. */
export function turnBegins({ ibegin32time }: Times, round: number, turn: number): number {
  const [ofRounds, ofTurns] = knockoutPace() ?? [0, 0];
  return ibegin32time + (round - 1) * ofRounds + (turn - 1) * ofTurns;
}
/** Each round opens for guesses when the one before it has been fought. */
export const roundOpens = (times: Times, round: number): number =>
  round === 1 ? times.istakebegintime : turnBegins(times, round - 1, TURNS + 1);

/** The round that is fought or guessed at, 1 to 5; 6 when the knockout is over. Each begins when the one before it ends. */
export function roundAt(times: Times, now: number): number {
  if (!knockoutPace()) return ROUNDS;
  if (now >= turnBegins(times, ROUNDS + 1, 1)) return ROUNDS + 1;
  if (now < times.istakebegintime) return ROUNDS;
  for (let round = 1; round < ROUNDS; round++) if (now < turnBegins(times, round, TURNS + 1)) return round;
  return ROUNDS;
}

// Records

export const ownTournament = () => getProfileDb()?.stpktournamentdb;
/** The timetable and awards of the tournament that the player's record belongs to. */
export const tournamentTimes = (): Times | null => getPkTournamentActiveCF(ownTournament()?.iid);

export const isMe = (player: Pick<TPkTournamentPlayer, 'izoneid' | 'suid'> | null | undefined): boolean =>
  player?.suid === getUin() && player.izoneid === getZoneID();
/** What the server has told of this tournament; the last one's results may still be there. */
export function knownResults(): TAllPkTournamentWinnerDb | null {
  const results = getUserDb('winnerDB');
  return results && results.iid === ownTournament()?.iid ? results : null;
}
/** Who marries the bride, once the final is over. */
export const championOf = (): TPkTournamentPlayer | undefined => knownResults()?.stlastwinner;
