const PATIENCE = 10_000;

/** Milliseconds that something takes at its best. The machine has other things to do as well: tried until `enough` is reached. */
export async function quickest(enough: number, run: () => unknown): Promise<number> {
  let best = Number.POSITIVE_INFINITY;
  for (const start = performance.now(); best >= enough && performance.now() - start < PATIENCE; ) {
    const began = performance.now();
    await run();
    best = Math.min(best, performance.now() - began);
  }
  return best;
}
