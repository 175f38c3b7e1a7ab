import { getEquipmentCF } from '../data/configdata';
import { mirror } from '../data/datamanager';
import { ITEMTYPE_PACKET, type TEquipmentDb, type TGeneralDb, type TItemCF, type TItemDb } from '../proto';
import { recipeOf } from './recipes';

/** A thing, a piece of equipment or a general, with its configuration where the list has added it. */
export type Sortable = Partial<
  Pick<TItemDb, 'iitemcount' | 'igettm'> &
    Pick<TEquipmentDb, 'iequipmentid' | 'iclasslvl' | 'istarlvl' | 'ilvl' | 'igettime' | 'igeneralinsid' | 'isellprice'> &
    Pick<TGeneralDb, 'shclasslvl' | 'iscore'>
> & { readonly itemCF?: object | null };
/** Below 0 when `a` comes first. */
export type Comparator = (a: Sortable, b: Sortable) => number;

/** Rows of tables hold texts, the server's configuration numbers. */
const column = (entry: Sortable, name: keyof TItemCF | 'pos' | 'quality'): number =>
  Number((entry.itemCF as Record<string, unknown> | null | undefined)?.[name]) || 0;
const positionOf = (entry: Sortable): number =>
  column(entry, 'pos') || (entry.iequipmentid ? Number(getEquipmentCF(entry.iequipmentid)?.pos) || 0 : 0);

const by =
  (key: (entry: Sortable) => number | undefined): Comparator =>
  (a, b) =>
    (key(a) ?? 0) - (key(b) ?? 0);
/** The first that tells the two apart decides. */
const chain =
  (...orders: Comparator[]): Comparator =>
  (a, b) => {
    for (const order of orders) {
      const difference = order(a, b);
      if (difference) return difference;
    }
    return 0;
  };

/** Free pieces, then those of others, then those of the general for whom the list is shown. */
const worn: Comparator = (a, b) => {
  const [ofA, ofB, target] = [a.igeneralinsid ?? 0, b.igeneralinsid ?? 0, mirror.GB_SORT_TARGET_PET_ID];
  if (target) {
    if (ofA === ofB) return 0;
    if (ofA === target) return 1;
    if (ofB === target) return -1;
  }
  return ofA && ofB ? 0 : ofA - ofB;
};
const classOf = by((entry) => entry.iclasslvl);
const starOf = by((entry) => entry.istarlvl);
const levelOf = by((entry) => entry.ilvl);
const place: Comparator = (a, b) => {
  const [ofA, ofB] = [positionOf(a), positionOf(b)];
  return ofA && ofB ? ofA - ofB : 0;
};
const kind = by((entry) => entry.iequipmentid);

const sortLvl = by((entry) => column(entry, 'shsortlvl'));
const quality = by((entry) => column(entry, 'shquality') || column(entry, 'quality'));
const itemType = chain(
  by((entry) => column(entry, 'shitemtype')),
  by((entry) => column(entry, 'shsubitemtype')),
);
const positionChain = chain(worn, place, classOf, starOf, levelOf, kind);
const timeChain = chain(
  worn,
  by((entry) => entry.igettime),
  classOf,
  starOf,
  levelOf,
  place,
  kind,
);
const isPacket = by((entry) => Number(column(entry, 'shitemtype') === ITEMTYPE_PACKET));
const canCompose = by((entry) => {
  const need = recipeOf(entry.itemCF as TItemCF)?.need ?? 0;
  return Number(need <= (entry.iitemcount ?? 0));
});

const ascending = {
  sortLvl,
  type: (a, b) => (positionOf(a) && positionOf(b) ? positionChain : itemType)(a, b),
  price: by((entry) => entry.isellprice ?? column(entry, 'isellunitprice')),
  amount: by((entry) => entry.iitemcount),
  quality: chain(quality, sortLvl),
  /** Packets stand apart, whenever they came. */
  gotTime: (a, b) => {
    const apart = isPacket(a, b);
    if (apart) return apart;
    if (a.igettm !== undefined && b.igettm !== undefined) return a.igettm - b.igettm;
    return a.igettime !== undefined && b.igettime !== undefined ? timeChain(a, b) : 0;
  },
  /** Keepsakes that are enough for somebody. */
  petCanCompose: chain(canCompose, quality),
  petToken: quality,
  classLevel: chain(worn, classOf, starOf, levelOf, place, kind),
  starLevel: chain(worn, starOf, classOf, levelOf, place, kind),
  level: chain(worn, levelOf, classOf, starOf, place, kind),
  generalDefaultSort: chain(
    by((entry) => entry.shclasslvl),
    quality,
    by((entry) => entry.iscore),
  ),
} satisfies Record<string, Comparator>;

export type Order = keyof typeof ascending;

/** Orders of all lists of things, rising (`priceInc`) and falling (`priceDec`); of equal entries each keeps its place. */
export const sortfunction = Object.fromEntries(
  Object.entries<Comparator>(ascending).flatMap(([name, order]) => [
    [`${name}Inc`, order],
    [`${name}Dec`, (a: Sortable, b: Sortable) => order(b, a)],
  ]),
) as Record<`${Order}${'Inc' | 'Dec'}`, Comparator>;
