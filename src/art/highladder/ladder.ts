/*
 * Builds an outdoor view above a sea of clouds and sets a bamboo ladder into it as a layer of its
 * own. Everything on the ladder is placed through `at`, which turns a position along it into a
 * point and a half width; rungs, rails, lanterns and clouds add their own offset sideways. A
 * change to `at` therefore moves them all together, while the rays and the morning light hang on
 * `TOP`.
 */
import type { Brush } from '../../engine/picture';
import { fade, INK } from '../brush';
import { lantern } from '../scenery/building';
import { rays } from '../scenery/interior';
import { cloud } from '../scenery/nature';
import { type Air, outdoors } from '../scenery/outdoors';
import { type Scenery, wide } from '../scenery/stage';

/** The ladder without an end, on a clear morning: out of the clouds at the lower left, over the upper right edge. */

const SCENE = 'highladder';
const MORNING: Air = {
  sky: ['#2F86B2', '#5FAAC4', '#A8D2D0', '#FBEFCF'],
  far: ['#7FAABC', '#B4D0CC', '#F2EBD0'],
  near: ['#2F7490', '#6AA4A4', '#E6E8CC'],
  ground: ['#FFFFFF'],
  streak: '#7FA8B0',
  cloud: '#FFFDF4',
  cloudline: '#8FB4C0',
};
const TOP = { x: 700, y: -70 };

/** The middle of the ladder and half its width at `t`, from 0 below the clouds to 1 beyond the screen's edge. */
function at(t: number): { x: number; y: number; half: number } {
  // The power makes equal steps of `t` shorter towards the top, as distance does: `t` 0.5 is
  // already 0.56 of the way, at about (117, 265) with a half width of 80. `t` must not go above 1,
  // since a negative number to the power 1.2 is NaN.
  const far = 1 - (1 - t) ** 1.2;
  return { x: -640 + (TOP.x + 640) * far, y: 700 + (TOP.y - 700) * far, half: 108 - 56 * t };
}
/** The direction in which the rungs run: to the right, and down. */
const [ACROSS, DOWN] = [0.5, 0.87];

function stick(brush: Brush, from: readonly [number, number], to: readonly [number, number], thick: number): void {
  brush.lineCap = 'round';
  // Widest first: the ink shows 2.2 on both sides, and the narrower, lighter strokes on top make
  // the stick look round.
  for (const [width, colour] of [
    [thick + 4.4, INK],
    [thick, '#B8742C'],
    [thick * 0.62, '#E9B45A'],
    [thick * 0.2, '#FFEDB4'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    brush.beginPath();
    brush.moveTo(...from);
    brush.lineTo(...to);
    brush.stroke();
  }
}

function rail(brush: Brush, side: -1 | 1): void {
  const point = (t: number): readonly [number, number] => {
    const { x, y, half } = at(t);
    return [x + side * half * ACROSS, y + side * half * DOWN];
  };
  const thick = (t: number) => 21 - 9 * t;
  const joints = 13;
  // Each piece has one thickness, taken at its lower end, so the rail thins in steps from 21 to
  // about 12.7. The round caps close the joints, and the knots are drawn afterwards to lie over
  // the steps.
  for (let i = 0; i < joints; i++) stick(brush, point(i / joints), point((i + 1) / joints), thick(i / joints));
  // The knots of the bamboo.
  for (let i = 1; i < joints; i++) {
    const [x, y] = point(i / joints);
    const size = thick(i / joints) * 0.62;
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.beginPath();
    // The knot crosses the rail nearly at right angles, because `ACROSS` and `DOWN` fit the
    // ladder's slope: 1340 * 0.5 - 770 * 0.87 is about 0. Moving `TOP` means choosing them again.
    brush.moveTo(x - size * ACROSS, y - size * DOWN);
    brush.lineTo(x + size * ACROSS, y + size * DOWN);
    brush.stroke();
  }
}

function rung(brush: Brush, t: number): void {
  const { x, y, half } = at(t);
  // The rungs stick out past the rails by 14 percent of the half width, about 11 in the middle of
  // the ladder.
  const reach = half * 1.14;
  stick(brush, [x - reach * ACROSS, y - reach * DOWN], [x + reach * ACROSS, y + reach * DOWN], 13 - 5 * t);
  // Red cord where it is tied.
  for (const side of [-1, 1]) {
    const [kx, ky, size] = [x + side * half * ACROSS, y + side * half * DOWN, 13 - 6 * t];
    brush.strokeStyle = INK;
    brush.lineWidth = 8.4 - 3 * t;
    for (const colour of [INK, '#D8402A']) {
      brush.strokeStyle = colour;
      brush.beginPath();
      brush.moveTo(kx - size * 0.8, ky + size * 0.5);
      brush.lineTo(kx + size * 0.8, ky - size * 0.5);
      brush.stroke();
      brush.lineWidth -= 3.4;
    }
  }
}

function paint(brush: Brush): void {
  rays(brush, TOP.x - 40, TOP.y + 30, 1150, '#FFFBE4', 0.62, 30);
  // Gives 17 rungs, the last at about 0.978. They come before the rails, which cover them where
  // they cross.
  for (let t = 0.05; t < 0.98; t += 0.058) rung(brush, t);
  rail(brush, -1);
  rail(brush, 1);
  for (const [t, size] of [
    [0.34, 22],
    [0.57, 18],
    [0.78, 14],
  ] as const) {
    const { x, y, half } = at(t);
    lantern(brush, x + half * ACROSS + 4, y + half * DOWN + 4, size);
  }
  // A side beyond 1 or -1 puts the middle of the cloud outside the rails. The list runs from the
  // top down, so nearer clouds cover farther ones.
  for (const [t, side, width] of [
    [0.93, -1.7, 270],
    [0.72, 1.9, 210],
    [0.5, -2.2, 230],
    [0.2, 1.4, 300],
  ] as const) {
    const { x, y, half } = at(t);
    cloud(brush, `${SCENE}${t}`, x + side * half * ACROSS, y + side * half * DOWN + 20, width, {
      fill: '#FFFEF8',
      line: '#8FB4C0',
      opacity: 0.96,
    });
  }
  // Morning light lies on the upper half.
  const light = brush.createRadialGradient(TOP.x, TOP.y, 20, TOP.x, TOP.y, 460);
  light.addColorStop(0, fade('#FFFBE6', 0.85));
  light.addColorStop(1, fade('#FFFBE6', 0));
  brush.fillStyle = light;
  brush.fillRect(TOP.x - 460, 0, 620, 400);
}

export function ladderScenery(): Scenery {
  const view = outdoors(SCENE, { air: MORNING, water: 'clouds', horizon: 520, hills: 1.1, side: 1 });
  // The ladder goes in just before the ground layer. Should no layer have that name, the index is
  // -1 and the ladder lands before the last one.
  const sea = view.layers.findIndex(({ name }) => name === 'ground');
  const ladder = wide(SCENE, 'ladder', paint, { depth: 0.5 });
  return { ...view, layers: view.layers.toSpliced(sea, 0, ladder) };
}
