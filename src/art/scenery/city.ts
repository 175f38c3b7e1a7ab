/*
 * Composes the home city as a stack of layers painted from far to near, in a day or a night
 * version, and supplies the same houses singly for use elsewhere. One table of houses feeds the
 * rows in the scenery, the lit-window overlays, the door places and the lookup by name, which
 * falls back to the first entry for an unknown name. Painters share stage coordinates: x is 0 in
 * the middle, y counts down from the top. The scenery builder hands them to the stage helpers with
 * a name, a depth and a band of rows, and sets rows of houses between groves. Groves with lamps
 * return their lights.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade } from '../brush';
import { boat, bridge, flag, heightOf, lamppost, lightsOf } from './building';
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
  river,
  road,
  rock,
  streaks,
  wash,
  willow,
} from './nature';
import { HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, shine, skyLantern, WIDTH, wide } from './stage';
import { doorsOf, rowOfHouses, type TownHouse } from './town';

const BROWN = '#7A4A30';
/**
 * Half the stage width, so ground that must span the stage runs from -EDGE to EDGE.
 */
const EDGE = WIDTH / 2;

/** Houses of the home city, by tier from the palace row to the river; names are those on their boards. */
const HOUSES: readonly TownHouse[] = [
  { name: '书院', tier: 0, x: -472, y: 302, wall: 92, roof: 'grey', timber: BROWN, terrace: 12, rise: 34 },
  {
    name: '群芳阁',
    tier: 0,
    x: -248,
    y: 312,
    wall: 92,
    roof: 'plum',
    floors: 2,
    taper: 0.78,
    lanterns: true,
    timber: '#94424A',
    rise: 36,
  },
  {
    name: '主殿',
    tier: 0,
    x: 0,
    y: 303,
    wall: 176,
    roof: 'gold',
    floors: 3,
    taper: 0.78,
    high: 44,
    terrace: 28,
    rise: 47,
    bays: 5,
    lanterns: true,
    pearl: true,
  },
  { name: '占卜之屋', tier: 0, x: 244, y: 307, wall: 62, roof: 'teal', floors: 5, taper: 0.94, high: 28, rise: 29, pearl: true },
  {
    name: '藏宝楼',
    tier: 0,
    x: 484,
    y: 307,
    wall: 84,
    roof: 'green',
    floors: 2,
    taper: 0.76,
    lanterns: true,
    timber: BROWN,
    rise: 36,
  },
  {
    name: '招贤馆',
    tier: 1,
    x: -390,
    y: 433,
    wall: 126,
    roof: 'blue',
    floors: 2,
    taper: 0.74,
    lanterns: true,
    bays: 5,
    high: 38,
    rise: 42,
  },
  { name: '兵器坊', tier: 1, x: -200, y: 425, wall: 76, roof: 'grey', timber: BROWN, rise: 36 },
  { name: '演武场', tier: 1, x: 172, y: 427, wall: 106, roof: 'red', bays: 3, lanterns: true, rise: 36 },
  { name: '酒楼', tier: 1, x: 370, y: 433, wall: 96, roof: 'blue', bays: 3, lanterns: true, timber: BROWN, rise: 36 },
  { name: '刺客营', tier: 2, x: -456, y: 546, wall: 94, roof: 'red', timber: '#7A2E22', rise: 36 },
  { name: '神秘集市', tier: 2, x: -220, y: 541, wall: 114, roof: 'green', bays: 5, lanterns: true, timber: BROWN, rise: 36 },
  { name: '医馆', tier: 2, x: 232, y: 545, wall: 88, roof: 'blue', timber: BROWN, rise: 36 },
  {
    name: '征战门',
    tier: 2,
    x: 496,
    y: 546,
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
];

/** How a house of the home city is built, by the name on its board. */
export const cityHouse = (name: string): TownHouse => HOUSES.find((house) => house.name === name) ?? HOUSES[0];

/** The lit windows of each house of the home city, to be laid over it; from the middle of the stage, upward. */
export const cityWindows = () =>
  HOUSES.map((house) => {
    // Leaves 66 units on either side of the wall; the 26 added to the height split into ABOVE_FOOT
    // (12) below the foot line and 14 above the top. The constant is declared further down, which
    // works because it is read only when the function is called, after the module has loaded.
    const [width, height] = [house.wall + 132, heightOf(house) + 26];
    const picture = {
      key: `scenery/city/windows/${house.name}`,
      width,
      height,
      paint: (brush: Brush) => {
        brush.translate(width / 2 - house.x, height - ABOVE_FOOT - house.y);
        // Lights are given in stage coordinates, so this has to follow the translate.
        shine(brush, lightsOf(house));
      },
    };
    // Turns the downward y into one counted upward from the stage middle and gives the centre of
    // the picture, not its foot. With y 302 and a height of 100, the picture is 126 high and y is
    // HEIGHT / 2 - 302 - 12 + 63, that is stage row 251.
    return { picture, x: house.x, y: HEIGHT / 2 - house.y - ABOVE_FOOT + height / 2 };
  });
/** How far below the terrace the halo of the lowest light reaches. */
const ABOVE_FOOT = 12;

/** The evening gold, or a sky full of stars. */
function sky(brush: Brush, night: boolean): void {
  wash(brush, -EDGE, 0, WIDTH, 420, night ? ['#141B40', '#28305F', '#4A5088'] : ['#B4C8AA', '#E2D9A2', '#F3DA9C']);
  if (!night) return;
  // Stars take four rolls apiece from one sequence, in the order opacity, size, x, y. An extra
  // roll or a changed order shifts the values of everything after it.
  const roll = dice('stars');
  for (let i = 0; i < 150; i++) {
    // For rolls from 0 to 1 the opacity lies between 0.25 and 0.85, the radius between 0.5 and
    // 1.6, and the stars stay within the top 250 rows.
    brush.fillStyle = fade('#FFF2D0', 0.25 + roll() * 0.6);
    const size = 0.5 + roll() * 1.1;
    brush.beginPath();
    brush.arc((roll() - 0.5) * WIDTH, roll() * 250, size, 0, Math.PI * 2);
    brush.fill();
  }
}

/** Hills behind the haze. */
function farHills(brush: Brush): void {
  const colours = ['#8FB0B0', '#BFD0B8', '#F0E4BE'] as const;
  for (const [x, height, half] of [
    [-700, 170, 190],
    [-390, 236, 170],
    [-260, 190, 150],
    [60, 190, 190],
    [330, 214, 180],
    [420, 190, 150],
    [560, 246, 170],
    [760, 200, 170],
  ]) {
    // One table entry becomes two peaks, the second lower, narrower and half a half-width to the
    // right: [-700, 170, 190] adds a peak at x -605, height 112.2, half-width 152. The seed is
    // built from x, so moving a hill changes its seed too, and two entries with equal x would
    // share one.
    ridge(brush, {
      seed: `far${x}`,
      peaks: [
        [x, height, half],
        [x + half * 0.5, height * 0.66, half * 0.8],
      ],
      foot: 336,
      colours,
      opacity: 0.72,
    });
  }
}

/** Clouds between the hills. */
function clouds(brush: Brush): void {
  // These letters go on in the two groves below without a repeat, as do the numbers given to trees
  // and rocks; a new cloud or tree should take an unused one.
  cloud(brush, 'a', -472, 140, 176);
  cloud(brush, 'b', 204, 116, 176);
  cloud(brush, 'c', 520, 168, 130);
  cloud(brush, 'd', -740, 120, 150);
}

/** The hills around the bend, with their trees. */
function nearHills(brush: Brush): void {
  const colours = ['#2F7480', '#5E9A84', '#D6D296'] as const;
  // Each inner list is one connected ridge of [x, height, half-width] peaks, passed on whole.
  const chains: [number, number, number][][] = [
    [
      [-150, 206, 170],
      [-262, 158, 130],
      [-30, 236, 150],
      [-205, 190, 110],
    ],
    [
      [96, 214, 160],
      [172, 190, 140],
      [262, 142, 130],
    ],
    [
      [-640, 240, 240],
      [-500, 162, 150],
      [-780, 200, 180],
      [-560, 214, 130],
    ],
    [
      [620, 244, 210],
      [490, 158, 150],
      [760, 216, 180],
      [560, 204, 120],
    ],
  ];
  // The seed comes from the position in the list, so reordering or inserting chains changes the
  // seeds of those that move.
  for (const [i, peaks] of chains.entries()) ridge(brush, { seed: `near${i}`, peaks, foot: 334, colours, near: true });
}

/** Three cranes on their way home. */
function cranes(brush: Brush): void {
  // The positions must fit the small sheet the flock is given, x -200 to -30 and y 40 to 120.
  crane(brush, -161, 84, 46);
  crane(brush, -111, 68, 37);
  crane(brush, -75, 95, 33);
}

/** Where the palace stands. */
function palaceTerrace(brush: Brush): void {
  // The haze starts fully transparent, so it has no hard upper edge over the hills. It ends at row
  // 328, below the land's edge at 312 to 322, and the land painted next covers the overlap.
  wash(brush, -EDGE, 218, WIDTH, 110, ['rgba(220,213,160,0)', '#D9D49C', '#CBCF92']);
  land(
    brush,
    [
      [-EDGE, 318],
      [-420, 322],
      [-120, 314],
      [200, 322],
      [520, 312],
      [EDGE, 322],
    ],
    480,
    ['#CFCF92', '#B9C686'],
    '#9AA05E',
  );
  streaks(brush, 'city0', -EDGE, 250, WIDTH, 130, '#8FA060', 16, 0.16);
  road(
    brush,
    [
      [-EDGE, 330],
      [-520, 326],
      [-250, 334],
      [0, 322],
      [260, 330],
      [520, 330],
      [EDGE, 324],
    ],
    22,
  );
}

/** Below it the terrace of the guest houses, with the way across. */
function guestTerrace(brush: Brush): void {
  // This edge, at 350 to 372, lies above row 480 where the palace ground ends, so no gap opens
  // between the terraces. It must be painted after the palace ground to cover it.
  land(
    brush,
    [
      [-EDGE, 366],
      [-520, 372],
      [-250, 356],
      [0, 350],
      [220, 372],
      [470, 352],
      [EDGE, 366],
    ],
    560,
    ['#C3CC8C', '#AEC07E'],
    '#8A9A56',
  );
  streaks(brush, 'city1', -EDGE, 370, WIDTH, 90, '#7F9C58', 14, 0.16);
  grass(brush, 'city1', -EDGE, 380, WIDTH, 90, 44, '#5E8F4E');
  road(
    brush,
    [
      [-EDGE, 452],
      [-560, 450],
      [-400, 444],
      [-200, 452],
      [0, 446],
    ],
    24,
  );
  // Comes in from the right and ends at the same point as the left road, [0, 446], which the
  // square later covers.
  road(
    brush,
    [
      [EDGE, 462],
      [520, 448],
      [330, 452],
      [130, 440],
      [0, 446],
    ],
    24,
  );
}

/** And the one of the markets, down to the river. */
function marketTerrace(brush: Brush): void {
  // Overlaps the guest terrace in the same way: its edge is at 474 to 492, while that ground runs
  // on to 560.
  land(
    brush,
    [
      [-EDGE, 488],
      [-560, 478],
      [-300, 490],
      [-100, 480],
      [120, 488],
      [360, 474],
      [600, 492],
      [EDGE, 480],
    ],
    720,
    ['#B9C784', '#9DB877', '#8FAE72'],
    '#7E9450',
  );
  streaks(brush, 'city2', -EDGE, 490, WIDTH, 80, '#6F9455', 14, 0.16);
  grass(brush, 'city2', -EDGE, 500, WIDTH, 64, 44, '#5E8F4E');
  road(
    brush,
    [
      [-620, 578],
      [-400, 560],
      [-190, 562],
      [-40, 540],
    ],
    20,
  );
  // Starts inside the square's outer ellipse: (70 / 92)² + (12 / 31.28)² is about 0.73, less than
  // 1. The square hides the blunt end as long as it is painted later.
  road(
    brush,
    [
      [70, 462],
      [190, 500],
      [330, 556],
      [560, 566],
    ],
    22,
  );
}

/** The round place where four ways meet. */
function square(brush: Brush): void {
  brush.fillStyle = '#F3E5BF';
  brush.strokeStyle = fade('#8A6A34', 0.7);
  // The larger ellipse goes first, because the fill of the smaller one would otherwise be painted
  // over.
  for (const [half, width] of [
    [92, 1.6],
    [80, 1.1],
  ]) {
    brush.lineWidth = width;
    brush.beginPath();
    brush.ellipse(0, 450, half, half * 0.34, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
  brush.strokeStyle = fade('#B98A42', 0.85);
  brush.lineWidth = 2.6;
  brush.save();
  brush.translate(0, 450);
  // Flattens the ring of curls to lie on the ground. The strokes are made under this scale, so
  // their lines are flattened as well.
  brush.scale(1, 0.36);
  for (let i = 0; i < 6; i++) {
    // Six curls, 60 degrees apart, begin at 0.3 radians. The first is at about (49.7, 15.4) before
    // scaling, which puts it near (49.7, 455.5) on the stage.
    const turn = (i * Math.PI) / 3 + 0.3;
    curl(brush, Math.cos(turn) * 52, Math.sin(turn) * 52, 14, 1.4, turn);
    brush.stroke();
  }
  // Undoes the shift and scale only; the colours and line width set before the save stay on the
  // brush.
  brush.restore();
}

/** The palace's own way down to the bridge, across all terraces. */
function palaceWay(brush: Brush): void {
  // Passes straight through the square at row 450, so it too has to be painted before the square.
  road(
    brush,
    [
      [0, 318],
      [0, 450],
      [0, 574],
    ],
    36,
  );
}

/** The river and its banks. */
function riverBend(brush: Brush): void {
  land(
    brush,
    [
      [-EDGE, 640],
      [0, 640],
      [EDGE, 640],
    ],
    720,
    ['#A9C07E', '#7FA468'],
    '#7E9450',
  );
  // The ends lie 30 units outside the stage, which keeps them out of sight.
  river(
    brush,
    'city',
    [
      [-EDGE - 30, 586],
      [-560, 590],
      [-260, 606],
      [0, 618],
      [240, 612],
      [500, 592],
      [EDGE + 30, 584],
    ],
    62,
  );
  lotus(brush, -152, 594, 12);
  lotus(brush, 434, 600, 12);
  lotus(brush, -700, 588, 12);
}

/** Trees behind the palace row. */
function palaceGrove(brush: Brush): void {
  pine(brush, '1', -552, 302, 90);
  pine(brush, '2', -398, 300, 82, true);
  plum(brush, '3', -322, 310, 82);
  plum(brush, '4', -168, 310, 78, '#F2A9B4', true);
  pine(brush, '5', 372, 306, 74);
  pine(brush, '6', 584, 312, 96, true);
  willow(brush, '7', -690, 318, 100);
  plum(brush, '8', 716, 316, 100);
}

/** Trees, clouds and lamps between the palace row and the guest houses. */
function guestGrove(brush: Brush): Light[] {
  const lights: Light[] = [];
  // Bushes stand at the feet of the palace row and are drawn over it; the trees further down,
  // around row 430, are drawn before the guest houses and so fall behind them. Bushes 0, 3 and 6
  // are pink.
  for (const [i, [x, y]] of [
    [-524, 304],
    [-96, 306],
    [96, 306],
    [-300, 316],
    [-196, 314],
    [306, 308],
    [430, 308],
    [538, 310],
  ].entries())
    bush(brush, `b${i}`, x, y, 32, i % 3 === 0 ? '#F2A9B4' : '');
  pine(brush, '11', -116, 306, 82);
  pine(brush, '12', 116, 306, 82, true);
  rock(brush, '13', -570, 354, 28);
  cloud(brush, 'g', -606, 342, 134, { opacity: 0.94 });
  cloud(brush, 'h', -120, 358, 104, { opacity: 0.94 });
  cloud(brush, 'i', 112, 360, 112, { opacity: 0.94 });
  cloud(brush, 'j', 340, 358, 96, { opacity: 0.94 });
  cloud(brush, 'k', 590, 346, 140, { opacity: 0.94 });
  pine(brush, '14', -498, 434, 122);
  pine(brush, '15', -106, 420, 84, true);
  willow(brush, '16', -296, 430, 84);
  willow(brush, '17', 276, 430, 84);
  pine(brush, '18', 474, 430, 88);
  pine(brush, '19', 570, 430, 118, true);
  plum(brush, '20', 74, 424, 74);
  // Two pairs of lamps flank the palace way, the farther pair first.
  for (const y of [350, 402]) {
    lights.push(lamppost(brush, -40, y, 34), lamppost(brush, 40, y, 34, true));
  }
  return lights;
}

/** Trees and lamps between the guest houses and the markets. */
function marketGrove(brush: Brush): Light[] {
  const lights: Light[] = [];
  // Again two depths in one layer: these bushes go in front of the guest houses, while the trees
  // near row 560 are covered by the market houses where they overlap.
  for (const [i, [x, y]] of [
    [-480, 442],
    [-306, 442],
    [-136, 432],
    [100, 434],
    [246, 436],
    [306, 440],
    [442, 440],
  ].entries())
    bush(brush, `c${i}`, x, y, 34, ['', '#FFF0C0', ''][i % 3]);
  flag(brush, 100, 432, 68, '#C8341E');
  lights.push(lamppost(brush, -342, 452, 34), lamppost(brush, 298, 452, 34));
  cloud(brush, 'm', -622, 452, 124, { opacity: 0.94 });
  cloud(brush, 'n', 640, 462, 130, { opacity: 0.94 });
  willow(brush, '21', -600, 558, 92);
  willow(brush, '22', -354, 556, 88);
  willow(brush, '23', 366, 556, 80);
  willow(brush, '24', 650, 566, 100);
  plum(brush, '25', -106, 558, 90);
  plum(brush, '26', 96, 560, 92, '#F2A9B4', true);
  plum(brush, '27', -736, 566, 104);
  rock(brush, '28', -78, 556, 26);
  lights.push(lamppost(brush, -42, 534, 36), lamppost(brush, 42, 534, 36, true));
  return lights;
}

/** Bushes, flags and a boat along the river. */
function riverside(brush: Brush): Light[] {
  // Colours repeat every three bushes, so inserting one recolours those after it.
  for (const [i, [x, y]] of [
    [-412, 552],
    [-296, 550],
    [-138, 548],
    [160, 552],
    [306, 552],
    [414, 554],
    [592, 556],
  ].entries())
    bush(brush, `d${i}`, x, y, 38, ['#F2A9B4', '', '#F0B84A'][i % 3]);
  flag(brush, -524, 552, 74, '#B8301E');
  flag(brush, -390, 546, 70, '#2F6FA0');
  return [boat(brush, 268, 600, 90)];
}

/** Reeds at both sides, close to whoever looks. */
function shoreReeds(brush: Brush): void {
  // The reeds are rooted 6 below the stage's lower edge, and the right clump starts 190 in from
  // the side to end at it.
  reeds(brush, 'city', -EDGE, HEIGHT + 6, 190, 96, '#46301A');
  reeds(brush, 'city2', EDGE - 190, HEIGHT + 6, 190, 96, '#46301A');
}

/** Sky lanterns above the city at night, each with its size. */
const LANTERNS: readonly (readonly [x: number, y: number, size: number])[] = [
  [-310, 102, 11],
  [-220, 58, 12],
  [-140, 110, 16],
  [-60, 50, 10],
  [50, 32, 8],
  [100, 82, 14],
  [180, 36, 9],
  [260, 118, 11],
  [-560, 140, 9],
  [-480, 60, 9],
  [540, 150, 10],
  [700, 90, 13],
  [-720, 80, 12],
];

/** The home city at the river bend, by day or with a thousand lamps at night. */
export function cityScenery(night: boolean): Scenery {
  // Prefixes the layers and serves as the key of the result, which keeps day and night pictures
  // apart.
  const scene = night ? 'citynight' : 'city';
  // Fills in the scene name and the night setting. Painters keep stage coordinates, so top and
  // height must enclose what they draw: the ground band of 218 to 720 begins where the palace haze
  // does.
  const add = (
    name: string,
    depth: number,
    top: number,
    height: number,
    painter: Parameters<typeof wide>[2],
    drift?: SceneryLayer['drift'],
  ) => wide(scene, name, painter, { depth, drift, night }, top, height);
  const houses = (tier: number) => rowOfHouses(scene, HOUSES, tier, { night });
  // Both sheets are centred on the disc: for the sun, 230 + 140 = 370 and -48 + 140 = 92.
  const light = night
    ? sheet(scene, 'moon', [150, -130, 440, 440], (brush) => disc(brush, 370, 92, 34, '#FFF6D2', '#EFE0AE', 6.4), { depth: 0.02 })
    : sheet(scene, 'sun', [230, -48, 280, 280], (brush) => disc(brush, 370, 92, 34, '#F6AE62', '#EFA058'), { depth: 0.02 });
  const flock = sheet(scene, 'cranes', [-200, 40, 170, 80], cranes, { depth: 0.2, drift: { x: 60, y: 10, seconds: 24 } });
  /** Every other lantern; the two halves rise at their own pace. */
  const lanterns = (half: 0 | 1) => {
    const paint = (brush: Brush) => {
      // Even positions go to half 0, seven of the thirteen, and odd ones to half 1. A lantern
      // inserted in the middle swaps the halves of those behind it.
      for (const [i, [x, y, size]] of LANTERNS.entries()) if (i % 2 === half) skyLantern(brush, x, y, size);
    };
    const drift = half ? { x: 14, y: 18, seconds: 17 } : { x: -10, y: 18, seconds: 23 };
    return wide(scene, `lanterns${half}`, paint, { depth: 0.3, drift }, -40, 260);
  };
  // The order of the list sets what covers what, not the depth: the lanterns come after the reeds
  // although their depth is smaller. Each grove has to stay between the rows of houses it belongs
  // to.
  const layers: SceneryLayer[] = [
    wide(scene, 'sky', (brush) => sky(brush, night), { depth: 0 }, 0, 420),
    light,
    add('far', 0.1, 90, 250, farHills),
    add('clouds', 0.15, 40, 190, clouds, { x: 26, y: 0, seconds: 60 }),
    add('near', 0.25, 78, 262, nearHills),
    ...(night ? [] : [flock]),
    add('ground', 1, 218, 502, (brush) => {
      // From far to near, then the way across the terraces, and the square last to cover the ends
      // of the roads.
      palaceTerrace(brush);
      guestTerrace(brush);
      marketTerrace(brush);
      palaceWay(brush);
      square(brush);
    }),
    add('river', 1, 540, 180, riverBend),
    add('bridge', 1, 530, 130, (brush) => bridge(brush, 0, 566, 638, 38)),
    add('grove0', 1, 180, 150, palaceGrove),
    ...houses(0),
    add('grove1', 1, 200, 246, guestGrove),
    ...houses(1),
    add('grove2', 1, 340, 250, marketGrove),
    ...houses(2),
    add('grove3', 1, 470, 180, riverside),
    add('reeds', 1.25, 600, 120, shoreReeds),
    ...(night ? [lanterns(0), lanterns(1)] : []),
    paper(scene, night),
  ];
  // Doors follow from the house table, but the square and the bridge are added by hand below, so
  // moving either drawing means changing its place as well.
  const places = doorsOf(HOUSES);
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers,
    places: { ...places, 广场: { x: 0, y: -90 }, 桥: { x: 0, y: -240 } },
  };
}
