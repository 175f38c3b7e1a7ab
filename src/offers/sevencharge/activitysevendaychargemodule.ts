/*
 * Shows the running seven day event as a staggered list and answers a tap on one of its rows. show
 * fills the list first and then puts the activity background behind it. A row calls back with
 * itself; a day that is ready is collected and the list is drawn again from the profile, while a
 * row in another state leads to the place for charging.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { Component, type Node } from '../../engine';
import { AWARD_GET_STATUS_COMPLETED } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { CommSkipScene } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { listview } from '../../shell/widgets/listview';
import type { ActivityModule } from '../activities/hub/mainactivitypanel';
import { collectDay, daysOf, runningDays } from './days';
import type { sevendayawarditem } from './sevendayawarditem';

const TO_CHARGE = 505;

/** Seven days of charges as a page of the activity centre. */
export class activitysevendaychargemodule extends Component implements ActivityModule {
  nodeBg!: Node;
  listnode!: listview;

  show(): void {
    this.updateView();
    commonprefabmanager.createActivityContentBg(this.nodeBg, TIME_LIMIT_ACTIVITY_TYPE.SEVEN_DAY_CHARGE, null);
  }
  updateView(): void {
    const event = runningDays();
    if (event) this.listnode.show(daysOf(event), { staggered: true, target: this, callback: this.sevenChargeItemCallBack });
  }
  sevenChargeItemCallBack(row: sevendayawarditem): void {
    if (row.getStatus() !== AWARD_GET_STATUS_COMPLETED) return CommSkipScene(getCurrentSceneScript(), TO_CHARGE, true);
    // The reply can come after this page is gone, hence the isValid check.
    collectDay(row.getAwardIndex(), () => this.isValid && this.updateView());
  }
}
