import { checkCanTenLottery, mirror } from '../data/datamanager';
import { userEvent } from '../data/userevent';
import { LINEUP_GENERAL_TEAM_BOSS_INTRUSION } from '../proto';
import { postEvent, showScene } from '../shell/commonutils';
import { panelOf } from '../shell/openpanel';
import type { PanelOwner, panelbase } from '../shell/panelbase';

/** What the scene does for those who close. */
interface City extends PanelOwner {
  reqAllTaskInfo(): void;
  pointToCampaign(): void;
}
type AfterClose = (city: City) => void;

const refreshActivities: AfterClose = (city) => postEvent(userEvent.refreshactivitycontent, city);
const reqTasks: AfterClose = (city) => city.reqAllTaskInfo();

/** A fight against the world's boss starts as soon as its line-up has been saved. */
function challengeBoss(city: City): void {
  const boss = panelOf<worldbosspanel>(city, 'worldboss/worldbosspanel');
  const team = boss?.isShowing() ? boss.pvelinepanel : null;
  if (team?.lineUpType === LINEUP_GENERAL_TEAM_BOSS_INTRUSION && team.isReqSuccess) boss!.reqChallenge();
}
type worldbosspanel = panelbase & { pvelinepanel?: { lineUpType: number; isReqSuccess: boolean }; reqChallenge(): void };

/** What the city does when a panel over it has closed, by the name of the panel. Red points and entrances follow by themselves. */
export const afterClose: Readonly<Record<string, AfterClose>> = {
  pvelinepanel(city) {
    challengeBoss(city);
    reqTasks(city);
  },
  goodfriendspanel: reqTasks,
  sevendayloginpanel(city) {
    reqTasks(city);
    if (checkCanTenLottery()) showScene('WantedScene');
  },
  goldfingerpanel: refreshActivities,
  luckdialcirclepanel: refreshActivities,
  newzonelimittimepanel: refreshActivities,
  levelpassawardpanel: refreshActivities,
  leaguelistpanel(city) {
    if (mirror.guidepve) city.pointToCampaign();
  },
};
