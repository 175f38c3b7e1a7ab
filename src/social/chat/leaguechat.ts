import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getLeagueSelfDataDB, sessionState } from '../../data/datamanager';
import { COMMCONF_LEAGUE_JOIN_LV } from '../../proto';

const visits = sessionState(() => ({ entered: false }));

/** The league's talk waits for a member who hasn't listened since he logged in. */
export const leagueChatWaits = (): boolean =>
  !visits.entered &&
  getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_JOIN_LV) &&
  Boolean(getLeagueSelfDataDB()?.stleaguedata?.ileagueid);

export function enterLeagueChat(): void {
  visits.entered = true;
}
