/*
 * Fills one row of the costume list, making cells only when a shelf first needs them and hiding
 * spare ones for later use.
 */
import { Component } from '../../../engine';
import type { Prefab } from '../../../shell/widgets/cells';
import type { SkinSale, skinshopitem } from './skinshopitem';

export const PLACES = 4;

/** A rail with up to four costumes. */
export class skinshopshelf extends Component {
  index = 0;
  /** From one place to the next. */
  step = 0;
  makeItem?: Prefab;
  private readonly items: skinshopitem[] = [];

  updateItem(index: number, shelf: readonly SkinSale[] | null): void {
    this.index = index;
    const { items } = this;
    while (items.length < Math.min(PLACES, shelf?.length ?? 0)) {
      // Places are centred on the rail: cells 0 to 3 stand at -1.5, -0.5, 0.5 and 1.5 steps, even
      // when the shelf isn't full.
      const node = this.makeItem!().setPosition((items.length - (PLACES - 1) / 2) * this.step, 0);
      this.node.addChild(node);
      items.push(node.getComponent<skinshopitem>('skinshopitem')!);
    }
    for (const [i, cell] of items.entries()) {
      cell.node.active = shelf?.[i] !== undefined;
      if (shelf?.[i]) cell.setData(shelf[i]);
    }
  }
  getItem(column: number): skinshopitem | null {
    return this.items[column] ?? null;
  }
}
