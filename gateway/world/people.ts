import {
  clone,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_BEAUTY_HEAD_PIC,
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_DEFEND_SCORE,
  HOT_DATA_DESIGNATION,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_HEAD_PIC,
  HOT_DATA_LAST_LOGIN_TIME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  HOT_DATA_ONLINE_TIME,
  HOT_DATA_SECT_RANK_DEFEND_SCORE,
  HOT_DATA_VIP_LEVEL,
  HOT_DATA_VIP_SHOW,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_SECT,
  type THotDataInfo,
  THotDataInfoSchema,
  VIP_SHOW_NO,
  VIP_SHOW_YES,
} from '../../src/proto';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { levelReached } from '../player/refunds';
import { inForm, powerOf, strongestOf } from '../player/roster';
import { pick, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { num, rows } from '../store/tables';

/** What others see of a player, and the neighbours who live in every zone, so that nobody plays alone. */

const first = () => rows('t_name_word').map((row) => row.first);
const second = () => rows('t_name_word').map((row) => row.second);

/** Names that nobody in the zone has; `seed` gives the same ones again. */
export function randomNames(count: number, seed: number, taken: (name: string) => boolean): string[] {
  const random = randomFrom(seed);
  const names = new Set<string>();
  for (let tries = 0; names.size < count && tries < count * 20; tries++) {
    const name = pick(first(), random) + pick(second(), random);
    if (!taken(name)) names.add(name);
  }
  return [...names];
}

type Card = Readonly<Record<number, string | number>>;

/** Teams for defence, by what a card says of them. */
const guards = {
  [HOT_DATA_CAVE_SPRING_DEFEND_SCORE]: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  [HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE]: LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  [HOT_DATA_CROSS_LADDER_DEFEND_SCORE]: LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  [HOT_DATA_SECT_RANK_DEFEND_SCORE]: LINEUP_GENERAL_TEAM_SECT,
} as const;

const card = (zone: number, uin: string, data: Card): THotDataInfo =>
  create(THotDataInfoSchema, {
    suin: uin,
    izoneid: zone,
    mhotdata: Object.fromEntries(Object.entries(data).map(([key, value]) => [key, String(value)])),
  });

const SEEN = 300;
/** A player's own card. */
export function cardOf(player: Player): THotDataInfo {
  const { profile, login } = player;
  return card(player.zone, player.uin, {
    [HOT_DATA_NICK]: profile.snick,
    [HOT_DATA_LVL]: profile.shlvl,
    [HOT_DATA_VIP_LEVEL]: profile.stvipdb?.iviplvl ?? 0,
    [HOT_DATA_VIP_SHOW]: player.notes('card', { vipShown: VIP_SHOW_YES }).vipShown,
    [HOT_DATA_FIGHT_SCORE]: powerOf(player),
    [HOT_DATA_ALL_HEAD_PIC]: profile.iheadpic,
    [HOT_DATA_HEAD_PIC]: profile.igeneralpic || strongestOf(player),
    [HOT_DATA_BEAUTY_HEAD_PIC]: profile.ibeautypic,
    [HOT_DATA_HEAD_FRAME]: login.iheadframe,
    [HOT_DATA_DESIGNATION]: login.idesignationid,
    [HOT_DATA_LAST_LOGIN_TIME]: profile.ilastlogintime,
    // Rounded to some minutes, so that a card isn't written anew with every command.
    [HOT_DATA_ONLINE_TIME]: player.now - (player.now % SEEN),
    ...guardsOf(player),
  });
}

/** How strong the teams are that stand for a player while he is away, where he has chosen any. */
function guardsOf({ login }: Player): Card {
  const scores = Object.entries(guards).map(([data, lineUp]) => {
    const team = Object.values(login.mtypegeneralteam[lineUp]?.mgeneralteam ?? {});
    return [data, team.reduce((sum, { iid }) => sum + (login.mallgeneral[iid]?.iscore ?? 0), 0)] as const;
  });
  return Object.fromEntries(scores.filter(([, score]) => score > 0));
}

/** The cards of players by their keys: looking at somebody must not cost reading all that is theirs. */
const cards = records<THotDataInfo>('cards');

/** Shows others what a player has become. */
export const showCard = (player: Player): void => void cards.put(player.gateway, player.key, cardOf(player));

const FIRST_NEIGHBOUR = 900_001;
const NEIGHBOURS = 60;
/** The last ones arrive one after the other while the zone is young. */
const LATECOMERS = 12;
const FACES = 6;
const FRAME = 70_001;

/** Somebody whom the server plays. */
export interface Neighbour {
  readonly zone: number;
  readonly uin: string;
  readonly nick: string;
  readonly level: number;
  /** The level with the part of the next one, by which neighbours of one level can be told apart. */
  readonly progress: number;
  readonly power: number;
  /** The generals of the team, the strongest first. */
  readonly generals: readonly number[];
}

/** The level of an ordinary player after so many days. */
const career = [
  [0, 1],
  [1, 14],
  [3, 19],
  [7, 27],
  [14, 35],
  [21, 42],
  [30, 50],
  [45, 58],
  [60, 63],
  [120, 74],
  [250, 88],
  [600, 100],
] as const;
/** The power of an ordinary player at a level, with all that beauties, equipment and others lend his team. */
const strengths = [
  [1, 2500],
  [10, 14_000],
  [16, 27_000],
  [20, 48_000],
  [25, 70_000],
  [30, 98_000],
  [40, 165_000],
  [47, 235_000],
  [55, 300_000],
  [61, 365_000],
  [65, 450_000],
  [75, 550_000],
  [100, 750_000],
] as const;

/** The level to which players train their generals by the time when their team has such a power. */
const trainings = [
  [2500, 1],
  [14_000, 15],
  [29_000, 25],
  [50_000, 38],
  [78_000, 50],
  [98_000, 60],
  [146_000, 79],
  [180_000, 93],
  [283_000, 121],
  [400_000, 136],
  [550_000, 151],
  [750_000, 167],
  [1_200_000, 193],
  [1_600_000, 212],
] as const;

/** What lies between the points of a curve. */
function along(curve: readonly (readonly [at: number, value: number])[], at: number): number {
  const next = curve.findIndex(([point]) => point > at);
  if (next < 0) return curve.at(-1)![1];
  const [[from, low], [to, high]] = [curve[next - 1] ?? curve[0], curve[next]];
  return low + ((high - low) * (at - from)) / Math.max(1, to - from);
}

export const trainingAt = (power: number): number => levelReached(Math.floor(along(trainings, power)));

/** From this level on somebody has great generals. */
const GREAT_FROM = 40;
/** Ids of generals for a team of this power, the greatest first; all of one element, if one is given. */
export function troupeFor(power: number, luck: readonly number[], size = 5, element = 0): number[] {
  const [least, most] = trainingAt(power) > GREAT_FROM ? [4, 5] : [3, 5];
  const able = rows('t_general_base').filter(
    ({ quality, attr_category }) => least <= num(quality) && num(quality) <= most && (!element || num(attr_category) === element),
  );
  const found = [...new Set(luck.map((part) => able[Math.floor(part * able.length)]))].slice(0, size);
  return found.sort((a, b) => num(b.quality) - num(a.quality)).map((row) => num(row.general_id));
}

function neighbour(zone: number, nick: string, i: number, day: number): Neighbour {
  const random = randomFrom(seedOf(zone, nick));
  // Most have been here for long, each at a pace of his own; a bad week now and then lets others pass.
  const before =
    i < NEIGHBOURS - LATECOMERS ? 130 * (1 - i / (NEIGHBOURS - LATECOMERS)) ** 3 : -5 * (i - NEIGHBOURS + LATECOMERS);
  const pace = 0.45 + 0.6 * random();
  const progress = along(career, Math.max(0, before + pace * day));
  const level = Math.round(progress);
  const luck = Array.from({ length: 12 }, random);
  const power = Math.round(along(strengths, progress) * (0.85 + 0.65 * random() ** 2));
  const generals = troupeFor(power, luck);
  return { zone, uin: String(FIRST_NEIGHBOUR + i), nick, level, progress, power, generals };
}

const known = new Map<string, readonly Neighbour[]>();

/** The neighbours of a zone as they are after so many days, the strongest first. They are the same people at every start. */
export function neighbours(zone: number, day = 0): readonly Neighbour[] {
  if (!zoneIds.includes(zone)) return [];
  const key = `${zone}/${day}`;
  let people = known.get(key);
  if (!people) {
    const names = randomNames(NEIGHBOURS, seedOf('neighbours', zone), () => false);
    people = names.map((nick, i) => neighbour(zone, nick, i, day)).sort((a, b) => b.power - a.power);
    if (known.size > 50) known.clear();
    known.set(key, people);
  }
  return people;
}
export const neighboursOf = ({ gateway, zone }: Player): readonly Neighbour[] => neighbours(zone, gateway.day);
/** Those of all zones. */
export const neighboursEverywhere = ({ day }: Gateway): Neighbour[] => zoneIds.flatMap((zone) => neighbours(zone, day));
export const findNeighbour = (gateway: Gateway, zone: number, uin: string): Neighbour | undefined =>
  neighbours(zone, gateway.day).find((person) => person.uin === uin);

/** At these levels an ordinary player has courted one more beauty. */
const COURTED = [0, 10, 20, 26, 34];
/** The beauty who goes with a neighbour's first general, or with another one of them; 0 for none. */
export const beautyOfNeighbour = ({ zone, uin, level }: Neighbour, general = 0): number =>
  level < COURTED[general] ? 0 : 30_001 + ((seedOf(zone, uin) + general) % rows('t_beauty_base').length);

export function cardOfNeighbour(person: Neighbour, now: number): THotDataInfo {
  const random = randomFrom(seedOf(person.zone, person.uin));
  return card(person.zone, person.uin, {
    [HOT_DATA_NICK]: person.nick,
    [HOT_DATA_LVL]: person.level,
    [HOT_DATA_VIP_LEVEL]: Math.floor(random() * 6),
    [HOT_DATA_VIP_SHOW]: VIP_SHOW_NO,
    [HOT_DATA_FIGHT_SCORE]: person.power,
    [HOT_DATA_ALL_HEAD_PIC]: random() < 0.5 ? 1 + Math.floor(random() * FACES) : person.generals[0],
    [HOT_DATA_HEAD_PIC]: inForm(person.generals[0]),
    [HOT_DATA_HEAD_FRAME]: FRAME,
    // Every third one or so is in the city now.
    [HOT_DATA_LAST_LOGIN_TIME]: now - Math.floor(random() ** 3 * 40_000),
  });
}

/** By which the server knows whoever a message of the protocol names. */
export const keyOf = ({ izoneid, suin }: { izoneid: number; suin: string }): string => `${izoneid}_${suin}`;

/** The card of whoever has this key: a neighbour or a player. */
export function cardByKey(gateway: Gateway, key: string): THotDataInfo | undefined {
  const [zone, uin] = /^(\d{1,5})_(\d{1,12})$/.exec(key)?.slice(1) ?? [];
  if (!zone || !uin) return undefined;
  const person = findNeighbour(gateway, num(zone), uin);
  if (person) return cardOfNeighbour(person, gateway.now());
  const card = cards.get(gateway, key);
  return card && clone(THotDataInfoSchema, card);
}
