/** Gives numbers from 0 up to, not including, 1. The same seed gives the same numbers. */
export type Random = () => number;

export function randomFrom(seed: number): Random {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

/** A seed from anything that names the thing: the same names, the same seed. */
export function seedOf(...names: readonly (string | number)[]): number {
  let hash = 2_166_136_261;
  for (const letter of names.join('/')) hash = Math.imul(hash ^ letter.codePointAt(0)!, 16_777_619);
  return hash >>> 0;
}

export const pick = <T>(from: readonly T[], random: Random): T => from[Math.floor(random() * from.length)]!;

/** One of the entries, each as likely as its weight says; undefined when nothing weighs anything. */
export function pickWeighted<T>(from: readonly T[], weight: (entry: T) => number, random: Random): T | undefined {
  let left = from.reduce((sum, entry) => sum + weight(entry), 0) * random();
  return from.find((entry) => weight(entry) > 0 && (left -= weight(entry)) < 0);
}
