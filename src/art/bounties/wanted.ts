/*
 * Paints a wall of boards with a torn paper sheet nailed to it, in layers from back to front. The
 * wall comes first, then its seams, then the sheet in a tilted coordinate system, and last a gold
 * line round the whole. Shadow, paper and clip each rebuild the sheet's outline, so that outline
 * has to come out the same every time. Nested saves and restores keep the clip and the tilt from
 * reaching later layers.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, VERMILION } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, paper, raised, wood } from '../kit/surface';
import { nail } from './index';

export const WANTED = { width: 300, height: 396 };
/** The sheet hangs on the wall, a little askew. */
const SHEET = { x: 22, y: 22, width: 256, height: 330, tilt: -0.012 };

/** Paper that has hung in the rain: frayed at the foot, and a corner is gone. */
function worn(brush: Brush): void {
  const { x, y, width, height } = SHEET;
  // Starting a new stream from the same name on each call repeats the same tears; a stream kept
  // between calls would give shadow, paper and clip three different feet.
  const roll = dice('wanted');
  const [right, foot] = [x + width, y + height];
  brush.beginPath();
  brush.moveTo(x + 3, y);
  brush.lineTo(right - 2, y + 2);
  brush.lineTo(right, foot - 40);
  brush.lineTo(right - 24, foot - 12);
  // Runs leftwards from 242 while above 30, in steps of 9 to 21, with teeth between 344 and 356
  // around the foot at 352.
  for (let at = right - 36; at > x + 8; at -= 9 + roll() * 12) brush.lineTo(at, foot - 8 + roll() * 12);
  brush.lineTo(x, foot - 4);
  brush.closePath();
}

/** A wall of boards with an old poster, which has room for the picture of a wanted person. */
export const wantedPicture = (): Picture =>
  picture('wanted', WANTED.width, WANTED.height, (brush) => {
    const { width, height } = WANTED;
    const wall = () => {
      brush.beginPath();
      brush.roundRect(2, 2, width - 4, height - 4, 8);
    };
    raised(brush, wall, '#2E150D', 6, 3, 'rgba(10,2,0,0.6)');
    wood(brush, wall, 0, 0, width, height, '#5A3020');
    brush.save();
    wall();
    brush.clip();
    for (let x = 0; x < width; x += 50) {
      brush.fillStyle = 'rgba(20,6,2,0.55)';
      brush.fillRect(x, 0, 2.4, height);
      brush.fillStyle = 'rgba(255,214,160,0.1)';
      brush.fillRect(x + 2.4, 0, 1.4, height);
    }
    brush.restore();

    brush.save();
    // Puts the origin at the middle of the sheet's upper edge, so the tilt turns about that point;
    // the second translate restores the sheet's own coordinates.
    brush.translate(width / 2, SHEET.y);
    brush.rotate(SHEET.tilt);
    brush.translate(-width / 2, -SHEET.y);
    raised(brush, () => worn(brush), '#F0E0BC', 8, 4, 'rgba(10,2,0,0.7)');
    paper(brush, () => worn(brush), 0, 0, width, height, '#F4E4BE', 0.5);
    brush.save();
    worn(brush);
    brush.clip();
    // A lamp hangs above it.
    brush.fillStyle = glow(brush, width / 2, 150, 190, 'rgba(255,236,170,0.65)', 'rgba(255,214,130,0)');
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = blend(
      brush,
      0,
      SHEET.y + SHEET.height - 90,
      0,
      SHEET.y + SHEET.height,
      'rgba(120,70,24,0)',
      'rgba(90,46,14,0.4)',
    );
    brush.fillRect(0, 0, width, height);
    brush.lineWidth = 2.4;
    brush.strokeStyle = fade(VERMILION, 0.6);
    // As tall as the sheet but 14 lower, the frame would close at 366, beyond the clip, so only
    // its top and sides show.
    brush.strokeRect(SHEET.x + 12, SHEET.y + 14, SHEET.width - 24, SHEET.height);
    brush.lineWidth = 1;
    brush.strokeRect(SHEET.x + 17, SHEET.y + 19, SHEET.width - 34, SHEET.height);
    brush.lineWidth = 2.2;
    brush.lineCap = 'round';
    for (const side of [-1, 1]) {
      curl(brush, width / 2 + side * 96, SHEET.y + 40, 10, 1.7, side > 0 ? Math.PI : 0, side > 0);
      brush.stroke();
    }
    brush.restore();
    // Nails wait until the clip is lifted, so they are not cut, but come before the tilt ends, so
    // they stay on the sheet's corners.
    for (const x of [SHEET.x + 9, SHEET.x + SHEET.width - 9]) nail(brush, x, SHEET.y + 9);
    brush.restore();
    goldLine(brush, 4, 4, width - 8, height - 8, 7, 2);
  });
