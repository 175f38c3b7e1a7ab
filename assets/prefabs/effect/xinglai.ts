import { eyelid } from '../../../src/art/prologue';
import { type Clip, ClipPlayer, stage } from '../../../src/engine';
import { group, image } from '../../../src/kit';
import { simpleani } from '../../../src/shell/widgets/simpleani';

/** Closed lids cover the screen; open, they are outside of it. */
const [SHUT, OPEN] = [300, 1300];
const lid = (path: string, side: 1 | -1): Clip['tracks'][number] => ({
  path,
  property: 'y',
  keys: [
    [0, side * SHUT],
    [0.5, side * SHUT, 'inout'],
    [1.1, side * 430, 'inout'],
    [1.5, side * SHUT],
    [1.8, side * SHUT, 'inout'],
    [2.5, side * 560, 'inout'],
    [2.8, side * 470, 'in'],
    [3.6, side * OPEN],
  ],
});

/** They cover so much of the height; upright tablets show more. */
const COVERED = 1600;

/** Two heavy eyelids that open at the third try. */
export default () => {
  const size = { width: 3000, height: 1100 };
  const upper = image(eyelid(), { name: 'upper', ...size, y: SHUT }).node;
  const lower = image(eyelid(), { name: 'lower', ...size, y: -SHUT }).node;
  lower.scaleY = -1;
  const node = group({ name: 'xinglai', scale: Math.max(1, stage.size.height / COVERED) }, upper, lower);
  const player = node.addComponent(ClipPlayer);
  player.clips = [{ name: 'xinglai', seconds: 3.6, tracks: [lid('upper', 1), lid('lower', -1)] }];
  node.addComponent(simpleani).bcleanup = true;
  return node;
};
