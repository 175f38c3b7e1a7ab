/** The contests that share panels for opponents and records. */
export const BATTLEFIELD = 0;
export const CHAMPIONSHIPS = 1;
export const HIGH_LADDER = 2;
