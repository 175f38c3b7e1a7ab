/*
 * Decides when the draws show a red dot: each tear button when its wall has a free draw, and the
 * way in when either has one and the player's level is high enough.
 */
import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv } from '../../data/datamanager';
import { COMMCONF_WANTED_POSTER_OPEN_LV, LOTTERY_ADVANCED_WANTED, LOTTERY_PRIMARY_WANTED } from '../../proto';
import type { DotRules } from '../../shell/dots';
import { hasFreeDraw } from './freedraws';

const isOpen = () => getCurrentLv() >= getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV);

export const dots: DotRules = {
  randompetbtn: () => isOpen() && (hasFreeDraw(LOTTERY_PRIMARY_WANTED) || hasFreeDraw(LOTTERY_ADVANCED_WANTED)),
  'wallPrimary/btnPrimaryTear1': () => hasFreeDraw(LOTTERY_PRIMARY_WANTED),
  'wallAdvance/btnAdvanceTear1': () => hasFreeDraw(LOTTERY_ADVANCED_WANTED),
};
