/*
 * Paints a hanging scroll, a disc of night and a cloud bank. The scroll and the cloud take their
 * measures from arguments, while the disc has a fixed size. The scroll's paper goes down first, so
 * that the rods and their gold knobs cover its ends.
 */
import type { Picture } from '../../engine/picture';
import { curl, fade, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, paper, wood } from '../kit/surface';

/** How high a closed scroll is: its two rods, one upon the other. */
export const RODS = 40;

/** A hanging scroll between two rods; its height may be anything from the rods' own. */
export const scrollPicture = (width = 560, height = 120): Picture =>
  picture(
    'moments/scroll',
    width,
    height,
    (brush) => {
      const sheet = () => {
        brush.beginPath();
        brush.rect(16, 8, width - 32, height - 16);
      };
      paper(brush, sheet, 16, 8, width - 32, height - 16);
      brush.fillStyle = blend(brush, 16, 0, width - 16, 0, '#B8391C', '#E8A08A', '#E8A08A', '#B8391C');
      for (const x of [22, width - 25]) brush.fillRect(x, 8, 3, height - 16);
      // Both rods are 18 high. At the least height of 40 they fill 1 to 19 and 21 to 39, so they
      // lie close without overlapping; a lower scroll would push them into each other.
      for (const y of [1, height - 19]) {
        const rod = () => {
          brush.beginPath();
          brush.roundRect(8, y, width - 16, 18, 5);
        };
        wood(brush, rod, 8, y, width - 16, 18, '#5A2416');
        brush.lineWidth = 1.6;
        brush.strokeStyle = INK;
        // The rod's path is laid again for the stroke, since the wood may have left a different
        // one.
        rod();
        brush.stroke();
        for (const x of [1, width - 15]) {
          brush.beginPath();
          brush.roundRect(x, y - 0.5, 14, 19, 4);
          brush.fillStyle = gold(brush, x, y, 14, 19);
          brush.fill();
          brush.stroke();
        }
      }
    },
    [30, 20, 30, 20],
  );

/** A disc of deep blue night that fades toward its rim. */
export const nightDisc = (): Picture =>
  picture('moments/night', 260, 260, (brush) => {
    // The last colour is clear at radius 130, half the side, so the square that is filled can't be
    // seen.
    brush.fillStyle = glow(brush, 130, 130, 130, '#6A78C0', fade('#4A58A8', 0.92), fade('#2E3484', 0.6), fade('#1A1840', 0));
    brush.fillRect(0, 0, 260, 260);
  });

/** A cloud on which a house may stand. */
export const cloudBank = (width = 300): Picture =>
  picture('moments/cloud', width, 70, (brush) => {
    const middle = width / 2;
    brush.beginPath();
    brush.moveTo(6, 52);
    for (let i = 0; i < 6; i++) {
      const [from, to] = [6 + (i * (width - 12)) / 6, 6 + ((i + 1) * (width - 12)) / 6];
      // A sine arch makes the puffs highest in the middle: the control height is 43.2 for the
      // first and 19.2 for the third. It is a control point, so the cloud itself stays lower.
      const high = 52 - 34 * Math.sin(((i + 0.5) / 6) * Math.PI);
      // The control points reach 6 beyond the puff on both sides, which makes neighbours bulge and
      // meet in a notch.
      brush.bezierCurveTo(from - 6, high, to + 6, high, to, 50);
    }
    // The underside sags to (50 + 2 * 76 + 52) / 4 = 63.5, inside the height of 70.
    brush.quadraticCurveTo(middle, 76, 6, 52);
    brush.fillStyle = blend(brush, 0, 10, 0, 68, '#FFF8E0', '#E8D2B0', fade('#C0A0A0', 0.9));
    brush.fill();
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.4;
    brush.strokeStyle = fade('#8A5A3A', 0.7);
    for (const share of [0.2, 0.4, 0.6, 0.8]) {
      curl(brush, width * share, 46, 8, 1.5, 0, share > 0.5);
      brush.stroke();
    }
  });
