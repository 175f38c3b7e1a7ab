/*
 * Paints what the other hand holds, in units around the palm at (0, 0), with y downward. `thing`
 * settles the colour arguments for `cut`: a painter is offered a main, a second and an accent
 * colour and takes what it needs, so the door, the board and the goose keep colours of their own.
 * Pieces are laid on in the order of the code, and later ones cover earlier ones.
 */
import { type Box, type Craft, cut, GOLD, INK, LIT } from './craft';
import { cord, disc } from './fittings';

/** What the other hand holds; the pivot is its palm. */
const thing = (name: string, box: Box, paint: (craft: Craft, main: string, second: string, accent: string) => void) =>
  cut<[string, string, string]>(name, box, paint);

/**
 * The outline spans -28 to 28 and the box -36 to 36, which leaves 8 units for edge and trim. Boxes
 * are written by hand, so a wider shape needs a wider box.
 */
const tower = thing('tower', [-36, -96, 36, 94], (craft, main, second) => {
  craft.piece('M -28 -66 Q 0 -88 28 -66 L 28 62 Q 0 84 -28 62 Z', { colour: second, trim: GOLD, band: 4.4 });
  craft.piece(disc(0, -4, 19, 26), { colour: main, trim: GOLD, band: 2.2 });
  craft.bead(0, -4, 8, GOLD, 1.5);
  craft.curl(0, -46, 6);
  craft.curl(0, 44, 6, LIT, true);
});

const door = thing('door', [-42, -94, 42, 96], (craft) => {
  craft.piece('M -34 -86 L 34 -86 L 34 86 L -34 86 Z', {
    colour: '#983F2B',
    light: 0.25,
    trim: '#5A2416',
    band: 5,
  });
  // Rows stand 28 apart but leave 60 across the middle, room for the ring around (18, 2).
  for (const [x, y] of [
    [-18, -58],
    [0, -58],
    [18, -58],
    [-18, -30],
    [0, -30],
    [18, -30],
    [-18, 30],
    [0, 30],
    [18, 30],
    [-18, 58],
    [0, 58],
    [18, 58],
  ])
    craft.bead(x, y, 4.6, GOLD, 1.2);
  cord(craft, disc(18, 2, 8), 2.6, GOLD);
});

const lid = thing('lid', [-48, -48, 48, 50], (craft, main) => {
  craft.piece(disc(0, 0, 40), { colour: '#5A524E', light: 0.4, trim: '#8A827A', band: 3 });
  craft.line(disc(0, 0, 24), '#8A827A', 2);
  craft.piece('M -10 -6 L 10 -6 L 10 6 L -10 6 Z', { colour: main });
});

const fish = thing('fish', [-44, -82, 44, 84], (craft, main, second) => {
  // The tail comes first, so that its root at y 40 lies under the body, which reaches down to 52.
  craft.piece('M 0 40 L -30 74 Q 0 62 30 74 Z', { colour: second });
  craft.piece('M 0 -74 C 36 -46 36 14 0 52 C -36 14 -36 -46 0 -74 Z', { colour: main, trim: GOLD, band: 2.4 });
  craft.bead(12, -48, 6, '#FFF8E8', 1.4);
  craft.bead(13, -48, 2.8, INK, 0);
  craft.line('M -24 -28 Q 0 -14 24 -28', INK, 2);
});

const board = thing('board', [-46, -46, 46, 48], (craft) => {
  craft.piece('M -38 -38 L 38 -38 L 38 38 L -38 38 Z', { colour: '#E0B46A', light: 0.2, trim: '#7A4A20', band: 3 });
  // Lines run every 12 units, so stones belong on multiples of 12. With a radius of 5.4,
  // neighbours stay 1.2 apart.
  craft.line(
    'M -24 -30 L -24 30 M -30 -24 L 30 -24 M -12 -30 L -12 30 M -30 -12 L 30 -12 M 0 -30 L 0 30 M -30 0 L 30 0 M 12 -30 L 12 30 M -30 12 L 30 12 M 24 -30 L 24 30 M -30 24 L 30 24',
    '#7A4A20',
    1.1,
  );
  craft.bead(-12, -12, 5.4, INK, 1);
  craft.bead(0, 0, 5.4, '#FFF8E8', 1);
  craft.bead(12, 0, 5.4, INK, 1);
  craft.bead(0, 12, 5.4, '#FFF8E8', 1);
  craft.bead(12, -24, 5.4, INK, 1);
});

const bowl = thing('bowl', [-28, -16, 28, 24], (craft, main) => {
  craft.piece('M -20 -8 L 20 -8 C 18 8 10 14 0 14 C -10 14 -18 8 -20 -8 Z', { colour: main, light: 0.51, trim: GOLD, band: 2 });
});

const goose = thing('goose', [-56, -90, 62, 44], (craft) => {
  craft.piece('M 12 8 C 18 -20 8 -44 16 -66 C 20 -82 38 -82 40 -68 C 41 -60 34 -56 30 -56 C 26 -36 36 -12 30 12 Z', {
    colour: '#FBF4E2',
    light: 0.05,
    dark: 0.14,
  });
  craft.piece('M 37 -74 L 54 -66 L 38 -61 Z', { colour: '#EE8A2A' });
  craft.bead(31, -71, 2.4, INK, 0);
  // Comes after the neck to cover its foot.
  craft.piece('M 30 2 C 24 30 -14 34 -34 16 L -48 10 C -34 4 -28 -14 -8 -14 C 8 -16 24 -10 30 2 Z', {
    colour: '#FBF4E2',
    light: 0.05,
    dark: 0.2,
  });
  craft.line('M -26 12 C -12 18 6 14 14 2 M -18 4 C -8 8 2 6 8 -2', '#B59A74', 1.4);
});

export const PROPS = { tower, door, lid, fish, board, bowl, goose };
