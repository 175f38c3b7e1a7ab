import { WHEEL, wheelCell } from '../../art/wheels';
import type { item } from '../../common/item';
import { Component, type Node, type Sprite } from '../../engine';
import { ITEM_NO_TURN } from '../../proto';

const SIDE = 74;

/** One prize of the round wheel: it hangs upright however the ring turns. */
export class luadialcircleawarditem extends Component {
  /** From the ring's middle to the middle of the cell. */
  spoke!: Node;
  nodeHighLight!: Sprite;
  nodeGray!: Sprite;
  nodeItem!: Node;
  cell!: item;

  /** Takes its share of a ring of so many cells. */
  setPlace(place: number, cells: number): void {
    const piece = 360 / cells;
    this.node.angle = -place * piece;
    this.spoke.angle = -piece / 2;
    this.nodeHighLight.picture = wheelCell(cells, 'lit');
    this.nodeGray.picture = wheelCell(cells, 'out');
    for (const { node, picture } of [this.nodeHighLight, this.nodeGray]) {
      node.setSize(picture!.width, picture!.height);
      node.y = WHEEL.inner * Math.cos(Math.PI / cells);
    }
  }
  setItem(itemId: number, count: number, status: number): void {
    const { cell } = this;
    const isGone = status === ITEM_NO_TURN;
    cell.setequipuid();
    cell.setEquipped(false);
    cell.setItem(itemId, count);
    cell.setBgVisible(true);
    cell.setSize(SIDE);
    cell.showSelectStatusNode(isGone);
    this.nodeGray.node.active = isGone;
  }
  setLight(on: boolean): void {
    this.nodeHighLight.node.active = on;
  }
  /** The ring has turned by this angle. */
  hang(ringAngle: number): void {
    this.nodeItem.angle = -(ringAngle + this.node.angle + this.spoke.angle);
  }
}
