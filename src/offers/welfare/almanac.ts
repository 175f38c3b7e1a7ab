/** Stands in the almanac's record for a missed day that has been made up for. Other signed days have 1, or whatever a server writes. */
export const MADE_UP = -1;

export const countMadeUp = (days: { readonly [day: number]: number }): number =>
  Object.values(days).filter((day) => day === MADE_UP).length;
