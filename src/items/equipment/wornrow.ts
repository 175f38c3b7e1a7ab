/*
 * Fills a row of item cells, one for each position, from what the general wears, and passes taps
 * on to the training panel. The cells are built on first need and refilled afterwards, so they
 * keep the panel they were built with.
 */
import type { item } from '../../common/item';
import { getPetEquipInfo } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import { positions } from './equiplist';
import type { equiptrain } from './equiptrain';

const CELL = 0.62;

/** What the general wears, in a row; a tap chooses the piece that is trained. */
export class wornrow extends Component {
  slots!: Node[];
  private cells: item[] = [];

  /** Nobody's pieces in free training. */
  show(general: number, chosen: number, train: equiptrain): void {
    this.node.active = general > 0;
    const worn = general ? getPetEquipInfo(general) : null;
    if (!worn) return;
    for (const [i, position] of positions.entries()) {
      this.cells[i] ??= this.build(this.slots[i], train);
      const { iuniqid: piece = 0, iequipmentid = 0 } = worn[position] ?? {};
      const cell = this.cells[i];
      cell.setequipuid(piece, position);
      cell.setItem(iequipmentid);
      // An empty slot has piece 0, and so may the choice; without the first test all empty slots
      // would light up.
      cell.showEffect(piece > 0 && piece === chosen);
    }
  }
  private build(slot: Node, train: equiptrain): item {
    const cell = createItemIcon(slot);
    cell.node.scale = CELL;
    cell.setBgVisible(true);
    // The position is looked up at the tap, when the cell already stands in the list.
    cell.setCallBack(this, () => train.clickSlot(positions[this.cells.indexOf(cell)], cell.getEquipuid() ?? 0));
    cell.setEnable(true);
    return cell;
  }
}
