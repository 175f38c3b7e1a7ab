import { getCommConfInt } from '../../data/configdata';
import { COMMCONF_LEAGUE_FATWA_FIRST_SEASON_BEGIN_TIME, COMMCONF_LEAGUE_FATWA_SEASON_TIME } from '../../proto';

/** When the hunt's season ends, or the first one begins; null when there are none. */
export function endOfSeason(now: number): number | null {
  const first = getCommConfInt(COMMCONF_LEAGUE_FATWA_FIRST_SEASON_BEGIN_TIME) || 0;
  const length = getCommConfInt(COMMCONF_LEAGUE_FATWA_SEASON_TIME);
  return length > 0 ? first + (Math.floor((now - first) / length) + 1) * length : null;
}
