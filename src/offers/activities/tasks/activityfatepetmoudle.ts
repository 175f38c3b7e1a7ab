/*
 * Asks the server for the favours, keeps those whose grade matches the current day, and shows them
 * as a list beside the general behind the chosen one. updateView sends the request, do_updateView
 * turns the answer into wishes, and choose marks one of them and redraws the right side. The
 * chosen wish is shared state: it has to be settled before the list is shown, so that the rows
 * find isSelect already set. Meanwhile update counts down to the end of the day on its own, from
 * the end that updateView stored.
 */
import type { generalnamelabel } from '../../../common/generalnamelabel';
import { getAllTaskCF, getItemCF, getTips } from '../../../data/configdata';
import { petType } from '../../../data/constants';
import {
  getCollectPetMaxAttValue,
  getNextActiveUpdateTime,
  getPetCharacter,
  getServerTime,
  getTaskInfoByType,
  isFatePetActivePuttingOn,
  thingsIn,
} from '../../../data/datamanager';
import { getCountDownTime } from '../../../data/times';
import { Component, type Label, type Node } from '../../../engine';
import type { pet } from '../../../generals/pet';
import { ask } from '../../../net/ask';
import { ParamWrapper_SORP as cmd, TASK_TYPE_ATTACH_GENERAL } from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { placeOf } from '../../../shell/gates';
import type { listview } from '../../../shell/widgets/listview';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { activityfatepetitem, Wish } from './activityfatepetitem';

/** What life, attack, both defences and speed add to a general's power. */
const WEIGHTS = [0.67, 1, 0.85, 0.85, 1.6];
/**
 * Weighs each attribute by its place and cuts off the fraction, so the order of the attributes
 * matters. For 1000, 500, 300, 300, 100 the sum is 670 + 500 + 255 + 255 + 160 = 1840. Values past
 * the fifth count nothing.
 */
export const powerOf = (attributes: readonly number[]): number =>
  Math.trunc(attributes.reduce((sum, value, i) => sum + value * (WEIGHTS[i] ?? 0), 0));

/** Favours that generals ask for today, and who each of them is. */
export class activityfatepetmoudle extends Component implements ActivityModule {
  list!: listview;
  lblTime!: Label;
  petnode!: Node;
  namenode!: Node;
  lblPower!: Label;
  private day = 0;
  /**
   * Stays 0 until a day of favours has been seen, and until then update leaves the time label
   * alone.
   */
  private end = 0;
  private lastSecond = 0;
  private wishes: Wish[] = [];
  private chosen: Wish | null = null;
  private figure: pet | null = null;
  private nameLabel: generalnamelabel | null = null;

  show(): void {
    // The label starts hidden, because no general is known until the task list has arrived.
    // setRightContent shows it.
    this.nameLabel = commonprefabmanager.createGeneralNameLabel(this.namenode);
    this.nameLabel?.showNode(false);
    this.updateView();
  }
  updateView(): void {
    const today = isFatePetActivePuttingOn();
    // When no day is running, the former day and end are kept. The favours stay on the page and
    // the countdown can then read that it is over.
    if (today) Object.assign(this, { day: today, end: getNextActiveUpdateTime(0) });
    const request = { itasktype: TASK_TYPE_ATTACH_GENERAL };
    // The page may have been destroyed by the time the answer comes, so it is checked before
    // anything is drawn.
    ask(cmd.CMD_GET_TASK_LIST, request, () => this.isValid && this.do_updateView(), { waiting: false });
  }
  private do_updateView(): void {
    const tasks = getTaskInfoByType(TASK_TYPE_ATTACH_GENERAL)?.mtasklist;
    if (!tasks) return;
    const known = getAllTaskCF(TASK_TYPE_ATTACH_GENERAL) ?? {};
    const today = Object.keys(tasks)
      .sort()
      .filter((id) => known[Number(id)]?.igrade === this.day);
    // The ids were sorted as text before, and the sort by weight is stable, so favours of equal
    // weight keep that order.
    this.wishes = today
      .map((id): Wish => {
        const { sinfodesc, icount, iawardid, isortweight } = known[Number(id)];
        return {
          ...{
            taskid: Number(id),
            infodesc: sinfodesc,
            petid: icount,
            guidescene: placeOf(known[Number(id)]),
            sortweight: isortweight,
          },
          awardlist: thingsIn(iawardid),
          iStatus: tasks[Number(id)].istatus,
          isSelect: false,
        };
      })
      .sort((a, b) => b.sortweight - a.sortweight);
    // The general chosen before stays chosen.
    const chosen = this.wishes.find(({ taskid }) => taskid === this.chosen?.taskid) ?? this.wishes[0];
    // After a refresh the wishes are new objects. This replaces the old chosen one with its
    // successor of the same task id, and as the general is the same, the figure isn't set up
    // again.
    if (chosen) this.choose(chosen);
    this.list.show(this.wishes, { staggered: true, target: this, callback: this.clickLeftCallBack });
  }

  clickLeftCallBack(index: number, wish: Wish): void {
    // Compares objects, not task ids, which works because choose has put the current object here
    // after each refresh.
    if (wish === this.chosen) return;
    const before = this.chosen ? this.wishes.indexOf(this.chosen) : -1;
    this.choose(wish);
    // Only the two rows whose mark changes are redrawn. A place without a list item gives nothing
    // to update and is passed over.
    for (const place of [before, index]) (this.list.getListItem(place) as activityfatepetitem | null)?.updateSelect();
  }
  private choose(wish: Wish): void {
    if (this.chosen) this.chosen.isSelect = false;
    // Has to be worked out before chosen is overwritten. Two favours of the same general then
    // share one figure, and only the mark moves.
    const isOther = this.chosen?.petid !== wish.petid;
    wish.isSelect = true;
    this.chosen = wish;
    if (isOther) this.setRightContent(wish.petid);
  }
  private setRightContent(general: number): void {
    // The figure is built once and afterwards only given another general. If no node could be
    // made, the next choice tries again.
    if (!this.figure) {
      const node = getPetCharacter(general, petType.petBody);
      if (node) this.petnode.addChild(node);
      this.figure = node?.getComponent<pet>('pet') ?? null;
    }
    this.figure?.initHero(general, true);
    const quality = getItemCF(general)?.shquality ?? 0;
    this.lblPower.text = String(powerOf(getCollectPetMaxAttValue(general, quality, 1)));
    this.nameLabel?.showNode(true);
    this.nameLabel?.setGeneralData(general);
  }

  override update(): void {
    // The time is capped at the end, so once the end has passed it no longer changes: the closing
    // text is written once and later frames return early. A later end set by updateView starts the
    // countdown again.
    const now = Math.min(getServerTime(), this.end);
    if (now === this.lastSecond) return;
    this.lastSecond = now;
    this.lblTime.text = now < this.end ? getTips('countdown_2', getCountDownTime(this.end, true).countdown) : getTips('hasend');
  }
}
