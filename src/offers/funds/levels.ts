import { getProfileDb } from '../../data/datamanager';
import type { TLevelFundDetail } from '../../proto';

/** A level that the fund pays for; `index` is the server's name for it. */
export interface LevelTarget {
  readonly index: number;
  readonly detail: TLevelFundDetail;
  readonly onClaim?: () => void;
}

export const getLevelFund = () => getProfileDb()?.stchargedb?.stlevelfundactivedb;

/** Its levels, the lowest first. */
export const levelTargets = (onClaim?: () => void): LevelTarget[] =>
  Object.entries(getLevelFund()?.mstatus ?? {})
    .map(([index, detail]) => ({ index: Number(index), detail, onClaim }))
    .sort((a, b) => a.index - b.index);
