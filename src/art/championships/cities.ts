import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';
import { pair, place, type Thing } from '../scenery/things';

/** The places at which the six classes of troupes play, and the road that leads from one to the next. */

const WIDTH = 330;
const HEIGHT = 270;
/** Where the stage stands, from the top. */
const FOOT = 230;

interface City {
  readonly land: string;
  readonly things: readonly Thing[];
}

const cities: readonly City[] = [
  {
    land: '#DDBC7E',
    things: [
      ['bamboo', -104, -18, 96],
      ['bamboo', 112, -22, 84],
      ['tent', 0, -14, 104, '#6C9A3C'],
      ['stage', 0, 6, 170, '#A9884E'],
      ['bush', -128, 2, 34],
      ['drum', 96, 12, 42],
    ],
  },
  {
    land: '#DFBE82',
    things: [
      ['tent', -94, -20, 72, '#C8502E'],
      ['tent', 96, -20, 72, '#D79A34'],
      ['archway', 0, -16, 112, 'blue'],
      ['stage', 0, 6, 176, '#2F7F6C'],
      ...pair('lamppost', 116, 12, 62),
    ],
  },
  {
    land: '#DDBD84',
    things: [
      ['willow', -112, -12, 104],
      ['house', 8, -12, 150, 'teal'],
      ['stage', 8, 10, 150, '#2F6FA0'],
      ['plum', 116, 4, 84],
      ['standlamp', -84, 12, 46],
    ],
  },
  {
    land: '#E0BB7C',
    things: [
      ...pair('flag', 122, -10, 100),
      ['inn', 0, -10, 138, 'red'],
      ['stage', 0, 12, 170],
      ...pair('lamppost', 112, 14, 62),
    ],
  },
  {
    land: '#DFB67A',
    things: [
      ...pair('plum', 114, -8, 96, '#F4A0B0'),
      ['palace', 0, -10, 122, 'plum'],
      ['stage', 0, 12, 186, '#8A4A86'],
      ...pair('drum', 112, 16, 46),
    ],
  },
  {
    land: '#E6BC6C',
    things: [
      ...pair('cloud', 104, -74, 84, '#FFF0C8'),
      ...pair('flag', 132, -8, 108, '#D89A24'),
      ['palace', 0, -8, 144],
      ['stage', 0, 14, 204],
      ...pair('standlamp', 122, 16, 60),
    ],
  },
];

/** Where a class of troupes plays, from 0: on a patch of its own land, so that it can stand anywhere. */
export function troupeCity(troupe: number): Picture {
  const at = Math.min(cities.length - 1, Math.max(0, troupe));
  const { land, things } = cities[at]!;
  return picture(`championships/city${at}`, WIDTH, HEIGHT, (brush) => {
    brush.translate(WIDTH / 2, FOOT);
    brush.save();
    brush.scale(1, 0.2);
    brush.fillStyle = glow(brush, 0, 0, WIDTH / 2, mix(land, '#FFF3C0', 0.45), land, fade(land, 0.75), fade(land, 0));
    brush.beginPath();
    brush.arc(0, 0, WIDTH / 2, 0, Math.PI * 2);
    brush.fill();
    brush.restore();
    if (at === cities.length - 1) {
      brush.fillStyle = glow(brush, 0, -86, 150, fade('#FFF2B8', 0.8), fade('#FFD070', 0.35), fade('#FFD070', 0));
      brush.fillRect(-WIDTH / 2, -FOOT, WIDTH, HEIGHT);
    }
    // The better the troupe, the larger its stage.
    const grown = 0.82 + (0.18 * at) / (cities.length - 1);
    brush.scale(grown, grown);
    place(brush, `championships${at}`, things);
  });
}

const WAYSIDE = { width: 250, height: 170 };

/** What grows and stands across the road from a city. */
const waysides: readonly (readonly Thing[])[] = [
  [
    ['pine', -74, -10, 88],
    ['stall', 4, 0, 92, '#D8502E'],
    ['person', -48, 8, 34],
    ['person', 66, 6, 36],
  ],
  [
    ['stall', -52, -8, 74, '#2F7F6C'],
    ['stall', 44, 0, 86, '#D79A34'],
    ['person', -8, 10, 38],
    ['person', 98, 8, 34],
  ],
  [
    ['flag', -74, -4, 76, '#2F6FA0'],
    ['drum', -30, 0, 46],
    ['person', 6, 4, 36],
    ['person', 30, 8, 38],
    ['tent', 76, -6, 68, '#8A4A86'],
  ],
  [
    ['plum', -46, -6, 100, '#F4A0B0'],
    ['stall', 36, 2, 84, '#3E6FA0'],
    ['person', -16, 10, 38],
    ['person', 92, 8, 32],
  ],
];
export const WAYSIDES = waysides.length;

export const wayside = (number: number): Picture =>
  picture(`championships/wayside${number}`, WAYSIDE.width, WAYSIDE.height, (brush) => {
    brush.translate(WAYSIDE.width / 2, WAYSIDE.height - 34);
    brush.save();
    brush.scale(1, 0.22);
    brush.beginPath();
    brush.arc(0, 0, 122, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, 0, 0, 122, '#F4DFA8', '#E6C588', fade('#D8B070', 0.6), fade('#D8B070', 0));
    brush.fill();
    brush.restore();
    place(brush, `championships/wayside${number}`, waysides[number]!);
  });

/** From a city to the next one, up or down. */
export const ROAD = { width: 250, height: 230 };

export const cityRoad = (rises: boolean, travelled: boolean): Picture =>
  picture(`championships/road${rises ? 'up' : 'down'}${travelled}`, ROAD.width, ROAD.height, (brush) => {
    if (!rises) {
      brush.translate(0, ROAD.height);
      brush.scale(1, -1);
    }
    const way = () => {
      brush.beginPath();
      brush.moveTo(14, ROAD.height - 18);
      brush.bezierCurveTo(ROAD.width * 0.62, ROAD.height - 10, ROAD.width * 0.3, 26, ROAD.width - 14, 18);
    };
    brush.lineCap = 'round';
    const [edge, middle, light] = travelled ? ['#8A5A2E', '#EBCB8C', '#FFF1C4'] : ['#A08A5E', '#D8C290', '#E9DAB0'];
    for (const [width, colour] of [
      [27, fade(INK, travelled ? 0.35 : 0.18)],
      [23, edge!],
      [19, middle!],
      [9, light!],
    ] as const) {
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      way();
      brush.stroke();
    }
    // Steps of those who have gone here before.
    brush.setLineDash([5, 13]);
    brush.lineWidth = 4;
    brush.strokeStyle = fade(travelled ? '#A8622C' : '#A08A5E', travelled ? 0.75 : 0.5);
    way();
    brush.stroke();
    brush.setLineDash([]);
    if (travelled) lanterns(brush, rises);
  });

/** Along a road that the player has travelled lights burn. */
function lanterns(brush: Brush, rises: boolean): void {
  const roll = dice('championships/lanterns');
  for (const [x, y] of [
    [66, ROAD.height - 46],
    [150, ROAD.height * 0.42],
    [200, 52],
  ] as const) {
    brush.save();
    brush.translate(x + roll() * 4, y);
    if (!rises) brush.scale(1, -1);
    brush.fillStyle = glow(brush, 0, 0, 22, fade('#FFC058', 0.7), fade('#FFC058', 0));
    brush.fillRect(-22, -22, 44, 44);
    brush.beginPath();
    brush.ellipse(0, 0, 7.5, 8.5, 0, 0, Math.PI * 2);
    brush.fillStyle = blend(brush, 0, -8, 0, 8, '#FFF2B8', '#F07A34');
    brush.fill();
    brush.lineWidth = 1.5;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.fillStyle = '#C8382A';
    brush.fillRect(-4.5, -11, 9, 3.4);
    brush.fillRect(-4.5, 7.6, 9, 3.4);
    brush.restore();
  }
}
