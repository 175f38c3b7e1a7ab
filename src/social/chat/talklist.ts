import { Component, type Node, NodePool, ScrollView } from '../../engine';
import type { ListCell, Prefab } from '../../shell/widgets/cells';

/** A row that can tell how high it will be for an entry, without showing it. */
export interface TalkRow extends ListCell {
  heightOf(entry: unknown): number;
}

const GAP = 6;
const PADDING = 10;

/** Talk of any length, every row as high as its words. Only rows in view are alive; new ones come one with every frame. */
export class talklist extends Component {
  /** Builds a row with a TalkRow on its root. */
  prefab!: Prefab;

  private entries: readonly unknown[] = [];
  /** Where each row begins, from the top of the content; one more for the end. */
  private tops: number[] = [PADDING];
  private readonly rows = new Map<number, TalkRow>();
  private readonly pool = new NodePool();
  /** A row that is never seen, for its measures. */
  private ruler: TalkRow | null = null;

  private get list(): ScrollView {
    return this.getComponent(ScrollView)!;
  }
  private get content(): Node {
    return this.list.content!;
  }
  private make(): TalkRow {
    const node = this.pool.get() ?? this.prefab();
    this.content.addChild(node);
    return node.components.find((part) => 'heightOf' in part) as TalkRow;
  }

  /** Shows these entries; the reader stays where he is, unless he is taken `toEnd`. */
  show(entries: readonly unknown[], toEnd = false): void {
    if (!this.ruler) {
      this.ruler = this.make();
      this.ruler.node.active = false;
    }
    this.entries = entries;
    this.tops = [PADDING];
    for (const entry of entries) this.tops.push(this.tops.at(-1)! + this.ruler.heightOf(entry) + GAP);
    this.content.height = Math.max(this.list.node.height, this.tops.at(-1)! - GAP + PADDING);
    this.list.place();
    if (toEnd) this.list.scrollToBottom();
    for (const [index, row] of this.rows) {
      if (this.isInView(index)) this.bind(row, index);
      else this.putAway(index, row);
    }
  }
  /** Another text size, another window: everything is measured again. Whoever was at the end stays there. */
  refresh(): void {
    this.show(this.entries, this.isAtEnd());
  }
  clear(): void {
    for (const [index, row] of this.rows) this.putAway(index, row);
    this.show([]);
    this.list.scrollToTop();
  }
  scrollToEnd(): void {
    this.list.scrollToBottom(0.2);
  }
  isAtEnd(): boolean {
    return this.list.getMaxScrollOffset().y - this.list.getScrollOffset().y < PADDING * 2;
  }

  private isInView(index: number): boolean {
    const { y } = this.list.getScrollOffset();
    return index < this.entries.length && this.tops[index + 1] > y && this.tops[index] < y + this.list.node.height;
  }
  private bind(row: TalkRow, index: number): void {
    row.index = index;
    row.updateItem(index, this.entries[index]);
    row.node.setPosition(0, -this.tops[index]);
  }
  private putAway(index: number, row: TalkRow): void {
    this.rows.delete(index);
    this.pool.put(row.node);
  }

  override update(): void {
    for (const [index, row] of this.rows) if (!this.isInView(index)) this.putAway(index, row);
    const next = this.entries.findIndex((_, index) => !this.rows.has(index) && this.isInView(index));
    if (next < 0) return;
    const row = this.make();
    this.rows.set(next, row);
    this.bind(row, next);
  }
  override onDestroy(): void {
    this.pool.clear();
  }
}
