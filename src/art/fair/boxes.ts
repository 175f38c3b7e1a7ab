/*
 * Paints the pictures for a box that is shut, a box that is open and the way to a lower layer. Lid
 * and box take their size from the caller and share the same scooped outline, while the way down
 * has a fixed square of 330. Each is built from the back to the front, so the order of the steps
 * decides what covers what.
 */
import { curl, fade, INK, LIT, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring } from '../kit/surface';

/** The lacquer boxes of the treasure house, and what is seen of them. */

/** A closed lid with a lock. */
export const lidPicture = (width: number, height: number) =>
  picture('fair/lid', width, height, (brush) => {
    // Laid anew for the relief, the clip and the ink edge, since the curls drawn in between
    // replace the path.
    const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 9);
    raised(brush, shape, '#4E0E08', 6, 3, 'rgba(10,2,0,0.7)');
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, width * 0.3, height, '#D8472E', '#B02A1C', '#7A160F');
    brush.fillRect(0, 0, width, height);
    grain(brush, 'leather', width, height, 0.4);
    brush.lineWidth = 2;
    brush.lineCap = 'round';
    brush.strokeStyle = fade('#F6B25A', 0.72);
    // Places are shares of the lid, but the radius follows the width alone, so the curls stay
    // round on a lid that is not square.
    for (const [x, y, start, mirrored] of [
      [0.26, 0.22, 0.4, false],
      [0.74, 0.22, 2.7, true],
      [0.26, 0.76, 5.9, true],
      [0.74, 0.76, 3.5, false],
    ] as const) {
      curl(brush, width * x, height * y, width * 0.12, 1.5, start, mirrored);
      brush.stroke();
    }
    brush.restore();
    // Runs 5 inside the outline on all four sides, and after the restore, so the clip does not
    // touch it.
    goldLine(brush, 8, 7, width - 16, height - 17, 7, 1.8);
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    // The lock keeps its size on any lid. The outline leaves 2 above and 5 below, so its middle
    // lies a little over that of the picture, hence the -1.
    const [x, y] = [width / 2, height / 2 - 1];
    brush.fillStyle = gold(brush, x - 10, y - 10, 20, 20);
    brush.beginPath();
    brush.arc(x, y, 10, 0, Math.PI * 2);
    brush.fill();
    ring(brush, x, y, 10, 2);
    brush.fillStyle = INK;
    brush.beginPath();
    brush.arc(x, y - 1.5, 2.8, 0, Math.PI * 2);
    brush.fill();
    brush.fillRect(x - 1.2, y, 2.4, 6);
  });

/** The open box from above: a dark velvet bottom. */
export const boxPicture = (width: number, height: number) =>
  picture('fair/box', width, height, (brush) => {
    scoop(brush, 3, 2, width - 6, height - 6, 9);
    brush.fillStyle = '#2A0E08';
    brush.fill();
    brush.save();
    // The clip uses the path of `scoop` again, as a fill does not use it up.
    brush.clip();
    brush.fillStyle = glow(brush, width / 2, height / 2, height * 0.7, '#6A3A20', '#3E1C10', '#1A0805');
    brush.fillRect(0, 0, width, height);
    // Shadow of the rim: it fades to the same colour at zero alpha exactly where the rectangle
    // ends, so no edge shows.
    brush.fillStyle = blend(brush, 0, 0, 0, height * 0.3, 'rgba(8,2,0,0.8)', 'rgba(8,2,0,0)');
    brush.fillRect(0, 0, width, height * 0.3);
    brush.restore();
    goldLine(brush, 3, 2, width - 6, height - 6, 9, 1.2);
  });

/** The way down to the next layer of boxes: light comes up from there. */
export const wayDown = () =>
  picture('fair/waydown', 330, 330, (brush) => {
    brush.fillStyle = glow(
      brush,
      165,
      165,
      165,
      fade('#FFF6CC', 0.95),
      fade('#FFD060', 0.75),
      fade('#FF9A30', 0.25),
      fade('#FF9A30', 0),
    );
    brush.fillRect(0, 0, 330, 330);
    brush.lineJoin = 'round';
    // Three steps, narrower and darker downwards. The gap of 6 between them is closed by the ink
    // line of 7.
    for (const [i, half] of [96, 74, 52].entries()) {
      brush.beginPath();
      brush.rect(165 - half, 78 + i * 40, half * 2, 34);
      brush.fillStyle = ['#9A5A30', '#7A4022', '#5A2A16'][i];
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 7;
      brush.stroke();
    }
    brush.beginPath();
    // On an empty path the first `lineTo` acts as a `moveTo`, so the tip needs no case of its own.
    // The last stroke takes ink and width from the steps.
    for (const [x, y] of [
      [165, 292],
      [102, 222],
      [142, 222],
      [142, 190],
      [188, 190],
      [188, 222],
      [228, 222],
    ] as const)
      brush.lineTo(x, y);
    brush.closePath();
    brush.fillStyle = LIT;
    brush.fill();
    brush.stroke();
  });
