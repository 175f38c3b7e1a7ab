/*
 * Builds a looping hint of a hand that swipes from right to left. Hand and halo share one group,
 * so a single pair of tracks moves and fades both.
 */
import { pointingHand } from '../../../../src/art/city';
import { halo } from '../../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/**
 * The hand travels from 200 to -120 and is invisible from 1.5 on. The jump back to 200 at the
 * loop's end therefore isn't seen.
 */
const swipe: Clip = {
  name: 'click_shift',
  seconds: 1.6,
  loop: true,
  tracks: [
    {
      path: 'hand',
      property: 'x',
      keys: [
        [0, 200],
        [0.3, 200, 'inout'],
        [1.2, -120],
        [1.6, -120],
      ],
    },
    {
      path: 'hand',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.25, 255],
        [1.2, 255],
        [1.5, 0],
        [1.6, 0],
      ],
    },
  ],
};

/** A hand swipes to the left, again and again. */
export default () => {
  const node = group(
    { name: 'click_shift', width: 500, height: 130 },
    group({ name: 'hand' }, image(halo(), { opacity: 170 }), image(pointingHand(), { x: 36, y: -42 })),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [swipe];
  player.first = 'click_shift';
  node.addComponent(simpleani);
  return node;
};
