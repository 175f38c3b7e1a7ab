/*
 * Flattens the dark plain into one picture and paints it on a wide canvas.
 */
import { flat } from '../scenery';
import { plainScenery } from './plain';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1664;
  canvas.height = 720;
  const brush = canvas.getContext('2d');
  if (brush) flat(plainScenery()).paint?.(brush);
};
