import { getCommConfInt, getConfigStruct } from '../../data/configdata';
import { getCurrentLv, getServerTime, getZoneID, mirror } from '../../data/datamanager';
import { DiffDaysOfUinxTime } from '../../data/times';
import { COMMCONF_PRISON_JOIN_CREATE_DAY, COMMCONF_PRISON_OPEN_LVL } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { ifOpenPrison } from './seasons';

/** The player has been to the prison since the game was started. */
export function recordEnterPrison(): void {
  mirror.notFirstEnterPrison = true;
}

/** A season's fights have begun, and the player has yet to look at them. */
export function checkPrisonOpenRedPoint(): boolean {
  if (mirror.notFirstEnterPrison) return false;
  const age = DiffDaysOfUinxTime(getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0, getServerTime());
  return age >= getCommConfInt(COMMCONF_PRISON_JOIN_CREATE_DAY) - 1 && ifOpenPrison();
}

/** Who is too young may look at the tower, but isn't called there. */
const isOldEnough = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_PRISON_OPEN_LVL);

export const dots: DotRules = {
  jianyubtn: behind('PrisonEnterScene', () => isOldEnough() && checkPrisonOpenRedPoint()),
};
