const PATIENCE = 20_000;

/**
 * Milliseconds of the processor that something takes at its best, whatever else the machine does meanwhile. Tried until
 * `enough` is reached.
 */
export async function quickest(enough: number, run: () => unknown): Promise<number> {
  let best = Number.POSITIVE_INFINITY;
  for (const start = performance.now(); best >= enough && performance.now() - start < PATIENCE; ) {
    const began = process.cpuUsage();
    await run();
    const { user, system } = process.cpuUsage(began);
    best = Math.min(best, (user + system) / 1000);
  }
  return best;
}
