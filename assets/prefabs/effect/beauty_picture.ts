/*
 * Builds a portrait scroll that unrolls over a darkened screen, stays, and fades. One clip drives
 * it all by node name, so the names given to the nodes must match the paths in the tracks. Nothing
 * here starts the clip; whoever uses the node has to play it.
 */
import { portraitSheet, SCROLL, scrollRod } from '../../../src/art/fight/window';
import { shade } from '../../../src/art/kit';
import { beautyPicture } from '../../../src/art/puppet';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { EVERYWHERE, group, image, window } from '../../../src/kit';

const PORTRAYED = 30006;
const [DOWN, STAYS, END] = [1.2, 5, 5.6];
/**
 * Half the scroll's height: the upper rod sits at TOP and the lower one ends at -TOP, which
 * centres the open scroll on the node.
 */
const TOP = SCROLL.height / 2;

const unrolling: Clip = {
  name: 'beauty_picture',
  seconds: END,
  tracks: [
    {
      path: 'veil',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.3, 190],
        [STAYS, 190],
        [END, 0],
      ],
    },
    {
      path: 'scroll',
      property: 'height',
      keys: [
        [0.2, 0, 'inout'],
        [DOWN, SCROLL.height],
      ],
    },
    {
      path: 'foot',
      property: 'y',
      keys: [
        [0.2, TOP, 'inout'],
        [DOWN, -TOP],
      ],
    },
    ...['scroll', 'head', 'foot'].map((path) => ({
      path,
      property: 'opacity' as const,
      keys: [
        [0, 0],
        [0.2, 255],
        [STAYS, 255],
        [END, 0],
      ] as const,
    })),
  ],
};

/** A portrait comes down from its rod: a woman without a shadow, and threads that end above her. */
export default () => {
  // Measured from the window's top edge, where its anchor is, so her lower edge ends 42 above the
  // bottom of the open scroll.
  const figure = image(beautyPicture(PORTRAYED, 'half'), { y: 42 - SCROLL.height, width: 308, height: 448, anchor: [0.5, 0] });
  const node = group(
    { name: 'beauty_picture' },
    image(shade(1), { name: 'veil', ...EVERYWHERE }),
    window(
      { name: 'scroll', width: SCROLL.width, height: SCROLL.height, y: TOP, anchor: [0.5, 1] },
      image(portraitSheet(), { y: -SCROLL.height / 2 }),
      figure,
    ),
    image(scrollRod(), { name: 'head', y: TOP }),
    image(scrollRod(), { name: 'foot', y: -TOP }),
  );
  node.addComponent(ClipPlayer).clips = [unrolling];
  return node;
};
