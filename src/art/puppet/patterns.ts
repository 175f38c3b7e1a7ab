/*
 * Covers a box with a repeated motif in one colour. Each entry of PATTERNS gives the size of a
 * cell, the way of painting and a function that only adds outlines to the current path. openwork
 * walks the cells in shifted rows, gathers their outlines and paints them together at the end.
 */
import type { Brush } from '../../engine/picture';

/** Openwork punched into leather and lit from behind: three for armour, three for cloth. */
export type Pattern = 'scales' | 'mesh' | 'coins' | 'clouds' | 'flowers' | 'waves';

export const ARMOUR = ['coins', 'scales', 'mesh'] as const;
export const CLOTH = ['flowers', 'clouds', 'waves'] as const;

/**
 * Must neither begin a path nor paint, as the cells of a whole box share one path. x and y are the
 * middle of the motif, before the growth is applied.
 */
type Draw = (brush: Brush, x: number, y: number, cell: number, odd: boolean) => void;

const full = Math.PI * 2;

function dot(brush: Brush, x: number, y: number, radius: number): void {
  // Starts on the rim of the circle; otherwise a line would join it to the shape drawn before.
  brush.moveTo(x + radius, y);
  brush.arc(x, y, radius, 0, full);
}

/** Width and height of a cell, how the brush is used, and what one cell holds. */
const PATTERNS: Record<Pattern, { cell: readonly [number, number]; line: number; opacity: number; draw: Draw }> = {
  scales: {
    cell: [7, 5.6],
    line: 1.15,
    opacity: 0.78,
    // The lower half of a circle of radius 3.5. Neighbours touch, and the shifted rows, 5.6 apart,
    // set each scale between two of the row above.
    draw: (brush, x, y, cell) => {
      brush.moveTo(x + cell / 2, y);
      brush.arc(x, y, cell / 2, 0, Math.PI);
    },
  },
  mesh: {
    cell: [8.5, 6.4],
    line: 0,
    opacity: 0.92,
    draw: (brush, x, y, cell) => {
      const s = cell * 0.3;
      for (const [dx, dy] of [
        [-s, s * 0.8],
        [s, s * 0.8],
        [0, -s * 0.9],
      ]) {
        brush.moveTo(x + dx, y + dy - s * 0.85);
        brush.lineTo(x + dx + s * 0.85, y + dy + s * 0.7);
        brush.lineTo(x + dx - s * 0.85, y + dy + s * 0.7);
        brush.closePath();
      }
    },
  },
  coins: {
    cell: [11, 5.5],
    line: 1.15,
    opacity: 0.86,
    // The radius is half a cell, so rings in a row touch; rows lie only half a cell apart, so they
    // overlap into coins.
    draw: (brush, x, y, cell) => {
      dot(brush, x, y, cell * 0.5);
      dot(brush, x, y, 0.5);
    },
  },
  clouds: {
    cell: [23, 16],
    line: 1.6,
    opacity: 0.9,
    draw: (brush, x, y, _cell, odd) => {
      const side = odd ? -1 : 1;
      // A spiral of 14 short lines, from radius 0.8 out to 4.4 through 8 radians. Odd rows are
      // mirrored by side, and the line after the loop draws the tail.
      for (let i = 0; i <= 14; i++) {
        const angle = -0.4 + (i / 14) * 8;
        const r = 0.8 + (3.6 * i) / 14;
        brush[i ? 'lineTo' : 'moveTo'](x + side * Math.cos(angle) * r, y + Math.sin(angle) * r);
      }
      brush.lineTo(x - side * 6.5, y + 4.6);
    },
  },
  flowers: {
    cell: [19, 15],
    line: 0,
    opacity: 0.95,
    draw: (brush, x, y) => {
      // Five petals 72 degrees apart, the first pointing up, each an ellipse turned to lie along
      // its own direction.
      for (let i = 0; i < 5; i++) {
        const angle = -Math.PI / 2 + (i * full) / 5;
        const [px, py] = [x + Math.cos(angle) * 3.3, y + Math.sin(angle) * 3.3];
        brush.moveTo(px, py);
        brush.ellipse(px, py, 2.3, 1.45, angle, 0, full);
      }
      // 9.5 is half of the cell's 19, so the dot sits midway between two flowers.
      dot(brush, x + 9.5, y, 0.9);
    },
  },
  waves: {
    cell: [13, 6.2],
    line: 1,
    opacity: 0.82,
    draw: (brush, x, y, cell) => {
      // Three arches inside each other, with radii 6.5, 4.03 and 1.69 for a cell of 13. Each
      // starts at its left end, where the arc begins.
      for (const share of [0.5, 0.31, 0.13]) {
        brush.moveTo(x - cell * share, y);
        brush.arc(x, y, cell * share, Math.PI, full);
      }
    },
  },
};

/** Fills the box with a pattern; the caller has clipped to the leather. Small figures take larger cells. */
export function openwork(
  brush: Brush,
  pattern: Pattern,
  [left, top, right, bottom]: readonly [number, number, number, number],
  detail: number,
  lit: string,
): void {
  const { cell, line, opacity, draw } = PATTERNS[pattern];
  // Cloth motifs are large already and only grow a little.
  const grow = cell[0] > 15 ? 1 + (detail - 1) * 0.35 : detail;
  brush.save();
  brush.translate(left, top);
  // Motif, spacing and line width grow together: with a detail of 2, scales double while flowers
  // grow by 1.35.
  brush.scale(grow, grow);
  // Measured in cells after growth, with one more than fits, since motifs are centred on their
  // points and odd rows are shifted. A width of 70 with cells of 7 gives 11 columns. What sticks
  // out is left to the caller's clip.
  const [columns, rows] = [(right - left) / grow / cell[0] + 1, (bottom - top) / grow / cell[1] + 1];
  // One path for the whole box, painted once. Painting cell by cell would make overlapping lines
  // denser, because the opacity is below 1.
  brush.beginPath();
  for (let row = 0; row < rows; row++) {
    const shift = row % 2 ? cell[0] / 2 : 0;
    for (let column = 0; column < columns; column++)
      draw(brush, column * cell[0] + shift, (row + 0.5) * cell[1], cell[0], row % 2 === 1);
  }
  brush.globalAlpha = opacity;
  // A line width of 0 marks the patterns that are filled instead of drawn in outline.
  if (line) {
    brush.lineWidth = line;
    brush.strokeStyle = lit;
    brush.stroke();
  } else {
    brush.fillStyle = lit;
    brush.fill();
  }
  brush.restore();
}
