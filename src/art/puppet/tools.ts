/*
 * Paints the tools as cut-outs around a common origin, with negative y toward the head and
 * positive y toward the foot. Each painter lays its pieces from back to front, and many joints
 * rely on that: a collar, cap or blade painted later hides the raw end of a pole. The anchor has
 * fixed colours, while the others take the owner's accent as an argument. `TOOLS` gathers the
 * painters under the names they hand to `cut`. The boxes are typed in by hand and have to grow
 * along with the shapes.
 */
import { cut, GOLD, INK, LIT, mix } from './craft';
import { cord, disc, GILT, IRON, pole, STEEL, WOOD } from './fittings';

const anchor = cut('anchor', [-64, -136, 64, 79], (craft) => {
  craft.piece('M -4 62 L 4 62 L 5 -106 L -5 -106 Z', { colour: IRON });
  craft.piece(
    'M -52 -84 C -48 -122 -22 -128 0 -126 C 22 -128 48 -122 52 -84 L 40 -94 C 32 -108 18 -110 6 -108 L -6 -108 C -18 -110 -32 -108 -40 -94 Z',
    { colour: IRON, light: 0.35 },
  );
  // The two flukes are one triangle with the sign of x flipped, so a change to one belongs in the
  // other as well.
  craft.piece('M -56 -94 L -52 -76 L -34 -92 Z', { colour: IRON });
  craft.piece('M 56 -94 L 52 -76 L 34 -92 Z', { colour: IRON });
  craft.piece('M -22 34 L 22 34 L 22 42 L -22 42 Z', { colour: WOOD, edge: 1.6 });
  cord(craft, disc(0, 60, 7), 3, GOLD);
});

const bench = cut('bench', [-17, -114, 40, 72], (craft, accent: string) => {
  // The second pair of legs is the first moved down by 112, for example -78 to 34 and -90 to 22.
  // All four start at x 4, under the board that is painted next and reaches to 7.
  for (const shape of [
    'M 4 -78 L 32 -90 L 32 -82 L 4 -68 Z',
    'M 4 -74 L 30 -60 L 28 -52 L 4 -64 Z',
    'M 4 34 L 32 22 L 32 30 L 4 44 Z',
    'M 4 38 L 30 52 L 28 60 L 4 48 Z',
  ])
    craft.piece(shape, { colour: WOOD });
  craft.piece('M -9 -106 L 7 -106 L 7 62 L -9 62 Z', { colour: '#B87A3C', light: 0.35, trim: accent, band: 2 });
});

const oar = cut('oar', [-26, -170, 26, 104], (craft, accent: string) => {
  pole(craft, -96, 90, 5, WOOD);
  // The blade begins at -90 and the pole goes up to -96, so the blade hides the pole's end.
  craft.piece('M -4 -90 C -18 -104 -18 -140 -12 -156 Q 0 -162 12 -156 C 18 -140 18 -104 4 -90 Z', {
    colour: '#B87A3C',
    light: 0.35,
    trim: accent,
    band: 3,
  });
  craft.line('M 0 -98 L 0 -150', '#643D21', 1.6);
});

/** Bamboo with an iron claw, to push a boat from the bank. */
const punt = cut('punt', [-12, -192, 22, 122], (craft, accent: string) => {
  craft.piece('M -2.6 112 L 2.6 112 L 3 -178 L -3 -178 Z', { colour: '#9CA85A', light: 0.35 });
  // The joints of the bamboo are 34 apart, from -150 down to 88.
  craft.line(
    'M -3 -150 L 3 -150 M -3 -116 L 3 -116 M -3 -82 L 3 -82 M -3 -48 L 3 -48 M -3 -14 L 3 -14 M -3 20 L 3 20 M -3 54 L 3 54 M -3 88 L 3 88',
    INK,
    2,
  );
  craft.piece('M -3 -174 L 3 -174 L 4 -184 Q 14 -184 14 -172 Q 8 -176 5 -168 L -3 -168 Z', STEEL);
  craft.bead(0, -160, 3.6, accent, 1.2);
});

const rod = cut('rod', [-12, -200, 79, 66], (craft, accent: string) => {
  cord(craft, 'M 0 54 C 0 -60 4 -130 44 -190', 3, '#B89A4A');
  // Starts at (44, -190), exactly where the rod ends. The float and the hook below hang at the
  // line's lower end, x 66, so the three move together.
  craft.line('M 44 -190 C 66 -140 70 -80 66 -16', '#F3E6C8', 1.3);
  craft.bead(66, -20, 5, '#D8402A', 1.4);
  craft.line('M 66 -14 C 66 -2 56 -2 57 -8', INK, 1.8);
  craft.bead(3, 12, 7, accent, 1.5);
});

const brush = cut('brush', [-22, -146, 22, 103], (craft, accent: string) => {
  pole(craft, -92, 84, 6, '#E0CFA0');
  craft.piece('M -9 -92 L 9 -92 C 14 -112 8 -124 2 -138 C -8 -124 -14 -112 -9 -92 Z', { colour: '#2B1B18', light: 0.2 });
  // The collar spans -98 to -88 and hides the seam at -92, where hair and handle meet.
  craft.piece('M -9 -88 L 9 -88 L 7 -98 L -7 -98 Z', { colour: accent });
  craft.bead(0, 88, 5, GOLD, 1.4);
});

const hourglass = cut('hourglass', [-31, -142, 31, 118], (craft, accent: string) => {
  pole(craft, -84, 104, 4.6, WOOD);
  craft.piece('M -18 -128 L 18 -128 L 2 -106 L 18 -84 L -18 -84 L -2 -106 Z', { colour: '#CFE6DA', light: 0.1, dark: 0.1 });
  // The sand has to stay inside the glass, which narrows from 18 at y -128 to 2 at y -106. At -120
  // it is about 12.2 wide on either side, just enough for the 12 used here.
  craft.piece('M -12 -120 L 12 -120 L 0 -107 Z', { colour: accent, edge: 0.8 });
  craft.piece('M -15 -86 L 15 -86 L 0 -97 Z', { colour: accent, edge: 0.8 });
  // The plates come last: they cover the rims of the glass, the foot of the lower heap and the top
  // of the pole.
  craft.piece('M -23 -134 L 23 -134 L 23 -126 L -23 -126 Z', GILT);
  craft.piece('M -23 -86 L 23 -86 L 23 -78 L -23 -78 Z', GILT);
});

const jar = cut('jar', [-46, -78, 46, 16], (craft, accent: string) => {
  craft.piece('M -12 -62 C -36 -52 -38 -14 -16 6 L 16 6 C 38 -14 36 -52 12 -62 Z', { colour: '#4E7E8A', light: 0.35 });
  craft.piece('M -16 -70 L 16 -70 L 12 -58 L -12 -58 Z', { colour: accent, trim: GOLD, band: 1.6 });
});

const abacus = cut('abacus', [-37, -91, 37, 31], (craft, accent: string) => {
  craft.piece('M -26 -80 L 26 -80 L 26 18 L -26 18 Z', { colour: '#E8CFA0' });
  // Each pair is a rod's x and the height of its upper bead. The other four follow at fixed
  // distances, so one number slides the whole rod: -69 puts them at -37, -25, -7 and 5. The upper
  // bead has to stay above the crossbar at -48 and the rest below it.
  for (const [x, top] of [
    [-16, -69],
    [-5, -66],
    [6, -63],
    [17, -65],
  ]) {
    craft.line(`M ${x} -76 L ${x} 14`, INK, 1.4);
    craft.bead(x, top, 4.6, accent, 1);
    for (const below of [32, 44, 62, 74]) craft.bead(x, top + below, 4.6, '#5A3222', 1);
  }
  // Frame and crossbar share one cord, painted last so that the bar runs over the rods.
  cord(craft, 'M -26 -80 L 26 -80 L 26 18 L -26 18 Z M -26 -48 L 26 -48', 5, '#7A2A16');
});

const qin = cut('qin', [-24, -112, 24, 70], (craft, accent: string) => {
  craft.piece('M -14 -98 Q 0 -104 14 -98 L 16 -40 L 13 -28 L 16 -16 L 12 56 Q 0 60 -12 56 L -16 -16 L -13 -28 L -16 -40 Z', {
    colour: '#5A2A1A',
    trim: accent,
    band: 2,
  });
  // The outer strings close in from 6 to 5, as the body narrows from 14 to 12 toward its foot.
  craft.line('M -6 -92 L -5 50 M 0 -94 L 0 50 M 6 -92 L 5 50', LIT, 1.1);
});

const tablet = cut('tablet', [-18, -90, 18, 22], (craft, accent: string) => {
  craft.piece('M -7 12 L 7 12 L 10 -74 Q 0 -82 -10 -74 Z', { colour: '#F3E6C8', light: 0.1, dark: 0.2, trim: accent, band: 1.4 });
  craft.line('M 0 -64 L 0 -8', '#8A6A44', 1.6);
});

const ladle = cut('ladle', [-22, -128, 42, 70], (craft, accent: string) => {
  pole(craft, -92, 56, 5, IRON);
  craft.piece('M -14 -120 L 34 -120 C 34 -98 22 -88 10 -88 C -4 -88 -14 -98 -14 -120 Z', { colour: IRON, light: 0.4 });
  // The filling stays 4 units inside the rim at both ends and sags to -115 in the middle, half way
  // to its control point at -110.
  craft.piece('M -10 -120 L 30 -120 Q 10 -110 -10 -120 Z', { colour: accent, edge: 1 });
});

const saw = cut('saw', [-40, -100, 28, 28], (craft, accent: string) => {
  // Teeth repeat every 16 units, with tips at x 20 and gaps at 13. The frame's arms come later and
  // lie over both ends of the blade.
  craft.piece(
    'M 4 -88 L 13 -88 L 20 -80 L 13 -72 L 20 -64 L 13 -56 L 20 -48 L 13 -40 L 20 -32 L 13 -24 L 20 -16 L 13 -8 L 20 0 L 13 8 L 4 12 Z',
    STEEL,
  );
  for (const shape of [
    'M -32 -92 L 8 -92 L 8 -84 L -32 -84 Z',
    'M -32 8 L 8 8 L 8 18 L -32 18 Z',
    'M -20 -86 L -12 -86 L -12 12 L -20 12 Z',
  ])
    craft.piece(shape, { colour: WOOD });
  // The cord runs from arm to arm, parallel to the blade, with the middle bar between them.
  craft.line('M -30 -86 L -30 10', accent, 2.6);
});

const umbrella = cut('umbrella', [-90, -184, 90, 54], (craft, accent: string) => {
  pole(craft, -166, 40, 4, WOOD);
  // Moves everything painted after it up by 62, so the hem at -58 lands at -120. The pole has to
  // come before this line, since its numbers are not meant to shift. `craft.brush` is the canvas
  // brush, not the tool of that name above.
  craft.brush.translate(0, -62);
  craft.piece(
    'M -82 -58 Q -66 -104 0 -112 Q 66 -104 82 -58 Q 68 -68 54 -58 Q 40 -68 27 -58 Q 13 -68 0 -58 Q -13 -68 -27 -58 Q -40 -68 -54 -58 Q -68 -68 -82 -58 Z',
    { colour: accent, light: 0.35, trim: GOLD, band: 2.2 },
  );
  // The ribs end at x -54, -27, 0, 27 and 54, the inner points of the scalloped hem, and stop 2
  // units short of it.
  craft.line('M 0 -110 L -54 -60 M 0 -110 L -27 -60 M 0 -110 L 0 -60 M 0 -110 L 27 -60 M 0 -110 L 54 -60', mix(accent, INK, 0.5));
  craft.bead(0, -113, 4, GOLD, 1.2);
});

const scroll = cut('scroll', [-14, -76, 70, 44], (craft, accent: string) => {
  craft.piece('M 0 -58 C 24 -66 34 -46 62 -56 L 62 -4 C 36 6 26 -14 0 -4 Z', { colour: '#F6EEDC', light: 0.05, dark: 0.12 });
  craft.line('M 12 -50 L 12 -14 M 22 -48 L 22 -12 M 32 -46 L 32 -12 M 42 -46 L 42 -8', INK, 1.8);
  // The roller covers the sheet's straight edge at x 0, so it has to follow the sheet.
  craft.piece('M -6 -68 L 6 -68 L 6 34 L -6 34 Z', { colour: accent, trim: GOLD, band: 1.8 });
});

const lamp = cut('lamp', [-11, -163, 68, 111], (craft, accent: string) => {
  cord(craft, 'M 0 98 L 0 -126 C 0 -150 26 -152 38 -136', 4.2, WOOD);
  craft.piece(disc(38, -104, 22, 24), { colour: '#F6A040', light: 0.71, dark: 0.1, trim: accent, band: 2 });
  craft.line('M 38 -127 L 38 -81 M 26 -124 Q 18 -104 26 -84 M 50 -124 Q 58 -104 50 -84', '#A8401C');
  // Hangs from -80, the lowest point of the lantern: centre -104 plus half its height, 24.
  craft.tassel(38, -80, 22, 7, accent, 2.6);
  // Covers the lantern's top at -128 and the upper end of the middle rib.
  craft.piece('M 28 -132 L 48 -132 L 46 -124 L 30 -124 Z', { colour: GOLD });
});

/** The reel with the line that holds a kite. */
const reel = cut('reel', [-41, -49, 41, 27], (craft, accent: string) => {
  // Three bars cross at (0, -12), 60 degrees apart. Each reaches about 30 units from there, since
  // 15 and 26 make a diagonal of 30, so the ends lie on one circle.
  cord(craft, 'M -30 -12 L 30 -12 M -15 -38 L 15 14 M 15 -38 L -15 14', 5, WOOD);
  // With radius 19 and width 8 the wound line reaches 23 units out and leaves about 7 of each bar
  // bare.
  cord(craft, disc(0, -12, 19), 8, accent);
  craft.bead(0, -12, 6, GOLD, 1.4);
});

const beam = cut('beam', [-18, -126, 18, 96], (craft, accent: string) => {
  craft.piece('M -8 -118 L 8 -118 L 8 86 L -8 86 Z', { colour: WOOD, light: 0.35 });
  for (const shape of [
    'M -10 -104 L 10 -104 L 10 -94 L -10 -94 Z',
    'M -10 -30 L 10 -30 L 10 -20 L -10 -20 Z',
    'M -10 60 L 10 60 L 10 70 L -10 70 Z',
  ])
    craft.piece(shape, { colour: accent, edge: 1.4 });
});

const drumstick = cut('drumstick', [-22, -80, 22, 36], (craft, accent: string) => {
  pole(craft, -48, 22, 5, WOOD);
  // The head reaches down to -44 and so hides the top of the stick at -48.
  craft.bead(0, -58, 14, accent, 1.8);
  craft.flower(0, -58, 7, LIT);
});

const broom = cut('broom', [-46, -152, 46, 112], (craft, accent: string) => {
  pole(craft, -94, 98, 4.6, WOOD);
  // Points come every 6.3 units, tips and gaps in turn. The gaps stay at -132 while the tips rise
  // from -138 to -144 in the middle and fall again.
  craft.piece(
    'M -6 -88 L -38 -138 L -31.7 -132 L -25.4 -140 L -19.1 -132 L -12.8 -142 L -6.5 -132 L -0.2 -144 L 6.1 -132 L 12.4 -142 L 18.7 -132 L 25 -140 L 31.3 -132 L 37.6 -138 L 6 -88 Z',
    { colour: '#C9A04E', light: 0.35 },
  );
  craft.line('M -2 -96 L -26 -134 M 0 -96 L -8 -138 M 1 -96 L 12 -138 M 3 -96 L 28 -134', '#7A5420', 1.3);
  craft.piece('M -9 -98 L 9 -98 L 7 -86 L -7 -86 Z', { colour: accent });
});

const crook = cut('crook', [-39, -161, 36, 111], (craft, accent: string) => {
  // The control points at -150 lift the bend to about -141 before it comes down to the end of the
  // hook at -124.
  cord(craft, 'M 0 98 L 0 -112 C 0 -150 -28 -148 -24 -124', 5, '#A8763C');
  craft.piece('M 0 -100 L 26 -112 L 22 -98 L 28 -86 L 2 -88 Z', { colour: accent });
});

const oilpot = cut('oilpot', [-40, -63, 52, 30], (craft, accent: string) => {
  craft.piece('M -26 -22 L 22 -26 C 30 -10 26 14 12 20 L -14 20 C -28 12 -32 -6 -26 -22 Z', { colour: '#B87A28', light: 0.5 });
  craft.piece('M 20 -14 C 34 -16 36 -32 44 -38 L 40 -44 C 30 -38 28 -26 18 -24 Z', { colour: '#B87A28', light: 0.5 });
  cord(craft, 'M -20 -22 C -20 -52 16 -52 16 -26', 4, GOLD);
  craft.curl(-2, 0, 6, accent);
});

const banner = cut('banner', [-13, -177, 54, 112], (craft, accent: string) => {
  pole(craft, -160, 98, 4.4, WOOD);
  craft.piece('M -2 -152 L -2 -48 L 22 -58 L 46 -48 L 46 -152 Z', {
    colour: '#F3E6C8',
    light: 0.05,
    dark: 0.14,
    trim: accent,
    band: 3.4,
  });
  // Ring and strokes are centred on x 22, the middle of a cloth that goes from -2 to 46.
  craft.line(disc(22, -118, 13), INK, 2.4);
  craft.line('M 12 -92 L 32 -92 M 12 -84 L 19 -84 M 25 -84 L 32 -84 M 12 -76 L 32 -76', INK, 3);
  craft.bead(0, -164, 5, GOLD, 1.4);
});

const pestle = cut('pestle', [-22, -122, 22, 60], (craft, accent: string) => {
  craft.piece('M -4 50 L 4 50 L 5 -50 C 14 -66 13 -98 8 -108 Q 0 -114 -8 -108 C -13 -98 -14 -66 -5 -50 Z', {
    colour: '#B98A5A',
    light: 0.35,
  });
  craft.piece('M -7 -44 L 7 -44 L 7 -34 L -7 -34 Z', { colour: accent, edge: 1.4 });
});

const rope = cut('rope', [-32, -40, 136, 64], (craft, accent: string) => {
  // The second M starts a new stretch within the same path, so coil and loose end get one cord of
  // the same width and colour.
  cord(craft, `${disc(0, -2, 20, 26)} M 14 12 C 50 50 90 40 124 14`, 6.4, '#C9A04E');
  craft.piece('M 108 2 L 124 2 L 124 24 L 108 24 Z', { colour: accent });
});

const hoe = cut('hoe', [-14, -140, 60, 108], (craft, accent: string) => {
  pole(craft, -122, 94, 5, WOOD);
  craft.piece('M -6 -132 L 18 -132 C 38 -126 50 -108 52 -84 L 30 -90 C 28 -104 20 -114 4 -116 L -6 -116 Z', STEEL);
  craft.bead(0, -100, 4, accent, 1.2);
});

/** They hold a glowing brick. */
const tongs = cut('tongs', [-30, -112, 30, 51], (craft, accent: string) => {
  // The arms mirror each other and cross on the middle line: the one that starts at -5 ends at 6.
  // Both tips stop at -70, the lower edge of the brick.
  cord(craft, 'M -5 38 C -4 0 12 -30 6 -70 M 5 38 C 4 0 -12 -30 -6 -70', 5, IRON);
  craft.piece('M -20 -104 L 20 -104 L 22 -70 L -22 -70 Z', { colour: '#F08A30', light: 0.7, trim: accent, band: 1.6 });
});

const pipe = cut('pipe', [-17, -141, 37, 34], (craft, accent: string) => {
  craft.piece('M -3.4 24 L 3.4 24 L 4 -112 L -4 -112 Z', { colour: '#9CA85A', light: 0.35 });
  craft.line('M -4 -84 L 4 -84 M -4 -50 L 4 -50 M -4 -16 L 4 -16', INK, 2);
  // A dandelion grows out of it.
  for (let i = 0; i < 8; i++) {
    // Eight steps of 45 degrees around (10, -114). For i = 1 both shares are about 0.71, so the
    // seed sits near (21.3, -102.7), one unit beyond the end of its stalk.
    const [x, y] = [Math.cos((i * Math.PI) / 4), Math.sin((i * Math.PI) / 4)];
    craft.line(`M 10 -114 L ${10 + x * 15} ${-114 + y * 15}`, '#8A6A44', 1.4);
    craft.bead(10 + x * 16, -114 + y * 16, 2.8, '#FFF6E4', 0.8);
  }
  craft.bead(0, 6, 4, accent, 1.2);
});

const dice = cut('dice', [-26, -58, 30, 12], (craft, accent: string) => {
  craft.piece('M -18 -8 L -14 -50 L 18 -50 L 22 -8 Q 2 2 -18 -8 Z', { colour: '#5A2416', light: 0.4, trim: GOLD, band: 3 });
  craft.flower(2, -30, 8, accent, '#FFE08A');
});

export const TOOLS = {
  anchor,
  bench,
  oar,
  punt,
  rod,
  brush,
  hourglass,
  jar,
  abacus,
  qin,
  tablet,
  ladle,
  saw,
  umbrella,
  scroll,
  lamp,
  reel,
  beam,
  drumstick,
  broom,
  crook,
  oilpot,
  banner,
  pestle,
  rope,
  hoe,
  tongs,
  pipe,
  dice,
};
