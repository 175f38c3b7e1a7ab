import type { item } from '../../common/item';
import type { ClickEvent } from '../../engine';
import type { TCommAward } from '../../proto';
import { panelbase } from '../../shell/panelbase';

/** What lay about where a killer was found. */
export class leagueseekawardpanel extends panelbase {
  cells!: readonly item[];

  setAwardList(awards: readonly TCommAward[]): void {
    for (const [i, cell] of this.cells.entries()) {
      const award = awards[i];
      cell.node.active = award !== undefined;
      if (award) cell.setItem(award.iawardid, award.iawardnums);
    }
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
