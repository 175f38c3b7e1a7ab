import { getItemCF } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, ProgressBar } from '../../engine';
import { ITEMID_REWARD_POINTS } from '../../proto';

/** Below the map's bounty button: how many of the points that one can hold are there. */
export class rewardsysbar extends Component {
  override onLoad(): void {
    for (const event of [userEvent.refreshrewardsysbar, userEvent.pulse]) registeNotificationCenter(event, this.refresh, this);
    this.refresh();
  }
  private refresh(): void {
    const most = getItemCF(ITEMID_REWARD_POINTS)?.iheapsize ?? 0;
    this.getComponent(ProgressBar)!.progress = most ? getItemCount(ITEMID_REWARD_POINTS) / most : 0;
  }
}
