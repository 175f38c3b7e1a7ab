/*
 * Lays two trays of different sizes and the award band on a plain canvas. Each picture paints from
 * its own origin, so a translate places it and the restore undoes that.
 */
import { awardBand, trayPicture } from './index';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1200;
  canvas.height = 560;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#EBD9B0';
  brush.fillRect(0, 0, 1200, 560);
  for (const [picture, x, y] of [
    [trayPicture(560, 150), 20, 20],
    [trayPicture(300, 60), 620, 20],
    [awardBand(), 50, 220],
  ] as const) {
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
  }
};
