/*
 * Paints the second map on the given canvas, cut in the middle and stacked as two rows. Each
 * picture is first rendered by `painted` on its own canvas, which also logs the time taken. Sky,
 * far and land sheets then go in that order on one full-width canvas, later ones covering earlier
 * ones.
 */
import type { Picture } from '../../engine/picture';
import { loadFonts } from '../fonts';
import { FAR, farSheets, landSheets, SECOND_MAP, skyPicture } from './index';
import { INSCRIPTIONS } from './landmarks';

function painted({ key, width, height, parts = [], paint }: Picture): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(width);
  canvas.height = height;
  const brush = canvas.getContext('2d')!;
  const start = performance.now();
  let longest = 0;
  for (const part of paint ? [paint] : parts) {
    const begin = performance.now();
    brush.save();
    part(brush);
    brush.restore();
    // Reading a pixel back makes the browser finish queued drawing, so the timing includes it.
    brush.getImageData(0, 0, 1, 1);
    longest = Math.max(longest, performance.now() - begin);
  }
  console.log(`${key}: ${Math.round(performance.now() - start)} ms, the longest part ${Math.round(longest)} ms`);
  return canvas;
}

/** The whole scroll in two rows. */
export default async (canvas: HTMLCanvasElement) => {
  const half = SECOND_MAP.width / 2;
  [canvas.width, canvas.height] = [half, SECOND_MAP.height * 2];
  // Canvas text keeps whichever font was ready when drawn, so loading comes first.
  await loadFonts(INSCRIPTIONS);
  const brush = canvas.getContext('2d')!;
  const [sky, far, land] = [painted(skyPicture()), farSheets(), landSheets()];
  const whole = document.createElement('canvas');
  [whole.width, whole.height] = [SECOND_MAP.width, SECOND_MAP.height];
  const own = whole.getContext('2d')!;
  own.drawImage(sky, 0, 0, SECOND_MAP.width, SECOND_MAP.height);
  const stretch = SECOND_MAP.width / FAR.width;
  for (const { x, picture } of far) own.drawImage(painted(picture), x * stretch, 0, picture.width * stretch, picture.height);
  for (const { x, picture } of land) own.drawImage(painted(picture), x, 0);
  brush.drawImage(whole, 0, 0);
  // The shift brings the right half into view; the left half falls outside the canvas.
  brush.drawImage(whole, -half, SECOND_MAP.height);
};
