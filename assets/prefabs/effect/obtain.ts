/*
 * Builds a tilted seal that is stamped down in half a second and then stays, since its clip has no
 * fading out. It isn't started here.
 */
import { sealPicture } from '../../../src/art/kit';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';

/**
 * The seal lands slightly too small, at 0.92, and grows back to 1, which makes the blow felt.
 */
const stamped: Clip = {
  name: 'obtain',
  seconds: 0.5,
  tracks: [
    {
      path: 'seal',
      property: 'scale',
      keys: [
        [0, 2.6, 'in'],
        [0.22, 0.92, 'out'],
        [0.5, 1],
      ],
    },
    {
      path: 'seal',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.2, 255],
      ],
    },
  ],
};

/** A seal comes down on what is the player's own now. */
export default () => {
  const seal = image(sealPicture('得', 110), { name: 'seal', x: -300, y: 200, angle: 12 });
  const node = group({ name: 'obtain' }, seal);
  node.addComponent(ClipPlayer).clips = [stamped];
  return node;
};
