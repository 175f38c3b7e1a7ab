/*
 * Builds the waiting lantern from a glow, a ring and a flame, and gives the node a player with one
 * looping clip. The clip finds its targets by the node names `ring` and `glow`.
 */
import { halo, lamp } from '../../src/art/shell';
import { type Clip, ClipPlayer } from '../../src/engine';
import { group, image } from '../../src/kit';

/** A revolving lantern: its shadows go round for as long as the answer takes. */
const turning: Clip = {
  name: 'turn',
  seconds: 1.6,
  loop: true,
  tracks: [
    {
      path: 'ring',
      property: 'angle',
      keys: [
        [0, 0],
        [1.6, -360],
      ],
    },
    {
      path: 'glow',
      property: 'opacity',
      keys: [
        [0, 150, 'inout'],
        [0.8, 255, 'inout'],
        [1.6, 150],
      ],
    },
  ],
};

export default () => {
  // Both tracks end where they began, -360 degrees looking like 0 and opacity back at 150, so the
  // loop shows no jump.
  const node = group(
    { name: 'waiting', width: 150, height: 150 },
    image(halo(), { name: 'glow', width: 170, height: 170 }),
    image(lamp('ring'), { name: 'ring' }),
    image(lamp('flame'), { name: 'flame' }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [turning];
  // Must equal the clip's own name.
  player.first = 'turn';
  return node;
};
