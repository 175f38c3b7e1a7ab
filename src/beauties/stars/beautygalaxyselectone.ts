/*
 * Offers the candidates for one star: the panel keeps a list of cells from one opening to the
 * next, fills as many as it needs, and hands each of them the callback that takes the choice.
 */
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/widgets/cells';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { beautygalaxyselectitem, OnSelected } from './beautygalaxyselectitem';

/** Who shall shine on this star? */
export class beautygalaxyselectone extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  /** Holds a cell for each candidate. */
  cells!: scrollview;
  cell: Prefab | null = null;

  override show(
    father: PanelOwner | null,
    candidates: readonly number[] = [],
    placedId: number | null = null,
    callback: OnSelected = () => {},
  ): void {
    super.show(father);
    const { cells } = this;
    // Cells are added but not taken away, so 3 candidates after 5 leave 2 spare cells, which the
    // loop below hides.
    while (cells.itemAmount() < candidates.length) cells.addChild(this.cell!());
    for (let i = 0; i < cells.itemAmount(); i++) {
      const item = cells.getItem<beautygalaxyselectitem>(i, 'beautygalaxyselectitem')!;
      item.node.active = i < candidates.length;
      if (item.node.active) item.setData(i, candidates[i], candidates[i] === placedId, callback);
    }
    // Waits until the loop has settled which cells are shown.
    cells.recaculateSize();
  }
}
