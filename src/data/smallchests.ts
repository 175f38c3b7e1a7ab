/**
 * Chests of wood, iron and copper lie at the end of every other list. They are filled for the fourth land; who has come further
 * finds more of what camps make, as his own makes more, so that they are always worth opening.
 */
export const growsWithCamp = (packet: number): boolean => packet >= 1002 && packet <= 1004;
export const FILLED_FOR = 4;
