import { input, nodeAt, type TouchKind } from '../engine/input';
import type { Node, Point } from '../engine/node';

const kinds: Record<string, TouchKind> = {
  pointerdown: 'touchstart',
  pointermove: 'touchmove',
  pointerup: 'touchend',
  pointercancel: 'touchcancel',
};

/** Milliseconds and pixels of the window within which two taps are one hasty tap. */
const HASTE = { time: 320, way: 24 };

/** The second tap of a hasty finger doesn't mean what the first one has uncovered, or what has come up there since. */
function guardHaste(): (event: PointerEvent, point: Point) => boolean {
  let last: { time: number; x: number; y: number; node: Node | null } | null = null;
  return ({ timeStamp: time, clientX: x, clientY: y }, point) => {
    const node = nodeAt(point);
    const isSecond = last && time - last.time < HASTE.time && Math.hypot(x - last.x, y - last.y) < HASTE.way;
    if (isSecond && node !== last!.node) return false;
    last = { time, x, y, node };
    return true;
  };
}

/** Fingers and the mouse on the canvas become touches in the world. */
export function listenToTouches(canvas: HTMLCanvasElement, toWorld: (x: number, y: number) => Point): void {
  const isMeant = guardHaste();
  /** Where the page stood when the touch began: for a phone's keyboard it moves up, and back as soon as that closes. */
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
      if (type === 'pointerdown' && !isMeant(event as PointerEvent, { x, y })) return;
      input.touch(kind, pointerId, x, y, timeStamp);
      if (pointerType === 'mouse') canvas.style.cursor = input.hover({ x, y }) ? 'pointer' : '';
    });
  }
  canvas.addEventListener('pointerleave', () => input.hover(null));
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  window.addEventListener('blur', () => input.cancelAll());
  document.addEventListener('visibilitychange', () => document.hidden && input.cancelAll());
}
