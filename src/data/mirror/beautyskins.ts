import { SHOP_TYPE_BEAUTY_SKIN } from '../../proto';
import { getAllSaleItemCF, getBeautySkinCfg, getConfigStruct } from '../configdata';
import { isActiveCFinPutOnZone, isRunning } from './activitywindows';
import { getLoginDataOut, getProfileDb } from './records';
import { sessionState } from './session';
import { getServerTime } from './time';

/** Costumes of the beauties. A skin's id is 100 × beauty + number; number 0 is her own look. */

type Id = number | string;

export const isSkinOwn = (skin: Id): boolean => Number(skin) in (getLoginDataOut('mbeautyskin') ?? {});

/** Name of the skin within her figure; undefined when she has no such skin. */
export const getBeautySkinAnimName = (beauty: number, skin: Id): string | undefined =>
  getBeautySkinCfg(beauty, Number(skin))?.skin_url;

/** Name of the card's picture. The number is joined to the beauty's, so that it can have two digits. */
export const getBeautySkinSpriteFrameName = (beauty: number, skin: string): string => `${10 * beauty}${skin}`;

/** Whether the skin shop sells it now. */
export function isSkinIsInShop(skin: Id): boolean {
  const now = getServerTime();
  const sales = getAllSaleItemCF();
  for (const id in sales) {
    const sale = sales[Number(id)];
    if (sale.ishoptype !== SHOP_TYPE_BEAUTY_SKIN || sale.iitemid !== Number(skin)) continue;
    const begun = sale.isalebegintime === 0 || sale.isalebegintime < now;
    const over = sale.isaleendtime !== 0 && sale.isaleendtime <= now;
    if (begun && !over) return true;
  }
  return false;
}

// The sale of a single skin, with a panel of its own

interface SkinOnSale {
  skinid: number;
  /** Skip id of the panel that sells it. */
  panelid: number;
}

const SALE_PANEL = 518;
// Kept, so that the shop's shelves don't change when the sale ends.
const found = sessionState(() => ({ sale: null as SkinOnSale[] | null }));

const getActivity = () => getProfileDb()?.stchargedb?.stbeautyskinactivedb;
const getSale = () => getConfigStruct('mBeautySkinActiveCF', getActivity()?.iactiveid);

function getInActivityBeautySkinIDs(): readonly SkinOnSale[] {
  if (found.sale) return found.sale;
  const sale = getSale();
  const skin = sale && isRunning(sale) ? sale.vgift[0]?.ibeautyskinid : undefined;
  if (skin === undefined) return [];
  found.sale = [{ skinid: skin, panelid: SALE_PANEL }];
  return found.sale;
}

export const getSkinActive = (skin: Id): number | undefined =>
  getInActivityBeautySkinIDs().find(({ skinid }) => skinid === Number(skin))?.panelid;

export const isSkinInActivity = (skin: Id): boolean => getSkinActive(skin) !== undefined;

/** Whether the sale runs for this player. */
export function isSkinActiveOnline(): boolean {
  const sale = getSale();
  return getActivity()?.ifinishtime === 0 && sale !== null && isActiveCFinPutOnZone(sale) && isRunning(sale);
}
