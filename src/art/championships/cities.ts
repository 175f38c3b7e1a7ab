/*
 * Paints the troupes' cities, the waysides and the roads between cities. A city is built from a
 * row of the table: its patch of land, the things behind, the playhouse with its two actors, then
 * the things in front. The painters first move or flip the brush, and their helpers draw in those
 * moved coordinates, with upward as negative y, so the order of these steps matters. A road is
 * drawn rising and mirrored when it falls, and lanterns are added to it once it has been
 * travelled.
 */
import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';
import { type Roof, roof } from '../scenery/building';
import { pair, place, type Thing } from '../scenery/things';

/** The places at which the six classes of troupes play, and the road that leads from one to the next. */

const WIDTH = 330;
/**
 * With FOOT at 230, 40 units remain below the stage for the front of its land and for things with
 * a positive y.
 */
const HEIGHT = 270;
/** Where the stage stands, from the top. */
const FOOT = 230;

/**
 * One row describes a whole city. Positions of things count from the middle of the stage's foot.
 */
interface City {
  readonly land: string;
  readonly roof: Roof;
  readonly curtain: string;
  /** How wide the playhouse is: the better the troupe, the larger. */
  readonly wide: number;
  /** What stands behind it and beside it. */
  readonly behind: readonly Thing[];
  /**
   * Painted after the playhouse, so these things overlap it, while those in behind are partly
   * hidden by it.
   */
  readonly beside: readonly Thing[];
}

/**
 * The index is the class of the troupe, from 0. The last row also gets a golden shine in
 * troupeCity, so a row added at the end takes that shine over from the present one.
 */
const cities: readonly City[] = [
  {
    ...{ land: '#DDBC7E', roof: 'grey', curtain: '#8A7A4E', wide: 148 },
    behind: [
      ['bamboo', -112, -16, 104],
      ['bamboo', 118, -20, 92],
    ],
    beside: [
      ['bush', -122, 6, 36],
      ['drum', 104, 10, 42],
    ],
  },
  {
    ...{ land: '#DFBE82', roof: 'blue', curtain: '#C8382A', wide: 164 },
    behind: [
      ['tent', -112, -16, 64, '#C8502E'],
      ['tent', 112, -16, 64, '#D79A34'],
    ],
    beside: pair('lamppost', 118, 10, 64),
  },
  {
    ...{ land: '#DDBD84', roof: 'teal', curtain: '#2F6FA0', wide: 176 },
    behind: [
      ['willow', -124, -10, 116],
      ['plum', 126, -8, 104],
    ],
    beside: [
      ['standlamp', -110, 12, 48],
      ['drum', 114, 12, 44],
    ],
  },
  {
    ...{ land: '#E0BB7C', roof: 'red', curtain: '#2F7F6C', wide: 190 },
    behind: pair('flag', 132, -10, 112),
    beside: pair('lamppost', 122, 14, 66),
  },
  {
    ...{ land: '#DFB67A', roof: 'plum', curtain: '#8A4A86', wide: 204 },
    behind: pair('plum', 132, -8, 116, '#F4A0B0'),
    beside: pair('drum', 126, 16, 48),
  },
  {
    ...{ land: '#E6BC6C', roof: 'gold', curtain: '#B8261A', wide: 218 },
    behind: [...pair('cloud', 116, -92, 92, '#FFF0C8'), ...pair('flag', 140, -8, 122, '#D89A24')],
    beside: pair('standlamp', 132, 16, 62),
  },
];

/** An actor's shadow on the lit sheet: he stretches his arm, and what he holds, toward the other actor. */
function actor(brush: Brush, x: number, foot: number, side: 1 | -1, tall: number): void {
  // The figure is drawn 60 units tall, facing right, with its feet at y 0. The scale brings it to
  // the wanted height, and a side of -1 mirrors it, so that the tip of what he holds moves from x
  // 28 to -28. The restore at the end keeps this away from the rest of the playhouse.
  brush.save();
  brush.translate(x, foot);
  brush.scale((side * tall) / 60, tall / 60);
  brush.fillStyle = brush.strokeStyle = '#4A1A0E';
  brush.beginPath();
  brush.moveTo(-15, 0);
  brush.quadraticCurveTo(-10, -24, -5, -36);
  brush.lineTo(7, -36);
  brush.quadraticCurveTo(10, -18, 17, 0);
  brush.closePath();
  brush.fill();
  brush.beginPath();
  brush.arc(2, -43, 7, 0, Math.PI * 2);
  brush.fill();
  brush.beginPath();
  brush.moveTo(-7, -46);
  brush.lineTo(-4, -57);
  brush.lineTo(2, -52);
  brush.lineTo(8, -58);
  brush.lineTo(10, -46);
  brush.closePath();
  brush.fill();
  brush.lineCap = 'round';
  brush.lineWidth = 4.5;
  brush.beginPath();
  brush.moveTo(2, -32);
  brush.lineTo(17, -36);
  brush.stroke();
  brush.lineWidth = 2.2;
  brush.beginPath();
  brush.moveTo(10, -24);
  brush.lineTo(28, -56);
  brush.stroke();
  brush.restore();
}

/** A roofed stage with its curtains drawn, and a play of shadows on the lit sheet. */
function playhouse(brush: Brush, { wide, roof: glaze, curtain }: City): void {
  // The ground is y 0 and the stage floor lies 26 above it; the other measures follow from the
  // width. A width of 148 gives a sheet about 124 wide and 68 high, with its top at about -94.
  const [base, high] = [26, wide * 0.46];
  const top = -base - high;
  const sheet = wide * 0.84;
  brush.lineJoin = 'round';
  brush.fillStyle = blend(brush, 0, top, 0, -base, '#FFF2C0', '#FFE49A', '#F4B45C');
  brush.fillRect(-sheet / 2, top, sheet, high);
  brush.fillStyle = glow(brush, 0, top + high * 0.6, sheet * 0.42, '#FFFDEA', fade('#FFF6CC', 0));
  brush.fillRect(-sheet / 2, top, sheet, high);
  actor(brush, -sheet * 0.2, -base - 2, 1, high * 0.74);
  actor(brush, sheet * 0.2, -base - 2, -1, high * 0.68);
  // Each half of the curtain starts at the middle of the top edge and sweeps outward, down to 0.39
  // of the sheet's width. It comes after the actors, so it hangs in front of them.
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.moveTo(0, top);
    brush.lineTo((side * sheet) / 2, top);
    brush.lineTo((side * sheet) / 2, -base);
    brush.lineTo(side * sheet * 0.39, -base);
    brush.quadraticCurveTo(side * sheet * 0.37, top + high * 0.42, 0, top + high * 0.13);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, top, 0, -base, mix(curtain, INK, 0.35), curtain, mix(curtain, INK, 0.4));
    brush.fill();
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#E0AA3E';
    brush.stroke();
    const post = () => {
      brush.beginPath();
      brush.rect(side * wide * 0.45 - 4, top - 4, 8, high + 4);
    };
    post();
    brush.fillStyle = blend(brush, side * wide * 0.45 - 4, 0, side * wide * 0.45 + 4, 0, '#7E1A10', '#D84A30', '#8A1E14');
    brush.fill();
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    brush.stroke();
  }
  brush.fillStyle = mix(curtain, INK, 0.5);
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.rect(-wide / 2, top - 12, wide, 12);
  brush.fill();
  brush.stroke();
  brush.fillStyle = '#FFE08A';
  for (let x = -wide / 2 + 10; x < wide / 2; x += 14) brush.fillRect(x - 2, top - 8, 4, 4);
  roof(brush, 0, top - 12, wide * 0.62, wide * 0.36, wide * 0.24, glaze);
  brush.beginPath();
  brush.moveTo(-wide * 0.53, -base);
  brush.lineTo(wide * 0.53, -base);
  brush.lineTo(wide * 0.57, 0);
  brush.lineTo(-wide * 0.57, 0);
  brush.closePath();
  brush.fillStyle = blend(brush, 0, -base, 0, 0, '#B4402A', '#6E1A12');
  brush.fill();
  brush.lineWidth = 2;
  brush.strokeStyle = INK;
  brush.stroke();
  brush.fillStyle = '#F2C45E';
  // The limit is 0.49, though the last stud belongs at 0.48: the added steps of 0.08 can come out
  // a little too high, and an exact limit could then drop it. Thirteen studs result.
  for (let x = -wide * 0.48; x <= wide * 0.49; x += wide * 0.08) {
    brush.beginPath();
    brush.arc(x, -base * 0.44, 3.4, 0, Math.PI * 2);
    brush.fill();
  }
}

/** Where a class of troupes plays, from 0: on a patch of its own land, so that it can stand anywhere. */
export function troupeCity(troupe: number): Picture {
  // The clamped number also goes into the picture's name, so a troupe of 9 gives the same name and
  // city as 5.
  const at = Math.min(cities.length - 1, Math.max(0, troupe));
  const city = cities[at];
  const { land, behind, beside } = city;
  return picture(`championships/city${at}`, WIDTH, HEIGHT, (brush) => {
    // From here on, 0, 0 is the middle of the stage's foot, which place and playhouse rely on.
    brush.translate(WIDTH / 2, FOOT);
    brush.save();
    // Flattens the circle into ground seen at a slant: its radius of 165 becomes 33 units of
    // depth, which fits the 40 below FOOT. The restore must come before the things are placed, or
    // they would be flattened too.
    brush.scale(1, 0.2);
    brush.fillStyle = glow(brush, 0, 0, WIDTH / 2, mix(land, '#FFF3C0', 0.45), land, fade(land, 0.75), fade(land, 0));
    brush.beginPath();
    brush.arc(0, 0, WIDTH / 2, 0, Math.PI * 2);
    brush.fill();
    brush.restore();
    if (at === cities.length - 1) {
      brush.fillStyle = glow(brush, 0, -86, 150, fade('#FFF2B8', 0.8), fade('#FFD070', 0.35), fade('#FFD070', 0));
      // The rectangle is the whole picture in the moved coordinates. It is filled before the
      // things and the playhouse, so the shine lies behind them.
      brush.fillRect(-WIDTH / 2, -FOOT, WIDTH, HEIGHT);
    }
    place(brush, `championships${at}`, behind);
    playhouse(brush, city);
    place(brush, `championships${at}front`, beside);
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
/**
 * Callers can take this as the bound for the number they give to wayside.
 */
export const WAYSIDES = waysides.length;

/**
 * The number must be a whole one from 0 to WAYSIDES - 1; it isn't clamped here as it is in
 * troupeCity.
 */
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
    place(brush, `championships/wayside${number}`, waysides[number]);
  });

/** The road from a city to the next one, which leads up or down. */
export const ROAD = { width: 250, height: 230 };

export const cityRoad = (rises: boolean, travelled: boolean): Picture =>
  picture(`championships/road${rises ? 'up' : 'down'}${travelled}`, ROAD.width, ROAD.height, (brush) => {
    // Turns the picture upside down around its middle, so one curve serves both roads: the far end
    // at y 18 lands at 230 - 18 = 212.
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
    // The widest stroke is laid first and each narrower one leaves a border of it: shadow, edge,
    // road and the light in its middle.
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
    // Without this the dashes would carry over to the outlines of the lanterns.
    brush.setLineDash([]);
    if (travelled) lanterns(brush, rises);
  });

/** Lanterns that burn along a road which the player has already travelled. */
function lanterns(brush: Brush, rises: boolean): void {
  const roll = dice('championships/lanterns');
  for (const [x, y] of [
    [66, ROAD.height - 46],
    [150, ROAD.height * 0.42],
    [200, 52],
  ] as const) {
    brush.save();
    brush.translate(x + roll() * 4, y);
    // The road's flip has already moved the lantern to its mirrored place; this second flip around
    // its own centre sets it upright again, so that its light end stays on top.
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
