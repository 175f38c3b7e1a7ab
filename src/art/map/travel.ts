/*
 * Paints small signs for things met on a road: a halo, an exclamation bubble, a dust cloud and a
 * star. They are independent of one another, and their layers are ordered so that a later fill or
 * stroke tidies the one before.
 */
import type { Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, VERMILION } from '../brush';
import { picture } from '../kit/base';

/** A soft light behind what waits beside the road. */
export const halo = (side = 120, colour = '#FFE08A'): Picture =>
  picture(`halo/${side}/${colour}`, side, side, (brush) => {
    // The light is gone at half the side, so the filled square shows no edges. At the default 120
    // it starts to fade 9.6 from the centre and ends at 60.
    const light = brush.createRadialGradient(side / 2, side / 2, side * 0.08, side / 2, side / 2, side / 2);
    light.addColorStop(0, fade(colour, 0.85));
    light.addColorStop(0.5, fade(colour, 0.35));
    light.addColorStop(1, fade(colour, 0));
    brush.fillStyle = light;
    brush.fillRect(0, 0, side, side);
  });

const BUBBLE = { width: 52, height: 62 };

/** Somebody has seen something: a white bubble with a red stroke. */
export const exclamation = (): Picture =>
  picture('exclamation', BUBBLE.width, BUBBLE.height, (brush) => {
    brush.lineJoin = 'round';
    brush.beginPath();
    brush.moveTo(18, 44);
    // The control points lie outside the picture, but the curve stays inside it, coming no nearer
    // than about 3 to the left edge.
    brush.bezierCurveTo(-4, 38, -2, 3, 26, 3);
    brush.bezierCurveTo(54, 3, 56, 38, 34, 44);
    brush.lineTo(25, 58);
    brush.closePath();
    brush.fillStyle = '#FFFBEC';
    brush.fill();
    brush.lineWidth = 3;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.fillStyle = VERMILION;
    brush.beginPath();
    // The stroke narrows from 11 at the top to 4 at its foot.
    brush.moveTo(20.5, 10);
    brush.quadraticCurveTo(26, 7, 31.5, 10);
    brush.lineTo(28, 29);
    brush.quadraticCurveTo(26, 31, 24, 29);
    brush.closePath();
    brush.fill();
    brush.beginPath();
    brush.arc(26, 37, 3.6, 0, Math.PI * 2);
    brush.fill();
  });

const DUST = { width: 190, height: 120 };

/** A cloud of dust in which a quarrel is being settled. */
export const dustCloud = (): Picture =>
  picture('dustcloud', DUST.width, DUST.height, (brush) => {
    const roll = dice('dustcloud');
    const puffs = [
      [44, 76, 34],
      [146, 76, 34],
      [70, 50, 34],
      [122, 50, 34],
      [96, 40, 32],
      [95, 78, 42],
    ] as const;
    brush.lineWidth = 4;
    brush.strokeStyle = INK;
    // Every outline is stroked before any puff is filled. The fills then cover the lines inside
    // the cloud, and just the outer half of the 4 wide ink remains round the whole.
    for (const [x, y, r] of puffs) {
      brush.beginPath();
      brush.arc(x, y, r, 0, Math.PI * 2);
      brush.stroke();
    }
    for (const [x, y, r] of puffs) {
      const fill = brush.createRadialGradient(x + r * 0.3, y - r * 0.4, r * 0.1, x, y, r);
      fill.addColorStop(0, '#FFF6DE');
      fill.addColorStop(1, '#E4CB9C');
      brush.fillStyle = fill;
      brush.beginPath();
      brush.arc(x, y, r, 0, Math.PI * 2);
      brush.fill();
    }
    brush.lineWidth = 2.4;
    brush.strokeStyle = '#B98A52';
    // The curls need a pass of their own after the fills, or a neighbouring puff would paint over
    // them.
    for (const [x, y, r] of puffs) {
      curl(brush, x + r * 0.1, y, r * 0.45, 1.5, roll() * 6);
      brush.stroke();
    }
  });

const STAR = 44;

/** One of the stars that somebody sees after a hard blow. */
export const blowStar = (): Picture =>
  picture('blowstar', STAR, STAR, (brush) => {
    brush.translate(STAR / 2, STAR / 2);
    brush.lineJoin = 'round';
    brush.beginPath();
    for (let i = 0; i < 12; i++) {
      // Odd corners are the notches at 8; even ones alternate between 19 and 15, giving three long
      // rays and three short ones. The first lineTo of an empty path acts as a moveTo.
      const [angle, far] = [(i / 12) * Math.PI * 2, i % 2 ? 8 : i % 4 ? 15 : 19];
      brush.lineTo(Math.cos(angle) * far, Math.sin(angle) * far);
    }
    brush.closePath();
    brush.fillStyle = '#FFE08A';
    brush.fill();
    brush.lineWidth = 2.4;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.beginPath();
    brush.arc(0, 0, 4, 0, Math.PI * 2);
    brush.fillStyle = GOLD;
    brush.fill();
  });
