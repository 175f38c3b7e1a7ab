import type { Brush } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { reeds } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, type SceneryLayer, sheet, WIDTH, wide } from '../scenery/stage';
import { pair, solid, upright } from '../scenery/things';

/** The plain on which no flame stays alive: a moon as large as a village, lamps that have sighed and gone out, and eyes. */

const SCENE = 'darkplain';
const EDGE = WIDTH / 2;
const MOON = { x: -196, y: 232, r: 152 };
/** Where the player's guard stands in the moonlight. */
const GROUND = 500;

function moon(brush: Brush): void {
  const { x, y, r } = MOON;
  const halo = brush.createRadialGradient(x, y, r * 0.8, x, y, r * 3.1);
  halo.addColorStop(0, fade('#E8E4F4', 0.5));
  halo.addColorStop(0.3, fade('#A8ACE0', 0.2));
  halo.addColorStop(1, fade('#8A8ED0', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - r * 3.1, y - r * 3.1, r * 6.2, r * 6.2);
  const body = brush.createRadialGradient(x - 40, y - 46, 10, x, y, r);
  body.addColorStop(0, '#FFF9E4');
  body.addColorStop(0.7, '#E6E0D8');
  body.addColorStop(1, '#B4B0CC');
  brush.fillStyle = body;
  brush.beginPath();
  brush.arc(x, y, r, 0, Math.PI * 2);
  brush.fill();
  brush.save();
  brush.clip();
  brush.strokeStyle = fade('#8E8AB0', 0.4);
  brush.lineWidth = 3;
  for (const [dx, dy, size, start] of [
    [-58, -30, 34, 0.3],
    [44, -64, 24, 2.2],
    [62, 30, 40, 3.6],
    [-20, 62, 28, 5.1],
    [-96, 48, 20, 1.2],
  ] as const) {
    curl(brush, x + dx, y + dy, size, 1.6, start);
    brush.stroke();
  }
  brush.restore();
}

/** A lamp that has just gone out: its last breath rises. */
function deadLamp(brush: Brush, x: number, y: number, size: number, side: number): void {
  const post = upright(brush, y - size, y, '#5E5876', '#2A2742');
  solid(brush, post, () => brush.rect(x - size * 0.045, y - size, size * 0.09, size), 1.4);
  solid(brush, post, () => brush.rect(side > 0 ? x : x - size * 0.34, y - size * 0.96, size * 0.34, size * 0.055), 1.2);
  const [lx, ly] = [x + side * size * 0.29, y - size * 0.76];
  solid(brush, upright(brush, ly - size * 0.12, ly + size * 0.12, '#8A86A4', '#4A4668'), () =>
    brush.ellipse(lx, ly, size * 0.12, size * 0.115, 0, 0, Math.PI * 2),
  );
  brush.strokeStyle = fade('#24203C', 0.6);
  brush.lineWidth = 1.2;
  brush.beginPath();
  for (const half of [0.045, 0.085]) brush.ellipse(lx, ly, size * half, size * 0.115, 0, 0, Math.PI * 2);
  brush.stroke();
  for (const end of [-1, 1])
    solid(
      brush,
      '#6A4A4E',
      () => brush.rect(lx - size * 0.05, ly + end * size * 0.115 - size * 0.018, size * 0.1, size * 0.036),
      1,
    );
  brush.lineCap = 'round';
  for (const [sway, alpha] of [
    [1, 0.5],
    [-0.7, 0.26],
  ] as const) {
    brush.strokeStyle = fade('#E4E2F6', alpha);
    brush.lineWidth = size * 0.034;
    brush.beginPath();
    brush.moveTo(lx, ly - size * 0.16);
    brush.bezierCurveTo(
      lx - size * 0.16 * sway,
      ly - size * 0.34,
      lx + size * 0.2 * sway,
      ly - size * 0.46,
      lx + size * 0.02,
      ly - size * 0.74,
    );
    brush.stroke();
  }
}

/** A warning for everybody who carries a light. */
function signpost(brush: Brush, x: number, y: number): void {
  brush.save();
  brush.translate(x, y);
  brush.rotate(-0.09);
  solid(brush, '#4A3A3E', () => brush.rect(-5, -92, 10, 94));
  solid(brush, upright(brush, -96, -58, '#8A7468', '#54444A'), () => {
    brush.moveTo(-58, -96);
    brush.lineTo(44, -96);
    brush.lineTo(64, -77);
    brush.lineTo(44, -58);
    brush.lineTo(-58, -58);
    brush.closePath();
  });
  // No lanterns beyond this point.
  brush.strokeStyle = '#F0DCA8';
  brush.lineWidth = 2.6;
  brush.beginPath();
  brush.ellipse(-6, -76, 13, 11, 0, 0, Math.PI * 2);
  brush.moveTo(-6, -91);
  brush.lineTo(-6, -87);
  brush.moveTo(-6, -65);
  brush.lineTo(-6, -60);
  brush.stroke();
  brush.strokeStyle = '#D8604A';
  brush.lineWidth = 3.6;
  brush.beginPath();
  brush.moveTo(-26, -64);
  brush.lineTo(14, -88);
  brush.stroke();
  brush.restore();
}

/** Pairs of eyes that have heard the player. */
function eyes(brush: Brush, seed: string, count: number): void {
  const roll = dice(seed);
  for (let i = 0; i < count; i++) {
    const x = (i - (count - 1) / 2) * (1300 / count) + (roll() - 0.5) * 90;
    const [y, size] = [364 + roll() * 66, 2.6 + roll() * 1.6];
    for (const side of [-1, 1]) {
      const glow = brush.createRadialGradient(x + side * size * 2, y, 0, x + side * size * 2, y, size * 4);
      glow.addColorStop(0, fade('#FFE89A', 0.6));
      glow.addColorStop(1, fade('#FFD060', 0));
      brush.fillStyle = glow;
      brush.fillRect(x - size * 8, y - size * 5, size * 16, size * 10);
      brush.fillStyle = '#FFF4C0';
      brush.beginPath();
      brush.ellipse(x + side * size * 2, y, size, size * 0.5, side * 0.3, 0, Math.PI * 2);
      brush.fill();
    }
  }
}

const mist = (name: string, top: number, shade: string, seconds: number, way: number): SceneryLayer =>
  wide(
    SCENE,
    name,
    (brush) => {
      const roll = dice(`${SCENE}${name}`);
      for (let i = 0; i < 9; i++) {
        const [x, y, half] = [(i - 4) * 210 + (roll() - 0.5) * 120, top + 36 + roll() * 30, 190 + roll() * 120];
        const fill = brush.createRadialGradient(0, 0, 0, 0, 0, half);
        fill.addColorStop(0, fade(shade, 0.3));
        fill.addColorStop(1, fade(shade, 0));
        brush.save();
        brush.translate(x, y);
        brush.scale(1, 0.15);
        brush.fillStyle = fill;
        brush.fillRect(-half, -half, half * 2, half * 2);
        brush.restore();
      }
    },
    { drift: { x: way, y: 0, seconds } },
    top,
    110,
  );

export function plainScenery(): Scenery {
  const land = outdoors(SCENE, {
    air: {
      sky: ['#B4C8AA', '#E2D9A2', '#F3DA9C'],
      heaven: ['#0B0F28', '#1E2452', '#4A4F8C', '#7C7CB0'],
      far: ['#7E94A8', '#A4B0B8', '#C8C8C4'],
      near: ['#27566A', '#4A7480', '#98A8A4'],
      ground: ['#8E9C94', '#6E8078', '#4A5C5C'],
      streak: '#3A4A58',
      night: true,
      deep: '#2F6C86',
    },
    horizon: 352,
    hills: 0.9,
    side: 1,
    back: [
      ['tent', -470, 372, 74, '#5A5C80'],
      ['tent', 128, 368, 66, '#6A4A5C'],
      ['wreck', -372, 380, 82, '#A8A0B0'],
      ['wreck', 14, 376, 76, '#A09AB0'],
      ...pair('tent', 600, 378, 90, '#54507A'),
    ],
    things: [...pair('rock', 640, 486, 120, '#5A6A84'), ['flag', 300, 474, 124, '#4A4880'], ['wreck', 92, 470, 116, '#9C98B4']],
  });
  // Nothing floats over this plain but the moon.
  const own = land.layers.filter(({ name }) => !/^lanterns/.test(name));
  const at = own.findIndex(({ name }) => name === 'back');
  const bright = sheet(SCENE, 'greatmoon', [MOON.x - 480, -40, 960, 700], moon, { depth: 0.02 });
  const lamps = wide(
    SCENE,
    'lamps',
    (brush) => {
      const pool = brush.createRadialGradient(0, 0, 0, 0, 0, 300);
      pool.addColorStop(0, fade('#E8E6FF', 0.5));
      pool.addColorStop(0.6, fade('#B8B8F0', 0.2));
      pool.addColorStop(1, fade('#B8B8F0', 0));
      brush.save();
      brush.translate(MOON.x, GROUND);
      brush.scale(1, 0.22);
      brush.fillStyle = pool;
      brush.fillRect(-300, -300, 600, 600);
      brush.restore();
      signpost(brush, -392, 468);
      deadLamp(brush, -566, 516, 170, 1);
      deadLamp(brush, 66, 516, 150, -1);
      deadLamp(brush, 640, 520, 168, -1);
    },
    {},
    270,
    300,
  );
  const front = wide(
    SCENE,
    'reeds',
    (brush) => {
      for (const [x, size] of [
        [-EDGE + 120, 120],
        [-560, 84],
        [560, 84],
        [EDGE - 120, 120],
      ] as const)
        reeds(brush, `${SCENE}${x}`, x - size, 724, size * 2, size, '#1C2440');
      brush.fillStyle = upright(brush, 600, 720, fade(mix('#10142E', INK, 0.2), 0), fade('#0A0D20', 0.75));
      brush.fillRect(-EDGE, 600, WIDTH, 120);
    },
    {},
    560,
    160,
  );
  const watchers = [0, 1].map((part) =>
    wide(
      SCENE,
      `eyes${part}`,
      (brush) => eyes(brush, `${SCENE}eyes${part}`, 5 + part),
      {
        drift: { x: part ? -14 : 18, y: 2, seconds: 17 + part * 6 },
      },
      340,
      110,
    ),
  );
  return {
    ...land,
    layers: [
      own[0]!,
      bright,
      ...own.slice(1, at).filter(({ name }) => name !== 'disc'),
      own[at]!,
      ...watchers,
      mist('farmist', 372, '#C8CCF0', 50, 40),
      ...own.slice(at + 1),
      lamps,
      mist('nearmist', 520, '#9AA0D8', 38, -50),
      front,
    ],
  };
}
