import { encode } from 'uqr';
import type { Picture } from '../engine';

/**
 * A text that another device can scan. It survives the loss of a third of its squares, and is black on whatever lies
 * below: that has to be light, also for four squares around it.
 */
export const qrPicture = (text: string, side: number): Picture => ({
  key: `qr/${side}/${text}`,
  width: side,
  height: side,
  paint(brush) {
    const { data, size } = encode(text, { ecc: 'H', border: 0 });
    const step = side / size;
    brush.fillStyle = '#000';
    const from = (at: number) => Math.floor(at * step);
    const length = (at: number) => Math.ceil((at + 1) * step) - from(at);
    // One shape: squares that are filled one by one show seams at odd sizes of the screen.
    brush.beginPath();
    data.forEach((line, row) => {
      line.forEach((dark, column) => {
        if (dark) brush.rect(from(column), from(row), length(column), length(row));
      });
    });
    brush.fill();
  },
});
