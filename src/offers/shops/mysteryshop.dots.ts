/*
 * Puts a dot on shopbtn when the player's level reaches the configured one and the main mystery
 * shop has a free refresh left; a missing record counts as none.
 */
import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getProfileDb } from '../../data/datamanager';
import { COMMCONF_MYSTERY_SHOP_OPEN_LV, MYSTERY_SHOP_TYPE_MAIN } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** New goods can be had for nothing. */
export const checkMysteryShopRedPoint = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_MYSTERY_SHOP_OPEN_LV) &&
  (getProfileDb()?.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN]?.ifreerefreshnums ?? 0) > 0;

export const dots: DotRules = { shopbtn: behind('MysteryShopScene', checkMysteryShopRedPoint) };
