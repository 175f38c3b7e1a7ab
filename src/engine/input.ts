import type { Node, Point } from './node';
import { stage } from './stage';

export type TouchKind = 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel';

/** One finger or the mouse, on its way from the topmost node up to the root. */
export class TouchEvent {
  /** The node that was touched; `current` is the one hearing the event now. */
  target!: Node;
  current!: Node;
  stopped = false;

  constructor(
    readonly type: TouchKind,
    readonly id: number,
    /** Where in the world, where it began and where it was before. */
    readonly point: Point,
    readonly begin: Point,
    readonly previous: Point,
  ) {}

  stopPropagation(): void {
    this.stopped = true;
  }

  /** A parent takes the touch over, as a list does when the finger starts to drag: whoever had it hears a cancel. */
  capture(node: Node): void {
    input.capture(this.id, node);
  }
}

interface Finger {
  target: Node | null;
  begin: Point;
  last: Point;
}

const KINDS: TouchKind[] = ['touchstart', 'touchmove', 'touchend', 'touchcancel'];
const hears = (node: Node) => KINDS.some((kind) => node.hears(kind));

/** Set on nodes whose children can only be touched inside them. */
export const clips = new WeakSet<Node>();

/** The topmost node under the point that listens to touches. */
export function nodeAt(point: Point): Node | null {
  const search = (node: Node): Node | null => {
    if (!node.activeInHierarchy) return null;
    if (clips.has(node) && !node.hits(point)) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const found = search(node.children[i]);
      if (found) return found;
    }
    return hears(node) && node.hits(point) ? node : null;
  };
  for (const tree of stage.trees().reverse()) {
    const found = search(tree);
    if (found) return found;
  }
  return null;
}

class Input {
  private fingers = new Map<number, Finger>();
  /** Calls at the very first touch, for what a browser allows only then. */
  readonly firstTouch = new Set<() => void>();

  get touches(): ReadonlyMap<number, { readonly last: Point }> {
    return this.fingers;
  }

  touch(type: TouchKind, id: number, x: number, y: number): void {
    const point = { x, y };
    if (type === 'touchstart') {
      for (const listener of this.firstTouch) listener();
      this.firstTouch.clear();
      this.fingers.set(id, { target: nodeAt(point), begin: point, last: point });
    }
    const finger = this.fingers.get(id);
    if (!finger) return;
    const previous = finger.last;
    finger.last = point;
    if (type === 'touchend' || type === 'touchcancel') this.fingers.delete(id);
    const target = finger.target;
    if (!target?.isValid) return;
    // Lifted outside of where it began, a touch is taken back.
    const kind = type === 'touchend' && !target.hits(point) ? 'touchcancel' : type;
    this.send(new TouchEvent(kind, id, point, finger.begin, previous), target);
  }

  capture(id: number, node: Node): void {
    const finger = this.fingers.get(id);
    if (!finger || finger.target === node) return;
    const old = finger.target;
    finger.target = node;
    if (!old?.isValid) return;
    const event = new TouchEvent('touchcancel', id, finger.last, finger.begin, finger.last);
    event.target = old;
    for (let at: Node | null = old; at && at !== node; at = at.parent) {
      event.current = at;
      at.emit('touchcancel', event);
    }
  }

  /** Forgets every finger, as when the window loses the focus. */
  cancelAll(): void {
    for (const [id, finger] of [...this.fingers]) this.touch('touchcancel', id, finger.last.x, finger.last.y);
  }

  private send(event: TouchEvent, target: Node): void {
    event.target = target;
    for (let node: Node | null = target; node && !event.stopped; node = node.parent) {
      event.current = node;
      node.emit(event.type, event);
    }
  }
}

export const input = new Input();
