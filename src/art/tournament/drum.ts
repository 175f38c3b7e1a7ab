/*
 * Builds the data of a jointed figure: a drum on a stand that two sticks beat. Small painters make
 * the frame, hide, stick and ring, and `greatDrum` hangs them on bones by way of slots. Pictures
 * measure y downwards, bones upwards from the feet, and the pivots join the two. The `idle`
 * animation puts the ring and the sticks into their slots at time 0. One table of hit times drives
 * the sticks, the dent in the hide and the ring, so they stay together.
 */
import type { FigureData, Key } from '../../engine/figuredata';
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';
import { tassel } from '../scenery/interior';

/** The great drum that calls to the fights: its skin, its frame and the sticks are parts of their own. */

const RADIUS = 96;
/**
 * The lacquered rim reaches 114 from the middle, or 115.5 with its line, so a half side of 126
 * leaves a clear margin. `skin` and `ring` share this square and its middle as pivot, so the ring
 * spreads evenly round the hide.
 */
const SIDE = 2 * RADIUS + 60;
const MIDDLE = SIDE / 2;

function disc(brush: Brush, radius: number, fill: string | CanvasGradient, line = 0): void {
  brush.beginPath();
  brush.arc(MIDDLE, MIDDLE, radius, 0, Math.PI * 2);
  brush.fillStyle = fill;
  brush.fill();
  if (!line) return;
  brush.strokeStyle = INK;
  brush.lineWidth = line;
  brush.stroke();
}

/** Red lacquer with gold studs around pale hide; a painted swirl marks where to strike. */
const skin = (): Picture =>
  picture('tournament/drumskin', SIDE, SIDE, (brush) => {
    disc(brush, RADIUS + 18, blend(brush, 0, 0, SIDE, SIDE, '#F0583A', '#B62A1C', '#6E140E'), 3);
    for (let i = 0; i < 28; i++) {
      const turn = (i * Math.PI) / 14;
      // The studs sit at 105, halfway between the hide's edge at 96 and the rim's at 114.
      const [x, y] = [MIDDLE + Math.cos(turn) * (RADIUS + 9), MIDDLE + Math.sin(turn) * (RADIUS + 9)];
      brush.beginPath();
      brush.arc(x, y, 4.6, 0, Math.PI * 2);
      brush.fillStyle = glow(brush, x - 1.4, y - 1.6, 5, '#FFF6C8', GOLD, GOLD_DARK);
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 1.2;
      brush.stroke();
    }
    disc(brush, RADIUS, glow(brush, MIDDLE + 14, MIDDLE - 20, RADIUS * 1.3, '#FFF8DC', '#F4DFAE', '#C8965A'), 2.4);
    brush.lineCap = 'round';
    for (const [radius, wide, colour] of [
      [RADIUS - 10, 1.6, fade('#8A4A22', 0.5)],
      [50, 5, '#C8341E'],
      [41, 1.8, GOLD],
    ] as const) {
      brush.beginPath();
      brush.arc(MIDDLE, MIDDLE, radius, 0, Math.PI * 2);
      brush.strokeStyle = colour;
      brush.lineWidth = wide;
      brush.stroke();
    }
    brush.strokeStyle = '#C8341E';
    for (let i = 0; i < 3; i++) {
      const turn = (i * Math.PI * 2) / 3 - 0.5;
      brush.lineWidth = 8;
      curl(brush, MIDDLE + Math.cos(turn) * 18, MIDDLE + Math.sin(turn) * 18, 13, 1.1, turn + 2);
      brush.stroke();
    }
    for (let i = 0; i < 10; i++) {
      const turn = (i * Math.PI) / 5;
      brush.lineWidth = 3;
      brush.strokeStyle = fade('#C8341E', 0.75);
      curl(brush, MIDDLE + Math.cos(turn) * 68, MIDDLE + Math.sin(turn) * 68, 9, 1.3, turn, i % 2 === 0);
      brush.stroke();
    }
  });

const FRAME = { width: 300, height: 300 } as const;
/** Two carved posts with cloud feet, a beam with silk knots above. */
const frame = (): Picture =>
  picture('tournament/drumframe', FRAME.width, FRAME.height, (brush) => {
    const middle = FRAME.width / 2;
    brush.lineJoin = 'round';
    // The wood shades across the width, and the gold line lies 4 inside the edge, so a plank must
    // be more than 8 wide and high.
    const plank = (x: number, y: number, width: number, height: number) => {
      brush.beginPath();
      brush.roundRect(x, y, width, height, 5);
      brush.fillStyle = blend(brush, x, 0, x + width, 0, '#7A2A1A', '#B8502E', '#5A1C12');
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 2.4;
      brush.stroke();
      brush.strokeStyle = fade(GOLD_LIGHT, 0.75);
      brush.lineWidth = 1.6;
      brush.strokeRect(x + 4, y + 4, width - 8, height - 8);
    };
    // The order makes the joints: the low beam goes behind the posts, and the top beam, painted
    // after them, covers their upper ends from 34 to 42.
    plank(middle - 124, 232, 248, 18);
    for (const side of [-1, 1]) {
      // The posts' inner faces lie 112 from the middle. The drum, 115.5 with its line and scaled
      // by 0.94, takes about 108.6, so it just fits between them.
      plank(middle + side * 122 - 10, 34, 20, 250);
      brush.beginPath();
      // The foot ends at 290, the height at which `greatDrum` pivots the frame, so that line is
      // the ground of the figure.
      brush.moveTo(middle + side * 92, 290);
      brush.quadraticCurveTo(middle + side * 96, 262, middle + side * 122, 258);
      brush.quadraticCurveTo(middle + side * 146, 264, middle + side * 148, 290);
      brush.closePath();
      brush.fillStyle = blend(brush, 0, 256, 0, 292, GOLD_LIGHT, GOLD_DARK);
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 2.2;
      brush.stroke();
      for (const turn of [0, 1]) {
        brush.strokeStyle = mix(GOLD_DARK, INK, 0.4);
        brush.lineWidth = 2;
        curl(brush, middle + side * (112 + 18 * turn), 278, 7, 1.4, turn * 2, side > 0);
        brush.stroke();
      }
    }
    plank(middle - 142, 22, 284, 20);
    for (const side of [-1, 1]) {
      const x = middle + side * 122;
      tassel(brush, x - side * 26, 38, 50, '#D8402A');
      brush.beginPath();
      for (let i = 0; i < 6; i++) {
        const turn = (i * Math.PI) / 3;
        // Starting each petal from the middle keeps the path from running a line across from the
        // petal before. All six share one path, so a single shading covers the whole knot.
        brush.moveTo(x, 26);
        brush.ellipse(x + Math.cos(turn) * 10, 26 + Math.sin(turn) * 10, 9, 7, turn, 0, Math.PI * 2);
      }
      brush.fillStyle = blend(brush, 0, 8, 0, 44, '#FF7A5A', '#B01C12');
      brush.fill();
      brush.strokeStyle = '#6E140E';
      brush.lineWidth = 1.6;
      brush.stroke();
      brush.beginPath();
      brush.arc(x, 26, 5, 0, Math.PI * 2);
      brush.fillStyle = GOLD_LIGHT;
      brush.fill();
    }
  });

/**
 * The pivot lies 8 above the lower end of this picture, near the butt of the handle, so the stick
 * swings from the hand and its head travels.
 */
const STICK = { width: 30, height: 128 } as const;
const stick = (): Picture =>
  picture('tournament/drumstick', STICK.width, STICK.height, (brush) => {
    const x = STICK.width / 2;
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    brush.beginPath();
    brush.roundRect(x - 4, 18, 8, 106, 4);
    brush.fillStyle = blend(brush, x - 4, 0, x + 4, 0, '#F0C888', '#9A5A2A');
    brush.fill();
    brush.stroke();
    brush.beginPath();
    brush.arc(x, 16, 12, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, x - 3, 12, 14, '#FF8A6A', '#D8341E', '#7E150E');
    brush.fill();
    brush.stroke();
  });

/**
 * A pale hoop that spreads from the first blow only. It grows until 0.96 and has faded to nothing
 * by the same moment, so its jump back to the small size at the repeat is not seen.
 */
const ring = (): Picture =>
  picture('tournament/drumring', SIDE, SIDE, (brush) => {
    brush.beginPath();
    brush.arc(MIDDLE, MIDDLE, RADIUS + 8, 0, Math.PI * 2);
    brush.strokeStyle = fade('#FFE8A8', 0.9);
    brush.lineWidth = 7;
    brush.stroke();
  });

/** Whole pictures, the drum's middle at 178 above its feet. */
const HEIGHT = 178;
/**
 * Length of one round of `idle`; key times must stay within it. The hits must also be more than
 * 0.16 apart, since the hide takes that long to spring back: 0.12 + 0.16 is 0.28, before the next
 * hit at 0.36.
 */
const BEAT = 1.2;
/** Right, left, and a pause. */
const HITS = [0.12, 0.36] as const;

/**
 * Makes the angle keys of one stick: lift, blow, back to rest. For a hit at 0.12 and `away` -34
 * they are -34 at 0, -51 at 0.02, 0 at 0.12 and -34 from 0.28 on. The first and last keys agree,
 * so the round repeats without a jerk, and `Math.max` keeps an early hit from giving a time before
 * 0. The sign of `away` says to which side the stick is drawn back.
 */
const strike = (hit: number, away: number): Key[] => [
  [0, away],
  [Math.max(0, hit - 0.1), away * 1.5, 'in'],
  [hit, 0, 'out'],
  [hit + 0.16, away],
  [BEAT, away],
];

/** The drum on its stand. It rests, or `idle` beats it: two blows and a breath. */
export const greatDrum = (): FigureData => ({
  key: 'tournament/drum',
  width: FRAME.width,
  height: FRAME.height,
  bones: [
    { name: 'root' },
    { name: 'skin', parent: 'root', y: HEIGHT },
    { name: 'ring', parent: 'root', y: HEIGHT, scaleX: 0.9, scaleY: 0.9 },
    { name: 'right', parent: 'root', x: 116, y: HEIGHT - 74, angle: 48 },
    { name: 'left', parent: 'root', x: -116, y: HEIGHT - 74, angle: -48 },
  ],
  slots: [
    { name: 'frame', bone: 'root', picture: 'frame' },
    { name: 'skin', bone: 'skin', picture: 'skin' },
    { name: 'ring', bone: 'ring', picture: '' },
    { name: 'left', bone: 'left', picture: '' },
    { name: 'right', bone: 'right', picture: '' },
  ],
  skins: {
    default: {
      frame: { picture: frame(), pivotX: FRAME.width / 2, pivotY: FRAME.height - 10 },
      skin: { picture: skin(), pivotX: MIDDLE, pivotY: MIDDLE, scale: 0.94 },
      ring: { picture: ring(), pivotX: MIDDLE, pivotY: MIDDLE },
      stick: { picture: stick(), pivotX: STICK.width / 2, pivotY: STICK.height - 8 },
    },
  },
  animations: {
    idle: {
      duration: BEAT,
      tracks: [
        { bone: 'right', property: 'angle', keys: strike(HITS[0], -34) },
        { bone: 'left', property: 'angle', keys: strike(HITS[1], 34) },
        ...(['scaleX', 'scaleY'] as const).flatMap((property) => [
          {
            bone: 'skin',
            property,
            keys: HITS.flatMap((hit): Key[] => [
              [hit, 1],
              [hit + 0.05, 0.965],
              [hit + 0.16, 1],
            ]),
          },
          {
            bone: 'ring',
            property,
            keys: [
              [0, 1],
              [HITS[0], 1, 'out'],
              [BEAT * 0.8, 1.75],
              [BEAT, 1.75],
            ] as Key[],
          },
        ]),
        {
          bone: 'ring',
          property: 'opacity',
          keys: [
            [0, 0],
            [HITS[0], 0],
            [HITS[0] + 0.02, 0.8],
            [BEAT * 0.8, 0],
            [BEAT, 0],
          ],
        },
      ],
      swaps: [
        { slot: 'ring', keys: [[0, 'ring']] },
        { slot: 'left', keys: [[0, 'stick']] },
        { slot: 'right', keys: [[0, 'stick']] },
      ],
    },
  },
});
