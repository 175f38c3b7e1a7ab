/*
 * Paints a beast and strings of firecrackers as canvas pictures and joins them into two figures of
 * bones, slots, a skin and animations. `yearBeast` and `firecrackers` are the entries; the
 * pictures are asked for when these are called, and `part` adds the pivot by which a picture sits
 * on its bone. Most shapes go through `cut`, which takes a function that lays a path, so one
 * outline serves for fill, clip and edge. Names tie everything together: a slot names a bone and a
 * skin picture, a track names a bone, so a rename has to reach all of them.
 */
import type { FigureAnimation, FigureData, Key, SkinPart } from '../../engine/figuredata';
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK } from '../brush';
import { spark } from '../effect/pieces';
import { picture } from '../kit/base';
import { blend, glow, gold, grain } from '../kit/surface';

/** The year beast: a lion of leather with a warm mane, and the firecrackers that it fears. It looks to the left. */

const VIOLET = ['#8A5AC8', '#5E3A9E', '#3A2068'] as const;
/**
 * `lobes` takes these in turn by index modulo the length. In a ring of 13 the last lobe has index
 * 12 and so colour 2, which differs from colour 0 of the first lobe beside it.
 */
const WARM = ['#F6A23A', '#E8602A', '#F2C04A', '#D8402A', '#F08A3A'] as const;

/** Fills what `trace` draws, with the grain of hide and a cut edge. */
function cut(brush: Brush, trace: () => void, fill: string | CanvasGradient, size: number, line = 3): void {
  // The clip must be undone before the edge is stroked, or the outer half of the line would be
  // lost. The path is laid again because a canvas does not keep it in its saved state, and `grain`
  // draws in between. So `trace` has to begin its own path and give the same one twice. Line
  // width, join and stroke colour stay set on the brush afterwards.
  brush.save();
  trace();
  brush.fillStyle = fill;
  brush.fill();
  brush.clip();
  grain(brush, 'leather', size, size, 0.35);
  brush.restore();
  trace();
  brush.lineJoin = 'round';
  brush.lineWidth = line;
  brush.strokeStyle = INK;
  brush.stroke();
}
/**
 * Only lays the path and paints nothing; the caller fills or strokes it. Without `ry` it is a
 * circle.
 */
const oval = (brush: Brush, x: number, y: number, rx: number, ry = rx, angle = 0) => {
  brush.beginPath();
  brush.ellipse(x, y, rx, ry, angle, 0, Math.PI * 2);
};
/**
 * Strokes a curl at each place, on top of what is there and without a clip, so the places have to
 * lie inside the shape. Without a `start` the curls are turned by 1.3 more each time (0, 1.3,
 * 2.6), and every second one gets the flag `true`, so that neighbours do not look alike.
 */
function curls(
  brush: Brush,
  places: readonly (readonly [x: number, y: number, r: number, start?: number])[],
  colour: string,
): void {
  brush.lineCap = 'round';
  brush.lineWidth = 3.4;
  brush.strokeStyle = colour;
  for (const [i, [x, y, r, start = i * 1.3]] of places.entries()) {
    curl(brush, x, y, r, 1.6, start, i % 2 > 0);
    brush.stroke();
  }
}

/** Curled lobes in a ring, as wool is rolled. */
function lobes(brush: Brush, x: number, y: number, ring: number, size: number, count: number, turn = 0): void {
  // Later lobes lie over earlier ones. The angle is also handed on as the start of the curl, so
  // the curls turn with the ring; each call of `curls` has a single place, so its own alternation
  // plays no part here.
  for (let i = 0; i < count; i++) {
    const angle = turn + (i / count) * Math.PI * 2;
    const [at, down] = [x + Math.cos(angle) * ring, y + Math.sin(angle) * ring];
    const colour = WARM[i % WARM.length];
    cut(
      brush,
      () => oval(brush, at, down, size),
      glow(brush, at - size * 0.3, down - size * 0.4, size * 1.6, '#FFE0A0', colour, colour),
      400,
      2.6,
    );
    curls(brush, [[at, down, size * 0.62, angle]], fade('#FFF0C8', 0.8));
  }
}

/**
 * The side of the square mane picture, and half of it is the pivot. The centre 130 is written out
 * in the two calls below and has to follow any change. The outer ring just fits: 98 + 30 and half
 * the line of 2.6 make 129.3 of the 130 there are.
 */
const MANE = 260;
const manePicture = () =>
  picture('fair/beast/mane', MANE, MANE, (brush) => {
    lobes(brush, 130, 130, 98, 30, 13);
    // The inner ring comes second and covers the inner edge of the outer one. Its turn of 0.3
    // shifts its lobes against those behind.
    lobes(brush, 130, 130, 66, 34, 9, 0.3);
  });

const facePicture = () =>
  picture('fair/beast/face', 190, 190, (brush) => {
    // Both sides are mirrored about x = 95, the middle of the picture. The ears come before the
    // face so that the face covers their roots.
    for (const side of [-1, 1]) {
      const ear = () => {
        brush.beginPath();
        brush.moveTo(95 + side * 34, 48);
        brush.quadraticCurveTo(95 + side * 62, 2, 95 + side * 80, 12);
        brush.quadraticCurveTo(95 + side * 84, 44, 95 + side * 64, 66);
        brush.closePath();
      };
      cut(brush, ear, '#C8341E', 190);
    }
    const face = () => {
      brush.beginPath();
      brush.moveTo(95, 22);
      brush.bezierCurveTo(150, 20, 180, 62, 172, 108);
      brush.bezierCurveTo(166, 160, 128, 178, 95, 178);
      brush.bezierCurveTo(62, 178, 24, 160, 18, 108);
      brush.bezierCurveTo(10, 62, 40, 20, 95, 22);
      brush.closePath();
    };
    cut(brush, face, glow(brush, 78, 66, 130, '#F2694A', '#D23A24', '#9A1E12'), 190, 3.4);
    curls(
      brush,
      [
        [95, 44, 13],
        [42, 118, 12],
        [148, 118, 12],
      ],
      '#F6C25A',
    );
    for (const side of [-1, 1]) {
      const x = 95 + side * 34;
      cut(brush, () => oval(brush, x, 78, 22, 21), '#F6C25A', 190, 2.6);
      cut(brush, () => oval(brush, x, 78, 16, 16), '#FFFBEA', 190, 2.2);
      // Pupil and gleam are moved by the same amount on both sides, not mirrored, so both eyes
      // look to the left: the pupils sit at 57 and 125 in eyes centred on 61 and 129.
      oval(brush, x - 4, 80, 8);
      brush.fillStyle = INK;
      brush.fill();
      oval(brush, x - 7, 76, 2.8);
      brush.fillStyle = '#FFFFFF';
      brush.fill();
      const brow = () => {
        brush.beginPath();
        brush.moveTo(95 + side * 12, 62);
        brush.quadraticCurveTo(95 + side * 34, 38, 95 + side * 64, 58);
        brush.quadraticCurveTo(95 + side * 36, 50, 95 + side * 12, 62);
      };
      cut(brush, brow, '#3E8A5E', 190, 2);
    }
    cut(brush, () => oval(brush, 95, 108, 17, 12), '#3E9A78', 190, 2.6);
    const mouth = () => {
      brush.beginPath();
      brush.moveTo(46, 128);
      brush.quadraticCurveTo(95, 140, 144, 128);
      brush.quadraticCurveTo(134, 168, 95, 168);
      brush.quadraticCurveTo(56, 168, 46, 128);
      brush.closePath();
    };
    cut(brush, mouth, '#4A0E10', 190, 2.8);
    brush.fillStyle = '#FFF6DC';
    // The outer teeth are the fangs, 13 long against 9. These triangles are filled without an
    // edge, over the mouth painted before.
    for (const [x, long] of [
      [58, 13],
      [74, 9],
      [92, 9],
      [110, 9],
      [126, 13],
    ] as const) {
      brush.beginPath();
      brush.moveTo(x - 7, 131);
      brush.lineTo(x + 9, 132);
      brush.lineTo(x + 1, 132 + long);
      brush.closePath();
      brush.fill();
    }
    // The tongue ends at 160 + 7 = 167, just above the mouth's lowest point at 168, as nothing
    // clips it.
    oval(brush, 95, 160, 20, 7);
    brush.fillStyle = '#E8607A';
    brush.fill();
  });

const bodyPicture = () =>
  picture('fair/beast/body', 280, 190, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(18, 90);
      brush.bezierCurveTo(20, 20, 110, 6, 170, 14);
      brush.bezierCurveTo(236, 20, 268, 62, 264, 112);
      brush.bezierCurveTo(260, 164, 216, 176, 150, 176);
      brush.bezierCurveTo(70, 178, 16, 160, 18, 90);
      brush.closePath();
    };
    cut(brush, shape, blend(brush, 60, 10, 180, 190, ...VIOLET), 280, 3.6);
    const places = [
      [70, 60, 16],
      [116, 44, 17],
      [166, 46, 17],
      [214, 66, 16],
      [58, 104, 15],
      [104, 92, 17],
      [152, 92, 18],
      [200, 106, 17],
      [238, 108, 13],
      [84, 138, 15],
      [132, 138, 16],
      [180, 146, 14],
    ] as const;
    curls(brush, places, fade('#F0D8FF', 0.75));
    // The curls have replaced the path, so the outline is laid again for the clip. The save and
    // restore also keep the dashes from reaching later strokes.
    brush.save();
    shape();
    brush.clip();
    brush.strokeStyle = gold(brush, 0, 0, 280, 190);
    brush.lineWidth = 7;
    // Round caps add half the line width at both ends, so a dash of 2 becomes a bead 9 long, and 2
    // of the gap of 9 stay open.
    brush.setLineDash([2, 9]);
    brush.lineCap = 'round';
    brush.beginPath();
    brush.moveTo(30, 70);
    brush.bezierCurveTo(60, 20, 120, 16, 170, 22);
    brush.bezierCurveTo(226, 26, 258, 62, 256, 110);
    brush.stroke();
    brush.restore();
  });

/**
 * One drawing serves all four legs; the far pair has darker hide and paws and fainter curls. The
 * flag is part of the picture's key, which keeps the two drawings apart by name.
 */
const legPicture = (near: boolean) =>
  picture(`fair/beast/leg/${near}`, 90, 130, (brush) => {
    const leg = () => {
      brush.beginPath();
      brush.moveTo(16, 4);
      brush.lineTo(76, 4);
      brush.quadraticCurveTo(80, 60, 72, 98);
      brush.lineTo(20, 98);
      brush.quadraticCurveTo(10, 60, 16, 4);
      brush.closePath();
    };
    cut(brush, leg, blend(brush, 0, 0, 60, 110, ...(near ? VIOLET : (['#5E3A9E', '#44287A', '#2C1852'] as const))), 130);
    curls(brush, [[44, 46, 15]], fade('#F0D8FF', near ? 0.75 : 0.4));
    brush.beginPath();
    brush.rect(14, 78, 62, 13);
    brush.fillStyle = gold(brush, 14, 78, 62, 13);
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.stroke();
    for (const x of [18, 38, 58]) cut(brush, () => oval(brush, x, 112, 13, 12), near ? '#C08A5A' : '#8E6240', 130, 2.4);
    for (const x of [18, 38, 58]) {
      oval(brush, x - 5, 118, 4, 5);
      brush.fillStyle = '#FFF0D0';
      brush.fill();
    }
  });

const tailPicture = () =>
  picture('fair/beast/tail', 150, 180, (brush) => {
    const tail = () => {
      brush.beginPath();
      brush.moveTo(4, 150);
      brush.quadraticCurveTo(60, 150, 62, 92);
      brush.lineTo(84, 96);
      brush.quadraticCurveTo(84, 176, 8, 174);
      brush.closePath();
    };
    cut(brush, tail, VIOLET[1], 180);
    // Six lobes of 27 on a ring of 34 leave a hole of 7 in the middle; the ring of 0 in the next
    // call puts its lobes right on the centre and closes it.
    lobes(brush, 80, 62, 34, 27, 6, 0.4);
    lobes(brush, 80, 62, 0, 24, 1);
  });

/** A string of firecrackers with a burning fuse. */
const crackerString = () =>
  picture('fair/crackers', 70, 170, (brush) => {
    brush.strokeStyle = '#8A5A18';
    brush.lineWidth = 3.4;
    brush.beginPath();
    brush.moveTo(35, 2);
    brush.lineTo(35, 164);
    brush.stroke();
    // From the bottom row up, so that each cracker, 28 long on a step of 19, hangs over the one
    // below.
    for (let row = 6; row >= 0; row--) {
      for (const side of [-1, 1]) {
        brush.save();
        brush.translate(35 + side * 5, 24 + row * 19);
        // The sign makes each cracker lean outwards from the cord, to the left for -1 and to the
        // right for 1.
        brush.rotate(side * -0.62);
        brush.beginPath();
        brush.roundRect(-5.5, 0, 11, 28, 3);
        brush.fillStyle = blend(brush, -6, 0, 6, 0, '#F2694A', '#D23A24', '#8A1E14');
        brush.fill();
        brush.strokeStyle = INK;
        brush.lineWidth = 2;
        brush.stroke();
        brush.fillStyle = '#F6CE74';
        brush.fillRect(-5, 4, 10, 3.4);
        brush.fillRect(-5, 21, 10, 3.4);
        brush.restore();
      }
    }
  });

// ---- the beast moves

const part = (of: Picture, pivotX: number, pivotY: number): SkinPart => ({ picture: of, pivotX, pivotY });
/**
 * The parameter type has each literal checked as a `Key`, not widened to a plain array.
 */
const keys = (...all: Key[]): readonly Key[] => all;
/**
 * Ends on the value it starts with, so the loop closes without a jump. `sway(9, 2.6)` goes from -9
 * over 9 at 1.3 seconds back to -9; a negative `far` begins on the other side.
 */
const sway = (far: number, seconds: number, late = 0): readonly Key[] =>
  keys([0, -far * (1 - late), 'inout'], [seconds / 2, far, 'inout'], [seconds, -far * (1 - late)]);

const IDLE = 2.6;
/**
 * In `idle` the mane turns against the neck that carries it, which takes back 2 of the 2.5
 * degrees, so the face swings more than the mane. In `beattack` the body moves to positive x, away
 * from where the beast looks, while the neck shakes less and less. Both mane scales share the same
 * keys and must be changed together. All its tracks are back at rest by 0.8.
 */
const beastMoves: Record<string, FigureAnimation> = {
  idle: {
    duration: IDLE,
    tracks: [
      { bone: 'body', property: 'scaleY', keys: keys([0, 1, 'inout'], [IDLE / 2, 1.025, 'inout'], [IDLE, 1]) },
      { bone: 'neck', property: 'angle', keys: sway(2.5, IDLE) },
      { bone: 'mane', property: 'angle', keys: sway(-2, IDLE) },
      { bone: 'tail', property: 'angle', keys: sway(9, IDLE) },
    ],
  },
  beattack: {
    duration: 0.8,
    tracks: [
      { bone: 'body', property: 'x', keys: keys([0, 0, 'out'], [0.14, 30, 'inout'], [0.5, 24, 'inout'], [0.8, 0]) },
      { bone: 'neck', property: 'angle', keys: keys([0, 0], [0.1, -16], [0.22, 9], [0.34, -9], [0.46, 6], [0.6, -3], [0.8, 0]) },
      { bone: 'mane', property: 'scaleX', keys: keys([0, 1], [0.1, 1.16], [0.24, 0.98], [0.38, 1.09], [0.8, 1]) },
      { bone: 'mane', property: 'scaleY', keys: keys([0, 1], [0.1, 1.16], [0.24, 0.98], [0.38, 1.09], [0.8, 1]) },
      { bone: 'tail', property: 'angle', keys: keys([0, 0], [0.12, 34], [0.34, -12], [0.56, 14], [0.8, 0]) },
    ],
  },
};

/**
 * The legs hang on the root, so the feet stay put while the body breathes or is pushed back. Mane
 * and face are both children of the neck, so the swelling mane does not stretch the face. Slots
 * run from back to front. Bone y counts upwards: the feet end 104 below the leg pivot, at 4 for
 * the far legs and -2 for the near ones.
 */
export const yearBeast = (): FigureData => ({
  key: 'fair/beast',
  width: 440,
  height: 340,
  bones: [
    { name: 'root' },
    { name: 'body', parent: 'root', x: 40, y: 120 },
    { name: 'tail', parent: 'body', x: 104, y: 24 },
    { name: 'neck', parent: 'body', x: -86, y: 46 },
    { name: 'mane', parent: 'neck', x: -10, y: 6 },
    { name: 'face', parent: 'neck', x: -20, y: 0 },
    ...[-50, 120, -16, 88].map((x, i) => ({ name: `leg${i}`, parent: 'root', x, y: i < 2 ? 108 : 102 })),
  ],
  slots: [
    { name: 'tail', bone: 'tail', picture: 'tail' },
    { name: 'leg0', bone: 'leg0', picture: 'farleg' },
    { name: 'leg1', bone: 'leg1', picture: 'farleg' },
    { name: 'body', bone: 'body', picture: 'body' },
    { name: 'leg2', bone: 'leg2', picture: 'nearleg' },
    { name: 'leg3', bone: 'leg3', picture: 'nearleg' },
    { name: 'mane', bone: 'mane', picture: 'mane' },
    { name: 'face', bone: 'face', picture: 'face' },
  ],
  skins: {
    default: {
      tail: part(tailPicture(), 14, 160),
      farleg: part(legPicture(false), 45, 20),
      nearleg: part(legPicture(true), 45, 20),
      body: part(bodyPicture(), 140, 120),
      mane: part(manePicture(), MANE / 2, MANE / 2),
      face: part(facePicture(), 95, 100),
    },
  },
  animations: beastMoves,
});

// ---- firecrackers fly

/** From where they hang to the beast's nose. */
const [FAR, HIGH] = [330, 90];
/**
 * Bones, slots and tracks are all built from these indexes, so `thrown` can show at most four
 * strings.
 */
const strings = [0, 1, 2, 3] as const;

/** Strings of firecrackers fly one after the other; the first one hangs in its place until then. */
function thrown(count: number): FigureAnimation {
  // Seconds one string is in the air. Each further string starts 0.14 later, so four take 0.55 +
  // 0.42 = 0.97, just when the last one lands.
  const flight = 0.55;
  return {
    duration: flight + 0.14 * (count - 1),
    tracks: strings.flatMap((i) => {
      const from = 0.14 * i;
      const flies = i < count;
      // A later string fades in while it waits and vanishes in the last 0.02 seconds of its
      // flight. For string 0 the first two keys both fall on time 0, so both must be 1. A string
      // that does not fly keeps its movement tracks but stays at opacity 0.
      const shown = flies ? keys([0, i ? 0 : 1], [from, 1], [from + flight - 0.02, 1], [from + flight, 0]) : keys([0, 0]);
      const bone = `string${i}`;
      // Going up slows down and coming down speeds up, which gives an arc. Later strings fly
      // higher and land shorter: string 3 peaks at 150 and ends at x = 270.
      return [
        { bone, property: 'opacity' as const, keys: shown },
        { bone, property: 'x' as const, keys: keys([from, 0, 'in'], [from + flight, FAR - 20 * i]) },
        {
          bone,
          property: 'y' as const,
          keys: keys([from, 0, 'out'], [from + flight * 0.5, HIGH + 20 * i, 'in'], [from + flight, 10]),
        },
        { bone, property: 'angle' as const, keys: keys([from, 0], [from + flight, -420]) },
      ];
    }),
  };
}

/**
 * The fuse bone sits at -86, just under the lower end of the string, whose pivot is at half of its
 * 170. The flame is a picture of its own, so it can flicker by scale while the string only swings.
 * `idle` has to hide strings 1 to 3, since all four hang in the same place.
 */
export const firecrackers = (): FigureData => ({
  key: 'fair/crackers',
  width: 70,
  height: 170,
  bones: strings.flatMap((i) => [{ name: `string${i}` }, { name: `fuse${i}`, parent: `string${i}`, y: -86 }]),
  slots: strings.flatMap((i) => [
    { name: `string${i}`, bone: `string${i}`, picture: 'string' },
    { name: `fuse${i}`, bone: `fuse${i}`, picture: 'fuse' },
  ]),
  skins: { default: { string: part(crackerString(), 35, 85), fuse: part(spark('gold', 44), 22, 22) } },
  animations: {
    idle: {
      duration: 2,
      tracks: [
        { bone: 'string0', property: 'angle', keys: sway(5, 2) },
        { bone: 'fuse0', property: 'scaleX', keys: keys([0, 0.7], [0.5, 1.1], [1, 0.7], [1.5, 1.2], [2, 0.7]) },
        { bone: 'fuse0', property: 'scaleY', keys: keys([0, 0.7], [0.5, 1.1], [1, 0.7], [1.5, 1.2], [2, 0.7]) },
        ...strings.slice(1).map((i) => ({ bone: `string${i}`, property: 'opacity' as const, keys: keys([0, 0]) })),
      ],
    },
    attack01: thrown(1),
    attack02: thrown(4),
  },
});
