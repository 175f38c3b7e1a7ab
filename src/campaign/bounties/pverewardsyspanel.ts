import { showAcquired } from '../../common/awards';
import { getAllTaskCF, getCommConf, getItemCF, getTips } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import {
  getDoubleActivityIsInTime,
  getHavePrivilege,
  getItemCount,
  getItemSpriteFrame,
  getProfileDb,
  getTaskInfoByType,
} from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node, Sprite } from '../../engine';
import { ask, type Won } from '../../net/ask';
import {
  COMMCONF_DOUBLE_DROP_AWARD_REWARD_ACTIVE_TIME,
  COMMCONF_REWARD_SYSTEM_REFRESH_MONEY,
  ParamWrapper_SORP as cmd,
  ITEMID_REWARD_POINTS,
  ITEMID_REWARD_REFRESH_VOLUME,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE,
  REWARD_SYSTEM_TASK_GRADE_EPIC,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_REWARD_SYSTEM,
  TASK_TYPE_REWARD_SYSTEM_ONE_KEY,
  TASK_UPDATE_TYPE_ADD,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { paysByHabit, uncoverPrice } from '../../shell/habit';
import { openPanel, panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import { isEarned } from './bounties.dots';
import type { Condition } from './conditions';
import type { pverewardsysitem } from './pverewardsysitem';
import type { pverewardsyslinepanel } from './pverewardsyslinepanel';

/** A bounty as its poster shows it. */
export interface Bounty {
  /** The board, and the scene on which it hangs. */
  readonly father: pverewardsyspanel;
  readonly grandfather: PanelOwner | null;
  readonly iTaskid: number;
  readonly name: string;
  readonly iGrade: number;
  readonly vtaskneedList: readonly Condition[];
  readonly awardid: number;
  readonly awardnums: number;
  /** Seconds that it takes. */
  readonly iTime: number;
  /** What it costs to take it on, in bounty points. */
  readonly iScore: number;
  iStatus: number;
  /** When the generals will be back, in the server's time. */
  totalTime: number;
}

const LINE_UP = 'pve/pverewardsyslinepanel';
const PRIVILEGES = 'pve/pverewardsysprivilegepanel';
const HELP = 29;
/** A list that doesn't come is asked for so often in all, with so many seconds between. */
const TRIES = { most: 3, pause: 1 };

/** New ones first, then those under way, then those that wait to be paid. */
const groups: readonly number[] = [TASK_STATUS_EMPTY, TASK_STATUS_UNCOMPLETED];
const groupOf = ({ iStatus }: Bounty): number => (groups.indexOf(iStatus) + groups.length + 1) % (groups.length + 1);

/** How long a bounty takes; the shortest ones half an hour. */
export const lengthOf = (seconds: number): string => `${Math.round(seconds / 360) / 10}${getTips('hour')}`;

/** How many bounty points the player has, and how many he can hold. */
export function showPoints(bar: progressbar): void {
  bar.setMaxAndCurrent(getItemCF(ITEMID_REWARD_POINTS)?.iheapsize ?? 0, getItemCount(ITEMID_REWARD_POINTS));
}

/** The bounty board: posters for favours that generals are sent to do, for hours. */
export class pverewardsyspanel extends panelbase {
  protected override readonly leavesAnimated = true;
  scorebar!: progressbar;
  lblTickets!: Label;
  list!: listview;
  notasktip!: Node;
  freerefreshbtn!: Button;
  refreshbtn!: Button;
  onekeygetbtn!: Button;
  /** Of the refresh that isn't free. */
  costicon!: Sprite;
  costlab!: Label;
  /** Shines when the player has both privileges. */
  ui_light_2!: Node;
  doublenode!: Node;

  itemlist: Bounty[] = [];
  private failures = 0;

  protected override readonly eachMorning = (): void => this.lookAgain();

  override onLoad(): void {
    super.onLoad();
    // A privilege that is bought over the board puts up another poster.
    registeNotificationCenter(userEvent.chargenotify, () => this.isShowing() && this.lookAgain(), this);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.failures = 0;
    this.onekeygetbtn.inviting = isEarned();
    this.reqInfo(TASK_TYPE_REWARD_SYSTEM);
  }
  // ---- what the server is asked

  /** The board as it is now; the one-key kind takes everything that has been earned. */
  reqInfo(taskType: number, fromTop = true): void {
    const shown = ({ vawardlist }: Won) => {
      if (taskType === TASK_TYPE_REWARD_SYSTEM_ONE_KEY) {
        if (vawardlist.length) void showAcquired(this.father, vawardlist, true);
        else showToast(getTips('bountiesunderway'));
      }
      this.loadInfo(fromTop);
    };
    const failed = () => {
      if (++this.failures < TRIES.most) this.scheduleOnce(() => this.reqInfo(taskType, fromTop), TRIES.pause);
    };
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: taskType }, shown, { onFail: failed });
  }
  /** Something was refused: a new day may have brought other posters. */
  readonly lookAgain = (): void => this.reqInfo(TASK_TYPE_REWARD_SYSTEM, false);
  private refreshTaskLisk(): void {
    this.setRefreshing(true);
    const itasktype = TASK_TYPE_REWARD_SYSTEM;
    ask(cmd.CMD_REFRESH_TASK_LIST, { itasktype }, () => this.loadInfo(true), { onDone: () => this.setRefreshing(false) });
  }
  private setRefreshing(running: boolean): void {
    for (const button of [this.freerefreshbtn, this.refreshbtn]) button.interactable = !running;
  }

  // ---- what it shows

  /** From the first poster on, or where the player has moved the board. */
  loadInfo(fromTop = false): void {
    this.buildList(fromTop);
    this.doublenode.active = getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_REWARD_ACTIVE_TIME);
    showPoints(this.scorebar);
    this.lblTickets.text = String(getItemCount(ITEMID_REWARD_REFRESH_VOLUME));
    this.managerPrivilegeAni();
    this.managerBtn();
    const { lineUp } = this;
    if (lineUp && !this.itemlist.some(({ iTaskid }) => iTaskid === lineUp.taskId)) lineUp.hide();
  }
  private buildList(fromTop: boolean): void {
    const tasks = Object.entries(getTaskInfoByType(TASK_TYPE_REWARD_SYSTEM)?.mtasklist ?? {});
    const definitions = getAllTaskCF(TASK_TYPE_REWARD_SYSTEM);
    this.itemlist = tasks
      .flatMap(([id, { itaskactualid, istatus, itotalcount }]): Bounty[] => {
        const task = definitions?.[itaskactualid];
        if (!task || istatus === TASK_STATUS_OVER) return [];
        const { sname: name, igrade: iGrade, vtaskneed: vtaskneedList, iawardid, iawardnums, icount, iscore } = task;
        const worth = { awardid: iawardid, awardnums: iawardnums, iTime: icount, iScore: iscore };
        const state = { iTaskid: Number(id), iStatus: istatus, totalTime: itotalcount };
        return [{ father: this, grandfather: this.father, name, iGrade, vtaskneedList, ...worth, ...state }];
      })
      .sort((a, b) => groupOf(a) - groupOf(b) || b.iGrade - a.iGrade);
    this.notasktip.active = !this.itemlist.length;
    this.list.show(this.itemlist, fromTop ? { at: 0, staggered: true } : {});
  }
  private managerPrivilegeAni(): void {
    this.ui_light_2.active =
      getHavePrivilege(PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE) &&
      getHavePrivilege(PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE);
  }
  private get isRefreshFree(): boolean {
    return (getProfileDb()?.strewardsystemdb?.ifreetime ?? 0) > 0;
  }
  /** Refreshing is free at first, then costs a ticket, then jade. */
  private managerBtn(): void {
    this.freerefreshbtn.node.active = this.isRefreshFree;
    this.refreshbtn.node.active = !this.isRefreshFree;
    this.setRefreshing(false);
    this.onekeygetbtn.inviting = isEarned();
    const ticket = getItemCount(ITEMID_REWARD_REFRESH_VOLUME) > 0;
    const price = ticket ? '1' : getCommConf(COMMCONF_REWARD_SYSTEM_REFRESH_MONEY);
    this.costicon.picture = getItemSpriteFrame(ticket ? ITEMID_REWARD_REFRESH_VOLUME : ITEMID_SHELL_MONEY);
    this.costlab.text = this.refreshbtn.price = price;
    const affordable = ticket || getItemCount(ITEMID_SHELL_MONEY) >= Number(price);
    this.costlab.node.color = affordable ? FontColor.WHITE : FontColor.RED;
  }

  // ---- sending generals

  showRewardSysLinePanel(bounty: Bounty): void {
    void openPanel<pverewardsyslinepanel>(this.father, LINE_UP, this, bounty);
  }
  /** Generals have left: their poster tells it at its place, until the board is built anew. */
  updateTaskItem(taskId: number): void {
    const bounty = this.itemlist.find(({ iTaskid }) => iTaskid === taskId);
    if (!bounty) return;
    bounty.iStatus = TASK_STATUS_UNCOMPLETED;
    bounty.totalTime = getTaskInfoByType(TASK_TYPE_REWARD_SYSTEM)?.mtasklist[taskId]?.itotalcount ?? 0;
    this.list.show(this.itemlist);
  }

  protected override readonly taps: Taps = {
    refreshbtn: () => this.askToRefresh(),
    freerefreshbtn: () => this.askToRefresh(),
    onekeygetbtn: () => this.reqInfo(TASK_TYPE_REWARD_SYSTEM_ONE_KEY),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    privilegebtn: () => openPanel(this.father, PRIVILEGES),
  };
  /** Great bounties aren't thrown away by a slip of the finger. */
  private askToRefresh(): void {
    if (paysByHabit('bounties', this.isRefreshFree)) return;
    const refresh = () => {
      uncoverPrice();
      this.refreshTaskLisk();
    };
    const great = ({ iStatus, iGrade }: Bounty) => iStatus === TASK_STATUS_EMPTY && iGrade >= REWARD_SYSTEM_TASK_GRADE_EPIC;
    if (!this.itemlist.some(great)) return refresh();
    void commpanelmanager.showOkCancelPanel(this.father, getTips('refreshepictasktip'), refresh);
  }

  // ---- what the new player's guide does here

  clickItemByIndex(index: number): void {
    (this.list.getListItem(index) as pverewardsysitem | null)?.pickUp();
  }
  autoSetPet(): void {
    this.lineUp?.autoSet();
  }
  doDispatch(): void {
    this.lineUp?.reqDoTask(TASK_UPDATE_TYPE_ADD);
  }
  private get lineUp(): pverewardsyslinepanel | null {
    const panel = panelOf<pverewardsyslinepanel>(this.father, LINE_UP);
    return panel?.isShowing() ? panel : null;
  }
}
