/*
 * Paints a small hourglass: the filled glass, sand clipped to its shape, the outline, and two gold
 * caps. The order matters, as the later parts hide the rough edges of the earlier ones.
 */
import type { Picture } from '../../engine/picture';
import { GOLD, INK } from '../brush';
import { picture } from '../kit/base';
import { blend } from '../kit/surface';

const [WIDTH, HEIGHT] = [60, 80];

/** Sand that tells how long the camp has worked alone. */
export const hourglass = (): Picture =>
  picture('hourglass', WIDTH, HEIGHT, (brush) => {
    brush.lineJoin = 'round';
    brush.strokeStyle = INK;
    brush.lineWidth = 3;
    const glass = () => {
      brush.beginPath();
      brush.moveTo(14, 12);
      brush.lineTo(46, 12);
      brush.bezierCurveTo(46, 32, 33, 34, 33, 40);
      brush.bezierCurveTo(33, 46, 46, 48, 46, 68);
      brush.lineTo(14, 68);
      brush.bezierCurveTo(14, 48, 27, 46, 27, 40);
      brush.bezierCurveTo(27, 34, 14, 32, 14, 12);
      brush.closePath();
    };
    glass();
    brush.fillStyle = blend(brush, 14, 0, 46, 0, '#DCEBE4', '#FFFFFF', '#B8D4CC');
    brush.fill();
    brush.save();
    glass();
    brush.clip();
    brush.fillStyle = '#E6B04A';
    // The sand is wider than the glass and gets its sides from the clip. The stream ends at 62,
    // inside the heap, whose curve peaks at (70 + 2 * 44 + 70) / 4 = 57.
    brush.fillRect(10, 24, 40, 12);
    brush.fillRect(28.6, 36, 2.8, 26);
    brush.beginPath();
    brush.moveTo(10, 70);
    brush.quadraticCurveTo(30, 44, 50, 70);
    brush.fill();
    brush.restore();
    glass();
    brush.stroke();
    // The caps cover 4 to 14 and 66 to 76, hiding the glass's flat ends at 12 and 68.
    for (const y of [4, 66]) {
      brush.fillStyle = GOLD;
      brush.fillRect(7, y, 46, 10);
      brush.strokeRect(7, y, 46, 10);
    }
  });
