/*
 * Draws one welcome task with its progress and awards, and collects or leads on when tapped.
 * updateItem keeps the task, and onBtnClick works on the kept one. collectTask stands apart from
 * the row because the favours of the generals use it too, with their own task type. After a
 * successful collection it doesn't touch the row: it posts events, and the row changes when the
 * page fills it again.
 */
import { fillCells, type item } from '../../../common/item';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type Button, type ClickEvent, Component, type Label } from '../../../engine';
import { ask, type Won } from '../../../net/ask';
import * as proto from '../../../proto';
import { CommSkipScene } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { progressbar } from '../../../shell/widgets/progressbar';
import { inCurrency } from '../../payments/prices';

export interface NewcomerTask {
  readonly taskid: number;
  readonly curcount: number;
  readonly maxcount: number;
  readonly awardArray: readonly { id: number; num: number }[];
  readonly title: string;
  /** TASK_STATUS_... */
  readonly status: number;
  readonly sortValue: number;
  /** Where it is done. */
  readonly guideScene: number;
}

/** Collects what a task gives; the scene shows it, and the page comes up to date. */
export function collectTask(itasktype: number, itaskid: number): void {
  const onOk = ({ vawardlist }: Won) => {
    postEvent(userEvent.showCommAwardArray, vawardlist);
    postEvent(userEvent.refreshactivitycontent);
  };
  // Both events are posted from the success callback, so the awards shown are those the server
  // names in its answer, not those the row had drawn.
  ask(proto.ParamWrapper_SORP.CMD_GET_TASK_AWARD, { itasktype, itaskid }, onOk);
}

/** A task of the welcome: what to do, how far it is, and what it gives. */
export class newplayertaskactiveitem extends Component {
  index = 0;
  deslab!: Label;
  progressbar!: progressbar;
  cells!: readonly item[];
  btnGoto!: Button;
  btnGet!: Button;
  btnNotAble!: Button;
  private task: NewcomerTask | null = null;

  updateItem(index: number, task: NewcomerTask): void {
    Object.assign(this, { index, task });
    const { title, status, awardArray, maxcount } = task;
    this.deslab.text = inCurrency(title);
    // One status, one button: the way, the collecting or the dead one. Any other status leaves all
    // three hidden.
    this.btnGoto.node.active = status === proto.TASK_STATUS_UNCOMPLETED;
    this.btnGet.node.active = status === proto.TASK_STATUS_COMPLETED;
    this.btnNotAble.node.active = status === proto.TASK_STATUS_OVER;
    // The count is capped at the goal, so 70 of 60 reads 60/60 and the bar never runs past its
    // end.
    const count = Math.min(task.curcount, maxcount);
    this.progressbar.setLabString(`${count}/${maxcount}`);
    // A goal of 0 would divide by zero, so the bar is left empty then.
    this.progressbar.setPercent(maxcount ? count / maxcount : 0);
    // With fewer awards than cells, the first cells stay empty.
    const free = Math.max(0, this.cells.length - awardArray.length);
    // With 5 cells and 2 awards, free is 3: three empty places come first and the awards fill the
    // last two cells. With more awards than cells, free stays at 0.
    const cells = fillCells(this.cells, [...Array<undefined>(free), ...awardArray]);
    for (const cell of cells) cell.showSelectStatusNode(status === proto.TASK_STATUS_OVER);
  }

  onBtnClick({ target }: ClickEvent): void {
    if (!this.task) return;
    if (target === this.btnGet.node) collectTask(proto.TASK_TYPE_WELCOME_CARNIVAL, this.task.taskid);
    if (target === this.btnGoto.node) CommSkipScene(getCurrentSceneScript(), this.task.guideScene, true);
  }
}
