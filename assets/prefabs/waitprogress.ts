/*
 * Builds a lantern with a percentage below it, which waitprogress updates through lblProgress. The
 * ring is turned by a looping clip, while glow and flame stand still.
 */
import { halo, lamp } from '../../src/art/shell';
import { type Clip, ClipPlayer } from '../../src/engine';
import { group, image, label } from '../../src/kit';
import { waitprogress } from '../../src/shell/waiting';

/**
 * One full turn in 2.4 seconds, which is 150 degrees each second; as -360 looks like 0, the repeat
 * is not noticed.
 */
const turning: Clip = {
  name: 'turn',
  seconds: 2.4,
  loop: true,
  tracks: [
    {
      path: 'ring',
      property: 'angle',
      keys: [
        [0, 0],
        [2.4, -360],
      ],
    },
  ],
};

export default () => {
  const lblProgress = label({ name: 'lblProgress', type: 'scenery', size: 22, y: -84, text: '0%' });
  const node = group(
    { name: 'waitprogress', width: 200, height: 210 },
    image(halo(), { name: 'glow', width: 170, height: 170 }),
    image(lamp('ring'), { name: 'ring' }),
    image(lamp('flame'), { name: 'flame' }),
    lblProgress,
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [turning];
  player.first = 'turn';
  return node.with(waitprogress, { lblProgress });
};
