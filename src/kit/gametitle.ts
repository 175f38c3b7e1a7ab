/*
 * Builds the golden title label and, on request, a node that stacks a halo, a flame and that
 * label, with a looping clip to move the lights. The clip finds its targets by name: its track
 * paths `glow` and `flame` must match the names given to the two images in `burningTitle`. Offsets
 * and widths derive from `size`, so the whole scales together.
 */
import { GOLD_LIGHT, VERMILION_DEEP } from '../art/brush';
import { halo, lamp } from '../art/shell';
import { type Clip, ClipPlayer, type Label, type Node } from '../engine';
import { group, image, label, type Place } from '.';

/** The game's name, written in gold. */
export const gameTitle = (size: number): Label =>
  label({
    name: 'gametitle',
    type: 'title',
    text: '栖灯城',
    size,
    style: {
      gradient: ['#FFF3C0', '#F0A63A'],
      outline: { color: VERMILION_DEEP, width: Math.round(size / 16) },
      shadow: { color: GOLD_LIGHT, x: 0, y: 0, blur: size / 5 },
    },
  });

/** The lamp over the name breathes. */
const breathing = (glow: number): Clip => ({
  name: 'breathe',
  seconds: 3.2,
  loop: true,
  tracks: [
    {
      path: 'glow',
      property: 'scale',
      keys: [
        [0, glow, 'inout'],
        [1.6, glow * 1.18, 'inout'],
        [3.2, glow],
      ],
    },
    {
      path: 'flame',
      property: 'scale',
      keys: [
        [0, 1, 'inout'],
        [0.8, 1.07, 'inout'],
        [1.6, 0.97, 'inout'],
        [3.2, 1],
      ],
    },
  ],
});

/** The game's name with its lamp burning above. */
export function burningTitle(size: number, place: Place): Node {
  // Shared by the halo's resting scale and the clip's first and last keys, so the loop starts and
  // ends without a jump: size 82 gives 2, swelling to 2.36 at half time.
  const glow = size / 41;
  const flame = image(lamp('flame'), { name: 'flame', y: size * 0.85, width: size / 2, height: size * 0.63 });
  const node = group(place, image(halo(), { name: 'glow', scale: glow }), flame, gameTitle(size));
  const player = node.addComponent(ClipPlayer);
  player.clips = [breathing(glow)];
  player.first = 'breathe';
  return node;
}
