/*
 * Fills one reward row from the award handed to updateItem: the title goes into the label, and
 * fillItems receives callbacks that make, fill and destroy the item cells under the cells node.
 */
import { itemCell } from '../../common/cells';
import { item } from '../../common/item';
import type { AwardEntry } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { fillItems } from '../../shell/widgets/cells';

export interface AltarAward {
  readonly awardtitle: string;
  readonly awardlist: readonly AwardEntry[];
}

const CELL = 72;

/** What a place at the altar is worth. */
export class nightpeakaltarawarditem extends Component {
  index = -1;
  lblTitle!: Label;
  cells!: Node;

  updateItem(index: number, award: AltarAward | null | undefined): void {
    this.index = index;
    // The index is stored even without an award, while the title and cells keep what they showed
    // before.
    if (!award) return;
    this.lblTitle.text = award.awardtitle;
    fillItems(this.cells, award.awardlist, {
      make: () => itemCell({ size: CELL }).node,
      show: (node, entry) => {
        const { id, num } = entry as AwardEntry;
        node.getComponent(item)!.setItem(id, num);
      },
      spare: (node) => node.destroy(),
    });
  }
}
