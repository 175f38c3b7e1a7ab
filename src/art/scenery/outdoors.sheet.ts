/*
 * Paints all named battlefields onto one canvas, three to a row in cells of 640 by 360, so they
 * can be compared.
 */
import { battlefield, fieldNames } from './outdoors';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  const names = fieldNames;
  canvas.width = 1920;
  canvas.height = Math.ceil(names.length / 3) * 360;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  for (const [i, name] of names.entries()) show(brush, battlefield(name), (i % 3) * 640, Math.floor(i / 3) * 360, 638);
};
