/*
 * Paints the rooftops scenery once, through show, across a 1280 by 720 canvas.
 */
import { rooftops } from './rooftops';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  [canvas.width, canvas.height] = [1280, 720];
  const brush = canvas.getContext('2d');
  if (brush) show(brush, rooftops(), 0, 0, 1280);
};
