import { type Clip, ClipPlayer } from '../../../src/engine';
import { brawl, brawlers } from './dajia';

/** The dust settles. */
const settling: Clip = {
  name: 'smoke_2',
  seconds: 0.5,
  tracks: [
    {
      path: '',
      property: 'scale',
      keys: [
        [0, 0.8, 'out'],
        [0.5, 1.05],
      ],
    },
    {
      path: '',
      property: 'opacity',
      keys: [
        [0, 255, 'in'],
        [0.5, 0],
      ],
    },
  ],
};

/** The avatar disappears in a cloud of dust with somebody, and has his money when it settles. */
export default () => {
  const node = brawlers('smoke_1');
  node.addComponent(ClipPlayer).clips = [{ ...brawl, name: 'smoke_1', loop: false }, settling];
  return node;
};
