import { Direction } from '../data/constants';
import { Component, type Point, type RichText, type Sprite } from '../engine';

const MARGIN = 15;

/** How the arrow turns, counter-clockwise from pointing to the left, and the side of the box it stands at. */
const sides: Readonly<Record<number, { angle: number; x: number; y: number }>> = {
  [Direction.Up]: { angle: -90, x: 0, y: 1 },
  [Direction.Down]: { angle: 90, x: 0, y: -1 },
  [Direction.Left]: { angle: 0, x: -1, y: 0 },
  [Direction.Right]: { angle: 180, x: 1, y: 0 },
};

/** A bubble that explains what its arrow points at, such as a skill that is held down. It is placed and hidden by whoever explains. */
export class commontipdialog extends Component {
  background!: Sprite;
  arrow!: Sprite;
  richText!: RichText;
  private direction: number = Direction.Left;
  /** What the bubble was last laid beside; nothing while it only stands where it was put. */
  private pointed: { target: Point; offset: number } | null = null;

  override onLoad(): void {
    // Letters that arrive late need more room.
    this.richText.node.listen('resize', this.fitBox, this);
  }

  setTipContent(text: string): void {
    this.richText.text = text;
    this.fitBox();
  }
  private fitBox(): void {
    const { width, height } = this.richText.node;
    this.background.node.setSize(width + MARGIN * 2, height + MARGIN * 2);
    if (this.pointed) return this.arrowTo(this.pointed.target, this.pointed.offset);
    this.setArrowDirection(this.direction);
    this.centreText();
  }
  private centreText(): void {
    const { node: text } = this.richText;
    const { node: box } = this.background;
    text.setPosition(box.x - text.width / 2, box.y + text.height / 2);
  }

  setArrowDirection(direction: number): void {
    this.direction = direction;
    const side = sides[direction];
    if (!side) return;
    const { node: box } = this.background;
    this.arrow.node.angle = side.angle;
    this.arrow.node.setPosition(box.x + (side.x * box.width) / 2, box.y + (side.y * box.height) / 2);
  }

  /** Its box stands in the middle of this place, whatever it pointed at before. */
  standAt(x: number, y: number): void {
    this.pointed = null;
    this.background.node.setPosition(0, 0);
    this.node.setPosition(x, y);
  }
  /** Lays the bubble beside a point, the arrow's tip on it; `offset` slides the box along the arrow's edge. */
  arrowTo(target: Point, offset = 0): void {
    const side = sides[this.direction];
    if (!side) return;
    this.pointed = { target, offset };
    const { node: box } = this.background;
    const slide = Number.isFinite(offset) ? offset : 0;
    const length = this.arrow.node.width;
    this.node.setPosition(target.x - side.x * length, target.y - side.y * length);
    box.setPosition((-side.x * box.width) / 2 + (side.y ? slide : 0), (-side.y * box.height) / 2 + (side.x ? slide : 0));
    this.arrow.node.setPosition(0, 0);
    this.centreText();
  }
}
