import { Component, fingerStep, type Node, stage } from '../engine';
import type { entrance } from './entrance';

const GAP = { x: 24, y: 9 };
/** What is left of an entrance's time stands below its name. */
const NOTE = 20;

const hasNote = (child: Node): boolean => Boolean(child.getComponent<entrance>('entrance')?.lblNote?.text);

/** Entrances along an edge of the screen, one below the other. What finds no room begins a column beside it. */
export class edgebar extends Component {
  /** Takes what finds no room, where houses stand beside the bar. */
  refuge?: Node;
  private arranged = '';

  override lateUpdate(): void {
    const shown = this.node.children.filter(({ active }) => active);
    const now = `${stage.size.height},${this.node.height},${shown.map((child) => child.name + hasNote(child))}`;
    if (now === this.arranged || !shown.length) return;
    this.arranged = now;
    const { width, height } = shown[0];
    const step = Math.max(height + GAP.y, fingerStep());
    let [column, top] = [0, 0];
    for (const child of shown) {
      const needed = hasNote(child) ? height + NOTE : height;
      if (top > 0 && top + needed > this.node.height) [column, top] = [column + 1, 0];
      if (column && this.refuge) {
        this.refuge.addChild(child);
        continue;
      }
      child.setPosition(column * (width + GAP.x), -height / 2 - top);
      top += step + needed - height;
    }
  }
}
