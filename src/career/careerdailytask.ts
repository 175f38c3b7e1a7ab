import { steadyorder } from '../common/steadyorder';
import { getAllTaskCF, getCommConfInt, getTips } from '../data/configdata';
import { getTaskInfoByType } from '../data/datamanager';
import { postEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../engine';
import { ask, type Won } from '../net/ask';
import { reqGetTaskAward } from '../net/requestprotocol';
import {
  COMMCONF_TASK_DAILY_RESETTING_HOUR,
  ParamWrapper_SORP as cmd,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_WEEK,
  type TAwardStatus,
  type TCommAward,
} from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { CommSkipScene, placeOf } from '../shell/gates';
import type { PanelOwner } from '../shell/panelbase';
import type { listview } from '../shell/widgets/listview';
import type { progressbar } from '../shell/widgets/progressbar';
import { careerdailytaskitem, type TaskEntry } from './careerdailytaskitem';

/** The track on which the boxes stand. */
const TRACK = { from: -450, length: 700 };
/** How far the player's mark may run past the last box. */
const BEYOND = 1.05;

/** A box on the track, with the score that opens it below. */
export interface ScoreBox {
  readonly node: Node;
  readonly face: Sprite;
  readonly score: Label;
  readonly redtip: Node;
  readonly taken: Node;
}

/** Who shows the page: opens what is in a box, and hears when something was taken. */
export interface TaskHost extends PanelOwner {
  showDailyBoxPanel(award: TCommAward, score: number, status: number, type: number): void;
  onTaskTaken(): void;
}

const isClaimable = ({ task }: TaskEntry): boolean => task.istatus === TASK_STATUS_COMPLETED;
/** What can be taken comes first, then what is under way, then what is done. */
const rankOf = (entry: TaskEntry): number => (isClaimable(entry) ? 0 : entry.task.istatus);

/** The tasks of the day or the week, and the boxes that their score opens. */
export class careerdailytask extends Component {
  list!: listview;
  bar!: progressbar;
  lblScore!: Label;
  /** Runs along the track with the score. */
  marker!: Node;
  lblMarker!: Label;
  lblReset!: Label;
  boxes!: readonly ScoreBox[];
  faces!: { readonly closed: Picture; readonly open: Picture };
  host!: TaskHost;

  private type: number = TASK_TYPE_DAILY;
  private readonly order = new steadyorder(({ task }: TaskEntry) => task.itaskid, isClaimable);

  override onLoad(): void {
    registeNotificationCenter(userEvent.clickdailytaskscore, this.onBoxTaken, this);
  }

  /** Another type starts at the top; without one the page takes up what has changed. */
  loadInfo(type?: number): void {
    this.type = type ?? this.type;
    const reset = this.type === TASK_TYPE_WEEK ? 'weektaskrefreshTip' : 'dailytaskrefreshTip';
    this.lblReset.text = getTips(reset, getCommConfInt(COMMCONF_TASK_DAILY_RESETTING_HOUR));
    const isNew = type !== undefined;
    this.list.show(this.order.arrange(this.entries(), isNew), isNew ? { at: 0, staggered: true } : {});
    this.showScore();
  }
  private entries(): TaskEntry[] {
    const known = getAllTaskCF(this.type) ?? {};
    return Object.entries(getTaskInfoByType(this.type)?.mtasklist ?? {})
      .flatMap(([id, task]) => (known[Number(id)] ? { config: known[Number(id)], task } : []))
      .sort((a, b) => rankOf(a) - rankOf(b));
  }

  // ---- score and boxes

  /** The boxes that have a place on the track, those for little score first. */
  private gifts(): [score: number, gift: TAwardStatus][] {
    const gifts = Object.entries(getTaskInfoByType(this.type)?.sttaskscore?.mscoregift ?? {});
    return gifts
      .map(([score, gift]) => [Number(score), gift] as [number, TAwardStatus])
      .sort(([a], [b]) => a - b)
      .slice(0, this.boxes.length);
  }
  private showScore(): void {
    const score = getTaskInfoByType(this.type)?.sttaskscore?.iscore ?? 0;
    const gifts = this.gifts();
    const most = gifts.at(-1)?.[0];
    const share = most ? score / most : 0;
    this.lblScore.text = this.lblMarker.text = String(score);
    this.bar.setPercent(Math.min(1, share));
    this.marker.active = most !== undefined;
    this.marker.x = TRACK.from + Math.min(BEYOND, share) * TRACK.length;
    for (const [i, box] of this.boxes.entries()) {
      const [needed, gift] = gifts[i] ?? [];
      box.node.active = needed !== undefined;
      if (!needed || !most) continue;
      box.node.x = TRACK.from + (needed / most) * TRACK.length;
      box.score.text = String(needed);
      box.taken.active = gift?.istatus === TASK_STATUS_OVER;
      box.redtip.active = gift?.istatus === TASK_STATUS_COMPLETED;
      box.face.picture = box.taken.active ? this.faces.open : this.faces.closed;
    }
  }
  canOpen(index: number): boolean {
    return this.gifts()[index]?.[1].istatus === TASK_STATUS_COMPLETED;
  }
  clickDailyBox(index: number): void {
    const [score, gift] = this.gifts()[index] ?? [];
    if (!score || !gift?.stcommaward) return;
    if (gift.istatus === TASK_STATUS_COMPLETED) this.reqGetDailyBoxGift(this.type, score);
    else this.host.showDailyBoxPanel(gift.stcommaward, score, gift.istatus, this.type);
  }
  reqGetDailyBoxGift(itasktype: number, iscore: number): void {
    const onOk = ({ vawardlist }: Won) => {
      postEvent(userEvent.clickdailytaskscore);
      commpanelmanager.showDialAwardPanel(this.host, vawardlist, {
        title: getTips('congratulationsacquire'),
      });
    };
    ask(cmd.CMD_GET_TASK_SCORE_AWARD, { itasktype, iscore }, onOk);
  }
  private onBoxTaken(): void {
    this.loadInfo();
    this.host.onTaskTaken();
  }

  // ---- tasks

  onBtnClick({ target }: ClickEvent): void {
    const box = /^boxbtn(\d)$/.exec(target.name);
    if (box) return this.clickDailyBox(Number(box[1]) - 1);
    for (let node: Node | null = target; node; node = node.parent) {
      const cell = node.getComponent(careerdailytaskitem);
      if (cell) return this.goOrClaim(cell.entry);
    }
  }
  private goOrClaim({ config, task }: TaskEntry): void {
    if (task.istatus === TASK_STATUS_UNCOMPLETED) CommSkipScene(this.host, placeOf(config), true);
    if (task.istatus === TASK_STATUS_COMPLETED) this.reqGetTaskAward(task.itaskid);
  }
  reqGetTaskAward(task: number): void {
    const onOk = ({ vawardlist }: Won) => {
      postEvent(userEvent.showCommAwardArray, vawardlist);
      this.loadInfo();
      this.host.onTaskTaken();
    };
    reqGetTaskAward(this.type, task, onOk);
  }
  canClaim(n: number): boolean {
    const entry = this.list.getListData<TaskEntry>(n - 1);
    return entry !== null && isClaimable(entry);
  }
  /** The guide does for the player what the n-th task's button does; false when nothing comes of it. */
  setDailyTaskNewguideStep(n: number): boolean {
    const entry = this.list.getListData<TaskEntry>(n - 1);
    if (entry) this.goOrClaim(entry);
    return entry !== null && rankOf(entry) < TASK_STATUS_OVER;
  }
}
