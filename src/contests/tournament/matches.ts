import { getTips } from '../../data/configdata';
import { clockOf } from '../../data/times';
import { PK_RET_WIN, type TPkTournamentMatchPlayerDb, type TPkTournamentPlayer, type TPkTournamentPlayerDb } from '../../proto';
import type { TurnEntry } from './fightrecorditem';
import { isMe, knockoutPace, knownResults, ROUNDS, TURNS, tournamentTimes, turnBegins } from './phases';

/** The knockout as the server told it last. */

const SIZES = [32, 16, 8, 4];

/** "32进16", then semifinal and final. */
export const roundTitle = (round: number): string =>
  round < ROUNDS - 1 ? getTips('turntitle1', SIZES[round - 1], SIZES[round]) : getTips(`turntitle${round - 2}`);

export const matchesOf = (round: number): readonly TPkTournamentMatchPlayerDb[] =>
  knownResults()?.mmatchplayer[round]?.vntopmatchplayer ?? [];

/** A place may be empty. */
const whoIn = (place?: TPkTournamentPlayerDb) => (place?.stplayer?.suid ? place.stplayer : undefined);
export const leftOf = ({ stiniplayer }: TPkTournamentMatchPlayerDb): TPkTournamentPlayer | undefined => whoIn(stiniplayer);
export const rightOf = ({ stpasplayer }: TPkTournamentMatchPlayerDb): TPkTournamentPlayer | undefined => whoIn(stpasplayer);
/** Whoever has nobody to fight comes through without a turn. */
export const isFought = (match: TPkTournamentMatchPlayerDb): boolean => Boolean(leftOf(match) && rightOf(match));

export const fullName = (player: TPkTournamentPlayer | undefined): string =>
  player?.suid ? getTips('zone', player.izoneid, player.snick) : '';

const isSame = (a: TPkTournamentPlayer | undefined, b: TPkTournamentPlayer | undefined): boolean =>
  Boolean(a?.suid) && a!.suid === b?.suid && a!.izoneid === b.izoneid;

/** 0 while nobody has won, 1 for the left side, 2 for the right one. */
export function winnerOf(match: TPkTournamentMatchPlayerDb): 0 | 1 | 2 {
  const winner = match.stfinalwiner?.stplayer;
  if (isSame(winner, leftOf(match))) return 1;
  return isSame(winner, rightOf(match)) ? 2 : 0;
}
export const isMine = (match: TPkTournamentMatchPlayerDb): boolean => isMe(leftOf(match)) || isMe(rightOf(match));

/** The five turns of a match: fought ones with their winners, the others with their hour. */
export function turnsOf(match: TPkTournamentMatchPlayerDb, round: number): TurnEntry[] {
  const times = tournamentTimes();
  return Array.from({ length: TURNS }, (_, i) => {
    const report = match.vstpkinfo[i];
    const winner = report?.shpkret === PK_RET_WIN ? leftOf(match) : rightOf(match);
    const hour = times ? clockOf(turnBegins(times, round, i + 1)) + getTips('fightstart') : '';
    return { turnno: i + 1, name: report ? fullName(winner) : hour, report };
  });
}

/** Whether the knockout has gone on since the server told of it last: a turn has been fought, or a round drawn. */
export function isBehind(now: number): boolean {
  const times = tournamentTimes();
  if (!times || !knockoutPace() || !matchesOf(1).length) return false;
  return Array.from({ length: ROUNDS }, (_, i) => i + 1).some((round) => {
    const due = Array.from({ length: TURNS }, (_, i) => turnBegins(times, round, i + 1)).filter((begins) => begins <= now).length;
    const isDrawn = round === 1 || now >= turnBegins(times, round - 1, TURNS + 1);
    if (!matchesOf(round).length) return isDrawn;
    const match = matchesOf(round).find(isFought);
    return match !== undefined && match.vstpkinfo.length < due;
  });
}
