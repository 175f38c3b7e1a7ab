/*
 * Builds a dark plain out of the general outdoor scenery by sorting its layers anew.
 * `plainScenery` asks `outdoors` for the land, leaves out some layers by name, puts the eyes and
 * the far mist right after the layer called 'back', and adds steps, lamps, near mist and reeds
 * after the rest of the land. The painters measure x from the middle of the screen and y from the
 * top, and each gets a strip, given as top and height, that has to suit what it draws.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { reeds } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, type SceneryLayer, WIDTH, wide } from '../scenery/stage';
import { pair, solid, upright } from '../scenery/things';

/** The plain on which no flame stays alive: lamps that have sighed and gone out, eyes, and the rings of steps. */

const SCENE = 'darkplain';
const EDGE = WIDTH / 2;
/** Where the player's guard stands. */
const GROUND = 500;

/** Where somebody has stepped, and how far the sound of the step has spread by now. */
const STEPS = [
  [-330, 600, 150],
  [-196, GROUND, 210],
  [40, 430, 96],
  [300, 560, 170],
  [470, 452, 120],
] as const;

/** People can't be seen here, only the sound of their steps: rings that spread. */
function rings(brush: Brush): void {
  // A reach of 150 gives radii of 37.5, 75, 112.5 and 150, while the opacity falls from 0.49 to
  // 0.1 and the line from 2.9 to 1.4. The numbers are made for four rings: a fifth would bring the
  // opacity below zero.
  for (const [x, y, reach] of STEPS) {
    for (let ring = 1; ring <= 4; ring++) {
      const radius = (reach * ring) / 4;
      brush.strokeStyle = fade('#9FC4D4', 0.62 - ring * 0.13);
      brush.lineWidth = 3.4 - ring * 0.5;
      brush.beginPath();
      brush.ellipse(x, y, radius, radius * 0.24, 0, 0, Math.PI * 2);
      brush.stroke();
    }
  }
}

/** A lamp that has just gone out: its last breath rises. */
function deadLamp(brush: Brush, x: number, y: number, size: number, side: number): void {
  // `y` is the foot of the post and `size` its height; the other measures are shares of that.
  // `side` is 1 for an arm to the right and -1 for one to the left.
  const post = upright(brush, y - size, y, '#5E5876', '#2A2742');
  solid(brush, post, () => brush.rect(x - size * 0.045, y - size, size * 0.09, size), 1.4);
  solid(brush, post, () => brush.rect(side > 0 ? x : x - size * 0.34, y - size * 0.96, size * 0.34, size * 0.055), 1.2);
  // The middle of the lantern, near the end of the arm. For the lamp at -566 with size 170 and
  // side 1 it is x -516.7, y 386.8. Folds, caps and smoke all hang on this point.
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
  // The sign of `sway` bends the second wisp the other way. Both start above the lantern and end
  // at the same point, so they cross as they rise.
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
  // From here on the origin is the foot of the post. Turning after the move tilts the sign about
  // its foot, some five degrees to the left.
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
  // The bar needs a new path, or its red stroke would also go over the lantern drawn just before.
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
    // Spreads the pairs over 1300 around the middle. Five pairs stand at -520, -260, 0, 260 and
    // 520 before the roll moves each by up to 45, so they don't look lined up.
    const x = (i - (count - 1) / 2) * (1300 / count) + (roll() - 0.5) * 90;
    const [y, size] = [364 + roll() * 66, 2.6 + roll() * 1.6];
    for (const side of [-1, 1]) {
      // Each eye sits two sizes from the middle and its glow reaches four further, six in all. The
      // filled box of eight to each side therefore never cuts the glow.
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

/**
 * One bank of mist out of nine overlapping puffs. `way` is the sideways drift, so a negative
 * number sends it to the left, and the name also seeds the dice, which gives each bank its own
 * shape.
 */
const mist = (name: string, top: number, shade: string, seconds: number, way: number): SceneryLayer =>
  wide(
    SCENE,
    name,
    (brush) => {
      const roll = dice(`${SCENE}${name}`);
      for (let i = 0; i < 9; i++) {
        const [x, y, half] = [(i - 4) * 210 + (roll() - 0.5) * 120, top + 36 + roll() * 30, 190 + roll() * 120];
        // The gradient is made around the origin because the brush is moved and flattened
        // afterwards. A puff with a half width of 200 ends up only 30 high on each side.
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

/**
 * Keeps the other fields of the land's scenery and replaces only its layers.
 */
export function plainScenery(): Scenery {
  const land = outdoors(SCENE, {
    air: {
      sky: ['#B4C8AA', '#E2D9A2', '#F3DA9C'],
      heaven: ['#04070F', '#0A121E', '#12202E', '#1C3040'],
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
  // This plain is dark: the floating lanterns are left out.
  const own = land.layers.filter(({ name }) => !/^lanterns/.test(name));
  // The arrangement below hangs on this name. Without a layer called 'back' the index would be -1,
  // `own[at]` would be undefined and both slices would cut at the wrong place.
  const at = own.findIndex(({ name }) => name === 'back');
  // The strip from 390 to 670 holds the whole of each ring: the highest point is about 430 - 96 *
  // 0.24 = 407, the lowest 600 + 36 = 636. New steps have to stay within it.
  const steps = wide(SCENE, 'steps', rings, {}, 390, 280);
  const lamps = wide(
    SCENE,
    'lamps',
    (brush) => {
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
      // The tall clumps stand near the edges and the lower ones further in, which frames the view
      // and leaves the middle open. Each is centred on its x, and x is part of its seed, so the
      // clumps differ.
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
  // Two groups of five and six pairs. They drift in opposite directions over 17 and 23 seconds, so
  // the eyes shift against each other.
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
  // Order matters here. The disc is dropped only from the layers between the first and 'back'; the
  // eyes and the far mist come next, so the land's remaining layers can cover them, and the steps
  // and lamps lie under the near mist and the reeds.
  return {
    ...land,
    layers: [
      own[0],
      ...own.slice(1, at).filter(({ name }) => name !== 'disc'),
      own[at],
      ...watchers,
      mist('farmist', 372, '#C8CCF0', 50, 40),
      ...own.slice(at + 1),
      steps,
      lamps,
      mist('nearmist', 520, '#9AA0D8', 38, -50),
      front,
    ],
  };
}
