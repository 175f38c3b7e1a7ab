/*
 * Paints the standards and pennants of levels 0 to 10, and the lamp, goat and goat's head,
 * together on one canvas.
 */
import type { Picture } from '../../engine/picture';
import { STANDARD, titlePennant, titleStandard } from './index';
import { burningLamp, goat, goatHead } from './mountain';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1600;
  canvas.height = 660;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#E8D4B4';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const draw = (picture: Picture, x: number, y: number) => {
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
  };
  for (let level = 0; level <= 10; level++) {
    draw(titleStandard(level), 6 + level * (STANDARD.width + 8), 6);
    // Six pennants fill a row, so level 7 is second in the lower one, at x 192 and y 330.
    draw(titlePennant(level), 6 + (level % 6) * 186, 250 + Math.floor(level / 6) * 80);
  }
  draw(burningLamp(), 1130, 260);
  draw(goat(), 1260, 280);
  draw(goatHead(), 1380, 280);
};
