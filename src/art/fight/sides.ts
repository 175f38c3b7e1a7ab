/** Ours and theirs, from light to deep. */
export const SIDES = {
  ours: ['#C4EEA8', '#5DAE62', '#235A3A'],
  theirs: ['#FFB08A', '#E2502E', '#7E1710'],
} as const;
export type Side = keyof typeof SIDES;
