/*
 * Builds a heart that pops up, rises 90 and fades within 0.9 seconds. The clip moves the heart
 * inside the group, so the group itself can be put wherever the touch was.
 */
import { emblem } from '../../../src/art/emblem';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/**
 * The heart stays fully opaque for 0.5 seconds and fades only over the last 0.4, while it is still
 * rising.
 */
const rising: Clip = {
  name: 'love_01',
  seconds: 0.9,
  tracks: [
    {
      path: 'heart',
      property: 'scale',
      keys: [
        [0, 0.2, 'backout'],
        [0.3, 1],
        [0.9, 0.8],
      ],
    },
    {
      path: 'heart',
      property: 'y',
      keys: [
        [0, 0, 'out'],
        [0.9, 90],
      ],
    },
    {
      path: 'heart',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.5, 255],
        [0.9, 0],
      ],
    },
  ],
};

/** A small heart that rises from under the finger. */
export default () => {
  const node = group({ name: 'love_01' }, image(emblem('heart'), { name: 'heart', width: 48, height: 48 }));
  const player = node.addComponent(ClipPlayer);
  player.clips = [rising];
  node.addComponent(simpleani).bEndHide = true;
  return node;
};
