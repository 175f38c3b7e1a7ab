import { getComposeItemCF, getItemCF, getNumberValue } from '../data/configdata';
import { getAllItems, mirror } from '../data/datamanager';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY, ITEMTYPE_GENERALCHIP, type TItemCF } from '../proto';

/** What is made of a thing, and what one of it takes. */
export interface Recipe {
  readonly product: number;
  readonly need: number;
  /** Coins or jade for each. */
  readonly price: number;
  readonly currency: number;
}

/** Whether there is enough of anything to make something of it. */
export const canMakeAnything = (): boolean =>
  Object.values(getAllItems() ?? {})
    .flatMap(({ mitem }) => Object.values(mitem))
    .some(({ iitemid, iitemcount }) => {
      const item = getItemCF(iitemid);
      const recipe = item && recipeOf(item);
      return Boolean(recipe) && iitemcount >= recipe!.need;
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
