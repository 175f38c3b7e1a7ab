/** A land is one screen: 1280 × 720, y from its top. */
export const LAND = { width: 1280, height: 720 };
type Point = readonly [x: number, y: number];

const FROM_RIGHT: readonly Point[] = [
  [1140, 530],
  [1028, 566],
  [902, 550],
  [776, 568],
  [644, 542],
  [510, 564],
  [384, 528],
  [340, 460],
  [444, 404],
  [570, 392],
  [692, 366],
  [752, 338],
];
const FROM_LEFT: readonly Point[] = [
  [80, 452],
  [188, 490],
  [302, 520],
  [426, 556],
  [560, 572],
  [700, 560],
  [836, 572],
  [970, 552],
  [1064, 500],
  [1054, 434],
  [970, 392],
  [870, 362],
];
const FROM_BELOW: readonly Point[] = [
  [490, 600],
  [350, 578],
  [220, 532],
  [248, 462],
  [378, 446],
  [520, 478],
  [650, 526],
  [800, 552],
  [950, 526],
  [1022, 456],
  [936, 386],
  [790, 342],
];

/** The way through a land: ten lamps, one for each level, then the last bend and the city's gate. */
export function roadOf(chapter: number): readonly Point[] {
  if (chapter === 5 || chapter === 6) return FROM_BELOW;
  return chapter >= 7 && chapter <= 9 ? FROM_LEFT : FROM_RIGHT;
}
export const lampsOf = (chapter: number): readonly Point[] => roadOf(chapter).slice(0, 10);

/** Where the city stands. */
export const CITY: Point = [765, 302];
