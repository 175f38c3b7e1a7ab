/*
 * Draws a contact sheet of motions onto a canvas: each row is one figure in one motion, each
 * column that motion frozen at one moment. A row's figure data is built once and then drawn again
 * for each moment, so the columns differ only in time. The rows stand 250 apart and the columns
 * 204, with the ground line and the labels placed by the same steps.
 */
import { drawFigure, generalFigure } from './index';

/** One of each family, then all the other motions; moments in milliseconds. */
const ROWS: readonly (readonly [id: number, animation: string, moments: readonly number[]])[] = [
  [20005, 'attack01', [0, 100, 200, 266, 300, 334, 400, 500, 660, 800]],
  [20043, 'attack01', [0, 100, 220, 283, 310, 334, 420, 500, 660, 800]],
  [20003, 'attack01', [0, 150, 266, 380, 420, 467, 560, 680, 840, 1020]],
  [20034, 'attack01', [0, 100, 180, 250, 283, 320, 367, 520, 660, 816]],
  [20018, 'attack01', [0, 120, 220, 283, 320, 367, 440, 540, 700, 860]],
  [20033, 'attack01', [0, 120, 260, 400, 450, 484, 540, 620, 740, 860]],
  [20053, 'attack01', [0, 100, 220, 283, 310, 334, 420, 500, 660, 815]],
  [20040, 'attack01', [0, 120, 240, 320, 400, 450, 484, 600, 800, 1030]],
  [20035, 'attack02', [0, 260, 480, 640, 760, 900, 968, 1200, 1600, 2150]],
  [20035, 'beattack01', [0, 40, 80, 160, 260, 330, 400, 500, 620, 760]],
  [20038, 'hurt', [0, 30, 66, 100, 166, 220, 280, 340, 400, 460]],
  [20015, 'block', [0, 40, 70, 120, 180, 240, 300, 380, 450, 516]],
  [20016, 'dodge', [0, 50, 84, 140, 180, 220, 320, 400, 500, 600]],
  [20031, 'dead', [0, 90, 180, 260, 340, 400, 460, 520, 580, 660]],
  [20001, 'dead', [0, 90, 180, 260, 340, 400, 460, 520, 580, 660]],
  [20031, 'revive', [0, 200, 400, 480, 560, 640, 760, 860, 980, 1100]],
  [20001, 'victory', [0, 100, 200, 283, 360, 430, 500, 680, 1200, 2000]],
  [20014, 'walk', [0, 60, 120, 180, 240, 300, 360, 420, 480, 540]],
  [20009, 'walk', [0, 60, 120, 180, 240, 300, 360, 420, 480, 540]],
  [20040, 'walk', [0, 60, 120, 180, 240, 300, 360, 420, 480, 540]],
  [20014, 'idle', [0, 240, 480, 720, 960, 1200, 1440, 1680, 1920, 2160]],
  [20018, 'greet', [0, 300, 600, 900, 1200, 1500, 1800, 2100, 2400]],
  [20035, 'greet', [0, 300, 600, 900, 1200, 1500, 1800, 2100, 2400]],
  [20043, 'greet', [0, 300, 600, 900, 1200, 1500, 1800, 2100, 2400]],
  [20013, 'drink', [0, 200, 400, 600, 800, 1000, 1200, 1300, 1400, 1600]],
];

export default async (canvas: HTMLCanvasElement) => {
  // Ten columns fit: the last one stands at 170 + 9 * 204 = 2006. A row with more moments would
  // run off the right edge.
  canvas.width = 2150;
  canvas.height = ROWS.length * 250 + 20;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F2E4C4';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  brush.font = '14px serif';
  for (const [row, [id, animation, moments]] of ROWS.entries()) {
    const data = generalFigure(id);
    // The ground line of a row, 222 below its top: 222 for the first row, 472 for the second. The
    // 28 left beneath it hold the labels.
    const foot = row * 250 + 222;
    brush.fillStyle = '#7A5420';
    brush.fillRect(20, foot, 2110, 1);
    brush.fillText(`${id} ${animation}`, 20, foot + 18);
    for (const [i, moment] of moments.entries()) {
      brush.fillText(String(moment), 215 + i * 204, foot + 18);
      // Saved and restored around each figure, or the shift and the scale of 0.6 would pile up
      // from one column to the next.
      brush.save();
      brush.translate(170 + i * 204, foot);
      brush.scale(0.6, 0.6);
      // The table counts in milliseconds and the figure in seconds, so 266 becomes 0.266.
      drawFigure(brush, data, { hidden: ['halo'], animation, time: moment / 1000 });
      brush.restore();
    }
  }
};
