/*
 * Paints a shadow theatre at a night fair: the booth with its lit sheet, a curtain to hang before
 * it, the heads of the audience and a tassel. The booth takes its measures from SHEET, so that
 * moving or resizing the sheet moves posts, beams and light with it. The scene is built up from
 * the sky through houses, haze and lights to the booth, and darkened at the corners last. Stars
 * and heads are rolled from named dice, so adding a roll shifts what comes after it.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain } from '../kit/surface';
import { tassel } from '../scenery/interior';
import { cloud, disc, wash } from '../scenery/nature';
import { skyLantern } from '../scenery/stage';
import { place } from '../scenery/things';
import { backdrop, dim, pool, timber } from './stage';

/** The lit sheet of the shadow theatre, from the middle of the stage and its upper edge. */
export const SHEET = { x: -212, top: 58, width: 430, height: 362 };

/** Night at the fair, with lanterns on a line, and the booth whose sheet waits for its light. */
export const shadowBooth = (): Picture =>
  backdrop('shadowbooth', (brush) => {
    wash(brush, -515, 0, 1030, 506, ['#12142E', '#2A2452', '#5A3A5E', '#7A4A54']);
    const roll = dice('shadowbooth');
    // Four rolls go into each star, in the order brightness, x, y are written, with one each; the
    // brightness runs from 0.2 to 0.8.
    for (let i = 0; i < 90; i++) {
      brush.fillStyle = fade('#FFF2D0', 0.2 + roll() * 0.6);
      brush.fillRect((roll() - 0.5) * 1030, roll() * 260, 1.6, 1.6);
    }
    disc(brush, 392, 92, 30, '#FFF6D8', '#E8C890', 5);
    cloud(brush, 'booth1', 330, 150, 150, { fill: '#4A4278', line: '#8A7AA8', opacity: 0.8 });
    cloud(brush, 'booth2', 110, 112, 110, { fill: '#3E3868', line: '#8A7AA8', opacity: 0.7 });
    const things = [
      ['inn', 424, 434, 130, 'plum'],
      ['house', 60, 430, 100, 'blue'],
      ['house', 290, 432, 96, 'teal'],
    ] as const;
    brush.save();
    // The houses report where their lights are. The haze goes over the houses first and the pools
    // of light after it, or the windows would be veiled too.
    const lights = place(brush, 'shadowbooth', things);
    brush.restore();
    wash(brush, -515, 150, 1030, 356, ['rgba(26,22,60,0)', 'rgba(30,24,66,0.62)', 'rgba(46,28,60,0.7)']);
    // The light reaches 2.4 times the longer side: an opening of 10 by 16 shines 38.4 far.
    for (const { x, y, w, h } of lights) pool(brush, x, y, Math.max(w, h) * 2.4, 'rgba(255,190,90,0.5)', 'rgba(255,170,70,0)');
    // The remainder scatters the heights without dice: 74, 127, 90, 143, 106, 159. The sizes go 6,
    // 8, 10 and begin again.
    for (let i = 0; i < 6; i++) skyLantern(brush, 20 + i * 88, 74 + ((i * 53) % 90), 6 + (i % 3) * 2);
    booth(brush);
    dim(brush, 0.6, '8,4,20');
  });

/** Posts, a carved beam and the sheet between them. */
function booth(brush: Brush): void {
  const { x, top, width, height } = SHEET;
  // With the sheet as it is, left is -427, right is 3 and foot is 420.
  const [left, right, foot] = [x - width / 2, x + width / 2, top + height];
  pool(brush, x, top + height / 2, 430, 'rgba(255,190,100,0.5)', 'rgba(255,150,70,0.16)', 'rgba(255,150,70,0)');
  brush.fillStyle = glow(brush, x, top + height * 0.56, 330, '#FFFBE4', '#FFF0BC', '#F8CE82', '#D8924A');
  brush.fillRect(left, top, width, height);
  // The grain is given a size but no place, so the brush moves to the sheet's corner for it. The
  // restore takes back both the move and the clip before the threads are drawn in stage
  // coordinates.
  brush.save();
  brush.beginPath();
  brush.rect(left, top, width, height);
  brush.clip();
  brush.translate(left, top);
  grain(brush, 'paper', width, height, 0.8);
  brush.restore();
  brush.strokeStyle = fade('#B8742E', 0.16);
  brush.lineWidth = 1;
  brush.beginPath();
  for (let at = left; at < right; at += 5) {
    brush.moveTo(at, top);
    brush.lineTo(at, foot);
  }
  brush.stroke();
  const carved = (at: number, y: number, wide: number, high: number) => {
    timber(brush, at, y, wide, high, '#7A2A1C');
    goldLine(brush, at + 4, y + 4, wide - 8, high - 8, 3, 1.2);
  };
  // Posts first, beams after, so that the beams cover the joints. Both beams also lap over the
  // sheet by 4, which hides its upper and lower edge.
  for (const at of [left - 22, right]) carved(at, top - 10, 22, height + 60);
  carved(left - 36, foot - 4, width + 72, 44);
  carved(left - 36, top - 26, width + 72, 30);
  brush.strokeStyle = GOLD;
  brush.lineWidth = 2.2;
  brush.lineCap = 'round';
  for (let i = 0; i < 9; i++) {
    // Eight gaps for nine scrolls: they are 47.75 apart, and the first and last keep 24 from the
    // sheet's sides. Every second one is mirrored.
    const at = left + 24 + i * ((width - 48) / 8);
    curl(brush, at, foot + 18, 8, 1.5, i % 2 ? 0.4 : 2.6, i % 2 === 1);
    brush.stroke();
  }
}

const CLOTH = { width: 226, height: 366 };
/**
 * Derived from the cloth, so that it follows a change of width: 220 now, 2 less than the 222 the
 * cloth fills.
 */
export const SHUT = CLOTH.width - 6;

/** One side of the theatre's curtain; the other one is this one mirrored. */
export const sheetCurtain = (colour = '#C8301E'): Picture =>
  picture(`games/sheetcurtain/${colour}`, CLOTH.width, CLOTH.height, (brush) => {
    const { width, height } = CLOTH;
    const deep = mix(colour, '#2A0606', 0.62);
    const shape = () => {
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.lineTo(width - 4, 0);
      brush.lineTo(width - 4, height - 8);
      // Six scallops of 37 run from right to left and end at x 0. The control points lie at 372,
      // below the picture's 366, but a curve only goes halfway to its control point, so the hem
      // reaches 365 and isn't cut off.
      for (let i = 0; i < 6; i++) {
        const at = width - 4 - ((i + 1) * (width - 4)) / 6;
        brush.quadraticCurveTo(at + (width - 4) / 12, height + 6, at, height - 8);
      }
      brush.closePath();
    };
    brush.fillStyle = colour;
    shape();
    brush.fill();
    brush.save();
    shape();
    brush.clip();
    const folds = 9;
    for (let i = 0; i < folds; i++) {
      const [from, to] = [(i * width) / folds, ((i + 1) * width) / folds];
      brush.fillStyle = blend(brush, from, 0, to, 0, fade(deep, 0.85), fade('#FF9A6A', 0.28), fade(deep, 0.1), fade(deep, 0.8));
      // The extra 1 laps under the next fold. Without it, fine seams could show, as 226 / 9 is no
      // whole number.
      brush.fillRect(from, 0, to - from + 1, height);
    }
    brush.strokeStyle = fade('#F6C878', 0.8);
    brush.lineWidth = 2.2;
    brush.lineCap = 'round';
    for (let row = 0; row < 6; row++)
      for (let i = 0; i < 3; i++) {
        // Odd rows move 34 to the right, so that the scrolls don't stand in columns.
        curl(brush, 36 + i * 74 + (row % 2) * 34, 40 + row * 58, 9, 1.4, row + i, i % 2 === 0);
        brush.stroke();
      }
    brush.fillStyle = blend(brush, 0, 0, 0, 70, 'rgba(30,4,0,0.6)', 'rgba(30,4,0,0)');
    brush.fillRect(0, 0, width, 70);
    brush.fillStyle = gold(brush, width - 16, 0, 12, height);
    brush.fillRect(width - 14, 0, 8, height);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.2;
    // Starts above the cloth and ends below it, so that just the two long sides of the gold band
    // show.
    brush.strokeRect(width - 14, -2, 8, height + 4);
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    shape();
    brush.stroke();
  });

/** Heads of those who have come early, dark before the lit sheet. */
export const audience = (): Picture =>
  picture('games/audience', 500, 84, (brush) => {
    const roll = dice('audience');
    for (let i = 0; i < 9; i++) {
      // Heads stand 56 apart, with up to 14 of play to the right.
      const [x, y, r] = [26 + i * 56 + roll() * 14, 48 + roll() * 12, 17 + roll() * 4];
      brush.fillStyle = '#1A0C16';
      brush.beginPath();
      brush.arc(x, y, r, 0, Math.PI * 2);
      brush.fill();
      brush.beginPath();
      // The shoulders' middle lies at 87 or lower, beneath the picture's edge at 84, so only their
      // upper part is seen. They begin 6 above the chin, which leaves no gap.
      brush.ellipse(x, y + r + 22, r * 1.9, 28, 0, 0, Math.PI * 2);
      brush.fill();
      brush.beginPath();
      // Headgear goes by turns: one knot, a pointed hat, two knots. The hat's path is left open,
      // since a fill closes it by itself.
      if (i % 3 === 0) brush.arc(x, y - r - 3, r * 0.42, 0, Math.PI * 2);
      else if (i % 3 === 1) {
        brush.moveTo(x - r * 1.6, y - r * 0.4);
        brush.lineTo(x, y - r * 1.9);
        brush.lineTo(x + r * 1.6, y - r * 0.4);
      } else {
        brush.arc(x - r * 0.6, y - r * 0.9, r * 0.4, 0, Math.PI * 2);
        brush.arc(x + r * 0.6, y - r * 0.9, r * 0.4, 0, Math.PI * 2);
      }
      brush.fill();
      brush.strokeStyle = fade('#FFC878', 0.35);
      brush.lineWidth = 1.6;
      brush.beginPath();
      // Angles run clockwise from the right, so 1.15 to 1.85 of a half turn is the crown of the
      // head, where the sheet's light catches it.
      brush.arc(x, y, r, Math.PI * 1.15, Math.PI * 1.85);
      brush.stroke();
    }
  });

/** Red silk at the end of a cord. */
export const signTassel = (): Picture => picture('games/signtassel', 30, 66, (brush) => tassel(brush, 15, 2, 58, '#D8402A'));
