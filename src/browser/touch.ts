import { input, nodeAt, seenSince, type TouchKind } from '../engine/input';
import type { Node, Point } from '../engine/node';
import { stage } from '../engine/stage';
import { Button } from '../engine/widgets/button';
import { Label, wordsIn } from '../engine/widgets/label';
import type { ScrollView } from '../engine/widgets/scrollview';

const kinds: Record<string, TouchKind> = {
  pointerdown: 'touchstart',
  pointermove: 'touchmove',
  pointerup: 'touchend',
  pointercancel: 'touchcancel',
};

/** Milliseconds in which one neither reads a new button nor sees anything else that is new, and pixels of the window that are one place. */
const HASTE = { button: 500, other: 320, way: 24 };
/** Seconds before which nobody can have aimed at what has just appeared. */
const AIMING = 0.3;

/** What stands on a button, and its price. */
const wordsOn = ({ node, price }: Button): string =>
  [...node.getComponentsInChildren(Label).map(({ text }) => wordsIn(text)), price].join();

/** Rows come up there all the time, and the next touch only stops it. */
function isInRunningList(node: Node): boolean {
  for (let at: Node | null = node; at; at = at.parent) if (at.getComponent<ScrollView>('ScrollView')?.isRunning()) return true;
  return false;
}

type Tap = { readonly time: number; x: number; y: number; node: Node | null; words: string };

/** A button that has gone with its tap: what lay below it all along is what the other half of a double click would hit. */
const isGoneButton = (node: Node): boolean => !node.activeInHierarchy && node.getComponent(Button) !== null;

/** A hurried finger doesn't mean what has come up under it, nor what is written there since its last tap. */
function guardHaste() {
  let last: Tap | null = null;
  /** The latest finger, and which tap is the last if this one doesn't tap but draw something along. */
  let latest = { id: -1, x: 0, y: 0, before: last as Tap | null };
  const isMeant = ({ pointerId: id, timeStamp: time, clientX: x, clientY: y }: PointerEvent, point: Point): boolean => {
    const node = nodeAt(point);
    const since = seenSince(node);
    latest = { id, x, y, before: null };
    if (since === Number.POSITIVE_INFINITY) {
      last = { time, x, y, node: null, words: '' };
      return false;
    }
    const button = node?.getComponent(Button);
    const words = button ? wordsOn(button) : '';
    const wasBelow = last?.node && isGoneButton(last.node) && stage.time - since > (time - last.time) / 1000;
    if (
      last &&
      time - last.time < HASTE[button || wasBelow ? 'button' : 'other'] &&
      Math.hypot(x - last.x, y - last.y) < HASTE.way
    ) {
      latest.before = last;
      // Whoever goes on in this way hasn't read it at the next tap either.
      if (button) last = { ...last, time };
      return node === last.node && words === last.words;
    }
    last = { time, x, y, node, words };
    return !node || stage.time - since >= AIMING || isInRunningList(node);
  };
  /** The next stroke may begin at the same place, where something else lies by then. */
  const lift = ({ pointerId, clientX, clientY }: PointerEvent): void => {
    const { id, x, y, before } = latest;
    const draws = input.touches.get(id)?.draws ?? Math.hypot(clientX - x, clientY - y) >= HASTE.way;
    if (pointerId === id && draws) last = before;
  };
  return { isMeant, lift };
}

/** On the page's curtains only what lies over the whole stage can be touched: all else is out of sight there. */
function isInSight(point: Point): boolean {
  const edge = stage.size.width / 2;
  if (Math.abs(point.x) <= edge) return true;
  const box = nodeAt(point)?.worldBox();
  return box !== undefined && box.x <= -edge && box.x + box.width >= edge;
}

/** What a line of text, in which some browsers count, is in pixels. */
const LINE = 33;

/** The mouse wheel turns the innermost list below the mouse that can still go that way. */
function turnWheel({ deltaX, deltaY, deltaMode }: WheelEvent, point: Point): void {
  const distance = ((deltaY || deltaX) * (deltaMode ? LINE : 1)) / stage.pixels;
  for (let node = nodeAt(point); node; node = node.parent)
    if (node.getComponent<ScrollView>('ScrollView')?.roll(distance)) return;
}

/** Fingers and the mouse on the canvas become touches in the world. */
export function listenToTouches(canvas: HTMLCanvasElement, toWorld: (x: number, y: number) => Point): void {
  const { isMeant, lift } = guardHaste();
  /** How far the page was scrolled when the touch began: a phone's keyboard moves it up, and back when it closes. */
  let top = 0;
  for (const [type, kind] of Object.entries(kinds)) {
    canvas.addEventListener(type, (event) => {
      const { clientX, clientY, pointerId, button, pointerType, timeStamp } = event as PointerEvent;
      if (type === 'pointerdown') {
        if (pointerType === 'mouse' && button !== 0) return;
        top = canvas.getBoundingClientRect().top;
        // The finger may leave the page and is still followed.
        canvas.setPointerCapture(pointerId);
        // A field that takes keys loses them when something else is touched.
        if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      }
      event.preventDefault();
      const { x, y } = toWorld(clientX, clientY - top);
      // Without its start, nothing hears of the rest of a touch.
      if (type === 'pointerdown' && !(isInSight({ x, y }) && isMeant(event as PointerEvent, { x, y }))) return;
      if (type === 'pointerup') lift(event as PointerEvent);
      input.touch(kind, pointerId, x, y, timeStamp);
      if (pointerType === 'mouse') canvas.style.cursor = input.hover(isInSight({ x, y }) ? { x, y } : null) ? 'pointer' : '';
    });
  }
  // The browser would follow a touch with a click on whatever lies there by then: a page's sheet that the touch has opened.
  canvas.addEventListener('touchend', (event) => event.cancelable && event.preventDefault());
  canvas.addEventListener('wheel', (event) => {
    event.preventDefault();
    turnWheel(event, toWorld(event.clientX, event.clientY));
  });
  canvas.addEventListener('pointerleave', () => input.hover(null));
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  window.addEventListener('blur', ({ timeStamp }) => input.cancelAll(timeStamp));
  document.addEventListener('visibilitychange', ({ timeStamp }) => document.hidden && input.cancelAll(timeStamp));
}
