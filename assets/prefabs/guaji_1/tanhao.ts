/*
 * Builds a sign that hops above a head, either the exclamation mark of the default export or a
 * picture given by another prefab.
 */
import { exclamation } from '../../../src/art/map/travel';
import { type Clip, ClipPlayer, type Picture } from '../../../src/engine';
import { group, image } from '../../../src/kit';

/**
 * The sign grows to full size in 0.2 seconds, hops 12 units and then 7, and rests from 0.7 until
 * the loop starts again at 0.9.
 */
const hop = (name: string): Clip => ({
  name,
  seconds: 0.9,
  loop: true,
  tracks: [
    {
      path: 'sign',
      property: 'scale',
      keys: [
        [0, 0.3, 'backout'],
        [0.2, 1],
        [0.9, 1],
      ],
    },
    {
      path: 'sign',
      property: 'y',
      keys: [
        [0, 0, 'out'],
        [0.2, 12, 'in'],
        [0.4, 0, 'out'],
        [0.55, 7, 'in'],
        [0.7, 0],
      ],
    },
  ],
});

/** A sign that hops above somebody's head. */
export function overhead(name: string, picture: Picture, [width, height]: readonly [number, number]) {
  const node = group({ name, width, height }, image(picture, { name: 'sign', width, height }));
  const player = node.addComponent(ClipPlayer);
  player.clips = [hop(name)];
  // The clip carries the name of the node, so both come from the one argument and cannot differ.
  player.first = name;
  return node;
}

/** Something lies on the way. */
export default () => overhead('tanhao', exclamation(), [40, 48]);
