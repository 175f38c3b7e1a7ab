import { ADVANTAGE, beats } from './elements';

/** One of a team, as far as it matters who meets whom; without strength he is an empty place. */
export interface Contender {
  readonly element: number;
  readonly strength: number;
}
export type Order = readonly Contender[];

/** Life counts a fifth in somebody's power, and half in a fight: who hits hard and falls at once isn't worth his power. */
export const contender = (element: number, power: number, life: number): Contender => ({
  element,
  strength: Math.sqrt(Math.max(0, power - life / 5) * life),
});

/** Who falls takes as much life with him as he was strong, and blows twice as strong fall on half the life. */
const worth = ({ strength }: Contender): number => strength ** 2;
const worthAgainst = (one: Contender, other: Contender): number =>
  worth(one) * (beats(one.element, other.element) ? 1 + ADVANTAGE : 1);

/**
 * How a fight goes that luck doesn't decide, with foes who are so many times as strong: each duel's winner meets the next foe
 * with what life he has left.
 */
function relay(ours: Order, theirs: Order, times = 1) {
  const met: (readonly [place: number, foe: number])[] = [];
  let [place, foe, life, foeLife] = [0, 0, 1, 1];
  while (place < ours.length && foe < theirs.length) {
    met.push([place, foe]);
    const [own, other] = [worthAgainst(ours[place], theirs[foe]), times ** 2 * worthAgainst(theirs[foe], ours[place])];
    const left = life * own - foeLife * other;
    if (left > 0) {
      [life, foeLife] = [left / own, 1];
      foe++;
    } else {
      [life, foeLife] = [1, other ? -left / other : 0];
      place++;
    }
  }
  return { met, isWon: place < ours.length };
}

/** Who meets whom in a fight that needs everybody: both sides count as equally strong together. */
export function meetings(ours: Order, theirs: Order) {
  const all = (side: Order) => side.reduce((sum, one) => sum + worth(one), 0);
  // Of some foes only the elements are known.
  const foes = all(theirs) ? theirs : theirs.map(({ element }) => ({ element, strength: 1 }));
  return relay(ours, foes, Math.sqrt(all(ours) / all(foes))).met;
}

const [MOST, HALVINGS] = [4, 16];
/**
 * How many times as strong the foes could be until they win. It is what orders and steps of training are compared by: a fight
 * that is nearly lost asks something of everybody, an easy one only of the first.
 */
export function outlook(ours: Order, theirs: Order): number {
  let [won, lost] = [0, MOST];
  for (let i = 0; i < HALVINGS; i++) {
    const middle = (won + lost) / 2;
    if (relay(ours, theirs, middle).isWon) won = middle;
    else lost = middle;
  }
  return won;
}

/**
 * A better order is worth trying when it makes a difference and luck could do the rest. Skills aren't reckoned with: where
 * somebody heals or stuns, a smaller difference may turn out to be none, or a loss.
 */
const [DIFFERENCE, WITHIN_LUCK] = [0.08, 0.9];
/** By so much it has to be better than any exchange of two, before more people are moved. */
const CLEARLY = 0.02;

const ordersOf = (places: readonly number[]): number[][] =>
  places.length ? places.flatMap((first, i) => ordersOf(places.toSpliced(i, 1)).map((rest) => [first, ...rest])) : [[]];

export interface Rearrangement {
  /** By places from 0: where whoever should stand there stands now. */
  readonly from: readonly number[];
  /** Those whose people change, the earlier ones first. */
  readonly places: readonly number[];
  /** Of two who change places: whose element then beats the foe that he meets, by his place before, and that foe. */
  readonly counter: readonly [place: number, foe: number] | null;
}
/** How they should stand against these foes; null when the order isn't at fault. */
export function betterOrder(ours: Order, theirs: Order): Rearrangement | null {
  const taken = [...ours.keys()].filter((place) => ours[place].strength);
  let best: Rearrangement | null = null;
  let most = Math.max(WITHIN_LUCK, outlook(ours, theirs) + DIFFERENCE);
  if (most >= MOST) return null;
  for (const order of ordersOf(taken)) {
    const from = [...ours.keys()].map((place) => order[taken.indexOf(place)] ?? place);
    const places = taken.filter((place) => from[place] !== place);
    const line = from.map((place) => ours[place]);
    const effort = places.length > 2 ? CLEARLY : 0;
    if (!relay(line, theirs, most + effort).isWon) continue;
    most = outlook(line, theirs) - effort;
    const hit =
      places.length === 2 &&
      relay(line, theirs).met.find(([place, foe]) => places.includes(place) && beats(line[place].element, theirs[foe].element));
    best = { from, places, counter: hit ? [from[hit[0]], hit[1]] : null };
  }
  return best;
}
