/*
 * Paints the street, both lantern states and both tallies on one canvas, restoring the brush after
 * each so that their offsets do not add up.
 */
import { nightStreet, watchLantern, watchTally } from './index';

export default async (canvas: HTMLCanvasElement) => {
  [canvas.width, canvas.height] = [1000, 480];
  const brush = canvas.getContext('2d')!;
  const all = [
    [nightStreet(960, 350), 0, 0],
    [watchLantern(true, 93), 0, 360],
    [watchLantern(false, 93), 93, 360],
    [watchTally(false), 220, 360],
    [watchTally(true), 320, 360],
  ] as const;
  for (const [picture, x, y] of all) {
    brush.save();
    brush.translate(x, y);
    picture.paint!(brush);
    brush.restore();
  }
};
