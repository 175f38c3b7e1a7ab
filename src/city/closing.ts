import { checkCanTenLottery } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { sevendayloginpanel } from '../offers/welfare/sevendayloginpanel';
import { showScene } from '../shell/navigation';
import { panelOf } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';

/** What the scene does for those who close. */
interface City extends PanelOwner {
  reqAllTaskInfo(): void;
}
type AfterClose = (city: City) => void;

const refreshActivities: AfterClose = (city) => postEvent(userEvent.refreshactivitycontent, city);
const reqTasks: AfterClose = (city) => city.reqAllTaskInfo();

/** What the city does when a panel over it has closed, by the name of the panel. Red points and entrances follow by themselves. */
export const afterClose: Readonly<Record<string, AfterClose>> = {
  pvelinepanel: reqTasks,
  goodfriendspanel: reqTasks,
  pverewardsyspanel: reqTasks,
  pvequickkillpanel: reqTasks,
  sevendayloginpanel(city) {
    reqTasks(city);
    const gifts = panelOf<sevendayloginpanel>(city, 'charge/sevendayloginpanel');
    if (gifts?.hasGivenPosters && checkCanTenLottery()) showScene('WantedScene');
  },
  goldfingerpanel: refreshActivities,
  luckdialcirclepanel(city) {
    refreshActivities(city);
    reqTasks(city);
  },
  luckdialpanel: refreshActivities,
  newzonelimittimepanel: refreshActivities,
  levelpassawardpanel: refreshActivities,
};
