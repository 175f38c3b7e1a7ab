/*
 * Shows as many awards as there are cells and closes on a button click.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import type { ClickEvent } from '../../engine';
import type { TCommAward } from '../../proto';
import { panelbase } from '../../shell/panelbase';

/** What lay about where a killer was found. */
export class leagueseekawardpanel extends panelbase {
  cells!: readonly item[];

  setAwardList(awards: readonly TCommAward[]): void {
    // With three cells and five awards, the last two are left out.
    fillCells(this.cells, awards.slice(0, this.cells.length));
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
