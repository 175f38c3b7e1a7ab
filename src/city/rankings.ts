import type { careerdragontigerlistpanel } from '../career/careerdragontigerlistpanel';
import { getCaveSpringDB, getServerTime, isRankActiveCareerPuttingOn } from '../data/datamanager';
import { reqGetScoreRank } from '../net/requestprotocol';
import { SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE } from '../proto';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';

/** Whole lists behind the pages of rankings. */

const PLACES = 50;

/** The leagues of the player's group on the dark-night battlefield. */
export function requestBattleFieldLeagueRankingList(owner: PanelOwner | null): void {
  const group = getCaveSpringDB()?.igroupid;
  if (group !== undefined) void openPanel(owner, 'darknightbattlefield/darknightbattlefieldalliancerankinglistpanel', group);
}

/** The careers; between the end of their contest and its take-off those of the contest. */
export function requestCareerDragonTigerList(owner: PanelOwner | null): void {
  const contest = isRankActiveCareerPuttingOn(() => true);
  const now = getServerTime();
  const isOver = contest !== null && contest.iendtime < now && now < contest.iputofftime;
  reqGetScoreRank(0, 1, PLACES, isOver ? SCORE_RANK_CAREER_ACTIVE : SCORE_RANK_CAREER, (ranking) =>
    openPanel<careerdragontigerlistpanel>(owner, 'charge/careerdragontigerlistpanel', ranking, isOver),
  );
}
