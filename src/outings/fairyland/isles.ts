import { getCommConfInt, getFairyLandCf, getTips } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { DAY, MINUTE } from '../../data/times';
import { userEvent } from '../../data/userevent';
import * as proto from '../../proto';
import { numbertoChange } from '../../shell/numbers';

/** The player's isles as the server told them, and what follows from that. */

type House = proto.TFairyLandBuildingDb;

const TEN_THOUSANDTHS = 10000;
const MAIN = proto.FAIRYLAND_BUILDING_POS_0;

export const isles = (): proto.TFairyLandDataDb | undefined => getProfileDb()?.stfairylanddb;
/** In the order of their places. */
export const houses = (): House[] => Object.values(isles()?.mbuildings ?? {});
export const houseAt = (place: number): House | undefined => isles()?.mbuildings[place];

export const isUnderWay = ({ istatus }: House): boolean => istatus === proto.FAIRYLAND_BUILDING_STATUS_IN_CD_TIME;
/** The main house is known by its place. */
export const typeOf = ({ ibuildingpos, ibuildingtype }: House): number =>
  ibuildingpos === MAIN ? proto.FAIRYLAND_MAINCITY_BUILDING : ibuildingtype;
export const houseName = (type: number): string => getTips(`fairylandname${type}`);

type Row = NonNullable<ReturnType<typeof getFairyLandCf>>;
type Effect = readonly [kind: number, value: number];

export const effectsIn = (row: Row | undefined): Effect[] =>
  (row?.can_type_val ?? '')
    .split('|')
    .filter(Boolean)
    .map((entry) => entry.split(':').map((part) => Number.parseInt(part, 10) || 0) as unknown as Effect);
/** 0 for one that the row doesn't have. */
const effectIn = (row: Row | undefined, wanted: number): number => effectsIn(row).find(([kind]) => kind === wanted)?.[1] ?? 0;

// ---- what houses produce

/** Who produces something: what it is, and which effects tell how much the store holds and how fast it fills. */
const stores: Readonly<Record<number, readonly [thing: number, capacity: number, rate: number]>> = {
  [proto.FAIRYLAND_MONEY_BUILDING]: [
    proto.ITEMID_MONEY,
    proto.FAIRYLAND_BUILDING_MONEY_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_MONEY_DAY_UPPER_LIMIT,
  ],
  [proto.FAIRYLAND_JADE_BUILDING]: [
    proto.ITEMID_SHELL_MONEY,
    proto.FAIRYLAND_BUILDING_JADE_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_JADE_DAY_UPPER_LIMIT,
  ],
  [proto.FAIRYLAND_PK_TIMES_PRODUCE_BUILDING]: [
    proto.ITEMID_MAGIC_HERB,
    proto.FAIRYLAND_BUILDING_MAGIC_HERB_CAPACITY_UPPER_LIMIT,
    proto.FAIRYLAND_BUILDING_MAGIC_HERB_MIN_UPPER_LIMIT,
  ],
};

export interface Store {
  readonly thing: number;
  readonly capacity: number;
  readonly rate: number;
  readonly isOfHerbs: boolean;
}
/** Undefined for a house that produces nothing, and for a level that no table knows. */
export function storeOf({ ibuildingtype: type, icurrlevel }: House): Store | undefined {
  const row = stores[type] && getFairyLandCf(type, icurrlevel);
  if (!row) return undefined;
  const [thing, capacity, rate] = stores[type];
  const isOfHerbs = type === proto.FAIRYLAND_PK_TIMES_PRODUCE_BUILDING;
  return { thing, capacity: effectIn(row, capacity), rate: effectIn(row, rate), isOfHerbs };
}

/** What the first mill adds to coins and jade, in parts of ten thousand. */
export function millBonus(type: number): number {
  if (type !== proto.FAIRYLAND_MONEY_BUILDING && type !== proto.FAIRYLAND_JADE_BUILDING) return 0;
  const level = houses().find(({ ibuildingtype }) => ibuildingtype === proto.FAIRYLAND_PRODUCE_BUILDING)?.icurrlevel;
  const row = level ? getFairyLandCf(proto.FAIRYLAND_PRODUCE_BUILDING, level) : undefined;
  return effectIn(row, proto.FAIRYLAND_BUILDING_PRODUCE_ADD_UPPER_LIMIT);
}

/** What has been produced by now, as far as there is room. Herbs grow one by one, each in so many minutes. */
export function producedIn(house: House, { capacity, rate, isOfHerbs }: Store, withStored = !isOfHerbs): number {
  const now = getServerTime() + 1;
  const time = now - (house.iidletime || now);
  const grown = isOfHerbs
    ? rate && time / (MINUTE * rate)
    : ((rate * (1 + millBonus(house.ibuildingtype) / TEN_THOUSANDTHS)) / DAY) * Math.max(0, time);
  return Math.min(Math.trunc((withStored ? house.icurawardval : 0) + grown), capacity);
}
/** How much of a thing lies in the stores and only wants to be taken. */
export const readyOnIsles = (item: number): number =>
  houses().reduce((sum, house) => {
    const store = storeOf(house);
    return store?.thing === item ? sum + producedIn(house, store) : sum;
  }, 0);
/** A bed in which no herbs grow never counts as full. */
export const isStoreFull = (house: House, store: Store): boolean =>
  (!store.isOfHerbs || store.rate > 0) && producedIn(house, store) >= store.capacity;

// ---- building

/** Jade for which the workmen are done at once. */
export function hurryPrice({ ilastupgradetime }: House): number {
  const minutes = Math.ceil((ilastupgradetime - getServerTime()) / MINUTE);
  const price = minutes * getCommConfInt(proto.COMMCONF_FAIRYLAND_BUILD_ACCERLATE_COST);
  return Math.max(1, Math.trunc(price / TEN_THOUSANDTHS) || 0);
}

/** The level that the main house needs for this one's next, 0 when it has it. */
export function missingMainLevel({ icurrlevel }: House): number {
  for (let level = 1; ; level++) {
    const row = getFairyLandCf(proto.FAIRYLAND_MAINCITY_BUILDING, level);
    if (!row) return 0;
    if (effectIn(row, proto.FAIRYLAND_BUILDING_LVL_UPPER_LIMIT) <= icurrlevel) continue;
    return level > (houseAt(MAIN)?.icurrlevel ?? 0) ? level : 0;
  }
}
/** The sum of levels that the main house's next one asks of all others, 0 when they have it. */
export function missingSum(next: Row): number {
  const needed = effectIn(next, proto.FAIRYLAND_BUILDING_NEED_OTHER_ALL_LVL_LIMIT);
  const sum = houses().reduce((all, { ibuildingpos, icurrlevel }) => all + (ibuildingpos === MAIN ? 0 : icurrlevel), 0);
  return sum < needed ? needed : 0;
}

// ---- effects in words

const LEVEL = 0;
const [ATTACK, MILL, HERB_MINUTES] = [8, proto.FAIRYLAND_BUILDING_PRODUCE_ADD_UPPER_LIMIT, 12];
const named: Readonly<Record<number, string>> = { [LEVEL]: 'sortlevel', 8: 'attack', 9: 'alldef', 10: 'hp' };
/** Effects with a name of their own in the texts; all others use the name of number 7, the limit of herbs. */
const numbered = [1, 2, 3, 4, 5, 6, 7, 11, 12, 14];
const PATROLS = 18;

/** A preview of what isn't built yet puts a plus before shares. */
export const effectName = (kind: number, isPreview = false): string => {
  const isNumbered = numbered.includes(kind) || (kind === PATROLS && !isPreview);
  return getTips(named[kind] ?? `fairylandupperlimitname${isNumbered ? kind : 7}`);
};
export function effectText(kind: number, value: number, isPreview = false): string {
  if (kind >= ATTACK && kind <= MILL) return `${isPreview ? '+' : ''}${value / 100}%`;
  if (kind === HERB_MINUTES) return `+1/${value}分`;
  const isNumber = kind <= 15 || (kind === PATROLS && !isPreview);
  return isNumber ? numbertoChange(value) : '';
}

/** What has been won comes up, one after the other. */
export const showGains = (awards: readonly proto.TCommAward[]): void => postEvent(userEvent.showCommAwardArray, awards);
