/*
 * Paints the small pieces of the screens, from bars and seals to discs, stars and scroll bars, and
 * one larger silhouette. Each exported function ends in `picture`, which gets a key, a size and a
 * painter working in the picture's own units from its upper left corner. Pieces meant to be
 * resized also pass borders, so that their ends keep their shape. The seal and the discs add
 * `texts`, the font and character that must be loaded before their painter runs.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, FONT_BRUSH, FONT_TEXT, fade, INK, mix, scoop } from '../brush';
import { fontOf } from '../fonts';
import { picture, pill } from './base';
import { blend, glow, gold, ring } from './surface';

export type BarKind = 'gold' | 'jade' | 'red' | 'blue' | 'cream';

type ElementName = 'wood' | 'water' | 'fire' | 'other' | 'beauty';

/**
 * Light, base and deep, in the order in which they run down the fill from its upper edge.
 */
const barColours: Record<BarKind, readonly [string, string, string]> = {
  gold: ['#FFE596', '#EDB03C', '#B8741C'],
  jade: ['#A6DC9C', '#55A866', '#26704A'],
  red: ['#FF9A78', '#DC4630', '#94201A'],
  blue: ['#A4DAEC', '#428EBE', '#1E5688'],
  cream: ['#FFF8DC', '#F2D890', '#C89A48'],
};

/** A progress bar's groove and the fill that lies in it, both of the bar's whole size. */
export const barPicture = (kind: BarKind, part: 'groove' | 'fill', width = 240, height = 16) =>
  picture(
    part === 'groove' ? 'bar/groove' : `bar/${kind}`,
    width,
    height,
    (brush) => {
      // The groove looks the same for every kind, so its key does not name one.
      if (part === 'groove') {
        pill(brush, 0.8, 0.8, width - 1.6, height - 1.6);
        brush.fillStyle = blend(brush, 0, 0, 0, height, '#1E0A06', '#43200F', '#5A3020');
        brush.fill();
        brush.lineWidth = 1.2;
        brush.strokeStyle = gold(brush, 0, 0, width, height);
        brush.stroke();
        return;
      }
      const [light, base, deep] = barColours[kind];
      // The fill is inset by 2 and the groove by only 0.8, so the groove's gold rim stays visible
      // around a full bar.
      pill(brush, 2, 2, width - 4, height - 4);
      brush.fillStyle = blend(brush, 0, 2, 0, height - 2, light, base, mix(base, deep, 0.4), deep);
      brush.fill();
      brush.save();
      // Clips to the pill, which is still the current path after the fill. The curls and the
      // streak of light run on to the picture's edges and would otherwise spill over the round
      // ends.
      brush.clip();
      // Bars of 9 or lower are left plain. Otherwise the curls' size and spacing follow the
      // height: at 16 they stand at 16, 37.6, 59.2 and so on.
      if (height > 9) {
        brush.lineWidth = 1.1;
        brush.strokeStyle = fade(deep, 0.55);
        for (let x = height; x < width; x += height * 1.35) {
          curl(brush, x, height * 0.52, height * 0.24, 1.3, 0.6);
          brush.stroke();
        }
      }
      brush.fillStyle = 'rgba(255,255,255,0.35)';
      brush.fillRect(0, 2.6, width, Math.max(1, height * 0.12));
      brush.restore();
    },
    [Math.ceil(height / 2), Math.floor(height / 2) - 1, Math.ceil(height / 2), Math.floor(height / 2) - 1],
  );

/**
 * Three discs from large to small, each covering the middle of the one before, which leaves a dark
 * rim of 0.8 and a pale one of 1.6 around the red.
 */
export const redDot = () =>
  picture('reddot', 18, 18, (brush) => {
    brush.beginPath();
    brush.arc(9, 9, 7.6, 0, Math.PI * 2);
    brush.fillStyle = '#4A0E08';
    brush.fill();
    brush.beginPath();
    brush.arc(9, 9, 6.8, 0, Math.PI * 2);
    brush.fillStyle = '#FFE8C4';
    brush.fill();
    brush.beginPath();
    brush.arc(9, 9, 5.2, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, 7.4, 7, 7.5, '#FF8A6A', '#E63A24', '#B01C10');
    brush.fill();
  });

/** A vermilion seal with one character, its edge worn by use. */
export const sealPicture = (char: string, side = 40): Picture => {
  // Shared by the painter and `texts`, so the font that gets loaded is exactly the one painted
  // with.
  const font = fontOf(FONT_BRUSH, side * 0.74);
  return {
    ...picture(`seal/${char}`, side, side, (brush) => {
      // Lays a closed path of ten points to an edge, each shifted by up to `rough` around `inset`.
      // The shift comes from a sine of the edge, the step and the character's code, not from
      // chance, so a character gets the same worn edge at every painting.
      const wobble = (inset: number, rough: number) => {
        const steps = 10;
        const length = side - inset * 2;
        brush.beginPath();
        for (let edge = 0; edge < 4; edge++) {
          for (let i = 0; i < steps; i++) {
            const along = inset + (length * i) / steps;
            const off = inset + Math.sin(edge * 7.3 + i * 1.7 + char.charCodeAt(0)) * rough;
            // The edges follow one another clockwise: top, right, bottom, left. Another order or
            // direction would make the outline cross itself.
            const [x, y] = [
              [along, off],
              [side - off, along],
              [side - along, side - off],
              [off, side - along],
            ][edge];
            brush.lineTo(x, y);
          }
        }
        brush.closePath();
      };
      brush.lineJoin = 'round';
      wobble(1, 0.45);
      brush.fillStyle = blend(brush, 0, 0, side, side, '#D9402A', '#A8231A');
      brush.fill();
      scoop(brush, side * 0.085, side * 0.085, side * 0.83, side * 0.83, 0.5);
      brush.lineWidth = Math.max(0.9, side * 0.035);
      brush.strokeStyle = 'rgba(255,238,206,0.8)';
      brush.stroke();
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'alphabetic';
      brush.fillStyle = '#FFF2D6';
      const box = brush.measureText(char);
      // Centres the visible ink, not the font's line box. With a side of 40, an ascent of 26 and a
      // descent of 4, the baseline falls at 20 + 11 = 31 and the ink reaches from 5 to 35. This
      // needs the alphabetic baseline and the font set before measuring.
      brush.fillText(char, side / 2, side / 2 + (box.actualBoundingBoxAscent - box.actualBoundingBoxDescent) / 2);
      brush.fillStyle = 'rgba(255,238,206,0.5)';
      for (let i = 0; i < 12; i++) {
        // A repeatable scatter. The remainder lies between -1 and 1, and halving it and adding 0.5
        // brings it between 0 and 1. The specks then start between 5% and 95% of the side, with
        // `n` telling across from down.
        const at = (n: number) => ((Math.sin(char.charCodeAt(0) * n + i * 12.9898 * n) * 43758.5) % 1) / 2 + 0.5;
        brush.fillRect(at(1) * side * 0.9 + side * 0.05, at(2) * side * 0.9 + side * 0.05, 0.9, 0.9);
      }
    }),
    texts: [{ font, text: char }],
  };
};

/** The dark pill behind a currency's amount; its emblem stands at the left end, a plus at the right. */
export const currencyBar = (width = 150, height = 30) =>
  picture(
    'currencybar',
    width,
    height,
    (brush) => {
      pill(brush, 1.5, 1.5, width - 3, height - 3);
      brush.fillStyle = blend(brush, 0, 0, width, 0, 'rgba(40,18,10,0.9)', 'rgba(64,34,20,0.86)', 'rgba(86,52,34,0.8)');
      brush.fill();
      // Both strokes follow the same pill: the narrower gold one lies on the dark one and leaves
      // 0.65 of it showing on either side.
      brush.lineWidth = 2.4;
      brush.strokeStyle = 'rgba(30,10,6,0.9)';
      brush.stroke();
      brush.lineWidth = 1.1;
      brush.strokeStyle = gold(brush, 0, 0, width, height);
      brush.stroke();
    },
    [15, 14, 15, 14],
  );

/** Straight lines from corner to corner, in shares of the side. */
function cornered(brush: Brush, side: number, corners: readonly (readonly [x: number, y: number])[]): void {
  // Only lays the path, and the caller fills and strokes it. With a side of 22 the corner 0.5,
  // 0.68 lands at 11, 14.96.
  brush.beginPath();
  for (const [x, y] of corners) brush.lineTo(x * side, y * side);
  brush.closePath();
  brush.lineJoin = 'round';
}

/** The small arrow beside anything that can be unfolded. */
export const unfoldMark = (side = 22) =>
  picture('unfold', side, side, (brush) => {
    cornered(brush, side, [
      [0.24, 0.36],
      [0.76, 0.36],
      [0.5, 0.68],
    ]);
    // The outline has the fill's colour, so it makes the arrow fuller and rounds its corners.
    brush.lineWidth = side * 0.1;
    brush.fillStyle = brush.strokeStyle = '#FFE6A8';
    brush.fill();
    brush.stroke();
  });

/** From what was to what is now; white, so that the node can colour it. */
export const becomesMark = (side = 40) =>
  picture('becomes', side, side, (brush) => {
    cornered(brush, side, [
      [0.1, 0.43],
      [0.54, 0.4],
      [0.48, 0.2],
      [0.92, 0.5],
      [0.48, 0.8],
      [0.54, 0.6],
      [0.1, 0.57],
    ]);
    // Stroked before it is filled, so the white covers the inner half of the line. At a side of 40
    // the line is 4.8 wide and 2.4 of it remains outside the arrow.
    brush.lineWidth = side * 0.12;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.fillStyle = '#FFFFFF';
    brush.fill();
  });

/** One star of a rank; an empty one is only its outline in the dark. */
export const starPicture = (on: boolean, side = 24) =>
  picture(`star/${on}`, side, side, (brush) => {
    const middle = side / 2;
    // Ten points 36 degrees apart, starting straight up, with every second one drawn in to 0.48 of
    // the radius. The centre sits slightly low because the lower tips reach down only about 0.81
    // of the radius.
    const shape = (radius: number) => {
      brush.beginPath();
      for (let i = 0; i < 10; i++) {
        const [angle, reach] = [-Math.PI / 2 + (i * Math.PI) / 5, i % 2 ? radius * 0.48 : radius];
        brush.lineTo(middle + Math.cos(angle) * reach, middle * 1.05 + Math.sin(angle) * reach);
      }
      brush.closePath();
    };
    brush.lineJoin = 'round';
    shape(middle * 0.86);
    brush.lineWidth = side * 0.11;
    brush.strokeStyle = on ? '#5A2A08' : 'rgba(42,18,10,0.55)';
    brush.stroke();
    brush.fillStyle = on ? blend(brush, side * 0.2, 0, side * 0.7, side, '#FFF0A8', '#FFC83C', '#E08A1C') : 'rgba(120,92,62,0.5)';
    brush.fill();
    // An empty star ends here, without the glint on its upper left side.
    if (!on) return;
    brush.fillStyle = 'rgba(255,255,240,0.5)';
    brush.beginPath();
    brush.moveTo(middle, middle * 0.35);
    brush.lineTo(middle * 0.78, middle * 0.84);
    brush.lineTo(middle, middle * 1.1);
    brush.closePath();
    brush.fill();
  });

/**
 * The character, then the light and the deep colour, as `charDisc` takes them.
 */
const elements: Record<ElementName, readonly [string, string, string]> = {
  wood: ['木', '#5E9E52', '#23532F'],
  water: ['水', '#3E86BC', '#173C63'],
  fire: ['火', '#E0512E', '#7E1710'],
  other: ['玄', '#8A4A86', '#47204C'],
  beauty: ['美', '#DA7A90', '#8A3450'],
};

/** A lit disc with one character to be read at a glance. */
export const charDisc = (char: string, light: string, deep: string, side = 30): Picture => {
  const font = fontOf(FONT_TEXT, side * 0.52, 700);
  return {
    ...picture(`chardisc/${char}/${light}`, side, side, (brush) => {
      const middle = side / 2;
      brush.beginPath();
      brush.arc(middle, middle, middle - side * 0.06, 0, Math.PI * 2);
      brush.fillStyle = glow(brush, middle * 0.8, middle * 0.7, side * 0.6, mix(light, '#FFE8B4', 0.3), light, deep);
      brush.fill();
      ring(brush, middle, middle, middle - side * 0.07 - 1, side * 0.06);
      brush.font = font;
      brush.textAlign = 'center';
      // Centred by its ink as in `sealPicture`. `textBaseline` is not set here, so the sum relies
      // on the context's default, the alphabetic one.
      const box = brush.measureText(char);
      brush.fillStyle = '#FFF6DC';
      brush.fillText(char, middle, middle + (box.actualBoundingBoxAscent - box.actualBoundingBoxDescent) / 2);
    }),
    texts: [{ font, text: char }],
  };
};

/** The round sign of a general's element; a grey one is not at work. */
export const elementDisc = (element: ElementName, side = 30, grey = false): Picture => {
  const [char, light, deep] = elements[element];
  // Grey changes the colours and keeps the character. As the light colour is part of the key, the
  // grey disc and the coloured one have different keys.
  return grey ? charDisc(char, '#9A9488', '#4E473E', side) : charDisc(char, light, deep, side);
};

/**
 * Painted at 10 by 60 with 12 kept at either end, so only the 36 between them stretches: a track
 * 180 long has a middle of 156.
 */
export const scrollBar = (part: 'track' | 'thumb' = 'thumb') =>
  picture(
    `scrollbar/${part}`,
    10,
    60,
    (brush) => {
      pill(brush, 1.2, 1.2, 7.6, 57.6);
      brush.fillStyle = part === 'track' ? 'rgba(90,50,24,0.28)' : blend(brush, 0, 0, 10, 0, '#F2CE7C', '#C08A34', '#8E5A18');
      brush.fill();
      if (part === 'track') return;
      brush.lineWidth = 1.2;
      brush.strokeStyle = INK;
      brush.stroke();
    },
    [4, 12, 4, 12],
  );

/** Somebody under a straw hat who waits for a bite: the shadow beside what a list says when it is empty. */
export const anglerPicture = () =>
  picture('angler', 170, 124, (brush) => {
    // Each point gives its end first and then, if the edge to it is curved, the point it bends
    // towards; two numbers alone mean a straight edge. The first point just starts the path, and
    // filling closes it.
    const shape = (...points: number[][]) => {
      brush.beginPath();
      for (const [x, y, bentX, bentY] of points)
        if (bentX === undefined) brush.lineTo(x, y);
        else brush.quadraticCurveTo(bentX, bentY, x, y);
      brush.fill();
    };
    brush.fillStyle = '#5A3A22';
    brush.strokeStyle = '#5A3A22';
    brush.lineCap = 'round';
    // Rock, robe and the leg that hangs from it, head with beard, hat.
    shape([8, 112], [30, 88, 12, 90], [72, 88, 50, 82], [88, 112, 86, 94]);
    shape([30, 92], [54, 50, 28, 56], [78, 74, 74, 52], [98, 82, 92, 74], [98, 104, 101, 92], [108, 108], [88, 108], [86, 92]);
    brush.beginPath();
    brush.arc(59, 43, 9.5, 0, Math.PI * 2);
    brush.fill();
    shape([62, 48], [68, 43], [70, 62, 72, 54], [62, 50, 64, 58]);
    shape([32, 42], [58, 17, 50, 32], [90, 40, 68, 32], [32, 42, 60, 33]);
    brush.lineWidth = 7;
    brush.beginPath();
    brush.moveTo(61, 60);
    brush.quadraticCurveTo(70, 74, 84, 67);
    brush.stroke();
    brush.lineWidth = 2;
    brush.beginPath();
    brush.moveTo(76, 73);
    // The rod's tip at 150, 26 is also where the line starts below, so the two must be moved
    // together.
    brush.quadraticCurveTo(118, 44, 150, 26);
    brush.stroke();
    brush.lineWidth = 0.9;
    brush.beginPath();
    brush.moveTo(150, 26);
    brush.lineTo(150, 106);
    // The ripples join the line's path, each begun with its own `moveTo`, so one thin stroke
    // paints them all.
    for (const [x, y, reach] of [
      [150, 108, 12],
      [150, 112, 20],
      [116, 117, 14],
    ]) {
      brush.moveTo(x - reach, y);
      brush.quadraticCurveTo(x, y + 5, x + reach, y);
    }
    brush.stroke();
    brush.beginPath();
    // Painted after the line, so that the float covers its lower end at 106.
    brush.arc(150, 104, 3, 0, Math.PI * 2);
    brush.fillStyle = '#B8391C';
    brush.fill();
    brush.lineWidth = 1.3;
    brush.strokeStyle = '#F3E6C8';
    for (const [x, y, radius] of [
      [46, 78, 7],
      [62, 82, 5],
      [30, 102, 5],
    ]) {
      curl(brush, x, y, radius, 1.5);
      brush.stroke();
    }
  });
