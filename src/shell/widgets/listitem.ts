/*
 * Builds one line of a grid from cells of a prefab and fills them with a slice of the list's
 * entries. `initItem` has to run first, since `updateItem` and `setCallBack` reach only the cells
 * that it made. Building again puts the old cells into a pool and draws from it before the prefab
 * is asked for new ones.
 */
import { Component, Node, NodePool, type Picture, Sprite } from '../../engine';
import { type CellCallback, cellOf, type ListCell, type Prefab, showEntry } from './cells';

/** One line of a grid list: its cells side by side, with dividing lines between and below them where a list wants them. */
export class listitem extends Component implements ListCell {
  index = -1;
  itemdata: readonly unknown[] | null = null;
  private readonly itemlist: ListCell[] = [];
  private readonly nodepool = new NodePool();
  private totalnum = 0;
  private line: Picture | null = null;
  private lineScale = 1;
  /**
   * These hold the lines between neighbouring cells; the other array holds those below the cells,
   * turned by 90 degrees.
   */
  private readonly dividingLineList_H: Node[] = [];
  private readonly dividingLineList_V: Node[] = [];

  /** Call it before `initItem`. */
  setEnableDividingLine(picture: Picture | null, mode: number, scale: number): void {
    this.line = mode === 0 ? null : picture;
    this.lineScale = scale;
  }

  initItem(
    prefab: Prefab,
    componentname: string,
    padding: number,
    spacex: number,
    totalnum: number,
    scale: number,
    spaceY: number,
  ) {
    for (const cell of this.itemlist.splice(0)) this.nodepool.put(cell.node);
    for (const line of [...this.dividingLineList_H.splice(0), ...this.dividingLineList_V.splice(0)]) line.destroy();
    this.totalnum = totalnum;
    for (let a = 0; a < totalnum; a++) {
      const node = this.nodepool.get() ?? prefab();
      const cell = cellOf(node, componentname);
      if (!cell) return node.destroy();
      node.scale = scale;
      this.node.addChild(node);
      this.itemlist.push(cell);
    }
    const first = this.itemlist[0]?.node;
    if (!first) return;
    const [width, height] = [first.width * scale, first.height * scale];
    this.node.setSize(padding + totalnum * (width + spacex), height);
    this.itemlist.forEach(({ node }, a) => {
      // Positions count from the middle of the line. With padding 10, three cells of 100 and
      // spacing 20, the line is 370 wide and the cells stand at -125, -5 and 115.
      node.setPosition(padding - this.node.width / 2 + width / 2 + (width + spacex) * a, 0);
      if (!this.line) return;
      if (a < totalnum - 1) this.dividingLineList_H.push(this.addLine(node.x + width / 2 + spacex / 2, 0, 0));
      this.dividingLineList_V.push(this.addLine(node.x, -height / 2 - spaceY / 2, 90));
    });
  }
  private addLine(x: number, y: number, angle: number): Node {
    const node = new Node('line').setPosition(x, y);
    node.angle = angle;
    node.scale = this.lineScale;
    node.addComponent(Sprite).picture = this.line;
    this.node.addChild(node);
    return node;
  }

  updateItem(index: number, data: unknown): void {
    // Anything but an array leaves the line as it was.
    if (!Array.isArray(data)) return;
    this.index = index;
    this.itemdata = data;
    this.itemlist.forEach((cell, a) => {
      if (a < data.length) showEntry(cell, index * this.totalnum + a, data[a]);
      else cell.node.active = false;
    });
    // A line between two cells needs an entry on both sides. Two entries in a line of three show
    // one such line, but two lines below.
    for (const [a, line] of this.dividingLineList_H.entries()) line.active = a < data.length - 1;
    for (const [a, line] of this.dividingLineList_V.entries()) line.active = a < data.length;
  }
  setCallBack(target: unknown, callback: CellCallback): void {
    for (const cell of this.itemlist) cell.setCallBack?.(target, callback);
  }
  getItem(a: number): ListCell | null {
    return this.itemlist[a] ?? null;
  }
  override onDestroy(): void {
    this.nodepool.clear();
  }
}
