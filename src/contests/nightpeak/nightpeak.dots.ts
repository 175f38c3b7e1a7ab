import { getNightPeakServersCF } from '../../data/configdata';
import { getServerTime } from '../../data/datamanager';
import { isInServerDay } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { AWARD_GET_STATUS_COMPLETED } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { windowEnd } from './seasons';

const NIGHT_PEAK = 27;

/** A fighting hour of the day runs, and a fight is free. */
export function checkNightPeakRedPoint(): boolean {
  const role = getUserDb('nightPeakRoleInfo');
  const group = getNightPeakServersCF(role?.igroupid);
  return Boolean(role && group && role.ifreetimes > 0 && windowEnd(group, getServerTime()));
}

export const dots: DotRules = {
  btnNightPeak: behind('NightPeakEnterScene', () => getSceneSkipIsOpen(NIGHT_PEAK) && checkNightPeakRedPoint()),
  'seasonsheet/btnGet': () => getUserDb('nightPeakRoleInfo')?.iseasonawardstatus === AWARD_GET_STATUS_COMPLETED,
  /** The best of last season are greeted once a day. */
  btnfame() {
    const role = getUserDb('nightPeakRoleInfo');
    return Boolean(role && !isInServerDay(role.imblasttime));
  },
};
