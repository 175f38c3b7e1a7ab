/*
 * Paints wish lanterns in three colourings and builds the figure data for a scene in which one or
 * ten of them fly in and burst open. The pictures become skin parts, and the positions in `homes`
 * become keyed tracks on bones of matching names. Lanterns, flares and sparks all take their keys
 * from the same time marks, so they turn over together. The skin picks the colours and the
 * animation picks the number, so the two combine freely.
 */
import type { FigureAnimation, FigureData, Key } from '../../engine/figuredata';
import type { Picture } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { burst, glow as light, spark, sunburst } from '../effect/pieces';
import { picture } from '../kit/base';
import { blend, glow, gold, grain, raised } from '../kit/surface';

/** Lanterns that carry wishes. */

const TURN = Math.PI * 2;
const SIZE = { width: 270, height: 330 };
/** Radius of the lantern's round body, and the height of its middle in the picture. */
export const LANTERN = { radius: 118, y: 150 } as const;

/** By what a lantern brings: something, something that was on show, and whoever was wished for. */
const papers = {
  '01': ['#FFE3CF', '#F4A28E', '#C8503E'],
  '02': ['#F2E2FF', '#C79BE6', '#6E3E9A'],
  '03': ['#FFF8D2', '#FFD264', '#D8801E'],
} as const;
/**
 * These keys also name the skins in `wishDraw`; a new paper needs a skin there as well before the
 * draw can show it.
 */
type Kind = keyof typeof papers;

/** A great round lantern with gold caps and three tassels. */
export const wishLantern = (kind: Kind = '01'): Picture =>
  picture(`wishlantern/${kind}`, SIZE.width, SIZE.height, (brush) => {
    const [x, { radius, y }] = [SIZE.width / 2, LANTERN];
    const [bright, middle, deep] = papers[kind];
    const body = () => {
      brush.beginPath();
      brush.ellipse(x, y, radius, radius * 0.96, 0, 0, TURN);
    };
    raised(brush, body, middle, 16, 0, fade(bright, 0.75));
    body();
    brush.fillStyle = glow(brush, x, y + 8, radius * 1.06, '#FFFBEC', bright, middle, deep);
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'paper', SIZE.width, SIZE.height, 0.7);
    brush.strokeStyle = fade(deep, 0.34);
    brush.lineWidth = 1.6;
    // The steps shrink towards the rim (0.22, 0.2, 0.17, 0.13), which makes the flat ellipses look
    // like ribs on a ball.
    for (const share of [0.2, 0.42, 0.62, 0.79, 0.92]) {
      brush.beginPath();
      brush.ellipse(x, y, radius * share, radius * 0.96, 0, 0, TURN);
      brush.stroke();
    }
    brush.restore();
    body();
    brush.lineWidth = 2.4;
    brush.strokeStyle = INK;
    brush.stroke();
    for (const side of [-1, 1]) {
      // Each cap is centred just inside the body's edge: with y 150 and radius 118 the upper one
      // spans 26.9 to 48.9, the lower one 251.1 to 273.1.
      const [top, wide] = [y + side * radius * 0.95 - 11, 92];
      brush.beginPath();
      brush.roundRect(x - wide / 2, top, wide, 22, 6);
      brush.fillStyle = gold(brush, x - wide / 2, top, wide, 22);
      brush.fill();
      brush.lineWidth = 2;
      brush.strokeStyle = INK;
      brush.stroke();
    }
    // The lower edge of the bottom cap, 273.1. The longest tassel ends at 317.1, still inside the
    // picture's height of 330.
    const foot = y + radius * 0.95 + 11;
    for (const [at, long] of [
      [-26, 32],
      [0, 44],
      [26, 32],
    ] as const) {
      brush.fillStyle = blend(brush, 0, foot, 0, foot + long, '#F0664A', '#A8231A');
      brush.beginPath();
      brush.roundRect(x + at - 5, foot, 10, long, 3);
      brush.fill();
      brush.lineWidth = 1.4;
      // The ink colour is still set from the caps above.
      brush.stroke();
    }
  });

/** A slip of red paper on a cord, on which a prize hangs. */
export const wishCord = (): Picture =>
  picture('wishcord', 16, 60, (brush) => {
    brush.strokeStyle = mix('#FFE9A6', '#C98F35', 0.4);
    brush.lineWidth = 2;
    brush.beginPath();
    brush.moveTo(8, 0);
    brush.lineTo(8, 60);
    brush.stroke();
  });

// ---- the draw

const SPARKS = 14;
/** Where the lamps of one draw, and of ten, rise to. */
const homes: Readonly<Record<'01' | '10', readonly (readonly [x: number, y: number, size: number])[]>> = {
  '01': [[0, 10, 1.15]],
  '10': Array.from({ length: 10 }, (_, i) => [(i % 5) * 210 - 420, i < 5 ? 150 : -130, 0.56] as const),
};
/**
 * Moments of the draw: lanterns are in place, lanterns open, all is over. Several keys are offsets
 * from these, and the keys of a track must stay in order of time, so the gaps can't shrink at
 * will.
 */
const [RISE, OPEN, END] = [1.3, 1.9, 2.7];

/** Lanterns rise out of the dark and open in a flash; the skin tells what is in them. Its origin is the middle of the screen. */
export function wishDraw(): FigureData {
  // One run of rolls serves both animations. The single draw takes 17 of them first, three for its
  // lantern and one for each of the 14 sparks, so adding or moving a roll changes the look of
  // everything built after it.
  const roll = dice('wish');
  const lamps = Array.from({ length: 10 }, (_, i) => `lamp${i}`);
  const sparks = Array.from({ length: SPARKS }, (_, i) => `spark${i}`);
  // Pivots on the picture's middle unless told otherwise. The lantern passes 150 instead of 165,
  // so it swings and grows about its round body and not about body and tassels together.
  const part = (shown: Picture, y = shown.height / 2) => ({ picture: shown, pivotX: shown.width / 2, pivotY: y });
  const skinOf = (kind: Kind) => ({ lamp: part(wishLantern(kind), LANTERN.y) });
  const gone: FigureAnimation['tracks'][number]['keys'] = [[0, 0]];

  const animation = (name: '01' | '10'): FigureAnimation => {
    const places = homes[name];
    const tracks = lamps.flatMap((bone, i): FigureAnimation['tracks'][number][] => {
      const place = places[i];
      // Both animations share ten lantern bones. Those without a place, nine of them in the single
      // draw, are held invisible from the first key and use no rolls.
      if (!place) return [{ bone, property: 'opacity', keys: gone }];
      const [x, y, size] = place;
      // Delays the start of each lantern, up to 0.54 for the tenth, but not its arrival: all are
      // in place at `RISE`, so later ones travel faster.
      const late = i * 0.06;
      // Draws in slightly before the burst, then swells while fading. A size of 0.56 goes 0.28,
      // 0.56, 0.526, 0.84. Both axes use this one list, so the lantern keeps its shape.
      const scale: readonly Key[] = [
        [0, size * 0.5, 'out'],
        [RISE, size],
        [OPEN - 0.1, size * 0.94, 'out'],
        [OPEN + 0.2, size * 1.5],
      ];
      // The path starts at half the final x, up to 60 to either side, and at y -520, which is
      // outside the figure's half height of 360. The swing settles to 0 at 1.6, before the opening
      // at 1.9.
      return [
        {
          bone,
          property: 'x',
          keys: [
            [0, x * 0.5 + (roll() - 0.5) * 120, 'inout'],
            [RISE, x],
          ],
        },
        {
          bone,
          property: 'y',
          keys: [
            [late, -520, 'out'],
            [RISE, y],
            [OPEN, y + 10],
          ],
        },
        {
          bone,
          property: 'angle',
          keys: [
            [0, roll() * 16 - 8, 'inout'],
            [RISE * 0.6, roll() * 12 - 6, 'inout'],
            [RISE + 0.3, 0],
          ],
        },
        { bone, property: 'scaleX', keys: scale },
        { bone, property: 'scaleY', keys: scale },
        {
          bone,
          property: 'opacity',
          keys: [
            [late, 0],
            [late + 0.15, 1],
            [OPEN, 1],
            [OPEN + 0.3, 0],
          ],
        },
      ];
    });
    // A light that grows from shortly before the opening to the very end. `fades` is how long it
    // takes to sink to 0.8, and must stay below 0.8, the time between `OPEN` and `END`, to keep
    // the keys in order.
    const flare = (bone: string, from: number, to: number, fades: number): FigureAnimation['tracks'][number][] => [
      ...(['scaleX', 'scaleY'] as const).map((property) => ({
        bone,
        property,
        keys: [
          [OPEN - 0.1, from, 'out'],
          [END, to],
        ] as const,
      })),
      {
        bone,
        property: 'opacity',
        keys: [
          [OPEN - 0.1, 0],
          [OPEN, 1],
          [OPEN + fades, 0.8],
          [END, 0],
        ],
      },
    ];
    return {
      duration: END,
      tracks: [
        {
          bone: 'night',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.2, 1],
            [END - 0.25, 1],
            [END, 0],
          ],
        },
        ...tracks,
        ...flare('rays', 0.3, 2, 0.4),
        ...flare('heart', 0.3, 2.6, 0.3),
        ...flare('flash', 0.4, 3.4, 0.1),
        ...sparks.flatMap((bone, i): FigureAnimation['tracks'][number][] => {
          // Directions are spread evenly over the circle, and only the distance, 240 to 500, is
          // rolled. Every spark starts from the middle, also when ten lanterns open.
          const [angle, far] = [(i / SPARKS) * TURN, 240 + roll() * 260];
          return [
            {
              bone,
              property: 'x',
              keys: [
                [OPEN, 0, 'out'],
                [END, Math.cos(angle) * far],
              ],
            },
            {
              bone,
              property: 'y',
              keys: [
                [OPEN, 0, 'out'],
                [END, Math.sin(angle) * far],
              ],
            },
            {
              bone,
              property: 'opacity',
              keys: [
                [OPEN, 0],
                [OPEN + 0.05, 1],
                [END - 0.2, 0.7],
                [END, 0],
              ],
            },
          ];
        }),
      ],
    };
  };
  // A plain colour can be stretched without harm: the bone's scale of 170 by 110 turns 16 by 16
  // into 2720 by 1760, well over the 1280 by 720 of the figure.
  const night = picture('wishnight', 16, 16, (brush) => {
    brush.fillStyle = 'rgba(20,14,44,0.86)';
    brush.fillRect(0, 0, 16, 16);
  });
  // Slots run from back to front, with the night first so that it doesn't cover the rest. The
  // numbered skins hold only what differs, a lantern and for '02' also the rays; the other
  // pictures stand in `default` alone.
  return {
    key: 'wishdraw',
    width: 1280,
    height: 720,
    bones: [
      { name: 'root' },
      { name: 'night', scaleX: 170, scaleY: 110 },
      ...[...lamps, 'rays', 'heart', 'flash', ...sparks].map((name) => ({ name, parent: 'root' })),
    ],
    slots: [
      { name: 'night', bone: 'night', picture: 'night' },
      { name: 'rays', bone: 'rays', picture: 'rays' },
      ...lamps.map((name) => ({ name, bone: name, picture: 'lamp' })),
      { name: 'flash', bone: 'flash', picture: 'flash' },
      { name: 'heart', bone: 'heart', picture: 'heart' },
      ...sparks.map((name) => ({ name, bone: name, picture: 'spark' })),
    ],
    skins: {
      default: {
        ...skinOf('01'),
        night: part(night),
        rays: part(sunburst('gold', 560)),
        heart: part(light('gold', 300)),
        flash: part(burst('gold', 260)),
        spark: part(spark('gold', 44)),
      },
      '01': skinOf('01'),
      '02': { ...skinOf('02'), rays: part(sunburst('rose', 560)) },
      '03': skinOf('03'),
    },
    animations: { '01': animation('01'), '10': animation('10') },
  };
}
