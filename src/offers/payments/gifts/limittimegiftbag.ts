import { showAcquired } from '../../../common/awards';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getTips } from '../../../data/configdata';
import { getKpiActiveCF, getNextActiveUpdateTime } from '../../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../../data/notification';
import { dateToString, getCountDownTime } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { Component, type Label } from '../../../engine';
import { makeCommAward } from '../../../shell/factories';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { listview } from '../../../shell/widgets/listview';
import type { Offer, OfferEvent } from '../remembered';

const momentOf = (seconds: number): string => dateToString(new Date(seconds * 1000), true, false, false, true);

/** Bags that are sold for some days, each so many times. */
export class limittimegiftbag extends Component {
  list!: listview;
  lblPeriod!: Label;
  lblCountDown!: Label;
  /** The panel around it needn't. */
  readonly showsPurchases = true;
  private offer: Offer | undefined;

  override onLoad(): void {
    registeNotificationCenter(userEvent.rememberSkuCfg, this.remember, this);
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override onDestroy(): void {
    removeNotificationCenterEvent(userEvent.rememberSkuCfg, this.remember, this);
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
  }
  private remember({ data }: OfferEvent): void {
    this.offer = data;
  }

  show(): void {
    this.list.clearList();
    const sale = getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_LIMIT_ODDS_ITEM);
    if (!sale) return;
    this.lblPeriod.text = `${momentOf(sale.ibegintime)}~${momentOf(sale.iendtime)}`;
    this.list.show(sale.vgift);
  }
  override update(): void {
    const { countdown } = getCountDownTime(getNextActiveUpdateTime());
    this.lblCountDown.text = `${getTips('activityremaintime')}：${countdown}`;
  }

  private chargeSuccess(): void {
    const { skuCF } = this.offer ?? {};
    if (skuCF) void showAcquired(getCurrentSceneScript(), [makeCommAward(skuCF.isendid, skuCF.isendnum)]);
    this.show();
    postEvent(userEvent.refresh);
  }
}
