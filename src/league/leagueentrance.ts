import { getCommConfInt } from '../data/configdata';
import { getCurrentLv, getLeagueSelfDataDB, isInLeague } from '../data/datamanager';
import { ask } from '../net/ask';
import { showErrMsg } from '../net/resultcodes';
import {
  COMMCONF_LEAGUE_JOIN_LV,
  ParamWrapper_SORP,
  RET_CAVE_SPRING_NO_LV_OPEN,
  RET_LEAGUE_NOT_EXIST,
  RET_USER_NOT_IN_LEAGUE,
} from '../proto';
import { showScene } from '../shell/navigation';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';

/** The way into the league, for every scene that has one. */

/** Members go to their hall, everybody else chooses among the leagues. */
export function tryOpenLeagueScene(owner: PanelOwner): void {
  if (getCurrentLv() < getCommConfInt(COMMCONF_LEAGUE_JOIN_LV)) return showErrMsg(RET_CAVE_SPRING_NO_LV_OPEN);
  // Whoever has knocked at a door may have been let in meanwhile.
  if (isInLeague() || getLeagueSelfDataDB()?.vapplyrealleagues.length) reqQueryMyLeague(owner);
  else showLeagueJionPanel(owner);
}

/** He has none, or his is no more. */
const leagueless: readonly number[] = [RET_USER_NOT_IN_LEAGUE, RET_LEAGUE_NOT_EXIST];

export function reqQueryMyLeague(owner: PanelOwner): void {
  ask(ParamWrapper_SORP.CMD_QUERY_MY_LEAGUE, {}, () => showScene('LeagueMainScene'), {
    onFail: ({ shresultid }) => leagueless.includes(shresultid) && showLeagueJionPanel(owner),
  });
}

const showLeagueJionPanel = (owner: PanelOwner): void => void openPanel(owner, 'league/leaguelistpanel');
/** The dialog in which a league is founded. */
export const showLeagueCommonPanel = (owner: PanelOwner): void =>
  void openPanel(owner, 'league/leaguecommonpanel', { isLeagueCreate: true });
