import { getNumberValue } from '../data/configdata';
import { getCurrentLv, getLeagueSelfDataDB, getServerTime, getTotalBattlePower, getVip } from '../data/datamanager';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd, type TLeagueData } from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { showScene } from '../shell/navigation';
import type { PanelOwner } from '../shell/panelbase';
import { reqQueryMyLeague } from './leagueentrance';

/** On which terms the player may come into a league. */

/** A league by its zone and number; both are 0 for none. */
export type LeagueKey = Pick<TLeagueData, 'izoneid' | 'ileagueid'>;

export const isMember = (): boolean => {
  const { izoneid = 0, ileagueid = 0 } = getLeagueSelfDataDB()?.stleaguedata ?? {};
  return izoneid !== 0 || ileagueid !== 0;
};

export const hasApplied = ({ izoneid, ileagueid }: LeagueKey): boolean =>
  getLeagueSelfDataDB()?.vapplyrealleagues.some((league) => league.izoneid === izoneid && league.ileagueid === ileagueid) ??
  false;

/** Whether a league lets the player in at once. */
export const letsIn = (isOpen: boolean, level: number, power: number, vip = 0): boolean =>
  isOpen && getCurrentLv() >= level && getTotalBattlePower() >= power && getVip() >= vip;

/** Most members of a league of that level. */
export const roomAt = (level: number): number => getNumberValue('leaguebase', level, 'member_max') ?? 0;

/** After a refusal: another league may have accepted the player meanwhile, so he is taken to it. */
export const goWhereLetIn = (): void => ask(cmd.CMD_QUERY_MY_LEAGUE, {}, () => showScene('LeagueMainScene'), { waiting: false });

/** Walks in or asks to be let in; whoever has just left a league waits, or pays. */
export function enterLeague(owner: PanelOwner, stleaguedata: LeagueKey, isOpen: boolean, onApplied: () => void): void {
  if (getServerTime() < (getLeagueSelfDataDB()?.ilastquittime ?? 0))
    return void commpanelmanager.showLeagueSetMessagePanel(owner, { isLeagueUnlock: true });
  if (isOpen) ask(cmd.CMD_QUICK_ENTER_LEAGUE, { stleaguedata }, () => reqQueryMyLeague(owner), { onFail: goWhereLetIn });
  else ask(cmd.CMD_APPLY_LEAGUE, { stleaguedata, bapplyin: true }, onApplied, { onFail: goWhereLetIn });
}
