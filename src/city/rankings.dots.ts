/*
 * Decides when the buttons of the rankings and of the world boss carry a red point. The rules in
 * dots ask checkRankTabRedPoint, which holds a tab's list of ranking types against the praise
 * recorded in the profile.
 */
import { getCommConfInt } from '../data/configdata';
import { checkIsNewWorldBoss, getCurrentLv, getProfileDb, isWorldBossMonsterOnline } from '../data/datamanager';
import * as proto from '../proto';
import { behind, type DotRules } from '../shell/dots';

const here = [
  proto.SCORE_RANK_PVE_PK,
  proto.SCORE_RANK_GHOST_VALLEY,
  proto.SCORE_RANK_FIGHT,
  proto.SCORE_RANK_BEAUTY_TOTAL,
  proto.SCORE_RANK_CAVE_SPRING,
  proto.SCORE_RANK_CAREER,
];
const everywhere = [
  proto.SCORE_RANK_PVE_PK_CROSS,
  proto.SCORE_RANK_GHOST_VALLEY_CROSS,
  proto.SCORE_RANK_FIGHT_CROSS,
  proto.SCORE_RANK_BEAUTY_TOTAL_CROSS,
];

/** Some ranking of the zone, or of all zones, waits for the player's praise. */
export function checkRankTabRedPoint(tab: number): boolean {
  const [level, rankings] = tab === 0 ? [proto.COMMCONF_RANK_OPEN_LVL, here] : [proto.COMMCONF_CROSS_RANK_OPEN_LVL, everywhere];
  // Keyed by ranking type; the value doesn't matter, only that the key is there. Without a profile
  // or record nothing counts as praised, so the level alone decides.
  const praised = getProfileDb()?.strankrecorddb?.mlikeinfo ?? {};
  return getCurrentLv() >= getCommConfInt(level) && rankings.some((type) => !(type in praised));
}

export const dots: DotRules = {
  pai_1: behind('NewRankingListScene', () => checkRankTabRedPoint(0) || checkRankTabRedPoint(1)),
  toggle_local: () => checkRankTabRedPoint(0),
  toggle_world: () => checkRankTabRedPoint(1),
  btnWorldBoss: behind('WorldBossScene', () => isWorldBossMonsterOnline() && checkIsNewWorldBoss()),
};
