import { finish } from './finish';
import type { Job, Painted } from './painters';
import { Replay } from './replay';

const replay = new Replay();

self.onmessage = ({ data: { id, runs, kept, grey, covers } }: MessageEvent<Job>) => {
  try {
    const canvas = new OffscreenCanvas(1, 1);
    replay.play(runs, kept, canvas);
    const cover = finish(canvas, grey, covers);
    const image = canvas.transferToImageBitmap();
    self.postMessage({ id, image, cover } satisfies Painted, { transfer: [image] });
  } catch (error) {
    self.postMessage({ id, error: String(error) } satisfies Painted);
  }
};
// Ready, unless this browser can't paint here.
if (new OffscreenCanvas(1, 1).getContext('2d')?.roundRect) self.postMessage({ id: 0 } satisfies Painted);
