import { userEvent } from '../../data/userevent';
import { Component, Node, NodePool, type Picture, type Point, ScrollView } from '../../engine';
import { postEvent } from '../notification';
import { type CellCallback, cellOf, type ListCell, measure, type Prefab, showEntry } from './cells';
import { listitem } from './listitem';

/** Room below the last entry, also by how much a short list exceeds its view so that it can still be pulled. */
const PADDING_END = 5;
const STAGGER = 0.06;

/**
 * A list of any length: only as many cells are alive as the view can show, and scrolling gives them other entries.
 * It sits on its scroll view. With `gridnum` every entry is a line: an array of up to that many cells' data.
 */
export class listview extends Component {
  list?: ScrollView;
  gridnum = 0;
  spaceX = 5;
  spaceY = 5;
  paddingX = 0;
  paddingY = 0;
  /** How far a cell's centre may leave the middle of the view before it is used again. */
  bufferZone = 0;
  /** Number of live cells. */
  loadnum = 0;
  dividingLineSpriteFrame: Picture | null = null;
  dividingMode = 0;
  dividingLineScale = 1;
  /** Takes `bufferZone` and `loadnum` from the sizes of cell and view. */
  enableAutoCalculateBuffer = true;

  private isvertical = true;
  private itemPrefab: Prefab | null = null;
  private readonly nodepool = new NodePool();
  private itemSize = { width: 0, height: 0 };
  private scale = 1;
  private componentname = '';
  private itemdatalist: unknown[] | null = null;
  private itemlist: ListCell[] = [];
  private cellIsLoading = 0;
  private updateTimer = 0;
  private updateInterval = 0.2;
  /** Where the content stood when the cells were last in order. */
  private lastContentPos = 0;
  private notcleardata = false;

  override onLoad(): void {
    this.getScrollView();
  }
  override onEnable(): void {
    postEvent(userEvent.onListViewEnable, this.getScrollView().node.name);
  }
  override update(dt: number): void {
    this.manageListScroll(dt);
  }
  override onDestroy(): void {
    this.nodepool.clear();
  }

  getScrollView(): ScrollView {
    this.list ??= this.getComponent(ScrollView) ?? undefined;
    if (!this.list) throw new Error(`${this.node.name} has no scroll view`);
    return this.list;
  }
  private get content(): Node {
    return this.getScrollView().content!;
  }

  // ---- lengths along the axis

  private along(size: { width: number; height: number }): number {
    return this.isvertical ? size.height : size.width;
  }
  private get space(): number {
    return this.isvertical ? this.spaceY : this.spaceX;
  }
  private get padding(): number {
    return this.isvertical ? this.paddingY : this.paddingX;
  }
  private get viewLength(): number {
    const list = this.getScrollView();
    return this.along(list.view ?? list.node);
  }
  /** From one cell to the next. */
  private get oneitemspace(): number {
    return this.getItemsSpace(1);
  }
  getItemsSpace(count: number): number {
    const length = this.along(this.itemSize);
    return length ? count * (length * this.scale + this.space) : 0;
  }
  /** How far the content has been moved toward its end. */
  private get scrolled(): number {
    return this.getScrollView().getScrollOffset()[this.isvertical ? 'y' : 'x'];
  }
  private centreOf(index: number): number {
    return this.padding + (this.along(this.itemSize) * this.scale) / 2 + index * this.oneitemspace;
  }

  // ---- building

  /** Call it once, and again when the prefab changes. `keepData`: the lists handed over later stay as they are. */
  initList(loadnum: number, prefab: Prefab, keepData = false): void {
    const { vertical } = this.getScrollView();
    for (const cell of this.itemlist.splice(0)) this.nodepool.put(cell.node);
    if (prefab !== this.itemPrefab) this.clearPool();
    this.isvertical = vertical;
    this.itemPrefab = prefab;
    this.notcleardata = keepData;
    this.loadnum = loadnum || 10;
    this.scale = 1;
    this.updateTimer = 0;
    this.updateInterval = 0.2;
    this.lastContentPos = 0;
    this.itemSize = measure(prefab);
    this.calculateBuffer();
  }
  private calculateBuffer(): void {
    if (!this.enableAutoCalculateBuffer || !this.itemPrefab) return;
    const length = this.along(this.itemSize) * this.scale;
    this.bufferZone = (length + this.viewLength) / 2;
    this.loadnum = Math.ceil(this.viewLength / (length + this.space)) + 1;
  }

  /**
   * Shows new entries, with the cells around `start`; it does not scroll there (see `setListStartIndex`).
   * The entries shown before are emptied in place unless the list was told to keep data.
   */
  buildList(
    start: number,
    entries: unknown[] | null | undefined,
    componentname = '',
    scale = 1,
    staggered = false,
    target?: unknown,
    callback?: CellCallback,
  ): void {
    this.clearList();
    if (!entries?.length) return;
    this.scale = scale;
    this.calculateBuffer();
    this.componentname = componentname;
    this.itemdatalist = entries;
    const count = Math.min(this.loadnum, entries.length);
    const first = Math.max(0, Math.min(start, entries.length - count));
    this.resizeContent();
    this.lastContentPos = this.getItemsSpace(first);
    for (let k = 0; k < count; k++) {
      if (!staggered) this.createCell(first + k, target, callback);
      else {
        this.cellIsLoading++;
        this.scheduleOnce(() => {
          this.cellIsLoading = Math.max(0, this.cellIsLoading - 1);
          this.createCell(first + k, target, callback);
        }, STAGGER * k);
      }
    }
  }

  private createCell(index: number, target?: unknown, callback?: CellCallback): void {
    if (!this.node.isValid || !this.itemPrefab || !this.itemdatalist) return;
    const cell = this.gridnum > 0 ? this.createRow(this.itemPrefab) : this.createSingle(this.itemPrefab);
    if (!cell) return;
    this.content.addChild(cell.node);
    this.itemlist.push(cell);
    this.bind(cell, index);
    if (target && callback) cell.setCallBack?.(target, callback);
  }
  private createRow(prefab: Prefab): ListCell {
    const pooled = this.nodepool.get()?.getComponent(listitem);
    const row = pooled ?? new Node('listitem').addComponent(listitem);
    row.setEnableDividingLine(this.dividingLineSpriteFrame, this.dividingMode, this.dividingLineScale);
    row.initItem(prefab, this.componentname, this.paddingX, this.spaceX, this.gridnum, this.scale, this.spaceY);
    return row;
  }
  private createSingle(prefab: Prefab): ListCell | null {
    const node = this.nodepool.get() ?? prefab();
    node.scale = this.scale;
    return cellOf(node, this.componentname);
  }
  private bind(cell: ListCell, index: number): void {
    const centre = this.centreOf(index);
    if (this.isvertical) cell.node.setPosition(0, -centre);
    else cell.node.setPosition(centre, 0);
    showEntry(cell, index, this.itemdatalist![index]);
  }

  private resizeContent(): void {
    const view = this.viewLength;
    const needed = this.getItemsSpace(this.itemdatalist?.length ?? 0) + this.padding + PADDING_END;
    const length = needed > view ? needed : view + PADDING_END;
    if (this.isvertical) this.content.height = length;
    else this.content.width = length;
    const list = this.getScrollView();
    // A list that has become shorter may have left its view behind.
    const max = list.getMaxScrollOffset();
    if (this.scrolled > (this.isvertical ? max.y : max.x)) list.scrollToOffset({}, 0);
    else list.place();
  }

  /** Gives the live cells new or changed entries without building anew. */
  refreshList(entries?: unknown[] | null, start?: number, target?: unknown, callback?: CellCallback): void {
    if (!this.itemdatalist) return;
    if (entries) this.itemdatalist = entries;
    this.stopLoading();
    if (start !== undefined) this.resetScroll();
    this.resizeContent();
    const total = this.itemdatalist.length;
    const first = Math.max(0, Math.min(start ?? this.getCurStartIdx(), total - this.loadnum));
    const count = Math.min(total, this.loadnum);
    this.lastContentPos = this.getItemsSpace(first);
    for (let k = 0; k < count; k++) {
      if (k >= this.itemlist.length) this.createCell(first + k, target, callback);
      else this.bind(this.itemlist[k], first + k);
    }
    for (const cell of this.itemlist.slice(count)) cell.node.active = false;
  }

  clearList(): void {
    this.stopLoading();
    for (const cell of this.itemlist.splice(0)) this.nodepool.put(cell.node);
    if (this.itemdatalist && !this.notcleardata) this.itemdatalist.length = 0;
    this.itemdatalist = [];
    this.resetScroll();
  }
  private stopLoading(): void {
    this.unscheduleAll();
    this.cellIsLoading = 0;
  }
  clearPool(): void {
    this.nodepool.clear();
  }

  // ---- scrolling

  /**
   * Cells that have left the view take entries at its other end: five times a second,
   * and at once when the player would see an empty place.
   */
  private manageListScroll(dt: number): void {
    this.updateTimer += dt;
    if (this.cellIsLoading || !this.itemlist.length) return;
    const total = this.itemdatalist!.length;
    if (total <= this.loadnum) return;
    if (this.updateTimer < this.updateInterval && !this.showsGap(total)) return;
    this.updateTimer = 0;
    const { scrolled } = this;
    const back = scrolled < this.lastContentPos;
    this.lastContentPos = scrolled;
    const live = this.itemlist.length;
    const window = this.getItemsSpace(live);
    for (const cell of this.itemlist) {
      const fromMiddle = this.centreOf(cell.index) - scrolled - this.viewLength / 2;
      const beyond = (back ? fromMiddle : -fromMiddle) - this.bufferZone;
      if (beyond <= 0) continue;
      const windows = Math.min(Math.ceil(beyond / window), Math.floor((back ? cell.index : total - 1 - cell.index) / live));
      if (windows > 0) this.bind(cell, cell.index + (back ? -windows : windows) * live);
    }
  }
  private showsGap(total: number): boolean {
    const from = this.scrolled - this.padding;
    const first = Math.max(0, Math.min(total - 1, Math.floor((from + this.space) / this.oneitemspace)));
    const last = Math.max(0, Math.min(total - 1, Math.ceil((from + this.viewLength) / this.oneitemspace) - 1));
    const alive = (index: number) => this.itemlist.some((cell) => cell.index === index);
    return !alive(first) || !alive(last);
  }

  resetScroll(): void {
    const list = this.getScrollView();
    if (this.isvertical) list.scrollToTop();
    else list.scrollToLeft();
  }
  scrollToEnd(): void {
    const list = this.getScrollView();
    if (this.isvertical) list.scrollToBottom();
    else list.scrollToRight();
  }
  getListOffset(): Point {
    return this.getScrollView().getScrollOffset();
  }
  setListOffset(offset: Point, seconds = 0): void {
    this.getScrollView().scrollToOffset(offset, seconds);
  }
  setListStartIndex(index: number): void {
    const at = index > 0 ? this.getItemsSpace(index) - this.space : 0;
    this.getScrollView().scrollToOffset(this.isvertical ? { y: at } : { x: at });
  }
  /** The first entry at the view's leading edge. */
  getCurStartIdx(): number {
    const step = this.oneitemspace;
    return step ? Math.max(0, Math.floor((this.scrolled - this.padding) / step)) : 0;
  }

  // ---- what it shows

  isGrid(): boolean {
    return this.gridnum > 0;
  }
  isListEmpty(): boolean {
    return this.itemlist.length === 0;
  }
  getChildCount(): number {
    return this.content.children.length;
  }
  /** The live cell of an entry; grids count cells, not lines. */
  getListItem(index: number): ListCell | null {
    const at = this.isGrid() ? Math.floor(index / this.gridnum) : index;
    const cell = this.itemlist.find((entry) => entry.index === at && entry.node.active) ?? null;
    return cell instanceof listitem ? cell.getItem(index % this.gridnum) : cell;
  }
  getListData<T = unknown>(index: number): T | null {
    const data = this.itemdatalist ?? [];
    const entry = this.isGrid() ? (data as unknown[][])[Math.floor(index / this.gridnum)]?.[index % this.gridnum] : data[index];
    return (entry as T) ?? null;
  }
  getListDataNum(): number {
    const data = this.itemdatalist ?? [];
    if (!this.isGrid() || !data.length) return data.length;
    return (data.length - 1) * this.gridnum + (data[data.length - 1] as unknown[]).length;
  }
  getPositionInView(node: Node): Point {
    return this.getScrollView().node.toNode(node.toWorld({ x: 0, y: 0 }));
  }
  /** The lists of generals keep their cells small: neither attributes nor figures. */
  updateItem_General(): void {
    for (const row of this.itemlist) {
      if (!(row instanceof listitem)) continue;
      for (let a = 0; a < this.gridnum; a++)
        for (const name of ['attrbg', 'petnode']) {
          const part = row.getItem(a)?.node.find(name);
          if (part) part.active = false;
        }
    }
  }
}
