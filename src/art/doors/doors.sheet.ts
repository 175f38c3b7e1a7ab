/*
 * Lays out seven houses, four to a row, and puts lanterns and butterflies into the free eighth
 * cell.
 */
import { butterfly, DOORWAY, darkHouse, doorSheet, HOUSE, houseFront, paperLantern } from './index';

/** Houses of the courtyard, lived in and empty. */
export default async (canvas: HTMLCanvasElement) => {
  // The 0 belongs to no beauty: it picks the dark house and the unlit sheet.
  const houses = [30005, 30006, 30004, 30007, 30008, 30001, 0];
  canvas.width = 4 * 330;
  canvas.height = 2 * 440;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#B0708A';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const put = (x: number, y: number, paint: (target: typeof brush) => void) => {
    brush.save();
    brush.translate(x, y);
    paint(brush);
    brush.restore();
  };
  for (const [i, id] of houses.entries()) {
    const [x, y] = [(i % 4) * 330, Math.floor(i / 4) * 440];
    // The sheet comes before the house, whose doorway is left unpainted. It goes 65 in and 77 + 27
    // = 104 down, where that doorway begins.
    put(x + 65, y + (HOUSE.height - DOORWAY.height) / 2 - DOORWAY.y, doorSheet(id > 0).paint!);
    put(x, y, (id ? houseFront(id) : darkHouse()).paint!);
  }
  for (const [i, it] of [paperLantern(true), paperLantern(false), paperLantern(true, true), paperLantern(false, true)].entries())
    put(1000 + i * 50, 500, it.paint!);
  for (const [i, it] of [butterfly(true), butterfly(false)].entries()) put(1000 + i * 50, 640, it.paint!);
};
