/** A level and the experience in it. */
export interface Standing {
  readonly level: number;
  readonly exp: number;
}

/** Share of a level that is gained in a sixtieth of a second, and the most that one step may fill. */
const SPEED = 0.03;
const MOST = 1.03;

const isPast = (a: Standing, b: Standing): boolean => a.level > b.level || (a.level === b.level && a.exp >= b.exp);

/** The bar on its way from what the player had to what he has; it gives back `to` itself when it has arrived. */
export function step(from: Standing, to: Standing, seconds: number, needed: (level: number) => number): Standing {
  let { level, exp } = from;
  let need = needed(level);
  if (!need) return to;
  exp = Math.min(MOST, exp / need + SPEED * 60 * seconds) * need;
  while (exp > need) {
    exp -= need;
    level++;
    need = needed(level);
    if (!need) return to;
  }
  return isPast({ level, exp }, to) ? to : { level, exp };
}
