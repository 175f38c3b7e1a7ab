/*
 * Lays the championship pictures out on one canvas, to be seen side by side: badges and cities of
 * six troupes, then lanterns and roads in both states.
 */
import type { Picture } from '../../engine/picture';
import { cityRoad, troupeCity } from './cities';
import { outcomeLantern, troupeBadge } from './troupes';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1060;
  canvas.height = 1000;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#D8CC98';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const at = (x: number, y: number, scale: number, picture: Picture) => {
    brush.save();
    brush.translate(x, y);
    brush.scale(scale, scale);
    picture.paint?.(brush);
    brush.restore();
  };
  for (let i = 0; i < 6; i++) {
    at(10 + i * 172, 10, 1, troupeBadge(i));
    // Cities stand three to a row: i = 4 is column 1 of row 1, at x 360 and y 400.
    at(10 + (i % 3) * 350, 150 + Math.floor(i / 3) * 250, 1, troupeCity(i));
  }
  for (const [i, travelled] of [true, false].entries()) {
    at(20 + i * 70, 900, 1, outcomeLantern(travelled));
    at(20 + i * 520, 650, 1, cityRoad(true, travelled));
    at(280 + i * 520, 650, 1, cityRoad(false, travelled));
  }
};
