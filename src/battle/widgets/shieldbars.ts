import type { progressbar } from '../../shell/widgets/progressbar';

/** Of the whole life: a smaller loss counts as none. */
const SCRATCH = 0.05;
const RIM = 3;

/** The shield fills what life has lost; what is left of it lies over the life from its beginning. */
export function showShield(
  bars: readonly progressbar[],
  start: number,
  maxHp: number,
  shield: number,
  animate: boolean,
  hp: number,
) {
  const [first, second] = bars;
  for (const bar of bars) bar.node.active = shield > 0;
  const missing = maxHp - hp;
  const isHurt = missing > SCRATCH * maxHp;
  const filled = isHurt ? Math.min(shield, missing) : shield;
  first.setMaxAndCurrent(maxHp, filled, animate);
  second.setMaxAndCurrent(maxHp, shield - filled, animate && shield > filled);
  first.node.x = isHurt ? (hp / maxHp) * first.node.width + start + RIM : start;
}
