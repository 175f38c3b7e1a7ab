import { ADVANTAGE, beats } from './elements';

/** One of a team, as far as it matters who meets whom; without strength he is an empty place. */
export interface Contender {
  readonly element: number;
  readonly strength: number;
}
export type Order = readonly Contender[];

/** Who falls takes as much life with him as he was strong, and blows twice as strong fall on half the life. */
const worth = ({ strength }: Contender): number => strength ** 2;
const worthAgainst = (one: Contender, other: Contender): number =>
  worth(one) * (beats(one.element, other.element) ? 1 + ADVANTAGE : 1);

/** How a fight goes that luck doesn't decide: each duel's winner meets the next foe with what life he has left. */
export function relay(ours: Order, theirs: Order) {
  const met: (readonly [place: number, foe: number])[] = [];
  let [place, foe, life, foeLife] = [0, 0, 1, 1];
  while (place < ours.length && foe < theirs.length) {
    met.push([place, foe]);
    const [own, other] = [worthAgainst(ours[place], theirs[foe]), worthAgainst(theirs[foe], ours[place])];
    const left = life * own - foeLife * other;
    if (left > 0) {
      [life, foeLife] = [left / own, 1];
      foe++;
    } else {
      [life, foeLife] = [1, other ? -left / other : 0];
      place++;
    }
  }
  const rest = (side: Order, from: number, first: number) =>
    side.slice(from).reduce((sum, one, i) => sum + worth(one) * (i ? 1 : first), 0);
  return { met, left: rest(ours, place, life) - rest(theirs, foe, foeLife) };
}

/** What our side should have left of itself, from 1; below 0 that much more would have been needed. */
export const outlook = (ours: Order, theirs: Order): number =>
  relay(ours, theirs).left /
  Math.max(
    1,
    ours.reduce((sum, one) => sum + worth(one), 0),
  );

/** A better order is worth trying when it makes a difference and luck could do the rest. */
const [DIFFERENCE, WITHIN_LUCK] = [0.06, -0.35];

export interface Swap {
  /** By places from 0, the earlier one first. */
  readonly places: readonly [number, number];
  /** Whose element then beats the foe that he meets, by his place before, and that foe; null when it isn't that which helps. */
  readonly counter: readonly [place: number, foe: number] | null;
}
/** The two who should change places against these foes; null when the order isn't at fault. */
export function betterOrder(ours: Order, theirs: Order): Swap | null {
  let best: Swap | null = null;
  let most = Math.max(WITHIN_LUCK, outlook(ours, theirs) + DIFFERENCE);
  for (const a of ours.keys())
    for (let b = a + 1; b < ours.length; b++) {
      const line = ours.with(a, ours[b]).with(b, ours[a]);
      const left = outlook(line, theirs);
      if (left < most) continue;
      most = left;
      const hit = relay(line, theirs).met.find(
        ([place, foe]) => (place === a || place === b) && beats(line[place].element, theirs[foe].element),
      );
      best = { places: [a, b], counter: hit ? [hit[0] === a ? b : a, hit[1]] : null };
    }
  return best;
}
