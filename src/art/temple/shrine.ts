import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK } from '../brush';
import { carpet, curtains, floor, painted, pillar } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';

/** The shrine of six candles: a gallery with three niches over a hall with three more, and a candle in each. */

const SCENE = 'shrine6';
const EDGE = WIDTH / 2;
const GALLERY = 300;
const FLOOR = 560;
/** Where keepers stand, the first in the middle above. */
export const NICHES = [
  { x: 0, y: 268 },
  { x: -385, y: 268 },
  { x: 385, y: 268 },
  { x: -420, y: 608 },
  { x: 0, y: 608 },
  { x: 420, y: 608 },
] as const;
const RADIUS = 104;

/** A round window full of candlelight. */
function niche(brush: Brush, x: number, foot: number): void {
  const y = foot - 86;
  const halo = brush.createRadialGradient(x, y, RADIUS * 0.7, x, y, RADIUS * 2);
  halo.addColorStop(0, fade('#FFB860', 0.5));
  halo.addColorStop(1, fade('#FFB860', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - RADIUS * 2, y - RADIUS * 2, RADIUS * 4, RADIUS * 4);
  const light = brush.createRadialGradient(x + 30, y + 10, 6, x, y, RADIUS);
  light.addColorStop(0, '#FFF4CC');
  light.addColorStop(0.5, '#F6CE86');
  light.addColorStop(1, '#B8683A');
  for (const [radius, fill] of [
    [RADIUS + 11, INK],
    [RADIUS + 9, GOLD_DARK],
    [RADIUS + 6, GOLD_LIGHT],
    [RADIUS + 3, GOLD],
    [RADIUS, INK],
    [RADIUS - 2, light],
  ] as const) {
    brush.fillStyle = fill;
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
    brush.fill();
  }
  // Lattice near the rim, faint against the light.
  brush.strokeStyle = fade('#8A3A1E', 0.42);
  brush.lineWidth = 2;
  brush.beginPath();
  for (let i = 0; i < 16; i++) {
    const turn = (i * Math.PI) / 8;
    brush.moveTo(x + Math.cos(turn) * RADIUS * 0.8, y + Math.sin(turn) * RADIUS * 0.8);
    brush.lineTo(x + Math.cos(turn) * (RADIUS - 3), y + Math.sin(turn) * (RADIUS - 3));
  }
  brush.stroke();
  brush.beginPath();
  brush.arc(x, y, RADIUS * 0.8, 0, Math.PI * 2);
  brush.stroke();
}

/** A great red candle on its lotus, without the flame. */
function candle(brush: Brush, x: number, foot: number, high: number): void {
  const body = brush.createLinearGradient(x - 13, 0, x + 13, 0);
  body.addColorStop(0, '#8A1E14');
  body.addColorStop(0.36, '#F07050');
  body.addColorStop(0.6, '#D8402A');
  body.addColorStop(1, '#6E140E');
  brush.strokeStyle = INK;
  brush.lineJoin = 'round';
  brush.lineWidth = 1.8;
  brush.fillStyle = body;
  brush.beginPath();
  brush.moveTo(x - 12, foot - 16);
  brush.lineTo(x - 12, foot - high);
  brush.quadraticCurveTo(x, foot - high - 7, x + 12, foot - high);
  brush.lineTo(x + 12, foot - 16);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 1.6;
  for (let y = foot - 34, i = 0; y > foot - high + 12; y -= 20, i++) {
    curl(brush, x, y, 6, 1.4, i % 2 ? 0.4 : 2.6, i % 2 === 0);
    brush.stroke();
  }
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  for (const turn of [-2, 2, -1, 1, 0]) {
    const petal = brush.createLinearGradient(0, foot - 24, 0, foot);
    petal.addColorStop(0, GOLD_LIGHT);
    petal.addColorStop(1, GOLD_DARK);
    brush.fillStyle = petal;
    brush.beginPath();
    brush.moveTo(x + turn * 5, foot);
    brush.quadraticCurveTo(x + turn * 14 - 8, foot - 10, x + turn * 11, foot - 24 + Math.abs(turn) * 4);
    brush.quadraticCurveTo(x + turn * 14 + 8, foot - 10, x + turn * 5, foot);
    brush.fill();
    brush.stroke();
  }
}

const CANDLE = { x: 84, high: 96 };

/** The flame of a candle that stands at somebody's side, from where he stands. */
export const FLAME = { x: CANDLE.x, y: CANDLE.high + 4 };

export function shrineScenery(): Scenery {
  const wall = (brush: Brush) => {
    wash(brush, -EDGE, 0, WIDTH, FLOOR, ['#2A0E18', '#5A1E1E', '#7A3022', '#4A1A1A']);
    // Prayers on the wall, one stroke for each candle that was ever lit.
    brush.strokeStyle = fade('#F0B070', 0.12);
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    for (let i = 0; i < 44; i++) {
      curl(brush, -EDGE + 20 + (i % 22) * 77, 150 + Math.floor(i / 22) * 300 + (i % 2) * 34, 15, 1.5, i, i % 2 === 0);
      brush.stroke();
    }
    for (const { x, y } of NICHES) niche(brush, x, y);
  };
  const gallery = (brush: Brush) => {
    wash(brush, -EDGE, GALLERY - 34, WIDTH, 34, ['#8A4A2A', '#5A2A1A']);
    painted(brush, GALLERY, 74, '#7A2A1E');
    wash(brush, -EDGE, GALLERY + 75, WIDTH, 24, ['rgba(20,4,2,0.6)', 'rgba(20,4,2,0)']);
  };
  const hall = (brush: Brush) => {
    floor(brush, FLOOR, '#8A4A2A', '#2E100C', 0.9);
    carpet(brush, FLOOR + 8, HEIGHT - 12, 200, 300, '#8A2018');
  };
  return {
    key: SCENE,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(SCENE, 'wall', wall, { depth: 0.8 }, 0, FLOOR),
      wide(SCENE, 'hall', hall, {}, FLOOR - 2, HEIGHT - FLOOR + 2),
      wide(SCENE, 'gallery', gallery, {}, GALLERY - 36, 140),
      wide(SCENE, 'beam', (brush) => painted(brush, -8, 48, '#27606A'), {}, 0, 46),
      ...[-630, -205, 205, 630].map((x, i) =>
        sheet(SCENE, `pillar${i}`, [x - 40, 36, 80, FLOOR + 30 - 36], (brush) => pillar(brush, x, 40, FLOOR + 22, '#8A241A', 16)),
      ),
      wide(
        SCENE,
        'candles',
        (brush) => {
          for (const { x, y } of NICHES) candle(brush, x + CANDLE.x, y + 4, CANDLE.high);
        },
        {},
        150,
        480,
      ),
      ...curtains(SCENE, '#8A2A20', 1.95),
      paper(SCENE),
    ],
    places: {},
  };
}
