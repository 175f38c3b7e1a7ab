/*
 * Builds a cloth on a halo and moves the two as one hand in a looping wipe. Only the group is
 * keyed, so both pictures keep together.
 */
import { emblem } from '../../../../src/art/emblem';
import { halo } from '../../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

/**
 * Four sideways strokes of 0.45 each, while the hand sinks from 40 to -40 and climbs back. First
 * and last keys agree, so the loop has no jump.
 */
const wiping: Clip = {
  name: 'slide',
  seconds: 1.8,
  loop: true,
  tracks: [
    {
      path: 'hand',
      property: 'x',
      keys: [
        [0, -70, 'inout'],
        [0.45, 70, 'inout'],
        [0.9, -60, 'inout'],
        [1.35, 70, 'inout'],
        [1.8, -70],
      ],
    },
    {
      path: 'hand',
      property: 'y',
      keys: [
        [0, 40, 'inout'],
        [0.9, -40, 'inout'],
        [1.8, 40],
      ],
    },
  ],
};

/** A cloth that shows how to wipe. */
export default () => {
  const hand = group(
    { name: 'hand' },
    image(halo(), { width: 120, height: 120 }),
    image(emblem('silk'), { width: 76, height: 76 }),
  );
  const node = group({ name: 'slide' }, hand);
  const player = node.addComponent(ClipPlayer);
  player.clips = [wiping];
  return node;
};
