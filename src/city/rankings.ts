import type { careerdragontigerlistpanel } from '../career/careerdragontigerlistpanel';
import { getCaveSpringDB, getServerTime, isRankActiveCareerPuttingOn } from '../data/datamanager';
import { reqGetScoreRank } from '../net/requestprotocol';
import { SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE } from '../proto';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';

/** Rankings that panels over the city ask for. */

const PLACES = 50;

/** The leagues of the player's group on the dark-night battlefield. */
export function requestBattleFieldLeagueRankingList(city: PanelOwner): void {
  const group = getCaveSpringDB()?.igroupid;
  if (group !== undefined) void openPanel(city, 'darknightbattlefield/darknightbattlefieldalliancerankinglistpanel', group);
}

/** The careers; between the end of their contest and its take-off those of the contest. */
export function requestCareerDragonTigerList(city: PanelOwner): void {
  const contest = isRankActiveCareerPuttingOn(() => true);
  const now = getServerTime();
  const isOver = contest !== null && contest.iendtime < now && now < contest.iputofftime;
  reqGetScoreRank(0, 1, PLACES, isOver ? SCORE_RANK_CAREER_ACTIVE : SCORE_RANK_CAREER, (ranking) =>
    openPanel<careerdragontigerlistpanel>(city, 'charge/careerdragontigerlistpanel', ranking, isOver),
  );
}
