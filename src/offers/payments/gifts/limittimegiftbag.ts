/*
 * Shows the bags of a limited sale with the sale's period and a countdown that is written anew on
 * each update. A payment notice shows what was bought, fills the list again so that the remaining
 * counts follow, and then tells other listeners to refresh.
 */
import { showAcquired } from '../../../common/awards';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getTips } from '../../../data/configdata';
import { getKpiActiveCF, limitTimeBagActiveEndTime } from '../../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../../data/notification';
import { getCountDownTime, momentText } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { Component, type Label } from '../../../engine';
import { takeBought } from '../../../shell/charge';

import { getCurrentSceneScript } from '../../../shell/navigation';
import type { listview } from '../../../shell/widgets/listview';

/** Bags that are sold for some days, each so many times. */
export class limittimegiftbag extends Component {
  list!: listview;
  lblPeriod!: Label;
  lblCountDown!: Label;

  override onLoad(): void {
    // Registered on load and not in show, so that showing the bags again, as chargeSuccess does,
    // adds no further listener.
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }

  show(): void {
    // Cleared before the sale is looked up, so that no bags stay in view when there is no sale.
    this.list.clearList();
    const sale = getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_LIMIT_ODDS_ITEM);
    if (!sale) return;
    this.lblPeriod.text = `${momentText(sale.ibegintime)}~${momentText(sale.iendtime)}`;
    this.list.show(sale.vgift);
  }
  override update(): void {
    const { countdown } = getCountDownTime(limitTimeBagActiveEndTime(), true);
    this.lblCountDown.text = `${getTips('activityremaintime')}：${countdown}`;
  }

  private chargeSuccess(): void {
    showAcquired(getCurrentSceneScript(), takeBought());
    this.show();
    postEvent(userEvent.refresh);
  }
}
