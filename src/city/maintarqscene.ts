import type { funcopeninfo } from '../common/funcopeninfo';
import {
  getZoneOpenTime,
  isOpenLimitTimeActive,
  isOpenLimitTimeBagActive,
  isOpenSkyFallingActivity,
  isOpenTreasureHouseActive,
  isSeverOpenLessAWeek,
} from '../data/datamanager';
import { clearTimeKeepDays, DAY } from '../data/times';
import { entrance } from './entrance';
import { type Entrance, entrances, isClosed } from './entrances';
import { mainscene } from './mainscene';
import { left, onCalendar } from './offers';

const limitedActivities = [isOpenLimitTimeActive, isOpenTreasureHouseActive, isOpenSkyFallingActivity, isOpenLimitTimeBagActive];

/** Entrances that come and go by other rules here. */
const ways: Readonly<Record<string, Entrance>> = {
  ...entrances,
  btn_limittimeactivity: {
    ...entrances.btn_limittimeactivity,
    shown: onCalendar(() => limitedActivities.some((isOpen) => isOpen())),
  },
  /** While the zone is young, honours have a way of their own. */
  btn_career: {
    ...entrances.btn_career,
    shown: () => !isClosed(entrances.btn_career) && isSeverOpenLessAWeek(),
    note: () => left(clearTimeKeepDays(getZoneOpenTime() + 7 * DAY)),
  },
};

/** The city's second edition: the same home, seen from the lake in the evening. */
export class maintarqscene extends mainscene {
  preview!: funcopeninfo;
  override readonly ways = ways;

  override onLoad(): void {
    for (const each of this.node.getComponentsInChildren(entrance)) each.ways = ways;
    super.onLoad();
  }
  /** Without boards the houses keep their doors, and the way to the first fight stays. */
  protected override hideSomeUi(): void {
    this.node.addChild(this.hud.getChild('pvebtn')!);
    this.hud.active = false;
    for (const { sign, lock } of this.houses.getComponentsInChildren(entrance)) {
      sign?.removeFromParent();
      lock?.node.removeFromParent();
    }
  }

  override start(): void {
    super.start();
    this.preview.show(true);
    if (!this.hud.active && !this.guide.isNewGuiding) this.pointToRoad();
  }

  override refreshMainTaskInfo(): void {
    this.tasks.show(this, true, true);
  }
}
