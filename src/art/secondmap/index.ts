import type { Brush, Picture } from '../../engine/picture';
import { GOLD, INK, LIT } from '../brush';
import { board } from '../kit/panels';
import { roof } from '../scenery/building';
import { apart, type Drift, type Light, type Scenery, type SceneryLayer, skyLantern } from '../scenery/stage';
import { solid, upright } from '../scenery/things';
import { country, FAR, FAR_DAY, farLand, growth, HEIGHT, nearSide, type Piece, shineInHeaven } from './country';
import { kindle, LENGTH, paintSky, stars, tint } from './hours';
import { debateBoard, ferryKite, INSCRIPTIONS, isle, landmarks } from './landmarks';

export { FAR, roadAt } from './country';
export { lightAt } from './hours';

/** The lands before the city gate: one road through one day. */
export const SECOND_MAP = { width: LENGTH, height: HEIGHT };
const SHEET = 825;

/** Where each entrance has its foot; x from the left, y from the top. */
export const FEET = {
  jianyubtn: [180, 470],
  zhujianchi: [500, 570],
  kulutou: [830, 440],
  yunwushan: [1160, 330],
  btnFeiYuan: [1480, 540],
  btnMarryPVP: [1800, 450],
  btnhighladder: [2120, 556],
  xiuluochang: [2450, 470],
  lundaobtn: [2780, 566],
  btnwartemple: [3090, 470],
} as const satisfies Record<string, readonly [x: number, y: number]>;
export type PlaceName = keyof typeof FEET;

/** A piece of the scroll; x and y are its upper left. */
export interface Sheet {
  readonly x: number;
  readonly y: number;
  readonly picture: Picture;
}

/** Paints everything that touches a sheet, one thing after the other, and then what belongs to the whole. */
function parts(x: number, width: number, pieces: readonly Piece[], after: (brush: Brush, lights: readonly Light[]) => void) {
  const lights: Light[] = [];
  const mine = pieces.filter(({ from, to }) => to > x && from < x + width);
  const moved = (paint: (brush: Brush) => void) => (brush: Brush) => {
    brush.translate(-x, 0);
    paint(brush);
  };
  return [
    () => void lights.splice(0),
    ...mine.map(({ paint }) =>
      moved((brush) => {
        const lit = paint(brush);
        if (Array.isArray(lit)) lights.push(...lit);
      }),
    ),
    moved((brush) => after(brush, lights)),
  ];
}

/** Places and trees stand behind each other as their feet do. */
const standing: readonly Piece[] = [
  ...growth,
  ...Object.entries(FEET).map(([name, [x, y]]) => ({
    // The floating isle itself hangs in the air. What stands on the ground there is its pier.
    foot: name === 'yunwushan' ? 500 : y,
    piece: {
      from: x - 230,
      to: x + 230,
      paint: (brush: Brush) => landmarks[name](brush, x, name === 'yunwushan' ? 500 : y),
    },
  })),
]
  .sort((a, b) => a.foot - b.foot)
  .map(({ piece }) => piece);

/** The land with all that stands on it. */
export const landSheets = (): Sheet[] =>
  Array.from({ length: LENGTH / SHEET }, (_, i) => {
    const x = i * SHEET;
    const finish = (brush: Brush, lights: readonly Light[]) => {
      tint(brush, 0, LENGTH);
      kindle(brush, lights);
      debateBoard(brush, ...FEET.lundaobtn);
    };
    return {
      x,
      y: 0,
      picture: {
        key: `secondmap/land${i}`,
        width: SHEET,
        height: HEIGHT,
        texts: INSCRIPTIONS,
        parts: parts(x, SHEET, [...country, ...standing, ...nearSide], finish),
      },
    };
  });

/** Mountains, clouds, sun and moon. */
export const farSheets = (): Sheet[] => {
  const width = FAR.width / 4;
  return Array.from({ length: 4 }, (_, i) => {
    const x = i * width;
    const finish = (brush: Brush) => {
      tint(brush, ...FAR_DAY, 0.85);
      // A little wider than the sheet, whose last pixel would be half painted.
      const over = width + 4;
      const behind = apart(brush, over, FAR.height);
      behind.brush.translate(-x, 0);
      stars(behind.brush, 'evening', 0, 900, 300, 190);
      stars(behind.brush, 'morning', 2260, 700, 300, 150);
      shineInHeaven(behind.brush);
      // High screens show more sky above this picture. The glow fades out towards the top, so that no edge shows there.
      const fall = behind.brush.createLinearGradient(0, 0, 0, 110);
      fall.addColorStop(0, 'rgba(0,0,0,0)');
      fall.addColorStop(1, 'rgba(0,0,0,1)');
      behind.brush.globalCompositeOperation = 'destination-in';
      behind.brush.fillStyle = fall;
      behind.brush.fillRect(x, 0, over, FAR.height);
      brush.globalCompositeOperation = 'destination-over';
      brush.drawImage(behind.canvas, x, 0, over, FAR.height);
    };
    return {
      x,
      y: 0,
      picture: { key: `secondmap/far${i}`, width, height: FAR.height, parts: parts(x, width, farLand, finish) },
    };
  });
};

/** The day's sky, soft enough to be shown much larger. */
export const skyPicture = (): Picture => ({
  key: 'secondmap/sky',
  width: FAR.width / 4,
  height: 180,
  paint: (brush) => paintSky(brush, FAR.width / 4, 180),
});

const single = (name: string, width: number, height: number, paint: (brush: Brush) => void): Picture => ({
  key: `secondmap/${name}`,
  width,
  height,
  paint,
});

/** The bay at sunrise as a still picture, for cards and banners. */
export function secondMapScenery(): Scenery {
  const at = SHEET * 1.5;
  const share = (FAR.width - 1280) / (LENGTH - 1280);
  const layer = (
    { x, y, picture }: Sheet,
    middle: number,
    { width, height }: { width: number; height: number } = picture,
  ): SceneryLayer => {
    const { key, paint, parts = [] } = picture;
    const whole = (brush: Brush) => {
      const own = apart(brush, picture.width, picture.height);
      for (const part of paint ? [paint] : parts) {
        own.brush.save();
        part(own.brush);
        own.brush.restore();
      }
      brush.drawImage(own.canvas, 0, 0, width, height);
    };
    const still: Picture = { key: `${key}/still`, width, height, paint: whole };
    return { name: key, picture: still, x: x + width / 2 - middle, y: HEIGHT / 2 - y - height / 2, depth: 1 };
  };
  const far = 640 + (at - 640) * share;
  return {
    key: 'secondmap',
    width: SHEET,
    height: HEIGHT,
    layers: [
      layer({ x: 0, y: 0, picture: skyPicture() }, far, { width: FAR.width, height: HEIGHT }),
      ...farSheets()
        .slice(1, 3)
        .map((sheet) => layer(sheet, far)),
      layer(landSheets()[1], at),
    ],
    places: {},
  };
}

// ---- what never holds still

/** Something small in the air; x and y are its middle on the scroll, from the upper left. */
export interface Afloat extends Sheet {
  readonly drift: Drift;
}

const floatingIsle = (x: number, y: number, size: number, inhabited: boolean, seconds: number): Afloat => ({
  x,
  y,
  picture: single(`isle${size}`, size * 1.4, size * 1.5, (brush) => isle(brush, size * 0.7, size * 0.75, size, inhabited)),
  drift: { x: 3, y: size / 30, seconds },
});
const kite = (x: number, y: number, size: number, colour: string, seconds: number): Afloat => ({
  x,
  y,
  picture: single(`kite${size}`, size * 2.7, size * 1.8, (brush) => ferryKite(brush, size * 1.35, size * 0.75, size, colour)),
  drift: { x: size / 5, y: size / 8, seconds },
});
const lamp = (x: number, y: number, size: number, seconds: number): Afloat => ({
  x,
  y,
  picture: single(`lamp${size}`, size * 8, size * 8, (brush) => skyLantern(brush, size * 4, size * 4, size)),
  drift: { x: 10, y: 16, seconds },
});

export const afloat = (): Afloat[] => [
  floatingIsle(986, 262, 84, false, 11),
  floatingIsle(1318, 196, 76, false, 13),
  floatingIsle(1160, 232, 214, true, 9),
  kite(1392, 108, 30, '#3E8FA0', 12),
  kite(1590, 214, 36, '#E0AA3E', 10),
  kite(1478, 330, 66, '#D8402A', 8),
  lamp(2700, 250, 8, 17),
  lamp(2870, 130, 12, 21),
  lamp(2930, 250, 9, 19),
  lamp(3010, 70, 9, 23),
  lamp(3180, 150, 13, 20),
  lamp(3236, 56, 8, 26),
];

// ---- signs

/** The championships' board: under a little roof, on two posts beside the road. */
export const seasonSign = (): Picture =>
  single('season', 358, 204, (brush) => {
    for (const x of [60, 298]) solid(brush, upright(brush, 50, 204, '#B8402C', '#6E1A12'), () => brush.rect(x - 5, 50, 10, 150));
    brush.save();
    brush.translate(18, 52);
    board(brush, 322, 134, 10, true);
    brush.restore();
    roof(brush, 179, 46, 166, 118, 27, 'gold');
  });

/** Points to where the scroll goes on, to the left. */
export const scrollArrow = (): Picture =>
  single('arrow', 40, 52, (brush) => {
    for (const [width, colour] of [
      [17, INK],
      [12, GOLD],
      [6, LIT],
    ] as const) {
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.lineCap = 'round';
      brush.lineJoin = 'round';
      brush.beginPath();
      brush.moveTo(28, 10);
      brush.quadraticCurveTo(20, 20, 12, 26);
      brush.quadraticCurveTo(20, 32, 28, 42);
      brush.stroke();
    }
  });
