import { getLeagueTaskFixedAward, getTips } from '../data/configdata';
import { getItemSpriteFrame, getServerTime, grown } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { getCountDownTime, HOUR, makeApproxTimeString } from '../data/times';
import { userEvent } from '../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type Picture, type ProgressBar, type Sprite } from '../engine';
import { ask } from '../net/ask';
import {
  ParamWrapper_SORP as cmd,
  TASK_STATUS_EMPTY,
  TASK_TYPE_LEAGUE,
  TASK_UPDATE_TYPE_ADD,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../proto';
import type { TaskAward } from './leaguetaskawardpanel';

export interface LeagueTask {
  readonly task: TTaskDetail;
  readonly row: TTaskInfoCF;
  /** Called when the server has answered a start, whatever it said. */
  readonly onStarted: () => void;
}
/** What a task brings whose time is up, and its place on the beam from 1. */
export interface FinishedTask extends TaskAward {
  readonly taskid: number;
  readonly index: number;
}

const durationText = (seconds: number): string =>
  seconds < HOUR ? makeApproxTimeString(seconds) : Math.floor(seconds / HOUR) + getTips('hour');

/** A slip on the beam of the task hall: an errand, what it brings and, once begun, how long it still takes. */
export class leaguetaskitem extends Component {
  paper!: Sprite;
  /** By grade, from 1. */
  papers!: readonly Picture[];
  stars!: readonly Node[];
  lblName!: Label;
  lblText!: Label;
  lblDuration!: Label;
  lblSkillMoney!: Label;
  lblShopMoney!: Label;
  awardIcon!: Sprite;
  lblAward!: Label;
  startbtn!: Node;
  progress!: Node;
  bar!: ProgressBar;
  lblTime!: Label;
  private entry?: LeagueTask;
  private index = 0;
  /** The task has ended and its event has been posted, so it isn't posted again. */
  private isOver = false;

  updateItem(index: number, entry: LeagueTask): void {
    const { task, row } = entry;
    const { skillitemnum, storeitemnum } = getLeagueTaskFixedAward(row.igrade);
    Object.assign(this, { entry, index: index + 1, isOver: false });
    this.paper.picture = this.papers[Math.max(1, Math.min(this.papers.length, row.igrade)) - 1];
    for (const [i, star] of this.stars.entries()) star.active = i < row.igrade;
    this.lblName.text = row.sname;
    this.lblText.text = row.sinfodesc;
    this.lblDuration.text = durationText(row.icount);
    this.lblSkillMoney.text = `X${skillitemnum}`;
    this.lblShopMoney.text = `X${storeitemnum}`;
    this.awardIcon.picture = getItemSpriteFrame(row.iawardid);
    this.lblAward.text = `X${grown(row.iawardid, row.iawardnums)}`;
    this.lblTime.text = '';
    this.bar.progress = 1 - (task.itotalcount - task.icurcount) / row.icount;
    this.showProgress(task.istatus !== TASK_STATUS_EMPTY);
  }
  private showProgress(isRunning: boolean): void {
    this.progress.active = isRunning;
    this.startbtn.active = !isRunning;
  }

  override update(): void {
    if (!this.entry || this.entry.task.istatus === TASK_STATUS_EMPTY) return;
    const { task, row } = this.entry;
    const left = task.itotalcount - getServerTime();
    this.bar.progress = 1 - left / row.icount;
    this.lblTime.text = getCountDownTime(task.itotalcount).countdown;
    if (left > 0 || this.isOver) return;
    this.isOver = true;
    const own = { awardid: row.iawardid, awardnum: grown(row.iawardid, row.iawardnums) };
    const finished: FinishedTask = { taskid: task.itaskid, index: this.index, ...getLeagueTaskFixedAward(row.igrade), ...own };
    postEvent(userEvent.leaguetaskaward, finished);
  }

  onBtnClick(event: ClickEvent): void {
    if (event.target !== this.startbtn) return;
    const { task, onStarted } = this.entry!;
    this.bar.progress = 0;
    this.showProgress(true);
    const start = { itasktype: TASK_TYPE_LEAGUE, itaskid: task.itaskid, iupdatetype: TASK_UPDATE_TYPE_ADD, icount: 1 };
    // Refused, the slip gets its button back.
    ask(cmd.CMD_DO_TASK_COUNT, start, undefined, { onDone: onStarted });
  }
}
