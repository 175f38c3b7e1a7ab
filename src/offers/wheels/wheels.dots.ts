/*
 * Rules for dots, keyed by panel and button: two share one check, the last counts tickets.
 */
import { getItemCount, isBigLuckDialAbleToPlay } from '../../data/datamanager';
import { ITEMID_LUCKY_TURNTABLE_HIGH } from '../../proto';
import type { DotRules } from '../../shell/dots';

export const dots: DotRules = {
  'luckdialselectmodel/btnRight': isBigLuckDialAbleToPlay,
  'luckdialpanel/btn_one': isBigLuckDialAbleToPlay,
  'luckdialpanel/btn_ten': () => getItemCount(ITEMID_LUCKY_TURNTABLE_HIGH) >= 10,
};
