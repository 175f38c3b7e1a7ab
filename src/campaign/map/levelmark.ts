import {
  type Action,
  Component,
  call,
  delay,
  fadeIn,
  moveBy,
  moveTo,
  type Node,
  repeat,
  rotateTo,
  type Sprite,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** How a marker comes, from where its face is put first, and how it lives on: every round ends where it has begun. */
interface Manner {
  readonly from: Partial<Pick<Node, 'x' | 'y' | 'scaleX' | 'scaleY' | 'angle' | 'opacity'>>;
  readonly come: () => Action;
  readonly live: () => Action;
}
const FADE = 0.15;

/** The face stands on its tongue, so it turns and grows from there. */
const manners = {
  /** Drops onto the city's name, and floats there. */
  common: {
    from: { y: 120, opacity: 0 },
    come: () => together(fadeIn(FADE), moveTo(0.6, 0, 0, 'bounceOut')),
    live: () => sequence(moveBy(1.1, 0, 7, 'sineInOut'), moveBy(1.1, 0, -7, 'sineInOut')),
  },
  /** Opens like a fan, and sways. */
  beauty: {
    from: { scaleX: 0, angle: -30 },
    come: () => together(scaleTo(0.6, 1, 1, 'backOut'), rotateTo(0.6, 0, 'backOut')),
    live: () => sequence(rotateTo(1, 6, 'sineOut'), rotateTo(2, -6, 'sineInOut'), rotateTo(1, 0, 'sineIn')),
  },
  /** A boss on the way grows from behind the name, and looks out for the player on both sides. */
  boss: {
    from: { scaleY: 0 },
    come: () => scaleTo(0.45, 1, 1, 'backOut'),
    live: () => {
      const peer = (side: number) => [
        rotateTo(0.35, 11 * side, 'backOut'),
        delay(0.7),
        rotateTo(0.3, 0, 'sineInOut'),
        delay(0.5),
      ];
      return sequence(...peer(1), ...peer(-1));
    },
  },
  /** The lord of a land comes down with his whole weight, and stamps with impatience. */
  lord: {
    from: { scaleX: 3, scaleY: 3, y: 60, opacity: 0 },
    come: () =>
      sequence(
        together(fadeIn(FADE), scaleTo(0.35, 1, 1, 'quadIn'), moveTo(0.35, 0, 0, 'quadIn')),
        scaleTo(0.08, 1.2, 0.8),
        scaleTo(0.3, 1, 1, 'backOut'),
      ),
    live: () => {
      const stamp = (side: number) => [
        together(moveBy(0.22, 0, 14, 'quadOut'), rotateTo(0.22, 7 * side)),
        together(moveBy(0.14, 0, -14, 'quadIn'), rotateTo(0.14, 0)),
        scaleTo(0.06, 1.1, 0.9),
        scaleTo(0.18, 1, 1, 'backOut'),
      ];
      return sequence(...stamp(1), ...stamp(-1), delay(1.2));
    },
  },
} satisfies Record<string, Manner>;
export type MarkManner = keyof typeof manners;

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

  /** Comes in its own way, and calls back when it stands; from then on it lives. */
  appear(manner: MarkManner, done: () => void): void {
    const { from, come, live }: Manner = manners[manner];
    this.reset();
    Object.assign(this.face, from);
    this.face.runAction(
      sequence(
        come(),
        call(done),
        call((face) => face.runAction(repeat(live()))),
      ),
    );
  }
  /** The boss is beaten. */
  fall(): void {
    this.reset();
    this.face.runAction(sequence(scaleTo(0.2, 1.25), scaleTo(0.5, 0, 0, 'backIn')));
  }
  private reset(): void {
    this.face.stopAllActions();
    Object.assign(this.face, { x: 0, y: 0, scale: 1, angle: 0, opacity: 255 });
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
