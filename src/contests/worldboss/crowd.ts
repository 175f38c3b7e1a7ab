const BLOCK = 600;

/** How many of a zone have left the stage so far: more as the shadow's life runs out, and by zone a few more or fewer. */
export function fallenPeople(secondsLeft: number, zone: number): number {
  const blocks = Math.ceil(Math.max(0, secondsLeft) / BLOCK);
  return Math.ceil(10 + 10_000 / (blocks + 10)) + Math.ceil(100 * (Math.sin(zone) + 1));
}
