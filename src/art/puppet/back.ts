import { cut, GOLD, INK, LIT, mix } from './craft';
import type { Pattern } from './patterns';

/** A back flag, upright: pole, three-cornered cloth and a ribbon. The pivot is the pole's foot. */
export const flag = cut('flag', [-50, -132, 30, 8], (craft, colour: string, ribbon: string) => {
  craft.ribbon('M 0 -106 C -14 -112 -20 -100 -32 -106 C -38 -109 -42 -106 -46 -104', 3, ribbon);
  craft.piece('M -2.2 2 L 2.2 2 L 2 -112 L -2 -112 Z', { colour: GOLD, edge: 1.4, light: 0.4 });
  craft.piece('M 2 -104 L 2 -42 L -34 -50 Z', { colour, trim: GOLD, band: 3.6 });
  craft.curl(-9, -64, 4.4, LIT, true);
  craft.piece('M 0 -128 C 5 -122 5 -116 0 -110 C -5 -116 -5 -122 0 -128 Z', { colour: '#FFE08A', edge: 1.4 });
});

/** A ring of light behind the head of those who have grown; in the last form flames rise from it. */
export const nimbus = cut('nimbus', [-84, -132, 84, 36], (craft, metal: string, burns: boolean) => {
  const { brush } = craft;
  brush.translate(2, -48);
  brush.scale(1.28, 1.28);
  for (let i = 0; burns && i < 12; i++) {
    brush.save();
    brush.rotate((i * Math.PI) / 6);
    craft.piece('M -10 -40 C -13 -48 -4 -50 -7 -60 C 4 -56 2 -50 7 -52 C 9 -48 11 -44 10 -40 Z', {
      colour: i % 2 ? '#F2B33C' : '#E0602A',
      light: 0.4,
      dark: 0.1,
      edge: 1.4,
    });
    brush.restore();
  }
  for (const [width, colour] of [
    [7, INK],
    [4, metal],
    [1.2, LIT],
  ] as const) {
    brush.beginPath();
    brush.arc(0, 0, 41, 0, Math.PI * 2);
    brush.lineWidth = width;
    brush.strokeStyle = colour;
    brush.stroke();
  }
});

/** Long cape from the shoulders to the calves. */
export const cape = cut('cape', [-60, -10, 24, 168], (craft, colour: string, pattern: Pattern, trim: string) => {
  craft.piece('M -8 0 L 14 0 L 14 146 Q 0 152 -16 148 Q -32 158 -48 146 C -40 116 -32 60 -26 30 C -24 14 -18 4 -8 0 Z', {
    colour,
    pattern,
    trim,
    band: 3.4,
    dark: 0.3,
  });
  craft.line('M -14 30 C -20 70 -24 110 -30 146', mix(colour, INK, 0.5), 1);
});

/** Quiver behind the shoulder with three feathered arrows. */
export const quiver = cut('quiver', [-36, -40, 24, 84], (craft, accent: string) => {
  craft.brush.save();
  craft.brush.rotate(-0.24);
  for (const [x, lean, colour] of [
    [-8, -0.14, accent],
    [8, 0.14, accent],
    [0, 0, '#F6EEDC'],
  ] as const) {
    craft.brush.save();
    craft.brush.translate(x, 0);
    craft.brush.rotate(lean);
    craft.piece('M -1 6 L 1 6 L 1 -14 L -1 -14 Z', { colour: '#E8D2A0', edge: 1.2 });
    craft.piece('M 0 -8 L -6 -14 L -6 -28 L 0 -34 L 6 -28 L 6 -14 Z', { colour, edge: 1.4 });
    craft.line('M 0 -30 L 0 -10', INK, 0.8);
    craft.brush.restore();
  }
  craft.piece('M -12 2 L 12 2 L 9 74 L -9 74 Z', { colour: '#7A2A16', trim: GOLD, band: 2.8 });
  craft.brush.restore();
});
