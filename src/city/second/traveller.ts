import { beautyFigure, generalFigure } from '../../art/puppet';
import { lightAt, roadAt, SECOND_MAP } from '../../art/secondmap';
import { Component, Figure, Node } from '../../engine';

/** Units a second. */
const PACE = 17;
const HEIGHT = 0.19;
/** Everybody keeps to a side of the road. */
const SIDE = 8;

/** Somebody who walks through the whole day, and back again. */
export class traveller extends Component {
  figure!: Figure;
  /** How far he has come, there and back. */
  walked = 0;

  override onLoad(): void {
    this.figure.play('walk', true);
    this.update(0);
  }
  override update(dt: number): void {
    const { width, height } = SECOND_MAP;
    this.walked = (this.walked + dt * PACE) % (width * 2);
    const returns = this.walked > width;
    const x = returns ? width * 2 - this.walked : this.walked;
    this.node.setPosition(x, height / 2 - roadAt(x) - (returns ? -SIDE : SIDE));
    this.node.scaleX = returns ? -HEIGHT : HEIGHT;
    this.node.color = lightAt(x);
  }
}

/** A general or a beauty on the road, so far into the way. */
export function travellerOf(id: number, walked: number): Node {
  const node = new Node('traveller');
  node.scale = HEIGHT;
  const figure = node.addComponent(Figure);
  figure.data = id >= 30000 ? beautyFigure(id, 0, 'tiny') : generalFigure(id, 0, 'tiny');
  return node.with(traveller, { figure, walked });
}
