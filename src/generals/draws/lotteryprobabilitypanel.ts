/*
 * On opening, groups a pool's prizes by quality and hands the sorted groups to a scrolling list; a
 * pool without settings gives an empty list.
 */
import { getLotteryPoolAllCsCF } from '../../data/configdata';
import { isRightLotteyType } from '../../data/datamanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { makeOddsMap } from './odds';

/** What a divination may bring, and how likely each of it is. */
export class lotteryprobabilitypanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;

  override show(father: PanelOwner | null, type = 0): void {
    super.show(father, true, true);
    // The panel is already open by now, so a wrong type leaves it open with its list untouched.
    if (!isRightLotteyType(type)) return;
    const groups = [...makeOddsMap(getLotteryPoolAllCsCF(type)?.vpoolcf ?? []).values()];
    this.list.show(groups.map((prizes) => prizes.toSorted((a, b) => a.isort - b.isort)));
  }
}
