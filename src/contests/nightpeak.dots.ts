import { getNightPeakServersCF } from '../data/configdata';
import { getServerTime } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { behind, type DotRules } from '../shell/dots';
import { getSceneSkipIsOpen } from '../shell/gates';

const NIGHT_PEAK = 27;
const DAY = 86400;
/** The hours of the fights are those of the server's zone, wherever the player is. */
const SERVER_ZONE = 8 * 3600;

/** A fighting hour of the day runs, and a fight is free. */
export function checkNightPeakRedPoint(): boolean {
  const role = getUserDb('nightPeakRoleInfo');
  const group = getNightPeakServersCF(role?.igroupid);
  if (!role || !group) return false;
  const time = (getServerTime() + SERVER_ZONE) % DAY;
  const isWithin = (begin: number, end: number) => begin <= time && time < end;
  return (
    role.ifreetimes > 0 &&
    (isWithin(group.ifirstbegintime, group.ifirstendtime) || isWithin(group.isecondbegintime, group.isecondendtime))
  );
}

export const dots: DotRules = {
  btnNightPeak: behind('NightPeakEnterScene', () => getSceneSkipIsOpen(NIGHT_PEAK) && checkNightPeakRedPoint()),
};
