/*
 * Paints the small parts of a training board: tabs, class stones, lamps, a knot of thread, a
 * sunken field and turning rays. Each function returns a picture whose name carries the state that
 * changes its look, where there is one, such as chosen, reached or the flame's number. The
 * painters mostly work alike: a local function traces the outline, which is then raised, filled
 * and stroked in turn, with the later strokes lying over the earlier ones. The lamp hands its
 * metal body to `bowl`, which only needs to know whether it is lit.
 */
import type { Brush, Picture } from '../../engine/picture';
import { fade, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, wood } from '../kit/surface';

/** What only the training board is made of: tabs on its edge, pips of the classes, lamps of the awakening. */

/** A tab that stands upright on the board's right edge; the chosen one is paper and lies over it. */
export const sideTab = (chosen: boolean, width = 82, height = 92): Picture =>
  picture(`growth/tab/${chosen}`, width, height, (brush) => {
    // The path starts 8 left of the picture, so the left side of the outline is never seen. The
    // arcs turn about the corner points themselves, which makes both right corners hollow: at a
    // width of 82 the top edge stops at x 70 and the right edge begins at y 11.
    const shape = () => {
      brush.beginPath();
      brush.moveTo(-8, 2);
      brush.lineTo(width - 12, 2);
      brush.arc(width - 3, 2, 9, Math.PI, Math.PI / 2, true);
      brush.lineTo(width - 3, height - 15);
      brush.arc(width - 3, height - 6, 9, -Math.PI / 2, Math.PI, true);
      brush.lineTo(-8, height - 6);
      brush.closePath();
    };
    raised(brush, shape, chosen ? '#F7EBCF' : '#42200F', 5, 2, 'rgba(20,6,0,0.5)');
    if (chosen) {
      brush.save();
      shape();
      // Keeps the paper, its grain and the red stripe inside the hollow corners. It must be lifted
      // again before the outline, which needs its full width.
      brush.clip();
      brush.fillStyle = blend(brush, 0, 0, width, 0, '#EAD8AE', '#FBF1D8', '#F4E4BE');
      brush.fillRect(-8, 0, width + 8, height);
      grain(brush, 'paper', width, height);
      brush.fillStyle = '#C8301C';
      brush.fillRect(width - 11, 12, 2.6, height - 28);
      brush.restore();
    } else wood(brush, shape, 0, 0, width, height, '#4A2413');
    brush.lineWidth = 1.8;
    brush.strokeStyle = chosen ? '#8A5A28' : '#1E0A06';
    shape();
    brush.stroke();
    // Begins left of the picture like the tab itself, so that the gold line too seems to run on
    // under the board.
    if (!chosen) goldLine(brush, -12, 6, width + 4, height - 16, 8, 1.5);
  });

/** One class: a cut stone in a gold setting, dark until it is reached. */
export const classPip = (reached: boolean): Picture =>
  picture(`growth/pip/${reached}`, 30, 30, (brush) => {
    // A diamond about the middle of the picture, 0.82 as wide as it is high. Size 13 gives the
    // setting and 9.4 the stone, which leaves a gold rim of 3.6 at the upper and lower points.
    const stone = (size: number) => {
      brush.beginPath();
      brush.moveTo(15, 15 - size);
      brush.lineTo(15 + size * 0.82, 15);
      brush.lineTo(15, 15 + size);
      brush.lineTo(15 - size * 0.82, 15);
      brush.closePath();
    };
    raised(brush, () => stone(13), gold(brush, 2, 2, 26, 26), 3, 1);
    brush.lineWidth = 1.2;
    brush.strokeStyle = INK;
    stone(13);
    brush.stroke();
    // The lit stone has its glow up and to the left of the middle, on the side where the glint is
    // drawn below; the dark one glows evenly from the centre.
    brush.fillStyle = reached
      ? glow(brush, 13, 11, 13, '#FFF6C8', '#FFB838', '#D8601C')
      : glow(brush, 15, 15, 12, '#4A2A1C', '#24100A');
    stone(9.4);
    brush.fill();
    brush.stroke();
    if (!reached) return;
    brush.strokeStyle = fade('#FFFFFF', 0.75);
    brush.beginPath();
    brush.moveTo(11, 13);
    brush.lineTo(15, 8.4);
    brush.stroke();
  });

/** Flames from candle yellow to the great red light. */
const FLAMES = ['#F4E8C0', '#6CE08A', '#4CB4F4', '#B070E0', '#FFB428', '#F4583C'];

/** An oil lamp on its foot; `colour` -1 is unlit. */
export const awakenLamp = (colour: number): Picture =>
  picture(`growth/lamp/${colour}`, 100, 100, (brush) => {
    // There is no flame at -1, nor at 6 or above, so those numbers give an unlit lamp: no halo, a
    // dull bowl and a bare wick. The halo comes before the bowl, which would otherwise be tinted
    // by it.
    const flame = FLAMES[colour];
    if (flame) {
      brush.fillStyle = glow(brush, 50, 34, 48, fade(flame, 0.75), fade(flame, 0.28), fade(flame, 0.08), fade(flame, 0));
      brush.fillRect(0, 0, 100, 100);
    }
    bowl(brush, flame !== undefined);
    brush.lineWidth = 2;
    brush.strokeStyle = '#1E0A06';
    brush.beginPath();
    brush.moveTo(50, 54);
    brush.lineTo(50, 46);
    brush.stroke();
    if (!flame) return;
    // The foot of the flame stays near y 48 whatever its size, and the tip rises 2.1 times the
    // size: to 16.5 for the flame at 15, and to 32.25 for the pale core at 7.5. The core therefore
    // sits low inside the flame.
    const fire = (size: number) => {
      brush.beginPath();
      brush.moveTo(50, 48 - size * 2.1);
      brush.bezierCurveTo(50 + size * 0.5, 48 - size * 1.3, 50 + size, 48 - size * 0.9, 50 + size * 0.72, 48 - size * 0.2);
      brush.bezierCurveTo(
        50 + size * 0.4,
        48 + size * 0.18,
        50 - size * 0.4,
        48 + size * 0.18,
        50 - size * 0.72,
        48 - size * 0.2,
      );
      brush.bezierCurveTo(50 - size, 48 - size * 0.9, 50 - size * 0.3, 48 - size * 1.2, 50, 48 - size * 2.1);
      brush.closePath();
    };
    brush.fillStyle = blend(brush, 0, 14, 0, 50, mix(flame, '#FFFFFF', 0.2), flame, mix(flame, '#7A2A08', 0.3));
    fire(15);
    brush.fill();
    brush.strokeStyle = fade(mix(flame, '#3A1006', 0.6), 0.7);
    brush.lineWidth = 1.4;
    brush.stroke();
    brush.fillStyle = fade('#FFFDEC', 0.9);
    fire(7.5);
    brush.fill();
  });

function bowl(brush: Brush, lit: boolean): void {
  // Gold when lit, dull brown when not; the light along the rim below drops from 0.8 to 0.25 in
  // the same way.
  const metal = lit ? gold(brush, 16, 50, 68, 42) : blend(brush, 0, 50, 0, 94, '#8A6A4A', '#4A2E1E');
  const cup = () => {
    brush.beginPath();
    brush.moveTo(16, 52);
    brush.quadraticCurveTo(50, 46, 84, 52);
    brush.quadraticCurveTo(80, 74, 56, 76);
    brush.lineTo(56, 82);
    brush.quadraticCurveTo(70, 84, 72, 92);
    brush.lineTo(28, 92);
    brush.quadraticCurveTo(30, 84, 44, 82);
    brush.lineTo(44, 76);
    brush.quadraticCurveTo(20, 74, 16, 52);
    brush.closePath();
  };
  raised(brush, cup, metal, 4, 2);
  brush.lineWidth = 2;
  brush.strokeStyle = '#2A120A';
  cup();
  brush.stroke();
  brush.lineWidth = 1.4;
  brush.strokeStyle = fade('#FFF4C8', lit ? 0.8 : 0.25);
  brush.beginPath();
  brush.moveTo(22, 56);
  brush.quadraticCurveTo(50, 51, 78, 56);
  brush.stroke();
}

/** A knot of red thread between two who fight together. */
export const knotPicture = (): Picture =>
  picture('growth/knot', 44, 44, (brush) => {
    const loop = () => {
      brush.beginPath();
      // The thread enters at the left edge and leaves at the right one at the same height, 22, so
      // it can join what stands on either side.
      brush.moveTo(0, 22);
      brush.bezierCurveTo(14, 22, 12, 6, 22, 8);
      brush.bezierCurveTo(34, 10, 10, 34, 22, 36);
      brush.bezierCurveTo(32, 38, 30, 22, 44, 22);
    };
    brush.lineCap = 'round';
    // From wide to narrow, so that each stroke leaves a border of the one before: the red at 4.4
    // over the dark at 7 shows a rim of 1.3 on both sides.
    for (const [colour, width] of [
      ['#3A0A06', 7],
      ['#D8402A', 4.4],
      ['#FF9A78', 1.2],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      loop();
      brush.stroke();
    }
  });

/** A sunken field on the lacquer, for a few lines. */
export const stagePaper = (width: number, height: number): Picture =>
  picture(
    'growth/field',
    width,
    height,
    (brush) => {
      // The inset of 1 leaves room for the outer half of the line, 0.7, which the picture's edge
      // would cut off.
      const shape = () => scoop(brush, 1, 1, width - 2, height - 2, 9);
      brush.fillStyle = 'rgba(10,3,0,0.42)';
      shape();
      brush.fill();
      brush.lineWidth = 1.4;
      brush.strokeStyle = fade('#E0AA3E', 0.5);
      shape();
      brush.stroke();
    },
    16,
  );

/** Rays that turn behind a new skill: broad ones, and fine ones between them. */
export const skillRays = (kind: number): Picture =>
  picture(`growth/rays/${kind}`, 440, 440, (brush) => {
    // The number of rays and half the angle of one, in radians. Twelve rays stand 0.52 apart and
    // are 0.32 broad; twenty stand 0.31 apart and are 0.1 broad. Another kind gets the broad ones.
    const [count, wide] = [
      [12, 0.16],
      [20, 0.05],
    ][kind] ?? [12, 0.16];
    brush.translate(220, 220);
    for (let i = 0; i < count; i++) {
      // Long and short rays take turns. The count has to be even, or two short ones would meet
      // where the circle closes. The long ones, at 218, just stay inside the half width of 220.
      const [angle, long] = [(i * Math.PI * 2) / count, i % 2 ? 218 : 176];
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.lineTo(Math.cos(angle - wide) * long, Math.sin(angle - wide) * long);
      brush.lineTo(Math.cos(angle + wide) * long, Math.sin(angle + wide) * long);
      brush.closePath();
      // The gradient is as long as its ray, so short and long ones both fade out fully before
      // their blunt ends.
      brush.fillStyle = glow(
        brush,
        0,
        0,
        long,
        fade('#FFE9A0', 0.62),
        fade('#FFC050', 0.3),
        fade('#FFB030', 0.1),
        fade('#FFB030', 0),
      );
      brush.fill();
    }
  });
