import { getTips } from '../data/configdata';
import { extractIDnum, getNextLevelPassAward } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { type ClickEvent, Component, type Label, type Node } from '../engine';
import { ask } from '../net/ask';
import { reqGetTaskAward } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_PVE_PK,
  type TNightPeakDayAwardCF,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { showCommAwardPanel } from '../shell/factories';
import { presentSlayerGod } from '../shell/gamerules';
import { getCurrentSceneScript } from '../shell/navigation';
import { showAwards } from './levelpassawarditem';
import type { Milestone } from './milestones';

/** The campaign's hardest early fight, after which the slayer god presents himself. */
const SLAYER_LEVEL = 5010;
const LABEL = 120;
/** From the middle of the word to the first award. */
const BESIDE = 26;
/** Width that each award takes. */
const AWARD = 61;

/** The next milestone at the edge of a scene: a tap takes what waits, another button shows all of them. */
export class levelpassawardfloatbox extends Component {
  lblTitle!: Label;
  nodeItems!: Node;
  lblGet!: Label;
  nodeGet!: Node;
  nodeShowPanel!: Node;
  /** What takes the award, and what shows all of them: as wide as the awards. */
  areas!: readonly Node[];
  /** Behind an award that can be taken. */
  glow!: Node;
  tasktype = 0;
  private nightPeakMode = false;
  private entry: Milestone | null = null;
  private getAwardCallfn: ((index: number) => void) | null = null;

  override onLoad(): void {
    if (!this.entry) this.node.opacity = 0;
  }

  /** The next of the tasks of a type; `loaded` when their list has just come. */
  updateData(taskType: number, loaded = false): void {
    this.nightPeakMode = false;
    this.tasktype = taskType;
    const read = () => {
      const lists = getUserDb('alltask');
      if (this.isValid && lists) this.showEntry(getNextLevelPassAward(taskType, lists));
    };
    if (loaded) read();
    else ask(cmd.CMD_GET_TASK_LIST, { itasktype: taskType }, read, { waiting: false });
  }
  updateNightPeakDayWinAward(row: TNightPeakDayAwardCF | undefined, state: number | undefined, index: number): void {
    if (!row) return;
    this.nightPeakMode = true;
    const status = state === undefined ? TASK_STATUS_UNCOMPLETED : state === 0 ? TASK_STATUS_COMPLETED : TASK_STATUS_OVER;
    const awardArray = extractIDnum(row.iawardid, row.iawardnums);
    this.showEntry({ taskid: index, awardArray, title: getTips('winxtimes', row.idaywin), status, sortValue: index });
  }
  private showEntry(entry: Milestone | null): void {
    this.entry = entry;
    this.node.opacity = entry ? 255 : 0;
    this.nodeGet.active = this.glow.active = entry?.status === TASK_STATUS_COMPLETED;
    this.nodeShowPanel.active = Boolean(entry) && !this.nodeGet.active;
    if (!entry) return;
    this.lblTitle.text = entry.title;
    const cells = showAwards(this.nodeItems, entry);
    for (const cell of cells) cell.setCanClickShowDetail(false);
    for (const area of this.areas) area.width = Math.max(1, cells.length) * AWARD;
    this.placeAwards();
  }
  /** Awards that can be taken stand beside the word. More than three reach away from the edge of the screen, not towards it. */
  private placeAwards(): void {
    const half = this.areas[0].width / 2;
    const way = Math.sign(this.lblGet.node.x);
    const more = way * Math.max(0, 2 * half - 3 * AWARD);
    this.lblGet.node.x = way * LABEL + more;
    const x = this.nodeGet.active ? more - way * (half + BESIDE - LABEL) : more / 2;
    for (const node of [this.nodeItems, this.lblTitle.node, this.glow, ...this.areas]) node.x = x;
  }

  setGetAwardCallback(callback: (index: number) => void): void {
    this.getAwardCallfn = callback;
  }
  setGetLabelRight(right: boolean): void {
    this.lblGet.node.x = right ? LABEL : -LABEL;
    this.placeAwards();
  }
  setGuideToItem(item: number): void {
    if (item) void commpanelmanager.showLevelPassAwardPanel(getCurrentSceneScript(), this.tasktype, item);
  }

  onBtnClick({ target }: Pick<ClickEvent, 'target'>): void {
    if (target.name === 'btnGet') return this.take();
    const scene = getCurrentSceneScript();
    if (this.nightPeakMode) void commpanelmanager.showNightPeakDailyAwardPanel(scene);
    else void commpanelmanager.showLevelPassAwardPanel(scene, this.tasktype);
  }
  /** Takes the award that waits, and shows the next milestone. */
  take(): void {
    const { entry, tasktype } = this;
    if (entry?.status !== TASK_STATUS_COMPLETED) return;
    if (this.nightPeakMode) return this.getAwardCallfn?.(entry.taskid);
    reqGetTaskAward(tasktype, entry.taskid, ({ vawardlist }) => {
      const isSlayers = tasktype === TASK_TYPE_PVE_PK && entry.sortValue === SLAYER_LEVEL;
      showCommAwardPanel(vawardlist, isSlayers ? presentSlayerGod : undefined);
      this.showEntry({ ...entry, status: TASK_STATUS_OVER });
      ask(cmd.CMD_GET_ALL_TASK_LIST, {}, () => this.isValid && this.updateData(tasktype, true), { waiting: false });
    });
  }
}
