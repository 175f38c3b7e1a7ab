/*
 * Paints the parts of a window at night and of a hanging scroll, each as a separate picture that
 * can be placed on its own. The parts fit together through shared sizes: wall, shutter and niche
 * take theirs from `SHUTTER`, sheet and rod from `SCROLL`, so a change there moves everything that
 * depends on it. Within a picture each layer covers the one before, and many strokes reuse the
 * path or the line style that an earlier step left on the brush.
 */
import { curl, dice, fade, GOLD, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, paper, wood } from '../kit/surface';

/** A paper window in the night, and what is behind it. */
export const SHUTTER = { width: 250, height: 520 };
/**
 * The size of the wall's picture. The opening of 500 by 520 sits in its middle, from 650 to 1150
 * across and from 240 to 760 down.
 */
const [WIDE, HIGH] = [1800, 1000];

/** The dark wall round the window; its opening is as large as two shutters. */
export const nightWall = () =>
  picture('window/wall', WIDE, HIGH, (brush) => {
    const { width, height } = SHUTTER;
    const [x, y] = [WIDE / 2 - width, HIGH / 2 - height / 2];
    // Two rectangles in one path: under the even-odd rule the inner one counts as outside, so the
    // clip keeps every fill and brick out of the opening and it stays transparent.
    const wall = () => {
      brush.beginPath();
      brush.rect(0, 0, WIDE, HIGH);
      brush.rect(x + width * 2, y, -width * 2, height);
    };
    brush.save();
    wall();
    brush.clip('evenodd');
    brush.fillStyle = blend(brush, 0, 0, 0, HIGH, '#1E2244', '#2E2E54', '#171430');
    brush.fillRect(0, 0, WIDE, HIGH);
    brush.fillStyle = glow(brush, WIDE / 2, HIGH / 2, 620, 'rgba(255,190,96,0.5)', 'rgba(255,150,70,0.16)', 'rgba(255,150,70,0)');
    brush.fillRect(0, 0, WIDE, HIGH);
    const roll = dice('nightwall');
    brush.strokeStyle = 'rgba(10,8,24,0.5)';
    brush.lineWidth = 2;
    // Odd rows shift by half a brick, 75. Column -1 fills the gap this would leave at the left
    // edge: there its brick runs from -75 to 75.
    for (let row = 0; row < HIGH / 62; row++)
      for (let column = -1; column < WIDE / 150; column++) {
        brush.globalAlpha = 0.35 + roll() * 0.5;
        brush.strokeRect(column * 150 + (row % 2) * 75, row * 62, 150, 62);
      }
    // Ends the clip and the bricks' last random alpha. Without this the beams would be cut at the
    // opening and drawn half transparent.
    brush.restore();
    // The frame: beams on all sides, longer than the opening.
    for (const [bx, by, w, h] of [
      [x - 44, y - 40, width * 2 + 88, 42],
      [x - 44, y + height - 2, width * 2 + 88, 46],
      [x - 26, y, 28, height],
      [x + width * 2 - 2, y, 28, height],
    ]) {
      // Each beam reaches 2 pixels into the opening and so covers the edge of the clip; the left
      // one, for example, runs from 624 to 652.
      wood(
        brush,
        () => {
          brush.beginPath();
          brush.rect(bx, by, w, h);
        },
        bx,
        by,
        w,
        h,
      );
      brush.strokeStyle = INK;
      brush.lineWidth = 2.4;
      brush.strokeRect(bx, by, w, h);
      brush.strokeStyle = gold(brush, bx, by, w, h);
      brush.lineWidth = 1.4;
      brush.strokeRect(bx + 5, by + 5, w - 10, h - 10);
    }
  });

/** One half of the window: lit paper in a lattice. It is hinged at the left edge. */
export const paperShutter = () =>
  picture('window/shutter', SHUTTER.width, SHUTTER.height, (brush) => {
    const { width, height } = SHUTTER;
    const sheet = () => {
      brush.beginPath();
      brush.rect(0, 0, width, height);
    };
    paper(brush, sheet, 0, 0, width, height, '#F8DCA0', 0.3);
    // The light is centred on the right edge, opposite the hinge. Its radius is 322.4, while the
    // left corners are about 361 away, so they get the last, darkest colour.
    brush.fillStyle = glow(
      brush,
      width,
      height * 0.5,
      height * 0.62,
      'rgba(255,246,210,0.85)',
      'rgba(255,214,130,0.2)',
      'rgba(150,70,30,0.4)',
    );
    brush.fillRect(0, 0, width, height);
    // Draws the whole lattice in one colour: three upright bars, seven across, and a border. The
    // border's line is 2.2 times as thick and its path is inset by `thick`, so it reaches just
    // past the sheet's edge and leaves no paper outside it.
    const bars = (colour: string, thick: number) => {
      brush.strokeStyle = colour;
      brush.lineWidth = thick;
      brush.beginPath();
      for (const share of [0.25, 0.5, 0.75]) {
        brush.moveTo(width * share, 0);
        brush.lineTo(width * share, height);
      }
      for (let i = 1; i < 8; i++) {
        brush.moveTo(0, (height * i) / 8);
        brush.lineTo(width, (height * i) / 8);
      }
      brush.stroke();
      brush.lineWidth = thick * 2.2;
      brush.strokeRect(thick, thick, width - thick * 2, height - thick * 2);
    };
    // The dark lattice must come first: the brown one, 6 wide over 9, leaves 1.5 of ink along both
    // sides of each bar.
    bars(INK, 9);
    bars('#6A3420', 6);
    brush.strokeStyle = fade(GOLD, 0.8);
    brush.lineWidth = 1.6;
    // These shares fall on crossings of the lattice, since 0.25 and 0.75 of the height are the
    // second and sixth of the eight rows.
    for (const [x, y] of [
      [0.25, 0.25],
      [0.75, 0.25],
      [0.25, 0.75],
      [0.75, 0.75],
    ]) {
      curl(brush, width * x, height * y, 15, 1.6);
      brush.stroke();
    }
  });

/** The lamp-lit room behind, with a rolled picture on its wall. */
export const litNiche = () =>
  picture('window/niche', SHUTTER.width * 2, SHUTTER.height, (brush) => {
    // As large as two shutters side by side, which is the size of the wall's opening.
    const [width, height] = [SHUTTER.width * 2, SHUTTER.height];
    brush.fillStyle = glow(brush, width * 0.62, height * 0.36, width * 0.9, '#FFF3C4', '#F4B45C', '#7A2E16');
    brush.fillRect(0, 0, width, height);
    const roll = (x: number, y: number, w: number, h: number) => {
      brush.fillStyle = blend(brush, x, 0, x + w, 0, '#8A6A44', '#FFF6DC', '#C8A878', '#6A4A2C');
      brush.fillRect(x, y, w, h);
      brush.strokeStyle = INK;
      brush.lineWidth = 2.4;
      brush.strokeRect(x, y, w, h);
    };
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    brush.beginPath();
    // The cord rises from 270 to its peak at 331 and falls to 392; 331 is also the middle of the
    // roll, which spans 260 to 402.
    brush.moveTo(width * 0.5 + 20, 120);
    brush.lineTo(width * 0.5 + 81, 60);
    brush.lineTo(width * 0.5 + 142, 120);
    brush.stroke();
    roll(width * 0.5 + 10, 120, 142, 30);
    // The end caps overlap the roll by 2 pixels, so they come after it. Their outline uses the ink
    // and the width of 2.4 that `roll` has set.
    for (const x of [width * 0.5 - 2, width * 0.5 + 150]) {
      brush.fillStyle = '#B62A1C';
      brush.fillRect(x, 125, 14, 20);
      brush.strokeRect(x, 125, 14, 20);
    }
    brush.fillStyle = blend(brush, 0, height * 0.8, 0, height, '#7A4426', '#2E140C');
    brush.fillRect(0, height * 0.8, width, height * 0.2);
    // Only the top line of this rectangle shows, as the floor's edge; its sides and bottom lie
    // outside the picture.
    brush.strokeRect(-4, height * 0.8, width + 8, height);
  });

export const SCROLL = { width: 360, height: 560 };

/** The paper of a hanging portrait, with its threads above: they end in the air, cut. */
export const portraitSheet = () =>
  picture('window/scroll', SCROLL.width, SCROLL.height, (brush) => {
    const { width, height } = SCROLL;
    const silk = () => {
      brush.beginPath();
      brush.rect(0, 0, width, height);
    };
    brush.fillStyle = blend(brush, 0, 0, width, height, '#4A6A84', '#2C4660');
    silk();
    brush.fill();
    const sheet = () => {
      brush.beginPath();
      // Leaves a border of silk, 26 wide at the sides and 40 at top and bottom.
      brush.rect(26, 40, width - 52, height - 80);
    };
    paper(brush, sheet, 26, 40, width - 52, height - 80, '#F6EBD0', 0.3);
    brush.strokeStyle = gold(brush, 26, 40, width - 52, height - 80);
    brush.lineWidth = 2;
    // Sets the path anew, so that the gold line follows the sheet whatever path `paper` left
    // behind.
    sheet();
    brush.stroke();
    brush.strokeStyle = '#B62A1C';
    brush.lineWidth = 1.8;
    for (const [x, end, bend] of [
      [118, 128, -12],
      [180, 98, 9],
      [242, 134, 14],
    ]) {
      brush.beginPath();
      brush.moveTo(x, 42);
      // A thread bows out by `bend` at its control point and comes partly back: the first starts
      // at 118, is pulled towards 106 and ends at 113.2, 128 down.
      brush.quadraticCurveTo(x + bend, 42 + (end - 42) * 0.6, x + bend * 0.4, end);
      brush.stroke();
    }
  });
/** The wooden rod at either end of a scroll. */
export const scrollRod = () =>
  picture('window/rod', SCROLL.width + 60, 30, (brush) => {
    // 60 wider than the scroll, which is 30 at each end when the two are centred.
    const width = SCROLL.width + 60;
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    // The knobs follow the rod because they cover its ends: the left one runs from 2 to 18, the
    // rod starts at 14.
    for (const [x, y, w, h, colours] of [
      [14, 5, width - 28, 20, ['#8A5A40', '#5A3222', '#2E150D']],
      [2, 2, 16, 26, ['#FFE08A', '#D79A34', '#8E5A18']],
      [width - 18, 2, 16, 26, ['#FFE08A', '#D79A34', '#8E5A18']],
    ] as const) {
      brush.fillStyle = blend(brush, 0, y, 0, y + h, ...colours);
      brush.beginPath();
      brush.roundRect(x, y, w, h, 4);
      brush.fill();
      brush.stroke();
    }
  });
