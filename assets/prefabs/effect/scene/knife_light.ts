/*
 * Builds a half-second flash from two pictures, a wide glow with a thin edge above it, tilted
 * together by 24 degrees. The clip finds them by child name, so 'glow' and 'edge' must stay the
 * same in the tracks and in the group.
 */
import { bladeFlash } from '../../../../src/art/prologue';
import { halo } from '../../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

/**
 * The glow peaks as the edge reaches full length at 0.14; the edge is thickest a little later, at
 * 0.18, when 44 becomes about 106 high.
 */
const cutting: Clip = {
  name: 'knife_light',
  seconds: 0.5,
  tracks: [
    {
      path: 'edge',
      property: 'scaleX',
      keys: [
        [0, 0, 'out'],
        [0.14, 1],
        [0.5, 1.1],
      ],
    },
    {
      path: 'edge',
      property: 'scaleY',
      keys: [
        [0, 1],
        [0.18, 2.4, 'in'],
        [0.5, 0],
      ],
    },
    {
      path: 'glow',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.14, 255],
        [0.5, 0],
      ],
    },
  ],
};

/** One stroke of a blade from corner to corner of the screen. */
export default () => {
  const node = group(
    { name: 'knife_light', angle: 24 },
    image(halo(), { name: 'glow', width: 2200, height: 420 }),
    image(bladeFlash(), { name: 'edge', width: 2200, height: 44 }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [cutting];
  return node;
};
