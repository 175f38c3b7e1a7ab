/*
 * Lays the halls out three to a row, each in a cell of 640 by 360.
 */
import { hall, hallNames } from './halls';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1920;
  // Rounded up, so a last row that isn't full still gets its height; 18 halls need six rows.
  canvas.height = Math.ceil(hallNames.length / 3) * 360;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  for (const [i, name] of hallNames.entries()) show(brush, hall(name), (i % 3) * 640, Math.floor(i / 3) * 360, 638);
};
