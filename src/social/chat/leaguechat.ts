import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, isInLeague, mirror } from '../../data/datamanager';
import { COMMCONF_LEAGUE_JOIN_LV } from '../../proto';

/** The league's talk waits for a member who hasn't listened since the game was started. */
export const checkLeagueChatRedPoint = (): boolean =>
  isInLeague() && !mirror.notFirstEnterLeagueChat && getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_JOIN_LV);

export function recordEnterLeagueChat(): void {
  mirror.notFirstEnterLeagueChat = true;
}
