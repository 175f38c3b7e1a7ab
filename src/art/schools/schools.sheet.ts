/*
 * Paints each cliff sheet on a canvas of its own, resetting the brush between parts because every
 * part shifts it, and joins the sheets at their x.
 */
import { CLIFF, cliffSheets } from './map';

/** The whole cliff. */
export default (canvas: HTMLCanvasElement) => {
  [canvas.width, canvas.height] = [CLIFF.width, CLIFF.height];
  const brush = canvas.getContext('2d')!;
  for (const { x, picture } of cliffSheets()) {
    const own = document.createElement('canvas');
    [own.width, own.height] = [picture.width, picture.height];
    const each = own.getContext('2d')!;
    for (const part of picture.parts ?? []) {
      each.save();
      part(each);
      each.restore();
    }
    brush.drawImage(own, x, 0);
  }
};
