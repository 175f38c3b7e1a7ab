/*
 * Paints the harbour scenery on a 1280 by 720 canvas, from its upper left corner.
 */
import { harbourScenery } from './harbour';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 720;
  const brush = canvas.getContext('2d');
  if (brush) show(brush, harbourScenery(), 0, 0, 1280);
};
