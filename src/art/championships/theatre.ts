/*
 * Builds the stage set of a great house as a stack of layers, and paints one cone of light as a
 * separate picture. theatreScenery picks one of two colour sets and hands the painters to the
 * layer helpers. The painters of the set count x from the middle of the stage and y from its top,
 * and share FLOOR as the line where backdrop and boards meet. The exported SPOTLIGHT gives callers
 * the cone's size and the height of its foot.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { curtains, painted, rays } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { apart, HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';
import { pair, place } from '../scenery/things';

/** The great house: masters play there at dusk under three cones of light, legends on gala nights before a golden moon. */

interface Evening {
  readonly canvas: readonly string[];
  /** What is painted on the canvas behind. */
  readonly shapes: string;
  /**
   * Light comes first and deep last; boards() mixes the shade between them itself.
   */
  readonly boards: readonly [light: string, deep: string];
  readonly curtain: string;
  readonly beam: string;
}
const DUSK: Evening = {
  canvas: ['#0E2440', '#23526E', '#5C98A8'],
  shapes: '#1C4660',
  boards: ['#5A8498', '#12263E'],
  curtain: '#1E4A82',
  beam: '#163A62',
};
const GALA: Evening = {
  canvas: ['#1A0E34', '#4A2260', '#8E4A84'],
  shapes: '#3A1A50',
  boards: ['#8A5490', '#241038'],
  curtain: '#5A2A84',
  beam: '#47204C',
};
const FLOOR = 330;
/**
 * The lower edge lies at 226 + 158 = 384, past FLOOR at 330, so the moon looks partly sunk behind
 * the boards.
 */
const MOON = { x: -290, y: 226, r: 158 };

/** Houses and trees cut out of one dark cloth. */
function skyline(brush: Brush, colour: string): void {
  // The cut-out needs a surface of its own: source-atop tints whatever is already painted, and on
  // the shared brush that would include the sky and the moon.
  const cut = apart(brush, WIDTH, FLOOR);
  cut.brush.translate(WIDTH / 2, 0);
  place(cut.brush, 'theatre', [
    ...pair('pine', 470, FLOOR + 6, 210),
    ...pair('pine', 196, FLOOR + 4, 130),
    ...pair('inn', 330, FLOOR + 4, 130),
    ...pair('tower', 640, FLOOR + 4, 50),
    ['palace', 0, FLOOR + 4, 150],
  ]);
  // Back to bare pixels, because canvas.width and canvas.height count pixels and the tint has to
  // cover the whole surface.
  cut.brush.resetTransform();
  cut.brush.globalCompositeOperation = 'source-atop';
  cut.brush.fillStyle = fade(colour, 0.9);
  cut.brush.fillRect(0, 0, cut.canvas.width, cut.canvas.height);
  brush.drawImage(cut.canvas, -WIDTH / 2, 0, WIDTH, FLOOR);
}

function moon(brush: Brush): void {
  const { x, y, r } = MOON;
  rays(brush, x, y, 620, '#FFE6A0', 0.42, 22);
  const light = brush.createRadialGradient(x, y, r * 0.9, x, y, r * 1.7);
  light.addColorStop(0, fade('#FFD878', 0.6));
  light.addColorStop(1, fade('#FFD878', 0));
  brush.fillStyle = light;
  // The square reaches 2 r from the middle, past the end of the glow at 1.7 r, so no hard edge
  // shows.
  brush.fillRect(x - r * 2, y - r * 2, r * 4, r * 4);
  const disc = brush.createRadialGradient(x, y - 30, 10, x, y, r);
  disc.addColorStop(0, '#FFF6CC');
  disc.addColorStop(1, '#EDB44E');
  brush.fillStyle = disc;
  brush.strokeStyle = INK;
  brush.lineWidth = 2.4;
  brush.beginPath();
  brush.arc(x, y, r, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
}

function boards(brush: Brush, [light, deep]: Evening['boards']): void {
  wash(brush, -WIDTH / 2, FLOOR, WIDTH, HEIGHT - FLOOR, [light, mix(light, deep, 0.6), deep]);
  brush.strokeStyle = fade('#0A0A1E', 0.4);
  brush.lineWidth = 1.6;
  brush.beginPath();
  // Seams lie 62 apart at the back and 128 apart at the front, which gives depth: seam 5 runs from
  // x 310 to x 640.
  for (let i = -13; i <= 13; i++) {
    brush.moveTo(i * 62, FLOOR);
    brush.lineTo(i * 128, HEIGHT);
  }
  for (const y of [372, 436, 532, 660]) {
    brush.moveTo(-WIDTH / 2, y);
    brush.lineTo(WIDTH / 2, y);
  }
  brush.stroke();
}

/** A cone of light from the beam down to somebody's feet, which stand `foot` below the picture's top. */
export const SPOTLIGHT = { width: 310, height: 430, foot: 400 } as const;
export const spotlight = (): Picture =>
  picture('championships/spotlight', SPOTLIGHT.width, SPOTLIGHT.height, (brush) => {
    const [x, y, rx] = [SPOTLIGHT.width / 2, SPOTLIGHT.foot, 148];
    const light = brush.createLinearGradient(0, 0, 0, y);
    light.addColorStop(0, fade('#F4FCF0', 0.55));
    light.addColorStop(1, fade('#F4FCF0', 0.12));
    brush.fillStyle = light;
    brush.beginPath();
    brush.moveTo(x - 22, 0);
    brush.lineTo(x + 22, 0);
    brush.lineTo(x + rx, y);
    // The lower half of an ellipse, from right to left, rounds off the foot; its lowest point, 400
    // + 25 = 425, still fits the height of 430.
    brush.ellipse(x, y, rx, 25, 0, 0, Math.PI);
    brush.closePath();
    brush.fill();
    brush.fillStyle = fade('#FFFBE4', 0.4);
    brush.strokeStyle = fade('#FFE8A0', 0.8);
    brush.lineWidth = 2.4;
    brush.beginPath();
    brush.ellipse(x, y, rx, 25, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  });

function goldLeaf(brush: Brush): void {
  const roll = dice('goldleaf');
  for (let i = 0; i < 80; i++) {
    const [x, y, size] = [(roll() - 0.5) * WIDTH, roll() * 560, 3 + roll() * 5];
    brush.save();
    brush.translate(x, y);
    brush.rotate(roll() * Math.PI);
    brush.fillStyle = fade(i % 3 ? '#FFD870' : '#FFF4C0', 0.6 + roll() * 0.4);
    brush.fillRect(-size, -size * 0.4, size * 2, size * 0.8);
    brush.restore();
  }
}

export function theatreScenery(isGala = false): Scenery {
  const scene = `greathouse${isGala}`;
  const look = isGala ? GALA : DUSK;
  const canvas = (brush: Brush) => {
    wash(brush, -WIDTH / 2, 0, WIDTH, FLOOR, look.canvas);
    brush.strokeStyle = fade('#FFF4D0', 0.08);
    brush.lineWidth = 3;
    // Two rows of twenty faint curls; odd ones hang 40 lower and are mirrored. Number 21 lands at
    // x -800 + 84 = -716, y 90 + 110 + 40 = 240.
    for (let i = 0; i < 40; i++) {
      curl(brush, -800 + (i % 20) * 84, 90 + Math.floor(i / 20) * 110 + (i % 2) * 40, 16, 1.6, i, i % 2 > 0);
      brush.stroke();
    }
    // The moon has to come before the skyline, so that the dark houses stand in front of it.
    if (isGala) moon(brush);
    skyline(brush, look.shapes);
  };
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'canvas', canvas, { depth: 0.6 }, 0, FLOOR),
      wide(scene, 'boards', (brush) => boards(brush, look.boards), {}, FLOOR - 1, HEIGHT - FLOOR + 1),
      wide(scene, 'beam', (brush) => painted(brush, -6, 46, look.beam), {}, 0, 44),
      ...curtains(scene, look.curtain, 1.7),
      paper(scene, true),
      ...(isGala
        ? [sheet(scene, 'goldleaf', [-WIDTH / 2, 0, WIDTH, 580], goldLeaf, { drift: { x: 14, y: 34, seconds: 19 } })]
        : []),
    ],
    places: {},
  };
}
