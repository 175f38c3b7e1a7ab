/** The way around the ruined city, in units of its map, and where its chests stand. */

type Place = readonly [x: number, y: number];

export const route: readonly Place[] = [
  ...([
    [-70, 167],
    [-74, 147],
    [-56, 135],
    [-30, 128],
    [-10, 118],
    [6, 102],
    [8, 81],
    [0, 60],
    [-13, 50],
    [-44, 42],
  ] as const),
  ...([
    [-60, 41],
    [-75, 41],
    [-95, 43],
    [-114, 40],
    [-132, 35],
    [-150, 20],
    [-156, 4],
    [-149, -17],
    [-135, -30],
    [-117, -40],
  ] as const),
  ...([
    [-97, -41],
    [-65, -40],
    [-36, -31],
    [-22, -19],
    [-6, 18],
    [8, 31],
    [24, 38],
    [45, 37],
    [85, 9],
    [95, -26],
  ] as const),
  ...([
    [88, -44],
    [78, -55],
    [45, -71],
    [25, -100],
    [20, -120],
    [29, -142],
    [64, -155],
    [123, -156],
    [151, -149],
    [178, -124],
  ] as const),
  ...([
    [201, -93],
    [243, -72],
  ] as const),
];

export const chests: readonly Place[] = [
  [-32, 90],
  [-180, -6],
  [111, 32],
  [-16, -105],
  [265, -72],
];

/** The points at which the ways to the chests end. */
const ENDS = [5, 16, 28, 33, 41];

const lengthOf = (i: number): number => Math.hypot(route[i + 1][0] - route[i][0], route[i + 1][1] - route[i][1]);
const sections = ENDS.map((end, k) => {
  const from = ENDS[k - 1] ?? 0;
  return Array.from({ length: end - from }, (_, i) => lengthOf(from + i)).reduce((sum, length) => sum + length, 0);
});

/** How far along the way a score has come; each chest stands where its threshold is reached. */
export function wayOf(score: number, thresholds: readonly number[]): number {
  let [left, way] = [score, 0];
  for (const [k, length] of sections.entries()) {
    const span = thresholds[k] === undefined ? 0 : thresholds[k] - (thresholds[k - 1] ?? 0);
    if (thresholds[k] === undefined) continue;
    if (left < span) return span > 0 ? way + (length * left) / span : way;
    left -= span;
    way += length;
  }
  return way;
}

/** The straight moves that cover so much of the way: where each ends, and how long it is. */
export function movesAlong(way: number): { x: number; y: number; length: number }[] {
  const moves: { x: number; y: number; length: number }[] = [];
  for (let i = 0, left = way; left > 0 && i + 1 < route.length; i++) {
    const [[x, y], [nextX, nextY]] = [route[i], route[i + 1]];
    const whole = lengthOf(i);
    const length = Math.min(whole, left);
    moves.push({ x: x + ((nextX - x) * length) / whole, y: y + ((nextY - y) * length) / whole, length });
    left -= length;
  }
  return moves;
}
