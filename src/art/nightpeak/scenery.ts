/*
 * Builds two night sceneries that share one palette: a mountain with stairs and an altar behind a
 * street, and a lantern-hung stage before a crowd. Both exported functions take a base scenery
 * from outdoors, wrap their own painters as layers with wide, and splice these in through
 * withLayers, where the position decides what covers what. The painters of the mountain and the
 * garlands also return the lights they placed, so those lists have to be passed on. PEAK ties
 * stairs, altar and road to the same x.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { lantern } from '../scenery/building';
import { cloud, ridge } from '../scenery/nature';
import { type Air, outdoors } from '../scenery/outdoors';
import { HEIGHT, type Light, type Scenery, type SceneryLayer, wide } from '../scenery/stage';
import { pair, place, solid, type Thing, upright } from '../scenery/things';

/** Where the night peak is fought: the mountain of lamps with its altar, and the stage in the street at its foot. */

const withLayers = (scenery: Scenery, before: string, ...layers: SceneryLayer[]): Scenery => {
  // The result is a new scenery with a new layers array; the one passed in stays as it was. The
  // name must be present, because findIndex otherwise gives -1 and both slices would then cut just
  // ahead of the last layer.
  const at = scenery.layers.findIndex(({ name }) => name === before);
  return { ...scenery, layers: [...scenery.layers.slice(0, at), ...layers, ...scenery.layers.slice(at)] };
};

/** Night itself is the curtain: blue above, red over the roofs. */
const EVENING: Air = {
  sky: ['#B4C8AA'],
  heaven: ['#0C0A2E', '#3A1A4A', '#8E3050', '#D8604A'],
  far: ['#8FB0B0', '#C8B8B8', '#F0D4BE'],
  near: ['#5A6A80', '#8E7E8C', '#D8B4A8'],
  ground: ['#D8A8A0', '#A87880', '#6A4860'],
  streak: '#6A4058',
  night: true,
};

// The mountain

const PEAK = { x: -196, top: 176, foot: 470 } as const;
const STEPS = 17;

/** Stairs up the mountain, narrower with each step, a lamp at both ends of every third one. */
function stairs(brush: Brush): Light[] {
  // The helper at maps a share of the climb to a height, a half width and a sideways bend. Share 0
  // gives y 470 and half 74, share 1 gives y 176 and half 24, both with bend 0, so the stairs
  // start and end on PEAK.x. The exponent makes equal shares rise less and less: share 0.5 is
  // already at about y 291, past the middle height of 323.
  const lights: Light[] = [];
  const { x, top, foot } = PEAK;
  const at = (share: number) => {
    const rise = 1 - (1 - share) ** 1.35;
    return { y: foot - (foot - top) * rise, half: 74 - 50 * share, bend: Math.sin(share * 3.6) * 20 * (1 - share) };
  };
  for (let i = 0; i < STEPS; i++) {
    const [low, high] = [at(i / STEPS), at((i + 1) / STEPS)];
    solid(
      brush,
      upright(brush, high.y, low.y, '#F4E4BC', mix('#C8AE84', '#8A6A50', i % 2 ? 0.25 : 0.05)),
      () => {
        brush.moveTo(x + low.bend - low.half, low.y);
        brush.lineTo(x + high.bend - high.half, high.y);
        brush.lineTo(x + high.bend + high.half, high.y);
        brush.lineTo(x + low.bend + low.half, low.y);
        brush.closePath();
      },
      1.1,
    );
  }
  // Goes through 15, 12, 9, 6, 3 and 0, from the top down, so nearer and larger lamps are painted
  // over those behind. Size follows the width of the step: 57 at step 0, about 35 at step 15.
  for (let i = STEPS - 2; i >= 0; i -= 3) {
    const { y, half, bend } = at(i / STEPS);
    const size = 20 + half * 0.5;
    lights.push(
      ...place(brush, `peaklamps${i}`, [
        ['standlamp', x + bend - half - size * 0.2, y + 3, size],
        ['standlamp', x + bend + half + size * 0.2, y + 3, size],
      ]),
    );
  }
  return lights;
}

/** The lamp that the winners keep burning. */
function altar(brush: Brush): Light[] {
  const { x, top } = PEAK;
  const halo = brush.createRadialGradient(x, top - 54, 0, x, top - 54, 210);
  halo.addColorStop(0, fade('#FFD98A', 0.75));
  halo.addColorStop(0.4, fade('#FFB050', 0.26));
  halo.addColorStop(1, fade('#FF9A3A', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - 210, top - 264, 420, 420);
  const lights = place(brush, 'peakaltar', [
    ['wall', x, top + 16, 132, '#B8503A'],
    ['archway', x, top + 6, 112, 'gold'],
  ]);
  return [...lights, { x, y: top - 30, w: 19, h: 17, round: true }];
}

/** The way to the stairs, warm from the lamps beside it. */
function road(brush: Brush): void {
  const { x } = PEAK;
  const edge = (half: number, low: number) => {
    brush.beginPath();
    brush.moveTo(x - half, 452);
    brush.bezierCurveTo(x - half - 20, 540, x - low, 620, x - low - 60, HEIGHT);
    brush.lineTo(x + low + 60, HEIGHT);
    brush.bezierCurveTo(x + low, 620, x + half + 20, 540, x + half, 452);
    brush.closePath();
  };
  for (const [half, low, strength] of [
    [92, 210, 0.16],
    [76, 180, 0.3],
  ] as const) {
    const light = brush.createLinearGradient(0, 452, 0, HEIGHT);
    light.addColorStop(0, fade('#FFDCA0', strength * 1.3));
    light.addColorStop(1, fade('#C89A70', strength * 0.5));
    brush.fillStyle = light;
    edge(half, low);
    brush.fill();
  }
  brush.strokeStyle = fade('#2A1A2A', 0.28);
  brush.lineWidth = 1.6;
  const roll = dice('nightpeakroad');
  for (let i = 0; i < 46; i++) {
    // Squaring far crowds the ellipses toward the top of the road, and the same value sets their
    // spread and size to suit the depth. For 0.5 that is y 524.5, a half width of 107.5 and radii
    // of 15 and 4.
    const far = roll();
    const [y, half] = [462 + far * far * 250, 70 + far * far * 150];
    brush.beginPath();
    brush.ellipse(x + (roll() - 0.5) * 1.8 * half, y, 7 + far * 16, 2 + far * 4, 0, 0, Math.PI * 2);
    brush.stroke();
  }
  // These offsets count from PEAK.x, while the lampposts in peakScenery have fixed x values. The
  // pools come out at -236, -92 and -444, which is 26, 26 and 40 to the right of the posts at the
  // same y, so whoever moves a post or the peak must adjust them.
  for (const [dx, y, reach] of [
    [-40, 566, 150],
    [104, 566, 150],
    [-248, 604, 160],
  ] as const) {
    brush.save();
    brush.translate(x + dx, y);
    brush.scale(1, 0.3);
    const pool = brush.createRadialGradient(0, 0, 0, 0, 0, reach);
    pool.addColorStop(0, fade('#FFC870', 0.5));
    pool.addColorStop(1, fade('#FFA040', 0));
    brush.fillStyle = pool;
    brush.fillRect(-reach, -reach, reach * 2, reach * 2);
    brush.restore();
  }
}

export function peakScenery(): Scenery {
  const scene = 'nightpeak';
  const street = outdoors(scene, {
    air: EVENING,
    horizon: 452,
    hills: 1.3,
    side: -1,
    things: [
      ['inn', -548, 520, 128, 'red'],
      ['tent', -352, 536, 84, '#B8402C'],
      ['tent', -20, 536, 84, '#3E7FA8'],
      ['inn', 106, 522, 126, 'plum'],
      ...pair('inn', 720, 524, 140),
      ['house', 330, 520, 130, 'teal'],
      ['inn', 540, 526, 130, 'red'],
      ['lamppost', -262, 566, 96],
      ['lamppost', -118, 566, 96],
      ['lamppost', -484, 604, 104],
    ],
    lanterns: true,
    places: {
      灯坛: { x: PEAK.x, y: 158, width: 140, height: 130 },
      群英壁: { x: -548, y: -168, width: 190, height: 156 },
      兑换商城: { x: 86, y: -168, width: 190, height: 156 },
    },
  });
  const colours = ['#3A7A86', '#6A9A8C', '#B8C49C'] as const;
  const mountain = wide(
    scene,
    'peak',
    (brush): Light[] => {
      const { x, top } = PEAK;
      // The mountain's foot fades out. It lies so low that the street hides that.
      const root = 640;
      const high = root - top;
      ridge(brush, {
        seed: 'nightpeakside',
        peaks: [
          [x - 330, high * 0.66, 220],
          [x + 320, high * 0.6, 220],
        ],
        foot: root,
        colours,
        near: true,
      });
      ridge(brush, {
        seed: 'nightpeak',
        peaks: [
          [x - 96, high * 0.86, 300],
          [x + 100, high * 0.82, 300],
          [x, high * 0.98, 260],
        ],
        foot: root,
        colours: ['#6FA8AC', '#9CC0AC', '#DCDCB4'],
        near: true,
      });
      // Both calls paint as well as return lights, so their order counts: the stairs lie over the
      // altar, and the mist below lies over both.
      const lights = [...altar(brush), ...stairs(brush)];
      const roll = dice('nightpeakmist');
      for (const [dx, y, size] of [
        [-190, 330, 130],
        [176, 300, 120],
        [-130, 420, 150],
        [150, 426, 160],
      ] as const)
        cloud(brush, `nightpeak${dx}`, x + dx, y + roll() * 8, size, { opacity: 0.92 });
      return lights;
    },
    { night: true },
    0,
    500,
  );
  // The inner call puts the mountain before the ground, so the street hides its foot; the outer
  // one then slips the road in just before the light layer.
  return withLayers(withLayers(street, 'ground', mountain), 'light', wide(scene, 'road', road, {}, 440, 280));
}

// The street

/** Lanterns on a rope from house to house. */
function garland(brush: Brush, left: number, right: number, y: number, sag: number, count: number, size: number): Light[] {
  const middle = (left + right) / 2;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(left, y);
  // A control point 2 * sag down brings the middle of the curve exactly sag below y, and the whole
  // curve then follows sag * 4 * share * (1 - share), the formula used for the lanterns. That
  // keeps them on the rope: with left -860, right -250, sag 46 and six lanterns, the first hangs
  // at x about -809 and 14 below y.
  brush.quadraticCurveTo(middle, y + sag * 2, right, y);
  brush.stroke();
  return Array.from({ length: count }, (_, i) => {
    const share = (i + 0.5) / count;
    const x = left + (right - left) * share;
    const down = sag * 4 * share * (1 - share);
    return lantern(brush, x, y + down, size * (0.9 + 0.2 * (i % 2)));
  });
}

/** The street's planks, and on them the golden ring in which the two meet. */
function boards(brush: Brush): void {
  const [top, foot] = [498, 740];
  const wood = brush.createLinearGradient(0, top, 0, foot);
  for (const [i, colour] of ['#C87A6A', '#8A4456', '#3E1A38'].entries()) wood.addColorStop(i / 2, colour);
  brush.fillStyle = wood;
  brush.fillRect(-840, top, 1680, foot - top);
  brush.strokeStyle = fade('#2A0A20', 0.5);
  brush.lineWidth = 1.6;
  brush.beginPath();
  for (let i = -16; i <= 16; i++) {
    brush.moveTo(i * 56, top);
    brush.lineTo(i * 96, foot);
  }
  brush.stroke();
  // The dark ring has the same radius as the first gold one, but is painted earlier and 4 wider,
  // which leaves a rim of 2 on both sides of the gold.
  for (const [rx, thick, colour] of [
    [612, 9, fade(INK, 0.6)],
    [612, 5, '#F2C45A'],
    [586, 2, '#E0AA3E'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = thick;
    brush.beginPath();
    brush.ellipse(0, 606, rx, rx * 0.15, 0, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.strokeStyle = fade('#F2C45A', 0.6);
  brush.lineWidth = 2.4;
  for (let i = 0; i < 28; i++) {
    const turn = (i / 28) * Math.PI * 2;
    brush.save();
    brush.translate(Math.cos(turn) * 552, 606 + Math.sin(turn) * 78);
    brush.scale(1, 0.4);
    curl(brush, 0, 0, 15, 1.6, turn);
    brush.stroke();
    brush.restore();
  }
}

/** Light that falls from the lamps onto the boards. */
function pools(brush: Brush): void {
  // The great lantern over the middle throws a cone.
  const cone = brush.createLinearGradient(0, 190, 0, 640);
  cone.addColorStop(0, fade('#FFC070', 0.5));
  cone.addColorStop(1, fade('#FFB060', 0.03));
  brush.fillStyle = cone;
  brush.beginPath();
  brush.moveTo(-46, 190);
  brush.lineTo(46, 190);
  brush.lineTo(470, 640);
  brush.lineTo(-470, 640);
  brush.closePath();
  brush.fill();
  brush.save();
  // Same centre height as the ring in boards. The light reaches 620 sideways and about 105 up and
  // down, just past the ring's 612 and 92, so the two should be changed together.
  brush.translate(0, 606);
  brush.scale(1, 0.17);
  const light = brush.createRadialGradient(0, 0, 10, 0, 0, 620);
  light.addColorStop(0, fade('#FFE2A0', 0.7));
  light.addColorStop(0.6, fade('#FFB060', 0.34));
  light.addColorStop(1, fade('#FFA040', 0));
  brush.fillStyle = light;
  brush.fillRect(-620, -620, 1240, 1240);
  brush.restore();
}

export function lampStageScenery(): Scenery {
  const scene = 'lampstage';
  // People stand 62 apart around x 0, shifted by 0, 9 or 18 and alternately 5 lower, so that the
  // row looks uneven: index 12 is at 0, 506 and index 13 at 71, 511.
  const crowd = Array.from({ length: 25 }, (_, i): Thing => ['person', (i - 12) * 62 + (i % 3) * 9, 506 + (i % 2) * 5, 62]);
  const street = outdoors(scene, {
    air: EVENING,
    horizon: 440,
    hills: 0.9,
    back: [
      ['inn', -560, 486, 170, 'red'],
      ['house', -330, 476, 150, 'teal'],
      ['inn', -130, 474, 110, 'blue'],
      ['inn', 130, 474, 110, 'plum'],
      ['house', 330, 476, 150, 'green'],
      ['inn', 560, 486, 170, 'red'],
      ...pair('inn', 760, 490, 160),
    ],
    things: crowd,
    lanterns: true,
  });
  const floor = wide(scene, 'boards', (brush) => boards(brush), { night: true, depth: 1 }, 490, 240);
  const light = wide(scene, 'pools', pools, {}, 180, 540);
  const ropes = wide(
    scene,
    'garlands',
    (brush): Light[] => [
      ...garland(brush, -860, -250, 96, 46, 6, 25),
      ...garland(brush, -250, 250, 96, 34, 5, 21),
      ...garland(brush, 250, 860, 96, 46, 6, 25),
    ],
    { night: true, depth: 1.1 },
    0,
    380,
  );
  // The order matters: the light has to come after the boards it falls on, and the ropes hang in
  // front of both.
  return withLayers(street, 'front', floor, light, ropes);
}
