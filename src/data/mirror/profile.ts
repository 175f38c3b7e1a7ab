import {
  FAIRYLAND_BUILDING_MAGIC_HERB_UPPER_LIMIT,
  FAIRYLAND_MAINCITY_BUILDING,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
} from '../../proto';
import { getFairyLandCf, getSpecialStringMap, getTips, getVipPrivilegeCF } from '../configdata';
import { getItemCount } from './items';
import { getProfileDb } from './records';

export const getCurrentLv = (): number => getProfileDb()?.shlvl ?? 0;

/** What stands before a level number; `short` for narrow places. */
export const getLvString = (short = false): string => (short ? getTips('lvtips', '') : getTips('level'));

/** Jade owned. */
export const getGoldNum = (): number => getItemCount(ITEMID_SHELL_MONEY);
/** Coins owned. */
export const getMoneyNum = (): number => getItemCount(ITEMID_MONEY);

// The server tells these three; screens that show a countdown count on between its words.

export const getCurrentVit = (): number => getProfileDb()?.ivit ?? 0;
export const getLimitUpVit = (): number => getProfileDb()?.iupvit ?? 0;
export const getCurrentEnergy = (): number => getProfileDb()?.ienergy ?? 0;
export const getMagicHerb = (): number => getProfileDb()?.stfairylanddb?.iimagicherb ?? 0;

/** What the main building of the fairyland can hold at its level. */
export function getLimitUpMagicHerb(): number {
  const level = getProfileDb()?.stfairylanddb?.imainlv ?? 0;
  const effects = getFairyLandCf(FAIRYLAND_MAINCITY_BUILDING, level)?.can_type_val;
  return Number.parseInt(getSpecialStringMap(effects)[FAIRYLAND_BUILDING_MAGIC_HERB_UPPER_LIMIT], 10) || 0;
}

// VIP

export const getVip = (): number => getProfileDb()?.stvipdb?.iviplvl ?? 0;

/** What a VIP level grants in a category; 0 for nothing. */
export const getVipExtraNum = (category: number, vip = getVip()): number => getVipPrivilegeCF()?.[vip]?.mprivilege[category] ?? 0;

export const isGotVipPrivilege = (category: number): boolean => getVipExtraNum(category) !== 0;

/** The first VIP level that grants something in the category; 0 when none does. */
export const getGotPrivilegeLimitVIPLv = (category: number): number =>
  Math.max(0, getVipPrivilegeCF()?.findIndex((row) => (row.mprivilege[category] ?? 0) !== 0) ?? 0);

/** Whether the privilege mail has brought this privilege. */
export const getHavePrivilege = (category: number): boolean =>
  category in (getProfileDb()?.stchargedb?.stprivilegemaildb?.mprivilege ?? {});
