/*
 * Paints headwear as pictures that hang from the neck, with heights above it negative and the back
 * of the head on the left. A painter is handed four colours in a fixed order, main, second, accent
 * and hair, and passes over those it doesn't need. Later pieces cover earlier ones, so the order
 * of calls matters: as a rule what hangs behind comes first, then the crown, then bands and beads
 * that hide the joins. headOf picks from HATS by the headdress name, and calls ponytail separately
 * for the slot behind the head.
 */
import { type Box, type Craft, cut, GOLD, INK, LIT, mix } from './craft';
import { GILT, IRON, WOOD } from './fittings';

/** What people wear who aren't at court and not at war; the pivot is the neck. */
const hat = (name: string, box: Box, paint: (craft: Craft, main: string, second: string, accent: string, hair: string) => void) =>
  cut<[string, string, string, string]>(name, box, paint);

/**
 * The brim runs from -62 to 54 and the box from -70 to 62, a margin of 8 on either side. Move the
 * box along when a shape grows.
 */
const straw = hat('straw', [-70, -124, 62, -39], (craft, _main, _second, accent) => {
  craft.piece('M -62 -58 L -6 -110 Q 0 -114 6 -110 L 54 -62 Q 28 -50 -4 -50 Q -40 -49 -62 -58 Z', {
    colour: '#D2A655',
    trim: '#8A5A24',
    band: 2.4,
  });
  craft.line('M -2 -108 L -44 -56 M 0 -108 L -18 -52 M 2 -108 L 8 -52 M 3 -108 L 32 -56', '#8A5A24');
  craft.line('M -36 -78 Q 0 -66 34 -80 M -50 -66 Q 0 -54 46 -68', '#8A5A24', 1);
  // Hides where the straws meet. They start at most 4.24 from its centre, at (3, -108), just
  // inside its radius of 4.4.
  craft.bead(0, -111, 4.4, accent, 1.4);
});

const fur = hat('fur', [-70, -131, 47, 6], (craft, main, second) => {
  craft.piece(
    'M -26 -70 C -48 -74 -56 -54 -52 -30 C -50 -18 -58 -12 -62 -4 C -46 -4 -40 -18 -40 -32 C -40 -46 -34 -52 -24 -56 Z',
    { colour: '#A8703C', dark: 0.4 },
  );
  craft.piece('M -30 -62 L -2 -62 L -6 -18 Q -16 -6 -26 -16 Z', { colour: WOOD, trim: second, band: 2 });
  craft.piece('M -26 -76 C -24 -104 -8 -112 2 -118 C 10 -110 26 -102 27 -76 Z', { colour: main, trim: GOLD, band: 2.4 });
  // Painted after the crown to cover its straight foot at -76: the tufts rise above that line and
  // the lower edge passes below it, near -65 in the middle.
  craft.piece(
    'M -38 -60 L -36 -68 L -40 -74 L -32 -78 L -32 -86 L -22 -84 L -16 -92 L -8 -85 L 2 -92 L 8 -84 L 18 -90 L 22 -81 L 33 -83 L 32 -73 L 39 -68 L 34 -59 Q 0 -70 -38 -60 Z',
    { colour: WOOD, light: 0.35 },
  );
  craft.bead(2, -118, 5, second, 1.4);
});

const scarf = hat('scarf', [-70, -102, 39, -32], (craft, main, second, accent) => {
  craft.piece('M -28 -62 L -56 -70 L -50 -56 L -62 -42 L -42 -46 L -26 -56 Z', { colour: accent });
  craft.piece('M -33 -54 C -36 -80 -20 -94 0 -94 C 18 -94 28 -84 30 -66 Q 0 -72 -33 -54 Z', { colour: main, light: 0.2 });
  craft.line('M -32 -62 Q 0 -80 30 -73', mix(main, second, 0.9), 3);
  craft.bead(-29, -60, 5, accent, 1.4);
});

/** A shaven head; its skin covers the hair that everybody is painted with. */
const bald = hat('bald', [-42, -94, 33, 3], (craft, _main, _second, accent) => {
  craft.piece(
    'M 25 -75 C 14 -70 6 -66 2 -56 L -4 -34 L -10 -14 L -17 -7 C -28 -14 -34 -30 -34 -50 C -34 -72 -22 -85 0 -86 C 14 -86 23 -84 25 -75 Z',
    { colour: '#F0C08E', light: 0.14, dark: 0.12 },
  );
  // The ear has to be painted again, because the skin above has just covered that spot.
  craft.piece('M -10 -48 C -4 -51 -1 -46 -2 -39 C -3 -32 -7 -29 -10 -32 C -13 -36 -14 -45 -10 -48 Z', {
    colour: '#F0C08E',
    edge: 1.4,
  });
  for (const [x, y] of [
    [2, -78.5],
    [9, -78.5],
    [16, -78.5],
  ])
    craft.bead(x, y, 1.8, accent, 0);
});

const hood = hat('hood', [-78, -112, 36, 16], (craft, main, second) => {
  craft.piece(
    'M 24 -80 C 14 -98 -8 -104 -24 -98 C -44 -94 -58 -82 -70 -58 C -58 -64 -48 -62 -42 -54 C -46 -32 -44 -12 -36 4 L 2 6 C -8 -14 -8 -44 4 -62 Q 14 -72 28 -68 Z',
    { colour: mix(main, '#2A1A1A', 0.5), light: 0.15, trim: second, band: 2.6 },
  );
  craft.curl(-22, -60, 6, second, true, 1.8);
});

const horns = hat('horns', [-62, -146, 58, 3], (craft, main, _second, accent) => {
  craft.piece('M -29 -58 L -4 -60 L -8 -30 L -14 -7 L -32 -11 C -38 -24 -41 -38 -37 -48 Z', {
    colour: main,
    trim: GOLD,
    band: 4,
  });
  craft.piece('M -16 -86 C -40 -88 -54 -108 -50 -138 C -40 -118 -26 -108 -6 -104 Z', { colour: '#EAD9B0', dark: 0.4 });
  craft.piece('M 14 -88 C 36 -90 50 -108 46 -136 C 36 -118 22 -110 6 -104 Z', { colour: '#EAD9B0', dark: 0.4 });
  craft.piece('M -35 -58 C -36 -82 -20 -100 0 -100 C 20 -100 31 -84 32 -64 Q 0 -76 -35 -58 Z', { colour: IRON });
  // Covers the dome's lower edge. A curve's middle is a quarter of both ends plus half the control
  // point: the dome's edge lies at -68.5 there, between the rim's -72.3 and -62.8.
  craft.piece('M -36 -54 L -36 -63 Q 0 -80 36 -66 L 36 -57 Q 0 -70 -36 -54 Z', GILT);
  craft.bead(14, -76, 5, accent, 1.4);
});

const veil = hat('veil', [-72, -110, 61, 18], (craft, main, second) => {
  craft.piece('M -50 -70 L -8 -72 C -12 -46 -10 -20 -6 2 Q -18 8 -28 2 Q -42 8 -54 -2 C -48 -26 -52 -48 -50 -70 Z', {
    colour: '#EFE2C8',
    pattern: 'mesh',
    lit: '#D9C49A',
    dark: 0.1,
  });
  // Comes after the cloth, whose top edge at -70 to -72 disappears under the brim. The cloth stops
  // at -6, so the face stays open.
  craft.piece('M -64 -66 Q -40 -84 -20 -84 L -12 -102 L 12 -102 L 20 -84 Q 40 -82 53 -68 Q 0 -56 -64 -66 Z', {
    colour: mix(main, INK, 0.35),
    trim: second,
    band: 2,
  });
});

const merchant = hat('merchant', [-58, -112, 42, -44], (craft, main, second, accent) => {
  craft.piece('M -36 -56 C -50 -66 -50 -92 -34 -100 C -24 -94 -24 -76 -26 -62 Z', { colour: second, trim: GOLD, band: 1.8 });
  craft.piece('M -30 -60 C -34 -84 -26 -104 -2 -104 C 22 -104 34 -88 31 -62 Q 0 -74 -30 -60 Z', { colour: main, light: 0.2 });
  // Hides the foot of the crown and of the upright piece behind it.
  craft.piece('M -32 -54 L -31 -65 Q 0 -80 32 -66 L 32 -56 Q 0 -69 -32 -54 Z', { colour: second, trim: GOLD, band: 1.6 });
  craft.bead(24, -68, 5.4, accent, 1.4);
});

const tower = hat('tower', [-58, -168, 36, -10], (craft, main, second, accent) => {
  craft.piece('M -28 -60 L -34 -146 Q -6 -160 26 -142 L 28 -62 Q 0 -74 -28 -60 Z', {
    colour: mix(main, INK, 0.45),
    trim: GOLD,
    band: 2.4,
  });
  craft.line('M -14 -142 L -13 -70 M 4 -146 L 4 -72', second, 2.4);
  // The ribbon follows the wall's back edge and overlaps it slightly, by under 3 units at the top,
  // so it must come after the wall.
  craft.piece('M -38 -132 L -50 -70 L -44 -20 L -34 -24 L -38 -70 L -30 -128 Z', { colour: accent });
  craft.bead(16, -76, 4.6, '#CFE6DA', 1.4);
});

const winged = hat('winged', [-74, -154, 39, -46], (craft, main, second, accent) => {
  craft.piece('M -18 -80 C -40 -92 -52 -116 -48 -146 C -32 -130 -14 -112 -6 -88 Z', { colour: '#F6EEDC', dark: 0.15 });
  craft.piece('M -24 -72 C -48 -78 -64 -94 -66 -120 C -46 -110 -24 -98 -14 -80 Z', { colour: accent });
  craft.line('M -14 -86 L -42 -130 M -20 -78 L -56 -106', INK, 1.1);
  // The cap goes on last, as both wings and their quills begin inside its outline.
  craft.piece('M -31 -56 C -34 -80 -18 -93 2 -93 C 20 -92 30 -82 31 -62 Q 0 -72 -31 -56 Z', {
    colour: main,
    trim: second,
    band: 2.4,
  });
});

const wild = hat('wild', [-74, -112, 35, 18], (craft, _main, _second, accent, hair) => {
  craft.piece(
    'M 26 -70 C 24 -92 6 -104 -12 -98 C -26 -104 -44 -92 -46 -76 C -58 -66 -60 -46 -54 -34 C -64 -20 -60 -4 -66 8 L -48 0 L -46 8 L -34 -4 L -24 6 C -18 -14 -14 -36 -6 -54 Q 6 -66 26 -70 Z',
    { colour: hair, light: 0.12, dark: 0.19 },
  );
  // The strands keep one fixed colour, whatever hair colour the cast brings.
  craft.line(
    'M -6 -88 C -28 -82 -38 -56 -44 -10 M 2 -80 C -18 -72 -26 -44 -32 -8 M -20 -92 C -42 -78 -48 -50 -56 -4',
    '#A8845A',
    1,
  );
  craft.piece('M -32 -62 Q -4 -84 27 -74 L 27 -66 Q -4 -74 -30 -54 Z', { colour: accent, edge: 1.4 });
});

const band = hat('band', [-72, -114, 36, -24], (craft, _main, _second, accent, hair) => {
  craft.piece(
    'M -30 -60 L -42 -72 L -31 -76 L -36 -92 L -20 -88 L -16 -104 L -4 -93 L 6 -106 L 12 -92 L 26 -96 L 25 -70 Q 0 -76 -30 -60 Z',
    { colour: hair, light: 0.1 },
  );
  craft.piece('M -30 -60 L -62 -56 L -54 -46 L -64 -34 L -40 -44 L -28 -52 Z', { colour: accent });
  // Covers the foot of the hair and the root of the loose ends, so it has to follow both.
  craft.piece('M -33 -55 L -32 -66 Q -4 -80 28 -73 L 28 -63 Q -4 -70 -33 -55 Z', { colour: accent, edge: 1.5 });
});

/**
 * Holds only what sits on the head. The hanging part is a picture of its own, so that it can swing
 * on the hair bone.
 */
const tailed = hat('tailed', [-35, -116, 34, -56], (craft, _main, second, accent, hair) => {
  craft.piece('M -27 -66 C -26 -86 -12 -94 2 -93 C 16 -92 24 -84 24 -72 Q 2 -78 -27 -66 Z', { colour: hair, light: 0.08 });
  craft.piece('M -20 -84 C -26 -100 -16 -108 -8 -106 C 2 -104 4 -94 0 -86 Z', { colour: hair, light: 0.1 });
  craft.piece('M -24 -84 L -4 -94 L 0 -86 L -20 -76 Z', GILT);
  // Spreading makes a copy, so the edge set here doesn't reach the shared GILT that other hats
  // use.
  craft.piece('M 4 -84 L 10 -102 L 16 -86 L 26 -94 L 25 -74 Q 14 -78 2 -78 Z', { ...GILT, edge: 1.4 });
  craft.bead(16, -80, 3.8, accent, 1.2);
  craft.bead(-14, -88, 3, second, 1);
});

const granny = hat('granny', [-70, -103, 34, 0], (craft, main, _second, accent) => {
  // The bun is laid down before the hair that overlaps it. Both are a fixed grey, so the cast's
  // hair colour has no effect.
  craft.piece('M -30 -74 C -52 -84 -58 -60 -46 -50 C -36 -44 -26 -52 -24 -62 Z', { colour: '#E4DCCB', dark: 0.15 });
  craft.line('M -46 -72 Q -36 -62 -44 -54', '#A08A68');
  craft.piece(
    'M 24 -66 C 24 -86 10 -95 -4 -95 C -24 -95 -36 -80 -34 -58 C -34 -40 -32 -22 -24 -10 L -14 -12 C -18 -32 -14 -54 -2 -62 Q 10 -70 24 -66 Z',
    { colour: '#E4DCCB', light: 0.1, dark: 0.15 },
  );
  craft.line('M 16 -76 C -6 -80 -20 -64 -22 -18 M 8 -84 C -16 -84 -28 -66 -28 -30', '#A08A68', 1);
  craft.piece('M -35 -62 Q -6 -86 26 -76 L 26 -66 Q -6 -76 -33 -52 Z', { colour: main, trim: GOLD, band: 1.8 });
  // The pin comes last because it lies across bun and band.
  craft.piece('M -60 -72 L -34 -62 L -35 -58 L -62 -66 Z', { colour: accent, edge: 1.2 });
});

const pan = hat('pan', [-76, -114, 49, -34], (craft, _main, _second, accent) => {
  craft.piece('M -30 -64 L -68 -52 L -66 -44 L -28 -56 Z', { colour: '#6A4A30' });
  // Painted over the handle, so the handle seems to come from behind the bowl.
  craft.piece('M -40 -58 C -38 -88 -20 -100 2 -100 C 24 -100 40 -86 41 -62 Q 0 -70 -40 -58 Z', {
    colour: '#5A524E',
    light: 0.35,
    trim: '#8A827A',
    band: 2.4,
  });
  craft.bead(2, -101, 5, accent, 1.4);
});

/** A head of wood with a peg on top. */
const peg = hat('peg', [-46, -130, 36, 5], (craft, _main, _second, accent) => {
  craft.piece(
    'M 28 -70 C 26 -92 12 -100 -4 -100 C -26 -100 -38 -78 -36 -50 C -34 -26 -26 -12 -16 -5 C -12 -20 -6 -36 0 -54 Q 12 -66 28 -70 Z',
    { colour: '#C98A4A' },
  );
  craft.line('M -28 -74 Q -14 -56 -22 -24 M -18 -84 Q -2 -66 -14 -30', '#7A4620', 1.5);
  // Its foot at -98 sits 2 units below the top of the head at -100, which leaves no gap between
  // them.
  craft.piece('M -8 -98 L -6 -122 L 4 -122 L 4 -99 Z', { colour: WOOD });
  craft.piece('M -36 -60 Q 0 -80 28 -74 L 28 -66 Q 0 -72 -34 -52 Z', { colour: accent, edge: 1.4 });
});

const leafhat = hat('leafhat', [-64, -123, 60, -46], (craft) => {
  craft.piece(
    'M -56 -58 Q -50 -74 -38 -76 Q -34 -92 -14 -92 Q 0 -104 14 -92 Q 34 -94 38 -78 Q 52 -74 52 -60 Q 36 -66 22 -58 Q 0 -68 -18 -56 Q -38 -64 -56 -58 Z',
    { colour: '#5E9A4A', light: 0.35, trim: '#2F6A34', band: 1.8 },
  );
  craft.line('M 0 -96 L -34 -68 M 0 -96 L -10 -62 M 0 -96 L 18 -64 M 0 -96 L 38 -70', '#2F6A34');
  // The stalk starts where the four veins meet, at (0, -96), and at 3.4 wide it covers that point.
  craft.line('M 0 -96 Q 2 -112 12 -114', '#2F6A34', 3.4);
});

/** Hangs from the crown of the head. */
const ponytail = hat('ponytail', [-62, -22, 13, 114], (craft, _main, _second, accent, hair) => {
  // Starts at the pivot and falls to 104, so heights are mostly positive here, unlike in the hats.
  // Its origin must sit at the crown, where bonesOf puts the hair bone for 'tailed'.
  craft.piece('M 0 -6 C -26 -14 -44 6 -42 36 C -40 62 -54 78 -50 104 C -36 96 -22 74 -22 48 C -22 26 -14 14 2 8 Z', {
    colour: hair,
    light: 0.08,
    dark: 0.19,
  });
  craft.line('M -4 0 C -24 0 -34 20 -32 44 C -32 64 -42 80 -44 94 M -2 4 C -18 8 -26 24 -26 46', '#8A6238', 1);
  // The tie wraps the root, and the bead after it marks the pivot itself.
  craft.piece('M -4 -8 L -22 -2 L -32 22 L -22 18 L -14 6 L 0 6 Z', { colour: accent, edge: 1.2 });
  craft.bead(0, 0, 5, mix(accent, LIT, 0.3));
});

export { ponytail };

/**
 * The keys are the headdress names that casts use, so renaming one breaks the lookup in headOf.
 * The ponytail is left out because it is no headdress of its own and goes along with 'tailed'.
 */
export const HATS = {
  straw,
  fur,
  scarf,
  bald,
  hood,
  horns,
  veil,
  merchant,
  tower,
  winged,
  wild,
  band,
  tailed,
  granny,
  pan,
  peg,
  leafhat,
};
