/*
 * Builds the scenery inside the tower in two moods, moon and eclipse. towerScenery picks a Tone
 * and passes it to the painters, so both moods share one geometry and differ in colours, clouds
 * and the body in the sky. The road comes from way, which lays a smooth curve through the places
 * in FEET, and broad gives its width by height, so that it narrows upwards. FEET counts from the
 * left edge of the design, while the painters count from the middle; way converts between them.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { cloud, disc, wash } from '../scenery/nature';
import { HEIGHT, paper, type Scenery, WIDTH, wide } from '../scenery/stage';
import { solid, upright } from '../scenery/things';
import { eclipse } from './lamps';

/** Inside the tower: one road that curls up to the moon, or under the eclipse. */

/** Feet of the fifteen lamps, from the upper left of the design. */
export const FEET: readonly (readonly [x: number, y: number])[] = [
  [236, 628],
  [384, 652],
  [538, 656],
  [692, 642],
  [838, 606],
  [954, 540],
  [912, 458],
  [772, 430],
  [624, 432],
  [480, 414],
  [372, 344],
  [452, 268],
  [590, 250],
  [724, 226],
  [640, 124],
];

interface Tone {
  readonly sky: readonly string[];
  readonly wall: string;
  readonly niche: string;
  readonly stone: readonly [near: string, far: string];
  readonly side: string;
  readonly beam: string;
  readonly mist: readonly [fill: string, line: string];
}
const tones: Readonly<Record<'moon' | 'eclipse', Tone>> = {
  moon: {
    sky: ['#3E4C94', '#2C3876', '#1E2658'],
    wall: '#4C5AA4',
    niche: '#161C48',
    stone: ['#C8D0F0', '#8E9ACC'],
    side: '#4A5594',
    beam: '#E8ECFF',
    mist: ['#4E5A9C', '#A8B2E4'],
  },
  eclipse: {
    sky: ['#6A2438', '#4A1A30', '#2C1024'],
    wall: '#8A3A4C',
    niche: '#260C1E',
    stone: ['#E0B4AC', '#A87478'],
    side: '#6A3040',
    beam: '#FF9A6A',
    mist: ['#7A3448', '#D08A8A'],
  },
};

/** The way that the road takes, a little before the first lamp and up to the last but one. */
function way(): { x: number; y: number }[] {
  // Taking 640 away moves the origin to the middle: the first lamp at (236, 628) becomes (-404,
  // 624). The road enters from beyond the left and leaves out the last lamp, which stands on the
  // summit; two extra points lead up towards it.
  const points = [[-320, 560], [60, 612], ...FEET.slice(0, 14), [700, 176], [652, 140]].map(([x, y]) => [x! - 640, y! - 4]);
  const path: { x: number; y: number }[] = [];
  for (let i = 0; i < points.length - 1; i++) {
    // The curve from b to c also needs the points before and after. At both ends the missing
    // neighbour is replaced by the end point itself.
    const [a, b, c, d] = [points[Math.max(0, i - 1)], points[i], points[i + 1], points[Math.min(points.length - 1, i + 2)]];
    for (let k = 0; k < 26; k++) {
      const t = k / 26;
      // A Catmull-Rom spline: at t = 0 it gives exactly b, so the road passes through each lamp's
      // place instead of merely near it.
      const at = (n: 0 | 1) =>
        0.5 *
        (2 * b[n] +
          (c[n] - a[n]) * t +
          (2 * a[n] - 5 * b[n] + 4 * c[n] - d[n]) * t * t +
          (3 * b[n] - a[n] - 3 * c[n] + d[n]) * t ** 3);
      path.push({ x: at(0), y: at(1) });
    }
  }
  return path;
}

/**
 * Half the road's width: 14 at a height of 120 or above, 58 at 650. The first lamp, at 624, gets
 * about 56.
 */
const broad = (y: number): number => 14 + Math.max(0, (y - 120) / 530) * 44;

function road(brush: Brush, { stone: [near, far], side }: Tone): void {
  const path = way().reverse();
  // One pass lays an ellipse at each point of the path, close enough together to merge into a
  // band. The drop shrinks with the width, from 22 at a half width of 58 to about 5 at 14, so the
  // far road looks thinner too.
  const slab = (grow: number, down: number, fill: (share: number) => string) => {
    for (const { x, y } of path) {
      const half = broad(y);
      brush.fillStyle = fill(Math.max(0, Math.min(1, (y - 120) / 530)));
      brush.beginPath();
      brush.ellipse(x, y + down * (half / 58), half + grow, half * 0.5 + grow, 0, 0, Math.PI * 2);
      brush.fill();
    }
  };
  // From the far end on, so that the near bends lie over the far ones.
  slab(2.6, 22, () => INK);
  slab(0, 22, (share) => mix(side, '#140E2A', 0.34 - share * 0.2));
  slab(2.2, 0, () => mix(side, INK, 0.5));
  slab(0, 0, (share) => mix(far, near, share));
  brush.strokeStyle = fade(mix(side, INK, 0.3), 0.5);
  brush.lineWidth = 1.4;
  brush.beginPath();
  // Starting and stopping 6 short of the ends also makes sure that both neighbours exist.
  for (let i = 6; i < path.length - 6; i += 9) {
    const [before, { x, y }, after] = [path[i - 1], path[i], path[i + 1]];
    // Neighbours that coincide would give a length of zero; dividing by 1 then yields zeros
    // instead of NaN.
    const long = Math.hypot(after.x - before.x, after.y - before.y) || 1;
    const [px, py] = [-(after.y - before.y) / long, (after.x - before.x) / long];
    const half = broad(y);
    // Finds the point of the road's ellipse that lies farthest across the direction of travel, so
    // a joint ends on the edge of the band. Where the road runs level with a half width of 40, the
    // joint reaches 20 up and 20 down, as the ellipse is half as high as wide.
    const reach = Math.hypot(half * px, half * 0.5 * py);
    const [dx, dy] = [(half * half * px) / reach, (half * half * 0.25 * py) / reach];
    brush.moveTo(x - dx, y - dy);
    brush.lineTo(x + dx, y + dy);
  }
  brush.stroke();
}

/** Rings of open niches, each with somebody's shadow in it. */
function walls(brush: Brush, { sky, wall, niche }: Tone): void {
  wash(brush, -WIDTH / 2, 0, WIDTH, HEIGHT, sky);
  const roll = dice('prisonniches');
  for (let row = 0; row < 6; row++) {
    const y = 96 + row * 112;
    const sag = 34 + row * 6;
    // A parabola that hangs lowest in the middle: row 0 lies at 130 there and at 96 where x is
    // 832. Niches use it too, so they stand on their ring.
    const at = (x: number) => y + sag * (1 - (x / 832) ** 2);
    brush.strokeStyle = fade(wall, 0.75);
    brush.lineWidth = 7;
    brush.beginPath();
    brush.moveTo(-WIDTH / 2, at(-WIDTH / 2));
    for (let x = -WIDTH / 2; x <= WIDTH / 2; x += 40) brush.lineTo(x, at(x));
    brush.stroke();
    brush.strokeStyle = fade(niche, 0.7);
    brush.lineWidth = 2;
    // Strokes the same path again, thinner and darker, which makes a groove along the ring.
    brush.stroke();
    for (let i = -8; i <= 8; i++) {
      const x = i * 98 + (row % 2 ? 49 : 0);
      const foot = at(x) - 5;
      const [half, high] = [23, 74];
      brush.fillStyle = fade(niche, 0.72);
      brush.strokeStyle = fade(wall, 0.8);
      brush.lineWidth = 2.4;
      brush.beginPath();
      brush.moveTo(x - half, foot);
      brush.lineTo(x - half, foot - high + half);
      brush.arc(x, foot - high + half, half, Math.PI, 0);
      brush.lineTo(x + half, foot);
      brush.closePath();
      brush.fill();
      brush.stroke();
      // An empty niche takes one draw and an occupied one two, so changing this limit also changes
      // the niches after it.
      if (roll() < 0.3) continue;
      const lean = (roll() - 0.5) * 10;
      brush.fillStyle = fade(mix(niche, '#000010', 0.5), 0.85);
      brush.beginPath();
      brush.moveTo(x - 14 + lean, foot);
      brush.quadraticCurveTo(x - 12 + lean, foot - 34, x - 5 + lean, foot - 38);
      brush.arc(x + lean, foot - 46, 8, Math.PI * 0.8, Math.PI * 2.2);
      brush.quadraticCurveTo(x + 12 + lean, foot - 34, x + 15 + lean, foot);
      brush.fill();
    }
  }
}

function beams(brush: Brush, { beam }: Tone): void {
  for (const [top, foot, strength] of [
    [60, 520, 0.1],
    [46, 330, 0.12],
    [30, 170, 0.12],
  ] as const) {
    // The light is gone at 650, before the beams end at 660, so their lower edge stays unseen.
    const light = brush.createLinearGradient(0, 40, 0, 650);
    light.addColorStop(0, fade(beam, strength * 1.9));
    light.addColorStop(1, fade(beam, 0));
    brush.fillStyle = light;
    brush.beginPath();
    brush.moveTo(-top, 0);
    brush.lineTo(top, 0);
    brush.lineTo(foot, 660);
    brush.lineTo(-foot, 660);
    brush.fill();
  }
}

/** The last lamp stands on a stone of its own. */
function summit(brush: Brush, { stone: [near, far], side }: Tone): void {
  const [x, y] = [0, 118];
  solid(brush, upright(brush, y, y + 34, side, mix(side, '#140E2A', 0.5)), () => {
    // The front edge of the lower ellipse leads from right to left, and that of the upper one back
    // again. Between them lies the band of 16 that shows as the stone's thickness.
    brush.ellipse(x, y + 16, 74, 19, 0, 0, Math.PI);
    brush.ellipse(x, y, 74, 19, 0, Math.PI, 0, true);
    brush.closePath();
  });
  solid(brush, upright(brush, y - 18, y + 18, near, far), () => brush.ellipse(x, y, 74, 19, 0, 0, Math.PI * 2), 2);
}

function mist(brush: Brush, kind: string, [fill, line]: Tone['mist']): void {
  for (const [i, [x, y, size]] of [
    [-690, 716, 330],
    [-420, 738, 260],
    [700, 712, 340],
    [450, 736, 280],
  ].entries())
    cloud(brush, `tower${kind}${i}`, x!, y!, size!, { fill, line, opacity: 0.95 });
}

export function towerScenery(kind: 'moon' | 'eclipse' = 'moon'): Scenery {
  const scene = `prisontower${kind}`;
  const tone = tones[kind];
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'walls', (brush) => {
        walls(brush, tone);
        // The moon is painted before the beams, which fall across it. The eclipse comes after
        // them, so that its disc stays dark.
        if (kind === 'moon') disc(brush, 0, 20, 92, '#FFF8DC', '#EBDCAE', 2.4);
        beams(brush, tone);
        if (kind === 'eclipse') eclipse(brush, 0, 22, 84);
      }),
      wide(scene, 'road', (brush) => {
        road(brush, tone);
        // The summit follows the road and covers its far end.
        summit(brush, tone);
        mist(brush, kind, tone.mist);
      }),
      paper(scene, true),
    ],
    places: {},
  };
}
