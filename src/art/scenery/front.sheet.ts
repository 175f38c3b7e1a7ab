/*
 * Draws the log-in scenery above the loading scenery on one canvas, 720 units for each.
 */
import { loadingScenery, loginScenery } from './front';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 1440;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  show(brush, loginScenery(), 0, 0, 1280);
  show(brush, loadingScenery(), 0, 720, 1280);
};
