/*
 * Paints the pictures of a wedding with canvas strokes and binds them into one figure with three
 * looping animations. Each small painter returns a named picture; `weddingFigure` puts them into
 * one skin, and tracks and swaps refer to bones, slots and skin entries by plain strings. Every
 * slot shares its name with its bone, so `petal3` must read the same in bones, slots, tracks and
 * swaps. Silk and joy are set from the start, while the other slots get their pictures from the
 * swaps of the running animation. All key times are derived from or bounded by `LOOP`, the common
 * duration.
 */
import type { FigureAnimation, FigureData, Key, SkinPart } from '../../engine/figuredata';
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';
import { tassel } from '../scenery/interior';
import { skyLantern } from '../scenery/stage';

/** What stands behind bride and groom: a sign of double joy in red silk, and with it as much as the wedding has cost. */

const JOY = 232;
/** Strokes of one 喜 in a box 10 wide and 17 high: left, top, width, height. */
const STROKES = [
  [0, 1.6, 10, 1.3],
  [4.35, 0, 1.3, 5.2],
  [1.4, 4.4, 7.2, 1.2],
  [1.8, 6.6, 6.4, 1.1],
  [1.8, 6.6, 1.1, 3.4],
  [7.1, 6.6, 1.1, 3.4],
  [1.8, 9, 6.4, 1.1],
  [3, 10.4, 1.1, 1.6],
  [5.9, 10.4, 1.1, 1.6],
  [0, 11.6, 10, 1.2],
  [1.6, 13.6, 6.8, 1.1],
  [1.6, 13.6, 1.1, 3.4],
  [7.3, 13.6, 1.1, 3.4],
  [1.6, 16, 6.8, 1.1],
] as const;

const joy = (): Picture =>
  picture('tournament/joy', JOY, JOY, (brush) => {
    const middle = JOY / 2;
    // Later discs cover the middle of earlier ones, so only rims stay visible: ink from 92 to 90,
    // gold from 90 to 82, ink from 82 to 80, then the red field. The calls must run from the
    // largest radius to the smallest.
    const round = (radius: number, fill: string | CanvasGradient) => {
      brush.beginPath();
      brush.arc(middle, middle, radius, 0, Math.PI * 2);
      brush.fillStyle = fill;
      brush.fill();
    };
    round(
      middle - 1,
      glow(brush, middle, middle, middle, 'rgba(255,220,140,0.95)', 'rgba(255,190,90,0.5)', 'rgba(255,180,80,0)'),
    );
    round(92, INK);
    round(90, blend(brush, 0, 20, JOY, JOY, GOLD_LIGHT, GOLD, GOLD_DARK));
    round(82, INK);
    round(80, glow(brush, middle + 10, middle - 16, 100, '#F0583A', '#C8301E', '#7E150E'));
    brush.strokeStyle = fade(GOLD_LIGHT, 0.8);
    brush.lineCap = 'round';
    brush.lineWidth = 2.4;
    for (let i = 0; i < 12; i++) {
      const turn = (i * Math.PI) / 6;
      curl(brush, middle + Math.cos(turn) * 68, middle + Math.sin(turn) * 68, 6.5, 1.3, turn, i % 2 === 0);
      brush.stroke();
    }
    const unit = 5.1;
    brush.fillStyle = blend(brush, 0, middle - 48, 0, middle + 48, '#FFF4C4', GOLD);
    for (const side of [-1, 1]) {
      // One character is 10 units wide, that is 51 pixels. The left one starts at 116 - 27 - 25.5
      // = 63.5 and ends at 114.5, the right one starts at 117.5, which leaves a gap of 3 between
      // them.
      const left = middle + side * 27 - 5 * unit;
      for (const [x, y, width, height] of STROKES) {
        brush.beginPath();
        brush.roundRect(left + x * unit, middle - 8.6 * unit + y * unit, width * unit, height * unit, 1.4);
        brush.fill();
      }
    }
  });

const SILK = { width: 920, height: 230 } as const;
/** A length of red silk, looped twice on either side and knotted into flowers. */
const silk = (): Picture =>
  picture('tournament/silk', SILK.width, SILK.height, (brush) => {
    const middle = SILK.width / 2;
    // A quadratic curve reaches only halfway to its control point, hence `sag * 2`: the upper edge
    // dips by exactly `sag`. The 62 added for the lower edge makes the cloth 31 thick in the
    // middle and nothing at the ends. `from` may lie right of `to`, as it does for the left side.
    const swag = (from: number, to: number, y: number, sag: number) => {
      brush.beginPath();
      brush.moveTo(from, y);
      brush.quadraticCurveTo((from + to) / 2, y + sag * 2, to, y);
      brush.quadraticCurveTo((from + to) / 2, y + sag * 2 + 62, from, y);
      brush.fillStyle = blend(brush, 0, y, 0, y + sag + 40, '#F0583A', '#C8301E', '#8A1E14');
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 2;
      brush.stroke();
      brush.strokeStyle = fade('#FFB08A', 0.5);
      brush.lineWidth = 1.4;
      // Halved like the edges, these offsets put the folds 7, 14 and 21 below the upper edge,
      // within the cloth's 31.
      for (const fold of [14, 28, 42]) {
        brush.beginPath();
        brush.moveTo(from, y);
        brush.quadraticCurveTo((from + to) / 2, y + sag * 2 + fold, to, y);
        brush.stroke();
      }
    };
    for (const side of [-1, 1]) {
      swag(middle + side * 60, middle + side * 250, 26, 30);
      swag(middle + side * 250, middle + side * 415, 34, 24);
      // The flowers sit where swags end. The one at 250 hides the step between the first swag,
      // which ends at height 26, and the second, which starts at 34. It is painted after the
      // tassels so that it covers their tops.
      for (const [x, y, long] of [
        [250, 30, 120],
        [415, 38, 150],
      ] as const) {
        tassel(brush, middle + side * x - 12, y, long, '#C8301E');
        tassel(brush, middle + side * x + 12, y, long * 0.86, '#D8402A');
        brush.beginPath();
        for (let i = 0; i < 8; i++) {
          const turn = (i * Math.PI) / 4;
          const [px, py] = [middle + side * x + Math.cos(turn) * 13, y + Math.sin(turn) * 13];
          // Starts a new subpath at the petal's centre. `ellipse` then joins it to the outer tip
          // with a line, which becomes a vein when stroked; without the move, that line would come
          // from the petal before.
          brush.moveTo(px, py);
          brush.ellipse(px, py, 12, 8.5, turn, 0, Math.PI * 2);
        }
        brush.fillStyle = glow(brush, middle + side * x, y, 28, '#FFA080', '#D8402A', '#A01C12');
        brush.fill();
        brush.strokeStyle = '#6E140E';
        brush.lineWidth = 1.6;
        brush.stroke();
      }
    }
  });

const TEA = { width: 190, height: 120 } as const;
const tea = (): Picture =>
  picture('tournament/tea', TEA.width, TEA.height, (brush) => {
    brush.lineJoin = 'round';
    // `shape` opens the path itself, so `trace` must only add to it. Filling before stroking keeps
    // the inner half of the outline visible.
    const shape = (fill: string | CanvasGradient, trace: () => void, line = 2) => {
      brush.beginPath();
      trace();
      brush.fillStyle = fill;
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = line;
      brush.stroke();
    };
    const wood = blend(brush, 0, 60, 0, 118, '#B8603A', '#5A2014');
    // The legs start at 66 and the table top, painted next, reaches down to 70, so it hides their
    // upper ends.
    for (const x of [26, 152]) shape(wood, () => brush.roundRect(x, 66, 12, 50, 4));
    shape(wood, () => brush.roundRect(8, 56, 174, 14, 6), 2.4);
    const clay = blend(brush, 70, 0, 122, 0, '#E9F2EA', '#7FB0A4');
    shape(clay, () => brush.ellipse(95, 40, 24, 18, 0, 0, Math.PI * 2));
    shape(clay, () => {
      brush.moveTo(116, 42);
      brush.quadraticCurveTo(130, 40, 134, 24);
      brush.lineTo(139, 27);
      brush.quadraticCurveTo(136, 48, 116, 50);
    });
    shape(GOLD, () => brush.ellipse(95, 20, 6, 4, 0, 0, Math.PI * 2));
    for (const x of [38, 152])
      shape(clay, () => {
        brush.moveTo(x - 11, 38);
        brush.lineTo(x + 11, 38);
        brush.quadraticCurveTo(x + 9, 56, x, 56);
        brush.quadraticCurveTo(x - 9, 56, x - 11, 38);
      });
  });

const steam = (): Picture =>
  picture('tournament/steam', 40, 60, (brush) => {
    brush.strokeStyle = fade('#FFF8E0', 0.8);
    brush.lineWidth = 4;
    brush.lineCap = 'round';
    curl(brush, 22, 18, 9, 1.2, 0.4);
    brush.stroke();
    // Drops the curl from the path; otherwise the second stroke would paint it again and make the
    // translucent line denser there.
    brush.beginPath();
    brush.moveTo(14, 24);
    brush.quadraticCurveTo(8, 40, 20, 56);
    brush.stroke();
  });

const CHAIR = { width: 250, height: 300 } as const;
/** The bridal chair: a little red house on two poles. */
const chair = (): Picture =>
  picture('tournament/chair', CHAIR.width, CHAIR.height, (brush) => {
    const middle = CHAIR.width / 2;
    brush.lineJoin = 'round';
    const shape = (fill: string | CanvasGradient, trace: () => void, line = 2.2) => {
      brush.beginPath();
      trace();
      brush.fillStyle = fill;
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = line;
      brush.stroke();
    };
    // Painted before the body, which covers the middle of the bar and leaves 57 pixels standing
    // out on each side.
    shape(blend(brush, 0, 196, 0, 210, '#D89A50', '#7A4218'), () => brush.roundRect(2, 196, CHAIR.width - 4, 12, 6));
    shape(blend(brush, middle - 70, 0, middle + 70, 0, '#8A1E14', '#E0503A', '#A0261A'), () =>
      brush.roundRect(middle - 66, 96, 132, 178, 6),
    );
    shape(glow(brush, middle, 170, 90, '#FFE8A8', '#F0A850', '#B85A2A'), () => brush.roundRect(middle - 44, 118, 88, 118, 8));
    brush.strokeStyle = fade('#7A2A14', 0.6);
    brush.lineWidth = 2;
    brush.beginPath();
    // Five lines each way cut the window of 88 by 118 into six parts, about 14.7 and 19.7 wide.
    // All of them form one path, so the translucent stroke does not darken where they cross.
    for (let i = 1; i < 6; i++) {
      brush.moveTo(middle - 44 + i * 14.7, 118);
      brush.lineTo(middle - 44 + i * 14.7, 236);
      brush.moveTo(middle - 44, 118 + i * 19.7);
      brush.lineTo(middle + 44, 118 + i * 19.7);
    }
    brush.stroke();
    brush.strokeStyle = GOLD_LIGHT;
    brush.lineWidth = 2.4;
    brush.strokeRect(middle - 59, 102, 118, 166);
    shape(blend(brush, 0, 34, 0, 104, '#FFD070', '#C87A28'), () => {
      brush.moveTo(middle - 92, 100);
      brush.quadraticCurveTo(middle - 50, 92, middle - 20, 44);
      brush.lineTo(middle + 20, 44);
      brush.quadraticCurveTo(middle + 50, 92, middle + 92, 100);
      brush.quadraticCurveTo(middle, 84, middle - 92, 100);
    });
    shape(glow(brush, middle - 4, 26, 20, '#FFF2B8', GOLD, GOLD_DARK), () => brush.arc(middle, 30, 15, 0, Math.PI * 2));
    for (const side of [-1, 1]) tassel(brush, middle + side * 84, 98, 54, '#D8402A');
    shape(blend(brush, 0, 268, 0, 290, GOLD_LIGHT, GOLD_DARK), () => brush.roundRect(middle - 74, 270, 148, 16, 5));
  });

const petal = (): Picture =>
  picture('tournament/petal', 26, 22, (brush) => {
    brush.beginPath();
    brush.moveTo(2, 12);
    brush.quadraticCurveTo(10, -4, 23, 8);
    brush.quadraticCurveTo(18, 22, 2, 12);
    brush.fillStyle = blend(brush, 0, 0, 24, 20, '#FFE4E4', '#F08A9C');
    brush.fill();
    brush.strokeStyle = fade('#B04A62', 0.7);
    brush.lineWidth = 1;
    brush.stroke();
  });

const lamp = (): Picture => picture('tournament/lamp', 130, 130, (brush) => skyLantern(brush, 65, 65, 17));

const SPARK = 220;
const spark = (): Picture =>
  picture('tournament/firework', SPARK, SPARK, (brush: Brush) => {
    const middle = SPARK / 2;
    const roll = dice('firework');
    brush.lineCap = 'round';
    // The rings hold 12, 16 and 20 rays and reach from 24 to 44, 50 to 73 and 76 to 102. The
    // outermost stays inside the half width of 110; a longer ray would be cut off at the edge.
    for (let ring = 0; ring < 3; ring++) {
      const count = 12 + ring * 4;
      for (let i = 0; i < count; i++) {
        const turn = ((i + roll() * 0.3) * Math.PI * 2) / count;
        const [from, to] = [24 + ring * 26, 44 + ring * 29];
        brush.strokeStyle = ['#FFF6CC', '#FFC45A', '#F0704A'][ring];
        brush.lineWidth = 4.4 - ring;
        brush.beginPath();
        brush.moveTo(middle + Math.cos(turn) * from, middle + Math.sin(turn) * from);
        brush.lineTo(middle + Math.cos(turn) * to, middle + Math.sin(turn) * to);
        brush.stroke();
      }
    }
  });

/**
 * With the pivot in the middle, joy and sparks grow evenly to all sides and petals turn about
 * themselves. `standing` puts it 6 pixels above the lower edge instead, so the chair rocks about
 * its foot.
 */
const centred = (image: Picture): SkinPart => ({ picture: image, pivotX: image.width / 2, pivotY: image.height / 2 });
const standing = (image: Picture): SkinPart => ({ picture: image, pivotX: image.width / 2, pivotY: image.height - 6 });

const LOOP = 6;
const PETALS = 12;
const LAMPS = 10;
/**
 * Place and starting time of each firework. A start must not be later than `LOOP` - 1.2, or the
 * growth key in `bursting` would fall behind the closing key. The slot list in `weddingFigure`
 * names the three sparks by hand, so a further entry needs a slot there too.
 */
const SPARKS = [
  [-330, 280, 0.3],
  [320, 300, 2.3],
  [-90, 330, 4.2],
] as const;

/** Keys for something that shows only for a while within the loop: from `at` on, for `lasts`. */
const passing = (at: number, lasts: number): Key[] => [
  [0, 0],
  [at, 0],
  [at + lasts * 0.15, 1],
  [at + lasts * 0.7, 1],
  [Math.min(LOOP, at + lasts), 0],
  [LOOP, 0],
];

type Track = FigureAnimation['tracks'][number];
/**
 * `passing(0, 6)` is fully visible from 0.9 to 4.2 and gone at 6, so the jump from height 46 back
 * to 0 is not seen when the loop restarts.
 */
const steaming = [0, 1].flatMap((i): Track[] => [
  {
    bone: `steam${i}`,
    property: 'y',
    keys: [
      [0, 0],
      [LOOP, 46],
    ],
  },
  { bone: `steam${i}`, property: 'opacity', keys: passing(0, LOOP) },
]);
/**
 * Two full swings in one loop. The first and last keys are equal, which keeps the restart smooth.
 */
const swaying: Track[] = [
  {
    bone: 'chair',
    property: 'angle',
    keys: [
      [0, -1.6, 'inout'],
      [LOOP / 4, 1.6, 'inout'],
      [LOOP / 2, -1.6, 'inout'],
      [(3 * LOOP) / 4, 1.6, 'inout'],
      [LOOP, -1.6],
    ],
  },
];
const falling = Array.from({ length: PETALS }, (_, i) => {
  // Starts are 0.25 apart: petal 4 waits until 1, is fully visible from 1.75 to 4.5 and has faded
  // at 6. All petals end at `LOOP`, so those that start later fall faster.
  const at = (i * LOOP) / PETALS / 2;
  return (
    [
      ['y', -330],
      ['x', (i % 2 ? 1 : -1) * 70],
      ['angle', 400],
    ] as const
  )
    .map(
      ([property, way]): Track => ({
        bone: `petal${i}`,
        property,
        keys: [
          [0, 0],
          [at, 0],
          [LOOP, way],
        ],
      }),
    )
    .concat({ bone: `petal${i}`, property: 'opacity', keys: passing(at, LOOP - at) });
}).flat();
const rising = Array.from({ length: LAMPS }, (_, i): Track => {
  // Heights of 9, 13, 17 and 21 repeat, so neighbouring lamps do not move as one block; lamp 5
  // rises by 13.
  const way = 9 + (i % 4) * 4;
  return {
    bone: `lamp${i}`,
    property: 'y',
    keys: [
      [0, 0, 'inout'],
      [LOOP / 2, way, 'inout'],
      [LOOP, 0],
    ],
  };
});
/**
 * The spark starting at 0.3 grows until 1.5, but fades from 1.35 and is gone at 1.8. It then stays
 * large and invisible, which hides the return to 0.1 at the restart.
 */
const bursting = SPARKS.flatMap(([, , at], i): Track[] => [
  ...(['scaleX', 'scaleY'] as const).map(
    (property): Track => ({
      bone: `spark${i}`,
      property,
      keys: [
        [0, 0.1],
        [at, 0.1, 'out'],
        [at + 1.2, 1.1],
        [LOOP, 1.1],
      ],
    }),
  ),
  { bone: `spark${i}`, property: 'opacity', keys: passing(at, 1.5) },
]);

/** Slots that a wedding fills, by their pictures. */
type Shown = readonly (readonly [slot: string, picture: string])[];
/**
 * A single key at time 0 holds the picture for the whole loop. The second name is an entry of the
 * skin, not a slot: all twelve petal slots show `petal`.
 */
const shown = (slots: Shown): FigureAnimation['swaps'] => slots.map(([slot, name]) => ({ slot, keys: [[0, name]] }));
const petals = Array.from({ length: PETALS }, (_, i) => [`petal${i}`, 'petal'] as const);
const lamps = Array.from({ length: LAMPS }, (_, i) => [`lamp${i}`, 'lamp'] as const);
const sparks = SPARKS.map((_, i) => [`spark${i}`, 'spark'] as const);
const table = [
  ['tea', 'tea'],
  ['steam0', 'steam'],
  ['steam1', 'steam'],
] as const;

/** Its feet stand between the couple. "idle01" is a cup of tea, "idle02" the bridal chair, "idle03" lanterns everywhere. */
export function weddingFigure(): FigureData {
  // Rolls are taken in the order of the bone list, one for each petal and then two for each lamp,
  // scale before height. Another roll in between shifts the values of all that follow.
  const roll = dice('wedding');
  // Steam stands just above the cups: their rims are 76 above the table's pivot, so at 58, and the
  // steam bones are at 62. Petals start from -385 to 385, and the outer two drift by 70 to 455,
  // still within the half width of 460.
  const bones = [
    { name: 'root' },
    { name: 'joy', parent: 'root', y: 262 },
    { name: 'silk', parent: 'root', y: 262 },
    { name: 'chair', parent: 'root', y: 6, scaleX: 0.62, scaleY: 0.62 },
    { name: 'tea', parent: 'root', y: -18 },
    ...[-52, 58].map((x, i) => ({ name: `steam${i}`, parent: 'root', x, y: 62 })),
    ...petals.map(([name], i) => ({ name, parent: 'root', x: (i - PETALS / 2 + 0.5) * 70, y: 330 + roll() * 30 })),
    ...lamps.map(([name], i) => {
      // Lamps alternate between the sides and move outwards, the first at -170 and the second at
      // 204, leaving the middle free.
      const side = i % 2 ? 1 : -1;
      const scale = 0.7 + roll() * 0.7;
      return { name, parent: 'root', x: side * (170 + i * 34), y: 60 + roll() * 290, scaleX: scale, scaleY: scale };
    }),
    ...SPARKS.map(([x, y], i) => ({ name: `spark${i}`, parent: 'root', x, y })),
  ];
  const beating: Track[] = (['scaleX', 'scaleY'] as const).map((property) => ({
    bone: 'joy',
    property,
    keys: [
      [0, 1, 'inout'],
      [LOOP / 2, 1.05, 'inout'],
      [LOOP, 1],
    ],
  }));
  // Adds the beating of the joy sign to the tracks of every animation, so callers pass only what
  // is special to theirs.
  const wedding = (tracks: readonly Track[], slots: Shown): FigureAnimation => ({
    duration: LOOP,
    tracks: [...beating, ...tracks],
    swaps: shown(slots),
  });
  return {
    key: 'tournament/wedding',
    width: SILK.width,
    height: 460,
    bones,
    slots: ['spark0', 'spark1', 'spark2', ...lamps.map(([name]) => name), 'silk', 'joy', 'chair', 'tea', 'steam0', 'steam1']
      .concat(petals.map(([name]) => name))
      .map((name) => ({ name, bone: name, picture: name === 'silk' || name === 'joy' ? name : '' })),
    skins: {
      default: {
        joy: centred(joy()),
        silk: centred(silk()),
        tea: standing(tea()),
        steam: standing(steam()),
        chair: standing(chair()),
        petal: centred(petal()),
        lamp: centred(lamp()),
        spark: centred(spark()),
      },
    },
    animations: {
      idle01: wedding(steaming, table),
      idle02: wedding([...swaying, ...falling], [['chair', 'chair'], ...petals]),
      idle03: wedding([...falling, ...rising, ...bursting], [...lamps, ...sparks, ...petals]),
    },
  };
}
