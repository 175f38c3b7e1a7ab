/*
 * Builds the hero's figure for the map, with a light behind it that swells and shrinks. The light
 * runs by itself through its own ClipPlayer, while the player component receives only the figure.
 */
import { HERO } from '../../../src/art/puppet';
import { halo } from '../../../src/art/shell';
import { player } from '../../../src/campaign/map/player';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { figureOf, group, image } from '../../../src/kit';

/**
 * The first and last keys are both 0.86, and the last falls on the clip's full length of 2.3, so
 * the loop closes without a jump.
 */
const breathing: Clip = {
  name: 'glow',
  seconds: 2.3,
  loop: true,
  tracks: [
    {
      path: '',
      property: 'scale',
      keys: [
        [0, 0.86, 'inout'],
        [1.1, 1.04, 'inout'],
        [2.3, 0.86],
      ],
    },
  ],
};

export default () => {
  const light = image(halo(), { name: 'light', y: 62, width: 150, height: 150, additive: true, opacity: 150 }).node;
  const glows = light.addComponent(ClipPlayer);
  glows.clips = [breathing];
  // Has to equal the name inside breathing; change both together.
  glows.first = 'glow';
  const playerani = figureOf(HERO, { name: 'playerani', tall: 104 });
  return group({ name: 'player', width: 80, height: 122, anchor: [0.5, 0] }, light, playerani).with(player, { playerani });
};
