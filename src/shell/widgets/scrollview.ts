/*
 * Fills the content of a ScrollView in one of two ways. `show` builds items for all entries at
 * once and forgets any array; the preload methods keep the owner's array and add items in batches
 * on scrolling or in `update`. There an item's place among the children is its entry's index, so
 * items are added and removed at the end. Changes made here are followed by `recaculateSize`,
 * which fits the content and places the list again; after `addChild` or `removeAllItems` the owner
 * has to call it.
 */
import { Component, Layout, Node, NodePool, reporter, ScrollView } from '../../engine';
import { fillItems, measure, type Prefab, type ShowOptions } from './cells';

const lengthOf = (item: Node, across: boolean): number => (across ? item.width * item.scaleX : item.height * item.scaleY);

/** A short list that keeps its content as long as its items need, and can fill itself from an array bit by bit. */
export class scrollview extends Component {
  /**
   * Items side by side in one line; at 0 or below the content's size is left alone.
   */
  amountPerLine = 1;
  /** Component of the items; the prefab's name when left out. */
  itemScriptName = '';
  /**
   * For items of different lengths: adds up their own lengths instead of counting the prefab's for
   * each line.
   */
  caculateEachChildSize = false;
  /** Above 0: so many items are added every frame. */
  autoPreloadNum = 0;
  /** Builds an item. */
  itemPrefab: Prefab | null = null;

  private readonly nodePool = new NodePool();
  /** Shared with the owner, who may change it in place. */
  private dataArray: readonly unknown[] | null = null;
  /**
   * Has to add one item to the content for the entry it is given.
   */
  private addItemFunc: ((data: unknown, position: number) => void) | null = null;
  /**
   * Size of a batch when `preloadItems` is called without a count.
   */
  private preloadNum = 0;
  /**
   * Without this name spare items aren't used again and shown ones aren't refreshed.
   */
  private refreshItemFuncName = '';

  /**
   * The ScrollView must be on this node, with a content node that carries a Layout.
   */
  private get list(): ScrollView {
    return this.getComponent(ScrollView)!;
  }
  private get contentNode(): Node {
    return this.list.content!;
  }
  private get layout(): Layout {
    return this.contentNode.getComponent(Layout)!;
  }

  override onLoad(): void {
    // Wrapped so that nothing the event hands over is taken for the count. Scrolling adds one
    // line, a bounce at the bottom a whole batch.
    this.node.listen('scrolling', () => this.preloadItems(this.amountPerLine), this);
    this.node.listen('bouncebottom', () => this.preloadItems(), this);
  }
  override update(): void {
    // The owner may shorten the array without a word, so surplus items are looked for every frame.
    this.removeUnnecessaryItems(false);
    if (this.autoPreloadNum > 0) this.preloadItems();
  }
  override onDestroy(): void {
    this.nodePool.clear();
  }

  // ---- items

  /** Shows these entries, the first time as ever after; the player stays where he has scrolled to, unless `at` names an entry. */
  show(entries: readonly unknown[] | null | undefined, { at }: ShowOptions = {}): void {
    const { itemPrefab, contentNode, nodePool } = this;
    if (!itemPrefab) throw new Error(`${this.node.name} has no items to show`);
    // Otherwise the next update would cut the new items down to the length of the former array.
    this.dataArray = null;
    fillItems(contentNode, entries ?? [], { make: () => nodePool.get() ?? itemPrefab(), spare: (node) => nodePool.put(node) });
    this.recaculateSize();
    // After the resizing, as the place to scroll to depends on the content's size.
    if (at !== undefined && contentNode.children[at]) this.list.scrollToChild(contentNode.children[at]);
  }

  addChild(item: Node | Component): void {
    this.contentNode.addChild(item instanceof Node ? item : item.node);
  }
  removeAllItems(): void {
    this.contentNode.destroyAllChildren();
  }
  itemAmount(): number {
    return this.contentNode.children.length;
  }
  getItem(index: number): Node | null;
  getItem<T extends Component>(index: number, script: string): T | null;
  getItem(index: number, script?: string): Node | Component | null {
    const node = this.contentNode.children[index] ?? null;
    return script ? (node?.getComponent(script) ?? null) : node;
  }
  getItemIndex(node: Node): number {
    return this.contentNode.children.indexOf(node);
  }
  getItemScriptName(): string {
    return this.itemScriptName || (this.itemPrefab ? measure(this.itemPrefab).name : '');
  }
  forEachNode(run: (node: Node) => void): void {
    // A copy, so that `run` may remove nodes without others being skipped.
    this.contentNode.children.slice().forEach(run);
  }

  private showEntry(node: Node, data: unknown): void {
    const item = node.getComponent(this.getItemScriptName()) as Record<string, unknown> | null;
    const refresh = item?.[this.refreshItemFuncName];
    if (typeof refresh === 'function') refresh.call(item, data);
    else reporter.error(`${node.name} can't show an entry with ${this.refreshItemFuncName}`);
  }
  refreshAllItems(): void {
    if (!this.refreshItemFuncName || !this.dataArray) return;
    // While a list is still being filled it has fewer items than entries.
    const count = Math.min(this.dataArray.length, this.itemAmount());
    for (let i = 0; i < count; i++) this.showEntry(this.contentNode.children[i], this.dataArray[i]);
  }

  // ---- size

  /** A grid grows across its lines. */
  private caculateLayoutType(): 'row' | 'column' {
    const { kind, startAxis } = this.layout.rules;
    if (kind === 'row' || (kind === 'grid' && startAxis === 'vertical')) return 'row';
    return 'column';
  }
  private caculateGeometryParam() {
    const across = this.caculateLayoutType() === 'row';
    const { left, right, top, bottom, spaceX, spaceY } = this.layout.rules;
    const [first] = this.contentNode.children;
    const item = this.itemPrefab && measure(this.itemPrefab);
    // The prefab's length comes first, then that of the first item with its scale; 0 with neither.
    const length = item ? (across ? item.width : item.height) : first ? lengthOf(first, across) : 0;
    return across
      ? { across, before: left, after: right, spacing: spaceX, length }
      : { across, before: top, after: bottom, spacing: spaceY, length };
  }
  private caculateTotalLen({ before, after, spacing, length }: ReturnType<scrollview['caculateGeometryParam']>, lines: number) {
    // Three lines of 40 with gaps of 5 and 10 at both ends: 20 + 2 * 5 + 3 * 40 = 150.
    return before + after + (lines - 1) * spacing + lines * length;
  }

  recaculateSize(): void {
    if (this.amountPerLine <= 0) return;
    const { width, height } = this.node;
    const geometry = this.caculateGeometryParam();
    // Seven items at three a line need three lines; the last one isn't full.
    const lines = Math.ceil(this.itemAmount() / this.amountPerLine);
    let total = 0;
    if (lines > 0 && this.caculateEachChildSize) {
      // Length 0 leaves just edges and gaps, to which the items' own lengths are added.
      total = this.caculateTotalLen({ ...geometry, length: 0 }, lines);
      for (const child of this.contentNode.children) total += lengthOf(child, geometry.across);
    } else if (lines > 0) total = this.caculateTotalLen(geometry, lines);
    // Never shorter than the list itself, even when empty.
    if (geometry.across) this.contentNode.setSize(Math.max(total, width), height);
    else this.contentNode.setSize(width, Math.max(total, height));
    this.layout.refresh();
    this.list.place();
  }
  /**
   * Resizes the list and its view, not the content node.
   */
  setContentSize(width: number, height: number): void {
    this.node.setSize(width, height);
    this.list.view?.setSize(width, height);
    this.list.place();
  }

  // ---- filling it from an array

  setPreloadProcedure<T>(data: readonly T[], prefab: Prefab, add: (data: T, position: number) => void): void {
    // Not copied: entries the owner adds later are found by the next `preloadItems`.
    this.dataArray = data;
    this.itemPrefab = prefab;
    this.addItemFunc = add as (data: unknown, position: number) => void;
    this.preloadNum = this.autoPreloadNum > 0 ? this.autoPreloadNum : this.caculatePreloadNum();
  }
  private caculatePreloadNum(): number {
    if (!this.itemPrefab) return 0;
    const geometry = this.caculateGeometryParam();
    const length = geometry.across ? this.node.width : this.node.height;
    // Without a length to divide by no batch can be worked out; at 0 a call without a count adds
    // nothing.
    if (!length || geometry.length + geometry.spacing <= 0) return 0;
    // One gap is added because the last line has none after it. For a view of 400, edges of 10,
    // gaps of 5 and items of 90 that is 385 / 95 = 4.05, so 5 lines, and 10 items at two a line.
    const lines = (length - geometry.before - geometry.after + geometry.spacing) / (geometry.length + geometry.spacing);
    return Math.max(1, Math.ceil(lines)) * this.amountPerLine;
  }
  /** Starts over with new items. */
  restartPreload<T>(data: readonly T[], prefab: Prefab, add: (data: T, position: number) => void): void {
    this.setPreloadProcedure(data, prefab, add);
    this.removeAllItems();
    this.preloadItems();
  }
  /** Keeps the items there are; `refreshName` is their method that shows another entry. */
  resetPreload<T>(data: readonly T[], prefab: Prefab, add: (data: T, position: number) => void, refreshName: string): void {
    this.setPreloadProcedure(data, prefab, add);
    // Set before the items are touched, since using spare ones and refreshing both need it.
    this.refreshItemFuncName = refreshName;
    if (this.itemAmount() === 0) this.preloadItems();
    else this.removeUnnecessaryItems(true);
  }
  preloadItems(count = this.preloadNum): number {
    if (!this.dataArray || !this.addItemFunc) return 0;
    let added = 0;
    for (; added < count && this.itemAmount() < this.dataArray.length; added++) {
      const position = this.itemAmount();
      const data = this.dataArray[position];
      // A spare item still shows its old entry, so it is taken only if it can be given a new one.
      const pooled = this.refreshItemFuncName ? this.nodePool.get() : null;
      if (pooled) {
        this.showEntry(pooled, data);
        this.addChild(pooled);
      } else this.addItemFunc(data, position);
      // An owner that adds nothing would keep the list asking for ever.
      if (this.itemAmount() === position) break;
    }
    if (added > 0) this.recaculateSize();
    return added;
  }
  /**
   * Without `forced` it ends early when nothing is surplus, which keeps the call in every frame
   * cheap.
   */
  private removeUnnecessaryItems(forced: boolean): void {
    if (!this.dataArray) return;
    let removed = 0;
    // From the end, so the others keep their entries. The loop relies on the pool taking the node
    // out of the content.
    for (; this.itemAmount() > this.dataArray.length; removed++) this.nodePool.put(this.contentNode.children.at(-1)!);
    if (removed === 0 && !forced) return;
    this.preloadItems(removed || this.preloadNum);
    // Other entries may now stand at the same places, so the items that stayed are shown again
    // too.
    this.refreshAllItems();
    this.recaculateSize();
  }
}
