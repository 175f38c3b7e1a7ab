/*
 * Paints the things that puppets carry on their backs, each as a cut with its own extent and up to
 * three costume colours given in the order main, second, accent. The wearer faces right, so the
 * loads spread mostly to negative x from the pivot. Within a load the shapes go from back to
 * front: contents before their container, straps and ropes last. Materials such as wood, iron and
 * stone mostly keep fixed colours, while the costume shows in cloth, trim and cords. The finished
 * cuts are collected in one table keyed by name.
 */
import { type Box, type Craft, cut, GOLD, INK, LIT, mix } from './craft';
import { cord, disc } from './fittings';

/** What people carry on their backs; the pivot lies between the shoulders. */
const load = (name: string, box: Box, paint: (craft: Craft, main: string, second: string, accent: string) => void) =>
  cut<[string, string, string]>(name, box, paint);

const streamer = load('streamer', [-116, -98, 24, 154], (craft, _main, second, accent) => {
  craft.ribbon('M 10 6 C 4 -50 -22 -84 -56 -76 C -94 -66 -94 -14 -78 28 C -70 62 -98 84 -90 118', 11, accent);
  // A sheen that follows the ribbon's path, shifted a few units to the right; if the ribbon is
  // reshaped, this path has to move with it.
  craft.line('M 6 0 C 0 -48 -24 -80 -56 -72 C -90 -62 -90 -14 -75 28 C -68 60 -94 84 -87 112', mix(accent, LIT, 0.5), 1.6);
  craft.piece('M -96 112 L -84 114 C -88 126 -100 130 -106 144 C -108 132 -104 122 -96 112 Z', {
    colour: second,
    trim: GOLD,
    band: 1.4,
  });
  craft.piece('M -82 20 C -74 40 -78 52 -86 62 L -96 58 C -88 46 -90 36 -92 24 Z', { colour: second, edge: 1.4 });
});

const swordbox = load('swordbox', [-58, -78, 54, 94], (craft, main, second) => {
  // The shapes are written upright and leaned together by about 19 degrees, so the turn must come
  // first. The middle hilt's top at (-2, -72) lands near (-26, -67), and the box's lower right
  // corner at (16, 80) near (42, 70), which is why the extent goes so far to the right.
  craft.brush.rotate(-0.34);
  // The hilts reach down to y -50, four units below the top of the box, which is painted after
  // them and so seems to hold them.
  for (const x of [-12, -2, 8])
    craft.piece(`M ${x - 2.6} -50 L ${x - 2.6} -72 L ${x + 2.6} -72 L ${x + 2.6} -50 Z`, { colour: GOLD });
  craft.piece('M -20 -54 L 16 -54 L 16 80 L -20 80 Z', { colour: '#4A2418', light: 0.35, trim: second, band: 4 });
  craft.curl(-2, 10, 8, main, false, 2.6);
});

const pack = load('pack', [-68, -51, 12, 66], (craft, main, second) => {
  craft.piece('M -6 -20 L -42 -24 C -60 -10 -60 44 -44 56 L -4 54 Z', { colour: '#9A6A38', trim: second, band: 3 });
  craft.piece('M 4 -40 L -50 -40 C -60 -40 -60 -20 -50 -20 L 4 -20 Z', { colour: main });
  // The straps come last because they cross both the pack and the roll on top of it.
  craft.line('M -40 -42 L -40 54 M -16 -42 L -16 54', '#4A2A14', 3);
});

const kite = load('kite', [-108, -106, 5, 76], (craft, main, second) => {
  craft.piece('M -4 -12 C -30 -40 -64 -96 -100 -98 C -88 -60 -84 -30 -56 2 C -76 8 -90 34 -90 66 C -64 60 -30 40 -4 20 Z', {
    colour: main,
    light: 0.34,
    trim: second,
    band: 4,
  });
  // Three spars fan out from the pivot side to the corners of the kite; the flowers then lie over
  // cloth and spars.
  craft.line('M -4 0 L -92 -88 M -4 4 L -60 0 M -4 8 L -82 56', '#8A5A30', 2.6);
  craft.flower(-46, -34, 11, LIT, GOLD, 1);
  craft.flower(-52, 28, 9, LIT, GOLD, 1);
});

const masks = load('masks', [-63, -49, 13, 85], (craft, main, second) => {
  // The masks overlap: each is 50 high, but their centres are only 32 and 34 apart. The list runs
  // from bottom to top, so the highest mask lies in front.
  for (const [x, y, colour] of [
    [-16, 50, main],
    [-34, 18, '#F6EEDC'],
    [-18, -16, second],
  ] as const) {
    craft.piece(disc(x, y, 21, 25), { colour, light: 0.25, trim: GOLD, band: 2 });
    // Brows and mouth are offsets from the mask's centre, so they travel with it. For the mask at
    // (-34, 18) the mouth runs from (-42, 27) to (-25, 27) and curves downward.
    craft.line(
      `M ${x - 11} ${y - 5} Q ${x - 6} ${y - 9} ${x - 2} ${y - 4} M ${x + 3} ${y - 4} Q ${x + 8} ${y - 9} ${x + 12} ${y - 5} M ${x - 8} ${y + 9} Q ${x} ${y + 15} ${x + 9} ${y + 9}`,
      INK,
      2.4,
    );
  }
});

const sack = load('sack', [-84, -82, 34, 58], (craft, main, second) => {
  craft.piece('M 20 -44 C -4 -74 -52 -70 -64 -40 C -76 0 -56 46 -20 48 C 10 46 22 10 20 -44 Z', { colour: '#D9B67A' });
  craft.piece('M -40 -22 L -12 -26 L -10 10 L -38 14 Z', { colour: second, edge: 1.4 });
  craft.line('M 14 -46 C 4 -30 4 -10 8 6 M -52 -34 Q -60 -6 -46 24', '#8A6A34', 1.6);
  craft.bead(20, -46, 6, main, 1.5);
});

const basket = load('basket', [-73, -67, 10, 76], (craft, main) => {
  // The fruit is painted before the basket, whose rim at y -26 cuts off the lower parts. A bead at
  // y -30 with radius 13 therefore shows only from -43 to -26.
  for (const [x, y] of [
    [-52, -36],
    [-34, -46],
    [-16, -38],
    [-42, -28],
    [-24, -30],
  ])
    craft.bead(x, y, 13, mix(main, '#58743A', 0.5), 1.5);
  craft.piece('M -64 -26 L 2 -26 L -4 66 L -54 66 Z', {
    colour: '#C9A04E',
    pattern: 'mesh',
    lit: '#E8CE8A',
    trim: '#8A5A24',
    band: 3.4,
  });
});

const wood = load('wood', [-89, -73, -9, 67], (craft, main) => {
  // Log ends from the bottom row up. The two in a row are about 24 apart with a radius of 14, so
  // the second covers a strip of 3 to 4 units of the first.
  for (const [x, y] of [
    [-58, 34],
    [-34, 40],
    [-62, 8],
    [-38, 12],
    [-60, -18],
    [-36, -14],
    [-52, -42],
  ]) {
    craft.piece(disc(x, y, 14), { colour: '#B87A3C', trim: '#6A3A1A', band: 2.6, grain: false });
    craft.line(disc(x, y, 5), '#7A4A20');
  }
  // The rope must follow the logs that it ties.
  craft.line('M -20 -50 C -50 -64 -80 -20 -78 44 L -18 56', main, 4);
});

const hive = load('hive', [-80, -70, 16, 64], (craft, main, second) => {
  craft.piece('M -30 -60 C -62 -54 -72 0 -56 54 L -6 54 C 8 0 0 -54 -30 -60 Z', { colour: '#D9A02E', light: 0.4 });
  craft.line(
    'M -54.4 -40 Q -30 -31 0 -40 M -57.2 -20 Q -30 -11 0 -20 M -60 0 Q -30 9 0 0 M -57.2 20 Q -30 29 0 20 M -54.4 40 Q -30 49 0 40',
    '#8A5A18',
    2.2,
  );
  // The entrance spans y 6 to 22 and fits between two bands, which sag to 4.5 and 24.5 at their
  // middle.
  craft.bead(-34, 14, 8, INK, 1);
  craft.piece('M -40 -62 L -20 -62 L -24 -54 L -36 -54 Z', { colour: mix(main, second, 0.5) });
});

const bell = load('bell', [-86, -72, 22, 88], (craft, main) => {
  // The hanging loop goes down to y -43, below the bell's top at -46, so the bell painted next
  // hides its foot.
  cord(craft, disc(-32, -52, 9), 4.6, GOLD);
  craft.piece('M -32 -46 C -64 -42 -62 10 -78 62 Q -32 78 14 62 C -2 10 0 -42 -32 -46 Z', {
    colour: '#5E7A62',
    light: 0.45,
    trim: GOLD,
    band: 4,
  });
  craft.line('M -62 8 Q -32 18 -2 8 M -68 34 Q -32 46 4 34', GOLD, 2.4);
  craft.flower(-32, -14, 9, main, GOLD, 1);
});

const drum = load('drum', [-88, -58, 20, 72], (craft, main, second) => {
  craft.piece(disc(-34, 6, 46, 56), { colour: main, trim: '#7A2A16', band: 7 });
  // The skin is concentric with the body and 13 to 14 units smaller, which leaves the coloured rim
  // visible around it.
  craft.piece(disc(-34, 6, 33, 42), { colour: '#F3E6C8', light: 0.05, dark: 0.16 });
  craft.curl(-42, 2, 10, second, false, 3);
  craft.curl(-24, 14, 10, second, true, 3);
});

const wok = load('wok', [-86, -72, 14, 80], (craft) => {
  // No costume colour is used, so this load looks the same on everyone.
  craft.piece('M 0 -64 C -62 -62 -78 -20 -76 6 C -74 44 -48 70 0 68 L 6 60 L 6 -58 Z', {
    colour: '#5A524E',
    light: 0.45,
    dark: 0.4,
  });
  craft.line('M -8 -52 C -50 -48 -62 -16 -60 6 C -58 34 -40 54 -8 56', '#8A827A', 2.4);
});

const stone = load('stone', [-96, -98, 24, 50], (craft, main) => {
  craft.piece('M 16 -40 L -6 -84 L -46 -90 L -80 -62 L -88 -12 L -62 34 L -20 40 L 14 14 Z', { colour: '#9A9082', dark: 0.45 });
  // The cracks start and end on corners of the outline, such as (-6, -84), (-80, -62) and (-62,
  // 34); move a corner and its crack together.
  craft.line('M -6 -84 L -22 -38 L -80 -62 M -22 -38 L -28 8 L -62 34 M -28 8 L 14 -6', '#5A5048', 1.8);
  craft.line('M 12 -30 C -20 -20 -60 -20 -84 -34', main, 5);
});

const gourd = load('gourd', [-60, -48, 16, 64], (craft, main, second) => {
  craft.piece(
    'M -26 -40 L -18 -40 C -18 -32 -4 -28 -6 -14 C -6 -4 -10 -2 -10 2 C 8 10 6 52 -22 54 C -50 52 -52 10 -34 2 C -34 -2 -38 -4 -38 -14 C -40 -28 -26 -32 -26 -40 Z',
    { colour: '#C8762C', light: 0.45 },
  );
  // The cord sits at the waist, which is 24 wide there, and sticks out 4 units on each side.
  craft.line('M -38 0 L -6 0', second, 5);
  craft.curl(-22, 28, 8, main, false, 2.4);
});

const scrolls = load('scrolls', [-86, -86, 12, 64], (craft, main, second) => {
  const { brush } = craft;
  for (const [x, turn, colour] of [
    [-44, -0.4, '#F6EEDC'],
    [-26, -0.2, main],
    [-10, 0.04, '#F6EEDC'],
  ] as const) {
    // Each scroll turns around its own foot at (x, 0). Without the save and restore the shifts and
    // turns would add up from one scroll to the next.
    brush.save();
    brush.translate(x, 0);
    brush.rotate(turn);
    craft.piece('M -7 20 L 7 20 L 7 -62 L -7 -62 Z', { colour, light: 0.1 });
    craft.piece('M -3 -62 L 3 -62 L 3 -72 L -3 -72 Z', { colour: GOLD });
    brush.restore();
  }
  // The case comes last and starts at y 0, so it hides the scrolls' lower ends, which reach about
  // y 20.
  craft.piece('M -54 0 L 0 0 L -6 54 L -46 54 Z', { colour: '#7A2A16', trim: second, band: 3 });
});

const falcon = load('falcon', [-80, -66, 32, 40], (craft, _main, second) => {
  craft.piece('M 6 -28 C -8 -44 -30 -40 -40 -22 L -72 20 L -48 14 L -44 30 L -24 14 C -6 14 8 0 6 -28 Z', {
    colour: '#7A5230',
    pattern: 'scales',
    lit: '#C9A06A',
  });
  craft.piece('M 4 -26 C -6 -40 0 -58 12 -56 C 20 -54 22 -48 20 -44 L 24 -36 L 14 -38 C 14 -32 12 -28 4 -26 Z', {
    colour: '#F3E6C8',
    dark: 0.2,
  });
  craft.bead(12, -48, 2.6, INK, 0);
  // The legs take the costume's second colour and are painted over the body, whose lower edge they
  // cross.
  craft.line('M -12 14 L -12 24 M -4 12 L -4 22', second, 3.4);
});

export const LOADS = {
  streamer,
  swordbox,
  pack,
  kite,
  masks,
  sack,
  basket,
  wood,
  hive,
  bell,
  drum,
  wok,
  stone,
  gourd,
  scrolls,
  falcon,
};
