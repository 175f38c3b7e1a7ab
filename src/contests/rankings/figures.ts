/** Ids of generals and beauties, without their costumes. */
const [FIRST, LAST] = [20_000, 40_000];
const SOMEBODY = 20_003;

const isPerson = (id: number): boolean => id > FIRST && id < LAST;

/** Who somebody is whose picture may wear a costume, which adds a digit; whoever can't be found is played by somebody. */
export function baseIdOf(visual: number): number {
  if (isPerson(visual)) return visual;
  const base = Math.floor(visual / 10);
  return isPerson(base) ? base : SOMEBODY;
}
