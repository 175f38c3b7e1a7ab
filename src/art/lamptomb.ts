/*
 * Paints a hill covered with lamps, most of them out, in the colours of one element. lampTomb
 * picks the colours and fits the scene to the wanted size, and paint builds it from back to front.
 * rowOf sets lamps along a curve, and lamps then shifts and tilts them by dice and decides which
 * still burn.
 */
import type { Brush, Picture } from '../engine/picture';
import { curl, dice, fade, INK, mix } from './brush';
import { picture } from './kit/base';
import { lantern } from './scenery/building';
import { disc, wash } from './scenery/nature';
import { place } from './scenery/things';

/** By element: water, fire and wood. */
const lights = [
  { sky: ['#0E1B40', '#25508C', '#86B8C8'], glow: '#8FE0F4', hill: '#1E3A5E', moon: ['#E8F6F4', '#9CC8D8'] },
  { sky: ['#260C22', '#7A2634', '#E8945A'], glow: '#FFB060', hill: '#4A1E2E', moon: ['#FFE8C0', '#F0A068'] },
  { sky: ['#0C2A2A', '#2C6A56', '#BCD09A'], glow: '#C8F08A', hill: '#1E4A3E', moon: ['#F6F8D8', '#B8D49A'] },
] as const;
type Light = (typeof lights)[number];

const [WIDTH, HEIGHT] = [480, 450];

/** A mound: the middle of its top, how high it is at the sides, and its tone. */
function mound(brush: Brush, x: number, top: number, half: number, colour: string): void {
  const fill = brush.createLinearGradient(0, top, 0, HEIGHT);
  fill.addColorStop(0, mix(colour, '#FFF2D0', 0.22));
  fill.addColorStop(0.4, colour);
  fill.addColorStop(1, mix(colour, '#0A0612', 0.5));
  brush.fillStyle = fill;
  brush.strokeStyle = fade(INK, 0.55);
  brush.lineWidth = 1.6;
  brush.beginPath();
  // The feet lie 4 below the picture, and the path stays open, so no line shows along the base.
  brush.moveTo(x - half, HEIGHT + 4);
  brush.bezierCurveTo(x - half * 0.6, top + 30, x - half * 0.36, top, x, top);
  brush.bezierCurveTo(x + half * 0.36, top, x + half * 0.6, top + 30, x + half, HEIGHT + 4);
  brush.fill();
  brush.stroke();
}

type Spot = readonly [x: number, y: number, size: number];

/** Lamps lie where they were put down; every third one hasn't quite gone out. */
function lamps(brush: Brush, seed: string, spots: readonly Spot[], glow: string): void {
  const roll = dice(seed);
  for (const [i, [left, top, size]] of spots.entries()) {
    // Moves a lamp by up to its size sideways and half its size up or down, and tilts it by up to
    // 0.6 radians.
    const [x, y, turn] = [left + (roll() - 0.5) * size * 2, top + (roll() - 0.5) * size, (roll() - 0.5) * 1.2];
    // The count runs on through joined rows: of the 16 near lamps, numbers 1, 4, 7, 10 and 13
    // burn, counted from 0.
    const burns = i % 3 === 1;
    if (burns) {
      const halo = brush.createRadialGradient(x, y, 0, x, y, size * 4.4);
      halo.addColorStop(0, fade(glow, 0.7));
      halo.addColorStop(1, fade(glow, 0));
      brush.fillStyle = halo;
      // The square reaches 5 sizes from the centre and the halo 4.4, so no hard edge shows.
      brush.fillRect(x - size * 5, y - size * 5, size * 10, size * 10);
    }
    brush.save();
    brush.translate(x, y);
    brush.rotate(turn);
    lantern(brush, 0, -size * 1.5, size);
    // Its own light, or the ash of it.
    brush.fillStyle = burns ? fade(glow, 0.42) : fade('#221C2E', 0.62);
    brush.beginPath();
    brush.ellipse(0, 0, size, size, 0, 0, Math.PI * 2);
    brush.fill();
    brush.restore();
  }
}
/** A row of them over the curve of a mound. */
const rowOf = (from: number, to: number, y: number, sag: number, size: number, count: number): Spot[] =>
  Array.from({ length: count }, (_, i) => {
    // A single lamp goes in the middle; without this case 0 / 0 would give it no position.
    const along = count > 1 ? i / (count - 1) : 0.5;
    // The square is 1 at both ends and 0 in the middle, so the ends hang lower by sag. With y 350
    // and sag 26 the row falls from 350 in the middle to 376.
    return [from + (to - from) * along, y + sag * (2 * along - 1) ** 2, size];
  });

function paint(brush: Brush, { sky, glow, hill, moon }: Light, element: number): void {
  wash(brush, 0, 0, WIDTH, HEIGHT, sky);
  disc(brush, 236, 168, 118, moon[0], moon[1], 1.9);
  brush.strokeStyle = fade(moon[1], 0.5);
  brush.lineWidth = 2.4;
  for (const [x, y, r, mirrored] of [
    [176, 130, 24, false],
    [292, 204, 28, true],
  ] as const) {
    brush.beginPath();
    curl(brush, x, y, r, 1.6, 0.4, mirrored);
    brush.stroke();
  }
  mound(brush, 66, 236, 230, mix(hill, sky[1], 0.45));
  mound(brush, 420, 222, 240, mix(hill, sky[1], 0.45));
  place(brush, `tomb${element}`, [
    ['stele', 74, 262, 58, mix(hill, '#C8C0B0', 0.5)],
    ['stele', 412, 250, 64, mix(hill, '#C8C0B0', 0.5)],
  ]);
  lamps(brush, `far${element}`, [...rowOf(16, 168, 284, 16, 7, 6), ...rowOf(318, 466, 276, 18, 7, 6)], glow);
  // The near mound has to follow the far lamps and come before its own, as it covers whatever lies
  // behind it.
  mound(brush, 240, 318, 460, hill);
  lamps(brush, `near${element}`, [...rowOf(30, 452, 350, 26, 11, 9), ...rowOf(10, 474, 410, 14, 15, 7)], glow);
  const light = brush.createRadialGradient(240, 396, 10, 240, 396, 210);
  light.addColorStop(0, fade(glow, 0.42));
  light.addColorStop(1, fade(glow, 0));
  brush.fillStyle = light;
  // The glow reaches up to 396 - 210 = 186, so starting the fill at 180 cuts nothing off.
  brush.fillRect(0, 180, WIDTH, HEIGHT - 180);
}

/** The hill of burnt-out lamps by the light of one element, filling the size from its middle. */
export function lampTomb(element: number, width = WIDTH, height = HEIGHT): Picture {
  // Elements count from 1, and a number outside 1 to 3 gets the first set of colours.
  const light = lights[element - 1] ?? lights[0];
  return picture(`lamptomb${element}`, width, height, (brush) => {
    // The larger ratio fills the whole size and lets the rest overhang equally. At 480 by 900 the
    // scale is 2, and 240 is cut off at the left and right.
    const scale = Math.max(width / WIDTH, height / HEIGHT);
    brush.translate((width - WIDTH * scale) / 2, (height - HEIGHT * scale) / 2);
    brush.scale(scale, scale);
    paint(brush, light, element);
  });
}
