import { getTaskInfoCF } from '../data/configdata';
import { dateToString } from '../data/times';
import type { Label, Node } from '../engine';
import { fadeIn, scaleTo, together } from '../engine';
import { TASK_TYPE_HONOR, type TTaskDetail } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';

/** The scroll lies open, and the seal comes down on it. */
const SEAL_AT = 0.5;

/** An achievement that somebody has shared: what was done and when, on a scroll with a seal. */
export class careersharepanel extends panelbase {
  lblTitle!: Label;
  lblContent!: Label;
  lblDate!: Label;
  stamp!: Node;

  override onLoad(): void {
    super.onLoad();
    this.bHideClickOut = true;
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.stamp.stopAllActions();
    this.stamp.active = false;
    this.unschedule(this.seal);
    this.scheduleOnce(this.seal, SEAL_AT);
  }
  private readonly seal = (): void => {
    Object.assign(this.stamp, { active: true, opacity: 0, scale: 1.8 });
    this.stamp.runAction(together(fadeIn(0.12), scaleTo(0.2, 1, 1, 'backOut')));
  };

  setTaskDetail(task?: TTaskDetail | null): void {
    const config = task && getTaskInfoCF(TASK_TYPE_HONOR, task.itaskid);
    if (!config) return;
    this.lblTitle.text = config.sname;
    this.lblContent.text = config.sinfodesc;
    this.lblDate.text = dateToString(task.ifinishtime, false, true).replaceAll('-', '.');
  }
}
