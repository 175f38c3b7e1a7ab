import { coverOf } from './cover';

type Canvas = HTMLCanvasElement | OffscreenCanvas;

/** In pictures with at least so many pixels it pays to leave out the holes when drawing. */
const LARGE = 200_000;

/** Finishes a painted canvas. For a large picture it gives the boxes that aren't holes, if `covers` asks for them. */
export function finish(canvas: Canvas, grey: boolean, covers: boolean): Float32Array | null {
  if (grey) drainColour(canvas);
  return covers && canvas.width * canvas.height >= LARGE ? coverOf(canvas) : null;
}

/** Leaves light and shade, and the outline as it is. */
function drainColour(canvas: Canvas): void {
  const brush = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const shape = new OffscreenCanvas(canvas.width, canvas.height);
  shape.getContext('2d')!.drawImage(canvas, 0, 0);
  brush.resetTransform();
  brush.globalAlpha = 1;
  brush.globalCompositeOperation = 'saturation';
  brush.fillStyle = '#808080';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  brush.globalCompositeOperation = 'destination-in';
  brush.drawImage(shape, 0, 0);
}
