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
    /** Milliseconds, when it was made: a slow machine hears of it later. */
    readonly time: number,
    /** Milliseconds since the finger was at `previous`. */
    readonly since: number,
    /** Draws nothing along and has never been farther from where it began than a finger strays: none stands still. */
    readonly isTap: boolean,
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
  /** When it was there. */
  time: number;
  /** It has been farther from where it began than in a tap. */
  strayed: boolean;
  /** It draws a list or the map along. */
  draws: boolean;
}

const KINDS: TouchKind[] = ['touchstart', 'touchmove', 'touchend', 'touchcancel'];
const hears = (node: Node) => KINDS.some((kind) => node.hears(kind));

/** Set on nodes whose children can only be touched inside them. */
export const clips = new WeakSet<Node>();

/** Set on nodes that take something for a touch: who has just missed them must not pay. */
export const dear = new WeakSet<Node>();

/** What belongs to a button and stands outside its box: a finger there means it, too, where it hits no other. */
export const belongings = new WeakMap<Node, readonly Node[]>();
/** So much farther away is a roof or a scenery that belongs to a button than what a finger has only just missed. */
const BEYOND = 10_000;

/** Whether a tap does anything, for what hears all touches and uses some: cells, and heads. */
export const answering = new WeakMap<Node, () => boolean>();

/** Pixels of the window that a finger hits surely, across and down, and what it must have at least. */
const FINGER = 56;
export const LEAST_FINGER = 40;
/** A finger strays by less than this in a tap, in pixels of the window. */
export const TREMBLING = 10;
/** Seconds without a tap after which a finger has had a look at what lies under it. */
export const LOOK = 2;
/** Least distance from one button to the next, in design units. */
export const fingerStep = (): number => LEAST_FINGER / stage.pixels;

/** How far the point is from the node's box, in the world; infinite where a finger doesn't mean the node. */
function distance(node: Node, point: Point): number {
  const { width, height, anchorX, anchorY } = node;
  const { a, b, c, d } = node.worldMatrix();
  const at = node.toNode(point);
  const finger = dear.has(node) ? LEAST_FINGER : FINGER;
  const beside = (offset: number, length: number, scale: number) => {
    const outside = Math.max(0, (Math.abs(offset) - length / 2) * scale);
    return { outside, isNear: outside <= Math.max(0, finger / stage.pixels - length * scale) / 2 };
  };
  const x = beside(at.x + (anchorX - 0.5) * width, width, Math.hypot(a, b));
  const y = beside(at.y + (anchorY - 0.5) * height, height, Math.hypot(c, d));
  const away = Math.hypot(x.outside, y.outside);
  const touched = belongings.get(node)?.filter((part) => part.activeInHierarchy && part.hits(point)) ?? [];
  // A finger on its words has all but hit it; where words meet, the nearer button counts.
  if (touched.some((part) => part.getComponent('Label'))) return away / BEYOND;
  if (x.isNear && y.isNear) return away;
  return touched.length ? BEYOND + away : Number.POSITIVE_INFINITY;
}

/** Whether a finger at the point means the node: small ones are larger to the touch than to the eye. */
export const reaches = (node: Node, point: Point): boolean => distance(node, point) < Number.POSITIVE_INFINITY;

/** Whether the node lies under the point, where lists don't cut it off. */
function isSeenAt(node: Node, point: Point): boolean {
  for (let at: Node | null = node; at; at = at.parent) if ((at === node || clips.has(at)) && !at.hits(point)) return false;
  return true;
}

const middleOf = (node: Node): Point =>
  node.toWorld({ x: (0.5 - node.anchorX) * node.width, y: (0.5 - node.anchorY) * node.height });

/** The topmost node under the point that listens to touches; a small one that lies on it and is only just missed comes first. */
export function nodeAt(point: Point): Node | null {
  const missed: Node[] = [];
  const search = (node: Node): Node | null => {
    if (!node.activeInHierarchy) return null;
    if (clips.has(node) && !node.hits(point)) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const found = search(node.children[i]);
      if (found) return found;
    }
    if (!hears(node)) return null;
    if (node.hits(point)) return node;
    if (node.width > 0 && node.height > 0 && reaches(node, point)) missed.push(node);
    return null;
  };
  let hit: Node | null = null;
  for (const tree of stage.trees().reverse()) if (!hit) hit = search(tree);
  const liesOn = (node: Node) => !hit || hit.contains(node) || isSeenAt(hit, middleOf(node));
  const holdsAnother = (node: Node) => missed.some((other) => other !== node && node.contains(other));
  const near = missed.filter((node) => liesOn(node) && !holdsAnother(node));
  return near.sort((a, b) => distance(a, point) - distance(b, point))[0] ?? hit;
}

/** Since when the node can be seen with all that it lies on; infinite while it can't. */
export function seenSince(node: Node | null): number {
  let since = Number.NEGATIVE_INFINITY;
  for (let at = node; at; at = at.parent)
    since = Math.max(since, at === stage.scene && !stage.isShown ? Number.POSITIVE_INFINITY : at.shownAt);
  return since;
}

class Input {
  private fingers = new Map<number, Finger>();
  /** Calls when the very first finger is lifted, for what a browser allows only then. */
  readonly firstTouch = new Set<() => void>();

  /** When a finger last did anything, by the stage's clock. */
  lastTouch = 0;
  /** The latest tap, by the finger's own clock: some fights turn the stage's faster. */
  private lastTap = 0;
  /** Since when one tap has followed the other without a look between them, by the stage's clock. */
  tapsOnSince = 0;
  /** Since when what the latest touch has met can be seen. */
  metSince = 0;

  get touches(): ReadonlyMap<number, Readonly<Finger>> {
    return this.fingers;
  }

  touch(type: TouchKind, id: number, x: number, y: number, time = stage.time * 1000): void {
    const point = { x, y };
    this.lastTouch = stage.time;
    if (type === 'touchstart')
      this.fingers.set(id, { target: nodeAt(point), begin: point, last: point, time, strayed: false, draws: false });
    if (type === 'touchend') {
      // The times of frames may add up to a hair less.
      if (Math.round(time - this.lastTap) >= 1000 * LOOK) this.tapsOnSince = stage.time;
      this.lastTap = time;
      for (const listener of this.firstTouch) listener();
      this.firstTouch.clear();
    }
    const finger = this.fingers.get(id);
    if (!finger) return;
    const [previous, since] = [finger.last, time - finger.time];
    Object.assign(finger, { last: point, time });
    const { begin } = finger;
    finger.strayed ||= Math.hypot(x - begin.x, y - begin.y) * stage.pixels >= TREMBLING;
    const isTap = !finger.strayed && !finger.draws;
    if (type === 'touchend' || type === 'touchcancel') this.fingers.delete(id);
    const target = finger.target;
    if (!target?.isValid) return;
    this.metSince = seenSince(target);
    // Lifted outside of where it began, a touch is taken back.
    const kind = type === 'touchend' && !isTap && !reaches(target, point) ? 'touchcancel' : type;
    this.send(new TouchEvent(kind, id, point, begin, previous, time, since, isTap), target);
  }

  private hovered: Node | null = null;
  /** The mouse rests on a point, or has left. Tells whether there is something to click. */
  hover(point: Point | null): boolean {
    const node = point && nodeAt(point);
    if (node !== this.hovered) {
      this.hovered?.emit('hoverend');
      this.hovered = node;
      node?.emit('hoverstart');
    }
    // What a cell has no use for goes on to the button that bears it.
    for (let at = node; at; at = at.parent) if (at.hears('hoverstart') || answering.get(at)?.()) return true;
    return false;
  }

  capture(id: number, node: Node): void {
    const finger = this.fingers.get(id);
    if (finger) finger.draws = true;
    if (!finger || finger.target === node) return;
    const old = finger.target;
    finger.target = node;
    if (!old?.isValid) return;
    const { begin, last, time } = finger;
    const event = new TouchEvent('touchcancel', id, last, begin, last, time, 0, false);
    event.target = old;
    for (let at: Node | null = old; at && at !== node; at = at.parent) {
      event.current = at;
      at.emit('touchcancel', event);
    }
  }

  /** Forgets every finger, as when the window loses the focus. */
  cancelAll(time?: number): void {
    for (const [id, finger] of [...this.fingers]) this.touch('touchcancel', id, finger.last.x, finger.last.y, time);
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
