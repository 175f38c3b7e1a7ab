/** Water beats fire, fire wood, wood water; others beat and fear nobody. */
export const beats = (a: number, b: number): boolean => a >= 1 && a <= 3 && b === (a % 3) + 1;
