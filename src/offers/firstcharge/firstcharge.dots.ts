/*
 * Ties the offer's two buttons to its two steps, 0 and 1.
 */
import type { DotRules } from '../../shell/dots';
import { isSuperFirstChargeGotAward } from '../payments/awards';

export const dots: DotRules = {
  'superfirstchargepanel/btnLow': () => isSuperFirstChargeGotAward(0),
  'superfirstchargepanel/btnHigh': () => isSuperFirstChargeGotAward(1),
};
