import {
  has,
  ITEMID_FLY_SHOP,
  ITEMID_HONOR,
  ITEMID_SCORE_CAVE_SPRING,
  ITEMID_SHELL_MONEY,
  ITEMID_SILK,
  ITEMID_SKY_SILK,
  ITEMID_TOURNAMENT_BRIDE_SCORE,
  ITEMTYPE_BEAUTY,
  ITEMTYPE_EQUIP,
  ITEMTYPE_EQUIPCHIP,
  ITEMTYPE_GENERAL,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_HEADFRAME,
  LOTTERY_FIRE_WANTED,
  LOTTERY_WATER_WANTED,
  LOTTERY_WOOD_WANTED,
  SHOP_PRICETYPE_BEAUTY_SKIN_ITEM,
  SHOP_PRICETYPE_BRIDE,
  SHOP_PRICETYPE_CAVE_SPRING,
  SHOP_PRICETYPE_FLYING_KITE,
  SHOP_PRICETYPE_HONOR,
  SHOP_PRICETYPE_SHELL,
  SHOP_PRICETYPE_SILK,
  SHOP_PRICETYPE_SKY_SILK,
  type TBuyLimitStatusDb,
  type TEquipmentDb,
  type TEquipmentStoreDb,
  type TItemCategory,
  type TItemCF,
  type TItemDb,
} from '../../proto';
import { getConfigStruct, getItemCF } from '../configdata';
import { ITEM_TYPE } from '../constants';
import { screens } from '../screens';
import { getLoginDataOut } from './records';
import { getServerTime } from './time';

type ById<T> = { [id: number]: T };

/** Everything that is counted, coins and jade included, by item type. */
export const getAllItems = (): ById<TItemCategory> | null => getLoginDataOut('mitemcategory');

export const getItemsByType = (type: number): ById<TItemDb> | null => getAllItems()?.[type]?.mitem ?? null;

/** The bag lists everything but what the configuration hides. */
export const isListed = (item: TItemCF): boolean => item.bdisplay || !has(item, 'bdisplay');

/** How many the player has. Equipment counts by pieces in store. */
export function getItemCount(id: number): number {
  const item = getConfigStruct('mitemcfMap', id);
  if (!item) return 0;
  if (item.shitemtype === ITEMTYPE_EQUIP) return countEquipment(id);
  return getItemsByType(item.shitemtype)?.[id]?.iitemcount ?? 0;
}

/** The long form of an id asks for a star and a class: equipment × 1000 + star × 100 + class. */
function countEquipment(id: number): number {
  const long = id > 1_000_000;
  const equipment = long ? Math.floor(id / 1000) : id;
  const star = long ? Math.floor(id / 100) % 10 : 0;
  const grade = long ? id % 100 : 0;
  const stores: { [position: string]: TEquipmentStoreDb } | null = getLoginDataOut('mequipstore');
  let count = 0;
  for (const position in stores) {
    const pieces: { [number: string]: TEquipmentDb } = stores[position].mequipstoredb;
    for (const number in pieces) {
      const piece = pieces[number];
      if (piece.iequipmentid === equipment && piece.istarlvl >= star && piece.iclasslvl >= grade) count++;
    }
  }
  return count;
}

export function setItemCount(id: number, count: number): void {
  const item = getConfigStruct('mitemcfMap', id);
  const items = getAllItems();
  if (!item || !items) return;
  items[item.shitemtype] ??= { $typeName: 'Google.SORP.TItemCategory', mitem: {} };
  const category = items[item.shitemtype].mitem;
  category[id] ??= { $typeName: 'Google.SORP.TItemDb', iitemid: id, iitemcount: 0, iovertm: 0, igettm: 0 };
  if (!category[id].iitemcount) category[id].igettm = getServerTime();
  category[id].iitemcount = count;
}

/** Whether something is lacking; then a panel tells the player where to get it. */
export function showItemIsEnoughPanel(needed: number, id: number, owned: number = getItemCount(id)): boolean {
  if (owned >= needed) return false;
  screens.showItemNotEnough(id);
  return true;
}

/** First id, the id after the last, and what they name. */
const idKinds: readonly (readonly [number, number, number])[] = [
  [20001, 30000, ITEMTYPE_GENERAL],
  [30001, 40000, ITEMTYPE_BEAUTY],
  [40001, 50000, ITEMTYPE_EQUIP],
  [60001, 70000, ITEMTYPE_EQUIPCHIP],
  [70001, 80000, ITEMTYPE_HEADFRAME],
  [80001, 90000, ITEMTYPE_GENERALCHIP],
  [2_000_100, 3_000_000, ITEMTYPE_GENERAL],
  [40_001_000, 50_000_000, ITEMTYPE_EQUIP],
  [60_001_000, 70_000_000, ITEMTYPE_EQUIPCHIP],
  [8_000_100, 9_000_000, ITEMTYPE_GENERALCHIP],
];

/** What kind of thing an id names, whether or not such a thing exists. */
export function getItemIDType(id: number): number {
  for (const [from, below, kind] of idKinds) if (id >= from && id < below) return kind;
  return ITEM_TYPE.UNDEFINED;
}
/** What the server calls a thing of this kind: whatever is newer than the tables has no other name. */
export const newName = (id: number, kind: number): string =>
  getItemIDType(id) === kind ? (getConfigStruct('mitemcfMap', id)?.sitemname ?? '') : '';

// Shops

const skinCurrencies: ById<number> = { [SHOP_PRICETYPE_SILK]: ITEMID_SILK, [SHOP_PRICETYPE_SKY_SILK]: ITEMID_SKY_SILK };

/** The currency of the skin shop. */
export const getSaleItemCFByPriceType = (priceType: number, itemId: number): TItemCF | null =>
  getItemCF(Number(priceType) === SHOP_PRICETYPE_BEAUTY_SKIN_ITEM ? itemId : (skinCurrencies[priceType] ?? ITEMID_SHELL_MONEY));

const shopCurrencies: ById<number> = {
  [SHOP_PRICETYPE_SHELL]: ITEMID_SHELL_MONEY,
  [SHOP_PRICETYPE_BRIDE]: ITEMID_TOURNAMENT_BRIDE_SCORE,
  [SHOP_PRICETYPE_HONOR]: ITEMID_HONOR,
  [SHOP_PRICETYPE_FLYING_KITE]: ITEMID_FLY_SHOP,
  [SHOP_PRICETYPE_CAVE_SPRING]: ITEMID_SCORE_CAVE_SPRING,
};
/** What the player can spend in the shop of this price type; 0 for shops whose money isn't a score. */
export const getScoreByPriceType = (priceType: number): number => getItemCount(shopCurrencies[priceType] ?? 0);

/** What has been bought of a sale in its current period; null for nothing yet. */
export const getBuyLimitStatusDB = (saleId: number): TBuyLimitStatusDb | null =>
  getLoginDataOut('mbuylimitstatusdb')?.[saleId] ?? null;

/** One of the divinations by element has been chosen. */
export const isRightLotteyType = (type: number): boolean =>
  type === LOTTERY_WATER_WANTED || type === LOTTERY_FIRE_WANTED || type === LOTTERY_WOOD_WANTED;
