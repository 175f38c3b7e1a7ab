/*
 * Draws the set and the pieces for a betting game: the room behind, the table in front, fields
 * bearing a word, and a counter to lay on them. The room measures x from the middle of the stage,
 * from -515 to 515, while the other pictures count from their own upper left corner. Outlines that
 * are needed more than once are small functions that rebuild the path, so filling, clipping and
 * stroking follow the same edge.
 */
import type { Picture } from '../../engine/picture';
import { curl, FONT_BRUSH, fade, GOLD_LIGHT, INK, scoop } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring } from '../kit/surface';
import { prop } from '../scenery/furniture';
import { halllantern, painted } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { backdrop, dim, pool, timber } from './stage';

/** A back room by lamplight: screens against the night, jars of wine, smoke under the beams. */
export const gambleRoom = (): Picture =>
  backdrop('gambleroom', (brush) => {
    wash(brush, -515, 0, 1030, 506, ['#3A1420', '#5E2226', '#4A1A1E']);
    // Screens are 132 wide and 165 apart, which leaves gaps of 33. The posts drawn later, 22 wide,
    // stand in these gaps and just outside the row.
    for (let i = 0; i < 6; i++) {
      const x = -480 + i * 165;
      brush.fillStyle = glow(brush, x + 66, 170, 150, '#FFE4A0', '#F0A85A', '#B05A34');
      brush.fillRect(x, 74, 132, 210);
      brush.strokeStyle = 'rgba(90,34,18,0.9)';
      brush.lineWidth = 3;
      brush.beginPath();
      // Both loops include their last value, so the outer edges are drawn too: 4 steps of 33 make
      // 132, and 5 steps of 42 make 210.
      for (let column = 0; column <= 4; column++) {
        brush.moveTo(x + column * 33, 74);
        brush.lineTo(x + column * 33, 284);
      }
      for (let row = 0; row <= 5; row++) {
        brush.moveTo(x, 74 + row * 42);
        brush.lineTo(x + 132, 74 + row * 42);
      }
      brush.stroke();
      brush.lineWidth = 2.4;
      brush.strokeStyle = 'rgba(90,34,18,0.7)';
      curl(brush, x + 66, 179, 22, 1.6, i);
      brush.stroke();
    }
    for (const x of [-498, -333, -168, 162, 327, 492]) timber(brush, x - 11, 66, 22, 260, '#7A2A1C');
    painted(brush, 30, 40, '#6A2A5A');
    // This veil darkens the screens and posts. The jars and the pool of light come after it and
    // are not covered by it.
    brush.fillStyle = 'rgba(40,8,26,0.42)';
    brush.fillRect(-515, 70, 1030, 260);
    prop(brush, 'jars', -404, 356, 104);
    prop(brush, 'jars', 404, 356, 104);
    pool(brush, 0, 200, 330, 'rgba(255,206,120,0.62)', 'rgba(255,160,70,0.2)', 'rgba(255,160,70,0)');
    for (const [x, size] of [
      [-250, 21],
      [250, 21],
    ] as const)
      halllantern(brush, x, 66, size);
    dim(brush, 0.62, '20,4,14');
  });

/** The table covers the lower part of the stage, and whoever sits behind it. */
export const gambleTable = (): Picture =>
  picture('games/gambletable', 1030, 250, (brush) => {
    const x = 515;
    // Only builds the path; a larger inset draws the edge inwards. The sides and the lower edge
    // run past the 1030 by 250 picture, so the table seems to go on below it. At an inset of 15
    // the upper left corner moves from (92, 12) to (111.5, 19.5).
    const top = (inset: number) => {
      brush.beginPath();
      brush.moveTo(92 + inset * 1.3, 12 + inset * 0.5);
      brush.lineTo(938 - inset * 1.3, 12 + inset * 0.5);
      brush.bezierCurveTo(1010 - inset, 60, 1060 - inset * 1.6, 150, 1070 - inset * 1.6, 260);
      brush.lineTo(-40 + inset * 1.6, 260);
      brush.bezierCurveTo(-30 + inset * 1.6, 150, 20 + inset, 60, 92 + inset * 1.3, 12 + inset * 0.5);
      brush.closePath();
    };
    raised(brush, () => top(0), '#2A0E0A', 16, -2, 'rgba(10,2,4,0.7)');
    brush.fillStyle = blend(brush, 0, 10, 0, 250, '#A8603A', '#6A2E1C', '#3E1810');
    top(0);
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.stroke();
    brush.save();
    top(15);
    brush.clip();
    brush.fillStyle = glow(brush, x, 110, 560, '#5FA07E', '#2F7458', '#1A4A3A', '#0E2A24');
    brush.fillRect(0, 0, 1030, 250);
    grain(brush, 'leather', 1030, 250, 0.5);
    // The clip has to end before the gold edge is drawn on the same outline, or the outer half of
    // that line would be cut away.
    brush.restore();
    brush.strokeStyle = gold(brush, 0, 0, 1030, 250);
    brush.lineWidth = 3;
    top(15);
    brush.stroke();
    brush.strokeStyle = fade(GOLD_LIGHT, 0.55);
    brush.lineWidth = 2;
    for (const grow of [1, 0.93]) {
      brush.beginPath();
      brush.ellipse(x, 120, 150 * grow, 62 * grow, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.lineCap = 'round';
    for (const side of [-1, 1]) {
      // The right curl starts at angle 0 and the left one at half a turn with the flag reversed,
      // which mirrors the pair about the middle.
      curl(brush, x + side * 178, 186, 15, 1.6, side > 0 ? 0 : Math.PI, side < 0);
      brush.stroke();
      curl(brush, x + side * 178, 52, 11, 1.6, side > 0 ? 0 : Math.PI, side > 0);
      brush.stroke();
    }
  });

const MAT = { width: 236, height: 156 };
/** A field of the table on which one bets; its word is written by a broad brush. */
export const betField = (word: string, [light, base, deep]: readonly [string, string, string]): Picture => {
  const { width, height } = MAT;
  const font = fontOf(FONT_BRUSH, 108);
  const field = picture(`games/betfield/${word}`, width, height, (brush) => {
    const shape = () => scoop(brush, 5, 4, width - 10, height - 13, 13);
    raised(brush, shape, deep, 10, 5, 'rgba(4,10,8,0.7)');
    brush.fillStyle = glow(brush, width / 2, height * 0.4, width * 0.66, light, base, deep);
    shape();
    brush.fill();
    brush.save();
    shape();
    brush.clip();
    grain(brush, 'leather', width, height, 0.5);
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    shape();
    brush.stroke();
    goldLine(brush, 12, 11, width - 24, height - 27, 12, 2.4);
    brush.font = font;
    brush.textAlign = 'center';
    const box = brush.measureText(word);
    // Centres the ink of the word, not its line box, on height / 2 - 18 = 60. With an ascent of 80
    // and a descent of 10 the baseline is 60 + 35 = 95, so the ink runs from 15 to 105.
    const y = height / 2 - 18 + (box.actualBoundingBoxAscent - box.actualBoundingBoxDescent) / 2;
    // The dark copy, 2 to the right and 3 down, must come first so that the gold word covers all
    // but its edge.
    brush.fillStyle = 'rgba(40,6,4,0.55)';
    brush.fillText(word, width / 2 + 2, y + 3);
    brush.fillStyle = gold(brush, width / 2 - 50, 16, 100, 90);
    brush.fillText(word, width / 2, y);
  });
  // Passes on the word together with the very font string the painter measures and writes with;
  // the two must stay the same.
  return { ...field, texts: [{ font, text: word }] };
};

/** A jade counter with a hole, laid on the field that was chosen. */
export const betCounter = (): Picture =>
  picture('games/betcounter', 66, 58, (brush) => {
    // Counts down so that the lowest disc is painted first and each higher one covers part of the
    // one beneath.
    for (const lift of [12, 6, 0]) {
      const y = 18 + lift;
      const shape = () => {
        brush.beginPath();
        brush.ellipse(33, y + 6, 28, 15, 0, 0, Math.PI * 2);
      };
      raised(brush, shape, glow(brush, 24, y, 40, '#E8FFF0', '#8AD0AC', '#3A8A6A'), 4, 2);
      brush.strokeStyle = INK;
      brush.lineWidth = 1.8;
      shape();
      brush.stroke();
    }
    brush.save();
    brush.translate(33, 24);
    // Flattens the ring to match the discs, whose half axes of 28 and 15 give about the same
    // ratio. Its centre at 24 is that of the topmost disc, 18 + 6.
    brush.scale(1, 0.54);
    ring(brush, 0, 0, 11, 3);
    brush.restore();
  });
