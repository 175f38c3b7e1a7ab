/**
 * A picture is searched for holes in a smaller copy. One pixel of the copy stands for so many of the picture, and so many rows
 * of the copy form a band.
 */
const STEP = 8;
const BAND = 4;
/** Holes smaller than this, in pixels of the copy, are drawn like the rest. */
const HOLE = 10;
/** Pictures that are this full are drawn whole. */
const FULL = 0.8;

let brush: OffscreenCanvasRenderingContext2D | null = null;

/**
 * Boxes around everything that a large picture shows: left, top, right and bottom of each, from 0 to 1. Scenery is full
 * of holes, and a graphics card works as hard on a hole as on a wall. Null when the picture is drawn whole.
 */
export function coverOf(canvas: HTMLCanvasElement | OffscreenCanvas): Float32Array | null {
  const width = Math.ceil(canvas.width / STEP);
  const height = Math.ceil(canvas.height / STEP);
  brush ??= new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;
  [brush.canvas.width, brush.canvas.height] = [width, height];
  // Averages all pixels; a coarser way would overlook a thin line.
  brush.imageSmoothingQuality = 'high';
  brush.drawImage(canvas, 0, 0, canvas.width / STEP, canvas.height / STEP);
  const { data } = brush.getImageData(0, 0, width, height);
  const boxes: number[] = [];
  let area = 0;
  for (let top = 0; top < height; top += BAND) {
    const bottom = Math.min(height, top + BAND);
    const shown = (x: number) => {
      for (let y = top; y < bottom; y++) if (data[(y * width + x) * 4 + 3] > 0) return true;
      return false;
    };
    let [from, last] = [-1, -1];
    const close = () => {
      if (from < 0) return;
      const [left, right] = [Math.max(0, from - 1), Math.min(width, last + 2)];
      boxes.push(left / width, top / height, right / width, bottom / height);
      area += (right - left) * (bottom - top);
      from = -1;
    };
    for (let x = 0; x < width; x++) {
      if (!shown(x)) continue;
      if (from >= 0 && x - last > HOLE) close();
      if (from < 0) from = x;
      last = x;
    }
    close();
  }
  if (area > width * height * FULL) return null;
  // The last pixels of the copy may reach beyond the picture's edge.
  const [w, h] = [(width * STEP) / canvas.width, (height * STEP) / canvas.height];
  return new Float32Array(boxes.map((value, i) => Math.min(1, value * (i % 2 ? h : w))));
}
