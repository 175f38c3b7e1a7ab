/*
 * Sizes a canvas to 1280 by 720 and shows the array scenery across it.
 */
import { show } from '../scenery/scenery.sheet';
import { arrayScenery } from './index';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 720;
  const brush = canvas.getContext('2d');
  if (brush) show(brush, arrayScenery(), 0, 0, 1280);
};
