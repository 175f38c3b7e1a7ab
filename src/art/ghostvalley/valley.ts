/*
 * Builds the scenery of a valley in one of four kinds, and paints two small pictures that go with
 * it: a path of stone slabs and a pair of footprints. The kind picks an entry from the table of
 * lands, which `outdoors` turns into layers; kind 0 alone has a layer of fog put among them. The
 * slabs are worked out once, when the module loads, and the path is painted from that exported
 * list, so its positions match the painted stones.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, INK } from '../brush';
import { picture } from '../kit/base';
import { type Air, type Outdoors, outdoors } from '../scenery/outdoors';
import { type Scenery, wide } from '../scenery/stage';
import { pair } from '../scenery/things';

/** Colours of the early morning. */
const MORNING: Air = {
  sky: ['#7FA8A0', '#B0CCC2', '#DCEBDC'],
  far: ['#A4C2BA', '#C8DCD0', '#E6F0E2'],
  near: ['#7FA8A0', '#A8C6BA', '#DCEBDC'],
  ground: ['#DCEBDC', '#C2D8CA', '#9CBCB0'],
  streak: '#8AAEA2',
  cloud: '#F8FBF2',
  cloudline: '#A4C0B4',
};

/** What lies around the towers, by kind: the valley of footsteps, and a land of each element. */
const lands: readonly Outdoors[] = [
  {
    air: MORNING,
    hills: 1.6,
    side: 1,
    back: [...pair('bamboo', 450, 372, 190), ...pair('bamboo', 690, 380, 220)],
    things: [...pair('bamboo', 560, 470, 330), ...pair('bamboo', 720, 520, 400), ...pair('rock', 470, 500, 90, '#A8BCB2')],
  },
  {
    air: 'ember',
    hills: 1.3,
    back: [...pair('furnace', 440, 356, 70), ...pair('wall', 600, 352, 200, '#6A4A40')],
    things: [...pair('fire', 420, 470, 70), ...pair('rock', 560, 440, 170, '#6A4A44')],
  },
  {
    air: 'fog',
    hills: 1.5,
    back: [...pair('house', 470, 356, 90, 'green')],
    things: [...pair('pine', 440, 450, 230), ...pair('bamboo', 600, 440, 290), ...pair('bush', 380, 520, 70, '#F2E0A0')],
  },
  {
    air: 'night',
    water: 'lake',
    horizon: 400,
    hills: 1.2,
    back: [...pair('bank', 520, 410, 260), ...pair('willow', 560, 410, 190)],
    things: [...pair('lotus', 420, 560, 34), ...pair('boat', 540, 500, 110), ...pair('lotus', 560, 640, 38)],
    lanterns: true,
  },
];

/** White banks that lie between the stems. */
function fog(brush: Brush): void {
  const roll = dice('valleyfog');
  for (let i = 0; i < 34; i++) {
    // For rolls from 0 to 1, a bank's middle lies from -832 to 832 across and from 300 to 680
    // down, with a radius of 160 to 350.
    const [x, y, r] = [(roll() - 0.5) * 1664, 300 + roll() * 380, 160 + roll() * 190];
    brush.save();
    brush.translate(x, y);
    // Flattens the round bank: a radius of 250 reaches only 50 up and down. The gradient is clear
    // at its radius, so the filled square shows no edge.
    brush.scale(1, 0.2);
    const bank = brush.createRadialGradient(0, 0, 0, 0, 0, r);
    bank.addColorStop(0, fade('#F8FBF2', 0.42));
    bank.addColorStop(1, fade('#F8FBF2', 0));
    brush.fillStyle = bank;
    brush.fillRect(-r, -r, r * 2, r * 2);
    brush.restore();
  }
}

/**
 * An unknown kind falls back to the first land, yet only kind 0 gets the fog: 9 gives the bamboo
 * valley without it. `toSpliced` leaves the old list as it is and puts the fog just before the
 * last layer.
 */
export function valleyScenery(kind = 0): Scenery {
  const scene = `ghostvalley${kind}`;
  const land = outdoors(scene, lands[kind] ?? lands[0]);
  if (kind) return land;
  return { ...land, layers: land.layers.toSpliced(-1, 0, wide(scene, 'fog', fog, {}, 220, 500)) };
}

/** Slabs of stone that lead away into the fog, the nearest first: middle and width. */
export const SLABS = { width: 190, height: 470 } as const;
export const slabs = Array.from({ length: 9 }, (_, i) => {
  // `far` runs from 0 to 1, so the first slab is at y 440 and 100 wide, the last at y 24 and 38
  // wide. The power 0.86 shortens the steps with distance: about 70 between the first two, 45
  // between the last two.
  const far = i / 8;
  return { x: 88 + Math.sin(i * 0.85) * 36 * (1 - far * 0.5), y: 440 - 416 * far ** 0.86, width: 100 - 62 * far };
});
export const slabPath = () =>
  picture('ghostvalley/slabs', SLABS.width, SLABS.height, (brush) => {
    for (const [i, { x, y, width }] of slabs.entries()) {
      const half = width / 2;
      brush.globalAlpha = 1 - i * 0.07;
      for (const [down, colour] of [
        [half * 0.13, '#7E968E'],
        [0, '#F2F6EC'],
      ] as const) {
        brush.fillStyle = colour;
        brush.strokeStyle = fade(INK, 0.7);
        brush.lineWidth = 1 + half / 50;
        brush.beginPath();
        brush.ellipse(x, y + down, half, half * 0.3, 0, 0, Math.PI * 2);
        brush.fill();
        brush.stroke();
      }
    }
  });

/** Two wet footprints on a slab: all that is seen of somebody invisible. */
export const soles = () =>
  picture('ghostvalley/soles', 60, 26, (brush) => {
    brush.fillStyle = '#2A3A38';
    for (const [x, y] of [
      [18, 10],
      [36, 16],
    ] as const) {
      // Both ellipses share one path. The line that joins them runs out and back along itself, so
      // it adds nothing to the fill.
      brush.beginPath();
      brush.ellipse(x + 5, y, 8, 3.6, 0.08, 0, Math.PI * 2);
      brush.ellipse(x - 7, y, 4, 2.8, 0, 0, Math.PI * 2);
      brush.fill();
    }
  });
