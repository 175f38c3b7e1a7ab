import type { item } from '../../common/item';
import { type Button, Component, type Label, type Node } from '../../engine';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER } from '../../proto';
import type { progressbar } from '../../shell/widgets/progressbar';
import { type Request, STAGE } from './confidantes';

/** Levels are counted within their chapter; before it there are none. */
const levels = (wanted: number, reached: number): readonly [total: number, count: number] => [
  wanted % 1000,
  Math.max(0, reached - (wanted - (wanted % 1000))),
];

/** Something a confidante asks for, what it is worth to her, and the way there. */
export class pveconfidanteitem extends Component {
  namelab!: Label;
  desclab!: Label;
  bar!: progressbar;
  cell!: item;
  gotobtn!: Button;
  getawardbtn!: Button;
  /** Seal on what she has thanked for. */
  done!: Node;

  request: Request | null = null;

  updateItem(_index: number, request: Request): void {
    this.request = request;
    const { info, task } = request;
    const { istatus: status, icurcount, itotalcount } = task;
    this.namelab.text = info.sname;
    this.desclab.text = info.sinfodesc;
    const isStage = info.icategory === STAGE;
    this.bar.setMaxAndCurrent(...(isStage ? levels(itotalcount, icurcount) : ([itotalcount, icurcount] as const)));
    this.cell.setItem(info.iawardid, info.iawardnums);
    const isDone = status === TASK_STATUS_COMPLETED || status === TASK_STATUS_OVER;
    this.gotobtn.node.active = !isDone;
    this.getawardbtn.node.active = status === TASK_STATUS_COMPLETED;
    this.done.active = status === TASK_STATUS_OVER;
  }
}
