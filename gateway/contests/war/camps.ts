import {
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  LEAGUE_NORMAL_PLAYER,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../../src/proto';
import { type Fighter, teamOfNeighbour } from '../../battle/fighter';
import { zoneIds } from '../../conf/zones';
import type { Gateway } from '../../gateway';
import { records } from '../../store/records';
import { num } from '../../store/tables';
import { guardsFor } from '../../world/duels';
import type { League } from '../../world/leagues';
import { cardByKey, findNeighbour, keyOf, neighbours } from '../../world/people';

/** Who goes to war for a league, and where each of them hangs his lantern. */

/** One attack, as everybody can read it afterwards. */
export interface Raid {
  /** Places of whoever attacked and whoever was attacked, each in his own camp. */
  readonly by: number;
  readonly on: number;
  readonly stars: number;
  /** Id of the battle's report. */
  readonly report: string;
}

/** Somebody with his lantern, of which each battle may take up to three stars. */
export interface Post {
  readonly key: string;
  readonly nick: string;
  readonly level: number;
  readonly face: number;
  readonly frame: number;
  /** Who stands there and how strong they are together, as they were last seen. */
  power: number;
  line: readonly (readonly [general: number, quality: number, level: number, strength: number])[];
  /** Lends a hand, and belongs to another league. */
  readonly isGuest?: boolean;
  lost: number;
  /** Attacks on what is left when all stars are gone. */
  ruined: number;
  won: number;
  /** The record by which members are ranked. */
  score: number;
  raids: Raid[];
  attacked: number;
  held: number;
  best?: Raid;
}

export interface Box {
  readonly item: number;
  readonly count: number;
  /** Whoever has opened it. */
  readonly key: string;
  readonly nick: string;
}

/** A league's part in one night of war. */
export interface Camp {
  /** The midnight with which its day began. */
  readonly night: number;
  readonly league: number;
  readonly name: string;
  /** The other league, 0 for none. */
  readonly foe: number;
  joined: readonly string[];
  readonly group: number;
  /** No player belongs to it, so that it may send whoever fits the other side. */
  readonly isOpen: boolean;
  posts: Post[];
  buff: number;
  /** Attacks that neighbours have made. */
  out: number;
  /** Who has attacked, and how often. */
  fought: Record<string, number>;
  /** One for each member; those that are closed are null. */
  boxes: (Box | null)[];
  /** Which boxes they are, and since when they stand there. */
  boxKind: number;
  boxesSince: number;
}

/** Who has been signed up for a night. */
export interface Muster {
  readonly night: number;
  readonly group: number;
  readonly joined: readonly string[];
}

export const camps = records<Camp>('war-camps');
export const musters = records<Muster>('war-musters');

export const idOf = (zone: number, league: number): string => `${zone}/${league}`;
export const GROUPS = [20, 16, 12, 6] as const;
export const LINE_UPS = [LINEUP_GENERAL_TEAM_LEAGUE_BATTLE, LINEUP_GENERAL_TEAM_PVE];

const placeOf = (key: string): readonly [zone: number, uin: string] => {
  const [zone = '', uin = ''] = key.split('_');
  return [num(zone), uin];
};
/** Somebody whom the server plays, by the key. */
export const neighbourByKey = (gateway: Gateway, key: string) => findNeighbour(gateway, ...placeOf(key));
export const isPlayer = (gateway: Gateway, key: string): boolean => !neighbourByKey(gateway, key);

const shown = ({ general, quality, level, score }: Fighter) => [general, quality, level, score] as const;

/** Who guards somebody's lantern. */
export function lineOf(gateway: Gateway, key: string): Pick<Post, 'power' | 'line'> {
  const person = neighbourByKey(gateway, key);
  if (person) {
    return { power: person.power, line: teamOfNeighbour(person).fighters.map(shown) };
  }
  const player = gateway.playerByKey(key);
  const fighters = player ? guardsFor(player, LINE_UPS).fighters : [];
  return { power: fighters.reduce((sum, { score }) => sum + score, 0), line: fighters.map(shown) };
}

function postOf(gateway: Gateway, key: string, isGuest = false): Post {
  const card = cardByKey(gateway, key)?.mhotdata ?? {};
  return {
    key,
    nick: card[HOT_DATA_NICK] ?? '',
    level: num(card[HOT_DATA_LVL]),
    face: num(card[HOT_DATA_ALL_HEAD_PIC]),
    frame: num(card[HOT_DATA_HEAD_FRAME]),
    ...lineOf(gateway, key),
    ...(isGuest && { isGuest }),
    ...{ lost: 0, ruined: 0, won: 0, score: 0, raids: [], attacked: 0, held: 0 },
  };
}

/** Everybody who may go: players first, for whom it is a game, then the neighbours who are most like them. */
export function candidates(gateway: Gateway, { data }: League): Post[] {
  const posts = data.vplayers.map((member) => postOf(gateway, keyOf(member)));
  const players = posts.filter(({ key }) => isPlayer(gateway, key)).sort((a, b) => b.power - a.power);
  const others = posts.filter((post) => !players.includes(post)).sort((a, b) => b.power - a.power);
  const [best] = players;
  if (best) others.sort((a, b) => Math.abs(a.power - best.power) - Math.abs(b.power - best.power));
  return [...players, ...others];
}

/** Neighbours of the next zone, who fight for a league that has too few people of its own; nobody here has their names. */
function guestsOf(gateway: Gateway, zone: number, taken: readonly string[]) {
  const next = zoneIds[zoneIds.indexOf(zone) + 1] ?? zoneIds[0];
  return neighbours(next, gateway.day)
    .filter(({ nick }) => !gateway.isTaken(zone, nick))
    .map(({ uin, power }) => ({ key: `${next}_${uin}`, power, isGuest: true }))
    .filter(({ key }) => !taken.includes(key));
}

/** Takes whoever is most like somebody out of a crowd; friends are preferred to guests. */
function likest<T extends { power: number; isGuest?: boolean }>(crowd: T[], power: number): T | undefined {
  const distance = (one: T) => Math.abs(one.power - power) * (one.isGuest ? 1 : 0.5);
  const found = crowd.reduce<T | undefined>((best, one) => (best && distance(best) <= distance(one) ? best : one), undefined);
  if (found) crowd.splice(crowd.indexOf(found), 1);
  return found;
}

/** Fills a group up with guests, each as strong as an ordinary member; nobody fights on both sides. */
function withGuests(
  gateway: Gateway,
  zone: number,
  keys: readonly string[],
  size: number,
  foes: readonly string[] = [],
): string[] {
  const filled = [...keys];
  const crowd = guestsOf(gateway, zone, [...keys, ...foes]);
  const powers = keys.map((key) => lineOf(gateway, key).power).sort((a, b) => a - b);
  const middle = powers[Math.floor(powers.length / 2)] ?? 0;
  while (filled.length < size && crowd.length) filled.push(likest(crowd, middle)!.key);
  return filled;
}

const strongestFirst = (posts: Post[]): Post[] => posts.sort((a, b) => b.power - a.power);
const isMember = (league: League | undefined, key: string): boolean =>
  league?.data.vplayers.some((member) => keyOf(member) === key) ?? false;

/** Hangs up the lanterns of two camps: the same number on each side, and where a side may choose, equals meet. */
export function hangUp(gateway: Gateway, zone: number, sides: readonly (readonly [Camp, League | undefined])[]): void {
  const size = Math.max(...sides.map(([camp]) => camp.group));
  for (const [camp, league] of sides.toSorted(([a], [b]) => Number(a.isOpen) - Number(b.isOpen))) {
    const [other] = sides.find(([each]) => each !== camp) ?? [];
    const foes = other?.posts.map(({ key }) => key) ?? [];
    const crowd = [
      ...(league?.data.vplayers ?? []).map((member) => ({ key: keyOf(member), ...lineOf(gateway, keyOf(member)) })),
      ...guestsOf(gateway, zone, foes),
    ];
    if (camp.isOpen && other?.posts.length)
      camp.joined = other.posts.flatMap(({ power }) => likest<(typeof crowd)[number]>(crowd, power)?.key ?? []);
    else {
      // Both leagues may have asked the same guest.
      const own = camp.joined.filter((key) => isMember(league, key) || !foes.includes(key));
      camp.joined = withGuests(gateway, zone, own, camp.joined.length, foes);
    }
    const keys = withGuests(gateway, zone, camp.joined, size, foes);
    camp.posts = strongestFirst(keys.map((key) => postOf(gateway, key, !isMember(league, key))));
  }
}

/**
 * Neighbours in office sign their league up by themselves, with friends where it is too small. Where players rule, any
 * neighbour does so once it is too late for them: a chief who only comes in the evening finds a war all the same.
 */
export function signUp(gateway: Gateway, league: League, isLate: boolean): Omit<Muster, 'night'> | undefined {
  const may = league.data.vplayers.filter(({ itype }) => isLate || itype !== LEAGUE_NORMAL_PLAYER);
  if (!may.some((member) => !isPlayer(gateway, keyOf(member)))) return undefined;
  const keys = candidates(gateway, league).map(({ key }) => key);
  const group = GROUPS.find((size) => size <= keys.length) ?? GROUPS.at(-1)!;
  return { group, joined: withGuests(gateway, league.zone, keys.slice(0, group), group) };
}
