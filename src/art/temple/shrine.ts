/*
 * Builds the layers of a night scene: the back wall with its light, two floors, pillars, a beam
 * and six candles. The tables of candles and floors are shared: `wall` sets a light at each flame,
 * `candle` paints the wax at the same places, and `galleries` lays the floors under them. The
 * flames themselves are not painted here; the exported height tells where their feet belong.
 * `shrineScenery` puts the painters together, and they work in scene coordinates with x 0 in the
 * middle.
 */
import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { painted, pillar } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';

/** The shrine at midnight: two galleries, and in them six candles as tall as trees, which are the only light. */

const SCENE = 'shrine6';
const EDGE = WIDTH / 2;
/** Wax of the hardest candle, of those beside it, and of the three below. */
const WAX = ['#C8301E', '#D8882E', '#5F8C9A'] as const;
/** Where the candles stand, the first in the middle above. */
const CANDLES = [
  { x: 0, y: 276, wax: WAX[0] },
  { x: -385, y: 276, wax: WAX[1] },
  { x: 385, y: 276, wax: WAX[1] },
  { x: -420, y: 616, wax: WAX[2] },
  { x: 0, y: 616, wax: WAX[2] },
  { x: 420, y: 616, wax: WAX[2] },
] as const;
/**
 * `half` is half the width of the wax, so a candle is 122 wide. `FLAME` follows from `high`, so a
 * taller candle lifts both the flame and its light on the wall.
 */
const CANDLE = { half: 61, high: 190 };
/**
 * Upper edges of the floors. The candles stand 8 lower, at 276 and 616, so that they are on the
 * boards and not on the edge; the two tables must be moved together.
 */
const FLOORS = [268, 608] as const;

/** From the foot of a candle to that of its flame. */
export const FLAME = CANDLE.high + 5;

function candle(brush: Brush, x: number, foot: number, wax: string): void {
  const { half, high } = CANDLE;
  const top = foot - high;
  const pool = brush.createRadialGradient(x, foot - 4, 10, x, foot - 4, 190);
  pool.addColorStop(0, fade('#FFB860', 0.5));
  pool.addColorStop(1, fade('#FFB860', 0));
  brush.save();
  // Flattens the round pool to a fifth of its height while its centre stays put: with foot 276 the
  // centre 272 becomes 272 × 0.2 + 217.6, which is 272 again.
  brush.translate(0, (foot - 4) * 0.8);
  brush.scale(1, 0.2);
  brush.fillStyle = pool;
  brush.fillRect(x - 190, foot - 194, 380, 380);
  brush.restore();
  brush.strokeStyle = INK;
  brush.lineJoin = 'round';
  brush.lineWidth = 2.2;
  const body = () => {
    brush.beginPath();
    brush.moveTo(x - half, foot - 10);
    brush.lineTo(x - half, top + 10);
    brush.bezierCurveTo(x - half * 0.8, top - 12, x - half * 0.4, top + 14, x, top + 4);
    brush.bezierCurveTo(x + half * 0.4, top + 14, x + half * 0.8, top - 14, x + half, top + 8);
    brush.lineTo(x + half, foot - 10);
    brush.closePath();
  };
  // The flame shines through the upper half.
  const glow = brush.createLinearGradient(0, top, 0, foot);
  glow.addColorStop(0, '#FFF0BE');
  glow.addColorStop(0.2, mix(wax, '#FFDC90', 0.62));
  glow.addColorStop(0.6, wax);
  glow.addColorStop(1, mix(wax, '#1E0808', 0.5));
  brush.fillStyle = glow;
  body();
  brush.fill();
  brush.save();
  brush.clip();
  const round = brush.createLinearGradient(x - half, 0, x + half, 0);
  for (const [at, dark] of [
    [0, 0.5],
    [0.3, 0],
    [0.7, 0],
    [1, 0.5],
  ] as const)
    round.addColorStop(at, fade('#2A0808', dark));
  brush.fillStyle = round;
  brush.fillRect(x - half, top - 12, half * 2, high + 12);
  brush.strokeStyle = fade('#FFE8B4', 0.4);
  brush.lineWidth = 2.4;
  for (const [i, [dx, dy]] of [
    [-32, 62],
    [32, 62],
    [-30, 116],
    [30, 116],
  ].entries()) {
    curl(brush, x + dx!, top + dy!, 15, 1.6, i, i % 2 > 0);
    brush.stroke();
  }
  brush.restore();
  brush.strokeStyle = INK;
  brush.lineWidth = 2.2;
  // The path has to be built again, since the curls have changed it and `restore` does not bring a
  // path back. Stroked outside the clip, the outline keeps its full width.
  body();
  brush.stroke();
  // Wax that has run down.
  brush.fillStyle = mix(wax, '#FFE6A8', 0.55);
  brush.lineWidth = 1.6;
  for (const [dx, long, thick] of [
    [-46, 52, 8],
    [-24, 26, 6],
    [38, 66, 8],
  ] as const) {
    brush.beginPath();
    brush.moveTo(x + dx - thick, top + 5);
    brush.lineTo(x + dx - thick * 0.8, top + long);
    // Anticlockwise from left to right passes below the centre, which rounds the drop downwards.
    // The path stays open, so the stroke draws no line across the top.
    brush.arc(x + dx, top + long, thick * 0.9, Math.PI, 0, true);
    brush.lineTo(x + dx + thick, top + 6);
    brush.fill();
    brush.stroke();
  }
  // It stands in a dish.
  const dish = brush.createLinearGradient(0, foot - 14, 0, foot + 8);
  dish.addColorStop(0, GOLD_LIGHT);
  dish.addColorStop(1, GOLD_DARK);
  brush.fillStyle = dish;
  brush.beginPath();
  // The dish begins 13 above the foot and is painted last, so it hides the flat end of the wax at
  // 10 above.
  brush.moveTo(x - half - 16, foot - 13);
  brush.lineTo(x + half + 16, foot - 13);
  brush.quadraticCurveTo(x + half, foot + 8, x + half * 0.5, foot + 8);
  brush.lineTo(x - half * 0.5, foot + 8);
  brush.quadraticCurveTo(x - half, foot + 8, x - half - 16, foot - 13);
  brush.fill();
  brush.stroke();
}

function wall(brush: Brush): void {
  for (const [i, floor] of FLOORS.entries()) {
    // The lower wall begins 20 below the upper floor's edge, at 288; the strip between is covered
    // by `galleries`.
    const top = i ? FLOORS[0] + 20 : 0;
    wash(brush, -EDGE, top, WIDTH, floor - top, ['#0C0408', '#1E080E', '#3E1416']);
  }
  // Prayers on the wall, one stroke for each candle that was ever lit.
  brush.strokeStyle = fade('#F0A060', 0.13);
  brush.lineWidth = 3;
  brush.lineCap = 'round';
  for (let i = 0; i < 44; i++) {
    curl(brush, -EDGE + 20 + (i % 22) * 77, 130 + Math.floor(i / 22) * 340 + (i % 2) * 40, 17, 1.5, i, i % 2 === 0);
    brush.stroke();
  }
  for (const { x, y } of CANDLES) {
    // The inner circle lies 60 above the outer one's centre, so the light is brightest near the
    // flame and spreads further down than up.
    const light = brush.createRadialGradient(x, y - FLAME - 20, 10, x, y - FLAME + 40, 215);
    light.addColorStop(0, fade('#FFA84A', 0.62));
    light.addColorStop(0.4, fade('#E8642A', 0.3));
    light.addColorStop(1, fade('#A8301A', 0));
    brush.save();
    // No light goes through the floor above.
    brush.beginPath();
    // The light of a lower candle would start at 186, above the upper floor; the clip cuts it at
    // 288. It needs the `save` around it, because a further clip can only narrow the last one.
    brush.rect(x - 230, y > HEIGHT / 2 ? FLOORS[0] + 20 : 0, 460, 330);
    brush.clip();
    brush.fillStyle = light;
    brush.fillRect(x - 230, y - 430, 460, 430);
    brush.restore();
  }
}

function galleries(brush: Brush): void {
  const [upper, lower] = FLOORS;
  wash(brush, -EDGE, upper, WIDTH, 32, ['#7A3A22', '#4A1E14']);
  wash(brush, -EDGE, upper + 32, WIDTH, 18, ['#8A2A1C', '#3A100C']);
  wash(brush, -EDGE, upper + 50, WIDTH, 44, ['rgba(8,2,4,0.75)', 'rgba(8,2,4,0)']);
  wash(brush, -EDGE, lower, WIDTH, HEIGHT - lower, ['#7A3A22', '#32100C', '#16060A']);
  brush.strokeStyle = fade('#E0AA3E', 0.75);
  brush.lineWidth = 2;
  brush.beginPath();
  for (const y of [upper + 34, upper + 48]) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
  }
  brush.stroke();
  brush.strokeStyle = fade('#1E0606', 0.45);
  brush.lineWidth = 1.6;
  brush.beginPath();
  for (let i = -14; i <= 14; i++) {
    // The boards are 62 apart at the back and 96 at the front, which gives the floor its depth.
    brush.moveTo(i * 62, lower);
    brush.lineTo(i * 96, HEIGHT);
  }
  brush.stroke();
}

export function shrineScenery(): Scenery {
  return {
    key: SCENE,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(SCENE, 'wall', wall, { depth: 0.8 }, 0, FLOORS[1]),
      wide(SCENE, 'galleries', galleries, {}, FLOORS[0] - 2, HEIGHT - FLOORS[0] + 2),
      ...[-640, -200, 200, 640].map((x, i) =>
        sheet(SCENE, `pillar${i}`, [x - 40, 0, 80, HEIGHT], (brush) => pillar(brush, x, 0, FLOORS[1] + 34, '#6E1A14', 15)),
      ),
      wide(SCENE, 'beam', (brush) => painted(brush, -30, 48, '#4A1818'), {}, 0, 24),
      wide(
        SCENE,
        'candles',
        (brush) => {
          for (const { x, y, wax } of CANDLES) candle(brush, x, y, wax);
        },
        {},
        60,
        580,
      ),
      paper(SCENE, true),
    ],
    places: {},
  };
}
