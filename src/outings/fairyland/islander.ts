import { beautyFigure, generalFigure } from '../../art/puppet';
import { Component, Figure, Node } from '../../engine';

type Way = readonly (readonly [x: number, y: number])[];

/** Units a second, and how long somebody looks at the sea before he turns. */
const [PACE, REST] = [15, 6];
const SIZE = 0.16;

/** One of the people who live on the isles: to the end of his way, and back. */
export class islander extends Component {
  figure!: Figure;
  way: Way = [];
  /** Where he is: the piece of the way that he walks, and how far. */
  private piece = 0;
  private walked = 0;
  private forward = 1;
  private rest = 0;

  override onLoad(): void {
    this.figure.play('walk', true);
    this.place();
  }
  override update(dt: number): void {
    if (this.rest > 0) {
      this.rest -= dt;
      if (this.rest <= 0) this.figure.play('walk', true);
      return;
    }
    const [a, b] = [this.way[this.piece], this.way[this.piece + 1]];
    this.walked += (this.forward * dt * PACE) / Math.hypot(b[0] - a[0], b[1] - a[1]);
    if (this.walked < 0 || this.walked > 1) this.goOn();
    this.place();
  }
  private goOn(): void {
    const next = this.piece + this.forward;
    if (this.way[next] && this.way[next + 1]) {
      this.piece = next;
      this.walked = this.forward > 0 ? 0 : 1;
      return;
    }
    this.walked = this.forward > 0 ? 1 : 0;
    this.forward *= -1;
    this.rest = REST;
    this.figure.play('idle', true);
  }
  private place(): void {
    const [a, b] = [this.way[this.piece], this.way[this.piece + 1]];
    const y = a[1] + (b[1] - a[1]) * this.walked;
    this.node.setPosition(a[0] + (b[0] - a[0]) * this.walked, y);
    this.node.zIndex = -Math.round(y);
    this.node.scaleX = (b[0] - a[0]) * this.forward < 0 ? -SIZE : SIZE;
  }
}

export function islanderOf(id: number, way: Way): Node {
  const node = new Node('islander');
  node.scale = SIZE;
  const figure = node.addComponent(Figure);
  figure.data = id >= 30_000 ? beautyFigure(id, 0, 'tiny') : generalFigure(id, 0, 'tiny');
  return node.with(islander, { figure, way });
}
