/*
 * Builds a mountain scene at sunrise and the pictures that belong on it: the summit with its unlit
 * lamps, one burning lamp, and a goat in two parts. The curve in `trail` ties the summit together:
 * `path` strokes it and `PEAK_LAMPS` sets the lamps beside it, so a change to the curve moves
 * both. Lit and unlit lamps share `paperLamp` and differ in colours and size. The pictures are
 * painted from back to front, so the order of the calls decides what covers what.
 */
import type { Brush } from '../../engine/picture';
import { fade, INK } from '../brush';
import { picture } from '../kit/base';
import { rays } from '../scenery/interior';
import { cloud, ridge } from '../scenery/nature';
import { type Air, outdoors } from '../scenery/outdoors';
import { type Scenery, wide } from '../scenery/stage';

const SCENE = 'kingspeak';

const SUNRISE: Air = {
  sky: ['#E8894A', '#F4AC62', '#FBD48E', '#FDE8B8'],
  far: ['#D89A6A', '#EBBE8A', '#FBE2B0'],
  near: ['#4E8A8C', '#94B49C', '#F0D8B4'],
  ground: ['#F6EAD0'],
  streak: '#C89A6A',
  cloud: '#FFF4DA',
  cloudline: '#D09A62',
};
/** The sun stands behind the summit. */
const SUN = { x: 0, y: 236, r: 136 };

/** Above the clouds at sunrise: rays over the whole sky, low ridges far away, and room for the one summit. */
export function kingsPeakScenery(): Scenery {
  const base = outdoors(SCENE, { air: SUNRISE, water: 'clouds', horizon: 560, hills: 0, side: 1 });
  const sun = wide(
    SCENE,
    'sun',
    (brush) => {
      // The rays come first, so that the glow, the disc and at last the far ridges are painted
      // over them.
      rays(brush, SUN.x, SUN.y, 980, '#FFF2C0', 0.62, 26);
      const { x, y, r } = SUN;
      // The glow starts at 0.8 of the radius, inside the disc, so no gap shows at the disc's edge.
      // It ends at 2.2 radii, about 299, and the square filled below just holds that circle.
      const light = brush.createRadialGradient(x, y, r * 0.8, x, y, r * 2.2);
      light.addColorStop(0, fade('#FFE9A8', 0.8));
      light.addColorStop(1, fade('#FFE9A8', 0));
      brush.fillStyle = light;
      brush.fillRect(x - r * 2.2, y - r * 2.2, r * 4.4, r * 4.4);
      const body = brush.createLinearGradient(0, y - r, 0, y + r);
      body.addColorStop(0, '#F47A34');
      body.addColorStop(1, '#FBB45A');
      brush.fillStyle = body;
      brush.beginPath();
      brush.arc(x, y, r, 0, Math.PI * 2);
      brush.fill();
      ridge(brush, {
        seed: 'kingsfar',
        peaks: [
          [-720, 250, 190],
          [-500, 170, 170],
          [500, 180, 170],
          [730, 270, 200],
        ],
        foot: 640,
        colours: ['#C88A6A', '#E6B488', '#FBE0B4'],
        opacity: 0.9,
      });
    },
    { depth: 0.05 },
    0,
    650,
  );
  // The sun goes in directly after the first layer, in front of it and behind the rest.
  // `toSpliced` returns a new array and leaves the one in `base` as it was.
  return { ...base, layers: base.layers.toSpliced(1, 0, sun) };
}

// The summit

export const SUMMIT = { width: 470, height: 560 } as const;
const [TIP, FOOT, MIDDLE] = [104, 520, SUMMIT.width / 2];

/** The path winds from 0 at the top to 1 in the clouds. */
function trail(t: number): { x: number; y: number; half: number } {
  // The sine makes seven half swings, and the power 0.8 crowds the bends toward the top. The sway
  // grows from 6 to 128 and the half width from 2.6 to 9.6, while y runs from 110 to 492, a little
  // above FOOT. `t` must not be negative, since a negative base with this power gives NaN.
  return { x: MIDDLE + (6 + 122 * t) * Math.sin(7 * Math.PI * t ** 0.8), y: TIP + 6 + t * (FOOT - TIP - 34), half: 2.6 + 7 * t };
}

/** The ten lamps, the lowest first: where each stands on the picture, and how large it looks. */
export const PEAK_LAMPS = Array.from({ length: 10 }, (_, i) => {
  // The first lamp has t 0.93, the tenth 0.084. Each stands beside the path on the side away from
  // the middle, so that it marks the outside of a bend. The first is 24.6 from the path's centre
  // with size 1.09, the last 11.9 with size 0.66.
  const t = 0.93 - i * 0.094;
  const { x, y, half } = trail(t);
  const side = x < MIDDLE ? -1 : 1;
  return { x: x + side * (half + 8 + 8 * t), y: y + 2, size: 0.62 + 0.5 * t };
});

/**
 * Strokes the whole trail twice, first wider and dark, then light. With both colours in one pass,
 * the dark start of each piece would cover the light end of the piece before it.
 */
function path(brush: Brush): void {
  const steps = 160;
  for (const [more, colour] of [
    [2.2, fade('#6A2E18', 0.75)],
    [0, '#FFF0C8'],
  ] as const)
    for (let i = 0; i < steps; i++) {
      // A stroke has one width, so the widening path is made of short pieces. Each runs a fifth of
      // a step into the next, which hides the joints.
      const [a, b] = [trail(i / steps), trail((i + 1.2) / steps)];
      brush.strokeStyle = colour;
      brush.lineWidth = (a.half + more) * 2;
      brush.lineCap = 'round';
      brush.beginPath();
      brush.moveTo(a.x, a.y);
      brush.lineTo(b.x, b.y);
      brush.stroke();
    }
}

/**
 * (x, y) is the foot of the post, and the lamp rises 48 times `size` above it. The lines keep
 * their width at any size. The paper body is painted after the post and hides its upper end.
 */
function paperLamp(brush: Brush, x: number, y: number, size: number, light: string, deep: string): void {
  brush.strokeStyle = INK;
  brush.lineWidth = 1.5;
  brush.fillStyle = '#5A3222';
  brush.beginPath();
  brush.rect(x - 1.6 * size, y - 26 * size, 3.2 * size, 26 * size);
  brush.fill();
  brush.stroke();
  const body = brush.createRadialGradient(x, y - 33 * size, 0, x, y - 34 * size, 13 * size);
  body.addColorStop(0, light);
  body.addColorStop(1, deep);
  brush.fillStyle = body;
  brush.beginPath();
  brush.ellipse(x, y - 35 * size, 12 * size, 13 * size, 0, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.fillStyle = '#6A3A22';
  for (const end of [-13, 11]) brush.fillRect(x - 5 * size, y - 35 * size + end * size, 10 * size, 3 * size);
}

/** The one summit with its path and ten lamps that don't burn; its foot is lost in the clouds. */
export const summit = () =>
  picture('kingspeak/summit', SUMMIT.width, SUMMIT.height, (brush) => {
    // The two lesser peaks are painted first, so the summit stands in front of them.
    for (const [seed, peaks, colours] of [
      [
        'kingsback',
        [
          [MIDDLE - 130, 190, 96],
          [MIDDLE + 138, 214, 92],
        ],
        ['#8E6A6A', '#C89A7E', '#FBDDB0'],
      ],
      ['kingssummit', [[MIDDLE, FOOT - TIP, 226]], ['#A84A30', '#D98852', '#FAD9A2']],
    ] as const)
      ridge(brush, { seed, peaks, foot: FOOT, colours, near: true });
    path(brush);
    // From the highest lamp to the lowest, so that nearer, larger ones cover those behind.
    // `reverse` works in place, so it gets a copy; otherwise the exported order would turn round
    // at every painting.
    for (const { x, y, size } of [...PEAK_LAMPS].reverse()) paperLamp(brush, x, y, size, '#D8CCB8', '#8E8478');
    for (const [i, [x, y, width]] of [
      [90, 516, 190],
      [372, 520, 200],
      [232, 546, 260],
    ].entries())
      cloud(brush, `kingsfoot${i}`, x!, y!, width!, { fill: '#FFF4DA', line: '#D09A62' });
  });

export const LAMPLIGHT = { width: 110, height: 110 } as const;
/** A lamp that burns; its foot stands 22 above the picture's lower edge. */
export const burningLamp = () =>
  picture('kingspeak/lamp', LAMPLIGHT.width, LAMPLIGHT.height, (brush) => {
    const [x, y] = [LAMPLIGHT.width / 2, LAMPLIGHT.height - 22];
    // The halo is centred on the paper body, 35 above the foot. With radius 53 it reaches from 0
    // to 106 in height, so the picture's edge doesn't cut it.
    const halo = brush.createRadialGradient(x, y - 35, 4, x, y - 35, 53);
    halo.addColorStop(0, fade('#FFDC7A', 0.95));
    halo.addColorStop(0.45, fade('#FF9A3A', 0.4));
    halo.addColorStop(1, fade('#FF9A3A', 0));
    brush.fillStyle = halo;
    brush.fillRect(0, 0, LAMPLIGHT.width, LAMPLIGHT.height);
    paperLamp(brush, x, y, 1, '#FFF6C0', '#E8502A');
  });

/** The goat on the mountain. Its head is a picture of its own, so that it can chew. */
export const GOAT = { width: 92, height: 78, neck: { x: 24, y: 14 } } as const;
export const goat = () =>
  picture('kingspeak/goat', GOAT.width, GOAT.height, (brush) => {
    brush.strokeStyle = INK;
    brush.lineJoin = brush.lineCap = 'round';
    for (const [x, lean] of [
      [28, -2],
      [36, 2],
      [58, -1],
      [66, 3],
    ] as const)
      for (const [width, colour] of [
        [6.6, INK],
        [3.4, '#EADFCB'],
      ] as const) {
        // A wide dark stroke under a narrower light one leaves an outline of 1.6 on either side.
        // The legs begin at 50, where the wool painted later covers their tops, and their round
        // ends reach 77.3 of the 78 available.
        brush.lineWidth = width;
        brush.strokeStyle = colour;
        brush.beginPath();
        brush.moveTo(x, 50);
        brush.lineTo(x + lean, 74);
        brush.stroke();
      }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    const wool = brush.createLinearGradient(0, 26, 0, 60);
    wool.addColorStop(0, '#FFFDF4');
    wool.addColorStop(1, '#E2D3BA');
    brush.fillStyle = wool;
    brush.beginPath();
    // The outline ends on the point where it starts, so it needs no `closePath`.
    brush.moveTo(18, 38);
    brush.quadraticCurveTo(12, 32, 14, 26);
    brush.quadraticCurveTo(22, 28, 26, 32);
    brush.bezierCurveTo(40, 26, 56, 30, 62, 24);
    brush.quadraticCurveTo(66, 16, 74, 20);
    brush.quadraticCurveTo(80, 36, 72, 50);
    brush.quadraticCurveTo(66, 60, 54, 56);
    brush.quadraticCurveTo(40, 62, 28, 56);
    brush.quadraticCurveTo(18, 52, 18, 38);
    brush.fill();
    brush.stroke();
  });
export const goatHead = () =>
  picture('kingspeak/goathead', 60, 60, (brush) => {
    brush.strokeStyle = INK;
    brush.lineJoin = brush.lineCap = 'round';
    // Horns, long and bent back.
    for (const shift of [0, 5])
      for (const [width, colour] of [
        [6, INK],
        [3, '#9A7A54'],
      ] as const) {
        // The horns come before the head, which then covers their roots. The second is the same
        // curve moved 5 to the right, and overlaps the first.
        brush.lineWidth = width;
        brush.strokeStyle = colour;
        brush.beginPath();
        brush.moveTo(28 + shift, 24);
        brush.quadraticCurveTo(24 + shift, 8, 8 + shift, 5);
        brush.stroke();
      }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.fillStyle = '#FFFAEC';
    brush.beginPath();
    brush.moveTo(24, 24);
    brush.quadraticCurveTo(34, 18, 42, 26);
    brush.lineTo(54, 36);
    brush.quadraticCurveTo(55, 43, 47, 42);
    brush.quadraticCurveTo(34, 42, 26, 36);
    brush.closePath();
    brush.fill();
    brush.stroke();
    brush.beginPath();
    // The beard's path stays open: `fill` closes it by itself, while `stroke` leaves out the upper
    // edge, where it joins the chin.
    brush.moveTo(42, 42);
    brush.quadraticCurveTo(43, 50, 38, 55);
    brush.quadraticCurveTo(35, 48, 36, 42);
    brush.fill();
    brush.stroke();
    brush.fillStyle = '#EAD2B4';
    brush.beginPath();
    brush.ellipse(24, 30, 8, 3.4, 0.5, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    brush.fillStyle = INK;
    brush.beginPath();
    brush.arc(39, 30, 2, 0, Math.PI * 2);
    brush.fill();
  });
