/*
 * Shows the league's running and waiting tasks as slips on a scrolling strip and settles the
 * finished ones. Opening the panel asks the server for the list; awards that come with it are
 * summed onto one sheet, and then `load` rebuilds the strip from the data manager. A finished task
 * arrives as an event, is claimed from the server and ends in the same award sheet and the same
 * `load`. The arrows and the player's finger both move the strip, so the place in sight is worked
 * out anew from the scroll offset before each turn.
 */
import { getAllTaskCF, getCommConfInt, getTips } from '../data/configdata';
import { getServerTime, getTaskInfoByType } from '../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../data/notification';
import { getCountDownTime } from '../data/times';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Button, Label, Node, ScrollView } from '../engine';
import { ask } from '../net/ask';
import { reqGetTaskAward, reqGetTaskListInfo } from '../net/requestprotocol';
import {
  COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME,
  ParamWrapper_SORP as cmd,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_TASK_BUILDING,
  TASK_STATUS_OVER,
  TASK_TYPE_LEAGUE,
  type TCommAward,
} from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { openShared } from '../shell/openpanel';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { scrollview } from '../shell/widgets/scrollview';
import type { leaguetaskawardpanel, TaskAward } from './leaguetaskawardpanel';
import type { FinishedTask, LeagueTask } from './leaguetaskitem';

/** Slips in sight. */
const SEEN = 3;

/** Tasks that the server has paid while nobody looked; all that is no money went into the lamp. */
function sumOf(awards: readonly TCommAward[]): TaskAward {
  const total = (isMeant: (id: number) => boolean) =>
    awards.reduce((sum, { iawardid, iawardnums }) => sum + (isMeant(iawardid) ? iawardnums : 0), 0);
  const monies = [ITEMID_LEAGUE_SKILL_MONEY, ITEMID_LEAGUE_SHOP_MONEY, ITEMID_MONEY];
  // The order of `monies` decides which sum lands in which name, so both lists must change
  // together.
  const [skillitemnum, storeitemnum, awardnum] = monies.map((money) => total((id) => id === money)) as [number, number, number];
  const buildingnum = total((id) => !monies.includes(id));
  // Awards of 5 and 6 skill money, 7 shop money, 800 money and 3 of another item give 11, 7, 800
  // and 3. Without money the id is 0 as well.
  return { skillitemnum, storeitemnum, buildingnum, awardid: awardnum ? ITEMID_MONEY : 0, awardnum };
}

/** The task hall: errands that take their time and pay by themselves; new ones come every few hours. */
export class leaguetaskpanel extends panelbase {
  slips!: scrollview;
  strip!: ScrollView;
  arrows!: readonly Node[];
  /** Stands there when nothing hangs on the beam. */
  empty!: Node;
  /** The hall's level, and how many tasks there are. */
  state!: Node;
  lblLevel!: Label;
  lblCount!: Label;
  purse!: readonly [copper: Node, jade: Node];
  gettaskbtn!: Button;
  lblRefresh!: Label;
  private tasks: readonly LeagueTask[] = [];
  /** The leftmost slip in sight. */
  private first = 0;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.leaguetaskaward, this.onFinished, this);
    for (const [i, money] of [ITEMID_MONEY, ITEMID_SHELL_MONEY].entries())
      commonprefabmanager.createItemLabel(money, this.purse[i])?.setBtnAddVisible(false);
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    this.strip.scrollToLeft();
    this.askForTasks();
  }

  private askForTasks(): void {
    reqGetTaskListInfo(TASK_TYPE_LEAGUE, ({ vawardlist }) => {
      if (vawardlist.length) this.showAward(sumOf(vawardlist));
      this.load();
    });
  }
  protected override readonly eachMorning = (): void => this.askForTasks();

  /**
   * An arrow field, because it is handed on unbound: as the answer to the refresh request and as
   * `onStarted` of each slip.
   */
  private readonly load = (): void => {
    this.state.active = true;
    this.lblLevel.text = getTips(
      'anotherleveltips',
      getUserDb('leagueDataDB')?.mbuildings[LEAGUE_TASK_BUILDING]?.icurrlevel ?? 1,
    );
    const list = getTaskInfoByType(TASK_TYPE_LEAGUE);
    if (!list) return;
    const rows = getAllTaskCF(TASK_TYPE_LEAGUE) ?? {};
    // Tasks without a configuration row and those already over drop out here, so the count, the
    // arrows and the paging see just what hangs on the strip.
    this.tasks = Object.keys(list.mtasklist)
      .sort()
      .map((id) => ({ task: list.mtasklist[Number(id)], row: rows[Number(id)], onStarted: this.load }))
      .filter(({ task, row }) => row && task.istatus !== TASK_STATUS_OVER);
    const { length } = this.tasks;
    for (const arrow of this.arrows) arrow.active = length > 0;
    this.empty.active = !length;
    this.lblCount.text = String(length);
    this.slips.show(this.tasks);
  };

  override update(): void {
    // Without a refresh time `next` is 0 and the button is free at once. A refresh at 1000 with a
    // wait of 500 frees it from 1500 on.
    const { irefreshtime = 0 } = getTaskInfoByType(TASK_TYPE_LEAGUE) ?? {};
    const next = irefreshtime && irefreshtime + getCommConfInt(COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME);
    const isReady = next <= getServerTime();
    this.gettaskbtn.interactable = isReady;
    this.lblRefresh.text = isReady ? '' : getCountDownTime(next).countdown;
  }

  /** Tasks that end together are collected one after the other. */
  private onFinished({ data }: BusEvent<FinishedTask>): void {
    // The task's index serves as the delay, which spreads out the claims of tasks that finish at
    // the same moment.
    this.scheduleOnce(() => this.collect(data), data.index);
  }
  private collect(finished: FinishedTask): void {
    // Looked up again after the delay, since the list may have changed by then; a task that is
    // gone or over is not claimed twice.
    const task = getTaskInfoByType(TASK_TYPE_LEAGUE)?.mtasklist[finished.taskid];
    if (!task || task.istatus === TASK_STATUS_OVER) return;
    reqGetTaskAward(TASK_TYPE_LEAGUE, finished.taskid, () => {
      this.showAward(finished);
      this.load();
    });
  }
  private showAward(award: TaskAward): void {
    const { father } = this;
    // A sheet that is already open takes the further award in, so claims in quick succession share
    // one panel.
    void openShared<leaguetaskawardpanel>(father, 'league/leaguetaskawardpanel', (panel) =>
      panel.isShowing() ? panel.addData(award) : panel.show(father, award),
    );
  }

  private get hidden(): number {
    // Also the number of single steps the strip can turn: 7 tasks leave 4, and 3 or fewer leave 0.
    return Math.max(0, this.tasks.length - SEEN);
  }
  private firstInSight(): number {
    const { strip } = this;
    // With 4 hidden slips and the strip halfway, 0.5 * 4 gives place 2. During a scroll the stored
    // goal counts instead, so quick taps add up rather than start from a place in between.
    const { x: most } = strip.getMaxScrollOffset();
    // A finger may have moved them meanwhile.
    if (most && !strip.isScrolling()) this.first = Math.round((strip.getScrollOffset().x / most) * this.hidden);
    return this.first;
  }
  private turnTo(place: number): void {
    const { hidden, strip } = this;
    // Nothing is out of sight, and the division below would be by zero.
    if (!hidden) return;
    this.first = Math.max(0, Math.min(hidden, place));
    // The inverse of `firstInSight`: place 1 of 4 hidden slips lies at a quarter of the greatest
    // offset.
    strip.scrollToOffset({ x: (this.first / hidden) * strip.getMaxScrollOffset().x }, 0.25);
  }

  protected override readonly taps: Taps = {
    backbtn: () => this.hide(),
    pageleft: () => this.turnTo(this.firstInSight() - 1),
    pageright: () => this.turnTo(this.firstInSight() + 1),
    gettaskbtn: () => ask(cmd.CMD_REFRESH_TASK_LIST, { itasktype: TASK_TYPE_LEAGUE }, this.load),
  };
}
