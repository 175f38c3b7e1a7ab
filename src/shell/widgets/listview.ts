import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, Node, NodePool, type Picture, type Point, ScrollView } from '../../engine';
import { convertToGridArray } from '../objects';
import { type CellCallback, cellOf, type ListCell, measure, type Prefab, type ShowOptions, showEntry } from './cells';
import { listitem } from './listitem';

/** Room below the last entry, also by how much a short list exceeds its view so that it can still be pulled. */
const PADDING_END = 5;
const STAGGER = 0.06;

interface CellOptions {
  /** Size of the cells. */
  scale?: number;
  /** New cells come one after the other. */
  staggered?: boolean;
  /** Handed to the `setCallBack` of every cell. */
  target?: unknown;
  callback?: CellCallback;
}

/**
 * A list of any length: only as many cells are alive as the view can show, and scrolling gives them other entries.
 * It stands on the node of its scroll view. With `gridnum` every entry is a line: an array of up to that many cells' data.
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
  /** Stands there while it has no entries. */
  emptyNote: Node | null = null;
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
  private target: unknown;
  private callback: CellCallback | undefined;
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
    // On the content itself the list looks for the scroll view above its window.
    const above = this.node.parent?.parent;
    this.list ??= this.getComponent(ScrollView) ?? above?.getComponent(ScrollView) ?? undefined;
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
    this.putAway(this.itemlist);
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
   * Shows these entries, the first time as ever after: `list.show(entries)`. A grid makes its own lines of them. The player
   * stays at the place he has scrolled to, unless `at` names the entry to begin with.
   */
  show(entries: readonly unknown[] | null | undefined, { at, ...options }: ShowOptions & CellOptions = {}): void {
    const list = [...(entries ?? [])];
    this.fill(this.isGrid() ? convertToGridArray(list, this.gridnum)! : list, options, () => {
      if (at !== undefined) this.setListStartIndex(this.isGrid() ? Math.floor(at / this.gridnum) : at);
      return this.getCurStartIdx();
    });
  }

  /**
   * Shows new entries in new cells, with those around `start`; it does not scroll there (see `setListStartIndex`).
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
    Object.assign(this, { componentname, scale, target, callback });
    this.fill(entries ?? [], { staggered }, () => start);
  }

  /** Shows changed entries without building anew, from `start` or where the player is. */
  refreshList(entries?: unknown[] | null, start?: number, target?: unknown, callback?: CellCallback): void {
    if (!this.itemdatalist) return;
    if (start !== undefined) this.resetScroll();
    this.fill(entries ?? this.itemdatalist, { target, callback }, () => start ?? this.getCurStartIdx());
  }

  /** As many cells as the view can show take the entries from `first` on; a cell whose entry is among them keeps it. */
  private fill(entries: unknown[], options: CellOptions, first: () => number): void {
    const { scale = this.scale, staggered = false, target = this.target, callback = this.callback } = options;
    this.stopLoading();
    if (scale !== this.scale) this.putAway(this.itemlist);
    Object.assign(this, { scale, target, callback, itemdatalist: entries });
    if (this.emptyNote) this.emptyNote.active = !entries.length;
    this.calculateBuffer();
    this.resizeContent();
    const count = Math.min(this.loadnum, entries.length);
    const from = Math.max(0, Math.min(first(), entries.length - count));
    this.lastContentPos = this.getItemsSpace(from);
    const free = this.itemlist.filter(({ index }) => index < from || index >= from + count);
    let late = 0;
    for (let index = from; index < from + count; index++) {
      const cell = this.itemlist.find((live) => live.index === index) ?? free.shift();
      if (cell) {
        this.bind(cell, index);
        this.connect(cell);
      } else if (!staggered) this.createCell(index);
      else {
        this.cellIsLoading++;
        this.scheduleOnce(() => {
          this.cellIsLoading = Math.max(0, this.cellIsLoading - 1);
          this.createCell(index);
        }, STAGGER * late++);
      }
    }
    this.putAway(free);
  }
  private putAway(cells: readonly ListCell[]): void {
    for (const cell of cells) this.nodepool.put(cell.node);
    this.itemlist = this.itemlist.filter((cell) => !cells.includes(cell));
  }

  private createCell(index: number): void {
    if (!this.node.isValid || !this.itemPrefab || !this.itemdatalist) return;
    const cell = this.gridnum > 0 ? this.createRow(this.itemPrefab) : this.createSingle(this.itemPrefab);
    if (!cell) return;
    this.content.addChild(cell.node);
    this.itemlist.push(cell);
    this.bind(cell, index);
    this.connect(cell);
  }
  private connect(cell: ListCell): void {
    if (this.callback) cell.setCallBack?.(this.target, this.callback);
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
    this.getScrollView().place();
  }

  clearList(): void {
    this.stopLoading();
    this.putAway(this.itemlist);
    if (this.itemdatalist && !this.notcleardata) this.itemdatalist.length = 0;
    this.itemdatalist = [];
    if (this.emptyNote) this.emptyNote.active = false;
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
