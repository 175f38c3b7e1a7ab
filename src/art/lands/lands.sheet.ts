/*
 * Paints the chapters into a grid of four by three on one canvas, each clipped to its cell, with
 * lamps laid on the points that lampsOf gives.
 */
import { LAND, lampPicture, lampsOf, landPicture } from './index';

/** The twelve lands as they stand on the map, with their lamps. */
export default async (canvas: HTMLCanvasElement) => {
  const order = [6, 7, 8, 9, 5, 12, 11, 10, 4, 3, 2, 1];
  canvas.width = 4 * 900;
  canvas.height = 3 * 506;
  const brush = canvas.getContext('2d')!;
  // From here on a land's own units hold: 720 × 900 / 1280 is 506.25, so the three rows overrun
  // the canvas by under a pixel.
  brush.scale(900 / LAND.width, 900 / LAND.width);
  for (const [i, chapter] of order.entries()) {
    brush.save();
    brush.translate((i % 4) * LAND.width, Math.floor(i / 4) * LAND.height);
    brush.beginPath();
    brush.rect(0, 0, LAND.width, LAND.height);
    brush.clip();
    brush.save();
    landPicture(chapter).paint!(brush);
    brush.restore();
    for (const [n, [x, y]] of lampsOf(chapter).entries()) {
      brush.save();
      brush.translate(x - 22, y - 66);
      lampPicture(n < 5 ? 'won' : n === 5 ? 'next' : 'locked').paint!(brush);
      brush.restore();
    }
    brush.restore();
  }
};
