/*
 * Shows a long list through a few page nodes that are used again. `initPageView` has to come
 * first, as nothing is built without a prefab; `buildPageview` then lays the pages side by side
 * with the current one at x 0. `scrollToPage` only prepares a slide, which `update` carries out.
 * When it ends, a page from the far side may be moved ahead with a new entry, and `moveEnd` sets
 * the arrows and reports the page.
 */
import { type ClickEvent, Component, type Node, NodePool } from '../../engine';
import { toOwner } from '../taps';
import { cellOf, type ListCell, type Prefab, type ShowOptions, showEntry } from './cells';

/** One page at a time, with arrows to its neighbours. Only the pages around the current one are alive. */
export class pageview extends Component {
  /** Where the pages lie; the node itself when left out. */
  view?: Node;
  leftbtn?: Node;
  rightbtn?: Node;
  /** Seconds from page to page. */
  duration = 0.2;

  /**
   * The most pages that are built at once; with three, a page in the middle has a neighbour on
   * both sides.
   */
  private loadnum = 3;
  private pageitemPrefab: Prefab | null = null;
  /**
   * When set, `clearPageview` lets go of the entries without emptying their array.
   */
  private notcleardata = false;
  private pagedatalist: unknown[] = [];
  /** From left to right. */
  private pagelist: ListCell[] = [];
  private pageindex = 0;
  private readonly nodepool = new NodePool();
  /** -1 on the way to the next page, 1 to the previous one, 0 at rest. */
  private direction = 0;
  /**
   * Place of the outgoing page in `pagelist`; during a slide the others are laid out around it.
   */
  private itemidx = 0;
  private from = 0;
  private to = 0;
  private useTime = 0;
  /**
   * The page that gets a new entry after the slide, or null when the live pages suffice.
   */
  private resetpageitem: ListCell | null = null;
  private scrollEndCallback: ((index: number) => void) | null = null;

  private get window(): Node {
    return this.view ?? this.node;
  }

  initPageView(loadnum: number, prefab: Prefab, keepData = false): void {
    // Spare and live pages come from the former prefab, so none may be used again.
    this.nodepool.clear();
    for (const page of this.pagelist.splice(0)) page.node.destroy();
    this.loadnum = loadnum || 3;
    this.pageitemPrefab = prefab;
    this.notcleardata = keepData;
    this.pageindex = 0;
    this.direction = 0;
  }

  /** Shows these entries, the first time as ever after; the player stays at his page unless `at` names another. */
  show(entries: readonly unknown[] | null | undefined, { at = this.pageindex }: ShowOptions = {}): void {
    // `clearPageview` empties its array in place. A fresh array here and a copy below keep the
    // caller's entries whole.
    this.pagedatalist = [];
    if (entries?.length) this.buildPageview(at, [...entries]);
    else this.clearPageview();
  }

  buildPageview(start: number, entries: unknown[] | null | undefined, componentname = ''): void {
    const prefab = this.pageitemPrefab;
    if (!entries?.length || !prefab) return;
    this.recyclePages();
    this.pagedatalist = entries;
    const count = Math.min(this.loadnum, entries.length);
    this.pageindex = Math.max(0, Math.min(start, entries.length - 1));
    // The current page gets a neighbour on its left, but the row stays within the list. With 10
    // entries and 3 pages, start 9 gives pages 7 to 9, and start 0 gives 0 to 2.
    const first = Math.max(0, Math.min(this.pageindex - 1, entries.length - count));
    for (let index = first; index < first + count; index++) {
      const node = this.nodepool.get() ?? prefab();
      const page = cellOf(node, componentname);
      if (!page) return node.destroy();
      this.window.addChild(node);
      this.pagelist.push(page);
      showEntry(page, index, entries[index]);
      node.setPosition((index - this.pageindex) * this.window.width, 0);
    }
    this.moveEnd();
  }
  private recyclePages(): void {
    // Ends a slide under way, whose page places would no longer be right.
    this.direction = 0;
    // Last in, first out: built again, every page gets its own entry back.
    for (const page of this.pagelist.splice(0).reverse()) this.nodepool.put(page.node);
  }
  clearPageview(): void {
    this.recyclePages();
    if (!this.notcleardata) this.pagedatalist.length = 0;
    this.pagedatalist = [];
    this.pageindex = 0;
    this.showArrows();
  }

  /** Shows changed entries: all live pages, or only the one of `index`. */
  refreshPage(entries: unknown[], index?: number, noUpdate = false): void {
    if (!entries?.length) return;
    this.pagedatalist = entries;
    // The new entries are kept but not drawn; a page shows them when it is next filled.
    if (noUpdate) return;
    for (const page of this.pagelist) {
      const wanted = index === undefined || (page.index === index && Math.abs(index - this.pageindex) <= 1);
      if (wanted && page.index < entries.length) page.updateItem(page.index, entries[page.index]);
    }
  }

  private showArrows(): boolean {
    if (!this.leftbtn || !this.rightbtn) return false;
    this.leftbtn.active = this.pageindex > 0;
    this.rightbtn.active = this.pageindex < this.pagedatalist.length - 1;
    return true;
  }
  /**
   * Without both arrows the neighbours stay active and the callback isn't called.
   */
  private moveEnd(): void {
    if (!this.showArrows()) return;
    for (const page of this.pagelist) page.node.active = page.index === this.pageindex;
    this.scrollEndCallback?.(this.pageindex);
  }

  /** Slides to a neighbour of the current page. */
  scrollToPage(index: number): void {
    const { pagelist, pageindex } = this;
    // A slide can't be interrupted, and its target must be a live page right beside the current
    // one.
    if (this.direction !== 0 || pagelist.length < 2 || Math.abs(index - pageindex) !== 1 || !this.getPageviewItem(index)) return;
    const up = index > pageindex;
    this.direction = up ? -1 : 1;
    for (const page of pagelist) page.node.active = true;
    this.itemidx = pagelist.findIndex((page) => page.index === pageindex);
    // Going from 4 to 5 with pages 3, 4 and 5 alive, page 3 is free to become 6. With two pages,
    // or when the target is the first or last entry, nothing has to be moved.
    const middle = this.itemidx === 1 && pagelist.length !== 2;
    const atEdge = up ? pageindex === this.pagedatalist.length - 2 : pageindex === 1;
    this.resetpageitem = middle && !atEdge ? pagelist[up ? 0 : 2] : null;
    this.from = pagelist[this.itemidx].node.x;
    this.to = this.from + this.direction * this.window.width;
    this.useTime = 0;
    // The new index counts from the start of the slide; arrows and callback follow at its end.
    this.pageindex = index;
  }
  scrollToPrevious(): void {
    if (this.pageindex > 0) this.scrollToPage(this.pageindex - 1);
  }
  scrollToNext(): void {
    if (this.pageindex < this.pagedatalist.length - 1) this.scrollToPage(this.pageindex + 1);
  }

  override update(dt: number): void {
    if (this.direction === 0) return;
    // The picture that reaches the full way still returns here, so the end is handled one update
    // later.
    if (this.useTime < this.duration) {
      this.useTime += dt;
      const x = this.from + (this.to - this.from) * Math.min(1, this.useTime / this.duration);
      this.pagelist.forEach((page, k) => {
        page.node.x = x + (k - this.itemidx) * this.window.width;
      });
      return;
    }
    const { direction, resetpageitem: page, pagelist } = this;
    this.direction = 0;
    if (page) {
      // Three pages on in the direction of travel: page 3 becomes 3 + 3 = 6 going right, page 5
      // becomes 2 going left.
      const index = page.index - direction * pagelist.length;
      showEntry(page, index, this.pagedatalist[index]);
      page.node.x = -direction * this.window.width;
      // Keeps `pagelist` in order from left to right, on which the places in a slide depend.
      if (direction < 0) pagelist.push(pagelist.shift()!);
      else pagelist.unshift(pagelist.pop()!);
    }
    this.moveEnd();
  }

  /** Hears its arrows; what the buttons on its pages say goes on to the panel. */
  onBtnClick(event: ClickEvent): void {
    if (event.target !== this.leftbtn && event.target !== this.rightbtn) return toOwner(event, this.node.parent);
    if (event.target === this.leftbtn) this.scrollToPrevious();
    else this.scrollToNext();
  }

  setScrollEndCallback(callback: (index: number) => void): void {
    this.scrollEndCallback = callback;
  }
  /**
   * Finds live pages only; null for an entry that has no page now.
   */
  getPageviewItem(index: number): ListCell | null {
    return this.pagelist.find((page) => page.index === index) ?? null;
  }
  getPageviewData<T = unknown>(index: number): T | null {
    return (this.pagedatalist[index] as T) ?? null;
  }
  getPageviewDataNum(): number {
    return this.pagedatalist.length;
  }
  getChildCount(): number {
    return this.pagelist.length;
  }
  override onDestroy(): void {
    this.nodepool.clear();
  }
}
