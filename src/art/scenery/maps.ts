import { dice, fade, mix } from '../brush';
import { cloud, disc, grass, land, ridge, river, road, streaks, through, wash } from './nature';
import { HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, WIDTH, wide } from './stage';
import { pair, place, type Thing } from './things';

const EDGE = WIDTH / 2;
type Point = readonly [x: number, y: number];

/** Ten levels on their winding way, with the river that crosses it. */
const ROUTES: readonly { readonly stops: readonly Point[]; readonly river: readonly Point[] }[] = [
  {
    stops: [
      [-490, 575],
      [-344, 552],
      [-246, 440],
      [-104, 384],
      [22, 424],
      [82, 304],
      [212, 264],
      [292, 388],
      [394, 296],
      [512, 404],
    ],
    river: [
      [-EDGE - 20, 240],
      [-640, 262],
      [-460, 296],
      [-280, 246],
      [-90, 292],
      [52, 500],
      [200, 524],
      [330, 506],
      [470, 560],
      [640, 606],
      [EDGE + 20, 590],
    ],
  },
  {
    stops: [
      [-500, 226],
      [-370, 296],
      [-410, 436],
      [-272, 536],
      [-110, 500],
      [-40, 356],
      [118, 290],
      [242, 414],
      [372, 500],
      [502, 372],
    ],
    river: [
      [-150, -20],
      [-196, 110],
      [-160, 240],
      [-210, 380],
      [-192, 520],
      [-226, 640],
      [-190, 750],
    ],
  },
  {
    stops: [
      [-490, 410],
      [-352, 322],
      [-212, 236],
      [-76, 326],
      [-120, 470],
      [30, 548],
      [182, 496],
      [262, 352],
      [400, 262],
      [512, 404],
    ],
    river: [
      [-EDGE - 20, 540],
      [-640, 520],
      [-470, 528],
      [-330, 590],
      [-230, 660],
      [-180, 750],
    ],
  },
  {
    stops: [
      [-480, 556],
      [-452, 400],
      [-322, 286],
      [-170, 366],
      [-40, 474],
      [122, 540],
      [244, 426],
      [182, 284],
      [340, 226],
      [494, 334],
    ],
    river: [
      [-EDGE - 20, 130],
      [-560, 160],
      [-360, 140],
      [-180, 200],
      [-30, 296],
      [62, 400],
      [36, 520],
      [60, 640],
      [40, 750],
    ],
  },
];

interface Country {
  readonly paper: string;
  readonly hill: readonly [string, string, string];
  readonly trees: readonly string[];
  /** Beside the sixth stop and behind the last one. */
  readonly town: readonly [string, string | undefined];
  readonly fort: readonly [string, string | undefined];
  readonly water?: readonly [string, string];
}

const GREEN = ['#2F7480', '#5E9A84', '#E3CB8C'] as const;
const COUNTRIES: readonly Country[] = [
  {
    paper: '#D9D2B8',
    hill: ['#34506A', '#6E8A90', '#D0C8A4'],
    trees: ['willow', 'pine'],
    town: ['house', 'grey'],
    fort: ['tower', 'grey'],
    water: ['#2C4A60', '#7A9AA4'],
  },
  { paper: '#EBD9AE', hill: GREEN, trees: ['pine', 'willow'], town: ['inn', 'teal'], fort: ['inn', 'red'] },
  {
    paper: '#ECDDB0',
    hill: ['#2F7480', '#7AA878', '#E6D294'],
    trees: ['willow', 'plum'],
    town: ['inn', 'blue'],
    fort: ['palace', 'gold'],
  },
  {
    paper: '#F0DCC0',
    hill: ['#4E8A7C', '#A4BE90', '#F0D4B0'],
    trees: ['plum', 'plum'],
    town: ['house', 'plum'],
    fort: ['tower', 'plum'],
  },
  {
    paper: '#DCC29A',
    hill: ['#5A4A4E', '#96705C', '#DCB484'],
    trees: ['pine', 'furnace'],
    town: ['furnace', undefined],
    fort: ['inn', 'grey'],
    water: ['#A8502C', '#F0B060'],
  },
  {
    paper: '#F0D49A',
    hill: ['#B87842', '#DCA662', '#F2D294'],
    trees: ['tent', 'rock'],
    town: ['tent', '#B8402C'],
    fort: ['tower', 'gold'],
    water: ['#3F8C90', '#A8D0B4'],
  },
  {
    paper: '#DDE0C4',
    hill: ['#4F8A84', '#94B8A0', '#DEDFB8'],
    trees: ['willow', 'bamboo'],
    town: ['house', 'teal'],
    fort: ['inn', 'green'],
    water: ['#3F8A8C', '#A4D0BC'],
  },
  {
    paper: '#E8E4D6',
    hill: ['#5A7C94', '#A8BEC8', '#ECE8DA'],
    trees: ['pine', 'yurt'],
    town: ['yurt', undefined],
    fort: ['yurt', undefined],
    water: ['#5A8CA4', '#C4DCE0'],
  },
  {
    paper: '#DCE0C8',
    hill: ['#2F6C88', '#6EA4A4', '#DCDCB4'],
    trees: ['pine', 'wreck'],
    town: ['house', 'blue'],
    fort: ['isle', 'teal'],
    water: ['#2C6A94', '#84BCC4'],
  },
  {
    paper: '#EAD8AC',
    hill: ['#2C6470', '#5C9484', '#E0CC94'],
    trees: ['pine', 'pine'],
    town: ['archway', 'teal'],
    fort: ['tower', 'teal'],
  },
  {
    paper: '#CFC8BC',
    hill: ['#3A3E5E', '#74789A', '#CCC0B0'],
    trees: ['pine', 'stele'],
    town: ['wall', undefined],
    fort: ['tower', 'grey'],
    water: ['#34406A', '#8A94B4'],
  },
  {
    paper: '#EAD2A4',
    hill: ['#5A4A78', '#9A8498', '#E6C498'],
    trees: ['standlamp', 'pine'],
    town: ['inn', 'red'],
    fort: ['palace', 'gold'],
    water: ['#3A4E84', '#90A0BC'],
  },
];

/** The campaign map of a chapter; places "1" to "10" are its levels. */
export function mapScenery(chapter: number): Scenery {
  const index = Math.max(1, Math.floor(chapter) || 1) - 1;
  const country = COUNTRIES[index % COUNTRIES.length];
  const { stops, river: stream } = ROUTES[(index + 3) % ROUTES.length];
  const scene = `map${index + 1}`;
  const roll = dice(scene);
  const free = (x: number, y: number, wide: number, high: number, others: readonly Point[], apart: number) =>
    stops.every(([sx, sy]) => Math.abs(sx - x) > wide || sy < y - high || sy > y + 44) &&
    others.every((other) => Math.hypot(other[0] - x, (other[1] - y) * 1.5) > apart);
  const hills: [number, number, number][] = [];
  const wet = (x: number, y: number, gap: number) =>
    stream.some((point, i) => {
      const next = stream[i + 1];
      if (!next) return false;
      for (let t = 0; t < 1; t += 0.1)
        if (Math.abs(point[0] + (next[0] - point[0]) * t - x) < gap && Math.abs(point[1] + (next[1] - point[1]) * t - y) < gap)
          return true;
      return false;
    });
  for (let i = 0; i < 400 && hills.length < 12; i++) {
    const [x, y] = [(roll() - 0.5) * WIDTH * 0.98, 190 + roll() * 450];
    if (
      free(
        x,
        y,
        62,
        92,
        hills.map(([hx, hy]) => [hx, hy] as const),
        200,
      ) &&
      !wet(x, y - 20, 58)
    )
      hills.push([x, y, 92 + roll() * 46]);
  }
  hills.sort((a, b) => a[1] - b[1]);
  const things: Thing[] = [];
  const fort = stops[9];
  // The town stands beside a stop in the middle of the way, on dry ground.
  const sites = [5, 4, 6, 3].flatMap((i) => [-94, 94].map((gap): Point => [stops[i][0] + gap, stops[i][1] - 8]));
  const town = sites.find(([x, y]) => !wet(x, y - 16, 52) && free(x, y, 66, 84, [], 0)) ?? sites[0];
  const tall = (kind: string) => (kind === 'tower' ? 40 : kind === 'isle' ? 120 : kind === 'palace' ? 100 : 64);
  things.push([country.town[0], town[0], town[1], tall(country.town[0]), country.town[1]]);
  things.push([
    country.fort[0],
    fort[0] + (country.fort[0] === 'isle' ? 60 : 12),
    fort[1] - (country.fort[0] === 'isle' ? 90 : 24),
    tall(country.fort[0]) * 1.15,
    country.fort[1],
  ]);
  for (let i = 0; i < 500 && things.length < 20; i++) {
    const [x, y] = [(roll() - 0.5) * WIDTH * 0.96, 150 + roll() * 510];
    if (
      !free(
        x,
        y,
        58,
        70,
        [...things.map(([, tx, ty]) => [tx, ty] as const), ...hills.map(([hx, hy]) => [hx, hy - 20] as const)],
        92,
      ) ||
      wet(x, y - 4, 48)
    )
      continue;
    const kind = i % 3 === 0 ? 'bush' : country.trees[i % 2];
    things.push([kind, x, y, kind === 'bush' ? 42 : 74 + roll() * 16]);
  }
  things.sort((a, b) => a[2] - b[2]);
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'sheet', (brush) => {
        wash(brush, -EDGE, 0, WIDTH, HEIGHT, [
          mix(country.paper, '#FFF8E0', 0.15),
          country.paper,
          mix(country.paper, '#C8A468', 0.2),
        ]);
        streaks(brush, scene, -EDGE, 0, WIDTH, HEIGHT, mix(country.hill[1], country.paper, 0.5), 26, 0.26);
        const middle = brush.createRadialGradient(0, 340, 30, 0, 340, 620);
        middle.addColorStop(0, fade('#FFF8DC', 0.4));
        middle.addColorStop(1, fade('#FFF8DC', 0));
        brush.fillStyle = middle;
        brush.fillRect(-EDGE, 0, WIDTH, HEIGHT);
      }),
      wide(scene, 'river', (brush) => river(brush, scene, stream, 44, ...(country.water ?? (['#2F7C86', '#8FC4AE'] as const)))),
      ...[0, 1].map((part) =>
        wide(scene, `hills${part}`, (brush) => {
          const half = Math.ceil(hills.length / 2);
          for (const [i, [x, y, height]] of hills.slice(part * half, part * half + half).entries()) {
            const width = height * 0.98;
            ridge(brush, {
              seed: `${scene}${part}${i}`,
              peaks: [
                [x, height, width],
                [x + width * 0.62, height * 0.62, width * 0.66],
                [x - width * 0.62, height * 0.5, width * 0.6],
              ],
              foot: y,
              colours: country.hill,
              near: true,
            });
          }
        }),
      ),
      wide(scene, 'way', (brush) => {
        brush.lineCap = 'round';
        brush.lineJoin = 'round';
        for (const [width, colour, dash] of [
          [13, fade('#8A6A34', 0.22), []],
          [10.5, fade('#FBF2D6', 0.9), []],
          [4.4, '#8A3A22', [0.1, 13]],
        ] as const) {
          brush.lineWidth = width;
          brush.strokeStyle = colour;
          brush.setLineDash([...dash]);
          brush.beginPath();
          through(brush, stops);
          brush.stroke();
        }
        brush.setLineDash([]);
      }),
      wide(scene, 'things', (brush) => {
        place(brush, scene, things);
      }),
      wide(
        scene,
        'clouds',
        (brush) => {
          for (const [i, [x, y, width]] of [
            [-600, 128, 210],
            [420, 104, 200],
            [610, 132, 230],
            [630, 640, 220],
            [-640, 660, 200],
            [-790, 380, 170],
            [790, 400, 170],
          ].entries())
            cloud(brush, `${scene}${i}`, x, y, width, { fill: mix(country.paper, '#FFFAEA', 0.6), opacity: 0.96 });
        },
        { depth: 1.1, drift: { x: 22, y: 0, seconds: 48 } },
      ),
      paper(scene),
    ],
    places: Object.fromEntries(stops.map(([x, y], i) => [String(i + 1), { x, y: HEIGHT / 2 - y }])),
  };
}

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
  const at = (i: number) => -width / 2 + i * panel;
  const layers: SceneryLayer[] = [
    wide(
      scene,
      'sky',
      (brush) => {
        wash(brush, -EDGE, 0, WIDTH, 420, ['#B4C8AA', '#E2D9A2', '#F3DA9C']);
        disc(brush, 300, 108, 42, '#F6AE62', '#EFA058');
      },
      { depth: 0 },
      0,
      420,
    ),
  ];
  const across = (name: string, top: number, height: number, depth: number, painter: Parameters<typeof sheet>[3]) => {
    for (let i = 0; i < 4; i++) layers.push(sheet(scene, `${name}${i}`, [at(i), top, panel, height], painter, { depth }));
  };
  const hill = (far: boolean) => (brush: Parameters<typeof wash>[0]) => {
    const roll = dice(far ? 'outfar' : 'outnear');
    for (let i = 0; i < 13; i++) {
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
    const edge = Array.from({ length: 13 }, (_, i) => [-1700 + i * 284, 344 + (i % 2 ? 8 : -4)] as const);
    land(brush, edge, HEIGHT, ['#D3D598', '#B4C582', '#8FAE72'], '#8A9A56');
    streaks(brush, scene, -1700, 360, 3400, 320, '#7F9C58', 90, 0.18);
    grass(brush, scene, -1700, 380, 3400, 200, 130);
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
  return {
    key: scene,
    width,
    height: HEIGHT,
    layers,
    places: Object.fromEntries(OUTLANDS.map(({ name, x, y }) => [name, { x, y: HEIGHT / 2 - y - 22 }])),
  };
}
