import { Component, fingerStep, type Node, stage } from '../engine';
import type { entrance } from './entrance';

const GAP = { x: 24, y: 9 };
/** What is left of an entrance's time stands below its name. */
const NOTE = 20;
/** By how much a name is wider than a finger's place. */
const NAME = 16;

const hasNote = (child: Node): boolean => Boolean(child.getComponent<entrance>('entrance')?.lblNote?.text);

/** Entrances along an edge of the screen, one below the other. What finds no room begins a column beside it. */
export class edgebar extends Component {
  /** Takes what finds no room, where houses stand beside the bar. */
  refuge?: Node;
  private arranged = '';

  override lateUpdate(): void {
    const shown = this.node.children.filter(({ active }) => active);
    const now = `${stage.pixels},${this.node.height},${shown.map((child) => child.name + hasNote(child))}`;
    if (now === this.arranged || !shown.length) return;
    this.arranged = now;
    const { width, height } = shown[0];
    const step = Math.max(height + GAP.y, fingerStep());
    const columns: { child: Node; top: number }[][] = [[]];
    let top = 0;
    for (const child of shown) {
      const needed = hasNote(child) ? height + NOTE : height;
      if (top > 0 && top + needed > this.node.height) {
        columns.push([]);
        top = 0;
      }
      if (columns.length > 1 && this.refuge) {
        this.refuge.addChild(child);
        continue;
      }
      columns.at(-1)!.push({ child, top });
      top += step + needed - height;
    }
    const foot = columns[0].at(-1)!.top;
    // On the smallest screens names are wider than medals.
    const across = Math.max(width + GAP.x, fingerStep() + NAME);
    // All end at the same height: further up there are the signs of houses.
    for (const [i, column] of columns.entries())
      for (const { child, top } of column) child.setPosition(i * across, column.at(-1)!.top - top - foot - height / 2);
  }
}
