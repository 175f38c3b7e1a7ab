import { splitQuality } from '../../common/itemids';
import { getItemCF, getNumberValue } from '../../data/configdata';
import { calculGeneralchipData, mirror } from '../../data/datamanager';
import { ITEMTYPE_GENERAL, ITEMTYPE_GENERALCHIP, type TLotteryPoolCF } from '../../proto';

/** A prize of a pool, and its chance in percent. */
export interface Prize {
  readonly id: number;
  readonly num: number;
  /** The quality under which the prize is listed; null for items. */
  readonly qualityLv: number | null;
  readonly odds: number;
  readonly isort: number;
}

/** Subtype of keepsakes that can be used for any general. */
const ANYBODY = 1;

/** The quality under which a prize is listed; undefined for one that nobody knows. */
function qualityOf(whole: number): number | null | undefined {
  const { id, quality } = splitQuality(whole);
  const item = getItemCF(id);
  if (!item) return undefined;
  if (quality) return quality;
  const isChip = item.shitemtype === ITEMTYPE_GENERALCHIP;
  if (isChip && item.shsubitemtype === ANYBODY) {
    const material = calculGeneralchipData(item.sasseturl);
    return material && 3 + material.colorNo;
  }
  if (isChip) return getNumberValue('petbase', id - mirror.petidinterval, 'quality') || null;
  return item.shitemtype === ITEMTYPE_GENERAL ? item.shquality : null;
}

/** The prizes of a pool by quality, in the pool's order of qualities. */
export function makeOddsMap(pool: readonly TLotteryPoolCF[]): Map<number | null, Prize[]> {
  const all = pool.reduce((sum, { icalcrate }) => sum + icalcrate, 0);
  const groups = new Map<number | null, Prize[]>();
  for (const { iid: id, inums: num, icalcrate, isortright: isort } of pool) {
    const qualityLv = qualityOf(id);
    if (qualityLv === undefined) continue;
    const prize = { id, num, qualityLv, isort, odds: all ? (100 * icalcrate) / all : 0 };
    groups.set(qualityLv, [...(groups.get(qualityLv) ?? []), prize]);
  }
  return groups;
}

export const percent = (odds: number): string => `${odds.toFixed(2)}%`;
