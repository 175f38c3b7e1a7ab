/*
 * Builds cut-out effect pictures as plain records: a key, a size and a paint callback that draws
 * with canvas calls when it is run, not when the record is made. The exported functions hand their
 * callback to one helper, which moves the origin to the middle and sets round line ends before
 * drawing starts. Colours come from a shared table of five-step tones, and many shapes are painted
 * in passes from large and dark to small and light, so the order of passes makes the look. Uneven
 * shapes draw numbers from dice, started from a string, so the order of the rolls is part of the
 * picture.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, FONT_BRUSH, fade, GOLD, GOLD_DARK, INK, mix } from '../brush';
import { fontOf } from '../fonts';
import { cloud } from '../scenery/nature';

/** Five flat colours from the dark cut edge to the white core; an effect is nested from them. */
type Tones = readonly [edge: string, deep: string, main: string, light: string, core: string];

/**
 * The check against Tones holds each entry to exactly five colours but keeps the literal keys, so
 * that ToneName becomes a union of these names and not just string.
 */
export const TONES = {
  fire: ['#5E100E', '#C62E1A', '#EE6A2A', '#FBB04A', '#FFF6D0'],
  water: ['#123A5E', '#2A6CA0', '#5AA4CC', '#A8DCE8', '#F6FDFC'],
  wood: ['#1C4A2C', '#3F8A48', '#78B85A', '#BCDE86', '#F8FDDC'],
  dark: ['#33205A', '#6E48A8', '#A880DC', '#DCC4F6', '#FCF6FF'],
  gold: ['#6E4410', '#B87A28', '#E8B044', '#FFE08A', '#FFFCE6'],
  steel: ['#33302C', '#6A7480', '#A8B4BC', '#DFE7E6', '#FFFFFF'],
  rose: ['#6E1E3A', '#C04A6E', '#EE8FA6', '#F9CCD4', '#FFF8F4'],
  ink: ['#140806', '#3A1B12', '#5A3222', '#8A6A44', '#F3E6C8'],
} satisfies Record<string, Tones>;
export type ToneName = keyof typeof TONES;

/** A cut-out painted around its own middle. */
function cut(name: string, width: number, height: number, paint: (brush: Brush) => void, texts?: Picture['texts']): Picture {
  return {
    key: `effect/${name}`,
    width,
    height,
    texts,
    // The shift of the origin and the round joins are not undone here, so they stay on the brush
    // after paint returns. Inside paint, x runs from -width / 2 to width / 2 and y likewise: a
    // picture of 54 by 34 has its corners at (-27, -17) and (27, 17).
    paint: (brush) => {
      brush.translate(width / 2, height / 2);
      brush.lineJoin = 'round';
      brush.lineCap = 'round';
      paint(brush);
    },
  };
}

/**
 * Adds one leaf outline to the current path and neither begins nor paints it, so that a caller can
 * gather many leaves and fill them at once. A quadratic curve reaches half way to its control
 * point, so the leaf bulges by half / 2 on each side and is about as wide in total as half says.
 */
const leaf = (brush: Brush, x: number, y: number, turn: number, long: number, half: number) => {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  // Turns a distance along the leaf and one across it into canvas coordinates, by rotating around
  // the root at (x, y).
  const at = (along: number, aside: number): [number, number] => [x + cos * along - sin * aside, y + sin * along + cos * aside];
  brush.moveTo(x, y);
  brush.quadraticCurveTo(...at(long * 0.38, half), ...at(long, 0));
  brush.quadraticCurveTo(...at(long * 0.38, -half), x, y);
};

/**
 * Soft round light. The last stop lies at size / 2 and is clear, and a radial gradient carries its
 * last colour outward, so the corners of the filled square stay empty.
 */
export const glow = (tone: ToneName, size = 300) =>
  cut(`glow${tone}${size}`, size, size, (brush) => {
    const [, , main, light, core] = TONES[tone];
    const fill = brush.createRadialGradient(0, 0, 0, 0, 0, size / 2);
    fill.addColorStop(0, fade(core, 0.9));
    fill.addColorStop(0.3, fade(light, 0.5));
    fill.addColorStop(0.62, fade(main, 0.16));
    fill.addColorStop(1, fade(main, 0));
    brush.fillStyle = fill;
    brush.fillRect(-size / 2, -size / 2, size, size);
  });

/** Thin leaf-shaped rays of uneven length around a white core. */
export const burst = (tone: ToneName, size = 260) =>
  cut(`burst${tone}${size}`, size, size, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    const roll = dice(`burst${tone}`);
    // Columns are the number of rays, their colour, reach and half-width as shares of the size,
    // and a starting angle that keeps the three rings from lining up.
    for (const [count, colour, reach, half, shift] of [
      [12, deep, 0.5, 0.028, 0],
      [12, main, 0.37, 0.034, 0.26],
      [9, light, 0.27, 0.03, 0.1],
    ] as const) {
      brush.fillStyle = colour;
      brush.strokeStyle = fade(edge, 0.55);
      brush.lineWidth = 1;
      brush.beginPath();
      for (let i = 0; i < count; i++) {
        // The jitter is at most 0.12 radians either way for rolls from 0 to 1. Twelve rays stand
        // 0.52 apart, so neighbours cannot change places.
        const turn = (i / count) * Math.PI * 2 + shift + (roll() - 0.5) * 0.24;
        // Rays begin a little off the middle, and their length leaves room for that. At size 260 a
        // ray of the first ring starts at 11.7 and is at most 117 long, so its tip ends at 128.7,
        // just inside the half size of 130.
        const start = size * 0.045;
        leaf(
          brush,
          Math.cos(turn) * start,
          Math.sin(turn) * start,
          turn,
          size * (reach - 0.05) * (0.66 + roll() * 0.34),
          size * half,
        );
      }
      brush.fill();
      brush.stroke();
    }
    // This disc is solid out to 0.06 of the size and so hides the roots of the rays, which start
    // at 0.045. It has to be painted after them.
    const middle = brush.createRadialGradient(0, 0, 0, 0, 0, size * 0.1);
    middle.addColorStop(0, core);
    middle.addColorStop(0.6, core);
    middle.addColorStop(1, fade(light, 0));
    brush.fillStyle = middle;
    brush.beginPath();
    brush.arc(0, 0, size * 0.1, 0, Math.PI * 2);
    brush.fill();
  });

/** Burning crescent: one silhouette of uneven tongues that lean against the blow, nested to a white core. */
export const crescent = (tone: ToneName, flames = true) =>
  cut(`crescent${tone}${flames ? '' : 'smooth'}`, 300, 400, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // The spine of the crescent: a cubic Bézier curve written out, from (-130, -176) at t = 0 to
    // (8, 184) at t = 1. At t = 0.5 it passes through (17, -56).
    const way = (t: number): [number, number] => {
      const u = 1 - t;
      return [
        u ** 3 * -130 + 3 * u * u * t * -10 + 3 * u * t * t * 96 + t ** 3 * 8,
        u ** 3 * -176 + 3 * u * u * t * -158 + 3 * u * t * t * 6 + t ** 3 * 184,
      ];
    };
    // A point beside the spine. The direction is measured between two points close by on the
    // curve, and aside is laid off at a right angle to it: positive goes to the bulging right
    // side, negative to the hollow one.
    const spot = (t: number, aside: number): [number, number] => {
      const [p, q] = [way(Math.max(0, t - 0.01)), way(Math.min(1, t + 0.01))];
      // The fallback of 1 avoids a division by zero when both probes fall on the same point, as
      // they do at t = -0.01.
      const long = Math.hypot(q[0] - p[0], q[1] - p[1]) || 1;
      const [x, y] = way(Math.min(1, Math.max(0, t)));
      return [x + ((q[1] - p[1]) / long) * aside, y - ((q[0] - p[0]) / long) * aside];
    };
    // Lays out the closed outline and leaves painting to the caller. The first argument scales the
    // width, the second the length of the tongues; 0 for the second gives a smooth outer edge.
    const body = (grow: number, tongues: number) => {
      // Dice are started anew from the same string for each layer, instead of going on from the
      // rolls of the layer before. A single roll shared by all layers would give each one tongues
      // of other lengths.
      const roll = dice(`crescent${tone}`);
      // Half-width at t, with 1 added so that the ends do not vanish. The power 1.25 moves the
      // widest place from the middle to about t = 0.57, where grow = 1.16 gives some 47 pixels. A
      // negative t would give NaN, but the calls below start at 0.04.
      const wide = (t: number) => Math.sin(Math.PI * Math.min(1, t ** 1.25)) ** 0.8 * 40 * grow + 1;
      brush.beginPath();
      brush.moveTo(...way(0.02));
      const count = 15;
      for (let i = 0; i < count; i++) {
        const [from, to] = [0.04 + (i / count) * 0.92, 0.04 + ((i + 1) / count) * 0.92];
        // Tongues shorten toward the lower end. The cap at 1 matters for the last step: from is
        // about 0.9, so the sum passes 1, the sine would turn negative and its fractional power
        // would be NaN.
        const long = tongues * (16 + roll() * 30) * Math.sin(Math.PI * Math.min(1, from + 0.12)) ** 0.7;
        if (tongues) {
          // The tip lies 0.055 to 0.085 further back along the spine than its root, which makes
          // the tongue lean toward the upper end.
          const tip = spot(from - 0.055 - roll() * 0.03, wide(from) + long);
          brush.quadraticCurveTo(...spot(from + 0.01, wide(from) + long * 0.45), ...tip);
          brush.quadraticCurveTo(...spot(to - 0.01, wide(to) + long * 0.4), ...spot(to, wide(to)));
        } else brush.lineTo(...spot(to, wide(to)));
      }
      brush.lineTo(...way(1));
      // The way back runs along the hollow side, without tongues and at 62 percent of the width,
      // which gives the crescent its heavier outer side.
      for (let i = 20; i > 0; i--) brush.lineTo(...spot(i / 20, -wide(i / 20) * 0.62));
      brush.closePath();
    };
    // Paint that is clear at the upper end of the spine and reaches full strength near (10, -60),
    // so that the crescent fades in there. One gradient direction for all layers keeps them fading
    // together.
    const tail = (colour: string, opacity = 1) => {
      const fill = brush.createLinearGradient(-130, -176, 10, -60);
      fill.addColorStop(0, fade(colour, 0));
      fill.addColorStop(1, fade(colour, opacity));
      return fill;
    };
    // Each call of body replaces the path, so a layer must be filled, and this first one also
    // stroked, before the next call. The layers shrink from 1.16 to 0.24, which leaves a rim of
    // the darker tone around each lighter one.
    body(1.16, flames ? 1.1 : 0);
    brush.fillStyle = tail(deep);
    brush.fill();
    brush.strokeStyle = tail(edge);
    brush.lineWidth = 2.2;
    brush.stroke();
    body(0.9, flames ? 0.74 : 0);
    brush.fillStyle = tail(main);
    brush.fill();
    body(0.6, flames ? 0.4 : 0);
    brush.fillStyle = tail(light);
    brush.fill();
    body(0.24, 0);
    brush.fillStyle = tail(core);
    brush.fill();
    brush.strokeStyle = tail(core, 0.8);
    brush.lineWidth = 1.8;
    for (const t of [0.4, 0.5, 0.6, 0.7, 0.79]) {
      const [x, y] = spot(t, -15);
      curl(brush, x, y, 5.5, 1.4, t * 5);
      brush.stroke();
    }
  });

/** Great waves with their claws of foam. */
export const wave = (tone: ToneName = 'water') =>
  cut(`wave${tone}`, 340, 220, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // Paints one wave in its own units around (x, y). The scale acts on line widths too: the
    // outline of 2.2 becomes 1.76 in a wave of scale 0.8.
    const one = (x: number, y: number, s: number) => {
      brush.save();
      brush.translate(x, y);
      brush.scale(s, s);
      const fill = brush.createLinearGradient(0, -90, 0, 50);
      fill.addColorStop(0, light);
      fill.addColorStop(0.45, main);
      fill.addColorStop(1, deep);
      brush.fillStyle = fill;
      brush.strokeStyle = edge;
      brush.lineWidth = 2.2;
      brush.beginPath();
      brush.moveTo(-112, 50);
      brush.bezierCurveTo(-98, -30, -52, -92, 22, -86);
      brush.bezierCurveTo(76, -80, 92, -38, 70, -8);
      brush.bezierCurveTo(74, -38, 44, -56, 26, -36);
      brush.bezierCurveTo(10, -14, 44, 22, 122, 50);
      brush.closePath();
      brush.fill();
      brush.stroke();
      brush.strokeStyle = fade(core, 0.9);
      brush.lineWidth = 2;
      brush.beginPath();
      // Six light ribs from the foot up toward the crest, each moved and flattened a little more
      // than the last. They share one path and one stroke, so their 0.9 opacity does not build up
      // where they meet.
      for (let i = 0; i < 6; i++) {
        brush.moveTo(-96 + i * 13, 44);
        brush.bezierCurveTo(-80 + i * 13, -18 + i * 4, -46 + i * 9, -58 + i * 7, -8 + i * 6, -70 + i * 7);
      }
      brush.stroke();
      brush.fillStyle = core;
      brush.strokeStyle = edge;
      brush.lineWidth = 1.5;
      // Foam balls as x, y and radius. They follow the crest and the hanging lip, and cover the
      // outline there because they come after it.
      for (const [fx, fy, r] of [
        [-30, -76, 6],
        [0, -90, 8],
        [26, -89, 7],
        [52, -80, 8],
        [72, -62, 7],
        [82, -40, 8],
        [73, -18, 7],
        [62, -2, 5],
        [90, -58, 4],
        [96, -30, 4],
      ]) {
        brush.beginPath();
        brush.arc(fx, fy, r, 0, Math.PI * 2);
        brush.fill();
        brush.stroke();
      }
      brush.restore();
    };
    // Back to front: the smallest wave stands lowest and comes last, so that it overlaps the other
    // two. Its foot is at 58 + 50 * 0.7 = 93, above the picture's foot at 110.
    one(-62, 26, 0.8);
    one(56, 14, 0.94);
    one(-14, 58, 0.7);
  });

/**
 * Paints a finished leaf centred on (x, y), measuring long from tip to tip. It restores styles and
 * transform, but a canvas save does not keep the current path, so a caller has to finish its own
 * path first.
 */
const leafOf = (brush: Brush, tone: Tones, x: number, y: number, turn: number, long: number) => {
  const [edge, deep, main, light] = tone;
  brush.save();
  brush.translate(x, y);
  brush.rotate(turn);
  // The curves swell to 0.18 of the length on each side, half of their control distance of 0.36,
  // so a gradient over 0.2 each way just covers the leaf from light to deep.
  const fill = brush.createLinearGradient(0, -long * 0.2, 0, long * 0.2);
  fill.addColorStop(0, light);
  fill.addColorStop(0.5, main);
  fill.addColorStop(1, deep);
  brush.fillStyle = fill;
  brush.strokeStyle = edge;
  brush.lineWidth = 1.5;
  brush.beginPath();
  brush.moveTo(-long / 2, 0);
  brush.quadraticCurveTo(-long * 0.1, -long * 0.36, long / 2, 0);
  brush.quadraticCurveTo(-long * 0.1, long * 0.36, -long / 2, 0);
  brush.fill();
  brush.stroke();
  brush.lineWidth = 1;
  brush.beginPath();
  brush.moveTo(-long * 0.42, 0);
  brush.lineTo(long * 0.4, 0);
  brush.stroke();
  brush.restore();
};

/** Whirl of leaves in three rings. */
export const leafring = (tone: ToneName = 'wood') =>
  cut(`leafring${tone}`, 260, 260, (brush) => {
    const roll = dice(`leafring${tone}`);
    // Columns are the number of leaves, the radius of the ring and the length of a leaf.
    for (const [count, radius, long] of [
      [13, 104, 46],
      [10, 70, 38],
      [6, 40, 30],
    ])
      for (let i = 0; i < count; i++) {
        // The radius is added as an angle in radians. It merely gives each ring a starting turn of
        // its own, so that the leaves do not stand in rows.
        const turn = (i / count) * Math.PI * 2 + radius;
        // Leaves lie along the ring, a quarter turn from the radius, and tilt by up to 0.3
        // radians. The tilt takes the first roll and the length the second.
        leafOf(
          brush,
          TONES[tone],
          Math.cos(turn) * radius,
          Math.sin(turn) * radius,
          turn + Math.PI / 2 - 0.3 + roll() * 0.3,
          long * (0.85 + roll() * 0.3),
        );
      }
  });

/**
 * One leaf lying flat. Its length of 46 leaves 4 pixels for the outline at either end of the 54
 * wide picture.
 */
export const singleleaf = (tone: ToneName = 'wood') =>
  cut(`leaf${tone}`, 54, 34, (brush) => leafOf(brush, TONES[tone], 0, 0, 0, 46));

/** Ring of the eight signs with one written word in it. */
export const signs = (tone: ToneName, word: string) =>
  cut(
    `signs${tone}${word}`,
    260,
    260,
    (brush) => {
      const [edge, deep, main, light, core] = TONES[tone];
      const disc = brush.createRadialGradient(0, 0, 10, 0, 0, 126);
      disc.addColorStop(0, fade(core, 0.94));
      disc.addColorStop(0.6, fade(light, 0.4));
      disc.addColorStop(1, fade(light, 0.16));
      brush.fillStyle = disc;
      brush.beginPath();
      brush.arc(0, 0, 124, 0, Math.PI * 2);
      brush.fill();
      // Radius and line width of the four circles. The outermost reaches 120 + 9.6 / 2 = 124.8,
      // inside the half width of 130.
      for (const [r, width] of [
        [120, 7],
        [102, 2.4],
        [96, 1.2],
        [58, 6],
      ]) {
        // The same circle twice: the first is 2.6 wider, so a dark rim of 1.3 stays visible on
        // both sides of the second.
        for (const [more, colour] of [
          [2.6, edge],
          [0, main],
        ] as const) {
          brush.strokeStyle = colour;
          brush.lineWidth = width + more;
          brush.beginPath();
          brush.arc(0, 0, r, 0, Math.PI * 2);
          brush.stroke();
        }
      }
      // The index is read as three bits, one for each line of a sign, and a set bit breaks that
      // line. For i = 5, binary 101, the outer and inner lines are broken and the middle one is
      // whole. 0 gives three whole lines and 7 three broken ones.
      for (let i = 0; i < 8; i++) {
        brush.save();
        brush.rotate((i * Math.PI) / 4);
        for (let row = 0; row < 3; row++) {
          const y = -88 + row * 9;
          brush.fillStyle = light;
          brush.strokeStyle = deep;
          brush.lineWidth = 1.4;
          const broken = (i >> row) & 1;
          // Both forms span -17 to 17: one bar of 34, or two of 14 with a gap of 6.
          for (const [x, w] of broken
            ? [
                [-17, 14],
                [3, 14],
              ]
            : [[-17, 34]]) {
            brush.beginPath();
            brush.rect(x, y, w, 5);
            brush.fill();
            brush.stroke();
          }
        }
        brush.restore();
      }
      // The picture's texts entry names the same font, size and word, so a change here has to be
      // made there as well.
      brush.font = fontOf(FONT_BRUSH, 76);
      brush.textAlign = 'center';
      brush.textBaseline = 'middle';
      // The strokes come before the fill and the wide one first: a stroke lies half outside the
      // letter, which leaves a pale band, then a dark one, around the coloured word.
      brush.strokeStyle = core;
      brush.lineWidth = 10;
      brush.strokeText(word, 0, 2);
      brush.strokeStyle = edge;
      brush.lineWidth = 5;
      brush.strokeText(word, 0, 2);
      brush.fillStyle = main;
      brush.fillText(word, 0, 2);
    },
    [{ font: fontOf(FONT_BRUSH, 76), text: word }],
  );

/** Lotus in bloom. */
export const bloom = (tone: ToneName = 'rose') =>
  cut(`bloom${tone}`, 220, 150, (brush) => {
    const [edge, , main, light, core] = TONES[tone];
    brush.strokeStyle = edge;
    brush.lineWidth = 1.8;
    // One fan of petals from a shared root. The spread is the angle of the outermost petals,
    // reached on both sides.
    const row = (count: number, spread: number, long: number, half: number) => {
      // Offsets from the middle, sorted with the farthest first, so that the middle petals lie on
      // top. Five petals come out as -2, 2, -1, 1, 0.
      const order = Array.from({ length: count }, (_, i) => i - (count - 1) / 2).sort((a, b) => Math.abs(b) - Math.abs(a));
      for (const i of order) {
        brush.save();
        brush.translate(0, 62);
        // Dividing by the largest offset turns the outermost petals by exactly the spread. The
        // count has to be above 1, since a single petal would give 0 / 0.
        brush.rotate((i * spread) / ((count - 1) / 2));
        const fill = brush.createLinearGradient(0, -long, 0, 0);
        fill.addColorStop(0, main);
        fill.addColorStop(0.5, light);
        fill.addColorStop(1, core);
        brush.fillStyle = fill;
        brush.beginPath();
        brush.moveTo(0, 0);
        brush.bezierCurveTo(-half, -long * 0.3, -half * 0.9, -long * 0.7, 0, -long);
        brush.bezierCurveTo(half * 0.9, -long * 0.7, half, -long * 0.3, 0, 0);
        brush.fill();
        brush.stroke();
        brush.restore();
      }
    };
    // Rows go from back to front: each is narrower in spread than the one before and covers the
    // roots of its petals.
    row(8, 1.34, 100, 22);
    row(7, 0.98, 112, 25);
    row(5, 0.52, 92, 23);
    row(3, 0.24, 66, 18);
  });

/** Petal, drop, spark and coin: the small things that fly. */
export const petal = (tone: ToneName = 'rose') =>
  cut(`petal${tone}`, 26, 22, (brush) => {
    const [edge, , main, light] = TONES[tone];
    const fill = brush.createLinearGradient(-10, 0, 10, 0);
    fill.addColorStop(0, light);
    fill.addColorStop(1, main);
    brush.fillStyle = fill;
    brush.strokeStyle = fade(edge, 0.6);
    brush.lineWidth = 1;
    brush.beginPath();
    brush.moveTo(-11, 1);
    brush.bezierCurveTo(-6, -11, 6, -10, 11, -4);
    // The path steps in from 11 to 8 here, which cuts the notch into the broad end.
    brush.lineTo(8, 0);
    brush.lineTo(11, 4);
    brush.bezierCurveTo(5, 11, -7, 9, -11, 1);
    brush.fill();
    brush.stroke();
  });

export const drop = (tone: ToneName = 'water') =>
  cut(`drop${tone}`, 20, 26, (brush) => {
    const [edge, , main, light, core] = TONES[tone];
    brush.fillStyle = main;
    brush.strokeStyle = edge;
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(0, -11);
    brush.bezierCurveTo(3, -4, 8, 0, 8, 4);
    // Canvas y points down, so the angles from 0 to half a turn run through the lower half: from
    // (8, 4) round the bottom to (-8, 4), where the next curve starts.
    brush.arc(0, 4, 8, 0, Math.PI);
    brush.bezierCurveTo(-8, 0, -3, -4, 0, -11);
    brush.fill();
    brush.stroke();
    brush.fillStyle = mix(light, core, 0.5);
    brush.beginPath();
    brush.ellipse(-3, 4, 2, 3.4, 0.3, 0, Math.PI * 2);
    brush.fill();
  });

/**
 * A four-pointed star on a halo that is clear at the picture's edge.
 */
export const spark = (tone: ToneName = 'gold', size = 44) =>
  cut(`spark${tone}${size}`, size, size, (brush) => {
    const [, , main, light, core] = TONES[tone];
    const halo = brush.createRadialGradient(0, 0, 0, 0, 0, size / 2);
    halo.addColorStop(0, fade(light, 0.8));
    halo.addColorStop(1, fade(main, 0));
    brush.fillStyle = halo;
    brush.fillRect(-size / 2, -size / 2, size, size);
    brush.fillStyle = core;
    brush.strokeStyle = fade(main, 0.9);
    brush.lineWidth = 1;
    brush.beginPath();
    for (let i = 0; i < 8; i++) {
      // Even steps lie on the axes and reach far, odd ones lie on the diagonals and stay close in.
      // At size 44 the radii are 18.48 and 3.08, which draws the four thin points.
      const r = i % 2 ? size * 0.07 : size * 0.42;
      brush.lineTo(Math.cos((i * Math.PI) / 4) * r, Math.sin((i * Math.PI) / 4) * r);
    }
    brush.closePath();
    brush.fill();
    brush.stroke();
  });

/** Blade that falls or flies: point to the right. */
export const blade = (tone: ToneName = 'steel') =>
  cut(`blade${tone}`, 150, 40, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    brush.strokeStyle = edge;
    brush.lineWidth = 2;
    brush.fillStyle = deep;
    brush.beginPath();
    brush.rect(-66, -4, 30, 8);
    brush.fill();
    brush.stroke();
    // The guard spans x from -41 to -31 and so hides the joint between the grip, which ends at
    // -36, and the steel, which starts at -32.
    brush.fillStyle = GOLD;
    brush.beginPath();
    brush.ellipse(-36, 0, 5, 14, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    // The stops at 0.5 and 0.52 are nearly together, so the light tone drops sharply to the main
    // one along the middle and reads as a ridge.
    const steel = brush.createLinearGradient(0, -10, 0, 10);
    steel.addColorStop(0, core);
    steel.addColorStop(0.5, light);
    steel.addColorStop(0.52, main);
    steel.addColorStop(1, light);
    brush.fillStyle = steel;
    brush.beginPath();
    brush.moveTo(-32, -8);
    brush.lineTo(50, -7);
    brush.quadraticCurveTo(64, -4, 71, 0);
    brush.quadraticCurveTo(64, 4, 50, 7);
    brush.lineTo(-32, 8);
    brush.closePath();
    brush.fill();
    brush.stroke();
  });

/** Forked lightning from above. */
export const bolt = (tone: ToneName = 'gold') =>
  cut(`bolt${tone}`, 150, 420, (brush) => {
    const [edge, , main, light, core] = TONES[tone];
    const points = [
      [14, -205],
      [-20, -120],
      [16, -104],
      [-30, -10],
      [14, 4],
      [-22, 90],
      [8, 100],
      [-4, 205],
    ];
    // The fork starts at the third point of the main line. Both have to be moved together or the
    // fork comes loose.
    const branch = [
      [16, -104],
      [56, -40],
      [34, -30],
      [66, 40],
    ];
    // Both lines are drawn in one colour before the next, thinner colour follows. Finishing the
    // main line first would lay the dark rim of the fork across its bright core.
    for (const [width, colour] of [
      [19, edge],
      [15, main],
      [9, light],
      [4, core],
    ] as const) {
      brush.strokeStyle = colour;
      // Takes the place of the round joins set for all pictures, to give the lightning sharp
      // corners.
      brush.lineJoin = 'miter';
      for (const [line, share] of [
        [points, 1],
        [branch, 0.55],
      ] as const) {
        brush.lineWidth = width * share;
        brush.beginPath();
        for (const [x, y] of line) brush.lineTo(x, y);
        brush.stroke();
      }
    }
  });

/** Climbing vine with leaves and curled ends; its root is at the foot. */
export const vine = (tone: ToneName = 'wood') =>
  cut(`vine${tone}`, 130, 260, (brush) => {
    const [edge, deep, main] = TONES[tone];
    // The stem rises from (0, 126) at t = 0 to about (19, -100) at t = 1, swaying from side to
    // side with a swing that shrinks by 30 percent on the way.
    const way = (t: number): [number, number] => [Math.sin(t * 7.4) * 30 * (1 - t * 0.3), 126 - t * 226];
    for (const [width, colour] of [
      [12, edge],
      [8, deep],
      [3.4, main],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      brush.beginPath();
      for (let i = 0; i <= 40; i++) brush.lineTo(...way(i / 40));
      brush.stroke();
      const [x, y] = way(1);
      brush.lineWidth = width * 0.7;
      curl(brush, x + 13, y + 2, 14, 1.5, Math.PI * 0.9, true);
      brush.stroke();
    }
    // Eight leaves, odd ones on the right. Their centres lie 20 pixels off the stem and half their
    // length is 20, so the inner end almost touches it. The turn on the left mirrors the one on
    // the right, so the tips point up and outward on both sides.
    for (let i = 1; i < 9; i++) {
      const [x, y] = way(i / 9.2);
      const side = i % 2 ? 1 : -1;
      leafOf(brush, TONES[tone], x + side * 20, y - 6, side > 0 ? -0.5 : Math.PI + 0.5, 40);
    }
  });

/** Upright shaft of light. */
export const pillar = (tone: ToneName = 'gold') =>
  cut(`pillar${tone}`, 200, 460, (brush) => {
    const [, , main, light, core] = TONES[tone];
    // Three shafts inside each other, given as half-width, colour and opacity in the middle. Each
    // is clear at its left and right edge.
    for (const [half, colour, opacity] of [
      [96, main, 0.26],
      [64, light, 0.4],
      [28, core, 0.75],
    ] as const) {
      const fill = brush.createLinearGradient(-half, 0, half, 0);
      fill.addColorStop(0, fade(colour, 0));
      fill.addColorStop(0.5, fade(colour, opacity));
      fill.addColorStop(1, fade(colour, 0));
      brush.fillStyle = fill;
      // Twelve slices replace a second gradient, as one fill cannot fade both across and along.
      // The slice height of 38.34 is a trace over 460 / 12, which leaves no gaps. The smaller of
      // two ramps sets the opacity: about 0.05 in the top slice, 0.8 in the tenth, and 0.33 in the
      // last.
      for (let i = 0; i < 12; i++) {
        // Thinner toward both ends, so that the shaft has no edge there.
        brush.globalAlpha = Math.min(((i + 1) / 12) ** 1.2, (12 - i) / 3);
        brush.fillRect(-half, -230 + i * 38.34, half * 2, 38.34);
      }
      brush.globalAlpha = 1;
    }
  });

/** Flat ring on the ground. */
export const ring = (tone: ToneName = 'gold') =>
  cut(`ring${tone}`, 300, 100, (brush) => {
    const [edge, , main, light, core] = TONES[tone];
    // From here on circles are drawn round and come out flat. Line widths shrink too: a stroke of
    // 17 stays 17 at the left and right, but is only 5.1 high at the front and back.
    brush.scale(1, 0.3);
    for (const [r, width, colour] of [
      [132, 17, edge],
      [132, 12, main],
      [132, 5, core],
      [104, 5, light],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      brush.beginPath();
      brush.arc(0, 0, r, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.strokeStyle = main;
    brush.lineWidth = 6;
    for (let i = 0; i < 6; i++) {
      curl(brush, Math.cos((i * Math.PI) / 3) * 70, Math.sin((i * Math.PI) / 3) * 70, 20, 1.5, i);
      brush.stroke();
    }
  });

/** Clear egg of light with a honeycomb. */
export const egg = (tone: ToneName = 'gold') =>
  cut(`egg${tone}`, 260, 310, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // Sets the path again for the fill, the clip and the rim, because the honeycomb begins a path
    // of its own in between.
    const outline = () => {
      brush.beginPath();
      brush.ellipse(0, 0, 118, 143, 0, 0, Math.PI * 2);
    };
    const fill = brush.createRadialGradient(-30, -50, 20, 0, 0, 146);
    fill.addColorStop(0, fade(core, 0.24));
    fill.addColorStop(0.7, fade(light, 0.34));
    fill.addColorStop(1, fade(main, 0.66));
    brush.fillStyle = fill;
    outline();
    brush.fill();
    // The clip keeps the honeycomb inside the egg. Restoring is what lifts it again, and without
    // that the outer half of the rim would be cut off.
    brush.save();
    outline();
    brush.clip();
    brush.strokeStyle = fade(core, 0.8);
    brush.lineWidth = 2;
    // All cells go into one path. Neighbours share their sides, and a single stroke paints those
    // once; stroking cell by cell would make the half-clear lines denser there.
    brush.beginPath();
    const r = 27;
    for (let row = -4; row <= 4; row++)
      for (let column = -3; column <= 3; column++) {
        // Cells with a point on top stand r times the root of 3 apart, here about 46.8, with rows
        // 40.5 apart and odd rows moved by half a cell. The remainder is -1 for negative odd rows,
        // which still counts as true.
        const [x, y] = [column * r * 1.732 + (row % 2 ? r * 0.866 : 0), row * r * 1.5];
        // Seven points for six corners: the last falls on the first and closes the cell.
        for (let i = 0; i <= 6; i++) {
          const turn = (i * Math.PI) / 3 + Math.PI / 6;
          if (i) brush.lineTo(x + Math.cos(turn) * r, y + Math.sin(turn) * r);
          else brush.moveTo(x + Math.cos(turn) * r, y + Math.sin(turn) * r);
        }
      }
    brush.stroke();
    brush.restore();
    for (const [width, colour] of [
      [8, edge],
      [5, deep],
      [2, light],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      outline();
      brush.stroke();
    }
  });

/** Dry-brush sweep for names of skills. */
export const sweep = (tone: ToneName = 'ink', width = 640, height = 120) =>
  cut(`sweep${tone}${width}`, width, height, (brush) => {
    const [edge, deep] = TONES[tone];
    const roll = dice(`sweep${tone}`);
    // Each pass is one bristle, from the top of the sweep to its foot. The bristles cover 78
    // percent of the height.
    for (let i = 0; i < 110; i++) {
      const share = i / 109;
      const y = (share - 0.5) * height * 0.78;
      // 1 for the middle bristle and 0.65 for the outermost, so that the sweep is longest in its
      // middle.
      const middle = 1 - Math.abs(share - 0.5) * 0.7;
      // Multiplying two rolls favours small values: most bristles stop early on the right and a
      // few run far out, at most to half the width. That makes the ragged end.
      const [from, to] = [-width * (0.36 + middle * 0.1 + roll() * 0.05), width * (0.2 + middle * 0.13 + roll() * roll() * 0.17)];
      // Negative, so upward: at height 120 it is -10.8. A bristle starts 6.5 below its own y and
      // ends 10.8 above it.
      const rise = -height * 0.09;
      const fill = brush.createLinearGradient(from, 0, to, 0);
      fill.addColorStop(0, fade(deep, 0.85));
      fill.addColorStop(0.1, fade(edge, 0.94));
      fill.addColorStop(0.74, fade(deep, 0.92));
      // The right end gets an opacity of its own for each bristle, from clear to 0.6, like a brush
      // running dry.
      fill.addColorStop(1, fade(deep, roll() * 0.6));
      brush.strokeStyle = fill;
      brush.lineWidth = 0.8 + roll() * 2.6;
      brush.beginPath();
      brush.moveTo(from, y - rise * 0.6);
      brush.quadraticCurveTo(0, y + rise * 0.4, to, y + rise);
      brush.stroke();
    }
  });

/** Splash of ink or paint with flung drops. */
export const splash = (tone: ToneName = 'ink', size = 300) =>
  cut(`splash${tone}${size}`, size, size, (brush) => {
    const [edge, deep, main] = TONES[tone];
    const roll = dice(`splash${tone}`);
    const r = size * 0.2;
    const shape: [number, number][] = [];
    for (let i = 0; i < 26; i++) {
      const turn = (i / 26) * Math.PI * 2;
      // Odd points stay near the body and even ones are flung out, with the square making long
      // arms rare. At size 300 the near ones lie 54 to 66 from the middle and the far ones 72 to
      // 141.
      const far = i % 2 ? r * (0.9 + roll() * 0.2) : r * (1.2 + roll() ** 2 * 1.15);
      shape.push([Math.cos(turn) * far, Math.sin(turn) * far]);
    }
    const fill = brush.createRadialGradient(0, 0, 0, 0, 0, size * 0.45);
    fill.addColorStop(0, main);
    fill.addColorStop(1, deep);
    brush.fillStyle = fill;
    brush.strokeStyle = edge;
    brush.lineWidth = 2;
    brush.beginPath();
    // The points serve as control points, and the curve runs through the midpoints between
    // neighbours. Two curves that meet in a midpoint share their direction there, so the arms stay
    // round and end short of the points themselves.
    for (const [i, point] of shape.entries()) {
      const next = shape[(i + 1) % shape.length];
      const middle: [number, number] = [(point[0] + next[0]) / 2, (point[1] + next[1]) / 2];
      if (i) brush.quadraticCurveTo(...point, ...middle);
      else brush.moveTo(...middle);
    }
    brush.closePath();
    brush.fill();
    brush.stroke();
    for (let i = 0; i < 22; i++) {
      // Loose drops lie beyond most of the body. At size 300 they are at most 141 out with a
      // radius of 6.4, which still fits the half size of 150.
      const [turn, far] = [roll() * Math.PI * 2, r * (1.7 + roll() * 0.65)];
      brush.beginPath();
      brush.arc(Math.cos(turn) * far, Math.sin(turn) * far, 1.6 + roll() * size * 0.016, 0, Math.PI * 2);
      brush.fill();
    }
  });

/** Three stacked chevrons that say up or, turned, down. */
export const arrows = (tone: ToneName) =>
  cut(`arrows${tone}`, 120, 170, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // From top to bottom the chevrons get fainter and narrower: opacity 1, 0.76, 0.52 and
    // half-width 46, 40, 34.
    for (let i = 0; i < 3; i++) {
      const y = -50 + i * 42;
      brush.globalAlpha = 1 - i * 0.24;
      const fill = brush.createLinearGradient(0, y - 28, 0, y + 26);
      fill.addColorStop(0, core);
      fill.addColorStop(0.35, light);
      fill.addColorStop(0.7, main);
      fill.addColorStop(1, deep);
      brush.fillStyle = fill;
      brush.strokeStyle = edge;
      brush.lineWidth = 2.6;
      const w = 46 - i * 6;
      brush.beginPath();
      brush.moveTo(0, y - 28);
      brush.quadraticCurveTo(w * 0.4, y + 2, w, y + 12);
      brush.lineTo(w * 0.8, y + 27);
      brush.quadraticCurveTo(w * 0.3, y + 16, 0, y + 2);
      brush.quadraticCurveTo(-w * 0.3, y + 16, -w * 0.8, y + 27);
      brush.lineTo(-w, y + 12);
      brush.quadraticCurveTo(-w * 0.4, y + 2, 0, y - 28);
      brush.fill();
      brush.stroke();
    }
  });

/** Fan of light behind an award. */
export const sunburst = (tone: ToneName = 'gold', size = 560) =>
  cut(`sunburst${tone}${size}`, size, size, (brush) => {
    const [, , main, light, core] = TONES[tone];
    // The string leaves out the tone, so all tones start their dice alike.
    const roll = dice('sunburst');
    const fill = brush.createRadialGradient(0, 0, 10, 0, 0, size / 2);
    fill.addColorStop(0, fade(core, 0.95));
    fill.addColorStop(0.35, fade(light, 0.6));
    fill.addColorStop(1, fade(main, 0));
    brush.fillStyle = fill;
    brush.beginPath();
    for (let i = 0; i < 20; i++) {
      // Rays stand 0.314 radians apart. Even with the largest shift of 0.06 and two half-widths of
      // 0.11, a gap of about 0.03 is left, so they do not run together.
      const turn = (i / 20) * Math.PI * 2 + roll() * 0.06;
      const half = 0.06 + roll() * 0.05;
      brush.moveTo(0, 0);
      // The rays end at the radius where the gradient turns clear, which hides their straight
      // outer edges.
      brush.lineTo((Math.cos(turn - half) * size) / 2, (Math.sin(turn - half) * size) / 2);
      brush.lineTo((Math.cos(turn + half) * size) / 2, (Math.sin(turn + half) * size) / 2);
      brush.closePath();
    }
    brush.fill();
  });

/** Opened firework: arms of sparks with flower ends. */
export const firework = (tone: ToneName) =>
  cut(`firework${tone}`, 320, 320, (brush) => {
    const [, deep, main, light, core] = TONES[tone];
    const halo = brush.createRadialGradient(0, 0, 0, 0, 0, 160);
    halo.addColorStop(0, fade(light, 0.6));
    halo.addColorStop(1, fade(main, 0));
    brush.fillStyle = halo;
    brush.fillRect(-160, -160, 320, 320);
    for (const [arms, reach, turn0, colour] of [
      [16, 138, 0, main],
      [12, 92, 0.2, light],
      [8, 50, 0.1, core],
    ] as const)
      for (let i = 0; i < arms; i++) {
        const turn = (i / arms) * Math.PI * 2 + turn0;
        brush.strokeStyle = fade(colour, 0.85);
        // Set again for each arm, because the dot at the end of the arm before left the deep
        // colour behind.
        brush.fillStyle = colour;
        brush.lineWidth = 2.4;
        brush.beginPath();
        brush.moveTo(Math.cos(turn) * reach * 0.34, Math.sin(turn) * reach * 0.34);
        // The control point is raised by 6 and the end lowered by 3, so that the arms bow upward
        // and droop like falling sparks.
        brush.quadraticCurveTo(
          Math.cos(turn) * reach * 0.7,
          Math.sin(turn) * reach * 0.7 - 6,
          Math.cos(turn) * reach,
          Math.sin(turn) * reach + 3,
        );
        brush.stroke();
        brush.beginPath();
        // Five petals around the end of the arm, a fifth of a turn or 1.257 radians apart. Moving
        // to the start of each circle avoids lines between them.
        for (let k = 0; k < 5; k++) {
          const [px, py] = [
            Math.cos(turn) * reach + Math.cos(k * 1.257) * 4.6,
            Math.sin(turn) * reach + 3 + Math.sin(k * 1.257) * 4.6,
          ];
          brush.moveTo(px + 3.4, py);
          brush.arc(px, py, 3.4, 0, Math.PI * 2);
        }
        brush.fill();
        brush.fillStyle = deep;
        brush.beginPath();
        brush.arc(Math.cos(turn) * reach, Math.sin(turn) * reach + 3, 1.8, 0, Math.PI * 2);
        brush.fill();
      }
  });

/** Puff of scroll cloud for smoke, dust and entries. */
export const puff = (tone: ToneName | 'paper' = 'paper', size = 200) =>
  cut(`puff${tone}${size}`, Math.round(size * 1.6), Math.round(size * 0.7), (brush) => {
    // Paper passes no colours and leaves the choice to cloud. Other tones give their light colour
    // as fill and their deep one as line.
    const look = tone === 'paper' ? {} : { fill: TONES[tone][3], line: TONES[tone][1] };
    cloud(brush, `puff${tone}`, 0, size * 0.24, size, look);
  });

/** Fireball with its tail; flies to the lower right. */
export const meteor = (tone: ToneName = 'fire') =>
  cut(`meteor${tone}`, 320, 320, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // The fireball is drawn flying to the right, and an eighth of a turn clockwise aims it at the
    // lower right.
    brush.rotate(Math.PI / 4);
    // The layers shrink, but the centre of the round head stays at x = 86, so the bright core sits
    // in the head and not in the middle of the whole shape.
    for (const [grow, colour] of [
      [1, deep],
      [0.78, main],
      [0.54, light],
      [0.28, core],
    ] as const) {
      const r = 46 * grow;
      const fill = brush.createLinearGradient(-180, 0, 20, 0);
      fill.addColorStop(0, fade(colour, 0));
      fill.addColorStop(1, colour);
      brush.fillStyle = fill;
      brush.beginPath();
      // The half circle runs from the top of the head over its front to the bottom. The outline
      // then goes along the lower flank to the tail and back along the upper one, so the sides
      // have to come in the order 1, -1.
      brush.arc(86, 0, r, -Math.PI / 2, Math.PI / 2);
      // Tongues along both flanks, longer toward the tail.
      for (const side of [1, -1]) {
        // Each entry holds the tip of a tongue and then the notch beside it. The first on the
        // lower flank at full size has its tip at (13, 59.8) and its notch at (42, 39.56). The
        // side also shifts x, so the flanks are not mirror images.
        const flank: [number, number, number, number][] = [];
        for (let i = 0; i < 5; i++)
          flank.push([
            (22 - i * 44 - side * 9) * grow,
            side * r * (1.3 - i * 0.17),
            (48 - i * 40 - side * 6) * grow,
            side * r * (0.86 - i * 0.16),
          ]);
        if (side > 0)
          for (const [tx, ty, vx, vy] of flank) {
            brush.quadraticCurveTo(vx + 20 * grow, ty, tx - 18 * grow, ty);
            brush.quadraticCurveTo(vx - 10 * grow, vy * 1.05, vx - 26 * grow, vy);
          }
        else {
          brush.lineTo(-196 * grow, 0);
          // Reversed, because this flank is walked from the tail back to the head. The array
          // belongs to this side alone, so turning it round in place touches nothing else.
          for (const [tx, ty, vx, vy] of flank.reverse()) {
            brush.lineTo(vx - 26 * grow, vy);
            brush.quadraticCurveTo(vx - 10 * grow, vy * 1.05, tx - 18 * grow, ty);
            brush.quadraticCurveTo(vx + 16 * grow, ty, vx + 24 * grow, ty * 0.94);
          }
        }
      }
      brush.closePath();
      brush.fill();
      if (grow === 1) {
        const line = brush.createLinearGradient(-150, 0, 40, 0);
        line.addColorStop(0, fade(edge, 0));
        line.addColorStop(1, edge);
        brush.strokeStyle = line;
        brush.lineWidth = 2.4;
        brush.stroke();
      }
    }
    brush.strokeStyle = core;
    brush.lineWidth = 2.4;
    curl(brush, 88, 0, 24, 1.7);
    brush.stroke();
  });

/** Wooden stand-in that takes the blows for a general. */
export const dummy = () =>
  cut('dummy', 200, 320, (brush) => {
    // One rounded wooden part, shaded from light on its left to dark on its right. The gradient
    // spans the part's own width, so thin and broad parts get the same rounding.
    const wood = (x: number, y: number, w: number, h: number, r = 8) => {
      const fill = brush.createLinearGradient(x, 0, x + w, 0);
      fill.addColorStop(0, '#D8A468');
      fill.addColorStop(0.5, '#B07A44');
      fill.addColorStop(1, '#6A4228');
      brush.fillStyle = fill;
      brush.strokeStyle = INK;
      brush.lineWidth = 3;
      brush.beginPath();
      brush.roundRect(x, y, w, h, r);
      brush.fill();
      brush.stroke();
    };
    // Foot, post, arms, trunk, head: later parts cover the joints of earlier ones, such as the top
    // of the post behind the trunk.
    wood(-62, 136, 124, 18, 6);
    wood(-11, 20, 22, 122);
    wood(-84, -56, 168, 18);
    wood(-40, -74, 80, 108, 18);
    wood(-32, -144, 64, 66, 26);
    brush.strokeStyle = fade(GOLD_DARK, 0.9);
    brush.lineWidth = 3;
    for (const r of [20, 12, 5]) {
      brush.beginPath();
      brush.arc(0, -20, r, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.strokeStyle = INK;
    brush.beginPath();
    brush.arc(-12, -114, 3, 0, Math.PI * 2);
    // Lifts the pen to where the next circle starts; without it a line would join the two eyes.
    brush.moveTo(15, -114);
    brush.arc(12, -114, 3, 0, Math.PI * 2);
    brush.moveTo(-10, -96);
    brush.quadraticCurveTo(0, -90, 10, -96);
    brush.stroke();
    leafOf(brush, TONES.wood, 24, -150, -0.8, 44);
    leafOf(brush, TONES.wood, 4, -156, -1.7, 34);
  });

/** Tongues of a fire: their place, size and lean; the last one is the main one. */
const TONGUES = [
  [
    [-30, 0.56, -10],
    [31, 0.66, 16],
    [0, 1, 22],
  ],
  [
    [33, 0.5, 20],
    [-28, 0.72, 4],
    [6, 0.96, 34],
  ],
] as const;

/** A fire on the ground: uneven tongues in one silhouette, nested to their white core. Its foot is at the picture's foot. */
export const flame = (tone: ToneName = 'fire', variant: 0 | 1 = 0) =>
  cut(`flame${tone}${variant}`, 140, 190, (brush) => {
    const [edge, deep, main, light, core] = TONES[tone];
    // The picture ends at y = 95, so 3 pixels remain below the fire for the outer half of its
    // outline, which is 2.2.
    const foot = 92;
    /** A drop of fire: round below, and drawn out to a tip that bends over. */
    const tongue = ([x, size, lean]: readonly [number, number, number], grow: number) => {
      // Width, height and lean shrink with the layer, but x and the foot do not, so the inner
      // layers stay rooted in the outer ones. The main tongue of the first set at full size is 178
      // high and has its tip at (22, -86).
      const [w, h, tip] = [34 * size * grow, 178 * size * grow, x + lean * size * grow];
      const belly = foot - h * 0.26;
      brush.moveTo(tip, foot - h);
      brush.bezierCurveTo(tip - w * 0.1, foot - h * 0.74, x + w * 1.25, foot - h * 0.56, x + w, belly);
      brush.bezierCurveTo(x + w * 0.96, foot - h * 0.06, x + w * 0.5, foot, x, foot);
      brush.bezierCurveTo(x - w * 0.5, foot, x - w * 0.98, foot - h * 0.06, x - w, belly);
      brush.bezierCurveTo(x - w * 1.04, foot - h * 0.52, tip - w * 0.72, foot - h * 0.6, tip, foot - h);
      brush.closePath();
    };
    for (const [grow, colour] of [
      [1, deep],
      [0.78, main],
      [0.54, light],
      [0.3, core],
    ] as const) {
      // The three tongues form one path, so their overlaps fill as a single shape.
      brush.beginPath();
      for (const each of TONGUES[variant]) tongue(each, grow);
      // The outline is stroked before the fill, which then covers its inner half and the lines
      // where tongues cross. Only the outer contour is left, 2.2 wide.
      if (grow === 1) {
        brush.strokeStyle = edge;
        brush.lineWidth = 4.4;
        brush.stroke();
      }
      brush.fillStyle = colour;
      brush.fill();
    }
  });
