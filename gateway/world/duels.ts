import type { TPKReport } from '../../src/proto';
import { battle } from '../battle/battle';
import { fighterOf, type Team, teamOf, teamOfNeighbour } from '../battle/fighter';
import { fail } from '../commands';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { bestOf } from '../player/roster';
import type { Random } from '../store/random';
import { findNeighbour } from './people';

/** Fights between people, whoever plays them. */

/** A seed for random numbers that have to come out the same again. */
export const seedFor = (player: Player): number => Math.floor(player.random() * 2 ** 31);

/** How unequal two powers are, whichever is the greater one. */
export const apart = (one: number, other: number): number => Math.abs(Math.log(Math.max(1, one) / Math.max(1, other)));

/** Luck chooses among so many who come nearest. */
const FACES = 3;

/** Whom somebody of this power meets, out of many: for each wanted part of it one of those who come nearest. */
export function equalsOf<T extends { readonly power: number }>(
  power: number,
  people: Iterable<T>,
  wanted: readonly number[],
  random: Random,
): T[] {
  const left = [...people];
  return wanted.flatMap((part) => {
    const aim = power * part * (0.97 + 0.06 * random());
    const nearest = left.toSorted((a, b) => apart(a.power, aim) - apart(b.power, aim)).slice(0, FACES);
    const one = nearest[Math.floor(random() * nearest.length)];
    return one ? left.splice(left.indexOf(one), 1) : [];
  });
}

/** The first of a player's line-ups that has anybody in it. */
export const firstTeam = (player: Player, lineUps: readonly number[]): Team | undefined =>
  lineUps.map((lineUp) => teamOf(player, lineUp)).find(({ fighters }) => fighters.length);

/** Who stands for a player while he is away: his best people where he has called everybody away from these line-ups. */
export const guardsFor = (player: Player, lineUps: readonly number[]): Team =>
  firstTeam(player, lineUps) ?? {
    ...teamOf(player, lineUps[0]),
    fighters: bestOf(player).map((general) => fighterOf(player, general)),
  };

/** Who stands for somebody while he is away: a neighbour has only one team. */
export function teamOfAnybody(gateway: Gateway, zone: number, uin: string, lineUps: readonly number[]): Team | undefined {
  const person = findNeighbour(gateway, zone, uin);
  if (person) return teamOfNeighbour(person);
  const player = gateway.player(zone, uin);
  return player && guardsFor(player, lineUps);
}

/** The player against somebody else, each with the first of his line-ups that has anybody in it. */
export function duel(
  player: Player,
  lineUps: readonly number[],
  foe: { zone: number; uin: string; lineUps: readonly number[] },
): TPKReport {
  const theirs = teamOfAnybody(player.gateway, foe.zone, foe.uin, foe.lineUps) ?? fail('RET_INVALIDPARAM');
  return battle(firstTeam(player, lineUps) ?? fail('RET_INIPKTEAMEMPTY'), theirs, seedFor(player));
}
