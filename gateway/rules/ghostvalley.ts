/*
 * Lets a player fight for the next layer of the valley or of a tower, and remembers for each zone,
 * tower and layer who came through first. A climb checks the request, takes the tally, fights, and
 * after a victory records the layer, gives the award and enters the player among the firsts if
 * there is room. That list is shared with the report command: both reach it through the same
 * lookup, which once a day fills free places with neighbours whose standing says they got far
 * enough. Battles of neighbours are seeded from who and where they are, not from the moment of
 * asking.
 */
import {
  ATTR_CATEGORY_FIRE,
  ATTR_CATEGORY_WATER,
  ATTR_CATEGORY_WOOD,
  COMMCONF_GHOST_VALLEY_OPEN_MAP,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_FIRE,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_INIT_LINEUP_NUMS,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_ALL_LINEUP,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_WATER,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_WOOD,
  create,
  INSTANCE_FIVE_ELEMENTS_FIRE,
  INSTANCE_FIVE_ELEMENTS_WATER,
  INSTANCE_FIVE_ELEMENTS_WOOD,
  INSTANCE_GHOST_VALLEY,
  LINEUP_GENERAL_FIVE_ELEMENTS_FIRE_ATTACK,
  LINEUP_GENERAL_FIVE_ELEMENTS_WATER_ATTACK,
  LINEUP_GENERAL_FIVE_ELEMENTS_WOOD_ATTACK,
  LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  PK_RET_WIN,
  SCORE_RANK_FIVE_ELE_FIRE,
  SCORE_RANK_FIVE_ELE_WATER,
  SCORE_RANK_FIVE_ELE_WOOD,
  SCORE_RANK_GHOST_VALLEY,
  type TGhostValleyPkReportDb,
  TGhostValleyPkReportDbSchema,
  type TPKReport,
  type TPkReportHotDataInfo,
  TPkReportHotDataInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { monsters, type Team, teamOf, teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import type { Gateway } from '../gateway';
import { spend } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { weekdayOf } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { list, num, pairs, type Row, rowsWith } from '../store/tables';
import { seedFor } from '../world/duels';
import { cardOf, cardOfNeighbour, findNeighbour, type Neighbour, troupeFor } from '../world/people';
import { standingsIn } from '../world/standings';

/** The valley and the three towers of elements: layer after layer, each of them once, and every try costs a tally. */

interface Tower {
  /**
   * The line-up from which the player's team for this tower is read.
   */
  readonly lineUp: number;
  readonly deed: number;
  /**
   * The standings in which neighbours are looked up; their score is compared directly with a
   * layer's number.
   */
  readonly ranking: number;
  /** Only this one's generals may enter, and only on the days that the configuration names. */
  readonly element?: number;
  /**
   * Key of the configuration text that lists the open weekdays; without it the tower is open
   * daily.
   */
  readonly days?: string;
}
const towers: Readonly<Record<number, Tower>> = {
  [INSTANCE_GHOST_VALLEY]: {
    lineUp: LINEUP_GENERAL_TEAM_GHOST_VALLEY,
    deed: Deed.valley,
    ranking: SCORE_RANK_GHOST_VALLEY,
  },
  [INSTANCE_FIVE_ELEMENTS_FIRE]: {
    lineUp: LINEUP_GENERAL_FIVE_ELEMENTS_FIRE_ATTACK,
    deed: Deed.fireTower,
    ranking: SCORE_RANK_FIVE_ELE_FIRE,
    element: ATTR_CATEGORY_FIRE,
    days: COMMCONF_INSTANCE_FIVE_ELEMENTS_FIRE,
  },
  [INSTANCE_FIVE_ELEMENTS_WATER]: {
    lineUp: LINEUP_GENERAL_FIVE_ELEMENTS_WATER_ATTACK,
    deed: Deed.waterTower,
    ranking: SCORE_RANK_FIVE_ELE_WATER,
    element: ATTR_CATEGORY_WATER,
    days: COMMCONF_INSTANCE_FIVE_ELEMENTS_WATER,
  },
  [INSTANCE_FIVE_ELEMENTS_WOOD]: {
    lineUp: LINEUP_GENERAL_FIVE_ELEMENTS_WOOD_ATTACK,
    deed: Deed.woodTower,
    ranking: SCORE_RANK_FIVE_ELE_WOOD,
    element: ATTR_CATEGORY_WOOD,
    days: COMMCONF_INSTANCE_FIVE_ELEMENTS_WOOD,
  },
};
/**
 * To be asked before climbing with a type from outside, because the climb relies on finding an
 * entry here.
 */
export const isTower = (type: number): boolean => towers[type] !== undefined;

/**
 * Layers count from 1 and rows from 0, so layer 1 is the first row of its type and the order of
 * the table matters.
 */
const layersOf = (type: number): readonly Row[] => rowsWith('t_instance', 'instance_type', type);

const isOpenToday = ({ days }: Tower, now: number): boolean => !days || list(commonText(days)).includes(weekdayOf(now));

/** How many may enter a tower of an element together. */
const placesAt = (layer: number): number =>
  layer < commonNumber(COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_ALL_LINEUP)
    ? commonNumber(COMMCONF_INSTANCE_FIVE_ELEMENTS_INIT_LINEUP_NUMS)
    : 5;

/**
 * The element is filtered before the team is cut to size, so others use up no place: with three
 * places, a line-up of fire, wood, fire, wood, fire sends in all three of fire. The result may be
 * empty, which the caller has to check.
 */
function teamFor(player: Player, { lineUp, element }: Tower, layer: number): Team {
  const team = teamOf(player, lineUp);
  if (!element) return team;
  return { ...team, fighters: team.fighters.filter((fighter) => fighter.element === element).slice(0, placesAt(layer)) };
}

/** Fights for the next layer; undefined when it isn't this one, or not yet for this player. */
export function climb(player: Player, type: number, layer: number): TPKReport | undefined {
  const tower = towers[type];
  // A layer of 0 or one beyond the last finds no row and is refused below.
  const row = layersOf(type)[layer - 1];
  const passed = player.profile.minstancedb[type]?.imaxlv ?? 0;
  // Whoever has passed 3 may try 4 and nothing else, so no layer can be won, or paid out, twice.
  if (!row || layer !== passed + 1 || player.level < num(row.open_lv)) return undefined;
  if (!hasPassed(player, COMMCONF_GHOST_VALLEY_OPEN_MAP)) return undefined;
  if (!isOpenToday(tower, player.now)) fail('NOT_NOW');
  const team = teamFor(player, tower, layer);
  if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
  // Taken after all the checks and before the battle: a refused request costs nothing, a defeat
  // costs the same as a victory.
  spend(player, 'isecrettally', 1);
  const report = battle(team, monsters(row.monster), seedFor(player));
  if (!hasWon(player, report)) return report;
  Object.assign(player.touch('minstancedb', type), { imaxlv: layer, icurlv: layer });
  player.awardAll(pairs(row.award));
  did(player, tower.deed);
  // Looked up before the player is added, so neighbours who are due today take their places first.
  // What comes back is the held list itself, and pushing to it is what keeps the entry.
  const { vpkreporthotinfo: known } = firstsOf(player.gateway, player.zone, type, layer);
  if (known.length < FIRST) known.push(create(TPkReportHotDataInfoSchema, { sthotdata: cardOf(player), stpkreport: report }));
  return report;
}

// Who was first

const FIRST = 3;
interface Firsts {
  readonly reports: TGhostValleyPkReportDb;
  /** The neighbours were asked on this day; they don't get further before the next. */
  day: number;
}
/** By zone, tower and layer. */
const firsts = records<Firsts>('firstdowns');

/** Whom a neighbour takes along into a tower of an element. */
function companions(person: Neighbour, element: number, layer: number): readonly number[] {
  // The layer isn't part of the seed: a neighbour draws the same luck on all layers of an element,
  // and the layer only changes how many places there are.
  const random = randomFrom(seedOf('tower', person.zone, person.uin, element));
  const luck = Array.from({ length: 24 }, random);
  return troupeFor(person.power, luck, placesAt(layer), element);
}

/** Neighbours who have come through a layer since somebody last asked, those first who have got furthest. */
function pioneers(gateway: Gateway, zone: number, type: number, layer: number, known: readonly TPkReportHotDataInfo[]) {
  // Goes down the standings until the places are full. A neighbour whose score reaches the layer
  // must still win the battle to be listed; if he loses, the next one gets his chance.
  const { ranking, element } = towers[type];
  const foes = monsters(layersOf(type)[layer - 1]?.monster);
  const found: TPkReportHotDataInfo[] = [];
  for (const { uin, score } of standingsIn(gateway, zone, ranking)) {
    // Leaving the loop at the first score that is too low relies on standings sorted from the
    // highest down.
    if (score < layer || known.length + found.length >= FIRST) break;
    const person = findNeighbour(gateway, zone, uin);
    // Entries that aren't neighbours are skipped, and so are those already listed, or the next
    // day's round would add them again.
    if (!person || known.some(({ sthotdata }) => sthotdata?.suin === uin)) continue;
    const generals = element ? companions(person, element, layer) : person.generals;
    const stpkreport = battle(teamOfNeighbour({ ...person, generals }), foes, seedOf(zone, type, layer, uin));
    const sthotdata = cardOfNeighbour(person, gateway.now());
    if (stpkreport.shpkret === PK_RET_WIN) found.push(create(TPkReportHotDataInfoSchema, { sthotdata, stpkreport }));
  }
  return found;
}

function firstsOf(gateway: Gateway, zone: number, type: number, layer: number): TGhostValleyPkReportDb {
  const id = `${zone}/${type}/${layer}`;
  // The day of -1 makes a new entry count as not yet asked, so the neighbours are looked through
  // at once.
  const held = firsts.get(gateway, id) ?? firsts.put(gateway, id, { reports: create(TGhostValleyPkReportDbSchema), day: -1 });
  const { vpkreporthotinfo: known } = held.reports;
  if (held.day !== gateway.day && known.length < FIRST) known.push(...pioneers(gateway, zone, type, layer, known));
  held.day = gateway.day;
  return held.reports;
}

commands({
  CMD_GET_GHOST_PK_REPORT({ gateway, zone }, { ilayer, itype }) {
    // Checked first, so that requests for unknown towers or layers leave no empty entries behind.
    if (!isTower(itype) || !layersOf(itype)[ilayer - 1]) fail('RET_INVALIDPARAM');
    return { stpkreport: firstsOf(gateway, zone, itype, ilayer) };
  },
});
