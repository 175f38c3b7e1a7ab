import { halo, lamp } from '../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';

/** The lamp over the title breathes. */
const breathing: Clip = {
  name: 'breathe',
  seconds: 3.2,
  loop: true,
  tracks: [
    {
      path: 'glow',
      property: 'scale',
      keys: [
        [0, 2.4, 'inout'],
        [1.6, 2.8, 'inout'],
        [3.2, 2.4],
      ],
    },
    {
      path: 'flame',
      property: 'scale',
      keys: [
        [0, 1, 'inout'],
        [0.8, 1.08, 'inout'],
        [1.6, 0.97, 'inout'],
        [3.2, 1],
      ],
    },
  ],
};

/** The game's name, 320 × 200, with its lamp burning above. */
export default () => {
  const node = group(
    { name: 'gametitle', width: 320, height: 200 },
    image(halo(), { name: 'glow', scale: 2.4 }),
    image(lamp('flame'), { name: 'flame', y: 84, width: 46, height: 58 }),
    label({ type: 'title', text: '栖灯城', size: 96, outline: true }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [breathing];
  player.first = 'breathe';
  return node;
};
