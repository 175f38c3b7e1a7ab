import type { Brush, Picture } from '../../engine/picture';
import { dice, GOLD, mix } from '../brush';
import { lantern } from '../scenery/building';
import { bush, grass, land, pine, plum, road, rock, streaks, willow } from '../scenery/nature';
import { HEIGHT, type Hour, type Light, sheet } from '../scenery/stage';
import { solid } from '../scenery/things';

/** Stretches of the hillside on which the lanterns hang: any of them goes on where any other ends. */
export const STRETCH = 660;
const TOP = 130;
/** Below the design, for screens that are higher than it. */
const FOOT = HEIGHT + 150;
const KINDS = 3;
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
    pine(brush, seed, 92, 318, 160);
    plum(brush, seed, 334, 312, 132, '#F2A9B4');
    bush(brush, `${seed}b`, 150, 334, 26, '#F2A9B4');
  } else if (kind === 1) {
    willow(brush, seed, 330, 326, 168);
    pine(brush, `${seed}p`, 580, 304, 130, true);
    rock(brush, seed, 292, 336, 30);
  } else {
    plum(brush, seed, 84, 314, 140, '#F6D0D8');
    pine(brush, `${seed}p`, 326, 320, 154, true);
    bush(brush, `${seed}b`, 384, 338, 28);
  }
}

/** Posts along the lower road stand so far apart, and a string of small lanterns runs from each to the next. */
const POSTS = STRETCH / 2;
const FIRST_POST = 0;
const string = (brush: Brush, from: number, y: number, lights: Light[]): void => {
  const to = from + POSTS;
  brush.strokeStyle = '#3A1B12';
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.moveTo(from, y);
  brush.quadraticCurveTo((from + to) / 2, y + 44, to, y);
  brush.stroke();
  for (const t of [0.16, 0.33, 0.5, 0.67, 0.84])
    lights.push(lantern(brush, from + POSTS * t, y + 88 * t * (1 - t), t === 0.5 ? 8 : 6.5));
};

function paint(brush: Brush, kind: number): Light[] {
  const seed = `warland${kind}`;
  const line = mix('#7F9E66', '#3A2A1A', 0.4);
  const lights: Light[] = [];
  const inside = (name: string, top: number, height: number, count: number) =>
    streaks(brush, `${seed}${name}`, STRETCH / 2 - 15, top, 30, height, '#6F8C50', count, 0.14);
  land(brush, wave(262, 5, 0.4), FOOT, ['#C4E6B8', '#93D0A0', '#62B088'], line);
  inside('a', 280, 60, 8);
  trees(brush, kind);
  road(brush, wave(343, 6, 1.1), 28);
  grass(brush, `${seed}g`, 20, 282, STRETCH - 40, 100, 18);
  // The lower terrace lies in front of the upper one.
  land(brush, wave(394, 8, 2.2), FOOT, ['#B4E0AC', '#82C492', '#4C9878'], line);
  inside('b', 420, 220, 12);
  const roll = dice(seed);
  bush(brush, `${seed}a`, 24 + roll() * 40, 424, 30, kind === 1 ? '#F2A9B4' : '');
  bush(brush, `${seed}c`, 560 + roll() * 60, 420, 24);
  road(brush, wave(538, 8, 0.2), 36);
  grass(brush, `${seed}h`, 20, 430, STRETCH - 40, 380, 44);
  for (const [x, y, r] of [
    [165, 545, 164],
    [495, 545, 164],
    [165, 345, 150],
    [495, 345, 150],
  ] as const) {
    const pool = brush.createRadialGradient(0, 0, 0, 0, 0, r);
    pool.addColorStop(0, 'rgba(255,226,160,0.5)');
    pool.addColorStop(1, 'rgba(255,226,160,0)');
    brush.save();
    brush.translate(x, y);
    brush.scale(1, 0.3);
    brush.fillStyle = pool;
    brush.fillRect(-r, -r, r * 2, r * 2);
    brush.restore();
  }
  for (let x = FIRST_POST; x <= STRETCH; x += POSTS) {
    solid(brush, '#6A2A1C', () => brush.rect(x - 3.5, 404, 7, 104));
    solid(brush, GOLD, () => brush.arc(x, 401, 5, 0, Math.PI * 2));
    if (x < STRETCH) string(brush, x, 410, lights);
  }
  return lights;
}

const pictures: Picture[] = [];
/** The stretch at a place of the row, counted from the left. */
export function warLand(place: number): Picture {
  const kind = ((place % KINDS) + KINDS) % KINDS;
  return (pictures[kind] ??= sheet('war', `land${kind}`, [0, TOP, STRETCH, FOOT - TOP], (brush) => paint(brush, kind), {
    hour: WAR_HOUR,
  }).picture);
}
/** Height of a stretch, and how much of it lies below the design. */
export const WAR_LAND = { height: FOOT - TOP, below: FOOT - HEIGHT };
