/*
 * Builds a red dot over a larger halo, whose scale a looping clip of one second swings between 0.8
 * and 1.1.
 */
import { halo } from '../../src/art/shell';
import { type Clip, ClipPlayer } from '../../src/engine';
import { group, image, redDot } from '../../src/kit';

/** Makes a glow throb. */
export const beating: Clip = {
  name: 'beat',
  seconds: 1,
  loop: true,
  tracks: [
    {
      path: 'glow',
      property: 'scale',
      keys: [
        [0, 0.8, 'inout'],
        [0.5, 1.1, 'inout'],
        [1, 0.8],
      ],
    },
  ],
};

/** The red dot of the great entrances: it glows. */
export default () => {
  const node = group(
    { name: 'redpointlight', width: 26, height: 26 },
    image(halo('red'), { name: 'glow', width: 52, height: 52 }),
    redDot({ scale: 1.35 }),
  );
  // The clip finds the halo by the path 'glow' and the player finds the clip by the name 'beat',
  // so each name must change in both places.
  const player = node.addComponent(ClipPlayer);
  player.clips = [beating];
  player.first = 'beat';
  return node;
};
