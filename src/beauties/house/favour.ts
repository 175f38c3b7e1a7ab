/** The most that somebody can be to her. */
export const HIGHEST_FAVOUR = 3;
const STEP = 5;

/** Energy that a stranger takes to become a friend. */
export const ENERGY_FOR_FAVOUR = 3;

/** Levels by which a favour widens what her charms can rise to; the first one only lets her take gifts. */
export const widenedBy = (favour: number): number => Math.max(0, favour - 1) * STEP;

/** How far a charm may rise before and after she reaches a favour. */
export const capsAt = (favour: number, first: number): readonly [before: number, after: number] => [
  favour > 1 ? first + widenedBy(favour - 1) : 1,
  first + widenedBy(favour),
];
