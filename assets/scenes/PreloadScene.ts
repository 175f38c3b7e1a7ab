/*
 * Builds the loading screen, a lantern whose ring turns over a percentage that starts at 0%, and
 * leaves the rest to `preloadscene`.
 */
import { halo, lamp } from '../../src/art/shell';
import { type Clip, ClipPlayer } from '../../src/engine';
import { group, image, label, sceneRoot } from '../../src/kit';
import { preloadscene } from '../../src/shell/preloadscene';

/**
 * The path must match the child named `ring`. As -360 looks the same as 0, the loop closes without
 * a jump.
 */
const turning: Clip = {
  name: 'turn',
  seconds: 2,
  loop: true,
  tracks: [
    {
      path: 'ring',
      property: 'angle',
      keys: [
        [0, 0],
        [2, -360],
      ],
    },
  ],
};

export default () => {
  const lantern = group(
    { name: 'lantern' },
    image(halo(), { name: 'glow', width: 180, height: 180 }),
    image(lamp('ring'), { name: 'ring' }),
    image(lamp('flame'), { name: 'flame' }),
  );
  const player = lantern.addComponent(ClipPlayer);
  player.clips = [turning];
  // Has to equal the clip's name.
  player.first = 'turn';
  const percent = label({ name: 'percent', type: 'scenery', size: 20, text: '0%', y: -92 });
  return sceneRoot(lantern, percent).with(preloadscene);
};
