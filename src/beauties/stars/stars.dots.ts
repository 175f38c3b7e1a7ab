/*
 * Ties the dot on the galaxy entrance to whether somebody can be placed in the constellation to be
 * filled now.
 */
import type { DotRules } from '../../shell/dots';
import { isBeautyGalaxyAbleToEquip } from './freestars';

export const dots: DotRules = {
  'entrances/btnGalaxy': isBeautyGalaxyAbleToEquip,
};
