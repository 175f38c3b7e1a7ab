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

/** Ids of generals and their keepsakes may carry a quality in two more digits. */
export function splitId(id: number): [base: number, quality: number] {
  const whole = Math.floor(id / 100);
  const hasQuality = (whole > 80_000 && whole < 90_000) || (whole > 20_000 && whole < 30_000);
  return hasQuality ? [whole, id % 100] : [id, 0];
}

/** Subtype of keepsakes that can be used for any general. */
const ANYBODY = 1;

/** The quality under which a prize is listed; undefined for one that nobody knows. */
function qualityOf(id: number): number | null | undefined {
  const [base, quality] = splitId(id);
  const item = getItemCF(base);
  if (!item) return undefined;
  if (quality) return quality;
  const isChip = item.shitemtype === ITEMTYPE_GENERALCHIP;
  if (isChip && item.shsubitemtype === ANYBODY) {
    const material = calculGeneralchipData(item.sasseturl);
    return material && 3 + material.colorNo;
  }
  if (isChip) return getNumberValue('petbase', base - mirror.petidinterval, 'quality') || null;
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
