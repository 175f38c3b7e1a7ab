/*
 * Draws one task with its progress, its points and a button that either leads to the place of the
 * task or collects its award. The status alone picks the button, and a tap goes on to the go or
 * claim callback of the entry. The row sends no request itself.
 */
import { getTips } from '../../data/configdata';
import { type Button, type ClickEvent, Component, type Label } from '../../engine';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER, type TTaskDetail, type TTaskInfoCF } from '../../proto';
import { placeOf } from '../../shell/gates';
import { setButtonString } from '../../shell/nodes';
import type { progressbar } from '../../shell/widgets/progressbar';

export interface WatchTask {
  readonly config: TTaskInfoCF;
  readonly task: TTaskDetail;
  readonly go: (scene: number) => void;
  readonly claim: (task: number) => void;
}

/** A task of the night watch: how far it is, and the points that it brings. */
export class wartokenitem2 extends Component {
  index = 0;
  lblTitle!: Label;
  lblInfo!: Label;
  lblPoints!: Label;
  bar!: progressbar;
  gotobtn!: Button;
  getawardbtn!: Button;
  private entry: WatchTask | null = null;

  updateItem(index: number, entry: WatchTask | null): void {
    this.index = index;
    this.entry = entry;
    if (!entry) return;
    const { config, task } = entry;
    this.lblTitle.text = config.sname;
    this.lblInfo.text = config.sinfodesc;
    this.lblPoints.text = String(config.iawardnums);
    this.bar.setMaxAndCurrent(task.itotalcount, task.icurcount);
    const isDone = task.istatus === TASK_STATUS_COMPLETED;
    const isOver = task.istatus === TASK_STATUS_OVER;
    // Exactly one of the two buttons shows. A completed task gets a live award button, one that is
    // over keeps that button but can't press it, and any other status gets the way to the task.
    this.gotobtn.node.active = !isDone && !isOver;
    this.getawardbtn.node.active = isDone || isOver;
    this.getawardbtn.interactable = isDone;
    setButtonString(this.getawardbtn, getTips(isOver ? 'alreadyreceive' : 'receive_2'));
  }

  onBtnClick({ target }: ClickEvent): void {
    // Both buttons end up here, so the target tells them apart: whatever isn't the go button
    // claims.
    if (!this.entry) return;
    const { config, task, go, claim } = this.entry;
    if (target === this.gotobtn.node) go(placeOf(config));
    else claim(task.itaskid);
  }
}
