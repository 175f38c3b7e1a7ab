/*
 * Paints a soft round light and, over it, five nested tongues of flame, from the ink outline in to
 * the white core.
 */
import { fade, INK } from '../brush';
import { picture } from '../kit/base';

/** The flame of a great candle in its light; its foot is the middle of the picture. */
export const candleFlame = (side = 290) =>
  picture('temple/flame', side, side, (brush) => {
    const [x, y] = [side / 2, side / 2];
    // The light ends level with the picture's top: at side 290 its centre is at y 116 and its
    // radius is 116.
    const light = brush.createRadialGradient(x, y - side * 0.1, 2, x, y - side * 0.1, side * 0.4);
    light.addColorStop(0, fade('#FFE9A6', 0.75));
    light.addColorStop(0.4, fade('#FFC25A', 0.28));
    light.addColorStop(1, fade('#FFC25A', 0));
    brush.fillStyle = light;
    brush.fillRect(0, 0, side, side);
    for (const [size, fill] of [
      [1.14, INK],
      [1, '#E8582A'],
      [0.78, '#F8A83A'],
      [0.52, '#FFE48A'],
      [0.28, '#FFFDF0'],
    ] as const) {
      // Each tongue grows from the same foot, so the first, 1.14 times as big, shows round the
      // next as an outline.
      const [w, h] = [side * 0.066 * size, side * 0.235 * size];
      brush.fillStyle = fill;
      brush.beginPath();
      brush.moveTo(x, y + 2);
      brush.bezierCurveTo(x - w * 1.5, y - h * 0.25, x - w * 0.5, y - h * 0.55, x + w * 0.14, y - h);
      brush.bezierCurveTo(x + w * 0.5, y - h * 0.55, x + w * 1.5, y - h * 0.25, x, y + 2);
      brush.fill();
    }
  });
