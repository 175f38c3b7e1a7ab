/*
 * Fills one row of the awards page from a letter task: heading, count, bar, awards, and either a
 * button or the seal, chosen by the task's status.
 */
import { showAwards } from '../../common/levelpassawarditem';
import { extractIDnum, getchnNumFromNum } from '../../data/datamanager';
import { type Button, Component, type Label, type Node, type ProgressBar } from '../../engine';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER } from '../../proto';
import type { LetterTask } from './letters';

/** What is given for having a number of a source's letters. */
export class pveintelligenceawarditem extends Component {
  titlelab!: Label;
  numlab!: Label;
  bar!: ProgressBar;
  awardnode!: Node;
  button!: Button;
  /** Seal on what has been taken. */
  gettip!: Node;

  entry: LetterTask | null = null;

  updateItem(index: number, entry: LetterTask): void {
    this.entry = entry;
    const { task, info } = entry;
    const { istatus: status, icurcount, itotalcount } = task;
    this.titlelab.text = `${getchnNumFromNum(index + 1)}、${info.sinfodesc}`;
    this.numlab.text = `${icurcount}/${itotalcount}`;
    // 3 of 5 gives 0.6; a total of 0 is divided by 1, so the bar never gets NaN from 0 / 0.
    this.bar.progress = icurcount / Math.max(1, itotalcount);
    showAwards(this.awardnode, { awardArray: extractIDnum(info.iawardid, info.iawardnums), status });
    this.button.node.active = status !== TASK_STATUS_OVER;
    // While a task is under way its button is seen but can't be pressed; once the award is taken,
    // the seal stands in its place.
    this.button.interactable = status === TASK_STATUS_COMPLETED;
    this.gettip.active = status === TASK_STATUS_OVER;
  }
}
