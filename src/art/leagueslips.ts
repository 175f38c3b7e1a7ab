/*
 * Paints hanging slips of paper, the beam above them and a picture of a quiet hall. A slip is
 * built from the back: cords, paper, coloured wash, thin border, and last the two rods, which hide
 * the ends of the cords and the edges of the paper. Its measures derive from SLIP, CORD and ROD.
 */
import type { Brush, Picture } from '../engine/picture';
import { fade, INK, scoop } from './brush';
import { picture, type Quality, qualityColours } from './kit/base';
import { blend, glow, gold, paper, raised, wood } from './kit/surface';
import { place } from './scenery/things';

export const SLIP = { width: 276, height: 368 };
/** Length of the cords, and how thick the rods are that keep the paper straight. */
const [CORD, ROD] = [26, 15];

/**
 * The gold caps come last, over the ends of the wood. They are 11 wide, so starting at 4 and at
 * width - 15 leaves 4 free on both sides.
 */
function rod(brush: Brush, y: number): void {
  const { width } = SLIP;
  const shape = () => scoop(brush, 6, y, width - 12, ROD, 3);
  raised(brush, shape, '#42200F', 4, 2);
  wood(brush, shape, 6, y, width - 12, ROD, '#5A2C18');
  brush.lineWidth = 1.2;
  brush.strokeStyle = INK;
  shape();
  brush.stroke();
  for (const x of [4, width - 15]) {
    brush.fillStyle = gold(brush, x, y - 2, 11, ROD + 4);
    scoop(brush, x, y - 2, 11, ROD + 4, 2.5);
    brush.fill();
    brush.stroke();
  }
}

/** A slip that hangs from a beam on two cords; the wash at its head has the colour of its grade, from 1 to 5. */
export const slipPicture = (grade: number): Picture =>
  picture(`leagueslip/${grade}`, SLIP.width, SLIP.height, (brush) => {
    const { width, height } = SLIP;
    const { metal } = qualityColours[grade as Quality];
    // The paper runs from 37 to 349. The upper rod covers 26 to 41 and the lower one 348 to 363,
    // so both edges are tucked under wood.
    const [left, top, wide, high] = [16, CORD + ROD - 4, width - 32, height - CORD - ROD * 2];
    brush.lineWidth = 3.4;
    // Two passes: ink at 3.4 wide, then red at 1.8, as the width is lowered at the end of the
    // first. That leaves an ink edge of 0.8 on each side.
    for (const colour of [INK, '#C8402A']) {
      brush.strokeStyle = colour;
      for (const x of [56, width - 56]) {
        brush.beginPath();
        brush.moveTo(x, 0);
        brush.lineTo(x, CORD + 4);
        brush.stroke();
      }
      brush.lineWidth = 1.8;
    }
    const sheet = () => {
      brush.beginPath();
      brush.rect(left, top, wide, high);
    };
    raised(brush, sheet, '#F7EBCF', 7, 3, 'rgba(60,25,5,0.5)');
    paper(brush, sheet, left, top, wide, high, '#FDF4DC', 0.2);
    brush.save();
    sheet();
    brush.clip();
    // The grade's colour fades to nothing at 104 below the top, just where the filled area ends,
    // so no edge shows.
    brush.fillStyle = blend(brush, 0, top, 0, top + 104, fade(metal, 0.62), fade(metal, 0.2), fade(metal, 0));
    brush.fillRect(left, top, wide, 104);
    brush.fillStyle = glow(brush, width / 2, top + 26, 110, 'rgba(255,250,228,0.75)', 'rgba(255,250,228,0)');
    brush.fillRect(left, top, wide, 104);
    brush.restore();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#B98B4E', 0.75);
    brush.strokeRect(left + 7, top + 9, wide - 14, high - 18);
    rod(brush, CORD);
    rod(brush, height - ROD - 5);
  });

/** The beam that they hang from, capped with gold. */
export const slipBeam = (width: number, height = 26): Picture =>
  picture('leaguebeam', width, height, (brush) => {
    const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 4);
    raised(brush, shape, '#42200F', 5, 3);
    wood(brush, shape, 0, 0, width, height, '#5A2C18');
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    // Each cap is 26 wide; the second starts at width - 29 and so ends flush with the beam, 3 from
    // the border.
    for (const x of [3, width - 29]) {
      brush.fillStyle = gold(brush, x, 1, 26, height - 5);
      scoop(brush, x, 1, 26, height - 5, 4);
      brush.fill();
      brush.stroke();
    }
  });

/** The task hall on a quiet day. */
export const quietHall = (): Picture =>
  picture('leaguequiet', 380, 250, (brush) => {
    // Moves the origin to the middle of the 380, from which the x values below are counted.
    brush.translate(190, 0);
    place(brush, 'quiet hall', [
      ['plum', -118, 226, 130],
      ['inn', 24, 226, 130, 'blue'],
    ]);
  });
