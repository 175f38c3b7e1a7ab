/*
 * Builds a band with a line of words that sways like somebody tipsy and then fades. The swaying
 * clip is exported as a function, so other nodes can use the same movement under their own name
 * and length. The label goes to tipsywords, as it has no text here.
 */
import { noticeBand } from '../../../../src/art/kit';
import { tipsywords } from '../../../../src/beauties/house/tipsywords';
import { type Clip, ClipPlayer, type Key } from '../../../../src/engine';
import { group, image, label } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/** Comes up, sways as she does, and goes. */
export const swaying = (name: string, seconds: number): Clip => {
  // Five evenly spaced angles, growing smaller and ending upright: over 3.6 seconds, 0, 2.4, -1.8,
  // 1.2 and 0 at steps of 0.9.
  const sway: readonly Key[] = [0, 1, 2, 3, 4].map((i) => [(i / 4) * seconds, [0, 2.4, -1.8, 1.2, 0][i], 'inout']);
  // An empty path means the player's own node. The length must exceed 0.7, or the fading keys fall
  // out of order.
  return {
    name,
    seconds,
    tracks: [
      { path: '', property: 'angle', keys: sway },
      {
        path: '',
        property: 'opacity',
        keys: [
          [0, 0],
          [0.3, 255],
          [seconds - 0.4, 255],
          [seconds, 0],
        ],
      },
      {
        path: '',
        property: 'scale',
        keys: [
          [0, 0.6, 'backout'],
          [0.35, 1],
        ],
      },
    ],
  };
};

export default () => {
  const lblWords = label({ name: 'lblWords', type: 'title', size: 42, y: 3, width: 560 });
  const node = group({ name: 'drink01' }, image(noticeBand(660, 92), { width: 660, height: 92 }), lblWords);
  node.addComponent(ClipPlayer).clips = [swaying('drink01', 3.6)];
  node.addComponent(simpleani).bcleanup = true;
  return node.with(tipsywords, { lblWords });
};
