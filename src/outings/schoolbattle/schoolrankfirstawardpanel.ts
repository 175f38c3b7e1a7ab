import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

const APART = 140;

/** What places are worth that the player has reached for the first time. */
export class schoolrankfirstawardpanel extends panelbase {
  override bHideClickOut = true;
  ranktiplab!: Label;
  cells!: readonly item[];

  override show(father: PanelOwner | null, awards: readonly TCommAward[] = [], places: readonly number[] = []): void {
    super.show(father);
    this.ranktiplab.text = getTips('schoolranktip', ...places);
    for (const [i, cell] of this.cells.entries()) {
      const award = awards[i];
      cell.node.active = award !== undefined;
      if (!award) continue;
      cell.setItem(award.iawardid, award.iawardnums);
      cell.node.x = APART * (i - (Math.min(awards.length, this.cells.length) - 1) / 2);
    }
  }
  protected override readonly taps: Taps = { okbtn: () => this.hide(true) };
}
