import { getCommConf, getTips } from '../../data/configdata';
import { awaitsFirstGift, getKpiActiveCF, getKpiActiveKey, getServerTime, getZoneID } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import { COMMCONF_LOTTERY_ADVANCED_WANTED_ACTIVE_TIME, KPI_ACTIVE_LOTTERY_ADVANCED_WANTED } from '../../proto';

/** What hangs around the golden wall: a seal while an activity runs, a strip with its time, and the promise of a first gift. */
export class drawtips extends Component {
  doubletip!: Node;
  tenssrtip!: Node;
  timelbl!: Label;
  nodeBottonGiftTips!: Node;
  lblBottonGiftTips_1!: Label;
  private endTenSSRTime = 0;

  begin(isNewguide: boolean): void {
    this.doubletip.active = !isNewguide && isActivityOn();
    this.manageShowTenSSRTips();
    this.refreshGift();
  }

  private manageShowTenSSRTips(): void {
    const [begin, end] = getCommConf(COMMCONF_LOTTERY_ADVANCED_WANTED_ACTIVE_TIME).split('|').map(Number);
    const now = getServerTime();
    this.tenssrtip.active = end !== undefined && begin <= now && now <= end;
    this.endTenSSRTime = end ?? 0;
    if (this.tenssrtip.active) this.timelbl.text = getCountDownTime(this.endTenSSRTime).countdown;
  }
  /** Once a second of the server. */
  onSecond(): void {
    if (this.tenssrtip.active) this.manageShowTenSSRTips();
  }

  refreshGift(): void {
    this.nodeBottonGiftTips.active = awaitsFirstGift();
    this.lblBottonGiftTips_1.text = getTips('bottongifttips_x').replaceAll('\\n', '\n');
  }
}

function isActivityOn(): boolean {
  const key = getKpiActiveKey(KPI_ACTIVE_LOTTERY_ADVANCED_WANTED);
  const activity = key === null ? null : getKpiActiveCF(key);
  const now = getServerTime();
  return activity !== null && activity.ibegintime <= now && now <= activity.iendtime && getZoneID() in activity.mzoneid;
}
