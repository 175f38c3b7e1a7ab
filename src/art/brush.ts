import type { Brush } from '../engine/picture';

/** Colours that every painter shares. */
export const INK = '#2A120A';
export const PAPER = '#F3E6C8';
export const LIT = '#FFE8B4';
export const MOON = '#F2E9C4';
export const TEXT = '#3E2415';
export const TEXT2 = '#7A5A38';
export const GOLD = '#E0AA3E';
export const GOLD_LIGHT = '#FFE08A';
export const GOLD_DARK = '#8A5A18';
export const VERMILION = '#D8402A';
export const VERMILION_DEEP = '#8A1E14';

/** Names of the three typefaces: brush for great titles, display for buttons and boards, text for the rest. */
export const FONT_BRUSH = 'Ma Shan Zheng';
export const FONT_DISPLAY = 'ZCOOL XiaoWei';
export const FONT_TEXT = 'Noto Serif SC';

/** A repeatable stream of numbers from 0 to 1, the same for the same name on every machine. */
export function dice(seed: string): () => number {
  let a = 2166136261;
  for (let i = 0; i < seed.length; i++) a = Math.imul(a ^ seed.charCodeAt(i), 16777619);
  return () => {
    a = (a + 0x6d2b79f5) | 0;
    let t = Math.imul(a ^ (a >>> 15), 1 | a);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

const channels = (hex: string) => [1, 3, 5].map((i) => Number.parseInt(hex.slice(i, i + 2), 16));

/** The colour that lies `share` of the way from one to the other. */
export function mix(from: string, to: string, share: number): string {
  const [a, b] = [channels(from), channels(to)];
  return `#${a
    .map((v, i) =>
      Math.round(v + (b[i] - v) * share)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

export function fade(hex: string, opacity: number): string {
  const [r, g, b] = channels(hex);
  return `rgba(${r},${g},${b},${opacity})`;
}

/** The house's one corner: a quarter circle bitten inward. Leaves the path open for fill or stroke. */
export function scoop(brush: Brush, x: number, y: number, width: number, height: number, radius: number): void {
  brush.beginPath();
  brush.moveTo(x + radius, y);
  brush.lineTo(x + width - radius, y);
  brush.arc(x + width, y, radius, Math.PI, Math.PI / 2, true);
  brush.lineTo(x + width, y + height - radius);
  brush.arc(x + width, y + height, radius, -Math.PI / 2, Math.PI, true);
  brush.lineTo(x + radius, y + height);
  brush.arc(x, y + height, radius, 0, -Math.PI / 2, true);
  brush.lineTo(x, y + radius);
  brush.arc(x, y, radius, Math.PI / 2, 0, true);
  brush.closePath();
}

/** The house's one ornament: a spiral of `turns`, starting at its eye. */
export function curl(brush: Brush, x: number, y: number, radius: number, turns = 1.6, start = 0, mirrored = false): void {
  brush.beginPath();
  const steps = Math.ceil(turns * 14);
  for (let i = 0; i <= steps; i++) {
    const share = i / steps;
    const angle = start + (mirrored ? -1 : 1) * share * turns * Math.PI * 2;
    const r = radius * (0.12 + 0.88 * share);
    brush.lineTo(x + Math.cos(angle) * r, y + Math.sin(angle) * r);
  }
}
