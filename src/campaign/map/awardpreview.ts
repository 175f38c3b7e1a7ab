/*
 * Shows one confidante with her progress, or hides the whole strip. Everything is worked out anew
 * in refresh, which runs at the start and on each pulse; only the icon cell is kept between runs.
 */
import type { item } from '../../common/item';
import { getCommConf, getCommConfInt } from '../../data/configdata';
import {
  findFirstNotOwnBeautyIn7KingdenTask,
  get7KingdenBeautyTaskCurStatus,
  getCan7KingdenBeautyTaskGetAward,
  getConfidantes,
  getServerTime,
  getTaskInfoByType,
  isPveLvLimitActiveOpen,
} from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { DAY } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type Picture, type ProgressBar, type Sprite } from '../../engine';
import {
  COMMCONF_CONFIDANTE_BEAUTY_LIST,
  COMMCONF_CONFIDANTE_OPEN_MAP,
  COMMCONF_CONFIDANTE_SHOW_DAY,
  TASK_TYPE_CONFIDANTE,
} from '../../proto';
import { createItemIcon } from '../../shell/factories';
import { checkShowConfidanteFetters, isWon } from '../confidantes/confidantes';

/** The next of the seven confidantes, and how many of her requests are done. */
export class awardpreview extends Component {
  nodeItem!: Node;
  bar!: ProgressBar;
  lblCount!: Label;
  /** She has nothing left to ask for. */
  onebeautyfetters!: Node;

  /** Behind her, from the first one won on: a petal for each of the seven. */
  sevenbeauty!: Sprite;
  make?: { flower(won: readonly boolean[]): Picture };

  private cell: item | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }
  override start(): void {
    this.refresh();
  }

  refresh(): void {
    const tasks = getTaskInfoByType(TASK_TYPE_CONFIDANTE);
    // The last id in the list: 3|5|9 gives 9. Text that is no number gives NaN, which fails the
    // test last > 0 and keeps the strip hidden.
    const last = Number.parseInt(getCommConf(COMMCONF_CONFIDANTE_BEAUTY_LIST).split('|').at(-1) ?? '', 10);
    const next = findFirstNotOwnBeautyIn7KingdenTask();
    // When all have been won the strip stays for some days.
    const until = (tasks?.irefreshtime ?? 0) + (getCommConfInt(COMMCONF_CONFIDANTE_SHOW_DAY) || 0) * DAY;
    // Without a refresh time it is never over. With 3 days configured, it ends once server time
    // passes that time plus 3 * DAY.
    const isOver = !next && Boolean(tasks?.irefreshtime) && getServerTime() > until;
    const open = isPveLvLimitActiveOpen(COMMCONF_CONFIDANTE_OPEN_MAP) && Boolean(tasks) && last > 0 && !isOver;
    this.node.active = open;
    if (!open) return;
    // One whose award can be taken comes first, then the next to be won; the last of the list
    // remains when there is neither.
    const shown = getCan7KingdenBeautyTaskGetAward() || next || last;
    this.bar.node.active = next > 0;
    this.onebeautyfetters.active = next > 0 && checkShowConfidanteFetters(next);
    this.sevenbeauty.node.active = tasks?.icurinsid === 1;
    this.sevenbeauty.picture = this.make!.flower(getConfidantes().map(({ id }) => isWon(id)));
    const status = get7KingdenBeautyTaskCurStatus(shown);
    if (status) {
      // A needCount of 0 falls back to totalCount. With 3 of 4 done the bar stands at 0.75, and
      // the floor of 1 prevents a division by zero.
      const needed = status.needCount || status.totalCount;
      this.bar.progress = status.finishCount / Math.max(1, needed);
      this.lblCount.text = `${status.finishCount}/${needed}`;
    }
    // Made once and reused, or each pulse would add another icon to nodeItem.
    if (!this.cell) {
      this.cell = createItemIcon(this.nodeItem);
      this.cell.setBgVisible(false);
      this.cell.setCanClickShowDetail(false);
      this.cell.node.scale = 0.62;
    }
    this.cell.setItem(shown);
  }
}
