/*
 * Builds an ink stain that grows and fades in within 0.7 seconds. The blackinkbg component holds
 * the image and its frames, here two washes.
 */
import { inkWash } from '../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image } from '../../../src/kit';
import { blackinkbg } from '../../../src/shell/blackinkbg';

const spreading: Clip = {
  name: 'blackinkbg',
  seconds: 0.7,
  tracks: [
    {
      path: 'inkbg',
      property: 'scale',
      keys: [
        [0, 0.55, 'out'],
        [0.7, 1],
      ],
    },
    {
      path: 'inkbg',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.25, 255],
      ],
    },
  ],
};

export default () => {
  const inkbg = image(inkWash(0), { name: 'inkbg' });
  const node = group({ name: 'blackinkbg', width: 1280, height: 720 }, inkbg).with(blackinkbg, { inkbg });
  // Set through the component, so a builder that reuses this node can give other frames by calling
  // setFrames again, as inkclearing does.
  node.getComponent(blackinkbg)?.setFrames([inkWash(0), inkWash(1)]);
  node.addComponent(ClipPlayer).clips = [spreading];
  return node;
};
