/*
 * Paints the red silk of a wedding as two kinds of picture: a hanging band, and a flower with two
 * tails. The band is worked out for the left only and mirrored for the right; the flower is built
 * up from the tails to the middle.
 */
import type { Brush, Picture } from '../../engine/picture';
import { fade, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';

/** Half of the silk that bride and groom hold: from a hand at one upper end down to the flower at the other. */
export const silkBand = (side: 'left' | 'right', width: number, fall: number): Picture =>
  picture(`tournament/band/${side}`, width, fall + 40, (brush) => {
    if (side === 'right') {
      // Turns x into width - x, so the strokes below need to know one side only: the hand at x 3
      // comes out at width - 3.
      brush.translate(width, 0);
      brush.scale(-1, 1);
    }
    // Continues from the current point, so a `moveTo` must come first. `down` lowers the curve:
    // with `fall` 100 the upper edge ends at 104, the lower one starts back from 120, and the
    // highlight ends at 111 between them.
    const edge = (down: number) => brush.quadraticCurveTo(width * 0.5, fall + 8 + down, width - 2, fall + down);
    brush.beginPath();
    brush.moveTo(3, 4);
    edge(4);
    brush.lineTo(width - 2, fall + 20);
    brush.quadraticCurveTo(width * 0.46, fall + 30, 3, 14);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 0, 0, fall + 30, '#F0583A', '#D8402A', '#8A1E14');
    brush.fill();
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#FFB08A', 0.7);
    brush.beginPath();
    brush.moveTo(5, 8);
    edge(11);
    brush.stroke();
  });

/** The great flower into which it is knotted, with its two ends. */
export const silkFlower = (): Picture =>
  picture('tournament/flower', 96, 130, (brush: Brush) => {
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    for (const side of [-1, 1]) {
      brush.beginPath();
      brush.moveTo(48 + side * 4, 46);
      brush.quadraticCurveTo(48 + side * 8, 90, 48 + side * 24, 122);
      brush.lineTo(48 + side * 6, 126);
      brush.quadraticCurveTo(48 - side * 4, 90, 48 - side * 4, 46);
      brush.closePath();
      brush.fillStyle = blend(brush, 0, 46, 0, 126, '#A8241A', '#D8402A', '#8A1E14');
      brush.fill();
      brush.stroke();
    }
    for (const [count, reach, size] of [
      [9, 26, 15],
      [6, 13, 12],
    ] as const)
      for (let i = 0; i < count; i++) {
        const turn = (i * Math.PI * 2) / count;
        const [x, y] = [48 + Math.cos(turn) * reach, 44 + Math.sin(turn) * reach];
        brush.beginPath();
        // The longer axis points away from the middle. The outer ring reaches 26 + 15 = 41 from x
        // 48, which stays inside the width of 96.
        brush.ellipse(x, y, size, size * 0.72, turn, 0, Math.PI * 2);
        brush.fillStyle = glow(brush, x, y, size, '#FF9070', '#E0482E', '#A8231A');
        brush.fill();
        brush.stroke();
      }
    brush.beginPath();
    brush.arc(48, 44, 8, 0, Math.PI * 2);
    brush.fillStyle = '#FFD77A';
    brush.fill();
    brush.stroke();
  });
