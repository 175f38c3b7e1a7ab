/*
 * Lays goods out in a row of cells and passes currency and time on to them. Cells are made in
 * setData when first needed and then reused, so setMoneyItem must come after it to reach new ones.
 */
import { Component } from '../../engine';
import type { TSaleItemCF } from '../../proto';
import type { Prefab } from '../../shell/widgets/cells';
import type { shopitem } from './shopitem';

export const PLACES = 4;

/** A shelf with up to four goods side by side. */
export class shoplineitem extends Component {
  /** From one place to the next. */
  step = 0;
  makeItem?: Prefab;
  private readonly items: shopitem[] = [];

  setData(goods: readonly TSaleItemCF[] | null, onBuy: (cell: shopitem) => void): void {
    const list = (goods ?? []).slice(0, PLACES);
    while (this.items.length < list.length) {
      // Places are centred as if all four were filled: with a step of 100 they lie at -150, -50,
      // 50 and 150.
      const node = this.makeItem!().setPosition((this.items.length - (PLACES - 1) / 2) * this.step, 0);
      this.node.addChild(node);
      this.items.push(node.getComponent<shopitem>('shopitem')!);
    }
    for (const [i, cell] of this.items.entries()) {
      cell.node.active = i < list.length;
      if (list[i]) cell.setData(list[i], onBuy);
    }
  }
  setMoneyItem(id: number): void {
    for (const cell of this.items) cell.setMoneyItem(id);
  }
  refreshCountDown(now: number): void {
    for (const cell of this.items) if (cell.node.active) cell.refreshCountDown(now);
  }
  getItem(index: number): shopitem | null {
    return this.items[index] ?? null;
  }
}
