/*
 * Puts a dot on the way to the meadow once the player's level suffices and an award waits to be
 * shown.
 */
import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getProfileDb } from '../../data/datamanager';
import { COMMCONF_FLYING_KITE_OPEN_LV, FLYING_KITE_POP_AWARD_UI } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** A kite has come home with something. */
export const checkFlyGledePlatformStatus = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_FLYING_KITE_OPEN_LV) &&
  getProfileDb()?.stflyingkitedb?.ipopawardui === FLYING_KITE_POP_AWARD_UI;

/**
 * Without a loaded profile the check is false.
 */
export const dots: DotRules = { btnFeiYuan: behind('FlyGledePlatformScene', checkFlyGledePlatformStatus) };
