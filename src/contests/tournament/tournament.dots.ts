import { getCommConfInt, getPkTournamentActiveCF, getVpktournamentscoreawardList } from '../../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime, mirror } from '../../data/datamanager';
import { COMMCONF_PK_TOURNAMENT_OPEN_LV, SCORE_RANK_BRIDE_PRICE, SCORE_RANK_PK_TOURNAMENT, type TScoreAward } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** The player has been to the bride tournament since the game was started. */
export function recordEnterDuelMarry(): void {
  mirror.notFirstEnterDuelMarry = true;
}

/** A tournament runs, and the player has yet to look at it. */
export function checkDuelMarryRedPoint(): boolean {
  const times = getPkTournamentActiveCF(getProfileDb()?.stpktournamentdb?.iid);
  const now = getServerTime();
  return times !== null && !mirror.notFirstEnterDuelMarry && times.ibridebegintime <= now && now <= times.iredpagendtime;
}

/** Some award of a ranking has been reached and not fetched. */
function isScoreAwardWaiting(ranking: number, reached: Readonly<Record<number, TScoreAward>> = {}): boolean {
  const rows = getVpktournamentscoreawardList() ?? [];
  return rows.some(({ iranktype, iscore }) => iranktype === ranking && reached[iscore]?.igettimes === 0);
}
export const checkMarryGiftAwardRedPoint = (): boolean =>
  isScoreAwardWaiting(SCORE_RANK_BRIDE_PRICE, getProfileDb()?.stpktournamentdb?.mbridescoreaward);
export const checkScoreGiftAwardRedPoint = (): boolean =>
  isScoreAwardWaiting(SCORE_RANK_PK_TOURNAMENT, getProfileDb()?.stpktournamentdb?.mscoreaward);

const wayThere = behind(
  'BattleMarryMainScene',
  () => getCurrentLv() >= getCommConfInt(COMMCONF_PK_TOURNAMENT_OPEN_LV) && checkDuelMarryRedPoint(),
);

export const dots: DotRules = {
  btn_marrypvpbtn: wayThere,
  btnMarryPVP: wayThere,
  toggle_award: checkMarryGiftAwardRedPoint,
  'luandounode/awardbtn': checkScoreGiftAwardRedPoint,
};
