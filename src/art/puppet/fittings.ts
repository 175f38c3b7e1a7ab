import { type Craft, GOLD, INK, mix } from './craft';

// What smiths, joiners and rope makers add to things and loads.

export const STEEL = { colour: '#C9D2D2', light: 0.12, dark: 0.18 };
export const GILT = { colour: GOLD, light: 0.4 };
export const IRON = '#6E6660';
export const WOOD = '#8A5A30';
export const LACQUER = '#B5371F';

/** A pole with gold rings and a knob at its foot. */
export function pole(craft: Craft, top: number, foot: number, width = 4.6, colour = LACQUER): void {
  const half = width / 2;
  craft.piece(`M ${-half} ${top} L ${half} ${top} L ${half} ${foot} L ${-half} ${foot} Z`, {
    colour,
    light: 0.25,
    dark: 0.2,
    edge: 1.5,
  });
  let rings = '';
  for (let y = top + 16; y < foot - 4; y += 24) rings += `M ${-half + 0.6} ${y} L ${half - 0.6} ${y} `;
  craft.line(rings, '#FFD56A', 3);
  craft.bead(0, foot, width * 0.7, GOLD, 1.3);
}

/** Horsehair bound under a blade. */
export function tuft(craft: Craft, y: number, colour: string): void {
  craft.piece(`M -3 ${y} C -10 ${y + 6} -9 ${y + 16} -7 ${y + 22} L 7 ${y + 22} C 9 ${y + 16} 10 ${y + 6} 3 ${y} Z`, { colour });
  craft.line(`M 0 ${y + 3} L 0 ${y + 20} M -2 ${y + 4} L -4 ${y + 20} M 2 ${y + 4} L 4 ${y + 20}`, mix(colour, INK, 0.5), 0.8);
  craft.bead(0, y, 3, GOLD, 1.2);
}

/** Anything round and long: rope, bent wood, wire. */
export function cord(craft: Craft, shape: string, width: number, colour: string): void {
  craft.line(shape, INK, width + 3);
  craft.line(shape, colour, width);
}

/** An ellipse as a path. */
export function disc(x: number, y: number, rx: number, ry = rx): string {
  const [cx, cy] = [rx * 0.552, ry * 0.552];
  const [left, top, right, foot] = [x - rx, y - ry, x + rx, y + ry];
  return `M ${right} ${y} C ${right} ${y + cy} ${x + cx} ${foot} ${x} ${foot} C ${x - cx} ${foot} ${left} ${y + cy} ${left} ${y} C ${left} ${y - cy} ${x - cx} ${top} ${x} ${top} C ${x + cx} ${top} ${right} ${y - cy} ${right} ${y} Z`;
}
