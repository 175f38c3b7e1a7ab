/*
 * Paints headgear for the puppets as cuts: named drawings, each bound to an extent and a paint
 * function. A hat gets its costume colours by position and lays down its shapes from back to
 * front, so the order of calls inside a painter decides what hides what. Coordinates grow to the
 * right and downward, and the wearer faces right, so neck flaps and ribbon tails lie at negative
 * x. The nine hats share one extent and are gathered in a table; the two long feathers need a
 * wider extent, take no colours and are exported on their own.
 */
import { type Craft, cut, GOLD, INK, LIT, mix } from './craft';

/**
 * Left, top, right and bottom edges shared by the nine hats. The plumed crest comes nearest to the
 * top, at y -160, and one wing of the official's cap reaches about x 50. A bigger shape needs
 * wider edges here, and they then apply to every hat.
 */
const BOX = [-72, -168, 54, 8] as const;
const BLACK = '#241512';

/**
 * The order is a contract: painters read colours by position, so one that wants only a later
 * colour must still name those before it, hence the underscored parameters.
 */
type Colours = [main: string, second: string, accent: string, hair: string];
const hat = (name: string, paint: (craft: Craft, ...colours: Colours) => void) => cut<Colours>(name, BOX, paint);

/** Cloth or scale flap over the back of the neck. */
function flap(craft: Craft, colour: string, pattern: 'coins' | 'flowers' | 'scales'): void {
  // The top edge, at y -58 to -60, meets the lower rim of the cap, so callers paint the flap first
  // and let the cap and its rim overlap the seam.
  craft.piece('M -29 -58 L -4 -60 L -8 -30 L -14 -7 L -32 -11 C -38 -24 -41 -38 -37 -48 Z', {
    colour,
    pattern,
    trim: GOLD,
    band: 4,
  });
}

/** Onion dome with a jewelled brim and a short plume. */
const marshal = hat('marshal', (craft, main: string, second: string, accent: string) => {
  // The plume comes first because its root near (-5, -113) is also the tip of the dome, which then
  // covers it; the last bead, at (-5, -114), closes the joint.
  craft.piece('M -5 -113 C -16 -122 -28 -118 -44 -108 C -44 -124 -36 -136 -22 -136 C -10 -136 -4 -126 -4 -114 Z', {
    colour: accent,
    light: 0.35,
  });
  craft.line('M -8 -117 C -18 -125 -30 -123 -40 -116 M -7 -119 C -16 -130 -28 -131 -37 -125', mix(accent, LIT, 0.6), 1.2);
  flap(craft, main, 'coins');
  craft.piece(
    'M -29 -66 C -28 -84 -21 -91 -12 -98 C -7 -102 -5.5 -108 -5 -113 C -4.5 -108 -1 -102 5 -98 C 15 -92 25 -84 27 -66 Q 0 -78 -29 -66 Z',
    { colour: second, trim: GOLD, band: 3.8 },
  );
  craft.curl(-14, -78, 4.4);
  craft.curl(8, -82, 5);
  craft.piece('M -35 -54 L -34 -65 Q 0 -80 33 -65 L 34.5 -54 Q 0 -68 -35 -54 Z', { colour: GOLD, light: 0.45 });
  // Nine jewels follow the arch of the brim on a parabola: i = 0 and i = 8 sit at y -61.5, x -28
  // and 28, while i = 4 sits at x 0, y -67.1. Changing the brim's curve means changing the 5.6
  // rise too. At the tiny size only this row is dropped; the two beads after it are still painted.
  if (craft.size !== 'tiny')
    for (let i = 0; i < 9; i++) craft.bead(-28 + i * 7, -61.5 - 5.6 * (1 - ((i - 4) / 4) ** 2), 2, '#C8281E', 0.9);
  craft.bead(28, -72, 5.6, '#FBF1DC', 1.5);
  craft.bead(-5, -114, 4.4, GOLD, 1.5);
});

/** Helmet shaped like a beast's head, teeth over the brow. */
const beast = hat('beast', (craft, main: string, second: string) => {
  craft.piece('M -28 -58 L 1 -59 L -7 -8 L -19 -10 L -30 -1 C -40 -20 -42 -40 -37 -47 Z', {
    colour: second,
    pattern: 'flowers',
    trim: GOLD,
    band: 3,
  });
  // Each tooth is 6 wide and the step is 7, which leaves a gap of 1. For x = 11 the base runs from
  // 11 to 17 and the point is at (14, -56).
  for (const x of [11, 18, 25, 32])
    craft.piece(`M ${x} -65 L ${x + 6} -65.5 L ${x + 3} -56 Z`, {
      colour: '#FFF8E8',
      light: 0,
      dark: 0.05,
      shadow: false,
      edge: 1.1,
    });
  craft.piece(
    'M -29 -55 C -30 -66 -27 -74 -23 -81 L -20 -111 L -7 -98 Q 1 -101 9 -98 L 22 -110 L 26 -94 L 36 -86 Q 46 -80 46 -73 L 40 -63 Q 16 -70 -6 -63 Z',
    {
      colour: main,
      trim: GOLD,
      band: 2.8,
      light: 0.25,
    },
  );
  craft.curl(-7, -79, 5.2);
  // The white goes down before the pupil, which is set one unit further right so that the beast
  // looks ahead.
  craft.bead(22, -79, 6, '#FFF8E8', 1.5);
  craft.bead(23, -79, 3, '#1E0F0C', 0);
  craft.bead(43, -73, 4, '#D8402A', 1.3);
  craft.bead(1, -104, 6, GOLD, 1.6);
});

/** Riveted iron cap with a visor and a great crest. */
const plumed = hat('plumed', (craft, main: string, _second: string, accent: string) => {
  // Two nested crests: this outer one rises to y -160, and the paler one after it to y -148. The
  // inner one casts no shadow, so both read as a single crest with a light core.
  craft.piece(
    'M -2 -112 C -2 -124 -10 -134 -22 -136 C -34 -136 -44 -126 -50 -110 L -56 -118 L -60 -106 L -68 -112 C -64 -144 -46 -160 -26 -160 C -2 -160 10 -140 4 -112 Z',
    { colour: accent, light: 0.2 },
  );
  craft.piece(
    'M -1 -113 C -1 -128 -10 -138 -23 -139 C -36 -139 -46 -128 -51 -114 C -50 -134 -40 -148 -25 -148 C -8 -148 3 -134 2 -113 Z',
    { colour: mix(accent, LIT, 0.35), shadow: false, edge: 1 },
  );
  flap(craft, main, 'scales');
  // The iron has a fixed colour, so a costume shows only in the neck flap (main) and the crest
  // (accent); the second colour is not used.
  craft.piece('M -35 -58 C -36 -82 -20 -98 0 -98 C 20 -98 31 -84 32 -64 Q 0 -76 -35 -58 Z', { colour: '#9A938A', light: 0.3 });
  craft.line('M -2 -97 L -2 -71 M -14 -94 Q -22 -82 -22 -65 M 10 -95 Q 18 -84 19 -69', INK, 1);
  craft.piece('M -36 -54 L -36 -62 Q -4 -78 20 -72 L 42 -78 L 36 -60 Q 8 -66 -8 -64 Z', { colour: GOLD, light: 0.4 });
  // The socket spans y -96 to -117 and so overlaps both the top of the cap at -98 and the foot of
  // the crest around -112. It must follow both to hide the join.
  craft.piece('M -6 -96 L -4 -117 L 4 -117 L 6 -96 Z', { colour: GOLD, light: 0.4 });
});

/** Crown of spikes and pearls; two pheasant feathers rise behind it. */
const feathers = hat('feathers', (craft, _main: string, second: string, accent: string) => {
  for (const [x, top] of [
    [-25, -99],
    [-13, -104],
    [-1, -106],
    [12, -105],
    [24, -100],
  ]) {
    // For x = -13 and top = -104 the spike stands on -18 to -8 and its pearl sits at y -105. The
    // bases at y -80 end up behind the band painted after the loop.
    craft.piece(`M ${x - 5} -80 L ${x} ${top} L ${x + 5} -80 Z`, { colour: accent, edge: 1.4 });
    craft.bead(x, top - 1, 2.7, '#FFF8E8', 1.2);
  }
  craft.piece('M -32 -57 L -29 -81 Q 0 -97 29 -81 L 31 -62 Q 0 -73 -32 -57 Z', { colour: second, trim: second, band: 2.4 });
  craft.piece('M -25 -68 L -24 -83 Q 0 -97 24 -84 L 25 -72 Q 0 -80 -25 -68 Z', {
    colour: GOLD,
    light: 0.4,
    shadow: false,
    edge: 1.4,
  });
  for (const [x, y] of [
    [-13, -80],
    [0, -84],
    [13, -82],
  ])
    craft.flower(x, y, 5, '#FFF6DC', '#E0AA3E');
  // This jewel lies over the middle spike and covers that spike's small pearl at (-1, -107).
  craft.bead(-1, -110, 6.4, accent, 1.6);
  craft.bead(27, -77, 5.6, '#D8402A', 1.5);
});

/** Wound cloth with a brooch, two leaves and a tail of ribbon. */
const turban = hat('turban', (craft, main: string, second: string, accent: string) => {
  craft.piece(
    'M -30 -68 C -40 -58 -30 -48 -38 -36 C -46 -24 -38 -16 -44 -4 L -34 -2 C -30 -14 -36 -22 -29 -34 C -22 -46 -30 -54 -22 -62 Z',
    { colour: accent },
  );
  craft.piece('M -6 -92 C -18 -90 -30 -94 -40 -88 C -42 -98 -42 -104 -38 -108 C -26 -108 -12 -104 -6 -92 Z', { colour: accent });
  craft.piece('M -5 -92 C -14 -106 -14 -122 -8 -132 C 4 -130 8 -116 2 -94 Z', { colour: accent });
  // The wound cloth follows the ribbon tail and both leaves, so that their roots disappear under
  // it; the brooch at (-5, -92) is painted last, where the leaves meet.
  craft.piece('M -31 -58 C -36 -80 -18 -97 6 -95 C 28 -94 38 -80 36 -58 Q 4 -72 -31 -58 Z', { colour: main, light: 0.15 });
  craft.line('M -32 -68 Q 0 -84 36 -68 M -28 -77 Q 2 -92 33 -77 M -20 -86 Q 4 -96 26 -87', mix(main, second, 0.9), 1.4);
  craft.flower(26, -76, 7, '#D8402A', '#FFF0C8', 1.3);
  craft.bead(-5, -92, 6, GOLD, 1.5);
});

/** Tall folded cap of a strategist, a gold line on every fold. */
const folded = hat('folded', (craft, _main: string, second: string, accent: string) => {
  craft.piece(
    'M -26 -66 C -40 -62 -38 -48 -46 -40 C -54 -30 -48 -20 -54 -8 L -44 -8 C -40 -22 -42 -28 -34 -38 C -28 -46 -30 -56 -20 -62 Z',
    { colour: accent },
  );
  craft.piece('M -30 -58 L -27 -106 Q -16 -116 0 -117 Q 18 -117 25 -104 L 30 -60 Q 0 -72 -30 -58 Z', {
    colour: second,
    light: 0.2,
    trim: GOLD,
    band: 1.8,
  });
  // The fold lines end at y -64 to -67, inside the area of the brow band painted next, so their
  // lower ends never show.
  craft.line('M -15 -112 L -17 -64 M 0 -115 L 0 -67 M 14 -112 L 17 -65', GOLD, 1.8);
  craft.piece('M -32 -54 L -31 -66 Q 0 -80 31 -66 L 31 -56 Q 0 -69 -32 -54 Z', {
    colour: second,
    trim: GOLD,
    band: 1.7,
    light: 0.1,
  });
  craft.bead(22, -67, 4.4, '#CFE6DA', 1.4);
});

/** Black gauze cap of an official with two stiff wings. */
const official = hat('official', (craft) => {
  // Both wings precede the cap, which covers their inner ends. This painter takes no colours, so
  // the hat looks the same in any costume.
  craft.piece('M -26 -68 C -36 -78 -60 -78 -69 -70 C -70 -62 -60 -58 -46 -60 Q -34 -62 -26 -62 Z', {
    colour: BLACK,
    trim: GOLD,
    band: 1.4,
    light: 0.12,
  });
  craft.piece('M 6 -80 C 14 -96 36 -102 50 -95 C 52 -86 40 -80 28 -80 Q 16 -80 10 -74 Z', {
    colour: BLACK,
    trim: GOLD,
    band: 1.4,
    light: 0.12,
  });
  craft.piece('M -28 -62 C -30 -92 -20 -108 -4 -108 C 10 -108 14 -96 15 -86 Q 28 -84 29 -60 Q 0 -72 -28 -62 Z', {
    colour: BLACK,
    light: 0.15,
  });
  craft.line('M -27 -72 C -8 -82 12 -74 15 -86 C 20 -84 27 -80 29 -70 M -28 -63 Q 0 -73 29 -62', GOLD, 1.8);
  craft.bead(20, -74, 4.2, '#FFF0C8', 1.3);
});

/** Hair drawn up through a little gold crown and pinned. */
const coronet = hat('coronet', (craft, _main, _second, _accent, hair) => {
  craft.piece('M -29 -64 C -26 -84 -12 -92 2 -92 C 16 -92 24 -84 25 -72 Q 4 -76 -8 -70 Q -20 -66 -29 -64 Z', {
    colour: hair,
    light: 0.06,
  });
  craft.line('M -22 -70 Q -8 -86 16 -82 M -18 -68 Q -4 -80 20 -77', '#8A6238', 0.9);
  craft.piece('M -14 -90 L -18 -112 L -8 -103 L 0 -122 L 8 -103 L 18 -112 L 14 -90 Q 0 -96 -14 -90 Z', {
    colour: GOLD,
    light: 0.45,
  });
  craft.bead(0, -100, 3.6, '#D8402A', 1.2);
  // The pin runs from x -28 to 30, past both sides of the crown, and is painted after it to pass
  // in front.
  craft.piece('M -28 -98 L 30 -99 L 30 -95 L -28 -93 Z', { colour: GOLD, light: 0.5, edge: 1.3 });
  craft.bead(30, -97, 3.2, '#CFE6DA', 1.2);
});

/** A plain bun tied with a ribbon. */
const topknot = hat('topknot', (craft, _main, _second, accent, hair) => {
  craft.piece(
    'M -26 -72 C -36 -68 -34 -56 -44 -48 C -54 -40 -50 -30 -58 -20 L -48 -18 C -42 -30 -44 -36 -36 -44 C -28 -50 -28 -60 -20 -66 Z',
    { colour: accent },
  );
  // The bun's flat base at y -86 is hidden by the hair painted next, which rises to y -92; the
  // gold tie then crosses the join.
  craft.piece('M -14 -86 C -18 -102 -8 -112 2 -112 C 14 -112 20 -100 15 -86 Z', { colour: hair, light: 0.1 });
  craft.line('M -9 -92 Q -8 -105 3 -106 M -3 -91 Q -2 -100 6 -100', '#8A6238', 0.9);
  craft.piece('M -29 -62 C -27 -84 -12 -92 2 -92 C 16 -92 25 -84 26 -70 Q 4 -76 -8 -70 Q -20 -66 -29 -62 Z', {
    colour: hair,
    light: 0.06,
  });
  craft.piece('M -15 -84 L 16 -85 L 17 -91 L -15 -91 Z', { colour: GOLD, light: 0.4, edge: 1.4 });
  craft.piece('M -31 -58 L -30 -68 Q -6 -80 27 -73 L 27 -64 Q -4 -70 -31 -58 Z', { colour: accent, edge: 1.5 });
  craft.bead(20, -68.5, 3.6, '#CFE6DA', 1.2);
});

/**
 * The shorthand keys are the constants' names, so renaming a constant also changes the key by
 * which a hat is looked up.
 */
export const HEADDRESSES = { marshal, beast, plumed, feathers, turban, folded, official, coronet, topknot };

/** The two long pheasant feathers behind a feather crown; the pivot is their root on the crown. */
export const pheasant = cut('pheasant', [-170, -104, 12, 42], (craft) => {
  const long = [
    'M -12 8 C -14 -42 -46 -62 -78 -58 C -112 -52 -136 -14 -150 28',
    'M 0 4 C -2 -50 -32 -92 -72 -90 C -104 -86 -126 -62 -140 -38',
  ];
  for (const shape of long) {
    craft.ribbon(shape, 5, '#D79A34');
    craft.brush.save();
    craft.brush.lineCap = 'butt';
    craft.brush.setLineDash([3, 6]);
    craft.line(shape, '#6A3A14', 4.6);
    craft.brush.restore();
    craft.line(shape, '#FFE08A', 0.9);
  }
});
