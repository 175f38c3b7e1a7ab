import { type Craft, cut, GOLD, INK, LIT, mix } from './craft';

const STEEL = '#C9D2D2';
const WOOD = '#B5371F';

/** Lacquered pole with gold rings. */
function pole(craft: Craft, top: number, foot: number, width = 4.6, colour = WOOD): void {
  const half = width / 2;
  craft.piece(`M ${-half} ${top} L ${half} ${top} L ${half} ${foot} L ${-half} ${foot} Z`, {
    colour,
    light: 0.25,
    dark: 0.2,
    edge: 1.5,
  });
  for (let y = top + 16; y < foot - 4; y += 24) craft.line(`M ${-half + 0.6} ${y} L ${half - 0.6} ${y}`, '#FFD56A', 3);
  craft.bead(0, foot, width * 0.7, GOLD, 1.3);
}

/** Horsehair bound under a blade. */
function tuft(craft: Craft, y: number, colour: string): void {
  craft.piece(`M -3 ${y} C -10 ${y + 6} -9 ${y + 16} -7 ${y + 22} L 7 ${y + 22} C 9 ${y + 16} 10 ${y + 6} 3 ${y} Z`, { colour });
  craft.line(`M 0 ${y + 3} L 0 ${y + 20} M -2 ${y + 4} L -4 ${y + 20} M 2 ${y + 4} L 4 ${y + 20}`, mix(colour, INK, 0.5), 0.8);
  craft.bead(0, y, 3, GOLD, 1.2);
}

const blade = { colour: STEEL, light: 0.12, dark: 0.18 };

const spear = cut('spear', [-22, -172, 22, 104], (craft, accent: string) => {
  pole(craft, -118, 94);
  craft.piece('M 0 -164 C 6 -150 9 -138 4 -124 L -4 -124 C -9 -138 -6 -150 0 -164 Z', blade);
  craft.line('M 0 -156 L 0 -126', '#7A8688', 1);
  tuft(craft, -122, accent);
});

const halberd = cut('halberd', [-22, -176, 40, 104], (craft, accent: string) => {
  pole(craft, -118, 94);
  craft.piece(
    'M 3 -136 L 12 -137 C 10 -144 12 -152 16 -158 C 32 -146 32 -124 18 -112 C 13 -118 11 -124 12 -129 L 3 -129 Z',
    blade,
  );
  craft.piece('M 0 -168 C 6 -154 9 -140 4 -124 L -4 -124 C -9 -140 -6 -154 0 -168 Z', blade);
  craft.line('M 0 -160 L 0 -126', '#7A8688', 1);
  tuft(craft, -122, accent);
});

const glaive = cut('glaive', [-22, -178, 36, 104], (craft, accent: string) => {
  pole(craft, -112, 94);
  craft.piece('M -5 -114 C -8 -134 -6 -156 8 -170 C 9 -160 16 -152 22 -144 C 24 -130 16 -118 5 -114 Z', blade);
  craft.line('M 0 -120 C -2 -138 2 -152 9 -162', '#7A8688', 1);
  craft.bead(4, -126, 2.6, GOLD, 1);
  tuft(craft, -114, accent);
});

const axe = cut('axe', [-24, -84, 38, 62], (craft) => {
  pole(craft, -74, 52, 5);
  craft.piece('M 2 -64 L 12 -68 C 14 -76 20 -80 26 -80 C 36 -64 36 -46 26 -30 C 18 -32 13 -38 12 -44 L 2 -48 Z', blade);
  craft.line('M 24 -74 C 31 -62 31 -48 24 -36', '#7A8688', 1);
  craft.piece('M -2 -62 L -14 -66 L -12 -48 L -2 -50 Z', { colour: GOLD, light: 0.4 });
});

function sword(craft: Craft, wide: boolean): void {
  craft.piece('M -2.6 2 L 2.6 2 L 2.6 16 L -2.6 16 Z', { colour: WOOD, edge: 1.5 });
  craft.piece(
    wide ? 'M -5 -4 C -9 -40 -3 -72 9 -96 C 11 -66 10 -32 5 -4 Z' : 'M -4 -4 L -4.5 -84 L 0 -98 L 4.5 -84 L 4 -4 Z',
    blade,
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
  const rim = Array.from({ length: 16 }, (_, i) => {
    const angle = (i * Math.PI) / 8;
    const r = i % 2 ? 18 : 22.5;
    return `${(Math.cos(angle) * r).toFixed(1)} ${(-50 + Math.sin(angle) * r).toFixed(1)}`;
  });
  craft.piece(`M ${rim.join(' L ')} Z`, { colour: GOLD, trim: mix(accent, '#6A140E', 0.4), band: 2.6, light: 0.4 });
  craft.flower(0, -50, 11, mix(accent, '#B5241A', 0.5), '#FFE08A', 0.9);
});

const STAVE = 'M -14 -92 C 2 -84 11 -58 11 -30 C 10 -14 4 -8 3 0 C 4 8 10 16 8 32 C 6 58 -8 74 -22 84';

function bow(craft: Craft, accent: string, drawn: boolean): void {
  craft.line(drawn ? 'M -14 -92 L -66 -2 L -22 84' : 'M -14 -92 L -22 84', '#7A5A3A', 1);
  craft.ribbon(STAVE, 6.4, WOOD);
  craft.brush.save();
  craft.brush.lineCap = 'butt';
  craft.brush.setLineDash([4, 19]);
  craft.line(STAVE, '#FFE08A', 6.2);
  craft.brush.restore();
  craft.piece('M -1 -10 L 8 -10 L 8 10 L -1 10 Z', { colour: accent, edge: 1.4 });
  craft.bead(-14, -92, 4, GOLD, 1.4);
  craft.bead(-22, 84, 4, GOLD, 1.4);
  if (!drawn) return;
  craft.line('M -66 -2 L 26 -2', INK, 3.4);
  craft.line('M -64 -2 L 24 -2', '#E8C98A', 1.5);
  craft.piece('M 22 -7 L 36 -2 L 22 3 Z', { ...blade, edge: 1.2 });
  craft.piece('M -66 -2 L -58 -8 L -46 -8 L -52 -2 L -46 4 L -58 4 Z', { colour: accent, edge: 1.2 });
}

const bowPart = cut('bow', [-36, -102, 24, 96], (craft, accent: string) => bow(craft, accent, false));
export const bowDrawn = cut('bowdrawn', [-76, -102, 44, 96], (craft, accent: string) => bow(craft, accent, true));

const fan = cut('fan', [-56, -80, 62, 30], (craft, accent: string) => {
  craft.piece('M -2.5 0 L 2.5 0 L 2 22 L -2 22 Z', { colour: GOLD, edge: 1.3 });
  const order = [-3, 3, -2, 2, -1, 1, 0];
  for (const i of order) {
    craft.brush.save();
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
  craft.bead(0, -2, 8, mix(accent, '#B5241A', 0.4), 1.5);
  craft.bead(0, -2, 3, GOLD, 0.8);
});

const staff = cut('staff', [-26, -128, 26, 122], (craft, accent: string) => {
  pole(craft, -92, 112, 4.4, '#8A5A30');
  craft.line('M 0 -92 C -20 -96 -18 -122 2 -122 C 18 -122 18 -102 6 -102', INK, 7.4);
  craft.line('M 0 -92 C -20 -96 -18 -122 2 -122 C 18 -122 18 -102 6 -102', GOLD, 4.2);
  craft.bead(3, -110, 4.4, '#8FD0C0', 1.3);
  for (const [x, y] of [
    [-14, -98],
    [-9, -91],
  ])
    craft.bead(x, y, 3, mix(accent, LIT, 0.2), 1.1);
});

export const WEAPONS = { spear, halberd, glaive, axe, sword: straight, sabre, mace, bow: bowPart, fan, staff };
export type Weapon = keyof typeof WEAPONS;

/** Round shield on the far arm. */
export const shield = cut('shield', [-38, -38, 38, 38], (craft, main: string, second: string) => {
  const disc = (r: number) =>
    `M ${r} 0 C ${r} ${r * 0.552} ${r * 0.552} ${r} 0 ${r} C ${-r * 0.552} ${r} ${-r} ${r * 0.552} ${-r} 0 C ${-r} ${-r * 0.552} ${-r * 0.552} ${-r} 0 ${-r} C ${r * 0.552} ${-r} ${r} ${-r * 0.552} ${r} 0 Z`;
  craft.piece(disc(31), { colour: second, trim: GOLD, band: 4 });
  craft.piece(disc(21), { colour: main, shadow: false, edge: 1.3 });
  for (let i = 0; i < 4; i++) craft.curl(Math.cos(i * 1.57 + 0.6) * 13, Math.sin(i * 1.57 + 0.6) * 13, 4, LIT, i % 2 === 1, 1.3);
  craft.bead(0, 0, 6.5, GOLD, 1.5);
});
