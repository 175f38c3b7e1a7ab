import type { Point } from '../../engine';

const CELL = 18;
const [ROWS, COLUMNS] = [61, 107];
const STRAIGHT = 10;
const SLANTING = 14;
/** In the order in which they are looked at: rows and columns away. */
const NEIGHBOURS = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
] as const;

interface Cell {
  readonly row: number;
  readonly column: number;
  /** From the start, and with what is still to come. */
  cost: number;
  whole: number;
  parent: Cell | null;
}

/** The way over open ground from cell to cell, beginning at the goal; empty when there is none. */
export function searchRoad(startX: number, startY: number, goalX: number, goalY: number): Point[] {
  const cellAt = (value: number) => Math.ceil(value / CELL);
  const [row, column] = [cellAt(goalY), cellAt(goalX)];
  const start: Cell = { row: cellAt(startY), column: cellAt(startX), cost: 0, whole: 0, parent: null };
  if (start.row === row && start.column === column) return [{ x: goalX, y: goalY }];
  const keyOf = (cell: Pick<Cell, 'row' | 'column'>) => cell.row * COLUMNS + cell.column;
  const closed = new Set<number>();
  const known = new Map([[keyOf(start), start]]);
  /** The most promising one is the last. */
  const open = [start];
  while (open.length && !open.some((cell) => cell.row === row && cell.column === column)) {
    const current = open.pop()!;
    closed.add(keyOf(current));
    for (const [down, right] of NEIGHBOURS) {
      const place = { row: current.row + down, column: current.column + right };
      const isOutside = place.row < 0 || place.row >= ROWS || place.column < 0 || place.column >= COLUMNS;
      if (isOutside || closed.has(keyOf(place))) continue;
      const cost = current.cost + (down && right ? SLANTING : STRAIGHT);
      const left = STRAIGHT * (Math.abs(row - place.row) + Math.abs(column - place.column));
      const before = known.get(keyOf(place));
      if (before && before.cost <= cost) continue;
      const next = Object.assign(before ?? place, { cost, whole: cost + left, parent: current });
      if (before) continue;
      known.set(keyOf(place), next);
      open.push(next);
    }
    open.sort((a, b) => b.whole - a.whole);
  }
  const road: Point[] = [];
  for (let cell = open.at(-1) ?? null; cell; cell = cell.parent)
    road.push({ x: cell.column * CELL + CELL / 2, y: cell.row * CELL + CELL / 2 });
  return road;
}
