import { getCaveSpringDB, getServerTime, isRankActiveCareerPuttingOn } from '../data/datamanager';
import { reqGetScoreRank } from '../net/requestprotocol';
import { SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE } from '../proto';
import type { mainscene } from './mainscene';
import type { CityPanel } from './panels';

/** Rankings that panels over the city ask for. */

const PLACES = 50;

/** The leagues of the player's group on the dark-night battlefield. */
export function requestBattleFieldLeagueRankingList(city: mainscene): void {
  const group = getCaveSpringDB()?.igroupid;
  if (group === undefined) return;
  const isNew = !city.panels.get('allianceRankingListPanel');
  city.panels.with('allianceRankingListPanel', (panel) => {
    const ranking = panel as CityPanel & { setID(group: number): void; requestAllianceData(): void };
    if (isNew) {
      panel.node.setPosition(-12, -6);
      ranking.setID(group);
    }
    panel.show(city);
    if (isNew) ranking.requestAllianceData();
  });
}

/** The careers; between the end of their contest and its take-off those of the contest. */
export function requestCareerDragonTigerList(city: mainscene): void {
  const contest = isRankActiveCareerPuttingOn(() => true);
  const now = getServerTime();
  const isOver = contest !== null && contest.iendtime < now && now < contest.iputofftime;
  reqGetScoreRank(0, 1, PLACES, isOver ? SCORE_RANK_CAREER_ACTIVE : SCORE_RANK_CAREER, () =>
    city.panels.with('careerDragonTigerListPanel', (panel) => {
      (panel as CityPanel & { isHideClass: boolean }).isHideClass = isOver;
      panel.show(city);
    }),
  );
}
