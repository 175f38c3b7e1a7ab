/*
 * Draws one way to get more maps, either a task of the day or the shop, and follows it when
 * tapped. updateItem keeps the access it is given, and whether a task is in it decides which half
 * of the row is seen. Taps are told apart by the name of the tapped node, so those names in the
 * scene are part of the logic. Collecting goes through onTaken, which shows the awards and then
 * has the other views refresh themselves.
 */
import type { item } from '../../../common/item';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getTips } from '../../../data/configdata';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../../engine';
import { reqGetTaskAward } from '../../../net/requestprotocol';
import {
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_TREASUER_SHOP_DAILY,
  type TCommAward,
  type TTaskDetail,
  type TTaskInfoCF,
} from '../../../proto';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { CommSkipScene, placeOf } from '../../../shell/gates';
import { setButtonString } from '../../../shell/nodes';
import type { PanelOwner, panelbase } from '../../../shell/panelbase';
import { showAwardAction } from '../../../shell/toasts';
import type { progressbar } from '../../../shell/widgets/progressbar';

/**
 * The group of the hub that holds the shop's page, handed over when the panel is opened there.
 */
const WISHES = 4;

/** A way to maps: a task of the day, or without one the shop. */
export interface Access {
  /**
   * What opened the panel. Ways that lead elsewhere start from here, because the panel itself is
   * hidden first.
   */
  readonly grandfather: PanelOwner | null;
  readonly father: panelbase;
  readonly task?: TTaskDetail;
  readonly config?: TTaskInfoCF;
}

export class treasureaccessitem extends Component {
  goshopnode!: Node;
  tasknode!: Node;
  titlelab!: Label;
  progressbar!: progressbar;
  award!: item;
  gobtn!: Button;
  getbtn!: Button;
  private access: Access | null = null;

  updateItem(_index: number, access: Access | null): void {
    this.access = access;
    if (!access) return;
    const { task, config } = access;
    this.goshopnode.active = !task;
    // The opposite of the line above, so exactly one half of the row is visible. The shop's half
    // needs no more data, and the method ends there.
    this.tasknode.active = task !== undefined;
    if (!task || !config) return;
    this.progressbar.setMaxAndCurrent(task.itotalcount, task.icurcount, false);
    this.titlelab.text = config.sinfodesc;
    this.award.setItem(config.iawardid, config.iawardnums);
    const isTaken = task.istatus === TASK_STATUS_OVER;
    // A task already collected keeps its button, greyed out and relabelled. The way to the task
    // shows just when this button doesn't, so an unfinished task offers only the way.
    this.getbtn.node.active = isTaken || task.istatus === TASK_STATUS_COMPLETED;
    this.getbtn.interactable = !isTaken;
    setButtonString(this.getbtn, getTips(isTaken ? 'alreadyreceive' : 'othergetlab'));
    this.gobtn.node.active = !this.getbtn.node.active;
  }

  onBtnClick(event: ClickEvent): void {
    // Before the first updateItem there is no access, and the empty object lets the fields be read
    // as undefined.
    const { grandfather, father, task, config } = this.access ?? {};
    const { name } = event.target;
    if (name === 'goshopbtn') {
      // The shop is another page of the same centre: this panel closes, so that the way back is one tap.
      father?.hide(true);
      void commpanelmanager.showMainActivityPanel(grandfather, WISHES, undefined, TIME_LIMIT_ACTIVITY_TYPE.TREASURE_SHOP);
    }
    if (name === 'gobtn' && config) {
      // Hidden before the jump, so that the panel doesn't stay on top of the place it leads to.
      father?.hide(true);
      CommSkipScene(grandfather ?? null, placeOf(config), true);
    }
    if (name === 'getbtn' && task)
      reqGetTaskAward(TASK_TYPE_TREASUER_SHOP_DAILY, task.itaskid, ({ vawardlist }) => this.onTaken(vawardlist));
  }
  /**
   * Runs with the awards from the server's answer. They are shown first, and the events afterwards
   * let the page and the red points catch up; the row doesn't change itself here.
   */
  private onTaken(awards: readonly TCommAward[]): void {
    showAwardAction(awards);
    postEvent(userEvent.refreshwartoken);
    postEvent(userEvent.refreshactivitycontent, this);
    postEvent(userEvent.refreshGoldFingerRedPoint);
  }
}
