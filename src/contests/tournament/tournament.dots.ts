/*
 * Decides when the red dots of the bride tournament show. Two things can light them: a running
 * tournament that the player has not visited, and score awards reached but not collected. The
 * first rests on a local record written by recordEnterDuelMarry, the second on the tournament
 * record in the profile.
 */
import { getCommConfInt, getPkTournamentActiveCF, getVpktournamentscoreawardList } from '../../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime } from '../../data/datamanager';
import { getLocalUserData, saveLocalUserData } from '../../data/localrecords';
import { COMMCONF_PK_TOURNAMENT_OPEN_LV, SCORE_RANK_BRIDE_PRICE, SCORE_RANK_PK_TOURNAMENT, type TScoreAward } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

const SEEN = 'tournamentseen';
const running = () => getProfileDb()?.stpktournamentdb?.iid;

/** The player has been to this bride tournament. */
export const recordEnterDuelMarry = (): void => saveLocalUserData(SEEN, running());

/** A tournament runs, and the player has yet to look at it. */
export function checkDuelMarryRedPoint(): boolean {
  const times = getPkTournamentActiveCF(running());
  const now = getServerTime();
  // Both ends count, so the dot can still show in the last second of the red packets.
  const isOn = times !== null && times.ibridebegintime <= now && now <= times.iredpagendtime;
  // The id is stored, not a flag, so the next tournament lights the dot again without a reset. It
  // is compared as text.
  return isOn && getLocalUserData(SEEN) !== String(running());
}

/** Some award of a ranking has been reached and not fetched. */
function isScoreAwardWaiting(ranking: number, reached: Readonly<Record<number, TScoreAward>> = {}): boolean {
  const rows = getVpktournamentscoreawardList() ?? [];
  // A score not yet reached has no entry, gives undefined here and lights nothing; only an entry
  // with exactly 0 fetches does.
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
