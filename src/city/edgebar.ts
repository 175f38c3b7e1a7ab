import { Component, fingerStep, stage } from '../engine';

const GAP = { x: 24, y: 9 };

/** Entrances along an edge of the screen, one below the other. What finds no room in a column begins the next one. */
export class edgebar extends Component {
  /** 1 at the left edge, -1 at the right one. */
  inward = 1;
  /** By how many places the inner columns begin lower. */
  lowered = 0;
  private arranged = '';

  override lateUpdate(): void {
    const shown = this.node.children.filter(({ active }) => active);
    const now = `${stage.size.height},${this.node.height},${shown.map(({ name }) => name)}`;
    if (now === this.arranged || !shown.length) return;
    this.arranged = now;
    const { width, height } = shown[0];
    const step = Math.max(height + GAP.y, fingerStep());
    const rows = Math.max(1, Math.floor((this.node.height + step - height) / step));
    let [column, row] = [0, 0];
    for (const child of shown) {
      if (row === rows) [column, row] = [column + 1, this.lowered];
      child.setPosition(column * (width + GAP.x) * this.inward, -height / 2 - row++ * step);
    }
  }
}
