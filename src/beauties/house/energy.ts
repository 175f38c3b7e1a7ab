import { getCommConfInt } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { COMMCONF_ENERGY_RESUME_INTERVAL, COMMCONF_ENERGY_UP_LIMIT } from '../../proto';

export const energyLimit = (): number => getCommConfInt(COMMCONF_ENERGY_UP_LIMIT);

/**
 * Energy that has come back by now goes into the profile; the server says the same with its next reply. Gives what is left
 * until the next point, or null when nothing more comes.
 */
export function regainEnergy(): string | null {
  const interval = getCommConfInt(COMMCONF_ENERGY_RESUME_INTERVAL);
  const profile = getProfileDb();
  // Both are NaN where the server doesn't tell them.
  if (!profile || !(interval > 0 && profile.ienergy < energyLimit()) || profile.ilastwriteenergytime <= 0) return null;
  const now = getServerTime();
  const points = Math.floor((now - profile.ilastwriteenergytime) / interval);
  profile.ilastwriteenergytime += points * interval;
  profile.ienergy = Math.min(profile.ienergy + points, energyLimit());
  return secondToString(profile.ilastwriteenergytime + interval - now);
}
