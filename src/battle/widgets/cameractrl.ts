import { type Action, Component, moveBy, moveTo, type Node, on, type Point, scaleTo, sequence, together } from '../../engine';

const [WIDTH, HEIGHT] = [1280, 720];
const JOLTS = [
  [0, -20],
  [20, 20],
  [-20, 0],
  [20, -20],
  [0, 20],
  [-20, -20],
  [20, 0],
  [-20, 20],
] as const;

/** Moves closer to a place of the scene, and shakes it. */
export class cameractrl extends Component {
  /** What is zoomed and shaken: all of the scene's contents. */
  root!: Node;

  /** The focus is given in shares of the screen, from its lower left. Runs at once, or is left to the caller. */
  cameraZoom(run: boolean, scale: number, focus: Point, duration = 0.3): Action {
    const way = Math.abs(scale - this.root.scale);
    const [x, y] = [(0.5 - focus.x) * WIDTH * way, (0.5 - focus.y) * HEIGHT * way];
    return this.play(run, together(scaleTo(duration, scale), moveTo(duration, x, y)));
  }
  cameraShake(run: boolean): Action {
    const { scale } = this.root;
    const jolts = JOLTS.map(([x, y]) => moveBy(0.03, x, y));
    return this.play(run, sequence(scaleTo(0.01, 1.05 * scale), ...jolts, scaleTo(0.01, scale)));
  }
  private play(run: boolean, motion: Action): Action {
    const action = on(this.root, motion);
    if (run) this.root.runAction(action);
    return action;
  }
}
