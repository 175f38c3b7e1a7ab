/*
 * Draws the pictures of the courtyard: houses with what shows in their doorways, lanterns and
 * lamps, name plates, the signs of charm, a scroll landscape and clearings in the ink. `HOUSE` and
 * `DOORWAY` hold the measures that tie a house to the sheet behind it, and a `Timber` carries one
 * set of colours through `house` to its leaves and steps. The clearings rest on `shore`, which has
 * to trace the same edge on each call, because one call fills it and another clips by it.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, LIT, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, grain, paper, raised, wood } from '../kit/surface';
import { womanOf } from '../puppet/women';
import type { Scenery } from '../scenery';
import { type Roof, roof } from '../scenery/building';
import { outdoors } from '../scenery/outdoors';
import { pair } from '../scenery/things';

/** A house of the courtyard where the beauties live: its size, and its open doorway measured from the picture's middle. */
export const HOUSE = { width: 316, height: 420 } as const;
export const DOORWAY = { width: 186, height: 266, y: -27 } as const;

const ROOFS: readonly Roof[] = ['red', 'plum', 'teal', 'blue', 'green'];
/**
 * The width of an open leaf. With the doorway starting at 65, the left one covers 26 to 65 and the
 * right one mirrors it.
 */
const LEAF = 39;
const LEFT = (HOUSE.width - DOORWAY.width) / 2;
/**
 * The upper edge is 77 + 27 = 104, as a negative `y` lifts the doorway. It ends at 370, which
 * leaves 50 units for the steps.
 */
const TOP = (HOUSE.height - DOORWAY.height) / 2 - DOORWAY.y;
const FOOT = TOP + DOORWAY.height;

/**
 * The colours that tell a lived-in house from an empty one: `main` and `deep` for the leaves,
 * `beam` for the lintel and the dark under the eaves, `line` for the curls, and `stone` as light
 * and dark for the steps.
 */
interface Timber {
  readonly main: string;
  readonly deep: string;
  readonly beam: string;
  readonly line: string;
  readonly stone: readonly [string, string];
}

/**
 * Takes the silks of her first wardrobe entry, so the number must belong to a woman who has one.
 * An empty house never comes through here.
 */
const lived = (beauty: number): Timber => {
  const { main, deep } = womanOf(beauty).wardrobe[0].silks;
  // Pale silk would vanish in the lamplight.
  return { main: mix(main, deep, 0.3), deep, beam: '#B4502C', line: LIT, stone: ['#C8B49C', '#7E6C62'] };
};
const empty: Timber = { main: '#625A68', deep: '#38323E', beam: '#4E464E', line: '#8A8290', stone: ['#8C8488', '#4E484E'] };

/** An open leaf of the door, with two curls and a knob toward the middle. */
function leaf(brush: Brush, x: number, side: -1 | 1, { main, deep, line }: Timber, isLit: boolean): void {
  // Only traces the path. It is called again before the fill, the clip and the outline, because
  // helpers in between may begin paths of their own.
  const box = () => {
    brush.beginPath();
    brush.rect(x, TOP, LEAF, DOORWAY.height);
  };
  box();
  // `side` is -1 for the left leaf. Either way `main` lies at the doorway and `deep` at the outer
  // edge, so the two leaves mirror each other.
  brush.fillStyle = blend(brush, x, 0, x + LEAF, 0, ...(side < 0 ? [deep, main] : [main, deep]));
  brush.fill();
  brush.save();
  box();
  brush.clip();
  grain(brush, 'leather', HOUSE.width, HOUSE.height, 0.5);
  // Darkest under the lintel, clear in the middle and dark again at the foot. It stays inside the
  // clip together with the grain, which is given the size of the whole house.
  brush.fillStyle = blend(brush, 0, TOP, 0, FOOT, fade(INK, 0.5), fade(INK, 0), fade(INK, 0.34));
  brush.fillRect(x, TOP, LEAF, DOORWAY.height);
  brush.restore();
  box();
  brush.lineWidth = 2.4;
  brush.strokeStyle = INK;
  brush.stroke();
  brush.strokeStyle = isLit ? gold(brush, x, TOP, LEAF, DOORWAY.height) : '#7E7682';
  brush.lineWidth = 2;
  brush.strokeRect(x + 5, TOP + 6, LEAF - 10, DOORWAY.height - 12);
  brush.lineCap = 'round';
  for (const at of [0.16, 0.42, 0.72]) {
    brush.strokeStyle = fade(line, isLit ? 0.8 : 0.5);
    brush.lineWidth = 2;
    curl(brush, x + LEAF / 2, TOP + DOORWAY.height * at, 8, 1.6, side < 0 ? 0 : Math.PI, side < 0);
    brush.stroke();
  }
  brush.beginPath();
  // The centre sits 1 unit inside the inner edge, so with a radius of 6 the knob juts 5 units into
  // the doorway.
  brush.arc(side < 0 ? x + LEAF - 1 : x + 1, TOP + DOORWAY.height * 0.54, 6, 0, Math.PI * 2);
  brush.fillStyle = isLit ? glow(brush, x, TOP, 300, GOLD_LIGHT, GOLD) : '#9A94A0';
  brush.fill();
  brush.lineWidth = 1.8;
  brush.strokeStyle = INK;
  brush.stroke();
}

/**
 * Two trapezoids that widen downward. The lower one starts where the upper one ends: 370 to 383,
 * then 383 to 414, which stays within the picture's 420.
 */
function steps(brush: Brush, [light, deep]: Timber['stone']): void {
  const middle = HOUSE.width / 2;
  for (const [y, high, half, flare] of [
    [FOOT, 13, 136, 4],
    [FOOT + 13, 31, 146, 8],
  ] as const) {
    brush.beginPath();
    brush.moveTo(middle - half, y);
    brush.lineTo(middle + half, y);
    brush.lineTo(middle + half + flare, y + high);
    brush.lineTo(middle - half - flare, y + high);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, y, 0, y + high, mix(light, '#FFF6E0', 0.3), light, deep);
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke();
  }
}

/**
 * Paints from the ground up, since the later parts overlap the earlier ones: steps, leaves,
 * lintel, the shade under the eaves, and the roof last. No step fills the space between the
 * leaves, so a sheet laid beneath the picture shows through.
 */
function house(brush: Brush, timber: Timber, glaze: Roof, isLit: boolean): void {
  const middle = HOUSE.width / 2;
  steps(brush, timber.stone);
  leaf(brush, LEFT - LEAF, -1, timber, isLit);
  leaf(brush, LEFT + DOORWAY.width, 1, timber, isLit);
  const lintel = () => {
    brush.beginPath();
    brush.rect(middle - 136, TOP - 15, 272, 15);
  };
  // `wood` is handed the tracer itself, and the outline below traces the beam once more before it
  // is stroked.
  wood(brush, lintel, middle - 136, TOP - 15, 272, 15, timber.beam);
  lintel();
  brush.lineWidth = 2.2;
  brush.strokeStyle = INK;
  brush.stroke();
  if (isLit) {
    brush.strokeStyle = gold(brush, middle - 130, TOP - 8, 260, 4);
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.moveTo(middle - 128, TOP - 8);
    brush.lineTo(middle + 128, TOP - 8);
    brush.stroke();
  }
  // The dark below the eaves.
  brush.fillStyle = blend(brush, 0, TOP - 44, 0, TOP - 16, INK, mix(timber.beam, INK, 0.6));
  brush.fillRect(middle - 124, TOP - 44, 248, 28);
  roof(brush, middle, TOP - 20, 149, 102, 56, glaze);
}

/** Her house from the court, in the colours of her silk; the doorway is open and shows what lies behind the picture. */
export const houseFront = (beauty: number): Picture => {
  // The remainder picks the glaze, so the same beauty keeps the same roof: 30005 gives 0 and red,
  // 30008 gives 3 and blue. This needs a whole number that is not negative, or there is no entry
  // to find.
  const glaze = ROOFS[beauty % ROOFS.length];
  return picture(`doors/house/${beauty}`, HOUSE.width, HOUSE.height, (brush) => house(brush, lived(beauty), glaze, true));
};
/** A house where nobody lives yet: its lamp is unlit. */
export const darkHouse = (): Picture =>
  picture('doors/dark', HOUSE.width, HOUSE.height, (brush) => house(brush, empty, 'grey', false));

/** The shadows on the lit sheet in a beauty's doorway: far hills, a branch in flower, and the boards she stands on. */
function homely(brush: Brush, width: number, height: number): void {
  const shadow = '#B8763C';
  // Each row holds the height of the range as a share of the sheet, a shift along the wave, and
  // the strength of the shadow. The shift keeps the humps of the two ranges from lying exactly
  // behind each other.
  for (const [top, swing, strength] of [
    [0.6, 0, 0.16],
    [0.68, 2, 0.2],
  ]) {
    brush.beginPath();
    brush.moveTo(0, height);
    // The absolute value folds the wave upward, which gives round humps of up to 34 with sharp
    // dips between them. A step of 6 meets the doorway's width of 186 exactly, so the ridge ends
    // at the edge.
    for (let x = 0; x <= width; x += 6) brush.lineTo(x, height * top - Math.abs(Math.sin(x / 34 + swing)) * 34);
    brush.lineTo(width, height);
    brush.fillStyle = blend(brush, 0, height * 0.5, 0, height * 0.86, fade(shadow, strength), fade(shadow, 0));
    brush.fill();
  }
  brush.strokeStyle = fade(shadow, 0.34);
  brush.lineCap = 'round';
  // The first number is the line's width; the other six are start, bend and end of the curve.
  // Places are counted from the right edge, and the thick branch starts 4 units beyond it so that
  // its round end stays hidden.
  for (const [thick, ...way] of [
    [5, width + 4, 74, width - 40, 66, width - 84, 84],
    [3, width - 36, 68, width - 56, 48, width - 78, 50],
  ]) {
    brush.lineWidth = thick;
    brush.beginPath();
    brush.moveTo(way[0], way[1]);
    brush.quadraticCurveTo(way[2], way[3], way[4], way[5]);
    brush.stroke();
  }
  brush.fillStyle = fade('#E0705A', 0.34);
  for (const [x, y] of [
    [84, 84],
    [70, 76],
    [52, 70],
    [78, 50],
    [62, 46],
    [30, 64],
    [14, 78],
  ])
    for (let i = 0; i < 5; i++) {
      // Adding `x` turns each blossom by another angle, so that their five petals do not all point
      // the same way.
      const angle = (i * Math.PI * 2) / 5 + x;
      brush.beginPath();
      // Counted from the right as well: the first blossom, 84 from the edge at height 84, sits on
      // the tip of the thick branch.
      brush.arc(width - x + Math.cos(angle) * 4.6, y + Math.sin(angle) * 4.6, 3.8, 0, Math.PI * 2);
      brush.fill();
    }
  const boards = height - 26;
  brush.fillStyle = blend(brush, 0, boards, 0, height, '#D09A5E', '#9A6236');
  brush.fillRect(0, boards, width, 26);
  brush.fillStyle = fade(INK, 0.4);
  brush.fillRect(0, boards, width, 1.6);
}

/** The sheet in the doorway: lamplight when she is at home, else the blue of the night. */
export const doorSheet = (isLit: boolean): Picture =>
  picture(`doors/sheet/${isLit}`, DOORWAY.width, DOORWAY.height, (brush) => {
    const { width, height } = DOORWAY;
    brush.fillStyle = isLit
      ? glow(brush, width / 2, height * 0.42, height * 0.68, '#FFF9E2', '#FFEBBC', '#F6CB80', '#CF8A44')
      : glow(brush, width / 2, height * 0.5, height * 0.7, '#6878B4', '#4A5690', '#2C3462', '#1A1E40');
    brush.fillRect(0, 0, width, height);
    // Comes before the grain and the two shades, so that these lie over the shadows too. The
    // boards take the lowest 26 units.
    if (isLit) homely(brush, width, height);
    grain(brush, 'paper', width, height, 0.6);
    // The shade that the lintel throws, 26 high; the one at the foot is deeper on an unlit sheet.
    brush.fillStyle = blend(brush, 0, 0, 0, 26, fade(INK, 0.42), fade(INK, 0));
    brush.fillRect(0, 0, width, 26);
    brush.fillStyle = blend(brush, 0, height - 30, 0, height, fade(INK, 0), fade(INK, isLit ? 0.2 : 0.4));
    brush.fillRect(0, height - 30, width, 30);
  });

/** Lamplight that falls out of a doorway. */
export const doorGlow = (): Picture =>
  picture('doors/glow', 300, 380, (brush) => {
    // Moves the origin to the middle of the picture, so the squeeze that follows works around the
    // centre of the light.
    brush.translate(150, 190);
    // Makes an oval of the round glow: 190 * 0.79 is about 150, just half the picture's width, so
    // the light fades out at the edges instead of being cut.
    brush.scale(0.79, 1);
    brush.fillStyle = glow(brush, 0, 0, 190, fade('#FFC878', 0.16), fade('#FFAE58', 0.12), fade('#FF9A40', 0));
    brush.fillRect(-190, -190, 380, 380);
  });

/** A small paper lantern: one for each date that went well, grey while it is to come; the large one hangs beside the door. */
export const paperLantern = (isLit: boolean, isLarge = false): Picture => {
  // The extra height holds the cord above and the tassel below: the body sits at 44, and the
  // longest strand ends at 44 + 17 + 26 = 87 of 92. A small lantern has neither and just fits its
  // square.
  const [width, height] = isLarge ? [40, 92] : [40, 40];
  return picture(`doors/lantern/${isLit}/${isLarge}`, width, height, (brush) => {
    const [x, y, reach, high] = isLarge ? [20, 44, 17, 17] : [20, 20, 16, 13];
    const colours = isLit ? ['#FFF6C8', '#FFC454', isLarge ? '#E0622C' : '#F0A030'] : ['#9A94A0', '#75707E', '#504A5A'];
    brush.lineCap = 'round';
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    if (isLarge) {
      brush.beginPath();
      brush.moveTo(x, 0);
      brush.lineTo(x, y - high);
      brush.stroke();
      brush.strokeStyle = isLit ? '#C8341E' : '#5A5260';
      brush.lineWidth = 3;
      brush.beginPath();
      // Three strands that spread a little downward, the outer ones 3 units shorter than the
      // middle one.
      for (const side of [-3, 0, 3]) {
        brush.moveTo(x + side, y + high + 4);
        brush.lineTo(x + side * 1.3, y + high + 26 - Math.abs(side));
      }
      brush.stroke();
    }
    brush.beginPath();
    // Painted after cord and tassel, so that the body covers anything of them that reaches into
    // it.
    brush.ellipse(x, y, reach, high, 0, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, x, y + 2, reach * 1.1, ...colours);
    brush.fill();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade(isLit ? '#A84A14' : '#2E2836', 0.5);
    brush.beginPath();
    // A narrower ellipse of the same height reads as two ribs of the paper and makes the body look
    // round.
    brush.ellipse(x, y, reach * 0.45, high, 0, 0, Math.PI * 2);
    brush.stroke();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.fillStyle = isLit ? GOLD : '#6A6472';
    // The same cap above and below, set 1 unit beyond the body and painted last so that it closes
    // over the ends of the ribs.
    for (const end of [-1, 1]) {
      brush.beginPath();
      brush.rect(x - 7, y + end * (high + 1) - 2.5, 14, 5);
      brush.fill();
      brush.stroke();
    }
  });
};

/** The lamp of a room that nobody has taken: unlit, on its cord. */
export const sleepingLamp = (): Picture =>
  picture('doors/sleepinglamp', 96, 190, (brush) => {
    const [x, y] = [48, 112];
    brush.strokeStyle = '#12122A';
    brush.lineCap = 'round';
    brush.lineWidth = 3;
    brush.beginPath();
    brush.moveTo(x, 0);
    brush.lineTo(x, y - 40);
    for (const side of [-12, 0, 12]) {
      brush.moveTo(x + side, y + 42);
      brush.lineTo(x + side * 1.1, y + 74 - Math.abs(side));
    }
    brush.stroke();
    brush.beginPath();
    // Six corners starting at the right, so the lamp has a point on either side and flat edges
    // about 38 above and below the middle. Cord and tassel stop just short of these. The first
    // `lineTo` of a new path only sets its start.
    for (let i = 0; i < 6; i++) {
      const angle = (i * Math.PI) / 3;
      brush.lineTo(x + Math.cos(angle) * 42, y + Math.sin(angle) * 44);
    }
    brush.closePath();
    brush.fillStyle = blend(brush, 0, y - 44, 0, y + 44, '#2A2E58', '#1C1E42', '#14152E');
    brush.fill();
    brush.stroke();
    brush.strokeStyle = fade('#8A96D0', 0.34);
    brush.lineWidth = 2;
    curl(brush, x, y, 17, 1.7);
    brush.stroke();
  });

/** A butterfly for one stage of a beauty's charm; it gets its colours once that stage is reached. */
export const butterfly = (isReached: boolean): Picture =>
  picture(`doors/butterfly/${isReached}`, 36, 32, (brush) => {
    // The stage changes nothing but these two colours; shape and outline are the same for both
    // states.
    const [light, deep] = isReached ? ['#FFE08A', '#F0702E'] : ['#A69AA0', '#5E5560'];
    brush.translate(18, 16);
    brush.lineJoin = 'round';
    // `side` mirrors the place and the tilt of each wing, so only the right half has to be
    // described: a large upper wing and a small lower one.
    for (const side of [-1, 1]) {
      for (const [x, y, reach, turn] of [
        [7, -4, 9, -0.6],
        [5.5, 6, 6, 0.7],
      ] as const) {
        brush.beginPath();
        brush.ellipse(side * x, y, reach, reach * 0.66, side * turn, 0, Math.PI * 2);
        // The glow is centred on the body and not on the wing, so every wing is light at its root
        // and deepens toward the tip.
        brush.fillStyle = glow(brush, 0, 0, 18, light, deep);
        brush.fill();
        brush.lineWidth = 1.8;
        brush.strokeStyle = INK;
        brush.stroke();
      }
    }
    // The body goes on top of the wings where they meet, in the ink colour left over from their
    // outlines.
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    brush.beginPath();
    brush.moveTo(0, -7);
    brush.lineTo(0, 9);
    brush.stroke();
  });

/** The heart beside her charm: it grows wings, and gold, with every stage. */
export const heartBadge = (stage: number): Picture =>
  picture(`doors/heart/${stage}`, 64, 52, (brush) => {
    // A stage above 4 looks like stage 4, although its picture has a key of its own.
    const grade = Math.min(4, stage);
    brush.translate(32, 27);
    brush.lineJoin = 'round';
    for (const side of [-1, 1]) {
      // Each side gets `grade - 1` feathers: none up to stage 1, one at stage 2, three from stage
      // 4 on. Counting down paints the lowest feather last, so that it overlaps those above it.
      for (let i = grade - 2; i >= 0; i--) {
        brush.beginPath();
        brush.moveTo(side * 8, 4 - i * 6);
        brush.quadraticCurveTo(side * (20 + i * 2), -16 - i * 3, side * (29 - i * 2), -10 - i * 5);
        brush.quadraticCurveTo(side * 26, 4 - i * 5, side * 9, 9 - i * 5);
        brush.closePath();
        brush.fillStyle = blend(brush, side * 8, 0, side * 28, -14, '#FFF6D6', GOLD_LIGHT, GOLD);
        brush.fill();
        brush.lineWidth = 1.8;
        brush.strokeStyle = INK;
        brush.stroke();
      }
    }
    // Grows from 34 without any stage to 42 at the highest. It is painted after the wings and so
    // covers their roots.
    const size = 34 + grade * 2;
    brush.beginPath();
    brush.moveTo(0, size * 0.5);
    brush.bezierCurveTo(-size * 0.78, 0, -size * 0.46, -size * 0.62, 0, -size * 0.24);
    brush.bezierCurveTo(size * 0.46, -size * 0.62, size * 0.78, 0, 0, size * 0.5);
    brush.closePath();
    // Both lines come before the fill, which hides their inner halves. What stays visible is 1.5
    // units of ink outside and 1.5 of colour within.
    brush.lineWidth = 6;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 3;
    // The rim turns to gold from stage 3 on, one stage after the first feathers.
    brush.strokeStyle = grade > 2 ? GOLD_LIGHT : '#8A1E24';
    brush.stroke();
    brush.fillStyle = glow(brush, -5, -7, 26, '#FFC8BC', '#F0506A', '#B81E34');
    brush.fill();
  });

/** The plate with her name: paper while she lives here, slate while nobody does. */
export const namePlate = (isLit: boolean): Picture =>
  picture(`doors/plate/${isLit}`, 132, 40, (brush) => {
    // One outline serves the shadow, the paper and both border lines, so that they all share the
    // same edge.
    const shape = () => scoop(brush, 3, 3, 126, 34, 8);
    raised(brush, shape, INK, 4, 2);
    paper(brush, shape, 3, 3, 126, 34, isLit ? '#F8E8C4' : '#A6A0A2');
    shape();
    brush.lineWidth = 3.4;
    brush.strokeStyle = INK;
    brush.stroke();
    // Thinner than the ink below it, so 0.8 units of dark stay visible on either side of the
    // coloured line.
    brush.lineWidth = 1.8;
    brush.strokeStyle = isLit ? gold(brush, 0, 0, 132, 40) : '#6A646C';
    brush.stroke();
  });

/** A name on a slip of bamboo, from above. */
export const nameTag = (): Picture =>
  picture('doors/nametag', 42, 104, (brush) => {
    // Built in the same steps as the name plate, only upright: shadow, paper, then a dark line and
    // a gold one on a single outline.
    const shape = () => scoop(brush, 4, 4, 34, 94, 6);
    raised(brush, shape, INK, 4, 2);
    paper(brush, shape, 4, 4, 34, 94, '#F4DDA8');
    shape();
    brush.lineWidth = 3.2;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.6;
    brush.strokeStyle = gold(brush, 0, 0, 42, 104);
    brush.stroke();
  });

/** Pale hills and terraces on a long scroll: everybody stands on one of two paths. */
export const landscape = (width: number, height: number): Picture =>
  picture('doors/landscape', width, height, (brush) => {
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#E9D2A6', '#F8E9C8', '#EBCF9C');
    brush.fillRect(0, 0, width, height);
    // Only the curls in the sky draw on these rolls; the ridges and paths are plain waves.
    const roll = dice('landscape');
    for (const [top, colour] of [
      [0.34, '#BFCBB0'],
      [0.46, '#A9BEA6'],
    ] as const) {
      brush.beginPath();
      brush.moveTo(0, height);
      for (let x = 0; x <= width; x += 12) {
        // Two waves of different length added up, so a ridge strays at most 26 + 9 = 35 from its
        // line. `top` also shifts both waves, which gives the two ranges different shapes.
        const ridge = Math.sin(x / 92 + top * 9) * 26 + Math.sin(x / 37 + top * 20) * 9;
        brush.lineTo(x, height * top - ridge);
      }
      brush.lineTo(width, height);
      brush.closePath();
      // The colour fades to nothing below the ridge, so the nearer range and the paths do not
      // stand against a hard block.
      brush.fillStyle = blend(brush, 0, height * (top - 0.12), 0, height * (top + 0.3), fade(colour, 0.75), fade(colour, 0));
      brush.fill();
    }
    for (const [y, colour] of [
      [height * 0.68, '#D9B47A'],
      [height * 0.87, '#C89A5E'],
    ] as const) {
      // Traced twice on purpose. First it is closed 60 units further down for the fill; then it is
      // traced alone, so that the stroke follows the path's edge and not the sides of that strip.
      const edge = () => {
        brush.beginPath();
        for (let x = 0; x <= width; x += 20) brush.lineTo(x, y + Math.sin(x / 130 + y) * 5);
      };
      edge();
      brush.lineTo(width, y + 60);
      brush.lineTo(0, y + 60);
      brush.fillStyle = blend(brush, 0, y - 6, 0, y + 60, fade(colour, 0.75), fade(colour, 0));
      brush.fill();
      edge();
      brush.lineWidth = 1.6;
      brush.strokeStyle = fade('#6A4626', 0.45);
      brush.stroke();
    }
    brush.lineCap = 'round';
    for (let i = 0; i < 9; i++) {
      brush.strokeStyle = fade('#B8503A', 0.22);
      brush.lineWidth = 2.4;
      // Each curl takes four rolls in the order of the arguments: x, y, size and turn. They stay
      // in the upper part, at heights from 26 to 26 plus a fifth of the picture.
      curl(brush, roll() * width, 26 + roll() * height * 0.2, 9 + roll() * 9, 1.6, roll() * 6);
      brush.stroke();
    }
    // Goes over the finished landscape, so that hills and paths share the texture of the paper;
    // only the border lies on top.
    grain(brush, 'paper', width, height, 0.8);
    brush.strokeStyle = fade('#6A4626', 0.5);
    brush.lineWidth = 2;
    brush.strokeRect(1, 1, width - 2, height - 2);
  });

/**
 * `shore` and `clearing` write the middle as 560 and 340, half of these numbers, and `clearing`
 * repeats the full size. A change here has to be made there too.
 */
const CLEARING = { width: 1120, height: 680 } as const;

/** Leaves the ragged edge of the clearing open as a path: up to this line the ink has drawn back. */
function shore(brush: Brush, reach: number): void {
  // The dice are made anew from the same name on each call, which the matching edges rely on.
  // Rolls carried over from one call to the next would give every fill and every clip another
  // coast.
  const roll = dice('clearing');
  // Each wave has its turns around the circle, its shift and its height. The turns are 3, 7, 11,
  // 15 and 19; being whole numbers, they let the edge close without a jump. Heights fall from 0.05
  // to about 0.013, so finer waves are weaker.
  const waves = Array.from({ length: 5 }, (_, i) => [3 + i * 4, roll() * 6, 0.05 / (1 + i * 0.7)] as const);
  brush.beginPath();
  for (let i = 0; i < 180; i++) {
    const angle = (i / 180) * Math.PI * 2;
    const ragged = waves.reduce((sum, [turns, shift, high]) => sum + Math.sin(angle * turns + shift) * high, 0);
    // All five heights add up to about 0.13, so at a reach of 1 the edge stays between 0.79 and
    // 1.05 of the ellipse with half axes 470 and 306.
    const far = reach * (0.92 + ragged);
    brush.lineTo(560 + Math.cos(angle) * 470 * far, 340 + Math.sin(angle) * 306 * far);
  }
  brush.closePath();
}
/**
 * Fills the same coast three times, from the largest to the smallest. Each covers the middle of
 * the one before, so two darker rims are left around the paper.
 */
function shoreline(brush: Brush): void {
  for (const [reach, colour] of [
    [1.1, fade('#6A5648', 0.34)],
    [1.05, fade('#8A7464', 0.6)],
    [1, '#F6E8C6'],
  ] as const) {
    shore(brush, reach);
    brush.fillStyle = colour;
    brush.fill();
  }
}

/** A clearing in the ink through which `behind` is seen; the place `middle` of that picture comes to the clearing's middle. */
export function cleared(behind: Picture, middle: number): Picture {
  const { width, height } = CLEARING;
  // A picture comes either in parts or with a single painter; one with neither would fail here as
  // soon as it is painted.
  const paints = behind.parts ?? [behind.paint!];
  return {
    key: `${behind.key}/cleared`,
    width,
    height,
    parts: [
      shoreline,
      ...paints.map((paint) => (brush: Brush) => {
        // Every part is wrapped on its own, because each needs the clip and the scale, and none
        // may inherit the shift of the part before it.
        brush.save();
        // Traced before the brush is moved and scaled, so the clip keeps the measures of the
        // clearing and matches the shore filled beneath.
        shore(brush, 1);
        brush.clip();
        const scale = height / behind.height;
        // The shift is in units of the clearing and therefore comes before the scale. For a
        // picture 1360 high the scale is 0.5; with `middle` at 1000 it moves by 560 - 500 = 60,
        // and the place lands at 60 + 500 = 560.
        brush.translate(width / 2 - middle * scale, 0);
        brush.scale(scale, scale);
        paint(brush);
        brush.restore();
      }),
    ],
  };
}

/** A clearing in the ink that shows lit paper, with an edge as ragged as a shore: whoever stands there is seen in the light. */
export const clearing = (): Picture =>
  picture('doors/clearing', CLEARING.width, CLEARING.height, (brush) => {
    const roll = dice('clearing spots');
    shoreline(brush);
    // Keeps the grain and the light inside the coast, so that the two dark rims around it stay as
    // they are.
    brush.save();
    shore(brush, 1);
    brush.clip();
    grain(brush, 'paper', 1120, 680);
    brush.fillStyle = glow(brush, 560, 310, 500, '#FFFBEA', fade('#FFF0C4', 0.8), fade('#E8BE7E', 0.55));
    brush.fillRect(0, 0, 1120, 680);
    brush.restore();
    // Splashes of paper scattered around the shore. They have to come after the clip has ended, or
    // those beyond the coast would not appear.
    for (let i = 0; i < 26; i++) {
      const angle = roll() * Math.PI * 2;
      brush.beginPath();
      brush.arc(
        560 + Math.cos(angle) * (500 + roll() * 50),
        340 + Math.sin(angle) * (300 + roll() * 36),
        2 + roll() * 6,
        0,
        Math.PI * 2,
      );
      brush.fillStyle = fade('#F6E8C6', 0.5 + roll() * 0.5);
      brush.fill();
    }
  });

/** The court before their houses, at the hour when lamps are lit. */
export const courtyard = (): Scenery =>
  outdoors('courtyard', {
    air: {
      deep: '#34406E',
      sky: ['#34356A', '#84588C', '#E88C80', '#FBD09A'],
      disc: [-230, 190, 62, '#FFE6A4', '#F8B068'],
      far: ['#7C6296', '#BC8094', '#F0B08C'],
      near: ['#34466E', '#747090', '#DEA08C'],
      ground: ['#D4A8A0', '#9C7C98', '#544A70'],
      streak: '#5A4468',
      cloud: '#F8D8C0',
      cloudline: '#B87080',
    },
    horizon: 330,
    hills: 0.6,
    side: 1,
    back: [...pair('plum', 620, 346, 150), ...pair('bush', 420, 344, 50, '#F2A9B4')],
    things: [...pair('plum', 770, 420, 230)],
    front: [...pair('reeds', 640, 730, 90), ...pair('bush', 330, 728, 74, '#F2A9B4')],
    lanterns: true,
  });
