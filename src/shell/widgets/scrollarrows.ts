import { Component, type Node, type ScrollView } from '../../engine';

/** Nearer to an end than this there is nothing more to see. */
const REST = 24;
const SECONDS = 0.3;

/** Signs at both edges of a row that is longer than its view: more is that way, and a tap goes there. */
export class scrollarrows extends Component {
  list!: ScrollView;
  leftbtn!: Node;
  rightbtn!: Node;

  override lateUpdate(): void {
    const [{ x }, { x: most }] = [this.list.getScrollOffset(), this.list.getMaxScrollOffset()];
    this.leftbtn.active = x > REST;
    this.rightbtn.active = x < most - REST;
  }
  /** On by a view's width: -1 to the left, 1 to the right. */
  turn(way: number): void {
    const { list } = this;
    list.scrollToOffset({ x: list.getScrollOffset().x + way * list.node.width }, SECONDS);
  }
}
