import {
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  INSTANCE_FIVE_ELEMENTS_FIRE,
  INSTANCE_FIVE_ELEMENTS_WATER,
  INSTANCE_FIVE_ELEMENTS_WOOD,
  INSTANCE_GHOST_VALLEY,
  ITEMID_CAREER_VALUE,
  PVE_NORMAL,
  SCORE_RANK_BEAUTY_ALL_GLAMOUR,
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_BEAUTY_TOTAL,
  SCORE_RANK_BEAUTY_TOTAL_CROSS,
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_CAREER,
  SCORE_RANK_FIGHT,
  SCORE_RANK_FIGHT_CROSS,
  SCORE_RANK_FIGHT_FIVE,
  SCORE_RANK_FIVE_ELE_FIRE,
  SCORE_RANK_FIVE_ELE_WATER,
  SCORE_RANK_FIVE_ELE_WOOD,
  SCORE_RANK_GHOST_VALLEY,
  SCORE_RANK_GHOST_VALLEY_CROSS,
  SCORE_RANK_PVE_PK,
  SCORE_RANK_PVE_PK_CROSS,
} from '../../src/proto';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { asTimePasses } from '../player/daily';
import type { Player } from '../player/player';
import { powerOf, strongestOf } from '../player/roster';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { num, rows } from '../store/tables';
import { beautyOfNeighbour, cardOfNeighbour, type Neighbour, neighbours } from './people';

/** Who is how good at what. Players and neighbours stand on the same lists and pass each other by what they do. */

/** What a list counts; who has nothing to show isn't on it. */
interface Measure {
  /** Lists of one measure, of a zone and of all, agree on everybody. */
  readonly lists: readonly number[];
  /** Some lists are of all zones together. */
  readonly everywhere?: readonly number[];
  player(player: Player): number;
  /** `talent` is between 0.75 and 1.25, and the neighbour's own for this measure. */
  neighbour(person: Neighbour, talent: number): number;
}

const measures: Measure[] = [];
const measureOf = new Map<number, Measure>();
/** What a measure is called in files: its first list. */
const idOf = ({ lists }: Measure): number => lists[0];
const isEverywhere = new Set<number>();

/** Registers what a ranking counts. */
export function ranked(measure: Measure): void {
  for (const list of [...measure.lists, ...(measure.everywhere ?? [])]) measureOf.set(list, measure);
  for (const list of measure.everywhere ?? []) isEverywhere.add(list);
  measures.push(measure);
}

/** Somebody on a list that a contest keeps: their key alone where only the order counts, or with their score. */
type Kept = string | { readonly who: string; readonly score: number; readonly vattr?: Entry['vattr'] };

/** Lists that contests keep themselves, the first one first. */
const orders = new Map<number, (gateway: Gateway, zone: number) => readonly Kept[]>();

/** Registers such a list. */
export const ordered = (list: number, kept: (gateway: Gateway, zone: number) => readonly Kept[]): void =>
  void orders.set(list, kept);

// What everybody does

/** The furthest level that has been won, as chapter × 1000 + level. */
function wonBy({ profile }: Player): number {
  const chapters = Object.entries(profile.mstpvestatdb[PVE_NORMAL]?.mpvemapdb ?? {});
  return Math.max(
    0,
    ...chapters.map(([chapter, { vpvelvldb }]) => (vpvelvldb.length ? 1000 * num(chapter) + vpvelvldb.length : 0)),
  );
}
/** The level of the player at which an ordinary one has won the last level of the campaign. */
const CAMPAIGN_ENDS = 88;
function wonByNeighbour({ progress }: Neighbour, talent: number): number {
  const levels = rows('t_pve_lvl');
  const reached = Math.floor((levels.length * progress * talent) / CAMPAIGN_ENDS);
  const row = levels[Math.min(levels.length, reached) - 1];
  return row ? 1000 * num(row.map_id) + num(row.lvl_id) : 0;
}

const charms = ({ login }: Player, nature?: number): number =>
  Object.values(login.mbeauty)
    .flatMap(({ vglamourdb }) => (nature === undefined ? vglamourdb : vglamourdb.slice(nature, nature + 1)))
    .reduce((sum, { shlvl }) => sum + shlvl, 0);
const beautiesOf = ({ progress }: Neighbour, talent: number): number => 1 + Math.floor((progress / 5) * talent);
/** Levels of one charm, of all beauties together. */
const charmLevels = (person: Neighbour, talent: number): number => Math.floor(person.progress ** 1.3 * 0.4 * talent);

const layersOf =
  (instance: number) =>
  ({ profile }: Player): number =>
    profile.minstancedb[instance]?.imaxlv ?? 0;
/** Towers let in whoever has come so far, and grow no higher than this. */
const LAYERS = 100;
const climbed =
  (from: number, pace: number) =>
  ({ progress }: Neighbour, talent: number): number =>
    Math.min(LAYERS, Math.floor(Math.max(0, progress - from) * pace * talent));

ranked({ lists: [SCORE_RANK_PVE_PK], everywhere: [SCORE_RANK_PVE_PK_CROSS], player: wonBy, neighbour: wonByNeighbour });
ranked({
  lists: [SCORE_RANK_FIGHT, SCORE_RANK_FIGHT_FIVE],
  everywhere: [SCORE_RANK_FIGHT_CROSS],
  player: powerOf,
  neighbour: ({ power }) => power,
});
ranked({
  lists: [SCORE_RANK_GHOST_VALLEY],
  everywhere: [SCORE_RANK_GHOST_VALLEY_CROSS],
  player: layersOf(INSTANCE_GHOST_VALLEY),
  neighbour: climbed(16, 1.3),
});
for (const [list, instance] of [
  [SCORE_RANK_FIVE_ELE_FIRE, INSTANCE_FIVE_ELEMENTS_FIRE],
  [SCORE_RANK_FIVE_ELE_WATER, INSTANCE_FIVE_ELEMENTS_WATER],
  [SCORE_RANK_FIVE_ELE_WOOD, INSTANCE_FIVE_ELEMENTS_WOOD],
] as const)
  ranked({ lists: [list], player: layersOf(instance), neighbour: climbed(24, 0.9) });
ranked({
  lists: [SCORE_RANK_BEAUTY_TOTAL, SCORE_RANK_BEAUTY_ALL_GLAMOUR],
  everywhere: [SCORE_RANK_BEAUTY_TOTAL_CROSS],
  player: charms,
  neighbour: (person, talent) => 4 * charmLevels(person, talent),
});
ranked({ lists: [SCORE_RANK_BEAUTY_NUM], player: ({ login }) => Object.keys(login.mbeauty).length, neighbour: beautiesOf });
for (const [nature, list] of [
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
].entries())
  ranked({ lists: [list], player: (player) => charms(player, nature), neighbour: charmLevels });
ranked({
  lists: [SCORE_RANK_CAREER],
  player: (player) => player.count(ITEMID_CAREER_VALUE),
  neighbour: ({ progress }, talent) => Math.round(progress ** 1.9 * talent),
});

// Who stands where

/** What the lists know of a player: reading all of everybody's state would take too long. */
interface Standing {
  nick: string;
  level: number;
  power: number;
  face: number;
  frame: number;
  general: number;
  beauty: number;
  rank: number;
  /** By measure. */
  scores: Record<number, number>;
}
const standings = records<Standing>('standings');

asTimePasses((player) => {
  const { profile, login, gateway, key } = player;
  if (!profile.snick) return;
  const standing: Standing = {
    nick: profile.snick,
    level: profile.shlvl,
    power: powerOf(player),
    face: profile.iheadpic,
    frame: login.iheadframe,
    general: profile.igeneralpic || strongestOf(player),
    beauty: profile.ibeautypic || num(Object.keys(login.mbeauty)[0]),
    rank: profile.stcareerdb?.icareerlv ?? 0,
    scores: Object.fromEntries(measures.map((measure) => [idOf(measure), measure.player(player)])),
  };
  const known = standings.get(gateway, key);
  if (known) Object.assign(known, standing);
  else standings.put(gateway, key, standing);
  playersOf(gateway).set(key, standing);
});

/** What has been read once is kept: with hundreds of players a list would otherwise wait for the disk. */
const read = new WeakMap<Gateway, Map<string, Standing>>();
function playersOf(gateway: Gateway): Map<string, Standing> {
  let players = read.get(gateway);
  if (!players) read.set(gateway, (players = new Map(standings.all(gateway))));
  return players;
}

/** These lists count from now on, also for whoever isn't here to begin anew. */
export function forgetScores(gateway: Gateway, lists: readonly number[]): void {
  const measured = lists.flatMap((list) => measureOf.get(list) ?? []).map(idOf);
  for (const [key, standing] of standings.all(gateway)) {
    for (const id of measured) standing.scores[id] = 0;
    playersOf(gateway).set(key, standing);
  }
}

export interface Entry {
  readonly zone: number;
  readonly uin: string;
  readonly score: number;
  /** What strengthens them in the contest whose list it is. */
  readonly vattr?: readonly { readonly itype: number; readonly ivalue: number }[];
  /** What is told of them; only asked for when somebody looks. */
  tell(): Omit<Standing, 'scores'>;
}

/** The official class of somebody with so many merits. */
const classAt = (merits: number): number => rows('t_career').filter((row) => num(row.icareernums) <= merits).length;

function scoreOf(measure: Measure, person: Neighbour): number {
  const luck = randomFrom(seedOf('talent', idOf(measure), person.zone, person.uin))();
  return measure.neighbour(person, 0.75 + 0.5 * luck);
}

/** What a neighbour has on a list that counts what everybody does. */
export const scoreOfNeighbour = (person: Neighbour, list: number): number => scoreOf(measureOf.get(list)!, person);

function entryOf(person: Neighbour, score: number, now: number): Entry {
  const { zone, uin, nick, level, power, generals } = person;
  const tell = () => {
    const { mhotdata } = cardOfNeighbour(person, now);
    return {
      ...{ nick, level, power, face: num(mhotdata[HOT_DATA_ALL_HEAD_PIC]), frame: num(mhotdata[HOT_DATA_HEAD_FRAME]) },
      general: generals[0],
      beauty: beautyOfNeighbour(person),
      rank: classAt(scoreOf(measureOf.get(SCORE_RANK_CAREER)!, person)),
    };
  };
  return { zone, uin, score, tell };
}

/** The neighbours by what they have done until today; nothing of it changes before tomorrow. */
const lived = new Map<string, readonly Entry[]>();
function neighboursBy(gateway: Gateway, measure: Measure, zone: number): readonly Entry[] {
  const key = `${idOf(measure)}/${zone}/${gateway.day}`;
  let entries = lived.get(key);
  if (!entries) {
    const now = gateway.now();
    entries = neighbours(zone, gateway.day)
      .map((person) => entryOf(person, scoreOf(measure, person), now))
      .filter(({ score }) => score > 0);
    if (lived.size > 200) lived.clear();
    lived.set(key, entries);
  }
  return entries;
}

/** Everybody in an order that a contest keeps; scores that it doesn't give count down to 1. */
function inOrder(gateway: Gateway, kept: readonly Kept[]): Entry[] {
  const now = gateway.now();
  const people = new Map(zoneIds.flatMap((zone) => neighbours(zone, gateway.day).map((who) => [`${zone}_${who.uin}`, who])));
  return kept.flatMap((entry, i) => {
    const { who: key, score, vattr } = typeof entry === 'string' ? { who: entry, score: kept.length - i } : { ...entry };
    const [person, standing] = [people.get(key), playersOf(gateway).get(key)];
    if (person) return { ...entryOf(person, score, now), vattr };
    const [zone = '', uin = ''] = key.split('_');
    return standing ? { zone: num(zone), uin, score, vattr, tell: () => standing } : [];
  });
}

/** Everybody on a list, the best first. Nobody is on one that nothing has been registered for. */
export function standingsIn(gateway: Gateway, zone: number, list: number): Entry[] {
  const order = orders.get(list);
  if (order) return inOrder(gateway, order(gateway, zone));
  const measure = measureOf.get(list);
  if (!measure) return [];
  return (isEverywhere.has(list) ? zoneIds : [zone])
    .flatMap((each) => [
      ...neighboursBy(gateway, measure, each),
      ...[...playersOf(gateway)]
        .filter(([key]) => key.startsWith(`${each}_`))
        .map(([key, standing]): Entry => {
          const [uin, score] = [key.slice(`${each}_`.length), standing.scores[idOf(measure)] ?? 0];
          return { zone: each, uin, score, tell: () => standing };
        }),
    ])
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
}

/** Somebody's place on a list, 0 for who isn't on it. */
export const placeIn = (gateway: Gateway, zone: number, list: number, uin: string): number =>
  1 + standingsIn(gateway, zone, list).findIndex((entry) => entry.zone === zone && entry.uin === uin);
