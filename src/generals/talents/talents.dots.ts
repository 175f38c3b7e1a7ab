import type { DotRules } from '../../shell/dots';
import { freePoints, lackOf, roomFor, talentsOf } from './talentrules';

const TYPES = [1, 2, 3, 4];

/** The first kind of talents that takes free points; none when there are no points, or no room for them. */
export const openTalentType = (): number | undefined =>
  freePoints() > 0 ? TYPES.find((type) => talentsOf(type).some((talent) => !lackOf(talent) && roomFor(talent) > 0)) : undefined;
export const canLearnTalent = (): boolean => openTalentType() !== undefined;

export const dots: DotRules = { pettalentbtn: canLearnTalent };
