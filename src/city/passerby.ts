import { beautyFigure, generalFigure } from '../art/puppet';
import { Component, Figure, Node } from '../engine';

/** Crossings of the streets, from the middle of the screen. */
const crossings = {
  square: [0, -92],
  northgate: [0, 30],
  bridge: [0, -196],
  west: [-330, -88],
  westend: [-560, -92],
  east: [330, -94],
  eastend: [560, -90],
  palacewest: [-250, 24],
  hillwest: [-520, 30],
  palaceeast: [250, 28],
  hilleast: [540, 28],
  riverwest: [-190, -204],
  campwest: [-560, -212],
  rivereast: [330, -198],
  campeast: [600, -206],
} as const;
type Crossing = keyof typeof crossings;

const streets: readonly (readonly [Crossing, Crossing])[] = [
  ['square', 'northgate'],
  ['square', 'bridge'],
  ['square', 'west'],
  ['west', 'westend'],
  ['square', 'east'],
  ['east', 'eastend'],
  ['northgate', 'palacewest'],
  ['palacewest', 'hillwest'],
  ['northgate', 'palaceeast'],
  ['palaceeast', 'hilleast'],
  ['bridge', 'riverwest'],
  ['riverwest', 'campwest'],
  ['square', 'rivereast'],
  ['rivereast', 'campeast'],
];
const neighbours = (from: Crossing): Crossing[] => streets.flatMap(([a, b]) => (a === from ? [b] : b === from ? [a] : []));

/** Units a second. */
const PACE = 17;
const HEIGHT = 0.17;
/** Seconds that somebody stands at a crossing now and then. */
const REST = 5;

/** Somebody who strolls through the streets of the city. */
export class passerby extends Component {
  figure!: Figure;
  /** Tells each one's ways apart. */
  seed = 0;
  /** Draw order of a person whose feet are at this height. */
  orderAt: (y: number) => number = () => 0;

  private from: Crossing = 'square';
  private to: Crossing = 'square';
  private walked = 0;
  private rest = 0;
  private turns = 0;

  /** Puts him on his way, somewhere in the middle of a street. */
  override onLoad(): void {
    const [from, to] = streets[this.seed % streets.length];
    [this.from, this.to] = this.seed % 2 ? [to, from] : [from, to];
    this.walked = 0.15 + ((this.seed * 37) % 70) / 100;
    this.figure.play('walk', true);
    this.place();
  }

  override update(dt: number): void {
    if (this.rest > 0) {
      this.rest -= dt;
      if (this.rest <= 0) this.figure.play('walk', true);
      return;
    }
    const [a, b] = [crossings[this.from], crossings[this.to]];
    this.walked += (dt * PACE) / Math.hypot(b[0] - a[0], b[1] - a[1]);
    if (this.walked >= 1) this.turn();
    this.place();
  }

  private turn(): void {
    const ways = neighbours(this.to).filter((next) => next !== this.from);
    const next = ways[(this.seed * 7 + ++this.turns * 3) % ways.length] ?? this.from;
    [this.from, this.to, this.walked] = [this.to, next, 0];
    if ((this.seed + this.turns) % 3) return;
    this.rest = REST;
    this.figure.play('idle', true);
  }

  private place(): void {
    const [a, b] = [crossings[this.from], crossings[this.to]];
    // Everybody keeps to a side of his own, so that two who meet don't merge.
    const side = ((this.seed * 5) % 7) - 3;
    const y = a[1] + (b[1] - a[1]) * this.walked + side * 1.6;
    this.node.setPosition(a[0] + (b[0] - a[0]) * this.walked + side * 3, y);
    this.node.zIndex = this.orderAt(y);
    if (this.rest <= 0) this.node.scaleX = b[0] < a[0] || (b[0] === a[0] && side < 0) ? -HEIGHT : HEIGHT;
  }
}

/** A general or a beauty in the streets. */
export function passerbyOf(id: number, seed: number, orderAt: (y: number) => number): Node {
  const node = new Node('passerby');
  node.scale = HEIGHT;
  const figure = node.addComponent(Figure);
  figure.data = id >= 30000 ? beautyFigure(id, 0, 'tiny') : generalFigure(id, 0, 'tiny');
  node.with(passerby, { figure, seed });
  node.getComponent(passerby)!.orderAt = orderAt;
  return node;
}
