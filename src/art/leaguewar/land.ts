import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { boat } from '../scenery/building';
import { land, lotus, pine, plum, willow } from '../scenery/nature';
import { HEIGHT, type Hour, sheet } from '../scenery/stage';
import { solid, upright } from '../scenery/things';

/** Width of one stretch of the lake on which the lanterns hang. Stretches fit together in any order. */
export const STRETCH = 660;
const TOP = 130;
/** The picture goes on below the design's lower edge, for screens that are higher. */
const FOOT = HEIGHT + 150;
const KINDS = 3;
/** Each stretch is painted a little wider than its place, so that no line is seen between two of them. */
const WIDE = STRETCH + 3;
/** A clear night with a moon: everything can still be told apart. */
export const WAR_HOUR: Hour = ['#4E5490', '#8684BC', '#6A6CA8'];

type Point = [number, number];
/** A line that ends as high as it begins, and runs a little beyond both ends. */
const wave = (base: number, swing: number, turn: number): Point[] =>
  Array.from({ length: 15 }, (_, i) => {
    const x = (i - 2) * 60;
    const angle = (x / STRETCH) * Math.PI * 2;
    return [x, base + swing * Math.sin(angle + turn) + swing * 0.4 * Math.sin(2 * angle + turn * 2)];
  });

function trees(brush: Brush, kind: number): void {
  const seed = `war${kind}`;
  if (kind === 0) {
    pine(brush, seed, 254, 280, 112);
    plum(brush, seed, 334, 282, 96, '#F2A9B4');
  } else if (kind === 1) {
    willow(brush, seed, 310, 284, 120);
    pine(brush, `${seed}p`, 590, 278, 92, true);
  } else {
    plum(brush, seed, 262, 282, 104, '#F6D0D8');
    pine(brush, `${seed}p`, 336, 280, 108, true);
  }
}

/** Where the houses stand on their rafts, in the order in which planks join them; the fifth is the first of the next stretch. */
const RAFTS: readonly Point[] = [
  [540 - STRETCH, 518],
  [120, 328],
  [210, 518],
  [450, 328],
  [540, 518],
  [120 + STRETCH, 328],
];

function planks(brush: Brush, [fromX, fromY]: Point, [toX, toY]: Point): void {
  const long = Math.hypot(toX - fromX, toY - fromY);
  brush.save();
  brush.translate(fromX, fromY);
  brush.rotate(Math.atan2(toY - fromY, toX - fromX));
  brush.fillStyle = 'rgba(30,20,60,0.3)';
  brush.fillRect(0, -4, long, 22);
  solid(brush, '#D8A878', () => brush.rect(0, -11, long, 21), 1.6);
  brush.strokeStyle = fade(INK, 0.5);
  brush.lineWidth = 1.3;
  brush.beginPath();
  for (let x = 9; x < long; x += 10) {
    brush.moveTo(x, -11);
    brush.lineTo(x, 10);
  }
  brush.stroke();
  brush.restore();
}

function raft(brush: Brush, [x, y]: Point): void {
  const pool = brush.createRadialGradient(0, 0, 0, 0, 0, 176);
  pool.addColorStop(0, 'rgba(255,232,170,0.75)');
  pool.addColorStop(1, 'rgba(255,226,160,0)');
  brush.save();
  brush.translate(x, y + 14);
  brush.scale(1, 0.36);
  brush.fillStyle = pool;
  brush.fillRect(-176, -176, 352, 352);
  brush.restore();
  solid(brush, '#8A5A3A', () => brush.ellipse(x, y + 9, 104, 21, 0, 0, Math.PI * 2), 1.8);
  solid(brush, upright(brush, y - 20, y + 22, '#F0CC96', '#C08A58'), () => brush.ellipse(x, y, 104, 21, 0, 0, Math.PI * 2), 1.8);
}

const water = (brush: Brush): void =>
  land(brush, wave(276, 4, 0.4), FOOT, ['#F6CCC4', '#B8B4DC', '#8A9CD4', '#6F88C4'], '#FFF0D0');

function paint(brush: Brush, kind: number): void {
  const seed = `warlake${kind}`;
  land(brush, wave(258, 4, 0.4), 320, ['#C4E6B8', '#7FBE98'], mix('#7F9E66', '#3A2A1A', 0.4));
  water(brush);
  trees(brush, kind);
  const roll = dice(seed);
  brush.lineCap = 'round';
  for (let i = 0; i < 90; i++) {
    const near = roll() ** 1.4;
    const [x, y, size] = [20 + roll() * (STRETCH - 60), 290 + near * (FOOT - 300), 5 + near * 12];
    brush.strokeStyle = fade('#FFF8EC', 0.3 + roll() * 0.34);
    brush.lineWidth = 1 + near;
    brush.beginPath();
    brush.moveTo(x - size, y);
    brush.quadraticCurveTo(x - size / 2, y - size * 0.45, x, y);
    brush.quadraticCurveTo(x + size / 2, y - size * 0.45, x + size, y);
    brush.stroke();
  }
  for (const [i, from] of RAFTS.slice(0, -1).entries()) planks(brush, from, RAFTS[i + 1]);
  for (const at of RAFTS) raft(brush, at);
  const spots: readonly Point[] = [
    [330, 470],
    [60, 452],
    [340, 640],
  ];
  for (const [i, [x, y]] of spots.entries())
    if (i === kind) boat(brush, x, y, 74, kind > 0);
    else lotus(brush, x + 10, y, 13 + i * 3);
}

const pictures: Picture[] = [];
/** The stretch at a place of the row, counted from the left. */
export function warLand(place: number): Picture {
  const kind = ((place % KINDS) + KINDS) % KINDS;
  return (pictures[kind] ??= sheet('war', `land${kind}`, [0, TOP, WIDE, FOOT - TOP], (brush) => paint(brush, kind), {
    hour: WAR_HOUR,
  }).picture);
}
/** The lowest of the water: on very high screens it goes on below all stretches. */
export const warDepth = (): Picture => sheet('war', 'depth', [0, FOOT - 8, 8, 8], water, { hour: WAR_HOUR }).picture;
/** Size of a stretch, and how much of it lies below the design. */
export const WAR_LAND = { width: WIDE, height: FOOT - TOP, below: FOOT - HEIGHT };
