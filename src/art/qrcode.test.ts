/*
 * Draws the code into a bare pixel array through a minimal brush and reads it back with a decoder,
 * so the test proves the geometry of the squares and not their colour, as the brush blackens each
 * rectangle as soon as it is asked for.
 */
import scan from 'jsqr';
import { expect, test } from 'vitest';
import type { Brush } from '../engine';
import { qrPicture } from './qrcode';

const SIDE = 260;
const MARGIN = 32;
const WIDTH = SIDE + 2 * MARGIN;

/** What a camera sees of the code on white paper. */
function photograph(text: string): Uint8ClampedArray {
  const pixels = new Uint8ClampedArray(WIDTH * WIDTH * 4).fill(255);
  const rect = (left: number, top: number, width: number, height: number) => {
    // Only red, green and blue are set to 0; alpha keeps its 255.
    for (let y = top; y < top + height; y++)
      for (let x = left; x < left + width; x++) pixels.set([0, 0, 0], ((y + MARGIN) * WIDTH + x + MARGIN) * 4);
  };
  qrPicture(text, SIDE).paint!({ rect, beginPath() {}, fill() {} } as unknown as Brush);
  return pixels;
}

test.each(['weixin://wxpay/bizpayurl?pr=4kRtz0a', `https://pay.example/?order=${'7'.repeat(180)}`])(
  '%s can be scanned',
  (text) => {
    expect(scan(photograph(text), WIDTH, WIDTH)?.data).toBe(text);
  },
);
