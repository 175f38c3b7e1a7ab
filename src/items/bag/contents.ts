import type { ItemEntry } from '../../common/item';
import { getConfigStruct } from '../../data/configdata';
import { SortMenuType } from '../../data/constants';
import { getAllEquipments, getAllItems, isListed } from '../../data/datamanager';
import {
  copy,
  ITEMSUBTYPE_MATERIAL,
  ITEMTYPE_AURABOOK,
  ITEMTYPE_AURASHARD,
  ITEMTYPE_BEAUTY_SKIN_CHIP,
  ITEMTYPE_EQUIP,
  ITEMTYPE_EQUIPCHIP,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_NORMAL,
  ITEMTYPE_PACKET,
  type TEquipmentDb,
  type TItemCF,
  type TItemDb,
} from '../../proto';
import type { Comparator, Order } from '../sortfunction';

/** A copy of one of the player's records: what the list adds to it stays with the list. */
export type BagEntry = (TItemDb | TEquipmentDb) & ItemEntry & { readonly itemCF: TItemCF };

type Test = (item: TItemCF) => boolean;
const is =
  (...types: number[]): Test =>
  ({ shitemtype }) =>
    types.includes(shitemtype);
const isEquipment = is(ITEMTYPE_EQUIP);
const isPacket = is(ITEMTYPE_PACKET);

export interface BagTab {
  readonly name: string;
  /** Key of its text. */
  readonly tip: string;
  readonly lists: Test;
  readonly order: `${Order}Dec`;
  /** SortMenuType */
  readonly menu: number;
  /** The tab's groups of items, in the order in which they are listed. */
  readonly groups: readonly Test[];
}

const everything: Test = () => true;
const elsewhere = is(ITEMTYPE_GENERALCHIP, ITEMTYPE_EQUIPCHIP, ITEMTYPE_AURASHARD);

export const bagTabs: readonly BagTab[] = [
  {
    name: 'toggle_All',
    tip: 'all_',
    lists: (item) => !elsewhere(item),
    order: 'gotTimeDec',
    menu: SortMenuType.AllSort,
    groups: [(item) => !isEquipment(item), isEquipment],
  },
  {
    name: 'toggle_Equipment',
    tip: 'chiptip_',
    lists: is(ITEMTYPE_GENERALCHIP),
    order: 'petCanComposeDec',
    menu: SortMenuType.DebrisSort,
    groups: [everything],
  },
  {
    name: 'toggle_Material',
    tip: 'material_',
    lists: ({ shitemtype, shsubitemtype }) => shitemtype === ITEMTYPE_NORMAL && shsubitemtype === ITEMSUBTYPE_MATERIAL,
    order: 'qualityDec',
    menu: SortMenuType.MaterialSort,
    groups: [everything],
  },
  {
    name: 'toggle_Debris',
    tip: 'debris_',
    lists: is(ITEMTYPE_EQUIPCHIP, ITEMTYPE_AURASHARD),
    order: 'qualityDec',
    menu: SortMenuType.DebrisSort,
    groups: [is(ITEMTYPE_EQUIPCHIP), is(ITEMTYPE_AURASHARD)],
  },
  {
    name: 'toggle_Others',
    tip: 'others_',
    lists: is(ITEMTYPE_PACKET, ITEMTYPE_AURABOOK, ITEMTYPE_BEAUTY_SKIN_CHIP),
    order: 'qualityDec',
    menu: SortMenuType.OthersSort,
    groups: [isPacket, (item) => !isPacket(item)],
  },
];
/** The bag opens with the keepsakes. */
export const FIRST_TAB = 1;
export const EVERYTHING = 0;

/** Everything of a tab that the player has. */
export function collect({ lists }: Pick<BagTab, 'lists'>, view: (item: TItemCF) => ItemEntry): BagEntry[] {
  const entries: BagEntry[] = [];
  const add = (record: TItemDb | TEquipmentDb, itemCF: TItemCF) =>
    entries.push(copy(record, { itemCF, ...view(itemCF) } as object) as BagEntry);
  for (const { mitem } of Object.values(getAllItems() ?? {}))
    for (const record of Object.values(mitem)) {
      const item = getConfigStruct('mitemcfMap', record.iitemid);
      if (record.iitemcount > 0 && item && isListed(item) && lists(item)) add(record, item);
    }
  for (const [pos, { mequipstoredb }] of Object.entries(getAllEquipments() ?? {}))
    for (const piece of Object.values(mequipstoredb)) {
      const item = getConfigStruct('mitemcfMap', piece.iequipmentid);
      // Cells and orders want to know where a piece is worn.
      if (item && lists(item)) add(piece, copy(item, { pos } as object));
    }
  return entries;
}

/** Each kind of a tab ordered by itself. */
export const arrange = (entries: readonly BagEntry[], { groups }: BagTab, order: Comparator): BagEntry[] =>
  groups.flatMap((belongs) => entries.filter(({ itemCF }) => belongs(itemCF)).sort(order));

/** Identifies an entry when the list is built anew: equipment by its own number, other items by their id. */
export const keyOf = (entry: BagEntry): number => ('iuniqid' in entry ? entry.iuniqid : entry.iitemid);
export const pieceOf = (entry: BagEntry): TEquipmentDb | null => ('iuniqid' in entry ? entry : null);
