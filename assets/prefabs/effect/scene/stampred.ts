/*
 * Builds two curtain halves and a seal, and one clip that draws the halves together, stamps the
 * seal on them and opens them again. Both halves share the same keys, so they meet and part at the
 * same moments.
 */
import { sealPicture } from '../../../../src/art/kit';
import { CURTAIN, stageCurtain } from '../../../../src/art/visits';
import { type Clip, ClipPlayer, type Key } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/** Closed from here to there: whoever stands behind changes meanwhile. */
const drawn: readonly Key[] = [
  [0, 0, 'out'],
  [0.45, 1],
  [0.95, 1, 'in'],
  [1.4, 0],
];
/**
 * The seal waits unseen at 2.4 times its size until the curtain is shut at 0.45, lands at 0.6, and
 * is gone at 1, just as the halves begin to open.
 */
const closing: Clip = {
  name: 'stampred',
  seconds: 1.4,
  tracks: [
    { path: 'left', property: 'scaleX', keys: drawn },
    { path: 'right', property: 'scaleX', keys: drawn },
    {
      path: 'seal',
      property: 'scale',
      keys: [
        [0, 2.4],
        [0.45, 2.4, 'in'],
        [0.6, 1],
      ],
    },
    {
      path: 'seal',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.45, 0],
        [0.55, 255],
        [0.9, 255],
        [1, 0],
      ],
    },
  ],
};

/** A stage curtain that closes, is sealed, and opens again. */
export default () => {
  // Each half is anchored at its outer edge, so growing scaleX draws it from the side towards the
  // middle.
  const half = (side: 'left' | 'right', x: number, anchor: number) =>
    image(stageCurtain(side), { name: side, x, anchor: [anchor, 0.5], ...CURTAIN });
  const node = group(
    { name: 'stampred' },
    half('left', -CURTAIN.width, 0),
    half('right', CURTAIN.width, 1),
    image(sealPicture('妆', 120), { name: 'seal', width: 120, height: 120 }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [closing];
  // Stopped again at once, so the curtain does not run its course while it is being built.
  player.play(closing.name);
  player.stop();
  node.addComponent(simpleani).bEndHide = true;
  return node;
};
