/*
 * Shows sceneries on a plain canvas and times their sheets. show paints each sheet at stage size
 * on a canvas of its own, then scales it into a clipped 16:9 frame; the default export stacks two
 * states of the city.
 */
import type { Scenery } from './stage';

/** Draws a scenery as the game shows it, and reports sheets that take long to paint. */
export function show(brush: CanvasRenderingContext2D, scenery: Scenery, left: number, top: number, width: number): void {
  const scale = width / 1280;
  let total = 0;
  brush.save();
  brush.beginPath();
  brush.rect(left, top, width, 720 * scale);
  brush.clip();
  for (const layer of scenery.layers) {
    const canvas = new OffscreenCanvas(Math.ceil(layer.picture.width), Math.ceil(layer.picture.height));
    const own = canvas.getContext('2d');
    if (!own) continue;
    const start = performance.now();
    layer.picture.paint?.(own);
    // Reading a pixel back makes the canvas finish its pending drawing, so that the time includes
    // it.
    own.getImageData(0, 0, 1, 1);
    const spent = performance.now() - start;
    total += spent;
    if (spent > 60) console.log(`${scenery.key} ${layer.name}: ${Math.round(spent)} ms`);
    // From centre-based to top-left coordinates: a sheet 1664 wide at x = 0 starts at -192, and
    // the clip cuts that overhang.
    const x = left + (640 + layer.x - layer.picture.width / 2) * scale;
    const y = top + (360 - layer.y - layer.picture.height / 2) * scale;
    brush.drawImage(canvas, x, y, layer.picture.width * scale, layer.picture.height * scale);
  }
  brush.restore();
  console.log(`${scenery.key}: ${scenery.layers.length} sheets, ${Math.round(total)} ms`);
}

export default async (canvas: HTMLCanvasElement) => {
  const { cityScenery } = await import('./city');
  canvas.width = 1280;
  canvas.height = 1440;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  show(brush, cityScenery(false), 0, 0, 1280);
  show(brush, cityScenery(true), 0, 720, 1280);
};
