import { getCommConfInt, getConfigStruct } from '../../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime, getZoneID } from '../../data/datamanager';
import { getLocalUserData, saveLocalUserData } from '../../data/localrecords';
import { DiffDaysOfUinxTime } from '../../data/times';
import { COMMCONF_PRISON_JOIN_CREATE_DAY, COMMCONF_PRISON_OPEN_LVL } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { ifOpenPrison } from './seasons';

const SEEN = 'prisonseen';
const season = () => getProfileDb()?.stprisondb?.iseasonidx;

/** The player has been to the prison in this season. */
export const recordEnterPrison = (): void => saveLocalUserData(SEEN, season());

/** A season's fights have begun, and the player has yet to look at them. */
export function checkPrisonOpenRedPoint(): boolean {
  if (getLocalUserData(SEEN) === String(season())) return false;
  const age = DiffDaysOfUinxTime(getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0, getServerTime());
  return age >= getCommConfInt(COMMCONF_PRISON_JOIN_CREATE_DAY) - 1 && ifOpenPrison();
}

/** Players below this level may visit the tower, but no red point calls them there. */
const isOldEnough = (): boolean => getCurrentLv() >= getCommConfInt(COMMCONF_PRISON_OPEN_LVL);

export const dots: DotRules = {
  jianyubtn: behind('PrisonEnterScene', () => isOldEnough() && checkPrisonOpenRedPoint()),
};
