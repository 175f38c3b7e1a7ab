/*
 * Builds the complete figure data of a standing woman: painted parts, bones, slots, skins and
 * animations. Small painters draw garments, hair and carried things around their own pivots, and
 * dress() puts them on in order from back to front. What she carries picks her resting pose, and
 * that pose in turn shapes her sleeves, skeleton and movements. beautyFigure() dresses her several
 * times over for the skins but takes the slots from the first dressing alone, so the later ones
 * must keep the same cut.
 */
import type { FigureAnimation, FigureData } from '../../engine/figuredata';
import { bareArm, fist, palm, silkArm, sleeve } from './body';
import { type Craft, cut, GOLD, INK, LIT, mix, type Size } from './craft';
import { each, ground, halo, hangSleeves, once, skeleton, sleeveAtRest, Wardrobe } from './general';
import { HAIR, longHair, womanHead } from './heads';
import type { Pattern } from './patterns';
import { act, motions, POSES, type Pose } from './poses';
import { type Belle, belleOf, type Carried, type HAIRS } from './traits';
import { bowDrawn, WEAPONS } from './weapons';

/** Where the high waist lies, above the hips. */
const WAIST = 44;

/** Long skirt with its train; pale at the waist, deep at the hem. The pivot is the waist. */
const skirt = cut('skirt', [-88, -12, 50, 168], (craft, pale: string, main: string, deep: string) => {
  const { brush } = craft;
  const shape =
    'M -17 -2 L 18 -2 C 22 44 30 104 37 146 Q 22 156 4 151 Q -18 142 -34 147 Q -54 154 -78 156 C -44 122 -26 60 -17 -2 Z';
  // The base coat has no edge, because the outline has to come last, over the dye and the hem
  // bands.
  craft.piece(shape, { colour: pale, light: 0.1, dark: 0.02, edge: 0 });
  craft.inside(shape, () => {
    // The first stop is fully transparent, so the pale base shows through down to y 30. The colour
    // is near main by y 90, halfway, and leans towards deep at y 150.
    const dye = brush.createLinearGradient(0, 30, 0, 150);
    dye.addColorStop(0, 'rgba(255,255,255,0)');
    dye.addColorStop(0.5, mix(pale, main, 0.75));
    dye.addColorStop(1, mix(main, deep, 0.55));
    brush.fillStyle = dye;
    brush.fillRect(-90, 30, 150, 130);
    craft.line(
      'M -8 6 C -14 60 -28 110 -40 146 M -1 6 C -4 60 -10 110 -14 142 M 6 6 C 8 60 12 110 14 150 M 12 6 C 16 60 22 110 27 148',
      mix(main, deep, 0.4),
      0.9,
    );
    for (const [x, y] of [
      [-45, 136],
      [-30, 122],
      [-16, 134],
      [-3, 121],
      [11, 135],
      [24, 121],
    ])
      craft.flower(x, y, 6.6, '#FFF8E6', mix(main, LIT, 0.3));
    // Both strokes follow the outline itself, so inside the shape only half of each width shows: 5
    // of ink and 3.9 of the deep colour over it. That leaves a thin ink line of 1.1 between the
    // border and the cloth.
    craft.line(shape, INK, 10);
    craft.line(shape, deep, 7.8);
    if (craft.size === 'full') {
      // A dash pattern stays on the brush until it is replaced, hence the empty list after the
      // stitching.
      brush.setLineDash([4, 4]);
      craft.line(shape, mix(deep, INK, 0.55), 3.6);
      brush.setLineDash([]);
    }
  });
  craft.line(shape, INK, craft.edge);
});

/**
 * Reaches 6 below its pivot, and the foot bone is set at height 6, so the sole comes out level
 * with the origin of the body bone. It is worn before the skirt, whose hem then covers its top.
 */
const slipper = cut('slipper', [-14, -10, 26, 14], (craft, deep: string) => {
  craft.piece('M -10 -6 L 8 -7 C 14 -3 20 -6 21 1 Q 20 6 12 6 L -8 6 Z', { colour: deep, light: 0.2 });
});

/** Bodice with crossed collar; the pivot is the waist. */
const bodice = cut('bodice', [-28, -62, 32, 16], (craft, main: string, cloth: Pattern, pale: string, deep: string) => {
  // The cloth runs on to 6 below the waist while the skirt starts 2 above it. This overlap hides
  // the join when torso and skirt move on their separate bones.
  craft.piece(
    'M -17 -24 C -19 -40 -12 -49 -2 -50 L 9 -50 C 19 -46 23 -34 21 -22 C 20 -12 18 -6 18 6 L -17 6 C -17 -6 -17 -14 -17 -24 Z',
    { colour: main, pattern: cloth, dark: 0.2 },
  );
  craft.piece('M -5 -52 L 10 -51 L 14 -40 L 2 -16 L -8 0 L -13 -4 L 0 -26 Z', {
    colour: pale,
    light: 0.05,
    dark: 0.05,
    edge: 1.1,
  });
  craft.ribbon('M -6 -51 C 0 -42 4 -36 7 -28 M 13 -48 C 8 -32 -4 -12 -11 4', 3.6, deep);
});

/** Sash at the high waist, with jade and ends that hang. */
const sash = cut('sash', [-26, -14, 30, 92], (craft, deep: string, trim: string, apron: boolean) => {
  // The apron goes first so that the ribbons fall over it and the belt covers the upper ends of
  // both. With petals it is left out, as they already cover the front of the skirt.
  if (apron) {
    craft.piece('M -1 4 L 15 4 L 16 62 L 7 74 L -2 62 Z', { colour: trim, trim: GOLD, band: 2, dark: 0.2, edge: 1.4 });
    craft.curl(7, 52, 3.6, LIT, false, 1.3);
  }
  craft.ribbon('M 3 4 C 0 24 10 40 2 64', 4, deep);
  craft.ribbon('M 8 4 C 12 26 4 44 14 70', 4, deep);
  craft.piece('M -18 -7 L 19 -7 L 20 6 L -19 6 Z', { colour: GOLD, light: 0.3, edge: 1.5 });
  // Lies within the gold band, which stays visible as a border of about 3 above and 2.6 below.
  craft.piece('M -16 -4 L 17 -4 L 17.5 3.4 L -16.5 3.4 Z', { colour: deep, shadow: false, edge: 1 });
  craft.bead(6, 0, 4.4, '#CFE6DA', 1.3);
});

/**
 * The left panel stops at x -6 at the waist and the other one begins at 12, widening to -10 and 16
 * near the hem. The skirt shows through that opening.
 */
const skirtCoat = 'M -18 -2 L -6 -2 C -8 30 -8 70 -10 104 Q -26 110 -42 102 C -34 66 -24 30 -18 -2 Z';
const coat = cut('coat', [-52, -12, 50, 118], (craft, main: string, cloth: Pattern, trim: string) => {
  craft.piece('M 12 -2 L 19 -2 C 24 30 30 70 34 100 Q 26 106 16 102 C 16 66 14 30 12 -2 Z', {
    colour: mix(main, '#2A0A08', 0.15),
    pattern: cloth,
    trim,
    band: 3,
  });
  craft.piece(skirtCoat, { colour: main, pattern: cloth, trim, band: 3.4 });
});

const petals = cut('petals', [-52, -12, 52, 84], (craft, main: string, cloth: Pattern, trim: string) => {
  // The middle petal comes last to lie over the other two. A positive lean swings the hanging tip
  // to the left: with x -10 and lean 0.34, the tip at (2, 66) lands near (-30, 63).
  for (const [x, lean] of [
    [-10, 0.34],
    [14, -0.3],
    [2, 0.02],
  ] as const) {
    craft.brush.save();
    craft.brush.translate(x, 0);
    craft.brush.rotate(lean);
    craft.piece('M -9 -4 L 9 -4 C 18 20 18 42 2 66 C -16 44 -17 20 -9 -4 Z', {
      colour: main,
      pattern: cloth,
      trim,
      band: 3,
      dark: 0.2,
    });
    craft.brush.restore();
  }
});

/** Long silk scarf: one half falls behind, the other sweeps past in front. */
const scarfBack = cut('scarfback', [-102, -12, 14, 204], (craft, silk: string) => {
  craft.ribbon('M 2 0 C -34 6 -30 50 -38 82 C -46 112 -74 108 -68 142 C -64 166 -66 176 -88 188', 9, silk, mix(silk, INK, 0.45));
  // Closes the open end of the ribbon with a short stroke across it. Its midpoint is (-88, 188),
  // the last point of the ribbon, and its length is close to the ribbon's 9, so the two paths must
  // be changed together.
  craft.line('M -90.6 184 L -85.4 192', INK, craft.edge);
});
const scarfFront = cut('scarffront', [-34, -12, 96, 142], (craft, silk: string) => {
  craft.ribbon('M -24 0 C -8 30 8 16 28 14 C 58 14 46 46 54 70 C 60 88 76 92 72 126', 8, silk, mix(silk, INK, 0.45));
  // Two such closing strokes, one centred on each end of the ribbon: (72, 126) and (-24, 0).
  craft.line('M 67.6 125.6 L 76.4 126.6 M -27.8 2 L -20.2 -2', INK, craft.edge);
});

/**
 * An oval coil of hair around (x, y), tilted by `lean` in radians.
 */
function bun(craft: Craft, x: number, y: number, rx: number, ry: number, lean = 0): void {
  // The usual factor for drawing a quarter of an ellipse as one cubic curve. With rx 14 and ry 27
  // the first curve leaves (14, 0) with its handle at (14, 14.9) and arrives at (0, 27).
  const k = 0.552;
  craft.brush.save();
  craft.brush.translate(x, y);
  craft.brush.rotate(lean);
  const oval = (s: number) => {
    const [a, b] = [rx * s, ry * s];
    return `M ${a} 0 C ${a} ${b * k} ${a * k} ${b} 0 ${b} C ${-a * k} ${b} ${-a} ${b * k} ${-a} 0 C ${-a} ${-b * k} ${-a * k} ${-b} 0 ${-b} C ${a * k} ${-b} ${a} ${-b * k} ${a} 0 Z`;
  };
  craft.piece(oval(1), { colour: HAIR.black, light: 0.06, dark: 0.15 });
  // Strands are the same oval shrunk towards the centre; at the tiny size they are left out.
  if (craft.size !== 'tiny') for (const s of [0.78, 0.58, 0.38, 0.18]) craft.line(oval(s), '#9A7040', 0.8);
  craft.brush.restore();
}

/** Gold pin across the hair, beads at both ends, two flowers. */
function pin(craft: Craft, flower: string): void {
  craft.piece('M -30 -84 L 27 -84 L 27 -80.4 L -30 -80.4 Z', { colour: GOLD, light: 0.5, edge: 1.2 });
  for (const x of [-28, 25]) {
    // Four small beads at y -76, -71, -66 and -61, closed by a larger one at -56.
    for (let i = 0; i < 4; i++) craft.bead(x, -76 + i * 5, 1.7, '#FFE08A', 0.8);
    craft.bead(x, -56, 2.2, '#D8402A', 0.8);
  }
  craft.flower(-14, -80, 8, flower, '#F3C24A', 1.2);
  craft.flower(-2, -83, 6.6, flower, '#F3C24A', 1.1);
}

/**
 * Gold ornament shared by the tall and the cloud hair.
 */
const wing = 'M 10 -86 L 32 -110 L 28 -96 L 29 -84 Z';

/**
 * Each style paints its own masses of hair first, and the pin then goes over them. A style that no
 * branch names would get the pin alone.
 */
const coiffure = cut('coiffure', [-78, -156, 54, 70], (craft, hair: (typeof HAIRS)[number], flower: string, silk: string) => {
  if (hair === 'loops') {
    bun(craft, -17, -104, 14, 27, -0.14);
    bun(craft, 13, -102, 13, 25, 0.3);
  }
  if (hair === 'tall') {
    bun(craft, -1, -106, 20, 28, 0.08);
    craft.piece(wing, { colour: GOLD, light: 0.45, edge: 1.4 });
  }
  if (hair === 'side') {
    bun(craft, -36, -56, 17, 18);
    bun(craft, -4, -88, 18, 16);
  }
  if (hair === 'cloud') {
    bun(craft, -18, -94, 17, 17);
    bun(craft, 9, -93, 16, 17);
    craft.piece(wing, { colour: GOLD, light: 0.45, edge: 1.4 });
  }
  if (hair === 'veil') {
    bun(craft, 0, -88, 17, 15);
    // Lets what lies behind the veil show faintly. The alpha is put back to 1 afterwards because
    // the pin is painted with the same brush.
    craft.brush.globalAlpha = 0.82;
    craft.piece(
      'M 4 -97 C -26 -100 -36 -76 -38 -46 C -42 -4 -54 30 -66 58 Q -44 66 -24 52 C -18 20 -20 -30 -14 -60 C -10 -78 -4 -84 6 -88 Z',
      { colour: mix(silk, '#FFF6E4', 0.45), pattern: 'flowers', trim: silk, band: 2.4, dark: 0.1 },
    );
    craft.brush.globalAlpha = 1;
  }
  pin(craft, flower);
  // The phoenix crown is the one style that goes on top of the pin, so the other styles end here.
  if (hair !== 'phoenix') return;
  bun(craft, -24, -92, 15, 16);
  // Outer plumes come before inner ones, so the upright one overlaps its neighbours. All turn
  // about (2, -84): at lean -0.62 the red bead on the tip lands near (-26, -123).
  for (const lean of [-0.62, 0.62, -0.3, 0.34, 0.02]) {
    craft.brush.save();
    craft.brush.translate(2, -84);
    craft.brush.rotate(lean);
    craft.piece('M -4 0 C -12 -20 -6 -34 0 -46 C 6 -34 12 -20 4 0 Z', { colour: GOLD, light: 0.4, edge: 1.4 });
    craft.fill('M 0 -38 C 5 -30 5 -22 0 -16 C -5 -22 -5 -30 0 -38 Z', '#3C8FA8');
    craft.bead(0, -48, 2.4, '#D8402A', 1);
    craft.brush.restore();
  }
  craft.piece('M -26 -76 C -18 -98 18 -98 26 -70 Q 0 -86 -26 -76 Z', { colour: GOLD, trim: '#FFE08A', band: 1.6, light: 0.3 });
  for (const [x, y, colour] of [
    [-12, -84, '#CFE6DA'],
    [-2, -86, '#D8402A'],
    [8, -84.5, '#8FD0C0'],
    [17, -80, '#D8402A'],
  ] as const)
    craft.bead(x, y, 2.1, colour, 0.8);
});

/**
 * The disc stands above the pivot and the handle hangs below it, so the fan turns about the point
 * where the two meet.
 */
const moonFan = cut('moonfan', [-26, -82, 26, 34], (craft, flower: string, trim: string) => {
  craft.piece('M -2 0 L 2 0 L 1.6 26 L -1.6 26 Z', { colour: '#B5371F', edge: 1.3 });
  const disc = 'M 20 -46 C 20 -30 10 -18 0 -18 C -10 -18 -20 -30 -20 -46 C -20 -62 -10 -74 0 -74 C 10 -74 20 -62 20 -46 Z';
  craft.piece(disc, { colour: '#FBF3E2', trim, band: 3, light: 0.05, dark: 0.08 });
  craft.line('M -10 -32 C -4 -40 2 -46 9 -58', '#8A6A44', 1.2);
  craft.flower(7, -56, 5, flower, '#F3C24A');
  craft.flower(-2, -42, 4.4, flower, '#F3C24A');
  craft.line('M 0 -18 L 0 0', '#B5371F', 3);
  craft.bead(0, 26, 2.2, GOLD, 1);
});

const lute = cut('lute', [-30, -96, 56, 52], (craft) => {
  // The turn holds for everything below, so the lute is drawn upright in its own frame and its
  // neck comes out leaning to the right.
  craft.brush.translate(12, -10);
  craft.brush.rotate(0.42);
  craft.piece('M -3 -6 L -2.4 -74 L 2.4 -74 L 3 -6 Z', { colour: '#8A2A18', edge: 1.4 });
  for (const y of [-72, -66, -60, -54])
    craft.piece(`M -9 ${y} L 9 ${y} L 9 ${y + 2.4} L -9 ${y + 2.4} Z`, { colour: '#FFE6A8', edge: 1, shadow: false });
  craft.piece('M 0 -16 C 6 -10 19 12 18 28 C 17 44 8 50 0 50 C -8 50 -17 44 -18 28 C -19 12 -6 -10 0 -16 Z', {
    colour: '#DFA03A',
    trim: '#8A2A18',
    band: 2.2,
    light: 0.4,
  });
  // The strings cross neck and belly, so they follow both; the bridge then covers their lower
  // ends.
  craft.line('M -2 -72 L -3 38 M 0 -72 L 0 38 M 2 -72 L 3 38', '#FFF2D0', 0.8);
  craft.piece('M -9 36 L 9 36 L 8 40 L -8 40 Z', { colour: '#8A2A18', shadow: false, edge: 1 });
});

const lantern = cut('lantern', [-10, -26, 58, 66], (craft, trim: string) => {
  const { brush } = craft;
  craft.piece('M -6 -2 L 38 -14 L 38 -11 L -6 2 Z', { colour: '#B5371F', edge: 1.3 });
  craft.line('M 36 -12 L 36 2', INK, 1.1);
  // The glow is painted before the paper so that it surrounds the lantern. The rectangle spans 8
  // to 64 and -10 to 46, enough to hold the whole circle of radius 26 around (36, 18).
  const glow = brush.createRadialGradient(36, 18, 4, 36, 18, 26);
  glow.addColorStop(0, 'rgba(255,214,110,0.75)');
  glow.addColorStop(1, 'rgba(255,214,110,0)');
  brush.fillStyle = glow;
  brush.fillRect(8, -10, 56, 56);
  craft.piece('M 29 5 L 43 5 C 52 12 52 26 43 32 L 29 32 C 20 26 20 12 29 5 Z', { colour: '#FFC94E', light: 0.7, dark: 0.14 });
  craft.line('M 36 5 L 36 32 M 31 5 C 26 14 26 24 31 32 M 41 5 C 46 14 46 24 41 32', '#C8641E', 1);
  // Each cap is 4 high and overlaps the paper, which runs from 5 to 32, by 1, covering its cut
  // edges.
  for (const y of [2, 31])
    craft.piece(`M 29 ${y} L 43 ${y} L 43 ${y + 4} L 29 ${y + 4} Z`, { colour: '#B5371F', shadow: false, edge: 1.1 });
  craft.tassel(36, 38, 18, 5, trim, 1.8);
});

const flute = cut('flute', [-44, -20, 64, 48], (craft, trim: string) => {
  craft.brush.translate(0, -3);
  // A small negative turn lifts the right end, the one with the tassel.
  craft.brush.rotate(-0.1);
  craft.piece('M -22 -3 L 52 -3 L 52 3 L -22 3 Z', { colour: '#9CC6A0', light: 0.3, edge: 1.5 });
  for (const x of [-12, 4, 12, 20, 28, 36]) craft.bead(x, -0.4, 1.2, '#23382A', 0);
  craft.line('M -18 -2 L -18 2 M 44 -2 L 44 2', GOLD, 2.2);
  craft.tassel(46, 7, 26, 6, trim, 2);
});

const blossom = cut('blossom', [-30, -86, 34, 26], (craft, flower: string) => {
  // The same branch is stroked twice, wide in ink and then narrow in brown, which leaves an ink
  // edge of 1.3 on either side. A change to one path belongs in the other too.
  craft.line(
    'M -2 20 C 2 -10 -4 -24 2 -40 C 4 -52 0 -58 2 -72 M 0 -30 C 10 -38 14 -42 24 -50 M 1 -40 C -6 -42 -10 -46 -16 -48',
    INK,
    5,
  );
  craft.line(
    'M -2 20 C 2 -10 -4 -24 2 -40 C 4 -52 0 -58 2 -72 M 0 -30 C 10 -38 14 -42 24 -50 M 1 -40 C -6 -42 -10 -46 -16 -48',
    '#8A5230',
    2.4,
  );
  for (const [x, y, r] of [
    [2, -72, 9],
    [24, -52, 9],
    [-17, -50, 7.6],
    [11, -44, 7.4],
    [3, -28, 6.4],
  ])
    craft.flower(x, y, r, flower, '#F9D66A', 1.1);
});

/** How she stands with what she carries. */
const stand = (arm: Pose['arm'], farArm: Pose['farArm'], weapon: number): Pose => ({
  ...POSES.idle,
  arm,
  farArm,
  weapon,
  leg: [0, 0],
  farLeg: [0, 0],
});
/**
 * Angles that put the hands where each thing is held. The far arm is raised beyond 30 only for
 * lute and flute, and graces() relies on that.
 */
const STANDS: Record<Carried, Pose> = {
  fan: stand([30, 60], [8, 40], 4),
  lute: stand([4, 74], [36, 66], 0),
  lantern: stand([34, 78], [10, 44], 0),
  flute: stand([78, 98], [86, 78], 0),
  blossom: stand([30, 62], [8, 40], 6),
  spear: stand([26, 62], [6, 40], 3),
  bow: stand([30, 58], [6, 40], 4),
  sword: stand([26, 62], [6, 44], 6),
};

/** How she answers a touch: a laugh behind her hand, a bow of the head, a light step. */
function graces(rest: Pose): Record<string, FigureAnimation> {
  // Keeps the far hand where it is when it helps to hold something. The lute (36) and the flute
  // (86) pass the test, while the rest, at 10 or less, let the arm join in the gesture.
  const free = (farArm: Pose['farArm']) => (rest.farArm[0] > 30 ? rest.farArm : farArm);
  const laugh: Pose = { ...rest, lean: -5, head: 10, farArm: free([58, 96]) };
  const bow: Pose = { ...rest, lean: 8, head: 14, farArm: free([20, 70]), drop: 4 };
  const step: Pose = { ...rest, lean: -4, head: -6, farArm: free([-30, 40]), skirt: 4, rise: 10 };
  // Each of these starts and ends in the resting pose, so it can be played from there and leaves
  // her there. The light step dips before it rises and again on landing.
  return {
    putoff01: act(rest, [
      [0, rest, 'out'],
      [0.25, laugh, 'inout'],
      [0.45, { ...laugh, head: 5 }, 'inout'],
      [0.65, laugh, 'inout'],
      [1, rest],
    ]),
    putoff02: act(rest, [
      [0, rest, 'out'],
      [0.35, bow],
      [0.75, bow, 'inout'],
      [1.2, rest],
    ]),
    putoff03: act(rest, [
      [0, rest, 'out'],
      [0.15, { ...rest, drop: 6, lean: 4 }, 'out'],
      [0.38, step, 'in'],
      [0.6, { ...rest, drop: 5 }, 'inout'],
      [0.9, rest],
    ]),
  };
}

/**
 * A cream flower turns pink here, and on the pale disc of the fan that pink deepens once more:
 * '#FFF6E4' becomes '#F4B6BE', then '#D8506A'. Once the named things are handled, spear, bow and
 * sword remain and come from WEAPONS.
 */
function carriedPart(belle: Belle, size: Size) {
  const near = { size };
  const { carried, flower, trim, deep } = belle;
  const bloom = flower === '#FFF6E4' ? '#F4B6BE' : flower;
  if (carried === 'fan') return moonFan(near, bloom === '#F4B6BE' ? '#D8506A' : bloom, deep);
  if (carried === 'lute') return lute(near);
  if (carried === 'lantern') return lantern(near, '#C8382A');
  if (carried === 'flute') return flute(near, trim);
  if (carried === 'blossom') return blossom(near, bloom);
  return WEAPONS[carried](near, trim);
}

/**
 * Paints one costume and assigns its parts to bones. The order of the calls matters: the far arm
 * precedes the body, the coat goes under the bodice but the petals over it, and the weapon
 * precedes the hand that closes around it.
 */
function dress(belle: Belle, size: Size): Wardrobe {
  const near = { size };
  const far = { size, far: true };
  const { main, deep, pale, trim, scarf, cloth, flower, carried } = belle;
  const rest = STANDS[carried];
  const skin = '#FBEBCF';
  const set = new Wardrobe()
    .wear('ground', 'root', ground(near))
    .wear('halo', 'hip', halo(near))
    .wear('scarfback', 'back', scarfBack(near, scarf))
    .wear('longhair', 'head', longHair(near))
    .wear('farupperarm', 'fararm', silkArm(far, main, cloth))
    .wear('farforearm', 'farforearm', bareArm(far, skin))
    .wear('farhand', 'farhand', palm(near, skin))
    .wear('farsleeve', 'farsleeve', sleeve(far, sleeveAtRest(rest, true), main, cloth, trim))
    .wear('slipper', 'foot', slipper(near, deep))
    .wear('skirt', 'skirt', skirt(near, pale, main, deep))
    .wear('coat', 'skirt', belle.dress === 'coat' && coat(near, main, cloth, trim))
    .wear('bodice', 'torso', bodice(near, main, cloth, pale, deep))
    .wear('petals', 'skirt', belle.dress === 'petals' && petals(near, main, cloth, trim))
    .wear('sash', 'torso', sash(near, deep, trim, belle.dress !== 'petals'))
    .wear('face', 'head', womanHead(near, '#D8402A'))
    .wear('coiffure', 'head', coiffure(near, belle.hair, flower, scarf))
    .wear('weapon', 'weapon', carriedPart(belle, size))
    .wear('hand', 'hand', fist(near, skin))
    .wear('forearm', 'forearm', bareArm(near, skin))
    .wear('sleeve', 'sleeve', sleeve(near, sleeveAtRest(rest), main, cloth, trim))
    .wear('upperarm', 'arm', silkArm(near, main, cloth))
    .wear('scarffront', 'scarf', scarfFront(near, scarf));
  // Only a bow has a second picture, for when it is drawn.
  if (carried === 'bow') set.spare('drawn', bowDrawn(near, trim));
  // Both sleeves are cut in all three shapes from the same cloth and trim as the worn ones, so a
  // change of shape leaves the costume as it was.
  for (const shape of ['low', 'level', 'raised'] as const)
    set
      .spare(`sleeve-${shape}`, sleeve(near, shape, main, cloth, trim))
      .spare(`farsleeve-${shape}`, sleeve(far, shape, main, cloth, trim));
  return set;
}

/**
 * Higher values of `look` also supply the later costumes: a figure asks belleOf() for look, look +
 * 1 and look + 2.
 */
export function beautyFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  const belle = belleOf(id, look);
  const rest = STANDS[belle.carried];
  const { slots, parts } = dress(belle, size);
  // Other costumes change silks and hair, not the cut, so that they fit the same slots.
  const costume = (step: number) => dress({ ...belleOf(id, look + step), dress: belle.dress }, size).parts;
  const shoulder = { y: 26 };
  // Bone heights count upwards, while the painters' y runs downwards. Torso and skirt both start
  // at WAIST because bodice and skirt are painted around the waist.
  const bones = skeleton(rest, {
    torso: { y: WAIST },
    head: { x: 1, y: 42, scaleX: 0.98, scaleY: 0.98 },
    back: { x: -8, y: 30 },
    flags: { x: -8, y: 30 },
    arm: { x: -9, ...shoulder },
    fararm: { x: 9, ...shoulder },
    skirt: { y: WAIST },
  });
  // dress() hangs the slipper and the front scarf on these two bones, and motions() is given the
  // scarf by name. The foot belongs to the body and not to a leg.
  bones.push({ name: 'foot', parent: 'body', x: 14, y: 6 }, { name: 'scarf', parent: 'torso', x: 0, y: -16 });
  // The callback reads nothing but `rest`, which follows from what she carries, so that is enough
  // of a key. Anything here that came to depend on id, look or size would have to go into the key
  // as well.
  const animations = once(belle.carried, () =>
    each({ ...motions(rest, 'magic', ['back', 'scarf']), ...graces(rest) }, (animation) => hangSleeves(animation, rest)),
  );
  // What she puts on as her favour grows: new silks, but the face and hair that one knows.
  const silks = (step: number) => dress({ ...belleOf(id, look + step), dress: belle.dress, hair: belle.hair }, size).parts;
  // Step 1 gives both '02' and '002' the silks of look + 1, but only '02' takes that look's hair
  // too. '001' is the very same set of parts as the default.
  const favour = { '001': parts, '002': silks(1), '003': silks(2) };
  const skins = { default: parts, '01': parts, '02': costume(1), '03': costume(2), ...favour };
  return { key: `beauty/${id}/${look}/${size}`, width: 140, height: 300, bones, slots, skins, animations };
}
