/*
 * Paints jobs beside the page's thread and answers each under its own id, with a picture or the
 * error's text. One replay serves all jobs, since later runs may draw canvases kept from earlier
 * ones.
 */
import { finish } from './finish';
import type { Job, Painted } from './painters';
import { Replay } from './replay';

const replay = new Replay();

self.onmessage = async ({ data: { id, runs, kept, grey, covers, copies } }: MessageEvent<Job>) => {
  try {
    const canvas = new OffscreenCanvas(1, 1);
    replay.play(runs, kept, canvas);
    const cover = finish(canvas, grey, covers);
    const image = copies ? await createImageBitmap(canvas) : canvas.transferToImageBitmap();
    self.postMessage({ id, image, cover } satisfies Painted, { transfer: [image] });
  } catch (error) {
    self.postMessage({ id, error: String(error) } satisfies Painted);
  }
};
const first = new OffscreenCanvas(1, 1);
const brush = first.getContext('2d');
// Ready, unless this browser can't paint here.
if (brush?.roundRect) {
  // The page reads this pixel back to choose the value of `copies` for its jobs.
  brush.fillStyle = 'rgba(255,255,255,0.25)';
  brush.fillRect(0, 0, 1, 1);
  self.postMessage({ id: 0, image: first.transferToImageBitmap() } satisfies Painted);
}
