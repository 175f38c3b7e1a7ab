import type { Point } from '../engine/node';
import { stage } from '../engine/stage';

/** From the window's pixels to the world, y upward, and back. */
export const toWorld = (x: number, y: number): Point => ({
  x: (x - stage.window.width / 2) / stage.pixels,
  y: (stage.window.height / 2 - y) / stage.pixels,
});
export const toWindow = (x: number, y: number): Point => ({
  x: stage.window.width / 2 + x * stage.pixels,
  y: stage.window.height / 2 - y * stage.pixels,
});
