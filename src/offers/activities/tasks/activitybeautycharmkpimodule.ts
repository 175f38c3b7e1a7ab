/*
 * Shows the beauty of the day with her charms and the charm tasks, split into parts by tabs.
 * updateView first lets meet set up the day's beauty and parts if needed, then draws the charms
 * and asks the server for the task list; the rows are drawn when the answer comes. A tab only
 * changes part and draws the tasks again from what is already loaded. The hub learns through
 * onChange that the red point may have changed, and a timer keeps the remaining time up to date.
 */
import type { beauty } from '../../../beauties/beauty';
import type { glamouritem } from '../../../beauties/gifts/glamouritem';
import { getTips } from '../../../data/configdata';
import { petType } from '../../../data/constants';
import {
  getBeautyCharacter,
  getBeautyCharmActivityOnline,
  getBeautyCharmActivityTodayBeautyID,
  getBeautyCharmTaskCF,
  getBeautyDb,
  getBeautyName,
  getBeautyNatureInt,
  getItemColor,
  getServerTime,
  getTaskInfoByType,
  getZoneDay,
} from '../../../data/datamanager';
import { getCountDownTime, getMidNightTimeOfTomorrow } from '../../../data/times';
import { type ClickEvent, Component, type Label, type Node, type Sprite, type Toggle } from '../../../engine';
import { reqGetTaskListInfo } from '../../../net/requestprotocol';
import { TASK_TYPE_BEAUTY_GLAMOUR_LVL, type TTaskInfoCF } from '../../../proto';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import type { PanelOwner } from '../../../shell/panelbase';
import { resmanager } from '../../../shell/resmanager';
import type { listview } from '../../../shell/widgets/listview';
import type { ActivityModule, mainactivitypanel } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { isBeautyCharmTaskAbleToHarvest } from '../status';
import type { CharmTask } from './activitybeautycharmkpiawarditem';

const RULES = 37;
/**
 * Seconds. Twice a second keeps the shown time at most about half a second behind.
 */
const TICK = 0.5;

/** The day's beauty, her charms, and what she gives to whoever raises them. */
export class activitybeautycharmkpimodule extends Component implements ActivityModule {
  nodeBeauty!: Node;
  glamours!: readonly glamouritem[];
  namelab!: Label;
  natureicon!: Sprite;
  /** What the chosen part of the day asks for. */
  lblCurTarget!: Label;
  lblActiveTimeNum!: Label;
  list!: listview;
  /** The day's parts, the easiest first. */
  tabs!: readonly Toggle[];
  tabLabels!: readonly (readonly Label[])[];
  tabDots!: readonly Node[];
  private centre: mainactivitypanel | null = null;
  private place = 0;
  private onChange: ((place: number) => void) | null = null;
  private beauty = 0;
  private figure: Node | null = null;
  /**
   * The day that meet has set up, counted as getZoneDay() + 1, which is also the key of the day's
   * tasks.
   */
  private day = 0;
  /**
   * 0 until the first meet; countDown writes nothing before that.
   */
  private end = 0;
  private parts: readonly (readonly TTaskInfoCF[])[] = [];
  /**
   * Index into parts. It survives an update, so the player stays on the tab he chose.
   */
  private part = 0;

  override onLoad(): void {
    this.schedule(() => this.countDown(), TICK);
  }
  show(
    _parameters: ModuleParameters | undefined,
    _owner: PanelOwner | null,
    place: number,
    onChange: (place: number) => void,
    centre: mainactivitypanel,
  ): void {
    Object.assign(this, { place, onChange, centre });
    this.updateView(true);
  }
  updateView(first = false): void {
    // Each day of the activity belongs to another beauty.
    if (first || (this.day !== getZoneDay() + 1 && getBeautyCharmActivityOnline())) this.meet();
    // Must come after meet, which decides whose charms these are.
    this.showCharms();
    // The answer may come after the panel has gone, hence the check before drawing.
    reqGetTaskListInfo(TASK_TYPE_BEAUTY_GLAMOUR_LVL, () => this.isValid && this.showTasks());
  }

  private meet(): void {
    this.end = getMidNightTimeOfTomorrow();
    this.beauty = getBeautyCharmActivityTodayBeautyID();
    this.day = getZoneDay() + 1;
    const parts = getBeautyCharmTaskCF()[this.day] ?? {};
    // Sorted by the grade of each part's first task; an empty part counts as 0 and comes to the
    // front.
    this.parts = Object.values(parts).sort(([a], [b]) => (a?.isongrade ?? 0) - (b?.isongrade ?? 0));
    for (const [i, tab] of this.tabs.entries()) {
      // With a single part there is nothing to choose, and no tab is shown.
      tab.node.active = i < this.parts.length && this.parts.length > 1;
      for (const label of this.tabLabels[i]) label.text = getTips('charmxlevel', i + 1);
    }
    // Shows the time at once instead of waiting for the next tick.
    this.countDown();
    // Time and tabs are set by now; without a beauty, her figure, name and nature are left as they
    // were.
    if (!this.beauty) return;
    // The old figure goes first, or two would stand in the same spot after a change of day.
    this.figure?.destroy();
    this.figure = getBeautyCharacter(this.beauty, petType.petBody);
    if (this.figure) this.nodeBeauty.addChild(this.figure);
    this.figure?.getComponent<beauty>('beauty')?.setData(this.beauty);
    this.namelab.text = getBeautyName(this.beauty);
    this.namelab.node.color = getItemColor(this.beauty);
    const nature = `beautynature${getBeautyNatureInt(this.beauty)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
  }
  private showCharms(): void {
    const own = getBeautyDb(this.beauty);
    for (const [i, charm] of this.glamours.entries()) {
      // Her own charm values if the player has her, the basic ones of that beauty if not.
      if (own) charm.setGlamourDB(this.beauty, own.vglamourdb[i]);
      else charm.setBeautyBaseGlamour(this.beauty);
    }
  }
  private showTasks(): void {
    const tasks = getTaskInfoByType(TASK_TYPE_BEAUTY_GLAMOUR_LVL)?.mtasklist ?? {};
    // The dots of all parts are set before the chosen part is looked at, so they are right even
    // when that part is missing.
    for (const [i, part] of this.parts.entries())
      this.tabDots[i].active = isBeautyCharmTaskAbleToHarvest(this.day, part[0]?.isongrade);
    this.updateRedPoint();
    const part = this.parts[this.part];
    if (!part) return;
    const first = part[0];
    // Without progress for the first task the label keeps its text.
    if (first && tasks[first.iid]) this.lblCurTarget.text = getTips('gecharmskilllevel', first.icondition, first.isongrade);
    const rows = part.flatMap((definition): CharmTask[] => {
      const progress = tasks[definition.iid];
      // A task the server has sent no progress for gets no row.
      return progress ? [{ definition, progress, beauty: this.beauty, page: this }] : [];
    });
    this.list.show(rows, { staggered: true });
  }
  private countDown(): void {
    // Once the end has passed the label is emptied, so no negative time is shown.
    if (this.end) this.lblActiveTimeNum.text = getServerTime() <= this.end ? getCountDownTime(this.end).countdown : '';
  }

  /** Closes the whole centre: what the player looks for is behind it. */
  hide(): void {
    this.centre?.hide();
  }
  updateRedPoint(): void {
    this.onChange?.(this.place);
  }
  onBtnClick(event: ClickEvent): void {
    if (event.target.name === 'btnHelp') void commpanelmanager.showHelpPanel(this.centre, RULES);
    // Any button that isn't a tab, the help button included, gives -1 and ends here.
    const part = this.tabs.findIndex(({ node }) => node === event.target);
    if (part < 0) return;
    this.part = part;
    this.showTasks();
  }
}
