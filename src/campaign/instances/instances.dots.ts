/*
 * Lights the dot on `secretbtn` once the player's level suffices and some trial, the town
 * included, has a free try.
 */
import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv } from '../../data/datamanager';
import { COMMCONF_LUBANMIJING_OPEN_LV } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { hasFreeTry } from './ladder';

export const dots: DotRules = {
  secretbtn: () => getCurrentLv() >= getCommConfInt(COMMCONF_LUBANMIJING_OPEN_LV) && hasFreeTry(),
};
