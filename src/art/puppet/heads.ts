/*
 * Paints heads, beards and a woman's long hair as separate cuts, so that hair can hang behind a
 * face and a beard lie over it. Face, hair and beard are chosen by key; the key types come from
 * the colour tables, and small helpers turn a hair key into matching dye and strand colours. Each
 * head starts from one outline, used both as the skin shape and as the clip for marks on it, then
 * adds features and hair from back to front. The faces look right, towards positive x.
 */
import { type Craft, cut, GOLD, INK, mix } from './craft';

/** Colour of a face; painted ones carry an eye patch, a flame and a curl in their second colour. */
export const FACES = {
  pale: { skin: '#F9E6C2', patch: '' },
  tan: { skin: '#F0C08E', patch: '' },
  red: { skin: '#C93A22', patch: '#FBEBC8' },
  black: { skin: '#33282A', patch: '#F3E6C8' },
  blue: { skin: '#3F78A4', patch: '#FBEBC8' },
  green: { skin: '#4C8A57', patch: '#F9E6C2' },
  gold: { skin: '#DFA63C', patch: '#B5241A' },
} as const;
/**
 * Derived from the table, so a new colour entry becomes a valid face without a second list to
 * maintain.
 */
export type Face = keyof typeof FACES;

export type Beard = 'none' | 'moustache' | 'strands' | 'full' | 'curly' | 'goatee';

export const HAIR = { black: '#21110D', white: '#E4DCCB', russet: '#A83E1C' } as const;
export type Hair = keyof typeof HAIR;

/**
 * Profile with the neck, closed at y 16. The neck runs below the pivot at y 0, which leaves some
 * overlap with whatever the head is set on. The lips, eye, ear and blush have their own
 * coordinates and must be moved by hand if this outline changes.
 */
const MAN =
  'M -15 16 L -16 -40 L -14 -76 L 20 -76 C 25 -74 26 -68 26 -60 L 25.5 -52 C 27 -46 32 -42 34 -37.5 C 35 -34.5 32 -32.5 27.5 -32 L 26.5 -29.5 C 29.5 -28.5 31 -26.5 28 -25 C 30.5 -23.5 29.5 -20.5 26.5 -20 C 26 -17.5 30 -15 29.5 -10 C 29 -5 24 -3 18 -3.5 C 13 -3.5 10.5 -2 10 2 L 11 16 Z';
const WOMAN =
  'M -11 16 L -12 -40 L -10 -76 L 14 -76 C 20 -73 21 -66 21 -58 L 20 -48 C 21 -42 25 -37 26.5 -32 C 27 -29.5 24 -28.5 21 -28.2 L 20.5 -25.8 C 23.5 -24.8 24.2 -22.5 21.8 -21.3 C 23.5 -19.8 22.5 -17.4 20 -17 C 19.8 -14.5 21.5 -12.5 20.5 -9 C 18.5 -4.5 12 -3 7.5 -1.5 C 5.5 0 6 6 8 16 Z';

function painted(craft: Craft, patch: string): void {
  // The clip is needed because the marks overrun the profile: the flame starts at y -77, above the
  // forehead line at -76, and the eye patch bulges past the face edge near x 27.
  craft.inside(MAN, () => {
    craft.piece('M 2 -56 C 10 -60 22 -58 27 -52 L 30 -42 C 24 -36 10 -34 3 -42 C 0 -46 0 -52 2 -56 Z', {
      colour: patch,
      light: 0.05,
      dark: 0.04,
      shadow: false,
      edge: 1.1,
    });
    craft.fill('M 11 -61 C 12 -68 17 -70 16 -77 C 22 -72 24 -66 19 -60 Z', patch);
    craft.curl(11, -25, 4.6, patch, true, 2);
  });
}

function manEye(craft: Craft): void {
  // Painted from the white outwards: iris, glint, thin lower lid, then the heavy upper lid, which
  // must come last to stay unbroken over the eye.
  craft.fill('M 3 -50.5 C 9 -54.5 17 -53 23.5 -43.5 C 16 -39.5 9 -42 3 -50.5 Z', '#FFFBEE');
  craft.bead(16, -46.6, 4, '#23120E', 0);
  craft.fill('M 17.2 -49 L 19.2 -48 L 18 -46.8 Z', '#FFFFFF');
  craft.line('M 3 -50.5 C 9 -42 16 -39.5 23.5 -43.5', INK, 1);
  craft.line('M -1 -54 C 3 -52.5 7 -54.5 12 -53.4 C 17 -52 21 -48 24 -43.2', INK, 2.2);
}

/** Head and neck of a man; the pivot is the neck. */
export const manHead = cut('manhead', [-38, -92, 44, 22], (craft, face: Face, hair: Hair) => {
  const { skin, patch } = FACES[face];
  craft.piece(MAN, { colour: skin, dark: 0.1, light: 0.12 });
  // A patch colour selects the painted marks; without one the face gets a blush and a jaw line
  // instead, never both.
  if (patch) painted(craft, patch);
  else {
    craft.inside(MAN, () => {
      const { brush } = craft;
      // The glow reaches 12 units around (12, -28), that is x 0 to 24 and y -40 to -16. The
      // rectangle filled below is larger on each side, so its edges fall where the gradient is
      // already clear. The outer stop repeats the same red at zero opacity, so the fade does not
      // turn grey.
      const blush = brush.createRadialGradient(12, -28, 0, 12, -28, 12);
      blush.addColorStop(0, 'rgba(226,110,60,0.32)');
      blush.addColorStop(1, 'rgba(226,110,60,0)');
      brush.fillStyle = blush;
      brush.fillRect(-4, -42, 32, 28);
    });
    craft.line('M -2 -22 C 2 -12 8 -6 17 -3.6', mix(skin, '#7A4A20', 0.45), 0.8);
  }
  craft.fill(
    'M 25.6 -29 C 29.8 -28.4 31 -26.4 28 -25 C 30.4 -23.4 29.4 -20.6 26.4 -20 C 24 -21.6 22 -24 20.6 -25.2 Z',
    '#C8281E',
  );
  manEye(craft);
  // The brow must stand out from the skin. A black face gets the light brow whatever the hair;
  // white hair gives it only on a face with a patch. So a red face has a light brow with white
  // hair but an ink one with russet hair.
  const brow = face === 'black' ? '#F3E6C8' : hair === 'white' && patch ? '#F3E6C8' : INK;
  craft.fill('M 1 -61 C 8 -66 15 -62 25.4 -54 C 24 -52.6 22 -53 20 -54 C 13 -58 7 -60 1 -61 Z', brow);
  craft.piece(
    'M 25 -76 C 18 -73 11 -73 5 -69 C 1 -64 1 -52 -1 -44 L -4 -34 L -8 -28 C -11 -22 -13 -14 -16 -7 C -26 -13 -32 -30 -32 -48 C -33 -68 -22 -82 0 -83 C 14 -84 22 -82 25 -76 Z',
    {
      colour: HAIR[hair === 'white' ? 'white' : 'black'],
      light: 0.05,
      dark: 0.2,
    },
  );
  // The ear follows the hair so that it lies on top of it, in the skin colour and without a
  // shadow.
  craft.piece('M -10 -48 C -4 -51 -1 -46 -2 -39 C -3 -32 -7 -29 -10 -32 C -13 -36 -14 -45 -10 -48 Z', {
    colour: skin,
    dark: 0.12,
    light: 0.1,
    shadow: false,
    edge: 1.4,
  });
});

/**
 * Black beards use a browner tone than the hair table, and white ones a weaker dark shade, 0.12
 * against 0.3. The moustache does not go through here and has its own black.
 */
const dyeOf = (hair: Hair) => ({
  colour: hair === 'black' ? '#3A2216' : HAIR[hair],
  light: 0.12,
  dark: hair === 'white' ? 0.12 : 0.3,
});
/**
 * Strands must contrast with the dye: lighter than it on black, darker on white and russet.
 */
const strandOf = (hair: Hair) => (hair === 'white' ? '#A08A68' : hair === 'black' ? '#B98A4E' : '#5E1C0C');

/** What hangs from the chin, behind the face. */
export const chinBeard = cut('chinbeard', [4, -20, 44, 72], (craft, beard: Beard, hair: Hair) => {
  // Only 'strands' gets the long form, down to y 60. Any other value, even 'none', paints the
  // short one ending at y 30, so the caller decides whether this cut is used at all.
  const long = beard === 'strands';
  craft.piece(
    long
      ? 'M 14 -12 L 29 -12 C 31 8 29 30 27 48 L 22 60 L 17 46 C 15 28 13 10 14 -12 Z'
      : 'M 12 -12 L 29 -12 C 33 0 30 16 21 30 C 17 16 12 6 12 -12 Z',
    dyeOf(hair),
  );
  craft.line(
    long ? 'M 18.5 0 L 20.5 48 M 22.5 0 L 22.5 52 M 26 0 L 25 44' : 'M 17 0 L 20.5 20 M 22 0 L 22.5 16 M 26 0 L 25 10',
    strandOf(hair),
    0.9,
  );
});

/** What grows on the cheeks, over the face. */
export const beardPart = cut('beard', [-22, -52, 44, 76], (craft, beard: Beard, hair: Hair) => {
  const dye = dyeOf(hair);
  const strand = strandOf(hair);
  // The three tests exclude one another, and 'none', 'moustache' and 'goatee' match none of them,
  // which leaves this cut empty.
  if (beard === 'full') {
    craft.piece(
      'M -4 -40 C 2 -32 12 -30 22 -26 C 30 -20 31 -6 31 10 C 32 36 26 58 14 62 C 2 58 -5 36 -5 10 C -6 -10 -6 -28 -4 -40 Z',
      dye,
    );
    craft.line(
      'M 0 -28 L 0 30 M 4.5 -27 L 4.5 46 M 9 -26 L 9 54 M 13.5 -25 L 13.5 58 M 18 -24 L 18 56 M 22.5 -21 L 22.5 50 M 27 -14 L 27 36',
      strand,
      1,
    );
  }
  if (beard === 'curly') {
    craft.piece(
      'M -5 -42 C 0 -32 12 -28 22 -25 C 34 -24 34 -12 30 -8 C 34 0 28 8 22 6 C 18 14 8 14 4 7 C -4 8 -8 0 -4 -6 C -11 -12 -10 -20 -6 -24 C -9 -30 -8 -38 -5 -42 Z',
      dye,
    );
    for (const [x, y] of [
      [1, -16],
      [11, -15],
      [22, -14],
      [6, -4],
      [17, -3],
    ])
      craft.curl(x, y, 4, strand, false, 1.1);
  }
  // Only the lock beside the cheek; the long chin part of this style is in the chin cut.
  if (beard === 'strands') {
    craft.piece('M -4 -36 C 1 -28 4 -18 4 -4 L 3 26 L -1 42 L -5 26 C -7 0 -7 -20 -4 -36 Z', dye);
    craft.line('M -2 -20 L -1.5 28 M 1 -18 L 0.8 26', strand, 0.9);
  }
});

export const moustache = cut('moustache', [2, -40, 42, 6], (craft, hair: Hair) => {
  craft.piece('M 31 -32 C 26 -34 19 -32 15 -24 C 12 -17 11 -11 9 -4 C 15 -9 18 -14 21 -20 C 24 -25 28 -25 32 -27 Z', {
    colour: hair === 'black' ? '#1E0F0C' : HAIR[hair],
    light: 0.05,
    dark: 0.15,
    edge: 1.3,
  });
});

/** Hair that falls down a woman's back. */
export const longHair = cut('longhair', [-56, -60, 12, 76], (craft) => {
  // The colour is fixed to black, as is the hair on the woman's head; change both together or they
  // no longer match.
  craft.piece('M -2 -52 C -20 -56 -30 -40 -30 -18 C -30 12 -28 30 -46 62 C -32 54 -18 48 -12 26 C -8 8 -4 -10 -2 -52 Z', {
    colour: HAIR.black,
    light: 0.05,
    dark: 0.2,
  });
  craft.line(
    'M -24 -36 C -27 -8 -22 26 -36 54 M -18 -40 C -21 -8 -16 22 -27 48 M -12 -40 C -14 -10 -10 14 -18 38',
    '#8A6238',
    0.8,
  );
});

/** Head of a woman, with the hair that frames her face. */
export const womanHead = cut('womanhead', [-38, -92, 36, 22], (craft, flower: string) => {
  craft.piece(WOMAN, { colour: '#FBEBCF', dark: 0.07, light: 0.08 });
  // Clipped to the face for the same reason as on the man, with a smaller glow of radius 10 around
  // (9, -28).
  craft.inside(WOMAN, () => {
    const { brush } = craft;
    const blush = brush.createRadialGradient(9, -28, 0, 9, -28, 10);
    blush.addColorStop(0, 'rgba(240,120,80,0.42)');
    blush.addColorStop(1, 'rgba(240,120,80,0)');
    brush.fillStyle = blush;
    brush.fillRect(-4, -40, 28, 24);
  });
  craft.fill(
    'M 20.6 -25.4 C 23.2 -24.6 23.8 -22.8 21.6 -21.4 C 23 -20.2 22.2 -18 19.8 -17.8 C 18.8 -19.2 17.8 -20.6 16.4 -21.6 C 18 -22.6 19.4 -24 20.6 -25.4 Z',
    '#D2342A',
  );
  craft.fill('M -1 -42.4 C 3 -49.4 14 -50.2 19.6 -43 C 17 -35 5 -33.6 -1 -42.4 Z', '#FFFCF2');
  // Iris, pupil and glint are stacked in this order; each is smaller than the one before, so a
  // swap would hide the smaller one.
  craft.bead(11.4, -42, 5.6, '#6A3420', 0);
  craft.bead(11.8, -42, 3.1, '#1C0D0A', 0);
  craft.bead(13.6, -44.4, 1.2, '#FFFFFF', 0);
  craft.line('M 0 -41.4 C 5 -35.2 15 -35.4 19.4 -42.6', INK, 0.9);
  craft.line('M -6 -46 C -3 -42.6 -0.6 -42.4 1.4 -44.8 C 6 -50.6 15 -50.2 20 -42.8', INK, 2.3);
  craft.line('M 1 -55.4 C 6 -60.6 14 -59.8 19.4 -56', INK, 1.5);
  // The painted flower between the brows.
  for (const [x, y] of [
    [17.4, -62.5],
    [15, -65],
    [19.4, -65.2],
    [17.2, -67.6],
  ])
    craft.bead(x, y, 1.5, flower, 0);
  // Unlike on the man, the ear comes before the hair, so the sweep painted next covers its back
  // edge.
  craft.piece('M -7 -41 C -2 -43 0 -38 -1 -33 C -2 -28 -6 -27 -7 -30 Z', {
    colour: '#FBEBCF',
    dark: 0.1,
    light: 0.05,
    shadow: false,
    edge: 1,
  });
  const sweep =
    'M 19 -70 C 10 -70 1 -62 -2 -48 C -5 -36 -5 -24 -6 -14 L -17 -13 C -26 -18 -30 -36 -29 -52 C -28 -72 -14 -82 2 -82 C 14 -82 20 -78 19 -70 Z';
  craft.piece(sweep, { colour: HAIR.black, light: 0.05, dark: 0.15 });
  craft.line(
    'M 14 -74 C 0 -74 -9 -62 -10 -16 M 12 -78 C -6 -78 -15 -64 -15 -18 M 4 -80 C -12 -78 -21 -64 -20 -24 M 16 -71.5 C 4 -70 -5 -60 -7 -30',
    '#9A7040',
    0.8,
  );
  craft.line('M -4 -38 C 1 -30 -3 -22 1 -11', HAIR.black, 1.5);
  // The earring follows the hair and the loose lock, or they would cover it where it hangs at the
  // hair's edge.
  craft.bead(-3.5, -26.5, 1.7, GOLD, 0.8);
  craft.bead(-3.5, -22, 2.2, '#D8402A', 0.8);
});
