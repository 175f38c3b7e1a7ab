import { getCommConfInt } from '../../data/configdata';
import { checkIsNewWorldBoss, getCurrentLv, getProfileDb, isWorldBossMonsterOnline } from '../../data/datamanager';
import * as proto from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** Leagues are praised, too, but don't ask for it. */
const isQuiet = (type: number) => type === proto.SCORE_RANK_CROSS_LEAGUE;

/** Some ranking of the zone, or of all zones, waits for the player's praise. */
function checkRankTabRedPoint(tab: number): boolean {
  const level = tab === 0 ? proto.COMMCONF_RANK_OPEN_LVL : proto.COMMCONF_CROSS_RANK_OPEN_LVL;
  const praised = getProfileDb()?.strankrecorddb?.mlikeinfo ?? {};
  return getCurrentLv() >= getCommConfInt(level) && proto.rankingTabs[tab].some((type) => !isQuiet(type) && !(type in praised));
}

export const dots: DotRules = {
  pai_1: behind('NewRankingListScene', () => checkRankTabRedPoint(0) || checkRankTabRedPoint(1)),
  toggle_local: () => checkRankTabRedPoint(0),
  toggle_world: () => checkRankTabRedPoint(1),
  btnWorldBoss: behind('WorldBossScene', () => isWorldBossMonsterOnline() && checkIsNewWorldBoss()),
};
