/*
 * Lists the milestones of one kind, claims their awards and leads to where unfinished ones are
 * made. show picks the source that lists and claims for that kind; tasks are built once their
 * request is answered, the others at once from data already held. Each row carries a callback into
 * onItemClick, which claims or leads away by status. After a claim, tasks change status in place,
 * while the others are put in order anew.
 */
import { getTips } from '../data/configdata';
import { getPveCurrentLevelName, getPveCurrentLevelTip, getSceneName } from '../data/datamanager';
import type { Label, Node } from '../engine';
import { ask } from '../net/ask';
import {
  ParamWrapper_SORP as cmd,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY_DIVENE,
  TASK_TYPE_GHOST_VALLEY_PK,
  TASK_TYPE_PVE_PK,
  TASK_TYPE_WOO_BEAUTY,
} from '../proto';
import { showCommAwardPanel } from '../shell/factories';
import { checkSlayerGodStatusIsPass, showSlayerGod } from '../shell/gamerules';
import { CommSkipScene } from '../shell/gates';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import { inOrder, isDue, type Milestone, type Milestones, ofNightPeak, ofTasks, ofWorldBoss } from './milestones';
import { setPanelTitle } from './panelframe';

/** Where milestones of a type are made: the scene, and the way there. */
const places: Readonly<Record<number, readonly [scene: string, skip: number]>> = {
  [TASK_TYPE_PVE_PK]: ['pvemainscene', 1],
  [TASK_TYPE_GHOST_VALLEY_PK]: ['ghostvalleyscene', 21],
  [TASK_TYPE_WOO_BEAUTY]: ['beautyownscene', 6],
  [TASK_TYPE_DAILY_DIVENE]: ['divinationscene', 32],
};
/** Where nothing is passed. */
const otherAwards: readonly number[] = [TASK_TYPE_WOO_BEAUTY, TASK_TYPE_DAILY_DIVENE];
const CHECK = 0.5;

/** All milestones of one kind, from what waits to what was taken. */
export class levelpassawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  nodeCurLv!: Node;
  lblCurLv!: Label;
  list!: listview;
  /** There while more than one waits. */
  btnTakeAll!: Node;
  tasktype: number | undefined;
  private source: Milestones = ofWorldBoss;
  private shown: Milestone[] = [];
  /** The list begins with the milestone that gives this. */
  private guidetoitemid = 0;

  override show(father: PanelOwner | null, taskType?: number | null, nightPeak = false, worldBoss = false, guideItem = 0): void {
    super.show(father);
    // Until the answer comes, those of another kind could be taken for these.
    if (taskType !== this.tasktype) this.list.show([]);
    this.tasktype = taskType ?? undefined;
    this.guidetoitemid = guideItem;
    this.nodeCurLv.active = taskType === TASK_TYPE_PVE_PK;
    if (!taskType || otherAwards.includes(taskType)) setPanelTitle(this.node, getTips('award_'));
    if (this.nodeCurLv.active) this.lblCurLv.text = `${getPveCurrentLevelTip()}: ${getPveCurrentLevelName()}`;
    if (taskType) {
      this.source = ofTasks(taskType);
      return ask(cmd.CMD_GET_TASK_LIST, { itasktype: taskType }, () => this.build());
    }
    // Without a task type one of the two flags must be set, or nothing is built; the boss wins if
    // both are.
    if (!worldBoss && !nightPeak) return;
    this.source = worldBoss ? ofWorldBoss : ofNightPeak;
    this.build();
  }
  private build(): void {
    // Null means that nothing is known yet, and what the list shows stays as it is.
    const milestones = this.source.list();
    if (!milestones) return;
    this.shown = inOrder(milestones);
    // Finds -1 when no award has the wanted id, which becomes 0 below, the top of the list.
    const at = this.shown.findIndex(({ awardArray }) => awardArray.some(({ id }) => id === this.guidetoitemid));
    // Used up by one build, so that building again after a claim starts at the top.
    this.guidetoitemid = 0;
    this.showList(Math.max(0, at));
  }
  private showList(at?: number): void {
    const callfn = (taskid: number, status: number) => this.onItemClick(taskid, status);
    this.list.show(
      this.shown.map((milestone) => ({ ...milestone, callfn })),
      at === undefined ? undefined : { at },
    );
    // A single one that waits is taken by its own row.
    this.btnTakeAll.active = this.shown.filter(isDue).length > 1;
  }

  /** For the guide. */
  clickFirstItem(): void {
    // Rows that wait come first after a build, so this claims if one waited then; otherwise it may
    // lead away as a tap on the row would.
    const [first] = this.shown;
    if (first) this.onItemClick(first.taskid, first.status);
  }
  onItemClick(taskid: number, status: number): void {
    if (status !== TASK_STATUS_COMPLETED) return this.goThere();
    this.claim([taskid]);
  }
  private claim(taskids: readonly number[]): void {
    this.source.claim(taskids, (awards) => {
      showCommAwardPanel(awards);
      if (this.tasktype) this.updateStatus();
      else this.build();
    });
    if (!this.tasktype) return;
    // Counted from the claim, not from its answer, and only for tasks.
    this.scheduleOnce(() => checkSlayerGodStatusIsPass(showSlayerGod), CHECK);
  }
  /** What was taken stays where it is until the panel is opened again. */
  private updateStatus(): void {
    // Statuses are matched by task id, since the source lists by count and the panel by what
    // waits. A task that the source no longer lists keeps the status it had.
    const now = new Map(this.source.list()?.map(({ taskid, status }) => [taskid, status]));
    for (const milestone of this.shown) milestone.status = now.get(milestone.taskid) ?? milestone.status;
    this.showList();
  }
  protected override readonly taps: Taps = {
    btnTakeAll: () => this.claim(this.shown.filter(isDue).map(({ taskid }) => taskid)),
  };
  /** An unfinished one leads to where it is made. */
  private goThere(): void {
    // The boss and the night's peak have no task type, hence no place, and the panel just closes.
    // It also closes if the player is already in the right scene: campaign levels in pvemainscene
    // hide it, and from anywhere else skip 1 is taken.
    const place = this.tasktype && places[this.tasktype];
    if (!place || getSceneName() === place[0]) this.hide();
    else CommSkipScene(this.father, place[1], true);
  }
}
