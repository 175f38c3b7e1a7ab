/** Grades from 1 to 14: four classes of troupes with three steps each, then the masters and the legends. */
export const MASTER = 13;
export const LEGEND = 14;
const STEPS = 3;

/** The class of a grade, from 0, which also chooses its badge. */
export const troupeOf = (grade: number): number =>
  grade < MASTER ? Math.floor((grade - 1) / STEPS) : Math.min(grade, LEGEND) - MASTER + (MASTER - 1) / STEPS;

/** The step within the class, 3 the lowest; masters and legends have none. */
export const stepOf = (grade: number): number | null => (grade < MASTER ? STEPS - ((grade - 1) % STEPS) : null);
