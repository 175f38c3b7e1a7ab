/*
 * Builds a looping hint: a hand dips, a ring spreads from the point it touches, and a halo
 * breathes behind them. One clip of 1.2 seconds keeps the three in step, and it is set as the
 * player's first.
 */
import { pointingHand, touchRing } from '../../../../src/art/city';
import { halo } from '../../../../src/art/shell';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/**
 * The hand is at its deepest at 0.3, just as the ring appears. Hand and halo end where they began;
 * the ring's size does jump when the loop restarts, but its opacity is 0 then.
 */
const click: Clip = {
  name: 'click',
  seconds: 1.2,
  loop: true,
  tracks: [
    {
      path: 'click_01',
      property: 'scale',
      keys: [
        [0, 0.4],
        [0.3, 0.4, 'out'],
        [1, 1.15],
        [1.2, 1.15],
      ],
    },
    {
      path: 'click_01',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.28, 0],
        [0.32, 255],
        [1, 0],
        [1.2, 0],
      ],
    },
    {
      path: 'click_02',
      property: 'x',
      keys: [
        [0, 34, 'inout'],
        [0.3, 24, 'out'],
        [0.6, 34],
        [1.2, 34],
      ],
    },
    {
      path: 'click_02',
      property: 'y',
      keys: [
        [0, -40, 'inout'],
        [0.3, -29, 'out'],
        [0.6, -40],
        [1.2, -40],
      ],
    },
    {
      path: 'click_03',
      property: 'scale',
      keys: [
        [0, 0.9, 'inout'],
        [0.6, 1.15, 'inout'],
        [1.2, 0.9],
      ],
    },
  ],
};

/** A hand taps again and again. The light behind it is for dark screens only. */
export default () => {
  // Children are drawn in order, so the halo lies lowest and the hand on top. The hand's place
  // equals the clip's first keys, 34 and -40.
  const node = group(
    { name: 'click' },
    image(halo(), { name: 'click_03', opacity: 150 }),
    image(touchRing(), { name: 'click_01' }),
    image(pointingHand(), { name: 'click_02', x: 34, y: -40, scale: 0.72 }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [click];
  player.first = 'click';
  node.addComponent(simpleani);
  return node;
};
