import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getLeagueSelfDataDB, mirror } from '../../data/datamanager';
import { COMMCONF_LEAGUE_JOIN_LV } from '../../proto';

/** The league's talk waits for a member who hasn't listened since the game was started. */
export function checkLeagueChatRedPoint(): boolean {
  const league = getLeagueSelfDataDB()?.stleaguedata;
  const isMember = Boolean(league?.izoneid || league?.ileagueid);
  return isMember && !mirror.notFirstEnterLeagueChat && getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_JOIN_LV);
}

export function recordEnterLeagueChat(): void {
  mirror.notFirstEnterLeagueChat = true;
}
