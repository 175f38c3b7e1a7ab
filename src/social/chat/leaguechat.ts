import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getLeagueSelfDataDB, isInLeague } from '../../data/datamanager';
import { getLocalUserData, saveLocalUserData } from '../../data/localrecords';
import { COMMCONF_LEAGUE_JOIN_LV } from '../../proto';

const HEARD = 'leagueheard';
const own = () => getLeagueSelfDataDB()?.stleaguedata?.ileagueid ?? 0;

/** The league's talk waits for a member who has never listened to it. */
export const checkLeagueChatRedPoint = (): boolean =>
  isInLeague() && getLocalUserData(HEARD) !== String(own()) && getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_JOIN_LV);

export const recordEnterLeagueChat = (): void => saveLocalUserData(HEARD, own());
