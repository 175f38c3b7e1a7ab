import { getCommConfInt, getConfigStruct, getPrisonServerCF } from '../../data/configdata';
import { getProfileDb, getServerTime, getZoneID, mirror } from '../../data/datamanager';
import { DiffDaysOfUinxTime } from '../../data/times';
import { COMMCONF_PRISON_JOIN_CREATE_DAY } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** The player has been to the prison since the game was started. */
export function recordEnterPrison(): void {
  mirror.notFirstEnterPrison = true;
}

/** A season's fights have begun, and the player has yet to look at them. */
export function checkPrisonOpenRedPoint(): boolean {
  const prison = getProfileDb()?.stprisondb;
  const season = getPrisonServerCF(prison?.iid);
  if (!prison || !season || mirror.notFirstEnterPrison) return false;
  const now = getServerTime();
  const age = DiffDaysOfUinxTime(getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0, now);
  if (!(age >= getCommConfInt(COMMCONF_PRISON_JOIN_CREATE_DAY) - 1)) return false;
  const { iopentime, iseasonidx } = prison;
  const length = season.ipktime + season.iresttime;
  if (iopentime > now || iopentime <= 0 || iseasonidx <= 0 || length <= 0) return false;
  const begin = iopentime + (iseasonidx - 1) * length;
  return begin <= now && now < begin + season.ipktime;
}

export const dots: DotRules = { jianyubtn: behind('PrisonEnterScene', checkPrisonOpenRedPoint) };
