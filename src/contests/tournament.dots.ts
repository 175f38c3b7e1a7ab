import { getCommConfInt, getPkTournamentActiveCF } from '../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime } from '../data/datamanager';
import { COMMCONF_PK_TOURNAMENT_OPEN_LV } from '../proto';
import type { DotRules } from '../shell/dots';

const visits = { notFirstEnterDuelMarry: false };

/** The player has been to the bride tournament since the game was started. */
export function recordEnterDuelMarry(): void {
  visits.notFirstEnterDuelMarry = true;
}

/** A tournament runs, and the player has yet to look at it. */
export function checkDuelMarryRedPoint(): boolean {
  const times = getPkTournamentActiveCF(getProfileDb()?.stpktournamentdb?.iid);
  const now = getServerTime();
  return times !== null && !visits.notFirstEnterDuelMarry && times.ibridebegintime <= now && now <= times.iredpagendtime;
}

const isDue = () => getCurrentLv() >= getCommConfInt(COMMCONF_PK_TOURNAMENT_OPEN_LV) && checkDuelMarryRedPoint();

export const dots: DotRules = { btn_marrypvpbtn: isDue, btnMarryPVP: isDue };
