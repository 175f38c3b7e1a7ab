import type { item } from '../common/item';
import { getConfigStruct, getTaskInfoCF, getTips } from '../data/configdata';
import { registeNotificationCenter } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, type Label, moveTo, type Node } from '../engine';
import { TASK_STATUS_COMPLETED, TASK_TYPE_MAIN, type TTaskDetail } from '../proto';
import { createItemIcon } from '../shell/factories';

const SLIDE_TAG = 10000;
/** Its progress counts chapters and levels as thousands and units. */
const LEVELS_WON = 280;

export function progressOf(task: TTaskDetail, category: number): string {
  const count = (value: number) => (category === LEVELS_WON ? value % 1000 : value);
  return `${count(task.icurcount)}/${count(task.itotalcount)}`;
}

/** The current main task on a scene: what to do, how far it is, and the first thing to win. */
export class maintaskinfo extends Component {
  itempos!: Node;
  /** Shown when the award can be taken; `bg` otherwise. */
  lighteff!: Node;
  bg!: Node;
  titlelab!: Label;
  progresslab!: Label;

  private item: item | null = null;
  private slides = false;
  private isNarrow = false;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }

  /** Slides in from its container's place by its own width, on wide strips a little more. */
  show(_host: unknown, narrow = false, still = false): void {
    this.slides = !still;
    this.isNarrow = narrow;
    this.node.active = false;
    this.refresh();
  }
  refresh(): void {
    const comes = !this.node.active;
    const task = getUserDb('maintaskinfo');
    const config = task && getTaskInfoCF(TASK_TYPE_MAIN, task.itaskid);
    this.node.active = Boolean(config);
    if (!task || !config) return;
    this.titlelab.text = config.sname;
    this.progresslab.text = `${getTips('progress')}${getTips('colon')}${progressOf(task, config.icategory)}`;
    this.lighteff.active = task.istatus === TASK_STATUS_COMPLETED;
    this.bg.active = !this.lighteff.active;
    this.showAward(config.iawardid);
    if (comes && this.slides) this.playActionIn(this.isNarrow);
  }

  /** The best thing in the packet; the award may also be a thing by itself. */
  private showAward(award: number): void {
    const packet = getConfigStruct('mpacketcfMap', award)?.vitemlist ?? [];
    const best = packet.toSorted((a, b) => b.isortlvl - a.isortlvl)[0]?.iitemid ?? award;
    if (!getConfigStruct('mitemcfMap', best)) return;
    if (!this.item) {
      this.item = createItemIcon(this.itempos);
      this.item.node.scale = 0.5;
      this.item.setCanClickShowDetail(false);
    }
    this.item.setItem(best);
  }

  playActionIn(narrow: boolean): void {
    const { node } = this;
    node.stopActionByTag(SLIDE_TAG);
    node.setPosition(0, 0);
    node.runAction(moveTo(0.2, node.width + (narrow ? 0 : 20), 0), SLIDE_TAG);
  }
}
