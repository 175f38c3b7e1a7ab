/*
 * Presents one of two great generals, chosen by task type, with the tasks that win him and the
 * time left. show picks the offer, fills the view from the tasks already known and asks the server
 * for fresh ones, whose answer runs fill again. fill records each task's status and guide scene,
 * and the buttons and taps work from those two maps. A tap on a finished task collects its award;
 * on an open one it closes the panel and leads to the task. Collecting the general himself closes
 * the panel and informs its owner.
 */
import type { item } from '../../common/item';
import { getAllTaskCF, getCommConf, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getPetCharacter, getPetName, getServerTime, getTaskInfoByType, isPveLvLimitActiveOpen } from '../../data/datamanager';
import { DAY, getCountDownTime } from '../../data/times';
import { type Button, type Label, type Node, type Picture, type RichText, reporter, type Sprite } from '../../engine';
import type { pet } from '../../generals/pet';
import { reqGetTaskAward, reqGetTaskListInfo } from '../../net/requestprotocol';
import {
  COMMCONF_KILL_GOD_OPEN_MAP,
  COMMCONF_KILL_GOD_SHOW_DAY,
  COMMCONF_SWORD_GOD_SHOW_DAY,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_KILL_GOD,
  TASK_TYPE_SWORD_GOD,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { CommSkipScene } from '../../shell/gates';
import { getCanvas } from '../../shell/navigation';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** The general himself is the first task's award; the others lead there. */
const MAIN = 1;
/**
 * title is the place of the heading in titlespriteframe, and days the key of the configured length
 * of the offer.
 */
const [SWORD, KILL] = [
  { general: 20_005, days: COMMCONF_SWORD_GOD_SHOW_DAY, title: 0 },
  { general: 20_003, days: COMMCONF_KILL_GOD_SHOW_DAY, title: 1 },
];

type City = PanelOwner & { updateSlayerGodStatus?(): void };
/**
 * A task that is not known yet has no status and counts as not open, so tapping its button does
 * nothing.
 */
const isOpen = (status: number | undefined): boolean => status === TASK_STATUS_EMPTY || status === TASK_STATUS_UNCOMPLETED;

/** A great general comes along with whoever does some small things for him within a few days. */
export class slayergodpanel extends panelbase<City> {
  override bHideClickOut = true;
  lblActiveTime_title!: Label;
  lblActiveTime!: Label;
  lblTips!: Label;
  lblProgress!: Label;
  petnode!: Node;
  petname!: Label;
  titlesprite!: Sprite;
  titlespriteframe: readonly Picture[] = [];
  btnTopItem!: Button;
  nodeTopItem!: item;
  /** Of the three small things, as are the labels and buttons. */
  nodeBottonItem!: readonly item[];
  /** Of a button that leads to the task, and of one that gives its award. */
  faces!: readonly Button['pictures'][];
  btnBottonItem!: readonly Button[];
  lblBottonItem!: readonly RichText[];
  counts!: readonly Label[];
  nodeProgressTipsBar!: Node;
  segments!: readonly Sprite[];
  /** Unlit, then each segment's own. */
  progressframes: readonly Picture[] = [];

  private type = 0;
  private offer = SWORD;
  private end = 0;
  private figure: pet | null = null;
  /**
   * Keyed by task id, and holding only tasks that have a configuration.
   */
  private readonly status = new Map<number, number>();
  private readonly ways = new Map<number, number>();

  protected override readonly taps: Taps = {
    // The button turns grey a moment after the panel has opened.
    btnget: () => this.status.get(MAIN) === TASK_STATUS_COMPLETED && this.collect(MAIN),
    // Button numbers run one behind task ids, since task 1 is the general himself.
    btnGoto1: () => this.help(2),
    btnGoto2: () => this.help(3),
    btnGoto3: () => this.help(4),
    lblName: () => this.tellAboutGeneral(),
  };

  override onLoad(): void {
    super.onLoad();
    this.lblActiveTime_title.text = `${getTips('activitytime')}: `;
    this.lblTips.text = getTips('slayergodpaneltips');
    this.lblProgress.text = getTips('finishprogress');
  }

  override show(father: PanelOwner | null, taskType: number = TASK_TYPE_SWORD_GOD): void {
    // Leaves before anything is set, so a panel that already shows the other general stays as it
    // is.
    if (taskType === TASK_TYPE_KILL_GOD && !isPveLvLimitActiveOpen(COMMCONF_KILL_GOD_OPEN_MAP)) return;
    super.show(father);
    this.type = taskType;
    this.offer = taskType === TASK_TYPE_KILL_GOD ? KILL : SWORD;
    const { general, title } = this.offer;
    this.titlesprite.picture = this.titlespriteframe[title] ?? null;
    this.petname.text = getPetName(general);
    // Both generals use the same task ids, so entries left from one would pass for the other's.
    this.status.clear();
    this.ways.clear();
    // What is known of his tasks stands there until the answer comes, and not those of the other one.
    this.fill();
    // fill only schedules its own pass over the buttons, 0.3 seconds later.
    this.setButtons();
    this.askForTasks();
    this.invite();
  }
  /**
   * Tries again every 0.5 seconds until the figure can be made. As an arrow function it keeps its
   * this when the scheduler calls it.
   */
  private readonly invite = (): void => {
    const { general } = this.offer;
    // show can run again for the same general, whose figure then stays.
    if (this.figure?.petid === general) return;
    this.figure?.node.destroy();
    const node = getPetCharacter(general, petType.petBody);
    this.figure = node?.getComponent<pet>('pet') ?? null;
    // At the first log-in the looks of generals may still be on their way.
    if (!node || !this.figure) return this.scheduleOnce(this.invite, 0.5);
    node.scale = 0.8;
    this.petnode.addChild(node);
    this.figure.isLarge = true;
    this.figure.setData(general, false);
  };

  override update(): void {
    this.lblActiveTime.text =
      this.end > getServerTime() ? getTips('countdown_2', getCountDownTime(this.end, true).countdown) : '';
  }

  // ---- tasks

  private askForTasks(): void {
    // The answer may arrive after the panel has been destroyed.
    reqGetTaskListInfo(this.type, () => this.isValid && this.fill());
  }
  private fill(): void {
    const list = getTaskInfoByType(this.type);
    if (!list) return;
    // With 3 configured days the offer ends 3 * DAY after the refresh time; a missing or
    // non-numeric setting adds nothing.
    this.end = list.irefreshtime + (Number(getCommConf(this.offer.days)) || 0) * DAY;
    const known = getAllTaskCF(this.type) ?? {};
    for (const task of Object.values(list.mtasklist)) {
      const { itaskid: id, istatus, icurcount, itotalcount } = task;
      const config = known[id];
      // Three small items allow ids 1 to 4; any other would miss the item, label and button
      // arrays, which are indexed by id - 2.
      if (id < MAIN || id > MAIN + this.nodeBottonItem.length) {
        reporter.error('error here!', `task ${id} of type ${this.type}`);
        continue;
      }
      if (!config) continue;
      this.status.set(id, istatus);
      this.ways.set(id, config.iguidescene);
      if (id === MAIN) {
        // With icurcount 2 the first two segments take frames 1 and 2, and the third takes the
        // unlit frame 0.
        for (const [i, segment] of this.segments.entries())
          segment.picture = this.progressframes[i < icurcount ? i + 1 : 0] ?? null;
        this.nodeTopItem.setItem(config.iawardid, config.iawardnums);
        continue;
      }
      this.nodeBottonItem[id - 2].setItem(config.iawardid, config.iawardnums);
      this.lblBottonItem[id - 2].text = config.sname;
      // A count may run past its goal: 35 of 30 is shown as 30/30.
      this.counts[id - 2].text = `${Math.min(icurcount, itotalcount)}/${itotalcount}`;
    }
    this.scheduleOnce(this.setButtons, 0.3);
  }
  private readonly setButtons = (): void => {
    for (const [id, status] of this.status) {
      const isMain = id === MAIN;
      const button = isMain ? this.btnTopItem : this.btnBottonItem[id - 2];
      const ready = status === TASK_STATUS_COMPLETED;
      const text = isMain ? ['unclaimed', 'receive_'] : ['gotofinish', 'getlab'];
      setButtonStringByCfgTips(button, isOpen(status) ? text[0] : ready ? text[1] : 'alreadyreceive');
      if (!isMain) {
        button.pictures = this.faces[Number(ready)];
        button.sprite!.picture = button.pictures.normal!;
      }
      // The general's own button works only once his task is completed; a small one also works
      // while its task is open, to lead there. An award already collected disables either.
      button.interactable = ready || (!isMain && isOpen(status));
    }
  };

  // ---- taps

  private help(task: number): void {
    const status = this.status.get(task);
    if (status === TASK_STATUS_COMPLETED) return this.collect(task);
    if (!isOpen(status)) return;
    const { father } = this;
    this.hide(true);
    CommSkipScene(father, this.ways.get(task) ?? 0, true);
  }
  private collect(task: number): void {
    reqGetTaskAward(this.type, task, ({ vawardlist }) => {
      // Stands before the validity check, so the awards are shown even if the panel has gone
      // meanwhile.
      void showCommAwardPanel(vawardlist);
      if (!this.isValid) return;
      // The fresh list brings the new status, and with it the button of a collected award.
      if (task !== MAIN) return this.askForTasks();
      // Drops a pending pass over the buttons or another attempt at the figure before the panel
      // goes.
      this.unscheduleAll();
      this.hide(true);
      // Lets the owner update its entrance; an owner without that method is passed over.
      this.father?.updateSlayerGodStatus?.();
    });
  }
  private tellAboutGeneral(): void {
    if (this.type === TASK_TYPE_KILL_GOD) void commpanelmanager.showCommonGeneralInfoPanel(getCanvas(), this.offer.general);
  }
}
