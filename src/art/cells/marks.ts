/*
 * Paints the small marks that lie on and around cells, tips and generals' names. The exported
 * functions take a size, a colour or a rank, and each passes picture a name, its measures and a
 * painter that works in units of that picture. The painters lay large dark shapes down first and
 * smaller bright ones over them, so the order of the strokes and fills makes the rims. Colours
 * come from the tables beside the functions. The functions share no changing state and can be
 * called in any order.
 */
import type { Brush } from '../../engine/picture';
import { fade, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, raised } from '../kit/surface';

export type Glow = 'gold' | 'blue' | 'red';
/**
 * Each pair is the light edge first, then the deeper tone that its shine is made of.
 */
const glows: Record<Glow, readonly [string, string]> = {
  gold: ['#FFE08A', '#F0A020'],
  blue: ['#BFE8FF', '#3E8FD0'],
  red: ['#FFC8A0', '#E8381C'],
};

/** The lit edge around a chosen cell of 100 units; 12 more on each side for its shine. */
export const chosenFrame = (colour: Glow = 'gold', width = 124, height = width) =>
  picture(`chosen/${colour}`, width, height, (brush) => {
    const [light, deep] = glows[colour];
    // Strokes the same outline at different thicknesses. With the default size it runs from 11 to
    // 113, one unit outside a cell that lies from 12 to 112.
    const edge = (thick: number, style: string) => {
      brush.lineWidth = thick;
      brush.strokeStyle = style;
      scoop(brush, 11, 11, width - 22, height - 22, 10);
      brush.stroke();
    };
    brush.lineJoin = 'round';
    // Six faint strokes, from 21 units wide down to 6, build up the shine: near the outline all of
    // them overlap to about 0.43 opacity, further out fewer do. The widest reaches 10.5 units
    // outward from 11, so it ends half a unit inside the picture.
    for (let i = 6; i > 0; i--) edge(3 + i * 3, fade(deep, 0.09));
    edge(5.5, INK);
    edge(3.6, light);
    edge(1.2, '#FFFFFF');
  });

/**
 * Leaves a closed heart as the brush's current path and paints nothing, so the caller strokes and
 * fills it. The tip lies 0.42 of the size below y and the notch 0.22 above it. The curves swing
 * about 0.45 of the size to each side, less than their control points do: about 28 units for a
 * size of 62.
 */
function heart(brush: Brush, x: number, y: number, size: number): void {
  brush.beginPath();
  brush.moveTo(x, y + size * 0.42);
  brush.bezierCurveTo(x - size * 0.75, y - size * 0.1, x - size * 0.42, y - size * 0.62, x, y - size * 0.22);
  brush.bezierCurveTo(x + size * 0.42, y - size * 0.62, x + size * 0.75, y - size * 0.1, x, y + size * 0.42);
  brush.closePath();
}

/** The heart that shows whether a beauty's favour has been won; cells show it at a quarter of its size. */
export const heartPicture = (full = true) =>
  picture(full ? 'heart' : 'heart/empty', 72, 72, (brush) => {
    heart(brush, 36, 38, 62);
    brush.lineJoin = 'round';
    brush.lineWidth = 9;
    brush.strokeStyle = '#5A0E14';
    // The stroke comes before the fill, which covers its inner half; of the 9 units, 4.5 stay
    // visible as a rim. Both use the one path that heart left behind.
    brush.stroke();
    brush.fillStyle = full
      ? glow(brush, 28, 26, 46, '#FFC0B8', '#F0586A', '#C02038')
      : glow(brush, 28, 26, 46, '#F4E4D0', '#D8BCA8', '#B89888');
    brush.fill();
  });

/**
 * Light, deep and jewel colour for the grades from 1 to 4, in that order.
 */
const crests = [
  ['#E8EEF2', '#8FA8BC', '#4E9A52'],
  ['#E8EEF2', '#8FA8BC', '#3E8FD0'],
  ['#FFE9A6', '#D79A34', '#A45BD0'],
  ['#FFE08A', '#D8702A', '#E2402A'],
] as const;

/** The wings over the frame of a rare general, richer with every grade from 1. */
export const gradeCrest = (grade: number) =>
  picture(`gradecrest/${grade}`, 116, 116, (brush) => {
    // A grade outside the table takes the nearest row: 0 gets the first, 9 the last. The clamp
    // holds for the colours alone; the number of feathers below follows the grade as it was given.
    const [light, deep, jewel] = crests[Math.min(crests.length, Math.max(1, grade)) - 1];
    const feathers = 1 + grade;
    brush.lineJoin = 'round';
    for (const side of [-1, 1]) {
      // The longest feather is painted first, so that the shorter ones overlap it. At grade 4 the
      // longest has a reach of 15 + 4 * 8 = 47 and its tips land at 58 - 56 = 2 and 58 + 56 = 114,
      // just inside the 116 units of the picture.
      for (let i = feathers - 1; i >= 0; i--) {
        const reach = 15 + i * 8;
        brush.beginPath();
        brush.moveTo(58, 16);
        brush.quadraticCurveTo(58 + side * reach * 0.7, 2 + i * 0.6, 58 + side * (reach + 9), 5 + i * 1.5);
        brush.quadraticCurveTo(58 + side * reach * 0.9, 14 + i, 58, 17);
        brush.closePath();
        brush.fillStyle = blend(brush, 58, 4, 58 + side * (reach + 9), 14, light, mix(light, deep, 0.4), deep);
        brush.fill();
        brush.lineWidth = 1.4;
        brush.strokeStyle = INK;
        brush.stroke();
      }
    }
    brush.beginPath();
    // The first lineTo on an empty path only sets the starting point, so the loop needs no moveTo.
    for (const [x, y] of [
      [58, 1],
      [68, 11],
      [58, 22],
      [48, 11],
    ])
      brush.lineTo(x, y);
    brush.closePath();
    brush.fillStyle = glow(brush, 55, 8, 14, '#FFFFFF', mix(jewel, '#FFFFFF', 0.3), jewel, mix(jewel, INK, 0.4));
    brush.fill();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.1;
    brush.strokeStyle = light;
    brush.stroke();
  });

/** The dark plate that numbers at the foot of a cell are read on. */
export const footPlate = (width = 90, height = 22) =>
  picture(
    'footplate',
    width,
    height,
    (brush) => {
      // The outer stops keep the same red, green and blue and lower only the opacity, so the plate
      // thins out at both ends without a shift in colour.
      brush.fillStyle = blend(
        brush,
        0,
        0,
        width,
        0,
        'rgba(24,8,4,0)',
        'rgba(24,8,4,0.78)',
        'rgba(24,8,4,0.78)',
        'rgba(24,8,4,0)',
      );
      brush.fillRect(0, 0, width, height);
    },
    [20, 4, 20, 4],
  );

/** A veil in the shape of a cell. */
export const cellShade = (opacity = 0.55) =>
  picture(`cellshade/${opacity}`, 100, 100, (brush) => {
    brush.fillStyle = `rgba(28,12,6,${opacity})`;
    scoop(brush, 2, 2, 96, 96, 9);
    brush.fill();
  });

/** A spark that twinkles on a precious thing. */
export const twinkle = (colour = '#FFF0B0') =>
  picture(`twinkle/${colour}`, 40, 40, (brush) => {
    // The shine has faded to nothing at a radius of 18, inside the square of 40, so the rectangle
    // it fills shows no edges.
    brush.fillStyle = glow(brush, 20, 20, 18, fade(colour, 0.7), fade(colour, 0.16), fade(colour, 0));
    brush.fillRect(0, 0, 40, 40);
    brush.beginPath();
    for (let i = 0; i < 8; i++) {
      // Even steps reach 18 units and odd ones 2.6, which gives four long rays, right, down, left
      // and up, with narrow waists between them.
      const [angle, reach] = [(i * Math.PI) / 4, i % 2 ? 2.6 : 18];
      brush.lineTo(20 + Math.cos(angle) * reach, 20 + Math.sin(angle) * reach);
    }
    brush.closePath();
    brush.fillStyle = '#FFFDF0';
    brush.fill();
  });

/** A little flag at the side of a cell, such as "new" or "-20%". */
export const cornerFlag = (width = 56, height = 24, colour = '#D8402A') =>
  picture(
    `cornerflag/${colour}`,
    width,
    height,
    (brush) => {
      // The right side is notched: by default the tails end at x 53 and the notch lies at x 47, y
      // 11, halfway between the top at 2 and the bottom at 20.
      const shape = () => {
        brush.beginPath();
        brush.moveTo(2, 2);
        brush.lineTo(width - 3, 2);
        brush.lineTo(width - 9, height / 2 - 1);
        brush.lineTo(width - 3, height - 4);
        brush.lineTo(2, height - 4);
        brush.closePath();
      };
      raised(brush, shape, colour, 3, 1.5);
      // The outline is laid again after raised, so the fill and the stroke below don't depend on
      // the path it leaves.
      shape();
      brush.fillStyle = blend(brush, 0, 0, 0, height, mix(colour, '#FFB080', 0.35), colour, mix(colour, INK, 0.3));
      brush.fill();
      brush.lineWidth = 1.5;
      brush.strokeStyle = INK;
      brush.stroke();
    },
    [10, 6, 14, 8],
  );

const stars = {
  low: ['#FFF0A8', '#FFC83C', '#D07A14', '#5A2A08'],
  middle: ['#FFD8B0', '#F0603C', '#A81E14', '#4A0E08'],
  high: ['#FFFFFF', '#FFE08A', '#E2402A', '#4A0E08'],
} as const;

/** A star of a row under an icon; the highest stands alone and shines. */
export const rankStar = (rank: keyof typeof stars, side = rank === 'high' ? 34 : 20) =>
  picture(`rankstar/${rank}`, side, side, (brush) => {
    const [light, main, deep, line] = stars[rank];
    const middle = side / 2;
    const shape = (points: number, outer: number, inner: number) => {
      brush.beginPath();
      for (let i = 0; i < points * 2; i++) {
        // Starts at the top and alternates outer and inner corners; a star of 5 points has 10
        // corners, 36 degrees apart.
        const [angle, reach] = [-Math.PI / 2 + (i * Math.PI) / points, i % 2 ? inner : outer];
        brush.lineTo(middle + Math.cos(angle) * reach, middle + Math.sin(angle) * reach);
      }
      brush.closePath();
    };
    brush.lineJoin = 'round';
    // The highest rank gets a shine and a star of eight points behind it. The star proper shrinks
    // from 0.86 to 0.68 of the half side, so that those points show around it.
    if (rank === 'high') {
      brush.fillStyle = glow(brush, middle, middle, middle, fade('#FFD870', 0.9), fade('#FFB030', 0));
      brush.fillRect(0, 0, side, side);
      shape(8, middle * 0.94, middle * 0.42);
      brush.fillStyle = '#FFE08A';
      brush.fill();
      brush.lineWidth = 1.2;
      brush.strokeStyle = line;
      brush.stroke();
    }
    const size = rank === 'high' ? 0.68 : 0.86;
    shape(5, middle * size, middle * size * 0.52);
    // The rim grows with the side, 2.4 units for a side of 20, but never falls below 2, so small
    // stars keep an outline.
    brush.lineWidth = Math.max(2, side * 0.12);
    brush.strokeStyle = line;
    brush.stroke();
    brush.fillStyle = blend(brush, side * 0.2, side * 0.1, side * 0.75, side * 0.9, light, main, deep);
    brush.fill();
  });

const gems = ['#CFC6B4', '#5DAA4E', '#3E8FD0', '#A45BD0', '#EFAE2E', '#F08A3C', '#E2402A'] as const;

/** The gem before a general's name: five qualities, then the two rarer golds. */
export const qualityGem = (index: number, side = 26) =>
  picture(`qualitygem/${index}`, side, side, (brush) => {
    // An index below 0 takes the first colour and one above 6 the last.
    const colour = gems[Math.min(gems.length - 1, Math.max(0, index))];
    const middle = side / 2;
    brush.beginPath();
    brush.arc(middle, middle, middle - 1, 0, Math.PI * 2);
    brush.fillStyle = INK;
    brush.fill();
    brush.beginPath();
    brush.arc(middle, middle, middle - 2.2, 0, Math.PI * 2);
    brush.fillStyle = blend(brush, 0, 0, side, side, '#FFF4C8', '#C98F35', '#FFE08A', '#8A5A18');
    brush.fill();
    brush.beginPath();
    // The insets 1, 2.2 and 5 are fixed and don't scale with the side: a side of 26 gives radii of
    // 12, 10.8 and 8. The side must be at least 10, because canvas throws on a negative radius.
    brush.arc(middle, middle, middle - 5, 0, Math.PI * 2);
    brush.fillStyle = glow(
      brush,
      middle * 0.75,
      middle * 0.65,
      middle * 1.1,
      '#FFFFFF',
      mix(colour, '#FFFFFF', 0.25),
      colour,
      mix(colour, INK, 0.45),
    );
    brush.fill();
  });

/** The arrow of a tip, pointing to the left; it lies against the box with its right edge. */
export const tipArrow = () =>
  picture('tiparrow', 18, 26, (brush) => {
    brush.beginPath();
    brush.moveTo(18, 2);
    brush.lineTo(2, 13);
    brush.lineTo(18, 24);
    brush.closePath();
    brush.fillStyle = '#FBF0D4';
    brush.fill();
    // The outline is drawn as a new, open path, so no line runs down the right edge, where the
    // arrow meets the box.
    brush.beginPath();
    brush.moveTo(18, 2);
    brush.lineTo(2, 13);
    brush.lineTo(18, 24);
    brush.lineJoin = 'round';
    brush.lineWidth = 2;
    brush.strokeStyle = '#8A5A2A';
    brush.stroke();
  });

/** The paper of a tip. */
export const tipPaper = (width = 160, height = 80) =>
  picture(
    'tippaper',
    width,
    height,
    (brush) => {
      const shape = () => scoop(brush, 1.5, 1.5, width - 3, height - 3, 8);
      raised(brush, shape, '#FBF0D4', 5, 2);
      shape();
      brush.fillStyle = blend(brush, 0, 0, 0, height, '#FFF8E2', '#F6E6C0');
      brush.fill();
      brush.lineWidth = 2;
      brush.strokeStyle = '#8A5A2A';
      brush.stroke();
      brush.lineWidth = 1;
      brush.strokeStyle = fade('#C98F35', 0.6);
      scoop(brush, 5, 5, width - 10, height - 10, 7);
      brush.stroke();
    },
    [18, 18, 18, 18],
  );

/** The opened lock; the closed one belongs to the kit. */
export const openLock = () =>
  picture('openlock', 36, 36, (brush) => {
    // The left leg starts at y 17, inside the body, whose top is at 16. The arc ends on the right
    // at about y 10, above the body, and this free end is what makes the lock look open.
    const shackle = (width: number, colour: string) => {
      brush.beginPath();
      brush.moveTo(12, 17);
      brush.lineTo(12, 12);
      brush.arc(18.5, 11, 6.4, Math.PI, -0.1);
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.lineCap = 'round';
      brush.stroke();
    };
    // The dark stroke is 2.2 units wider than the pale one over it, which leaves a rim of 1.1 on
    // each side.
    shackle(4.8, INK);
    shackle(2.6, '#E9D3A0');
    const body = () => scoop(brush, 7, 16, 22, 15.5, 2.2);
    raised(brush, body, '#8A7A64', 3, 1.5);
    body();
    brush.fillStyle = blend(brush, 7, 16, 29, 31, '#E8DCC0', '#9A8A70', '#D8CAA8', '#7E6E56');
    brush.fill();
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.fillStyle = INK;
    brush.beginPath();
    brush.arc(18, 22, 2.4, 0, Math.PI * 2);
    brush.fill();
    brush.fillRect(17, 22, 2, 5);
  });

/** The dark disc that a numeral is read on, in a ring of gold. */
export const numeralDisc = (colour: string, side = 30) =>
  picture(`numeraldisc/${colour}`, side, side, (brush) => {
    const middle = side / 2;
    // Called with growing insets, so each disc leaves a ring of the one before it: a side of 30
    // gives radii of 14.4, 13.2 and 10.8.
    const disc = (inset: number, style: string | CanvasGradient) => {
      brush.beginPath();
      brush.arc(middle, middle, middle - inset, 0, Math.PI * 2);
      brush.fillStyle = style;
      brush.fill();
    };
    disc(0.6, INK);
    disc(1.8, blend(brush, 0, 0, side, side, '#FFF4C8', '#C98F35', '#FFE08A', '#8A5A18'));
    disc(4.2, glow(brush, middle * 0.8, middle * 0.7, middle, mix(colour, '#FFFFFF', 0.18), colour, mix(colour, INK, 0.5)));
  });
