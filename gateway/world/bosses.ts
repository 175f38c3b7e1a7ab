import { copy, create, type TFatwaHurnter, TFatwaHurnterSchema, type TPKReport } from '../../src/proto';
import { fightOut } from '../battle/battle';
import { type Fighter, monster, type Team, teamOf, wounded } from '../battle/fighter';
import { fail } from '../commands';
import type { Gateway } from '../gateway';
import { hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import type { League } from './leagues';
import { findNeighbour, keyOf, type Neighbour } from './people';

/** Bosses with the life of many, whom a league brings down together: each fight begins where the last one ended. */

export interface Prey {
  readonly ibossid: number;
  readonly ibosslv: number;
  readonly ifullhp: number;
  icurhp: number;
}
type Hunters = { [key: string]: TFatwaHurnter };

export function giant(id: number, lives: number): Fighter {
  const fighter = monster(id) ?? fail('RET_INVALIDPARAM');
  return { ...fighter, attributes: copy(fighter.attributes, { ihp: lives * fighter.attributes.ihp }) };
}

/** Remembers what somebody has done to a boss. */
export function credit(hunters: Hunters, who: { izoneid: number; suin: string }, hurt: number, now: number): void {
  const { izoneid, suin } = who;
  const hunter = (hunters[keyOf(who)] ??= create(TFatwaHurnterSchema, { izoneid, suin, ihurnt: 0 }));
  hunter.ihurnt += hurt;
  hunter.ihurnttime = now;
}

/** A line-up of the player's, or the team of a friend, against all who still stand, one after the other; `hurt` is what its blows took from them, whatever they healed. */
export function strike(
  player: Player,
  lineUp: number | Team,
  prey: readonly Prey[],
  inFull: (prey: Prey) => Fighter,
): { report: TPKReport; hurt: number } {
  const team = typeof lineUp === 'number' ? teamOf(player, lineUp) : lineUp;
  if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
  const standing = prey.filter(({ icurhp }) => icurhp > 0);
  const fighters = standing.map((each) => ({ ...wounded(inFull(each), each.icurhp / each.ifullhp), stays: true }));
  const foes = { fighters, formation: { id: 0, level: 1 } };
  const { report, hurt: shares } = fightOut(team, foes, Math.floor(player.random() * 2 ** 31));
  hasWon(player, report);
  let hurt = 0;
  for (const [i, each] of standing.entries()) {
    const left = Math.ceil((1 - shares[i]) * each.icurhp);
    hurt += each.icurhp - left;
    each.icurhp = left;
  }
  return { report, hurt };
}

/** Members whom the server plays. */
export const helpers = (gateway: Gateway, { data }: League): Neighbour[] =>
  data.vplayers.flatMap(({ izoneid, suin }) => findNeighbour(gateway, izoneid, suin) ?? []);

/** What a neighbour takes from a boss in one fight, in points of life. */
export const blowOf = ({ power }: Neighbour, luck: number): number => Math.round(power * (0.7 + 0.6 * luck));
