/*
 * Declares the leather parts of a puppet with fixed proportions, from torso and belt to limbs,
 * hands, robe and sleeves. Each declaration gives cut a name, a box and a paint function, and gets
 * back a function that turns a View and a few colours or flags into a SkinPart. The drawing itself
 * waits until the picture's paint is called, and uses coordinates around the pivot at (0, 0), y
 * downward. Within a part, the order of calls is the order of the layers. The arguments go into
 * the picture's key, so whatever changes the look must come in as an argument.
 */
import { cut, GOLD, INK, LIT, mix } from './craft';
import type { Pattern } from './patterns';

const BOOT = '#2B1714';
const SOLE = '#F1E7D2';

/**
 * The box reaches at least 8 units beyond the path, which leaves room for the shadow and the cut
 * edge. It also sets the texture's size: 76 by 110 units make 76 by 110 pixels at full size and 57
 * by 83 at battle size.
 */
export const torso = cut('torso', [-36, -98, 40, 12], (craft, main: string, pattern: Pattern) => {
  craft.piece(
    'M -24 -60 C -27 -76 -18 -87 -4 -88 L 13 -88 C 25 -86 32 -76 30 -60 C 29 -40 24 -26 25 4 L -21 4 C -20 -26 -23 -40 -24 -60 Z',
    {
      colour: main,
      pattern,
      dark: 0.25,
    },
  );
});

/** Cloud collar, and the round mirror over the heart that shows when the arm is raised. */
export const collar = cut('collar', [-26, -102, 34, -28], (craft, second: string) => {
  // The mirror comes before the collar, so that the collar's shadow falls on it and not the other
  // way round.
  craft.bead(14, -48, 9.5, GOLD, craft.edge);
  craft.bead(14, -48, 6, '#F3E6C8', 1.2);
  craft.piece(
    'M -15 -90 Q -2 -97 10 -92 Q 17 -94 22 -87 Q 29 -80 24 -73 Q 19 -68 21 -61 Q 13 -57 8 -64 Q 2 -56 -4 -64 Q -12 -61 -13 -70 Q -21 -74 -19 -82 Q -18 -88 -15 -90 Z',
    { colour: second, trim: GOLD, band: 2.4, dark: 0.15 },
  );
  craft.curl(8, -77, 4, LIT);
});

/** Crossed silk collar of those who wear no armour. */
export const lapel = cut('lapel', [-22, -100, 34, 0], (craft, main: string, trim: string) => {
  // The cream inner collar lies underneath; the coloured one crosses over it and hides part of its
  // edge.
  craft.piece('M -8 -90 L 14 -92 L 22 -82 L 6 -48 L -10 -30 L -10 -44 L 6 -66 Z', { colour: '#F3E6C8', dark: 0.08, edge: 1.3 });
  craft.piece('M -12 -91 L -3 -92 L 10 -70 L 18 -88 L 25 -84 L 12 -56 L -8 -18 L -16 -24 L 2 -58 Z', {
    colour: trim,
    edge: 1.4,
    dark: 0.15,
  });
  craft.line('M -7 -88 L 6 -66 M 20 -82 L 8 -58 L -10 -24', mix(main, LIT, 0.6), 0.9);
});

/**
 * With plain set, the inlay takes the costume's second colour; otherwise it is a fixed dark red.
 */
export const belt = cut('belt', [-34, -20, 36, 52], (craft, second: string, plain: boolean) => {
  craft.piece('M -26 -8 L 27 -9 L 29 8 L -28 8 Z', { colour: GOLD, dark: 0.2 });
  craft.piece('M -23 -4.5 L 25 -5 L 26 4.5 L -24 4.5 Z', { colour: plain ? second : '#8A1E14', shadow: false, edge: 1.1 });
  craft.piece('M 3 -8 C 5 -14 18 -15 23 -8 C 27 -1 24 9 14 11 C 4 11 0 2 3 -8 Z', { colour: GOLD, light: 0.5 });
  craft.flower(13.5, -1.5, 7, '#B5261A', '#FFE08A');
  // A knot of 0 leaves out the tassel's own bead, because the larger bead on the next line covers
  // the top of the threads.
  craft.tassel(-14, 17, 24, 7.5, second, 0);
  craft.bead(-14, 14, 4.3, '#CFE6DA', 1.3);
  craft.bead(-14, 7, 2.1, GOLD, 1);
});

export const backSkirt = cut('backskirt', [-50, -8, 50, 76], (craft, deep: string, pattern: Pattern, trim: string) => {
  craft.piece('M -21 -2 L 21 -2 L 42 57 Q 34 66 26 60 Q 13 71 0 62 Q -14 71 -26 60 Q -35 66 -42 57 Z', {
    colour: deep,
    pattern,
    trim,
    band: 3.4,
  });
});

export const panel = cut('panel', [-28, -6, 26, 84], (craft, main: string, pattern: Pattern, tassels: string) => {
  // The tassels go under the panel, so that they seem to hang from behind its hem. That also
  // covers part of their knots, which is why the loop after the panel sets beads on the same five
  // points. The two lists must stay equal. Passers-by of size tiny get neither.
  if (tassels && craft.size !== 'tiny')
    for (const [x, y] of [
      [-15, 53],
      [-8, 59],
      [0, 61],
      [8, 59],
      [14, 52],
    ])
      craft.tassel(x, y, 11, 5, tassels, 2.1);
  craft.piece('M -17 2 L 14 2 C 18 20 20 38 14 52 C 7 64 -9 64 -15 52 C -21 38 -21 20 -17 2 Z', {
    colour: main,
    pattern,
    trim: GOLD,
    band: 4,
  });
  if (tassels && craft.size !== 'tiny')
    for (const [x, y] of [
      [-15, 53],
      [-8, 59],
      [0, 61],
      [8, 59],
      [14, 52],
    ])
      craft.bead(x, y, 2.1, GOLD, 1);
});

export const thigh = cut('thigh', [-20, -14, 20, 66], (craft, deep: string) => {
  // The thigh goes 72 percent of the way to a dark brown, so it recedes behind the skirts whatever
  // their colour.
  craft.piece('M -13 -8 L 13 -8 L 11 50 Q 0 60 -11 50 Z', { colour: mix(deep, '#1E0E0C', 0.72), light: 0.08, dark: 0.2 });
});

/** Shin, boot and white sole. */
export const boot = cut('boot', [-20, -14, 40, 70], (craft, accent: string) => {
  const shaft = 'M -11 -5 Q 0 -12 12 -5 L 10 26 C 10 36 15 39 22 40 C 29 41 31 46 30 54 L -12 54 C -11 34 -12 14 -11 -5 Z';
  craft.piece('M -12 53 L 30 53 L 29 62 L -12 62 Z', { colour: SOLE, light: 0.05, dark: 0.1 });
  craft.line('M -10 57.5 L 28 57.5', '#B9A58A', 0.8);
  // The edge is left out here, since the strokes inside the shaft would paint over its inner half.
  // It follows after them.
  craft.piece(shaft, { colour: BOOT, light: 0.1, dark: 0.3, edge: 0 });
  craft.inside(shaft, () => {
    craft.line(shaft, accent, 7.6);
    craft.line(shaft, INK, 4.4);
  });
  craft.line(shaft, INK, craft.edge);
  craft.curl(0, 12, 4.4, GOLD, false, 1.5);
});

/** Upper arm in armour: short silk sleeve with a white welt and the elbow's rivet. */
export const upperArm = cut('upperarm', [-20, -20, 20, 56], (craft, main: string, welt: string) => {
  craft.piece('M -11 0 C -11 -13 11 -13 11 0 L 11 37 C 9 51 -9 51 -11 37 Z', { colour: main, trim: welt, band: 2, dark: 0.2 });
  craft.flower(0, 22, 6.4, LIT, GOLD);
  // The rivet sits at 39, the length that builds.ts gives the common upper arm.
  craft.bead(0, 39, 2.5, GOLD, 1.2);
});

export const foreArm = cut('forearm', [-20, -12, 20, 46], (craft, deep: string) => {
  craft.piece('M -8 -4 Q 0 -8 8 -4 L 8.5 20 L 12.5 36 L -12.5 36 L -8.5 20 Z', {
    colour: deep,
    trim: GOLD,
    band: 2.6,
    light: 0.15,
  });
  craft.line('M -5 12 L 5 12 M -5.5 18 L 5.5 18', GOLD, 2);
});

export const fist = cut('fist', [-16, -8, 16, 24], (craft, skin: string) => {
  craft.piece('M -6 -2 C -10 4 -10 14 -3 16 C 5 18 10 13 9 5 L 7 -2 Z', { colour: skin, dark: 0.08, light: 0.1, edge: 1.6 });
  craft.line('M -3 15 L -2 9 M 1 16 L 2 9.5 M 5 14.5 L 5.5 9', INK, 0.9);
});

export const palm = cut('palm', [-16, -8, 20, 32], (craft, skin: string) => {
  craft.piece(
    'M -6 -2 C -8 4 -7 8 -5 11 L -4 22 C -3 25 -1 24 -1 21 L 0 14 L 2 23 C 3 26 5 25 5 22 L 4 13 L 8 19 C 10 21 12 19 10 16 L 7 8 L 6 -2 Z',
    { colour: skin, dark: 0.08, light: 0.1, edge: 1.5 },
  );
});

export const pauldron = cut('pauldron', [-28, -28, 26, 30], (craft, rim: string, mark: string) => {
  craft.piece('M -17 -8 C -13 -20 6 -22 13 -10 C 19 2 13 18 4 22 C -2 20 -3 14 -9 12 C -17 10 -20 1 -17 -8 Z', {
    colour: GOLD,
    trim: rim,
    band: 3.8,
    light: 0.45,
  });
  craft.curl(0, -1, 5.6, mark, false, 2);
});

/** Sages' long robe; replaces skirts and legs down to the toes. */
export const robe = cut('robe', [-50, -10, 50, 104], (craft, main: string, deep: string, pattern: Pattern, trim: string) => {
  const shape = 'M -20 -2 L 20 -2 C 26 30 32 62 39 88 Q 20 94 0 91 Q -22 95 -42 88 C -33 60 -26 30 -20 -2 Z';
  craft.piece(shape, { colour: main, pattern, trim, band: 4.2, dark: 0.5 });
  craft.line('M -8 12 L -16 84 M 4 40 L 4 86 M 24 30 L 29 82', deep, 1.1);
  craft.piece('M 3 0 L 15 0 L 20 72 L 13 80 L 5 74 Z', { colour: trim, trim: GOLD, band: 1.8, dark: 0.25, edge: 1.4 });
  craft.curl(12, 46, 4, LIT, false, 1.4);
});

/** Low shoe under a robe; hangs from the knee like a boot. */
export const shoe = cut('shoe', [-20, 30, 40, 70], (craft, accent: string) => {
  // Moves the drawing down from the knee while the pivot stays there. The sole then ends at 48 +
  // 14 = 62, level with the boot's, so the two can be exchanged without the figure sinking or
  // floating. No restore is needed here, as cut wraps the painting in its own save and restore.
  craft.brush.translate(0, 48);
  craft.piece('M -12 -8 L 12 -10 C 20 -4 28 -4 30 4 L 30 8 L -12 8 Z', { colour: BOOT, light: 0.1, trim: accent, band: 1.2 });
  craft.piece('M -12 6 L 31 6 L 30 14 L -12 14 Z', { colour: SOLE, light: 0.05, dark: 0.1 });
});

export const silkArm = cut('silkarm', [-20, -20, 20, 56], (craft, main: string, pattern: Pattern) => {
  craft.piece('M -10 0 C -11 -13 11 -13 11 0 L 10 38 C 9 50 -9 50 -10 38 Z', { colour: main, pattern, dark: 0.2 });
  craft.bead(0, 39, 2.5, GOLD, 1.2);
});

/** Forearm under a wide sleeve: only a little shows at the wrist. */
export const bareArm = cut('barearm', [-14, -10, 14, 44], (craft, skin: string) => {
  craft.piece('M -6 -4 L 6 -4 L 5.5 38 L -5.5 38 Z', { colour: skin, dark: 0.08, light: 0.1, edge: 1.5 });
});

/**
 * The shapes share the elbow as their origin but reach different ways: low down to 52, level
 * forward to 41, raised up to -36. One box has to hold the three of them with room for the shadow,
 * so a larger shape needs a larger box.
 */
const SLEEVES = {
  low: 'M -9 -8 Q 2 -14 10 -6 L 24 26 Q 24 44 10 50 Q -4 52 -14 44 Q -13 18 -9 -8 Z',
  level: 'M -9 -4 Q -6 -12 6 -11 L 34 -15 Q 41 -13 41 -6 L 40 26 Q 36 40 24 43 Q 10 42 4 33 Q -6 16 -9 -4 Z',
  raised: 'M 7 -34 Q 12 -36 13 -28 Q 22 -8 18 14 Q 13 34 2 41 Q -9 38 -10 24 Q -6 12 -8 0 Q -6 -18 7 -34 Z',
};

/** Wide sleeve, hanging straight down from the elbow whatever the arm does. */
export const sleeve = cut(
  'sleeve',
  [-24, -46, 52, 62],
  (craft, shape: keyof typeof SLEEVES, main: string, pattern: Pattern, trim: string) => {
    craft.piece(SLEEVES[shape], { colour: main, pattern, trim, band: 3.4, dark: 0.28 });
  },
);
