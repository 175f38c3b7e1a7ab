/*
 * Builds one wide scene as a stack of painted layers plus a table of named places. A single list
 * of entrances steers the road, gives one sheet of objects per entrance and yields the positions
 * handed back under the same names. The objects carry map coordinates of their own, so moving an
 * entrance means moving its things too. Painting puts x = 0 at the middle of the map and lets y
 * grow downwards. Layers are pushed from the sky through hills, ground and places to the front
 * strip, with the paper last.
 */
import { dice } from '../brush';
import { disc, grass, land, ridge, river, road, streaks, wash } from './nature';
import { HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, WIDTH, wide } from './stage';
import { pair, place, type Thing } from './things';

const EDGE = WIDTH / 2;

/** Entrances of the contests beyond the city gate, from left to right; names are the keys of their places. */
const OUTLANDS: readonly { readonly name: string; readonly x: number; readonly y: number; readonly things: readonly Thing[] }[] =
  [
    {
      name: 'warTemple',
      x: -1440,
      y: 452,
      things: [
        ['inn', -1440, 452, 108, 'red'],
        ['standlamp', -1540, 466, 74],
        ['standlamp', -1340, 466, 74],
        ['pine', -1568, 440, 130],
      ],
    },
    {
      name: 'prison',
      x: -1130,
      y: 400,
      things: [
        ['wall', -1130, 404, 220],
        ['tower', -1130, 400, 62, 'grey'],
        ['stele', -1010, 420, 56],
      ],
    },
    {
      name: 'championships',
      x: -830,
      y: 486,
      things: [
        ['inn', -830, 446, 120, 'gold'],
        ['stage', -830, 486, 210],
        ['flag', -950, 480, 96],
        ['flag', -708, 480, 96, '#3E7FA8'],
      ],
    },
    {
      name: 'highLadder',
      x: -500,
      y: 396,
      things: [
        ['archway', -500, 396, 116, 'blue'],
        ['standlamp', -580, 404, 56],
        ['standlamp', -420, 404, 56],
        ['pine', -640, 410, 120],
      ],
    },
    {
      name: 'schoolBattle',
      x: -190,
      y: 470,
      things: [
        ['inn', -190, 470, 104, 'teal'],
        ['bamboo', -290, 470, 160],
        ['drum', -92, 484, 60],
      ],
    },
    {
      name: 'kite',
      x: 130,
      y: 402,
      things: [
        ['house', 130, 402, 96, 'green'],
        ['kite', 60, 216, 34],
        ['kite', 190, 170, 42, '#3E8FA0'],
        ['kite', 290, 236, 26, '#E0AA3E'],
        ['willow', 240, 410, 110],
      ],
    },
    {
      name: 'darkNight',
      x: 440,
      y: 484,
      things: [
        ['tent', 390, 470, 92, '#4A4A6A'],
        ['tent', 498, 480, 76, '#3A3A5A'],
        ['stele', 440, 486, 66],
        ['flag', 560, 490, 96, '#33305A'],
      ],
    },
    {
      name: 'fairyland',
      x: 770,
      y: 330,
      things: [
        ['isle', 770, 300, 250, 'gold'],
        ['isle', 930, 220, 90, 'bare'],
        ['isle', 620, 240, 70, 'bare'],
      ],
    },
    {
      name: 'marry',
      x: 1080,
      y: 470,
      things: [
        ['tower', 1080, 462, 72, 'plum'],
        ['plum', 980, 476, 130],
        ['plum', 1182, 476, 130],
        ['lamppost', 1020, 492, 60],
      ],
    },
    {
      name: 'ghostValley',
      x: 1400,
      y: 410,
      things: [
        ['archway', 1400, 410, 124, 'grey'],
        ['bamboo', 1290, 424, 180],
        ['bamboo', 1510, 424, 190],
        ['rock', 1330, 430, 64],
        ['standlamp', 1470, 424, 56],
      ],
    },
  ];

/** The long map of the lands before the city: 3300 wide, to be scrolled. */
export function outlands(): Scenery {
  const scene = 'outlands';
  const width = 3300;
  const panel = width / 4;
  // Left edge of panel i: with panels of 825 these are -1650, -825, 0 and 825, so the fourth ends
  // at 1650.
  const at = (i: number) => -width / 2 + i * panel;
  const layers: SceneryLayer[] = [
    wide(
      scene,
      'sky',
      (brush) => {
        // One WIDTH is enough here although the map is wider: depth 0 means the sky does not shift
        // when the map scrolls.
        wash(brush, -EDGE, 0, WIDTH, 420, ['#B4C8AA', '#E2D9A2', '#F3DA9C']);
        disc(brush, 300, 108, 42, '#F6AE62', '#EFA058');
      },
      { depth: 0 },
      0,
      420,
    ),
  ];
  const across = (name: string, top: number, height: number, depth: number, painter: Parameters<typeof sheet>[3]) => {
    // All four panels get the same painter, which draws the whole map in map coordinates. It must
    // therefore give the same picture on each run, or hills and road would break at the seams.
    for (let i = 0; i < 4; i++) layers.push(sheet(scene, `${name}${i}`, [at(i), top, panel, height], painter, { depth }));
  };
  const hill = (far: boolean) => (brush: Parameters<typeof wash>[0]) => {
    // The dice are made inside the painter, not outside it, so each panel starts the same sequence
    // again and the hills match across panels.
    const roll = dice(far ? 'outfar' : 'outnear');
    for (let i = 0; i < 13; i++) {
      // Thirteen hills stand about 285 apart from -1720 to 1700, each pushed right by up to 90.
      // Every hill has a lower shoulder to its right, 0.7 as high.
      const [x, height, half] = [-1720 + i * 285 + roll() * 90, (far ? 190 : 130) + roll() * 80, 150 + roll() * 60];
      ridge(brush, {
        seed: `out${far}${i}`,
        peaks: [
          [x, height, half],
          [x + half * 0.6, height * 0.7, half * 0.8],
        ],
        foot: 356,
        colours: far ? ['#8FB0B0', '#BFD0B8', '#F0E4BE'] : ['#2F7480', '#5E9A84', '#D6D296'],
        near: !far,
        opacity: far ? 0.7 : 1,
      });
    }
  };
  across('far', 60, 300, 0.5, hill(true));
  across('near', 110, 250, 0.75, hill(false));
  across('ground', 320, 400, 1, (brush) => {
    // The edge swings between 340 and 352, close to the hills' foot at 356, so the ground takes
    // over where they dissolve.
    const edge = Array.from({ length: 13 }, (_, i) => [-1700 + i * 284, 344 + (i % 2 ? 8 : -4)] as const);
    land(brush, edge, HEIGHT, ['#D3D598', '#B4C582', '#8FAE72'], '#8A9A56');
    streaks(brush, scene, -1700, 360, 3400, 320, '#7F9C58', 90, 0.18);
    grass(brush, scene, -1700, 380, 3400, 200, 130);
    // The road passes below the entrances in list order, so the list must stay sorted by x. The
    // floor of 430 keeps high places from pulling it up: the entrance at y 330 gives 430 + 66 =
    // 496.
    road(
      brush,
      OUTLANDS.map(({ x, y }, i) => [x, Math.max(y, 430) + (i % 2 ? 66 : 48)] as const),
      26,
    );
    river(
      brush,
      scene,
      [
        [-1720, 640],
        [-1200, 610],
        [-700, 650],
        [-100, 616],
        [500, 652],
        [1100, 612],
        [1720, 640],
      ],
      54,
    );
  });
  // Each sheet reaches 250 to either side of its entrance and from y -10 to 550; things of a place
  // have to fit inside that.
  for (const { name, x, things } of OUTLANDS)
    layers.push(sheet(scene, name, [x - 250, -10, 500, 560], (brush): Light[] => place(brush, name, things)));
  across('front', 540, 200, 1, (brush) => {
    place(brush, scene, [
      ...pair('boat', 420, 632, 90),
      ['boat', 1180, 622, 100],
      ...pair('lotus', 860, 636, 13),
      ...pair('willow', 1600, 716, 150),
      ...pair('plum', 640, 712, 130),
      ...pair('bush', 240, 706, 56, '#F2A9B4'),
      ...pair('rock', 1050, 708, 90),
      ...pair('bush', 1330, 706, 60),
    ]);
  });
  layers.push(paper(scene));
  // Places use another system than the painting: y counts upwards from mid-height, and the point
  // sits 22 below the entrance. An entrance painted at 400 thus ends up 52 higher than one at 452.
  return {
    key: scene,
    width,
    height: HEIGHT,
    layers,
    places: Object.fromEntries(OUTLANDS.map(({ name, x, y }) => [name, { x, y: HEIGHT / 2 - y - 22 }])),
  };
}
