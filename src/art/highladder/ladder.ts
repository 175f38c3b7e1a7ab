import type { Brush } from '../../engine/picture';
import { fade, GOLD_LIGHT, INK, mix } from '../brush';
import { lantern } from '../scenery/building';
import { cloud } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, wide } from '../scenery/stage';

/** The ladder into the clouds: from a sea of them at the lower right to a light that nobody has reached. */

const MIST = '#F6EBCB';
const SCENE = 'highladder';

/** The middle of the ladder and half its width, 0 at its foot and 1 where it is lost from sight. */
function at(t: number): { x: number; y: number; half: number } {
  const far = 1 - (1 - t) ** 1.35;
  return { x: 560 - 900 * far + 46 * Math.sin(t * 5), y: 640 - 640 * far, half: 104 * (1 - t) ** 1.25 + 7 };
}
/** What is further away is more of a guess. */
const hazy = (colour: string, t: number): string => mix(colour, MIST, 0.06 + 0.66 * t);

function rail(brush: Brush, side: -1 | 1): void {
  const steps = 70;
  for (const [thick, colour] of [
    [15, INK],
    [10.5, '#B97A2A'],
    [5.5, '#F0C25A'],
    [1.8, '#FFF0B4'],
  ] as const) {
    for (let i = 0; i < steps; i++) {
      const [a, b] = [at(i / steps), at((i + 1.15) / steps)];
      brush.strokeStyle = hazy(colour, i / steps);
      brush.lineWidth = Math.max(0.7, thick * (0.16 + 0.84 * (1 - i / steps)));
      brush.lineCap = 'round';
      brush.beginPath();
      brush.moveTo(a.x + side * a.half, a.y);
      brush.lineTo(b.x + side * b.half, b.y);
      brush.stroke();
    }
  }
}

function rung(brush: Brush, t: number): void {
  const { x, y, half } = at(t);
  const thick = 13 * (1 - t) ** 1.1 + 2;
  for (const [width, colour] of [
    [thick + 3.4 * (1 - t), INK],
    [thick, '#A8321E'],
    [thick * 0.42, '#E8683C'],
  ] as const) {
    brush.strokeStyle = hazy(colour, t);
    brush.lineWidth = width;
    brush.lineCap = 'butt';
    brush.beginPath();
    brush.moveTo(x - half, y + (width === thick * 0.42 ? -thick * 0.16 : 0));
    brush.lineTo(x + half, y + (width === thick * 0.42 ? -thick * 0.16 : 0));
    brush.stroke();
  }
  // Gold rings where it is tied.
  brush.strokeStyle = hazy(GOLD_LIGHT, t);
  brush.lineWidth = Math.max(0.8, 3.4 * (1 - t));
  brush.beginPath();
  for (const side of [-0.86, 0.86]) {
    brush.moveTo(x + side * half, y - thick * 0.62);
    brush.lineTo(x + side * half, y + thick * 0.62);
  }
  brush.stroke();
}

function paint(brush: Brush): void {
  const top = at(1);
  const glow = brush.createRadialGradient(top.x, top.y + 30, 8, top.x, top.y + 30, 330);
  glow.addColorStop(0, fade('#FFFBE6', 0.95));
  glow.addColorStop(0.3, fade('#FFF0BE', 0.5));
  glow.addColorStop(1, fade('#FFF0BE', 0));
  brush.fillStyle = glow;
  brush.fillRect(top.x - 340, 0, 680, 380);
  rail(brush, -1);
  rail(brush, 1);
  for (let t = 0.01; t < 0.95; t += 0.016 + 0.03 * (1 - t) ** 1.6) rung(brush, t);
  for (const [t, side, size] of [
    [0.2, 1, 26],
    [0.36, -1, 21],
    [0.52, 1, 15],
    [0.68, -1, 11],
  ] as const) {
    const { x, y, half } = at(t);
    lantern(brush, x + side * (half + size * 0.5), y + size * 0.3, size);
  }
  for (const [seed, t, side, width] of [
    ['a', 0.97, 0.2, 250],
    ['b', 0.8, -1.6, 190],
    ['c', 0.56, 1.4, 210],
    ['d', 0.3, -1.1, 250],
  ] as const) {
    const { x, y, half } = at(t);
    cloud(brush, `${SCENE}${seed}`, x + side * (half + 30), y + 26, width, { fill: '#FFF8E6' });
  }
}

export function ladderScenery(): Scenery {
  const view = outdoors(SCENE, { air: 'day', water: 'clouds', horizon: 500, hills: 1.25, side: 1 });
  const sea = view.layers.findIndex(({ name }) => name === 'ground');
  const ladder = wide(SCENE, 'ladder', paint, { depth: 0.5 });
  return { ...view, layers: view.layers.toSpliced(sea, 0, ladder) };
}
