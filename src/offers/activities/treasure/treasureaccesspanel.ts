/*
 * Lists the ways to earn one item: the day's treasure house tasks, followed by one entry that has
 * no task. Opening it records the visit, so the first-look dot goes out, and then asks the server
 * for the task list. The reply is not read directly: load draws from the local task data, and runs
 * again whenever refreshwartoken is posted.
 */
import { getAllTaskCF } from '../../../data/configdata';
import { getItemCount, getItemSpriteFrame, getTaskInfoByType } from '../../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import type { Label, Sprite } from '../../../engine';
import { ask } from '../../../net/ask';
import { ParamWrapper_SORP as cmd, TASK_TYPE_TREASUER_SHOP_DAILY } from '../../../proto';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import type { listview } from '../../../shell/widgets/listview';
import { recordEnterTreasureHouse } from '../treasurehouse.dots';
import type { Access } from './treasureaccessitem';

/**
 * Counts requests, not repeats: after failures one and two another goes out a second later, and
 * the third failure ends it.
 */
const TRIES = 3;

/** Where maps of the treasure house come from: small things to do each day, and the shop. */
export class treasureaccesspanel extends panelbase {
  override bHideClickOut = true;
  icon!: Sprite;
  iconnum!: Label;
  listview!: listview;
  private itemId = 0;
  private tried = 0;

  protected override readonly eachMorning = (): void => this.askForTasks();

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.refreshwartoken, this.load, this);
  }

  override show(father: PanelOwner | null, itemId: number): void {
    super.show(father);
    recordEnterTreasureHouse();
    postEvent(userEvent.refreshGoldFingerRedPoint);
    postEvent(userEvent.refreshactivitycontent, this);
    this.itemId = itemId;
    this.tried = 0;
    this.listview.clearList();
    this.askForTasks();
  }

  private readonly askForTasks = (): void => {
    const onFail = () => {
      if (++this.tried < TRIES) this.scheduleOnce(this.askForTasks, 1);
    };
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_TREASUER_SHOP_DAILY }, () => this.load(), { onFail });
  };

  private load(): void {
    // A reply or a bus event can arrive after the panel has been closed.
    if (!this.isValid || this.bExit) return;
    this.icon.picture = getItemSpriteFrame(this.itemId);
    this.iconnum.text = String(getItemCount(this.itemId));
    const mine = getTaskInfoByType(TASK_TYPE_TREASUER_SHOP_DAILY)?.mtasklist;
    if (!mine) return this.listview.clearList();
    const known = getAllTaskCF(TASK_TYPE_TREASUER_SHOP_DAILY) ?? {};
    // Tasks without a configuration entry are dropped, since a row needs both records.
    const tasks = Object.values(mine).flatMap((task): Access[] => {
      const config = known[task.itaskid];
      return config ? [{ grandfather: this.father, father: this, task, config }] : [];
    });
    // The last row carries neither task nor config, and it is there even when no task is left.
    this.listview.show([...tasks, { grandfather: this.father, father: this }]);
  }
}
