import { Direction } from '../../data/constants';
import { Component, type Node } from '../../engine';

/** Where each layer stands while the list is seen, and while the details are; how fast it goes, in units a second. */
const WAYS = {
  ui: { list: -640, detail: -1280, speed: 1800 },
  land: { list: -801, detail: -1127, speed: 900 },
  house: { list: 724, detail: 597, speed: 400 },
} as const;

type Way = (typeof WAYS)[keyof typeof WAYS];
const [LEFT, RIGHT] = [Direction.Left, Direction.Right];

/**
 * The stage moves between two places: to the right of the list, or to the left of the general's details. Land and curtain go
 * slower, as they are farther. It can be turned back at any moment.
 */
export class petslide extends Component {
  /** All that stands in front: the general, his name and the buttons. */
  ui!: Node;
  land!: Node;
  boards!: Node;
  /** The curtain at the right. */
  house!: Node;
  /** Where it is going; 0 while it rests. */
  direction: number = Direction.None;
  private onEnd: () => void = () => {};

  get isMoving(): boolean {
    return this.direction !== Direction.None;
  }
  /** At rest beside the details. */
  get atDetail(): boolean {
    return !this.isMoving && this.ui.x === WAYS.ui.detail;
  }
  get atList(): boolean {
    return !this.isMoving && this.ui.x === WAYS.ui.list;
  }

  override onLoad(): void {
    this.put(RIGHT);
  }
  /** There at once. */
  put(direction: number): void {
    this.direction = Direction.None;
    const at = (way: Way) => (direction === LEFT ? way.detail : way.list);
    this.ui.x = at(WAYS.ui);
    this.land.x = this.boards.x = at(WAYS.land);
    this.house.x = at(WAYS.house);
  }
  move(direction: number, onEnd: () => void): void {
    this.direction = direction;
    this.onEnd = onEnd;
  }

  override update(dt: number): void {
    if (!this.isMoving) return;
    const { direction, ui, land, boards, house } = this;
    /** One step toward the target, never beyond it. */
    const step = (node: Node, way: Way) => {
      const reach = way.speed * dt;
      node.x = direction === LEFT ? Math.max(way.detail, node.x - reach) : Math.min(way.list, node.x + reach);
    };
    step(ui, WAYS.ui);
    step(land, WAYS.land);
    step(house, WAYS.house);
    if (ui.x === (direction === LEFT ? WAYS.ui.detail : WAYS.ui.list)) {
      this.put(direction);
      this.onEnd();
    }
    boards.x = land.x;
  }
}
