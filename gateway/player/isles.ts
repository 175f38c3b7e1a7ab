import {
  COMMCONF_FAIRYLAND_MAGIC_HERB_BUY_MAX,
  COMMCONF_FAIRYLAND_MAGIC_HERB_PRICE,
  create,
  FAIRYLAND_ATTACK_BUILDING,
  FAIRYLAND_BUILDING_JADE_CAPACITY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MAGIC_HERB_CAPACITY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MAGIC_HERB_MIN_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MAGIC_HERB_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MONEY_CAPACITY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT,
  FAIRYLAND_BUILDING_PRODUCE_ADD_UPPER_LIMIT,
  FAIRYLAND_HP_BUILDING,
  FAIRYLAND_JADE_BUILDING,
  FAIRYLAND_MAINCITY_BUILDING,
  FAIRYLAND_MONEY_BUILDING,
  FAIRYLAND_PK_TIMES_PRODUCE_BUILDING,
  FAIRYLAND_PRODUCE_BUILDING,
  ITEMID_MAGIC_HERB,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_TWODEFENCE_ADD,
  TCommAwardSchema,
  type TFairyLandBuildingDb,
  type TFairyLandDataDb,
} from '../../src/proto';
import { fail } from '../commands';
import { commonNumber } from '../conf/common';
import { DAY } from '../store/clock';
import { byKey, pairs, type Row } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** What stands on a player's isles, what it yields while he is away, and what it lends his generals. */

export const buildingRow = (type: number, level: number): Row | undefined =>
  byKey('t_fairyland_building', 'building_type', 'building_lv').get(1000 * type + level);
export const effectAt = (type: number, level: number, kind: number): number =>
  pairs(buildingRow(type, level)?.can_type_val).find(([key]) => key === kind)?.[1] ?? 0;

/** A player's isles, or a refusal for whom they are still out of reach. */
export const islesOf = (player: Player): TFairyLandDataDb =>
  player.profile.stfairylanddb ? player.touch('stfairylanddb') : fail('LEVEL_TOO_LOW');

// ---- stores

interface Store {
  readonly thing: number;
  readonly capacity: number;
  /** Things a day; for herbs the minutes of each. */
  readonly rate: number;
}
const stores: Readonly<Record<number, Store>> = {
  [FAIRYLAND_MONEY_BUILDING]: {
    thing: ITEMID_MONEY,
    capacity: FAIRYLAND_BUILDING_MONEY_CAPACITY_UPPER_LIMIT,
    rate: FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT,
  },
  [FAIRYLAND_JADE_BUILDING]: {
    thing: ITEMID_SHELL_MONEY,
    capacity: FAIRYLAND_BUILDING_JADE_CAPACITY_UPPER_LIMIT,
    rate: FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT,
  },
  [FAIRYLAND_PK_TIMES_PRODUCE_BUILDING]: {
    thing: ITEMID_MAGIC_HERB,
    capacity: FAIRYLAND_BUILDING_MAGIC_HERB_CAPACITY_UPPER_LIMIT,
    rate: FAIRYLAND_BUILDING_MAGIC_HERB_MIN_UPPER_LIMIT,
  },
};
export const hasStore = ({ ibuildingtype, icurrlevel }: TFairyLandBuildingDb): boolean =>
  ibuildingtype in stores && icurrlevel > 0;

/** What the mill adds to coins and jade, in parts of ten thousand. */
function millOf({ mbuildings }: TFairyLandDataDb): number {
  const mill = Object.values(mbuildings).find(({ ibuildingtype }) => ibuildingtype === FAIRYLAND_PRODUCE_BUILDING);
  return effectAt(FAIRYLAND_PRODUCE_BUILDING, mill?.icurrlevel ?? 0, FAIRYLAND_BUILDING_PRODUCE_ADD_UPPER_LIMIT);
}

/** Seconds in which one thing comes into being. */
function secondsFor(isles: TFairyLandDataDb, { ibuildingtype: type, icurrlevel }: TFairyLandBuildingDb): number {
  const rate = effectAt(type, icurrlevel, stores[type].rate);
  if (type === FAIRYLAND_PK_TIMES_PRODUCE_BUILDING) return 60 * rate;
  return DAY / (rate * (1 + millOf(isles) / 10_000));
}

/** What lies in a store at a moment, with the part that is still coming into being. */
function heldAt(isles: TFairyLandDataDb, building: TFairyLandBuildingDb, moment: number): number {
  const { ibuildingtype: type, icurrlevel, icurawardval, iidletime } = building;
  const grown = Math.max(0, moment - (iidletime || moment)) / secondsFor(isles, building);
  return Math.min(effectAt(type, icurrlevel, stores[type].capacity), icurawardval + grown);
}

/** Writes down what a store holds. The client counts herbs by the time in which they have grown, and nothing else. */
function keep(isles: TFairyLandDataDb, building: TFairyLandBuildingDb, held: number, moment: number): void {
  const whole = building.ibuildingtype === FAIRYLAND_PK_TIMES_PRODUCE_BUILDING ? 0 : Math.floor(held);
  building.icurawardval = whole;
  building.iidletime = Math.floor(moment - (held - whole) * secondsFor(isles, building));
}

/** Runs a change after which stores fill at another pace; what lies in them stays. Those at rest wait for their own moment. */
export function rebuild(isles: TFairyLandDataDb, moment: number, change: () => void): void {
  const open = Object.values(isles.mbuildings).filter((building) => hasStore(building) && building.iidletime <= moment);
  const held = open.map((building) => heldAt(isles, building, moment));
  change();
  for (const [i, building] of open.entries()) if (hasStore(building)) keep(isles, building, held[i], moment);
}

/** A house under construction produces nothing: what is in its store stays until the work is done. */
export function rest(isles: TFairyLandDataDb, building: TFairyLandBuildingDb, from: number, until: number): void {
  building.icurawardval = hasStore(building) ? Math.floor(heldAt(isles, building, from)) : 0;
  building.iidletime = until;
}

/** Hands over what lies in a store: how much it was. The client counts a second ahead. */
export function empty(player: Player, isles: TFairyLandDataDb, building: TFairyLandBuildingDb): number {
  const moment = player.now + 1;
  const held = heldAt(isles, building, moment);
  const whole = Math.floor(held);
  keep(isles, building, held - whole, moment);
  const { thing } = stores[building.ibuildingtype];
  if (thing !== ITEMID_MAGIC_HERB) player.award(thing, whole);
  else if (whole) {
    isles.iimagicherb += whole;
    const known = player.awards.find(({ iawardid }) => iawardid === thing);
    if (known) known.iawardnums += whole;
    else player.awards.push(create(TCommAwardSchema, { iawardid: thing, iawardnums: whole }));
  }
  return whole;
}

// ---- herbs

export const mostHerbs = ({ imainlv }: TFairyLandDataDb): number =>
  effectAt(FAIRYLAND_MAINCITY_BUILDING, imainlv, FAIRYLAND_BUILDING_MAGIC_HERB_UPPER_LIMIT);

/** Takes herbs; new ones count from the moment at which the bed was last full. */
export function pickHerbs(player: Player, count: number): void {
  const isles = islesOf(player);
  if (isles.iimagicherb < count) fail('NO_HERBS');
  if (isles.iimagicherb >= mostHerbs(isles)) isles.ilastwritemagicherbtime = player.now;
  isles.iimagicherb -= count;
}

/** How many are sold at a time. */
const BUNCH = 10;
export function buyHerbs(player: Player, count: number): void {
  const isles = islesOf(player);
  if (count > BUNCH || isles.ibuymagicherbnums + count > commonNumber(COMMCONF_FAIRYLAND_MAGIC_HERB_BUY_MAX))
    fail('LIMIT_REACHED');
  player.charge(ITEMID_SHELL_MONEY, count * commonNumber(COMMCONF_FAIRYLAND_MAGIC_HERB_PRICE));
  isles.iimagicherb += count;
  isles.ibuymagicherbnums += count;
  isles.ilastbuymagicherbtime = player.now;
}

// ---- strength

/** Effects of the buildings that strengthen generals, and what they add to. */
const lent: Readonly<Record<number, number>> = {
  8: PK_ATTRTYPE_ATTACK_ADD,
  9: PK_ATTRTYPE_TWODEFENCE_ADD,
  10: PK_ATTRTYPE_HP_ADD,
};

export const isSchooling = ({ ibuildingtype: type }: TFairyLandBuildingDb): boolean =>
  type >= FAIRYLAND_ATTACK_BUILDING && type <= FAIRYLAND_HP_BUILDING;

/** Swords, stones and steam do everybody good. */
export const lentByIsles = ({ profile }: Player): Bonus[] =>
  Object.values(profile.stfairylanddb?.mbuildings ?? {})
    .filter(isSchooling)
    .flatMap(({ ibuildingtype, icurrlevel }) => pairs(buildingRow(ibuildingtype, icurrlevel)?.can_type_val))
    .flatMap(([kind, value]): Bonus[] => (lent[kind] ? [[lent[kind], value]] : []));
