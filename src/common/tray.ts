import { trayPicture } from '../art/awards';
import { type Node, Sprite } from '../engine';
import { column, type Part } from '../kit';

/** A lacquered tray in a panel's paper, as high as the things that lie on it. */
export function tray(look: Parameters<typeof column>[0] & { width: number }, ...things: Part[]): Node {
  const node = column({ name: 'tray', padding: 10, ...look }, ...things);
  const ground = node.addComponent(Sprite);
  ground.mode = 'slice';
  ground.picture = trayPicture(look.width, look.height);
  return node;
}
