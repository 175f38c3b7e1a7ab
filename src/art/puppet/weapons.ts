/*
 * Paints what a hand can wield, each weapon as a part made by cut from a name, a box of left, top,
 * right and bottom, and a painter. The painter gets the craft to draw with and, in all but the
 * axe, the wearer's accent colour for tufts, tassels or trims. Coordinates run downwards, so
 * blades point to negative y and the grip lies around the origin. Later strokes cover earlier
 * ones, and many joints are hidden that way, so the order of calls matters. WEAPONS gathers the
 * parts by the names that other modules use; the drawn bow is exported beside it.
 */
import { type Craft, cut, GOLD, INK, LIT, mix } from './craft';
import { cord, disc, GILT, IRON, LACQUER, pole, STEEL, tuft, WOOD } from './fittings';

/**
 * The blade ends at -124 and the pole begins at -118; the tuft at -122 goes on last, over that
 * joint. The box must hold every stroke, here from the tip at -164 to the pole's end at 94, with
 * room to spare.
 */
const spear = cut('spear', [-22, -172, 22, 104], (craft, accent: string) => {
  pole(craft, -118, 94);
  craft.piece('M 0 -164 C 6 -150 9 -138 4 -124 L -4 -124 C -9 -138 -6 -150 0 -164 Z', STEEL);
  craft.line('M 0 -156 L 0 -126', '#7A8688', 1);
  tuft(craft, -122, accent);
});

/**
 * The side blade goes on before the point, so the point's outline stays whole where the two meet.
 */
const halberd = cut('halberd', [-22, -176, 40, 104], (craft, accent: string) => {
  pole(craft, -118, 94);
  craft.piece(
    'M 3 -136 L 12 -137 C 10 -144 12 -152 16 -158 C 32 -146 32 -124 18 -112 C 13 -118 11 -124 12 -129 L 3 -129 Z',
    STEEL,
  );
  craft.piece('M 0 -168 C 6 -154 9 -140 4 -124 L -4 -124 C -9 -140 -6 -154 0 -168 Z', STEEL);
  craft.line('M 0 -160 L 0 -126', '#7A8688', 1);
  tuft(craft, -122, accent);
});

const glaive = cut('glaive', [-22, -178, 36, 104], (craft, accent: string) => {
  pole(craft, -112, 94);
  craft.piece('M -5 -114 C -8 -134 -6 -156 8 -170 C 9 -160 16 -152 22 -144 C 24 -130 16 -118 5 -114 Z', STEEL);
  craft.line('M 0 -120 C -2 -138 2 -152 9 -162', '#7A8688', 1);
  craft.bead(4, -126, 2.6, GOLD, 1);
  tuft(craft, -114, accent);
});

const axe = cut('axe', [-24, -84, 38, 62], (craft) => {
  pole(craft, -74, 52, 5);
  craft.piece('M 2 -64 L 12 -68 C 14 -76 20 -80 26 -80 C 36 -64 36 -46 26 -30 C 18 -32 13 -38 12 -44 L 2 -48 Z', STEEL);
  craft.line('M 24 -74 C 31 -62 31 -48 24 -36', '#7A8688', 1);
  craft.piece('M -2 -62 L -14 -66 L -12 -48 L -2 -50 Z', { colour: GOLD, light: 0.4 });
});

/**
 * Both swords share grip, guard and pommel; `wide` changes the blade and the line along it. The
 * grip begins at 2 and the blade ends at -4, so the guard is painted after them to close the gap.
 */
function sword(craft: Craft, wide: boolean): void {
  craft.piece('M -2.6 2 L 2.6 2 L 2.6 16 L -2.6 16 Z', { colour: LACQUER, edge: 1.5 });
  craft.piece(
    wide ? 'M -5 -4 C -9 -40 -3 -72 9 -96 C 11 -66 10 -32 5 -4 Z' : 'M -4 -4 L -4.5 -84 L 0 -98 L 4.5 -84 L 4 -4 Z',
    STEEL,
  );
  craft.line(wide ? 'M 0 -10 C -2 -40 2 -62 7 -82' : 'M 0 -90 L 0 -8', '#7A8688', 1);
  craft.piece('M -11 -6 Q 0 -1 11 -8 L 11 -2 Q 0 5 -11 1 Z', { colour: GOLD, light: 0.4 });
  craft.bead(0, 17, 3.4, GOLD, 1.3);
}

const straight = cut('sword', [-18, -106, 20, 48], (craft, accent: string) => {
  sword(craft, false);
  craft.tassel(0, 20, 20, 6, accent, 2);
});

const sabre = cut('sabre', [-18, -106, 20, 48], (craft, accent: string) => {
  sword(craft, true);
  craft.tassel(0, 20, 20, 6, accent, 2);
});

/** A flower-headed mace; far hands carry its twin. */
const mace = cut('mace', [-28, -78, 28, 46], (craft, accent: string) => {
  pole(craft, -40, 36, 5);
  // Sixteen points around (0, -50), 22.5 degrees apart, lie in turn 22.5 and 18 units out, which
  // makes eight lobes. The first is "22.5 -50.0", the second "16.6 -43.1".
  const rim = Array.from({ length: 16 }, (_, i) => {
    const angle = (i * Math.PI) / 8;
    const r = i % 2 ? 18 : 22.5;
    return `${(Math.cos(angle) * r).toFixed(1)} ${(-50 + Math.sin(angle) * r).toFixed(1)}`;
  });
  craft.piece(`M ${rim.join(' L ')} Z`, { colour: GOLD, trim: mix(accent, '#6A140E', 0.4), band: 2.6, light: 0.4 });
  craft.flower(0, -50, 11, mix(accent, '#B5241A', 0.5), '#FFE08A', 0.9);
});

/**
 * The ends of this curve, (-14, -92) and (-22, 84), are written out again in the bow's string and
 * in the beads on its tips. Change them together, or the string comes loose.
 */
const STAVE = 'M -14 -92 C 2 -84 11 -58 11 -30 C 10 -14 4 -8 3 0 C 4 8 10 16 8 32 C 6 58 -8 74 -22 84';

/**
 * Paints one bow in two states. The drawn one differs in the string's path and in the arrow, which
 * is added at the end; stave, bands and grip are the same.
 */
function bow(craft: Craft, accent: string, drawn: boolean): void {
  // The string goes first so that the stave and the end beads cover its ends. Drawn, it bends
  // through (-66, -2), where the arrow's tail lies.
  craft.line(drawn ? 'M -14 -92 L -66 -2 L -22 84' : 'M -14 -92 L -22 84', '#7A5A3A', 1);
  craft.ribbon(STAVE, 6.4, LACQUER);
  // Line cap and dashes belong to the brush's state; without save and restore the strokes that
  // follow would be dashed as well.
  craft.brush.save();
  // Square or round ends would add half the width of 6.2 to both ends of each dash, and the bands
  // of 4 units would grow to more than 10.
  craft.brush.lineCap = 'butt';
  craft.brush.setLineDash([4, 19]);
  craft.line(STAVE, '#FFE08A', 6.2);
  craft.brush.restore();
  craft.piece('M -1 -10 L 8 -10 L 8 10 L -1 10 Z', { colour: accent, edge: 1.4 });
  craft.bead(-14, -92, 4, GOLD, 1.4);
  craft.bead(-22, 84, 4, GOLD, 1.4);
  if (!drawn) return;
  // A wide dark line under a narrow light one gives the shaft an outline: 3.4 against 1.5 leaves
  // nearly one unit on each side.
  craft.line('M -66 -2 L 26 -2', INK, 3.4);
  craft.line('M -64 -2 L 24 -2', '#E8C98A', 1.5);
  craft.piece('M 22 -7 L 36 -2 L 22 3 Z', { ...STEEL, edge: 1.2 });
  craft.piece('M -66 -2 L -58 -8 L -46 -8 L -52 -2 L -46 4 L -58 4 Z', { colour: accent, edge: 1.2 });
}

const bowPart = cut('bow', [-36, -102, 24, 96], (craft, accent: string) => bow(craft, accent, false));
/**
 * Has a box of its own, wider on both sides, for the string pulled back to -66 and the arrowhead
 * at 36. It is not in WEAPONS, so no row of a general can name it.
 */
export const bowDrawn = cut('bowdrawn', [-76, -102, 44, 96], (craft, accent: string) => bow(craft, accent, true));

const fan = cut('fan', [-56, -80, 62, 30], (craft, accent: string) => {
  craft.piece('M -2.5 0 L 2.5 0 L 2 22 L -2 22 Z', { colour: GOLD, edge: 1.3 });
  // From the outer leaves to the middle one, which therefore lies on top, with both sides
  // overlapping evenly.
  const order = [-3, 3, -2, 2, -1, 1, 0];
  for (const i of order) {
    // Each leaf turns from the upright position; without restore the angles would add up.
    craft.brush.save();
    // Leaves stand 21 degrees apart and the whole fan leans by 4, so they run from -59 degrees for
    // -3 to 67 for 3.
    craft.brush.rotate(((i * 21 + 4) * Math.PI) / 180);
    craft.piece('M 0 0 C -7 -20 -9 -44 -7 -54 Q -4 -66 0 -68 Q 4 -66 7 -54 C 9 -44 7 -20 0 0 Z', {
      colour: '#F6EEDC',
      light: 0.05,
      dark: 0.14,
      edge: 1.4,
    });
    craft.piece('M -7.4 -51 Q -5 -65 0 -68 Q 5 -65 7.4 -51 Q 0 -45 -7.4 -51 Z', { colour: accent, shadow: false, edge: 1 });
    craft.line('M 0 -8 L 0 -50', '#B59A74', 0.8);
    craft.brush.restore();
  }
  // The boss goes on after the leaves to hide the point where they all meet.
  craft.bead(0, -2, 8, mix(accent, '#B5241A', 0.4), 1.5);
  craft.bead(0, -2, 3, GOLD, 0.8);
});

const staff = cut('staff', [-26, -128, 26, 122], (craft, accent: string) => {
  pole(craft, -92, 112, 4.4, WOOD);
  // The crook is an open curve, so its outline is the same path in a wider dark stroke, 1.6 units
  // more on each side.
  craft.line('M 0 -92 C -20 -96 -18 -122 2 -122 C 18 -122 18 -102 6 -102', INK, 7.4);
  craft.line('M 0 -92 C -20 -96 -18 -122 2 -122 C 18 -122 18 -102 6 -102', GOLD, 4.2);
  craft.bead(3, -110, 4.4, '#8FD0C0', 1.3);
  for (const [x, y] of [
    [-14, -98],
    [-9, -91],
  ])
    craft.bead(x, y, 3, mix(accent, LIT, 0.2), 1.1);
});

const trident = cut('trident', [-36, -176, 36, 108], (craft, accent: string) => {
  pole(craft, -118, 94, 4.6, LACQUER);
  craft.piece(
    'M -4 -118 L -4 -130 C -22 -130 -28 -140 -28 -158 L -22 -146 C -20 -138 -12 -138 -4 -138 L -4 -150 L 0 -168 L 4 -150 L 4 -138 C 12 -138 20 -138 22 -146 L 28 -158 C 28 -140 22 -130 4 -130 L 4 -118 Z',
    STEEL,
  );
  tuft(craft, -118, accent);
});

/** A scythe's blade set upright. */
const reaper = cut('reaper', [-18, -148, 86, 110], (craft, accent: string) => {
  pole(craft, -112, 96, 4.6, '#3A2420');
  craft.piece('M -6 -124 C 24 -140 62 -128 78 -88 C 54 -108 26 -112 4 -104 L -6 -106 Z', STEEL);
  craft.line('M 2 -114 C 28 -124 54 -114 70 -96', '#7A8688');
  tuft(craft, -102, accent);
});

/** Hammer with an iron head as large as two others. */
const maul = cut('maul', [-46, -130, 46, 73], (craft, accent: string) => {
  // The pole ends at -96, inside the head, which reaches from -122 to -72 and is painted over it.
  pole(craft, -96, 58, 6, WOOD);
  craft.piece('M -34 -122 L 34 -122 L 38 -112 L 38 -82 L 34 -72 L -34 -72 L -38 -82 L -38 -112 Z', {
    colour: IRON,
    light: 0.35,
    trim: GOLD,
    band: 3.4,
  });
  craft.flower(0, -97, 12, accent, '#FFE08A', 1);
});

const dagger = cut('dagger', [-18, -66, 18, 32], (craft, accent: string) => {
  craft.piece('M -3 0 L 3 0 L 3 16 L -3 16 Z', { colour: '#5A3222', edge: 1.4 });
  craft.piece('M -5 -4 C -8 -24 -2 -44 10 -58 C 10 -38 9 -20 5 -4 Z', STEEL);
  craft.piece('M -10 -6 L 10 -6 L 8 1 L -8 1 Z', GILT);
  craft.bead(0, 18, 3.6, accent, 1.2);
});

const whip = cut('whip', [-15, -117, 99, 40], (craft, accent: string) => {
  // The lash starts at -6, within the grip that begins at -8, so the grip painted next hides its
  // end.
  cord(craft, 'M 0 -6 C -4 -60 10 -106 46 -104 C 84 -100 88 -52 62 -44 C 44 -40 40 -58 54 -62', 3.6, '#9A6234');
  craft.piece('M -4 -8 L 4 -8 L 4 30 L -4 30 Z', { colour: accent, trim: GOLD, band: 1.2 });
});

/** A crossbow that looses three bolts at once. */
const repeater = cut('repeater', [-42, -64, 58, 40], (craft, accent: string) => {
  craft.piece('M -8 -10 L 6 -10 L 4 30 L -6 30 Z', { colour: WOOD });
  craft.piece('M -34 -28 L 38 -28 L 38 -14 L -34 -12 Z', { colour: '#7A2A16', trim: GOLD, band: 2 });
  craft.piece('M -20 -56 L 20 -56 L 20 -28 L -20 -28 Z', { colour: accent, trim: GOLD, band: 2.6 });
  // One bolt three times, each 8 units lower. They start at 18, just inside the box that ends at
  // 20, and need to be painted after it.
  for (const shape of [
    'M 18 -52 L 42 -52 L 50 -49 L 42 -46 L 18 -46 Z',
    'M 18 -44 L 42 -44 L 50 -41 L 42 -38 L 18 -38 Z',
    'M 18 -36 L 42 -36 L 50 -33 L 42 -30 L 18 -30 Z',
  ])
    craft.piece(shape, STEEL);
  cord(craft, disc(-24, -34, 8), 3, GOLD);
});

/** The judge's. */
const gavel = cut('gavel', [-44, -112, 44, 70], (craft, accent: string) => {
  pole(craft, -80, 56, 5.4, WOOD);
  craft.piece('M -30 -104 Q -22 -92 -30 -66 L -36 -66 L -36 -104 Z', GILT);
  craft.piece('M 30 -104 Q 22 -92 30 -66 L 36 -66 L 36 -104 Z', GILT);
  craft.piece('M -30 -100 Q 0 -92 30 -100 L 30 -70 Q 0 -78 -30 -70 Z', { colour: '#7A2A16' });
  craft.flower(0, -85, 8, accent, '#FFE08A', 0.8);
});

const hook = cut('hook', [-30, -152, 42, 72], (craft, accent: string) => {
  pole(craft, -92, 58, 5, WOOD);
  cord(craft, 'M 0 -90 L 0 -116 C 0 -140 30 -140 30 -118 C 30 -106 20 -102 14 -108', 6.4, '#C9D2D2');
  cord(craft, 'M -2 -70 C -18 -60 -20 -30 -12 -10 C -8 6 -18 20 -14 36', 2.8, accent);
});

const flail = cut('flail', [-12, -141, 74, 104], (craft, accent: string) => {
  pole(craft, -118, 90, 5, WOOD);
  // The link runs from the pole's top to (26, -112), where the swinging piece painted next covers
  // its end.
  craft.line('M 0 -118 C 10 -132 24 -124 26 -112', INK, 4);
  craft.piece('M 20 -112 L 32 -114 L 66 -44 L 54 -38 Z', { colour: '#B87A3C', trim: accent, band: 2 });
});

const cleaver = cut('cleaver', [-14, -84, 42, 36], (craft, accent: string) => {
  craft.piece('M -4 0 L 4 0 L 4 22 L -4 22 Z', { colour: WOOD });
  craft.piece('M -6 -4 L -6 -76 L 30 -72 Q 34 -34 26 -6 Z', STEEL);
  craft.bead(20, -64, 3.4, '#8A6A44', 1.2);
  craft.line('M 26 -66 Q 29 -34 22 -10', '#7A8688');
  craft.bead(0, 22, 4, accent, 1.2);
});

/**
 * The keys are the names that rows of generals are checked against, so renaming one breaks them at
 * compile time. Sword and bow are mapped by hand because helper functions already use those names.
 */
export const WEAPONS = {
  spear,
  halberd,
  glaive,
  axe,
  sword: straight,
  sabre,
  mace,
  bow: bowPart,
  fan,
  staff,
  trident,
  reaper,
  maul,
  dagger,
  whip,
  repeater,
  gavel,
  hook,
  flail,
  cleaver,
};
