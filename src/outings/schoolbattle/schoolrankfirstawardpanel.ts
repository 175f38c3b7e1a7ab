/*
 * Fills a panel with a tip about the places reached and a row of award cells; without awards or
 * places, empty lists stand in for them.
 */
import { fillCells, type item } from '../../common/item';
import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** What places are worth that the player has reached for the first time. */
export class schoolrankfirstawardpanel extends panelbase {
  override bHideClickOut = true;
  ranktiplab!: Label;
  cells!: readonly item[];

  /**
   * Each place is handed to getTips as an argument of its own, in the order given.
   */
  override show(father: PanelOwner | null, awards: readonly TCommAward[] = [], places: readonly number[] = []): void {
    super.show(father);
    this.ranktiplab.text = getTips('schoolranktip', ...places);
    fillCells(this.cells, awards);
  }
  protected override readonly taps: Taps = { okbtn: () => this.hide(true) };
}
