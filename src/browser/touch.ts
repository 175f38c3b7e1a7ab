import { input, type TouchKind } from '../engine/input';
import type { Point } from '../engine/node';

const kinds: Record<string, TouchKind> = {
  pointerdown: 'touchstart',
  pointermove: 'touchmove',
  pointerup: 'touchend',
  pointercancel: 'touchcancel',
};

/** Fingers and the mouse on the canvas become touches in the world. */
export function listenToTouches(canvas: HTMLCanvasElement, toWorld: (x: number, y: number) => Point): void {
  for (const [type, kind] of Object.entries(kinds)) {
    canvas.addEventListener(type, (event) => {
      const { clientX, clientY, pointerId, button, pointerType } = event as PointerEvent;
      if (type === 'pointerdown') {
        if (pointerType === 'mouse' && button !== 0) return;
        // The finger may leave the page and is still followed.
        canvas.setPointerCapture(pointerId);
        // A field that takes keys loses them when something else is touched.
        if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      }
      event.preventDefault();
      const { x, y } = toWorld(clientX, clientY);
      input.touch(kind, pointerId, x, y);
      if (pointerType === 'mouse') canvas.style.cursor = input.hover({ x, y }) ? 'pointer' : '';
    });
  }
  canvas.addEventListener('pointerleave', () => input.hover(null));
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  window.addEventListener('blur', () => input.cancelAll());
  document.addEventListener('visibilitychange', () => document.hidden && input.cancelAll());
}
