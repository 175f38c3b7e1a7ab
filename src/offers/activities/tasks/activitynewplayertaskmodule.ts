/*
 * Shows the welcome tasks of one category, picked from the activity the page was opened for. show
 * stores the activity and the category, and updateView fetches the tasks, after which
 * getTaskFinish builds the rows, passes them through the steady order and fills the list. The
 * category has to be set before updateView runs, because the answer is filtered by it. Once the
 * list is filled, the rest of the hub is told through an event and the onChange callback.
 */
import { steadyorder } from '../../../common/steadyorder';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getAllTaskCF } from '../../../data/configdata';
import { extractIDnum, getKpiActiveCF } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { getUserDb } from '../../../data/userdata';
import { userEvent } from '../../../data/userevent';
import { Component, type Node } from '../../../engine';
import { reqGetTaskListInfo } from '../../../net/requestprotocol';
import * as proto from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { getTaskWelcomeCarnivalSubtype } from '../../../shell/gamerules';
import type { PanelOwner } from '../../../shell/panelbase';
import type { listview } from '../../../shell/widgets/listview';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import type { NewcomerTask } from './newplayertaskactiveitem';

/** Tasks for charges: those above this sum stay hidden until it has been reached. */
const CHARGES = 237;
const GREAT_SUM = 5000;

type Tasks = { readonly [id: number]: proto.TTaskDetail };
type Definitions = { readonly [id: number]: proto.TTaskInfoCF } | null;

/** The tasks of a kind: first what is still to be done or collected, then the rest. */
function tasksOfCategory(category: number, tasks: Tasks, definitions: Definitions): NewcomerTask[] {
  const found: NewcomerTask[] = [];
  // The ids are sorted as text, not as numbers, so 10 would come before 9. This order decides
  // which tasks the break below cuts off.
  for (const id of Object.keys(tasks).sort()) {
    const [{ icurcount, itotalcount, istatus }, definition] = [tasks[Number(id)], definitions?.[Number(id)]];
    if (definition?.icategory !== category) continue;
    found.push({
      taskid: Number(id),
      curcount: icurcount,
      maxcount: itotalcount,
      awardArray: extractIDnum(definition.iawardid, definition.iawardnums),
      title: definition.sname,
      status: istatus,
      sortValue: definition.isortweight,
      guideScene: definition.iguidescene,
    });
    // The task for the great sum has already been added here, so it stays visible itself. While it
    // is uncompleted, the charge tasks that follow it in the order of ids are left out.
    if (category === CHARGES && itotalcount === GREAT_SUM && istatus === proto.TASK_STATUS_UNCOMPLETED) break;
  }
  const isOver = ({ status }: NewcomerTask) => Number(status === proto.TASK_STATUS_OVER);
  // Collected tasks get 1 and all others 0, so the collected ones sink to the end. Within both
  // parts the greater sortValue comes first, and equal ones keep the order of their ids.
  return found.sort((a, b) => isOver(a) - isOver(b) || b.sortValue - a.sortValue);
}

/** Tasks with which the city welcomes new players. */
export class activitynewplayertaskmodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;
  private activity = -1;
  private place = 0;
  private onChange: ((place: number) => void) | null = null;
  /** The kind of tasks that is shown. */
  private category: number | undefined;
  /**
   * Kept for the life of the page, so that arrange can work across refreshes. It tells rows apart
   * by task id and is told which of them are ready to be collected.
   */
  private readonly order = new steadyorder(
    ({ taskid }: NewcomerTask) => taskid,
    ({ status }) => status === proto.TASK_STATUS_COMPLETED,
  );

  show(
    parameters: ModuleParameters | undefined,
    _owner: PanelOwner | null,
    place: number,
    onChange: (place: number) => void,
  ): void {
    const activity = parameters?.activeType ?? -1;
    Object.assign(this, { activity, place, onChange });
    const categories = getTaskWelcomeCarnivalSubtype(activity);
    // The charge page takes the last of its categories, every other activity the first. With no
    // categories this is undefined, and the list is shown empty.
    this.category = activity === TIME_LIMIT_ACTIVITY_TYPE.CHARGE_REACH ? categories.at(-1) : categories[0];
    commonprefabmanager.createActivityContentBg(this.nodeBg, activity, getKpiActiveCF(activity));
    this.updateView();
  }
  updateView(): void {
    // The answer may come after the page has been destroyed, and then nothing is drawn.
    reqGetTaskListInfo(proto.TASK_TYPE_WELCOME_CARNIVAL, () => this.isValid && this.getTaskFinish());
  }
  private getTaskFinish(): void {
    const { activity, category } = this;
    const tasks = getUserDb('alltask')?.[proto.TASK_TYPE_WELCOME_CARNIVAL]?.mtasklist;
    // Returns before the event and onChange, so neither is sent for a page without tasks.
    if (!tasks || category === undefined) return this.list.show([]);
    const rows = tasksOfCategory(category, tasks, getAllTaskCF(proto.TASK_TYPE_WELCOME_CARNIVAL));
    this.list.show(this.order.arrange(rows, false), { staggered: true });
    postEvent(userEvent.clickedLimitTimeActiveLabelItem, `${activity}_${category}`);
    this.onChange?.(this.place);
  }
}
