import type { awardrow } from '../../career/awardrow';
import { getTips } from '../../data/configdata';
import { extractIDnum } from '../../data/datamanager';
import { dottedDate } from '../../data/times';
import { type Button, Component, type Label, type Node } from '../../engine';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER } from '../../proto';
import { CommSkipScene } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { PeakTask } from './peaktasks';

/** Chapter and level of the campaign stand in one number. */
const LEVELS_WON = 280;

/** Seconds in which a second tap isn't meant for the way that has come up there. */
const HASTE = 1;

/** How much of the target is reached; of levels those in the target's own chapter count. */
function progressOf({ task: { icurcount, itotalcount }, config: { icategory } }: PeakTask): [current: number, total: number] {
  if (icategory !== LEVELS_WON) return [icurcount, itotalcount];
  const isBefore = Math.floor(icurcount / 100) < Math.floor(itotalcount / 100);
  return [isBefore ? 0 : icurcount % 100, itotalcount % 100];
}

/** A task of the king's peak: what it asks, how far it is, what it gives; the way there, the award, or the day it was done. */
export class kingpeaktaskitem extends Component {
  index = -1;
  destitlelab!: Label;
  deslab!: Label;
  bar!: progressbar;
  itempos!: awardrow;
  btnGoto!: Button;
  finishicon!: Node;
  finishtimelab!: Label;
  private entry!: PeakTask & { readonly claim: (taskId: number) => void };

  /** Its award waits; a row that is still empty has none. */
  get isDone(): boolean {
    return this.entry?.task.istatus === TASK_STATUS_COMPLETED;
  }
  updateItem(_index: number, entry: kingpeaktaskitem['entry']): void {
    const wasDone = this.isDone;
    this.entry = entry;
    // The finger that has just taken the award may tap once more.
    if (wasDone && !this.isDone) this.btnGoto.rest(HASTE);
    const { istatus, ifinishtime } = entry.task;
    const { sname, sinfodesc, iawardid, iawardnums } = entry.config;
    this.destitlelab.text = sname;
    this.deslab.text = sinfodesc;
    const [current, total] = progressOf(entry);
    this.bar.setMaxAndCurrent(total, current);
    this.itempos.show(iawardid ? extractIDnum(iawardid, iawardnums) : []);
    const isOver = istatus === TASK_STATUS_OVER;
    this.finishicon.active = isOver;
    this.finishtimelab.text = dottedDate(ifinishtime);
    this.btnGoto.node.active = !isOver;
    setButtonString(this.btnGoto, getTips(this.isDone ? 'getlab' : 'goto'));
  }

  onBtnClick(): void {
    const { task, config, claim } = this.entry;
    if (this.isDone) claim(task.itaskid);
    else CommSkipScene(getCurrentSceneScript(), config.iguidescene, true);
  }
}
