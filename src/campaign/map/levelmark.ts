import { type Action, Component, call, type Node, type Sprite, scaleTo, sequence } from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** The marker over a city: it tells of what kind the next level is, and leads there. */
export class levelmark extends Component {
  /** What moves; the node itself keeps its place. */
  face!: Node;
  /** Runs down while the player rests from a fight. */
  mask!: Sprite;
  /** Of a boss. */
  head?: Sprite;

  private left = 0;
  private whole = 1;

  /** Drops onto its place, and calls back when it stands. */
  appear(done: () => void): void {
    this.face.opacity = 255;
    this.face.scale = 0.2;
    this.run(sequence(scaleTo(0.4, 1, 1, 'backOut'), call(done)));
  }
  /** The boss is beaten. */
  fall(): void {
    this.face.scale = 1;
    this.run(sequence(scaleTo(0.2, 1.25), scaleTo(0.5, 0, 0, 'backIn')));
  }
  private run(action: Action): void {
    this.face.stopAllActions();
    this.face.runAction(action);
  }
  showHead(picture: string): void {
    if (this.head) this.head.picture = resmanager.picture('pethead', picture);
  }

  /** Lies over the marker for `seconds` of the `whole` rest. */
  veil(seconds: number, whole: number): void {
    this.left = seconds;
    this.whole = Math.max(whole, seconds, 1);
    this.mask.node.active = seconds > 0;
    this.update(0);
  }
  override update(dt: number): void {
    if (!this.mask.node.active) return;
    this.left -= dt;
    this.mask.setFill(Math.max(0, this.left / this.whole));
    if (this.left <= 0) this.mask.node.active = false;
  }
}
