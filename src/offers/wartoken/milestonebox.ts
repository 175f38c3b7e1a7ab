import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import type { TDragonPassCF } from '../../proto';
import type { listview } from '../../shell/widgets/listview';
import { freeAwards, premiumAwards } from './pass';

/** Levels from one milestone to the next. */
const STEP = 10;

/** Shows what the next great level gives while it is still out of sight. */
export class milestonebox extends Component {
  lblLevel!: Label;
  cells!: readonly item[];
  private shown = 0;

  /** The first milestone that doesn't hang wholly in the strip's window. */
  follow(strip: listview, rows: readonly TDragonPassCF[]): void {
    const { width } = strip.getScrollView().node;
    const seen = Math.floor((strip.getListOffset().x + width + strip.spaceX + 0.5) / strip.getItemsSpace(1));
    const level = STEP * (Math.floor(seen / STEP) + 1);
    if (level === this.shown) return;
    this.shown = level;
    const row = rows.find(({ ilvl }) => ilvl === level);
    this.node.active = row !== undefined;
    if (!row) return;
    this.lblLevel.text = getTips('levelcollection', level);
    fillCells(this.cells, [...freeAwards(row).slice(0, 1), ...premiumAwards(row)]);
  }
}
