/*
 * Paints the whole debate scenery once onto a canvas of 1280 by 720.
 */
import { show } from '../scenery/scenery.sheet';
import { debateScenery } from './scenery';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 720;
  const brush = canvas.getContext('2d');
  if (brush) show(brush, debateScenery(), 0, 0, 1280);
};
