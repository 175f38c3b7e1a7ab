import type { DotRules } from '../../shell/dots';
import { freePoints, lackOf, roomFor, talentsOf } from './talentrules';

const TYPES = [1, 2, 3, 4];

export const dots: DotRules = {
  /** Points are free, and some talent takes them. */
  pettalentbtn: () =>
    freePoints() > 0 && TYPES.some((type) => talentsOf(type).some((talent) => !lackOf(talent) && roomFor(talent) > 0)),
};
