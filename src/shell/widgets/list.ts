import { Component, Layout, type Node, NodePool, ScrollView } from '../../engine';
import { fillItems, measure, type Prefab, type ShowOptions } from './cells';

type Loader = (node: Node, data: never) => void;

interface Size {
  readonly width: number;
  readonly height: number;
}

const scaledSize = (node: Node): Size => ({ width: node.width * node.scaleX, height: node.height * node.scaleY });

/**
 * A list with a node for every item, of one kind or of several: items come and go one by one at any place.
 * Each kind has a pool under the name of its nodes.
 */
export class list extends Component {
  list?: ScrollView;

  private readonly pools = new Map<string, NodePool>();
  private target: unknown = null;
  private callback: ((node: Node, data: unknown) => void) | null = null;
  private rownum = 0;
  private poolname = '';
  private itemPrefab: Prefab | null = null;
  private diffitemnum = 0;
  private itemSize: Size | null = null;
  private otherItemSize: Size | null = null;
  private itemlist: readonly unknown[] | null = null;
  private listidx = -1;
  private lastoffset = 0;

  override onLoad(): void {
    const { node } = this.getScrollView();
    node.listen('scrollbegan', this.onScrollBegan, this);
    node.listen('scrolling', this.onScrolling, this);
  }
  override onDestroy(): void {
    if (this.list?.node.isValid) {
      this.list.node.unlisten('scrollbegan', this.onScrollBegan, this);
      this.list.node.unlisten('scrolling', this.onScrolling, this);
    }
    this.clearNodePool();
  }

  getScrollView(): ScrollView {
    this.list ??= this.getComponent(ScrollView) ?? undefined;
    if (!this.list) throw new Error(`${this.node.name} has no scroll view`);
    return this.list;
  }
  private get content(): Node {
    return this.getScrollView().content!;
  }
  private get view(): Node {
    const scroll = this.getScrollView();
    return scroll.view ?? scroll.node;
  }

  /** `load` fills an item with an entry; `rownum` is the number of items in a line of a grid. */
  initList(target?: unknown, load?: Loader, rownum = 0): void {
    this.target = target;
    this.callback = (load as (node: Node, data: unknown) => void) ?? null;
    this.rownum = Math.max(0, rownum);
    this.diffitemnum = 0;
  }
  /** The usual kind of item; `name` is the name of the nodes that the prefab builds. */
  setPoolName(name: string, prefab: Prefab): void {
    this.poolname = name || measure(prefab).name;
    this.itemPrefab = prefab;
  }
  setItemSize(size: Size): void {
    this.itemSize = size;
  }

  // ---- items

  /** Shows these entries, the first time as ever after; the player stays where he has scrolled to, unless `at` names an entry. */
  show(entries: readonly unknown[] | null | undefined, { at }: ShowOptions = {}): void {
    const { content, callback } = this;
    for (const node of content.children.slice()) if (node.name !== this.poolname) this.addToNodePool(node.name, node);
    this.diffitemnum = 0;
    fillItems(content, entries ?? [], {
      make: () => this.addOneItem()!,
      show: callback ? (node, data) => callback.call(this.target, node, data) : undefined,
      spare: (node) => this.addToNodePool(node.name, node),
    });
    content.setSize(this.view.width, this.view.height);
    this.resizeListContent(content.getComponent(Layout)?.rules.kind === 'column');
    if (at !== undefined && content.children[at]) this.getScrollView().scrollToChild(content.children[at]);
  }

  addOneItem(load = false, position = -1, poolname = '', prefab: Prefab | null = null): Node | null {
    return this.addItem(load, position, poolname, prefab);
  }
  /** Adds an item at the position, or at the end. With `load` the loader fills it with the next entry; otherwise the caller does. */
  addItem(load = false, position = -1, poolname = '', prefab: Prefab | null = null): Node | null {
    const node = this.getNodeFromPool(poolname || this.poolname) ?? (prefab ?? this.itemPrefab)?.();
    if (!node) return null;
    if (position >= 0) this.content.insertChild(node, position);
    else this.content.addChild(node);
    if (poolname && poolname !== this.poolname) {
      this.diffitemnum++;
      this.otherItemSize ??= scaledSize(node);
    } else this.itemSize ??= scaledSize(node);
    if (!load) {
      this.playItemActionIn(node);
      return node;
    }
    this.callback?.call(this.target, node, this.itemlist?.[this.listidx]);
    return null;
  }
  removeOneItem(position: number): void {
    const node = this.content.children[position];
    if (!node) return;
    if (node.name !== this.poolname) this.diffitemnum--;
    this.addToNodePool(node.name, node);
  }
  clearList(): void {
    this.getScrollView().stopAutoScroll();
    this.content.setSize(this.view.width, this.view.height);
    for (const node of this.content.children.slice()) this.addToNodePool(node.name, node);
    this.diffitemnum = 0;
    this.listidx = -1;
    this.itemSize = null;
    this.otherItemSize = null;
    this.resetScroll();
  }
  /** Hook for the entrance of an item that was added by hand. */
  playItemActionIn(_node: Node): void {}

  addToNodePool(name: string, node: Node): void {
    const pool = this.pools.get(name) ?? new NodePool();
    this.pools.set(name, pool);
    pool.put(node);
  }
  getNodeFromPool(name: string): Node | null {
    return this.pools.get(name)?.get() ?? null;
  }
  clearNodePool(): void {
    for (const pool of this.pools.values()) pool.clear();
    this.pools.clear();
  }
  getChildCount(): number {
    return this.content.children.length;
  }
  getChildren(): readonly Node[] {
    return this.content.children;
  }

  // ---- size

  /** Makes the content as long as its items need; `variable`: every item has a height of its own. */
  resizeListContent(variable = false): void {
    const { content, view, itemSize, otherItemSize, diffitemnum } = this;
    const count = content.children.length;
    const layout = content.getComponent(Layout);
    if (!itemSize || !count || !layout) content.setSize(view.width, view.height);
    else {
      const { kind, left, right, top, bottom, spaceX, spaceY } = layout.rules;
      const usual = count - diffitemnum;
      if (variable) {
        const items = content.children.reduce((sum, child) => sum + child.height * child.scaleY, 0);
        content.height = Math.max(content.height, top + bottom + (count - 1) * spaceY + items);
      } else if (kind === 'row') {
        const others = diffitemnum * (otherItemSize?.width ?? 0);
        content.width = Math.max(view.width, usual * itemSize.width + count * spaceX + left + right + others);
      } else if (kind === 'column') {
        const others = diffitemnum * (otherItemSize?.height ?? 0);
        content.height = Math.max(view.height, usual * itemSize.height + count * spaceY + top + bottom + others);
      } else {
        const lines = Math.floor((count - 1) / (this.rownum || 1));
        content.height = Math.max(view.height, lines * (itemSize.height + spaceY) + itemSize.height + top + bottom);
      }
    }
    layout?.refresh();
    this.getScrollView().place();
  }

  // ---- one more entry whenever the player scrolls on

  setListExtraData(_loadnum: number, entries: readonly unknown[]): void {
    this.itemlist = entries;
    this.listidx = 0;
  }
  private get offset(): number {
    const scroll = this.getScrollView();
    return scroll.getScrollOffset()[scroll.vertical ? 'y' : 'x'];
  }
  private onScrollBegan(): void {
    this.lastoffset = this.offset;
  }
  private onScrolling(): void {
    if (!this.itemlist || this.listidx < 0) return;
    const { offset } = this;
    const onward = offset > this.lastoffset;
    this.lastoffset = offset;
    if (!onward || this.listidx >= this.itemlist.length) return;
    this.addItem(true);
    this.listidx++;
    this.resizeListContent();
  }

  resetScroll(): void {
    const scroll = this.getScrollView();
    if (scroll.horizontal) scroll.scrollToLeft();
    else scroll.scrollToTop();
  }
  scrollToEnd(): void {
    const scroll = this.getScrollView();
    if (scroll.horizontal) scroll.scrollToRight();
    else scroll.scrollToBottom();
  }
  /** How far the list can still be scrolled down. */
  getTouchOffserY(): number {
    const scroll = this.getScrollView();
    return scroll.getMaxScrollOffset().y - scroll.getScrollOffset().y;
  }
}
