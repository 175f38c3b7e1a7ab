/*
 * Adds up awards that share an id and shows one row for each id. `show` opens the panel and passes
 * the awards on to `setAwardList`, which rebuilds the totals in `counts` before it fills the list.
 */
import { fitList } from '../../common/panelframe';
import type { ClickEvent } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';

/** What an adventure on the way has brought, each thing once. */
export class pvegiftgotpanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;
  private counts = new Map<number, number>();

  override show(father: PanelOwner | null, awards?: readonly Pick<TCommAward, 'iawardid' | 'iawardnums'>[] | null): void {
    super.show(father);
    this.setAwardList(awards);
  }
  setAwardList(awards?: readonly Pick<TCommAward, 'iawardid' | 'iawardnums'>[] | null): void {
    // Without this, a second showing would add to the totals of the first.
    this.counts.clear();
    for (const { iawardid, iawardnums } of awards ?? []) this.accumulate(iawardid, iawardnums);
    // A Map keeps insertion order, so rows stand in the order in which their ids first came.
    this.list.show(
      [...this.counts].map(([id, count]) => ({ id, count })),
      { at: 0 },
    );
    fitList(this.list, 1);
  }
  private accumulate(id: number, count: number): void {
    this.counts.set(id, (this.counts.get(id) ?? 0) + count);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
