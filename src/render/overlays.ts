import type { Node } from '../engine/node';
import { toWindow } from './frame';

/** Called each frame to keep elements of the page over their nodes. */
export const overlays = new Set<() => void>();

export function placeOver(element: HTMLElement, node: Node): void {
  const { x, y, width, height } = node.worldBox();
  const [from, to] = [toWindow(x, y + height), toWindow(x + width, y)];
  const { style } = element;
  style.display = node.activeInHierarchy ? '' : 'none';
  [style.left, style.top, style.width, style.height] = [from.x, from.y, to.x - from.x, to.y - from.y].map(
    (value) => `${value}px`,
  );
}
