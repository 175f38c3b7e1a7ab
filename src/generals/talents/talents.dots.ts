import type { DotRules } from '../../shell/dots';
import { freePoints, lackOf, roomFor, talentsOf } from './talentrules';

const TYPES = [1, 2, 3, 4];

/** Points are free, and some talent takes them. */
export const canLearnTalent = (): boolean =>
  freePoints() > 0 && TYPES.some((type) => talentsOf(type).some((talent) => !lackOf(talent) && roomFor(talent) > 0));

export const dots: DotRules = { pettalentbtn: canLearnTalent };
