import { getComposeItemCF, getItemCF, getNumberValue } from '../data/configdata';
import { campHasRoomFor, getAllItems, getItemCount, mirror } from '../data/datamanager';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY, ITEMTYPE_GENERALCHIP, type TItemCF } from '../proto';

/** What is made of a thing, and what one of it takes. */
export interface Recipe {
  readonly product: number;
  readonly need: number;
  /** Coins or jade for each. */
  readonly price: number;
  readonly currency: number;
}

/** Enough of it is there, whatever else may lack. */
export const hasEnoughOf = (item: TItemCF): boolean => getItemCount(item.iitemid) >= (recipeOf(item)?.need ?? Infinity);
/** Enough of it and of coins is there, and whoever comes of it finds a place in the camp. */
export function canMakeOf(item: TItemCF): boolean {
  const recipe = recipeOf(item);
  if (!recipe || (item.shitemtype === ITEMTYPE_GENERALCHIP && !campHasRoomFor(1))) return false;
  return hasEnoughOf(item) && getItemCount(recipe.currency) >= recipe.price;
}
export const canMakeAnything = (): boolean =>
  Object.values(getAllItems() ?? {})
    .flatMap(({ mitem }) => Object.values(mitem))
    .some(({ iitemid }) => {
      const item = getItemCF(iitemid);
      return item !== null && canMakeOf(item);
    });

/** What an item can be made into, or null. Keepsakes without a recipe of their own are made into their general. */
export function recipeOf({ iitemid, shitemtype, icomposeid }: TItemCF): Recipe | null {
  if (shitemtype === ITEMTYPE_GENERALCHIP && !icomposeid) {
    const product = iitemid - mirror.petidinterval;
    const need = getNumberValue('petbase', product, 'chip_need');
    return need ? { product, need, price: 0, currency: ITEMID_MONEY } : null;
  }
  const goods = getComposeItemCF(icomposeid)?.vusegoods ?? [];
  const need = goods.findLast(({ iid }) => iid === iitemid)?.inums;
  const price = goods.findLast(({ iid }) => iid === ITEMID_SHELL_MONEY || iid === ITEMID_MONEY);
  return need ? { product: icomposeid, need, price: price?.inums ?? 0, currency: price?.iid ?? ITEMID_MONEY } : null;
}
