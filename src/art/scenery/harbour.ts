/*
 * Builds the dusk view of a lakeside town as a list of layers, from the sky down to the reeds in
 * front. Positions have x = 0 in the middle of the picture, and y grows downwards.
 * `harbourScenery` puts the list together: the houses come from one table in three rows, and each
 * row is followed by plants and ground that lie nearer. Lamps, bridge and boats hand back their
 * lights, which the painter of the layer returns. The same table also gives the places of the
 * scenery, so picture and places share their coordinates.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade } from '../brush';
import { boat, bridge, flag, lamppost } from './building';
import {
  bush,
  cloud,
  crane,
  disc,
  grass,
  land,
  lotus,
  pine,
  plum,
  reeds,
  ridge,
  road,
  rock,
  streaks,
  through,
  wash,
  willow,
} from './nature';
import { HEIGHT, type Hour, type Light, paper, type Scenery, type SceneryLayer, WIDTH, wide } from './stage';
import { doorsOf, rowOfHouses, type TownHouse } from './town';

/**
 * Handed to each layer and used as the key of the whole scenery, so all of them change together.
 */
const SCENE = 'harbour';
/**
 * The picture runs from -EDGE to EDGE, so a shape is mirrored by multiplying its x by -1.
 */
const EDGE = WIDTH / 2;
const BROWN = '#7A4A30';
/** The last light lies on the roofs, the streets are in the shade already. */
const DUSK: Hour = ['#FFD2AE', '#E6A8A4', '#8C7CAE'];
/** Where the lake meets the sky. */
const HORIZON = 268;
/**
 * Shared by the disc in the sky and the glitter on the water. With radius 46 the disc ends at y =
 * 258, ten above the horizon.
 */
const SUN = { x: 164, y: 212 };

/** Houses around the harbour, by tier from the far shore to the quay. Their roofs are those of the home city. */
const HOUSES: readonly TownHouse[] = [
  {
    name: '藏宝楼',
    tier: 0,
    x: 440,
    y: 316,
    wall: 84,
    roof: 'green',
    floors: 2,
    taper: 0.76,
    lanterns: true,
    timber: BROWN,
    rise: 36,
  },
  { name: '占卜之屋', tier: 0, x: 276, y: 312, wall: 62, roof: 'teal', floors: 5, taper: 0.94, high: 28, rise: 29, pearl: true },
  {
    name: '主殿',
    tier: 0,
    x: 0,
    y: 322,
    wall: 164,
    roof: 'gold',
    floors: 3,
    taper: 0.78,
    high: 42,
    terrace: 24,
    rise: 44,
    bays: 5,
    lanterns: true,
    pearl: true,
  },
  {
    name: '群芳阁',
    tier: 0,
    x: -274,
    y: 314,
    wall: 92,
    roof: 'plum',
    floors: 2,
    taper: 0.78,
    lanterns: true,
    timber: '#94424A',
    rise: 36,
  },
  { name: '书院', tier: 0, x: -432, y: 318, wall: 92, roof: 'grey', timber: BROWN, terrace: 12, rise: 34 },
  { name: '议事堂', tier: 1, x: -204, y: 432, wall: 86, roof: 'blue', floors: 2, taper: 0.8, lanterns: true, bays: 3, rise: 36 },
  { name: '演武场', tier: 1, x: 206, y: 430, wall: 96, roof: 'red', bays: 3, lanterns: true, rise: 36 },
  { name: '兵器坊', tier: 1, x: 388, y: 434, wall: 104, roof: 'grey', timber: BROWN, rise: 38 },
  {
    name: '招贤馆',
    tier: 1,
    x: -382,
    y: 436,
    wall: 116,
    roof: 'blue',
    floors: 2,
    taper: 0.74,
    lanterns: true,
    bays: 5,
    high: 38,
    rise: 40,
  },
  {
    name: '征战门',
    tier: 2,
    x: 500,
    y: 552,
    wall: 130,
    roof: 'gold',
    floors: 2,
    taper: 0.78,
    lanterns: true,
    bays: 3,
    high: 42,
    terrace: 18,
    rise: 42,
  },
  { name: '医馆', tier: 2, x: 286, y: 548, wall: 88, roof: 'blue', timber: BROWN, rise: 36 },
  { name: '集市', tier: 2, x: -290, y: 548, wall: 114, roof: 'green', bays: 5, lanterns: true, timber: BROWN, rise: 36 },
  { name: '刺客营', tier: 2, x: -500, y: 552, wall: 96, roof: 'red', timber: '#7A2E22', rise: 36 },
];

/** The evening sky on the lake, and the sun's way over it. */
function lake(brush: Brush): void {
  wash(brush, -EDGE, HORIZON, WIDTH, HEIGHT - HORIZON, ['#FBD08E', '#E8A07E', '#A87490', '#5A5A8C', '#3E4878']);
  // One run of rolls serves all three groups of strokes, so another count in the first group also
  // moves the strokes of the other two.
  const roll = dice('harbourlake');
  brush.lineCap = 'round';
  const strokes = (count: number, colour: string, width: number, x: () => number, long: () => number) => {
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    brush.beginPath();
    for (let i = 0; i < count; i++) {
      const y = HORIZON + 4 + roll() * (HEIGHT - HORIZON);
      // Ripples grow towards the viewer: a length of 10 reaches about 5 to each side just below
      // the horizon, and 15 at 260 below it.
      const [from, reach] = [x(), long() * (0.5 + (y - HORIZON) / 260)];
      brush.moveTo(from - reach, y);
      brush.quadraticCurveTo(from, y - 2.4, from + reach, y);
    }
    brush.stroke();
  };
  strokes(
    130,
    fade('#2E3A68', 0.24),
    1.6,
    () => (roll() - 0.5) * WIDTH,
    () => 8 + roll() * 22,
  );
  strokes(
    90,
    fade('#FFE6B4', 0.42),
    1.3,
    () => (roll() - 0.5) * WIDTH,
    () => 5 + roll() * 14,
  );
  // The glitter under the sun stays within 30 of `SUN.x`. It has the strongest colour and comes
  // last, so the other ripples do not cover it.
  strokes(
    80,
    fade('#FFF0BE', 0.75),
    2.2,
    () => SUN.x + (roll() - 0.5) * 60,
    () => 6 + roll() * 14,
  );
}

/** One side of the harbour, from the far shore to the quay. */
function shore(brush: Brush, side: 1 | -1): void {
  // The bank is written once, for the right side; `side` -1 turns each x over for the left. It
  // runs inwards along the far shore and then down to the quay.
  const edge = (
    [
      [EDGE, 318],
      [560, 306],
      [330, 316],
      [190, 318],
      [158, 348],
      [142, 386],
      [122, 430],
      [136, 480],
      [118, 530],
      [130, 600],
    ] as const
  ).map(([x, y]) => [x * side, y] as const);
  // Opens a fresh path each time, because the fill adds a corner that the strokes along the bank
  // must not follow.
  const trace = () => {
    brush.beginPath();
    through(brush, edge);
  };
  const fill = brush.createLinearGradient(0, 306, 0, 600);
  for (const [i, colour] of ['#D6D49A', '#BECA88', '#A6BE7C', '#8FB072'].entries()) fill.addColorStop(i / 3, colour);
  brush.fillStyle = fill;
  trace();
  // `fill` joins this corner to the first point by itself. The slanted lower side that begins at
  // (130, 600) ends up under the quay, which is a later layer.
  brush.lineTo(EDGE * side, 720);
  brush.fill();
  brush.lineJoin = 'round';
  // Wide to narrow: the dark band of 15 shows 1.5 on each side of the sand of 12, and the thin
  // line runs along the middle.
  for (const [width, colour] of [
    [15, fade('#7A5A2A', 0.5)],
    [12, '#F4E2B0'],
    [1.4, fade('#8A6A34', 0.8)],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    trace();
    brush.stroke();
  }
  // The box is given by its left border, so `side` cannot simply mirror it: it goes from -EDGE to
  // -150 on one side and from 150 to EDGE on the other.
  const left = side < 0 ? -EDGE : 150;
  streaks(brush, `harbour${side}`, left, 350, EDGE - 150, 200, '#6F9455', 16, 0.16);
  grass(brush, `harbour${side}`, side < 0 ? -EDGE : 170, 356, EDGE - 170, 200, 50, '#5E8F4E');
  // Each lane passes just below the feet of one tier of houses: 334 for those at 312 to 322, 452
  // for 430 to 436, 568 for 548 to 552.
  for (const [y, from, width] of [
    [334, 178, 18],
    [452, 136, 22],
    [568, 134, 20],
  ]) {
    road(
      brush,
      [
        [from * side, y],
        [310 * side, y + 6],
        [520 * side, y - 2],
        [EDGE * side, y + 5],
      ],
      width,
    );
  }
  // The cross street comes last, so it lies over the three lanes and joins them between y = 340
  // and 572.
  road(
    brush,
    [
      [388 * side, 340],
      [296 * side, 400],
      [300 * side, 458],
      [394 * side, 572],
    ],
    20,
  );
}

/** The palace stands in the water. */
function isle(brush: Brush): void {
  // Shadow, sand and grass, each over the one before. Their front rims lie at y = 355, 348 and 342
  // but their back rims within 2 of each other, so the sand shows mostly in front and the isle
  // seems to rise from the water.
  for (const [half, high, down, colour] of [
    [150, 25, 4, fade('#2E3A68', 0.35)],
    [144, 22, 0, '#F4E2B0'],
    [136, 18, -2, '#BCC886'],
  ] as const) {
    brush.fillStyle = colour;
    brush.beginPath();
    brush.ellipse(0, 326 + down, half, high, 0, 0, Math.PI * 2);
    brush.fill();
  }
  brush.strokeStyle = fade('#7A5A2A', 0.6);
  brush.lineWidth = 1.3;
  brush.beginPath();
  // The outline follows the sand ellipse above, so the two must change together.
  brush.ellipse(0, 326, 144, 22, 0, 0, Math.PI * 2);
  brush.stroke();
}

function paintQuay(brush: Brush): Light[] {
  land(
    brush,
    [
      [-EDGE, 588],
      [-420, 596],
      [-150, 590],
      [0, 602],
      [160, 590],
      [430, 596],
      [EDGE, 588],
    ],
    720,
    ['#CBCB90', '#9DB877', '#7FA468'],
    '#7E9450',
  );
  road(
    brush,
    [
      [-EDGE, 640],
      [-400, 630],
      [0, 626],
      [400, 632],
      [EDGE, 640],
    ],
    30,
  );
  grass(brush, 'quay', -EDGE, 610, WIDTH, 100, 60, '#5E8F4E');
  // Drawing a lamp and collecting its light is one step; the flag sets the right-hand lamps apart
  // from the left-hand ones.
  return [-330, -120, 120, 330].map((x) => lamppost(brush, x, 616, 42, x > 0));
}

/**
 * `painter` may return lights or nothing, hence `unknown`. `top` and `height` give the strip it
 * paints: 290 and 430 reach from 290 to 720.
 */
const evening = (name: string, top: number, height: number, painter: (brush: Brush) => unknown): SceneryLayer =>
  wide(SCENE, name, painter, { hour: DUSK }, top, height);
const houses = (tier: number) => rowOfHouses(SCENE, HOUSES, tier, { hour: DUSK });

/** The same city from the lake, in the hour in which its lamps are lit. */
export function harbourScenery(): Scenery {
  const layers: SceneryLayer[] = [
    wide(
      SCENE,
      'sky',
      (brush) => wash(brush, -EDGE, 0, WIDTH, 420, ['#5A5288', '#B0708E', '#F09C70', '#FBD494', '#FBD494']),
      {},
      0,
      420,
    ),
    wide(SCENE, 'lake', (brush) => {
      // Order matters in this layer: sun, far ridges, clouds and cranes come before the lake,
      // whose upper edge then covers the ridges' feet 6 below the horizon.
      disc(brush, SUN.x, SUN.y, 46, '#FFE9A8', '#F89A54', 5);
      const far = ['#8E6A92', '#C88A8A', '#F4B684'] as const;
      // Each entry is x, height and half width. The peaks are lowest near the middle, 44 at x =
      // 90, and climb to 120 and 130 at the sides.
      for (const [x, height, half] of [
        [-640, 130, 200],
        [-400, 92, 170],
        [-120, 66, 180],
        [90, 44, 130],
        [420, 74, 180],
        [660, 120, 190],
      ])
        ridge(brush, { seed: `harbourfar${x}`, peaks: [[x, height, half]], foot: HORIZON + 6, colours: far, opacity: 0.8 });
      const look = { fill: '#FCE0B6', line: '#C07A5A' };
      cloud(brush, 'ha', -330, 120, 170, look);
      cloud(brush, 'hb', 398, 150, 190, look);
      cloud(brush, 'hc', -690, 90, 150, look);
      cloud(brush, 'hd', 700, 96, 150, look);
      crane(brush, -130, 96, 44);
      crane(brush, -84, 78, 36);
      crane(brush, -58, 106, 30);
      lake(brush);
      for (const side of [-1, 1]) {
        const peaks: [number, number, number][] = [
          [side * 700, 226, 190],
          [side * 560, 150, 150],
          [side * 800, 200, 160],
          [side * 430, 84, 130],
        ];
        // These hills come after the lake and so stand in front of it. Their foot at 330 lies
        // below the far shore line of 306 to 318, where the shores layer covers it.
        ridge(brush, { seed: `harbournear${side}`, peaks, foot: 330, colours: ['#46587C', '#8A7E90', '#E2A88A'], near: true });
      }
    }),
    evening('shores', 290, 430, (brush) => {
      shore(brush, -1);
      shore(brush, 1);
      isle(brush);
    }),
    evening('grove0', 170, 190, (brush) => {
      pine(brush, 'h1', -590, 316, 96);
      plum(brush, 'h3', -524, 318, 76);
      plum(brush, 'h4', 350, 318, 66);
      plum(brush, 'h5', 176, 320, 60, '#F2A9B4', true);
      pine(brush, 'h6', 590, 320, 100, true);
      willow(brush, 'h7', -700, 322, 104);
      willow(brush, 'h8', 704, 322, 104);
      pine(brush, 'h9', -112, 324, 74);
      pine(brush, 'h10', 112, 324, 74, true);
      return [];
    }),
    ...houses(0),
    evening('bridge', 310, 310, (brush) => {
      const lights: Light[] = [];
      // Bushes less than 100 from the middle grow on the isle and stand 12 lower: 92 × 92 = 8464
      // is under 10,000, while 200 × 200 is not.
      for (const [i, x] of [-538, -404, -320, -200, -92, 92, 200, 326, 400, 540].entries())
        bush(brush, `hb${i}`, x, x * x < 10_000 ? 334 : 322, 30, i % 3 ? '' : '#F2A9B4');
      // The bridge gives a list of lights, which has to be spread; each boat below gives a single
      // one.
      lights.push(...bridge(brush, 0, 352, 600, 30));
      lotus(brush, -84, 398, 9);
      lotus(brush, 92, 520, 12);
      lotus(brush, -96, 560, 13);
      lights.push(boat(brush, 86, 430, 62), boat(brush, -82, 486, 70, true));
      return lights;
    }),
    evening('grove1', 280, 200, (brush) => {
      pine(brush, 'h11', -536, 440, 116);
      willow(brush, 'h12', -290, 434, 80);
      willow(brush, 'h13', 288, 434, 80);
      pine(brush, 'h14', 534, 440, 116, true);
      plum(brush, 'h15', 146, 424, 60);
      return [lamppost(brush, -146, 452, 34), lamppost(brush, 146, 452, 34, true)];
    }),
    ...houses(1),
    evening('grove2', 380, 220, (brush) => {
      // The second of each three bushes gets the cream colour, here those at -306 and 262.
      for (const [i, x] of [-462, -306, -268, 154, 262, 304, 462].entries())
        bush(brush, `hc${i}`, x, 446, 34, ['', '#FFF0C0', ''][i % 3]);
      flag(brush, 270, 438, 66, '#C8341E', true);
      willow(brush, 'h21', -616, 564, 98);
      plum(brush, 'h22', -186, 562, 88);
      plum(brush, 'h23', 178, 562, 84, '#F2A9B4', true);
      willow(brush, 'h24', 620, 564, 98);
      rock(brush, 'h25', 146, 566, 28);
      rock(brush, 'h26', -148, 568, 24);
      return [];
    }),
    ...houses(2),
    evening('quay', 470, 250, (brush) => {
      // The ground has to come first, or it would cover the bushes and flags that stand on it.
      const lights = paintQuay(brush);
      for (const [i, x] of [-586, -408, -362, -220, 218, 366, 426, 574].entries())
        bush(brush, `hd${i}`, x, 566, 36, ['#F2A9B4', '', '#F0B84A'][i % 3]);
      flag(brush, -562, 558, 70, '#B8301E');
      flag(brush, -434, 554, 66, '#2F6FA0');
      return lights;
    }),
    wide(
      SCENE,
      'reeds',
      (brush) => {
        // The foot lies 6 below the lower border, which hides the ends of the stalks. The two
        // clumps take the outer 200 on each side and leave the middle free.
        reeds(brush, 'h', -EDGE, HEIGHT + 6, 200, 96, '#3A2430');
        reeds(brush, 'h2', EDGE - 200, HEIGHT + 6, 200, 96, '#3A2430');
      },
      {},
      600,
      120,
    ),
    paper(SCENE),
  ];
  // Read from the table that the rows are drawn from, so a house moved there takes its place
  // along.
  const places = doorsOf(HOUSES);
  return { key: SCENE, width: WIDTH, height: HEIGHT, layers, places };
}
