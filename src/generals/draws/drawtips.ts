/*
 * Switches and fills three hints around a wall: an activity's seal, a countdown strip and a gift
 * hint. `begin` sets them all from the server's clock and the player's data. Afterwards `onSecond`
 * renews only the strip, `refreshGift` can be called by itself, and the seal stays as `begin` left
 * it.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getCommConf, getTips } from '../../data/configdata';
import { awaitsFirstGift, getKpiActiveCF, getKpiActiveKey, getServerTime, getZoneID } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';
import { COMMCONF_LOTTERY_ADVANCED_WANTED_ACTIVE_TIME, KPI_ACTIVE_LOTTERY_ADVANCED_WANTED } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { Taps } from '../../shell/taps';

/**
 * What hangs around the golden wall: while an activity runs, a seal that leads to its awards and a strip with its time;
 * and the promise of a first gift.
 */
export class drawtips extends Component {
  doubletip!: Node;
  tenssrtip!: Node;
  timelbl!: Label;
  nodeBottonGiftTips!: Node;
  lblBottonGiftTips_1!: Label;
  private endTenSSRTime = 0;

  readonly taps: Taps = {
    doubletip() {
      const { WANTED_REACH_STANDARD_AWARD } = TIME_LIMIT_ACTIVITY_TYPE;
      void commpanelmanager.showMainActivityPanel(getCurrentSceneScript(), undefined, 0, WANTED_REACH_STANDARD_AWARD);
    },
  };

  begin(isNewguide: boolean): void {
    this.doubletip.active = !isNewguide && isActivityOn();
    this.manageShowTenSSRTips();
    this.refreshGift();
  }

  private manageShowTenSSRTips(): void {
    // The setting holds two times joined by '|', and both ends count: '100|200' still shows the
    // strip at 200 and hides it at 201. Without a second part `end` is undefined and the strip
    // stays hidden.
    const [begin, end] = getCommConf(COMMCONF_LOTTERY_ADVANCED_WANTED_ACTIVE_TIME).split('|').map(Number);
    const now = getServerTime();
    this.tenssrtip.active = end !== undefined && begin <= now && now <= end;
    this.endTenSSRTime = end ?? 0;
    if (this.tenssrtip.active) this.timelbl.text = getCountDownTime(this.endTenSSRTime).countdown;
  }
  /** Called once a second, by the server's clock. */
  onSecond(): void {
    // The call that finds the time over hides the strip, and from then on this does nothing until
    // `begin` runs again.
    if (this.tenssrtip.active) this.manageShowTenSSRTips();
  }

  refreshGift(): void {
    this.nodeBottonGiftTips.active = awaitsFirstGift();
    this.lblBottonGiftTips_1.text = getTips('bottongifttips_x');
  }
}

function isActivityOn(): boolean {
  const key = getKpiActiveKey(KPI_ACTIVE_LOTTERY_ADVANCED_WANTED);
  const activity = key === null ? null : getKpiActiveCF(key);
  const now = getServerTime();
  // The zone only has to be a key of `mzoneid`; the value stored under it plays no part.
  return activity !== null && activity.ibegintime <= now && now <= activity.iendtime && getZoneID() in activity.mzoneid;
}
