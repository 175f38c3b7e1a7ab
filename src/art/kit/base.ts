/*
 * Holds what the kit's pictures have in common: the function that wraps a painter into a
 * `Picture`, the colour tables for buttons and qualities, and two helpers that work on a brush.
 * Painting is put off: `picture` only stores the painter beside its key and size.
 */
import type { Brush, Picture } from '../../engine/picture';
import { fade, mix, scoop } from '../brush';
import { blend } from './surface';

export type ButtonKind = 'red' | 'jade' | 'gold' | 'wood';

export type ButtonState = 'normal' | 'hover' | 'pressed' | 'disabled';

export type Quality = 1 | 2 | 3 | 4 | 5 | 6;

type Slice = readonly [number, number, number, number];

/**
 * The size becomes part of the key, as in `kit/button/red/hover/140x50`. Anything else that
 * changes the painting must be in `key`, or two different pictures share one name. A single
 * `slice` number counts for all four values, and without one the result has no `slice` property at
 * all.
 */
export const picture = (
  key: string,
  width: number,
  height: number,
  paint: (brush: Brush) => void,
  slice?: number | Slice,
): Picture => ({
  key: `kit/${key}/${width}x${height}`,
  width,
  height,
  paint,
  ...(slice !== undefined && { slice: typeof slice === 'number' ? ([slice, slice, slice, slice] as const) : slice }),
});

/** The colour of a button's text, by the kind of button. */
export const buttonText: Record<ButtonKind | 'disabled', string> = {
  red: '#FFF0C8',
  jade: '#FFF6D6',
  gold: '#4A1E0C',
  wood: '#F6DFAE',
  disabled: '#E9E0CC',
};

/**
 * Light, base and deep, in the order in which the painters take them apart.
 */
export const buttonColours: Record<ButtonKind, readonly [string, string, string]> = {
  red: ['#E8583A', '#B62A1C', '#7E150E'],
  jade: ['#6FB08A', '#2F7A5E', '#174A38'],
  gold: ['#F7D27A', '#D79A34', '#8E5A18'],
  wood: ['#8A5A40', '#5A3222', '#2E150D'],
};

/** Metal of the frame, light and dark of the tile, and the name's colour on paper. */
export const qualityColours: Record<Quality, { metal: string; light: string; dark: string; name: string }> = {
  1: { metal: '#CFC6B4', light: '#8E8474', dark: '#4E473E', name: '#6A5E50' },
  2: { metal: '#5DAA4E', light: '#4E8A4A', dark: '#1E4A2C', name: '#2F7A34' },
  3: { metal: '#3E8FD0', light: '#3A78AE', dark: '#163A62', name: '#1F62A0' },
  4: { metal: '#A45BD0', light: '#8A4AB4', dark: '#3E1A5E', name: '#7A2FA8' },
  5: { metal: '#EFAE2E', light: '#D99A2E', dark: '#7A4410', name: '#B06A08' },
  6: { metal: '#E2402A', light: '#C8382A', dark: '#5E100E', name: '#B8200F' },
};

/** The frame of a tile or card in a quality's metal, `thick` wide, around what was painted before. */
export function metalFrame(
  brush: Brush,
  width: number,
  height: number,
  thick: number,
  radius: number,
  metal: string,
  studs: boolean,
): void {
  const at = (inset: number) => scoop(brush, inset, inset, width - inset * 2, height - inset * 2, radius);
  // The dark stroke is 1.6 wider than the metal on the same line, so 0.8 of it shows on either
  // side. With `thick` 4 the centre lies at 3.6, the dark band runs from 0.8 to 6.4 and the metal
  // from 1.6 to 5.6.
  const middle = 1.6 + thick / 2;
  brush.lineWidth = thick + 1.6;
  brush.strokeStyle = '#1E0A06';
  at(middle);
  brush.stroke();
  const [light, deep] = [mix(metal, '#FFFFFF', 0.55), mix(metal, '#1E0A06', 0.42)];
  brush.lineWidth = thick;
  brush.strokeStyle = blend(
    brush,
    0,
    0,
    width,
    height,
    light,
    metal,
    mix(metal, '#FFFFFF', 0.32),
    mix(metal, deep, 0.55),
    metal,
    deep,
  );
  at(middle);
  brush.stroke();
  brush.lineWidth = 0.7;
  brush.strokeStyle = fade('#FFFFFF', 0.4);
  at(middle - thick * 0.22);
  brush.stroke();
  if (!studs) return;
  const size = thick * 1.15;
  // The studs sit inward from the band's centre line by 0.62 of the corner radius: with `thick` 4
  // and radius 10, at 9.8 from both edges.
  const off = middle + radius * 0.62;
  for (const [x, y] of [
    [off, off],
    [width - off, off],
    [off, height - off],
    [width - off, height - off],
  ]) {
    brush.beginPath();
    brush.moveTo(x, y - size);
    brush.lineTo(x + size, y);
    brush.lineTo(x, y + size);
    brush.lineTo(x - size, y);
    brush.closePath();
    brush.fillStyle = blend(brush, x - size, y - size, x + size, y + size, '#FFFFFF', light, metal);
    brush.fill();
    brush.lineWidth = 1.1;
    brush.strokeStyle = '#2A120A';
    brush.stroke();
  }
}

/**
 * Only lays the path; the caller fills or strokes it. Half the shorter side as radius makes the
 * ends full half circles.
 */
export function pill(brush: Brush, x: number, y: number, width: number, height: number): void {
  brush.beginPath();
  brush.roundRect(x, y, width, height, Math.min(width, height) / 2);
}
