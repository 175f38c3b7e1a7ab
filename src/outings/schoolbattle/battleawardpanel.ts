/*
 * Shows the award table for yesterday's place or for the best place, one at a time. Opening the
 * panel or tapping a tab runs open, which keeps the type, checks its toggle and has loadInfo fill
 * the labels and the list for that type. Each row carries a callback that redraws the list once
 * its award is taken.
 */
import { getAllData, getCommConfInt, getTips } from '../../data/configdata';
import { getSchoolBattleData } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label, Toggle } from '../../engine';
import { COMMCONF_TASK_DAILY_RESETTING_HOUR } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { type AwardRow, BEST, DAILY, isCovered } from './battleawarditem';

const tables = { [DAILY]: 'sbdayaward', [BEST]: 'sbrankaward' } as const;
const captions = { [DAILY]: 'myrank', [BEST]: 'highestrank' } as const;

/** What places are worth: yesterday's each day, and the best one once. */
export class battleawardpanel extends panelbase {
  toggles!: readonly Toggle[];
  list!: listview;
  ranktipslab!: Label;
  ranklab!: Label;
  tipslab!: Label;
  private type: typeof DAILY | typeof BEST = DAILY;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.open(DAILY);
  }
  private open(type: typeof DAILY | typeof BEST): void {
    this.type = type;
    // DAILY and BEST less one are positions in toggles, so the toggles must stand in that order.
    this.toggles[type - 1].checked = true;
    this.loadInfo();
  }
  loadInfo(): void {
    const { type } = this;
    const rank = type === DAILY ? getUserDb('myschoolbattlerank') : getSchoolBattleData()?.ihistorymaxrank;
    const hour = String(getCommConfInt(COMMCONF_TASK_DAILY_RESETTING_HOUR) || 0).padStart(2, '0');
    this.ranktipslab.text = getTips(captions[type]);
    // No battle data, no place and place 0 all end in the norank text.
    this.ranklab.text = rank ? String(rank) : getTips('norank');
    this.tipslab.text = type === DAILY ? getTips('awardtips1', `${hour}:00:00`) : getTips('awardtips2');
    this.buildList(true);
  }
  private buildList(fresh = false): void {
    const { type } = this;
    // Keys come as strings: they become numbers, 0 and NaN are dropped, and the numeric sort puts
    // 10 after 9.
    const ids = Object.keys(getAllData(tables[type]))
      .map(Number)
      .filter(Boolean)
      .sort((a, b) => a - b);
    const rows = ids.map((id): AwardRow => ({ type, id, onTaken: this.getAwardCallBack }));
    // The player's own award comes into sight.
    const at = fresh ? { at: Math.max(0, rows.findIndex(isCovered) - 1) } : {};
    // A covered row at index 5 gives 4, so one row stays above it; none found gives -1, which ends
    // as 0.
    this.list.show(rows, at);
  }
  readonly getAwardCallBack = (): void => {
    showToast(getTips('getawardsuccess'));
    // The panel may have been closed before the answer came; the toast is shown all the same.
    if (this.isValid) this.buildList();
  };

  protected override readonly taps: Taps = {
    dayaward: () => this.open(DAILY),
    rankaward: () => this.open(BEST),
  };
}
