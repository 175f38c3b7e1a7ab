/*
 * Paints the five trial pictures in three sizes each onto one canvas, to be compared by eye, and
 * logs the milliseconds that each took.
 */
import { trialPicture } from './index';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1600;
  canvas.height = 1330;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#8A7A60';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  for (const type of [1, 2, 3, 4, 5]) {
    // Cards and large pictures wrap after three: type 4 has its large one at x 10, y 1030.
    for (const [width, height, x, y] of [
      [760, 130, 10, 10 + (type - 1) * 140],
      [212, 300, 790 + ((type - 1) % 3) * 230, 10 + Math.floor((type - 1) / 3) * 320],
      [500, 270, 10 + ((type - 1) % 3) * 520, 740 + Math.floor((type - 1) / 3) * 290],
    ] as const) {
      const started = performance.now();
      brush.save();
      brush.translate(x, y);
      trialPicture(type, width, height).paint?.(brush);
      brush.restore();
      console.log(type, width, Math.round(performance.now() - started));
    }
  }
};
