/*
 * Draws the two pictures of the debate's ladder, the slip and the rim for the chosen one, and
 * passes on the scenery. The red slip and the rim trace the same scooped outline, so a rim of the
 * same size lies exactly on its slip's edge.
 */
import { curl, fade, INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { sheet } from '../kit/sheets';
import { blend, goldLine, raised } from '../kit/surface';

export { debateScenery } from './scenery';

/** A slip of the ladder: paper, or red silk for the player's own. */
export const debateSlip = (own: boolean, width: number, height: number) =>
  picture(`debate/slip${own}`, width, height, (brush) => {
    if (!own) return sheet(brush, width, height, '#FFF6DE', '#BE9868', 7);
    const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 7);
    raised(brush, shape, '#A8231A', 5, 2, 'rgba(30,6,2,0.6)');
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#D8503A', '#B8301F', '#8A1E14');
    brush.fillRect(0, 0, width, height);
    brush.strokeStyle = fade('#FFE7A8', 0.16);
    brush.lineWidth = 2;
    // The last argument alternates along the row: x = 120 gives 2.14 % 2 = 0.14 and so false, x =
    // 176 gives 1.14 and so true.
    for (let x = 120; x < width; x += 56) {
      curl(brush, x, height / 2, 15, 1.7, 0, (x / 56) % 2 > 1);
      brush.stroke();
    }
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    shape();
    brush.stroke();
    goldLine(brush, 7, 6, width - 14, height - 15, 6, 1.4);
  });

/** The gold rim around the slip that the player has chosen. */
export const chosenRow = (width: number, height: number) =>
  picture('debate/chosen', width, height, (brush) => {
    const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 7);
    // The wide line must come first: the narrower one covers its middle and leaves 2 units of glow
    // on either side.
    for (const [line, colour] of [
      [9, fade('#FFD468', 0.45)],
      [5, '#8A5A18'],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = line;
      shape();
      brush.stroke();
    }
    goldLine(brush, 3, 2, width - 6, height - 7, 7, 3.4);
  });
