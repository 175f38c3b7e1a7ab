/**
 * The arithmetic of training equipment: where the material leads, and what the step costs. The server goes by the same, so
 * what a player is shown is what he pays and gets. Steps stand in the order of their tables: the first begins at 0.
 */

export interface Step {
  /** Experience to the next level or class. */
  readonly exp: number;
  /** Coins for the whole step. */
  readonly money: number;
}
/** How far a piece has been trained: its level or class, and the experience toward the next. */
interface Standing {
  readonly at: number;
  readonly stored: number;
}
interface Reach {
  /** Level or class that is reached. */
  readonly to: number;
  /** What the material brings beyond that. */
  readonly left: number;
  /** The material would lead past the end of the table. */
  readonly full: boolean;
}

/** Walks on from where the piece stands, as far as the added experience carries it. */
export function reach(steps: readonly Step[], { at, stored }: Standing, added: number, most = steps.length - 1): Reach {
  let [to, left, done] = [at, added, stored];
  for (let step = steps[to]; step && left >= step.exp - done && to < steps.length - 1; step = steps[to]) {
    left -= step.exp - done;
    done = 0;
    to++;
  }
  const last = steps.length - 1;
  const full = last >= 0 && to >= last && at < last && left > 0;
  if (to <= most) return { to, left, full };
  // Levels beyond the cap are not reached, and all that was meant for them is left over.
  for (; to > Math.max(most, at); to--) left += steps[to - 1].exp - (to - 1 === at ? stored : 0);
  return { to, left, full };
}

/** Coins for levels: those that are gained whole, and a share of the one that is begun. */
export function levelPrice(steps: readonly Step[], { at }: Standing, { to, left }: Reach, most: number): number {
  const whole = steps.slice(at, to).reduce((sum, { money }) => sum + money, 0);
  const begun = to < most && left > 0 ? steps[to] : undefined;
  return whole + (begun?.exp ? Math.floor((left / begun.exp) * begun.money) : 0);
}

/** Coins for classes: each is paid by the experience that goes into it, and only the sum is rounded. */
export function classPrice(steps: readonly Step[], { at, stored }: Standing, { to, left }: Reach): number {
  const share = (step: Step | undefined, exp: number) => (step?.exp && exp > 0 ? (step.money / step.exp) * exp : 0);
  if (to === at) return Math.ceil(share(steps[at], left));
  const between = steps.slice(at + 1, to).reduce((sum, { money }) => sum + money, 0);
  return Math.ceil(share(steps[at], steps[at].exp - stored) + between + share(steps[to], left));
}

/** A piece that is hardened together with others: its own table, and how far its class lets it go. */
export interface Worn extends Standing {
  readonly steps: readonly Step[];
  readonly most: number;
}
/** Level after level, the lowest piece first, as far as the purse lasts: the level that each reaches, and what all of it takes. */
export function hardenAll(worn: readonly Worn[], purse: { books: number; coins: number }, perBook: number) {
  const to = worn.map(({ at }) => at);
  const spent = { books: 0, coins: 0 };
  const priceOf = (i: number) => {
    const { steps, at, stored } = worn[i];
    const { exp, money } = steps[to[i]];
    const missing = exp - (to[i] === at ? stored : 0);
    return { books: Math.max(0, Math.ceil(missing / perBook)), coins: money };
  };
  for (;;) {
    const open = [...worn.keys()].filter((i) => to[i] < worn[i].most).sort((a, b) => to[a] - to[b]);
    const next = open.find((i) => {
      const { books, coins } = priceOf(i);
      return spent.books + books <= purse.books && spent.coins + coins <= purse.coins;
    });
    if (next === undefined) return { to, ...spent };
    const { books, coins } = priceOf(next);
    spent.books += books;
    spent.coins += coins;
    to[next]++;
  }
}

/** Experience that a piece of this level has taken, and gives as material. */
export const experienceIn = (steps: readonly Step[], level: number, stored: number): number =>
  steps.slice(0, level).reduce((sum, { exp }) => sum + exp, stored);

/** How many pieces of the same star the chosen ones are worth, where `needed` of one star make one of the next. */
export function sameStars(stars: readonly number[], star: number, needed: number): number {
  // Counted in the smallest share, so that thirds and quarters add up.
  const share = (of: number) => (needed + 1) ** of;
  return stars.reduce((sum, each) => sum + share(each), 0) / share(star);
}

const MOST_STARS = 19;
/** Four lower pieces are merged into one of the next star first, and each merging is paid. */
const MERGED = 4;
/** Coins for a star: `prices` by star, the chosen pieces by theirs. */
export function starPrice(prices: readonly number[], stars: readonly number[], star: number): number {
  const counts = Array.from({ length: MOST_STARS + 2 }, (_, each) => stars.filter((chosen) => chosen === each).length);
  let sum = 0;
  for (let each = 0; each <= Math.min(star, MOST_STARS); each++) {
    const count = counts[each];
    if (!count) continue;
    const price = prices[each];
    if (count < (each === star ? MERGED - 1 : MERGED) || price === undefined) break;
    const merged = Math.ceil(count / MERGED);
    sum += merged * price;
    counts[each + 1] += merged;
  }
  return sum;
}
