/*
 * Two rules by name, each a function that asks about its award when called.
 */
import { isSuperFirstChargeGotAward } from '../payments/awards';
import type { DotRules } from '../shell/dots';

export const dots: DotRules = {
  'superfirstchargepanel/btnLow': () => isSuperFirstChargeGotAward(0),
  'superfirstchargepanel/btnHigh': () => isSuperFirstChargeGotAward(1),
};
