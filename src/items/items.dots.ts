/*
 * Decides which buttons of the bag carry a dot. The rules are functions, so each call reads the
 * current items and profile anew; the bag's own button joins what its tabs report one by one.
 */
import { getComposeItemCF, getConfigStruct } from '../data/configdata';
import { campHasRoomFor, getAllItems, getProfileDb, getServerTime, isListed } from '../data/datamanager';
import { GENERAL_BLUE_LVL, ITEMTYPE_AURASHARD, ITEMTYPE_GENERALCHIP } from '../proto';
import type { DotRules } from '../shell/dots';
import { closedChests } from './chests';

/** Enough of something has come together; keepsakes of common people are no news, nor are any while the camp is full. */
function checkBagRedPoint(...types: number[]): boolean {
  // Asked once, as the answer is the same for every record.
  const isFull = !campHasRoomFor(1);
  const records = Object.values(getAllItems() ?? {}).flatMap(({ mitem }) => Object.values(mitem));
  return records.some(({ iitemid, iitemcount }) => {
    const item = getConfigStruct('mitemcfMap', iitemid);
    if (!item || !isListed(item) || !types.includes(item.shitemtype)) return false;
    if (item.shitemtype === ITEMTYPE_GENERALCHIP && (isFull || item.shquality <= GENERAL_BLUE_LVL)) return false;
    // Only the first material of the recipe counts. No recipe or an empty one gives undefined and
    // no dot, however many are held.
    const need = getComposeItemCF(item.icomposeid)?.vusegoods[0]?.inums;
    return need !== undefined && iitemcount >= need;
  });
}

/** The first purchase of the day costs nothing. */
function checkGoldFingerRedPoint(): boolean {
  const gifts = getProfileDb()?.stdotmorehanddb;
  // Without a record the end counts as 0, so the dot is lit; otherwise it needs a period that has
  // run out or a first gift not yet bought.
  return getServerTime() >= (gifts?.ilastdotmorehandtime ?? 0) || gifts?.mbuystatus[1] === undefined;
}

export const dots: DotRules = {
  bagbtn: () => checkBagRedPoint(ITEMTYPE_GENERALCHIP, ITEMTYPE_AURASHARD) || closedChests().length > 0,
  toggle_Equipment: () => checkBagRedPoint(ITEMTYPE_GENERALCHIP),
  toggle_Debris: () => checkBagRedPoint(ITEMTYPE_AURASHARD),
  toggle_Others: () => closedChests().length > 0,
  'itemlabel_1/btnAdd': checkGoldFingerRedPoint,
};
