import type { KpiActiveDb } from '../../../proto';

/** The first turn with a box that still waits to be collected; if there is none, the turn that runs now. */
export function pendingTurn({ iround, mscoreaward }: KpiActiveDb, boxes: number): number {
  for (let turn = 0; turn < iround; turn++)
    for (let key = turn * boxes + 1; key <= (turn + 1) * boxes; key++) {
      const award = mscoreaward[key];
      if (award && award.ialreadytimes <= turn && !award.igettimes && award.ibuffpktid > 0) return turn;
    }
  return iround;
}

/** How much of the bar is filled: each box has an equal share of it, however far apart they are. */
export function shareOf(damage: number, thresholds: readonly number[]): number {
  if (!thresholds.length) return 0;
  const next = thresholds.findIndex((threshold) => threshold > damage);
  if (next < 0) return 1;
  const from = thresholds[next - 1] ?? 0;
  return (next + (damage - from) / (thresholds[next] - from)) / thresholds.length;
}
