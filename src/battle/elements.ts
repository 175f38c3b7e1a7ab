/** Water beats fire, fire wood, wood water; others beat and fear nobody. */
export const beats = (a: number, b: number): boolean => a >= 1 && a <= 3 && b === (a % 3) + 1;
/** How much harder a blow hits somebody whose element is beaten by the attacker's. */
export const ADVANTAGE = 0.25;
