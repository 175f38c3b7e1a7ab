/*
 * Describes the long scroll of the land and the farther, shorter one behind it as lists of pieces,
 * each with the stretch it covers and a function that paints it. The order within a list is the
 * order of painting, so country runs from the mountains over ground, haze, meadows and water to
 * the roads, the mist and the bridges. Shapes come from dice seeded with names and places, so that
 * a piece painted on two neighbouring sheets can match at the seam. Things beside the road and on
 * the near side are kept in lists of their own, and far things are placed by the share at which
 * they scroll.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade } from '../brush';
import { cloud, crane, disc, grass, land, ridge, river, road, streaks, through } from '../scenery/nature';
import { place, type Thing } from '../scenery/things';
import { LENGTH } from './hours';

export const HEIGHT = 720;
/** Where the land begins. */
const HORIZON = 350;

/**
 * Something that lies between two places of the scroll. The scroll is cut into sheets, and each paints the pieces that touch
 * it.
 */
export interface Piece {
  /**
   * The stretch has to hold all that the piece paints. A sheet outside it leaves the piece out, so
   * anything reaching farther would be cut off at the seam.
   */
  readonly from: number;
  readonly to: number;
  /** May give back the lights that it set. */
  readonly paint: (brush: Brush) => unknown;
}
const everywhere = (paint: Piece['paint']): Piece => ({ from: 0, to: LENGTH, paint });

/** The one road, on which the day passes. */
const ROAD = [
  [-40, 604],
  [180, 556],
  [340, 600],
  [500, 650],
  [680, 590],
  [830, 530],
  [1000, 566],
  [1160, 590],
  [1320, 606],
  [1480, 622],
  [1650, 566],
  [1800, 536],
  [1960, 590],
  [2120, 636],
  [2290, 590],
  [2450, 560],
  [2620, 606],
  [2780, 648],
  [2940, 590],
  [3090, 556],
  [LENGTH + 40, 600],
] as const;

/** Height of the road at a place, from the top: it bends softly from point to point. */
export function roadAt(x: number): number {
  // The first point beyond x, but at least the second one, so that there is always a point before
  // it. The place asked for has to lie before the last point at LENGTH + 40; beyond it the search
  // finds nothing.
  const after = Math.max(
    1,
    ROAD.findIndex(([at]) => at > x),
  );
  // The stretch runs from a to b, with one neighbour on either side. At the ends of the road the
  // index is held inside the list, so the end point serves as its own neighbour.
  const [before, a, b, next] = [-2, -1, 0, 1].map((step) => ROAD[Math.max(0, Math.min(ROAD.length - 1, after + step))]);
  const t = (x - a[0]) / (b[0] - a[0]);
  // The slope at a point is half the rise between its two neighbours. Two stretches that meet use
  // the same figure there, which keeps the road from having a kink.
  const [leave, arrive] = [(b[1] - before[1]) / 2, (next[1] - a[1]) / 2];
  // A cubic Hermite curve, which gives exactly a at t = 0 and b at t = 1. For x = 260 the points
  // are 556 and 600, t is 0.5 and the slopes are -2 and 47: 278 - 0.25 + 300 - 5.875 gives about
  // 571.9.
  return (
    (2 * t ** 3 - 3 * t ** 2 + 1) * a[1] +
    (t ** 3 - 2 * t ** 2 + t) * leave +
    (3 * t ** 2 - 2 * t ** 3) * b[1] +
    (t ** 3 - t ** 2) * arrive
  );
}

const wave = (seed: string, y: number, sway: number) => {
  const roll = dice(seed);
  // Points from x = -60 to 3390, each at most half of sway above or below y. They have to run past
  // both ends of the scroll, or the land would stop short.
  return Array.from({ length: 24 }, (_, i) => [-60 + i * 150, y + (roll() - 0.5) * sway] as const);
};

/** Near mountains leave the sea open to the sunrise. */
const CHAINS = [
  [60, 150],
  [330, 190],
  [560, 150],
  [720, 210],
  [1500, 150],
  [1700, 190],
  [1960, 160],
  [2260, 180],
  [2560, 74],
  [2800, 150],
  [2960, 120],
  [3180, 200],
] as const;

const chain = ([x, high]: readonly [number, number]): Piece => ({
  from: x - 250,
  to: x + 250,
  // The foot lies 22 below the horizon, and the ground is painted afterwards, so the land hides
  // where the mountain ends. A height of 150 gives side peaks of 99 and 111.
  paint: (brush) =>
    ridge(brush, {
      seed: `second${x}`,
      peaks: [
        [x, high, 150],
        [x - 100, high * 0.66, 110],
        [x + 96, high * 0.74, 120],
      ],
      foot: HORIZON + 22,
      colours: ['#2F7480', '#5E9A84', '#D6D296'],
      near: true,
    }),
});

function ground(brush: Brush): void {
  // Each stretch of land reaches down to the foot of the picture and is covered by the next, so
  // they have to come from far to near.
  land(brush, wave('second0', HORIZON, 14), HEIGHT, ['#D6D79E', '#BFCB8C', '#9DB877'], '#9AA05E');
  land(brush, wave('second1', 432, 26), HEIGHT, ['#C6CF90', '#AFC07E', '#8FAE72'], '#8A9A56');
  land(brush, wave('second2', 540, 24), HEIGHT, ['#BBC986', '#9CB676', '#7FA066'], '#7E9450');
}

/** The bay over which the isles drift. */
function bay(brush: Brush): void {
  const shore = [
    [930, HORIZON - 4],
    [968, 410],
    [1040, 470],
    [1160, 498],
    [1290, 476],
    [1372, 412],
    [1420, HORIZON - 4],
  ] as const;
  // Cuts off the shore's open upper ends, which start 1 above this edge, so that sand and foam do
  // not rise over the horizon. The clip is still set when the bay is done; whoever paints the
  // pieces has to save and restore the brush around them.
  brush.beginPath();
  brush.rect(880, HORIZON - 3, 600, 200);
  brush.clip();
  const trace = () => {
    brush.beginPath();
    through(brush, shore);
  };
  brush.lineJoin = 'round';
  for (const [width, colour] of [
    [44, '#E9DCA8'],
    [30, '#F3E6BE'],
    [9, fade('#FFFFF0', 0.9)],
  ] as const) {
    // Wet sand, dry sand and foam, from wide to narrow. Half of each line falls inside the shore
    // and is covered by the water, so the widest shows for 22 outside it.
    brush.lineWidth = width;
    brush.strokeStyle = colour;
    trace();
    brush.stroke();
  }
  const water = brush.createLinearGradient(0, HORIZON, 0, 500);
  water.addColorStop(0, '#D9E4C8');
  water.addColorStop(0.3, '#8FC4BC');
  water.addColorStop(1, '#3F8C98');
  brush.fillStyle = water;
  trace();
  brush.fill();
  brush.save();
  trace();
  brush.clip();
  const roll = dice('bay');
  // The sun's way over the water.
  for (let i = 0; i < 46; i++) {
    // Towards the viewer the glints spread out, grow and fade: the opacity falls from 0.75 at the
    // horizon to 0.21 at the last one, near y = 489.
    const y = HORIZON + 2 + (i / 46) * 140;
    const half = 12 + roll() * (14 + i * 1.5);
    brush.fillStyle = fade('#FFF0B0', 0.75 - i * 0.012);
    brush.beginPath();
    brush.ellipse(1120 + (roll() - 0.5) * (10 + i * 1.6), y, half, 1.1 + i * 0.028, 0, 0, Math.PI * 2);
    brush.fill();
  }
  brush.strokeStyle = fade('#FDFBE8', 0.75);
  brush.lineWidth = 1.3;
  brush.lineCap = 'round';
  brush.beginPath();
  for (let i = 0; i < 70; i++) {
    const [x, y] = [950 + roll() * 450, HORIZON + 12 + roll() * 140];
    // Waves grow with nearness, from a size of 2.4 at y = 362 to about 7 at y = 502. All of them
    // are gathered in one path and stroked once.
    const size = 2 + ((y - HORIZON) / 150) * 5;
    for (let k = 0; k < 3; k++) {
      brush.moveTo(x + k * size * 2, y);
      brush.quadraticCurveTo(x + k * size * 2 + size, y - size, x + k * size * 2 + size * 2, y);
    }
  }
  brush.stroke();
  brush.restore();
}

/** Paths from the road up to the places that lie off it. */
const PATHS = [
  [180, 476, 556],
  [830, 446, 530],
  [1160, 512, 590],
  [1800, 454, 536],
  [2450, 476, 560],
  [3090, 476, 556],
] as const;

/** A stream between the morning and the noon, and another one in the evening. */
const STREAMS = [1646, 2626] as const;
/**
 * The bends are given relative to x. The last one lies 30 below the picture, so the end of the
 * water is never seen.
 */
const stream = (x: number): Piece => ({
  from: x - 130,
  to: x + 130,
  paint(brush) {
    const bends = [
      [x + 6, HORIZON + 6],
      [x + 26, 396],
      [x - 22, 452],
      [x + 14, 520],
      [x + 4, 590],
      [x - 46, 660],
      [x - 20, HEIGHT + 30],
    ] as const;
    river(brush, `stream${x}`, bends, 26);
    brush.strokeStyle = fade('#F6F0D0', 0.8);
    brush.lineWidth = 1.3;
    brush.beginPath();
    // Three ripples at each inner bend; the first and last bends are left out, as they lie at the
    // horizon and below the picture.
    for (const [wx, wy] of bends.slice(1, -1))
      for (let k = -1; k < 2; k++) {
        brush.moveTo(wx + k * 5 - 6, wy + k * 11);
        brush.quadraticCurveTo(wx + k * 5, wy + k * 11 - 5, wx + k * 5 + 6, wy + k * 11);
      }
    brush.stroke();
  },
});
/** The road goes over it on a red bow. */
const bow = (x: number, y: number): Piece => ({
  from: x - 80,
  to: x + 80,
  paint(brush) {
    // A larger value lifts the whole curve. The crown stands 20 above the ends: for up = 4 the
    // ends lie at y + 8 and the middle at y - 12.
    const trace = (up: number, half = 58) => {
      brush.beginPath();
      brush.moveTo(x - half, y + 12 - up);
      brush.quadraticCurveTo(x, y - 28 - up, x + half, y + 12 - up);
      brush.stroke();
    };
    brush.lineCap = 'butt';
    // The far rail comes first and then the deck, each as a dark line with a narrower coloured one
    // on top, which leaves an outline.
    for (const [up, width, colour] of [
      [16, 9, '#2A120A'],
      [16, 6, '#C23A22'],
      [4, 25, '#2A120A'],
      [4, 22, '#EBD6A6'],
    ] as const) {
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      trace(up);
    }
    // A line as wide as the deck with dashes of only 1.2 draws the joints between the planks, one
    // every 8.2 along the bow.
    brush.setLineDash([1.2, 7]);
    brush.lineWidth = 22;
    brush.strokeStyle = fade('#8A5A30', 0.7);
    trace(4);
    // Without this the near rail and the outlines of the posts would be dashed too.
    brush.setLineDash([]);
    for (const [width, colour] of [
      [10, '#2A120A'],
      [7, '#C23A22'],
      [2, '#F08A5A'],
    ] as const) {
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      trace(-9);
    }
    for (const t of [-1, -0.5, 0, 0.5, 1]) {
      // The posts follow the near rail, whose curve is a parabola: y + 20 at the ends, y + 5
      // halfway and y in the middle, 1 above the rail's own line throughout.
      const [px, py] = [x + t * 57, y + 20 - (1 - t * t) * 20];
      brush.fillStyle = '#C23A22';
      brush.strokeStyle = '#2A120A';
      brush.lineWidth = 1.2;
      brush.beginPath();
      brush.rect(px - 3.6, py - 18, 7.2, 23);
      brush.fill();
      brush.stroke();
      brush.fillStyle = '#FFE08A';
      brush.beginPath();
      brush.ellipse(px, py - 19, 4.4, 3.2, 0, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
    }
  },
});

/** Mountains stand in the mist, and low clouds lie between them and the meadows. */
const MIST = [
  [30, 384, 170],
  [404, 378, 190],
  [636, 392, 130],
  [1430, 376, 130],
  [1700, 376, 130],
  [1950, 386, 180],
  [2276, 380, 190],
  [2560, 384, 130],
  [2790, 380, 170],
  [2946, 390, 130],
  [3250, 382, 190],
] as const;
function haze(brush: Brush): void {
  // The veil is thickest at y = 345, just above the horizon, and fades out at 288 and 402.
  const veil = brush.createLinearGradient(0, HORIZON - 62, 0, HORIZON + 52);
  veil.addColorStop(0, fade('#F4EBC8', 0));
  veil.addColorStop(0.5, fade('#F4EBC8', 0.72));
  veil.addColorStop(1, fade('#F4EBC8', 0));
  brush.fillStyle = veil;
  // Tints only what is already painted, so the mountains and the land turn misty while the empty
  // sky stays transparent. It therefore has to come after both, and the mode has to be reset by
  // whoever paints the pieces.
  brush.globalCompositeOperation = 'source-atop';
  brush.fillRect(0, HORIZON - 62, LENGTH, 114);
}

/** Washes, grass and flowers, so that no meadow is empty; bit by bit, for a sheet paints only its own. */
const BED = 275;
/**
 * Reaches 130 beyond the bed on both sides, because tufts and flowers may hang over its edge. The
 * list below makes one meadow for each whole BED in LENGTH, so LENGTH should stay a multiple of
 * it, or a strip at the end remains bare.
 */
const meadow = (left: number): Piece => ({
  from: left - 130,
  to: left + BED + 130,
  paint(brush) {
    const seed = `second${left}`;
    streaks(brush, seed, left, 372, BED, 320, '#7F9C58', 10, 0.18);
    grass(brush, seed, left, 380, BED, 320, 22);
    const roll = dice(`${seed}flowers`);
    for (let i = 0; i < 13; i++) {
      // The middle of a patch of five blossoms, which scatter by up to 22 sideways and 6 up or
      // down.
      const [x, y] = [left + roll() * BED, 390 + roll() * 310];
      brush.fillStyle = ['#F2A9B4', '#FFF4D0', '#F0B84A', '#D88AB0'][Math.floor(roll() * 4)];
      brush.beginPath();
      for (let k = 0; k < 5; k++) {
        const [fx, fy] = [x + (roll() - 0.5) * 44, y + (roll() - 0.5) * 12];
        // Moves to where the circle begins; otherwise a line would join each blossom to the one
        // before.
        brush.moveTo(fx + 1.9, fy);
        brush.arc(fx, fy, 1.9, 0, Math.PI * 2);
      }
      brush.fill();
    }
  },
});

/** What grows beside the road, from far to near. */
const GROWTH: readonly Thing[] = [
  ['pine', 26, 440, 120],
  ['pine', 330, 420, 104],
  ['bush', 362, 470, 44],
  ['pine', 654, 420, 118],
  ['bush', 316, 650, 46],
  ['bamboo', 646, 552, 150],
  ['willow', 1352, 470, 120],
  ['bush', 1006, 512, 44],
  ['bush', 1300, 520, 46, '#F2A9B4'],
  ['plum', 990, 530, 96, '#F6C8B8'],
  ['willow', 1610, 436, 116],
  ['bush', 1596, 500, 46, '#F0B84A'],
  ['pine', 1960, 430, 122],
  ['bush', 1990, 470, 44],
  ['plum', 1960, 540, 122, '#F6C0CC'],
  ['pine', 2290, 434, 120],
  ['bush', 2274, 520, 48, '#F0B84A'],
  ['willow', 2590, 452, 112],
  ['pine', 2926, 440, 120],
  ['bush', 2940, 520, 44],
  ['pine', 3276, 450, 136],
];
/** On the near side of the road, at the foot of the picture. */
const NEAR: readonly Thing[] = [
  ['pine', 60, 724, 128],
  ['reeds', 250, 724, 90, '#3A3444'],
  ['bush', 420, 710, 58],
  ['reeds', 640, 724, 90, '#3A3A44'],
  ['bush', 760, 708, 64],
  ['bush', 940, 706, 76, '#F2A9B4'],
  ['plum', 1050, 720, 122],
  ['bush', 1240, 706, 70, '#FFF0C0'],
  ['lotus', 1330, 694, 15],
  ['bush', 1520, 708, 74, '#F2A9B4'],
  ['willow', 1764, 724, 140],
  ['bush', 1850, 704, 64, '#FFF0C0'],
  ['plum', 1960, 722, 122],
  ['bush', 2040, 708, 66, '#F2A9B4'],
  ['bush', 2220, 706, 70, '#F0B84A'],
  ['bush', 2700, 708, 70, '#F0B84A'],
  ['pine', 2900, 724, 118],
  ['bush', 2980, 708, 64],
  ['reeds', 3150, 724, 110, '#3A3444'],
];
const lamps: readonly Thing[] = [
  ['standlamp', 340, 570, 52],
  ['standlamp', 690, 560, 52],
  ['lamppost', 1010, 552, 60],
  ['lamppost', 1330, 590, 60],
  ['lamppost', 1580, 566, 60],
  ['lamppost', 2286, 574, 60],
  ['lamppost', 2560, 574, 60],
  ['lamppost', 2950, 574, 60],
  ['standlamp', 3250, 566, 56],
];

/**
 * How far a thing spreads to each side, as a share of its size; kinds that are not listed count as
 * 0.8.
 */
const REACH: Readonly<Record<string, number>> = { reeds: 1.1, lamppost: 1, standlamp: 1 };
const thing = (entry: Thing): Piece => {
  const [kind, x, , size] = entry;
  // Reeds of size 90 reach 1.1 * 90 + 10 = 109 to either side, a plum of size 96 reaches 86.8.
  const reach = size * (REACH[kind] ?? 0.8) + 10;
  // The seed is made from x alone, so a thing that is moved sideways gets another one, and things
  // at the same x share theirs.
  return { from: x - reach, to: x + reach, paint: (brush) => place(brush, `second${x}`, [entry]) };
};

/** Behind everything that stands on the land. */
export const country: readonly Piece[] = [
  ...CHAINS.map(chain),
  everywhere(ground),
  everywhere(haze),
  ...Array.from({ length: LENGTH / BED }, (_, i) => meadow(i * BED)),
  { from: 880, to: 1470, paint: bay },
  ...STREAMS.map(stream),
  everywhere((brush) => {
    // The paths end at the height of a point of the road, such as 556 at x = 180. The road is
    // painted after them and covers their lower ends.
    for (const [x, from, to] of PATHS) {
      const bend = [
        [x, from],
        [x + 7, (from + to) / 2],
        [x - 4, to],
      ] as const;
      road(brush, bend, 24);
    }
    road(brush, ROAD, 34);
  }),
  ...MIST.map(
    ([x, y, width]): Piece => ({
      from: x - width,
      to: x + width,
      paint: (brush) => cloud(brush, `mist${x}`, x, y, width, { opacity: 0.95 }),
    }),
  ),
  bow(1650, 566),
  bow(2626, 606),
];
/**
 * Keeps the foot line next to the piece, for this list is not in order of depth: the lamps follow
 * all the plants, though a lamp with its foot at 552 stands behind a bush at 650.
 */
export const growth = [...GROWTH, ...lamps].map((entry) => ({ foot: entry[2], piece: thing(entry) }));
export const nearSide: readonly Piece[] = NEAR.map(thing);

// ---- behind the land

/** Far things scroll more slowly than the land: by this share of its way. */
const FAR_SHARE = 0.82;
/**
 * While the land scrolls by LENGTH - 1280, the far sheets move by 0.82 of that, and one screen of
 * 1280 must still be filled at the end. Together this makes 0.82 * LENGTH + 230.4.
 */
export const FAR = { width: LENGTH * FAR_SHARE + 1280 * (1 - FAR_SHARE), height: 420 };
/** Where a far thing has to stand to be seen above the place x of the land when x is in the middle of the screen. */
const over = (x: number) => (x - 640) * FAR_SHARE + 640;
/** Where the day begins and ends on the far sheets, which are shorter than the land. */
export const FAR_DAY = [over(0) - 60, over(LENGTH) + 60] as const;

/**
 * Place, height and width are rolled once, when the list is made, and not while painting, so all
 * sheets that a mountain touches get the same figures.
 */
export const farLand: readonly Piece[] = [
  ...Array.from({ length: 17 }, (_, i): Piece => {
    const roll = dice(`secondfar${i}`);
    const [x, high, half] = [-40 + i * 188 + roll() * 60, 110 + roll() * 120, 120 + roll() * 60];
    // Where the sun rises and sets the view is open.
    const low = Math.abs(x - over(1170)) < 250 ? 0.2 : Math.abs(x - over(2590)) < 190 ? 0.3 : 1;
    // The range is lopsided because the second peak stands to the right, at 0.6 of half. Near the
    // two open views low shrinks both peaks, to a fifth at the sunrise and three tenths at the
    // sunset.
    return {
      from: x - half,
      to: x + half * 2,
      paint: (brush) =>
        ridge(brush, {
          seed: `secondfar${i}`,
          peaks: [
            [x, high * low, half],
            [x + half * 0.6, high * low * 0.7, half * 0.8],
          ],
          foot: 366,
          colours: ['#8FB0B0', '#BFD0B8', '#F0E4BE'],
          opacity: 0.74,
        }),
    };
  }),
  ...[
    [120, 250, 170],
    [560, 200, 200],
    [820, 262, 150],
    [1330, 180, 190],
    [1560, 250, 160],
    [1790, 150, 180],
    [2130, 236, 170],
    [2420, 180, 200],
    [2740, 250, 180],
  ].map(
    ([x, y, width]): Piece => ({
      from: x - width * 0.8,
      to: x + width * 0.8,
      paint: (brush) => cloud(brush, `second${x}`, x, y, width, { opacity: 0.92 }),
    }),
  ),
  {
    from: over(1540),
    to: over(1800),
    // The cranes are placed by the land below them: 1600 on the land becomes 960 * 0.82 + 640 =
    // 1427.2 on the far sheet.
    paint: (brush) => {
      crane(brush, over(1600), 96, 44);
      crane(brush, over(1655), 78, 36);
      crane(brush, over(1700), 104, 32);
    },
  },
];

/** Moon, sun, sun, sun, moon. */
const LAMPS_OF_HEAVEN = [
  { x: 372, y: 136, r: 46, light: '#FFF6D2', deep: '#EFE0AE', reach: 5 },
  { x: over(1120), y: 322, r: 66, light: '#FFE6A0', deep: '#F8A860', reach: 4.6 },
  { x: over(1960), y: 86, r: 32, light: '#FFFBE4', deep: '#FBDC8C', reach: 4 },
  { x: over(2610), y: 268, r: 62, light: '#FFB070', deep: '#E4503C', reach: 4.4 },
  { x: 2610, y: 120, r: 36, light: '#FFF6D2', deep: '#EFE0AE', reach: 5 },
] as const;
export function shineInHeaven(brush: Brush): void {
  // The three suns are placed through over and so belong to a place of the land, while the two
  // moons have their x directly on the far sheet. That is why the evening sun for 2610 stands at
  // about 2255 and the last moon at 2610 itself.
  for (const { x, y, r, light, deep, reach } of LAMPS_OF_HEAVEN) disc(brush, x, y, r, light, deep, reach);
}
