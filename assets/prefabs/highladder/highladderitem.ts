import { highladderitem } from '../../../src/contests/highladder/highladderitem';
import { highladderplayeritem } from '../../../src/contests/highladder/highladderplayeritem';
import { group } from '../../../src/kit';
import buildPlayer from './highladderplayeritem';

/** Tall enough for a parasol. */
export const PAGE = { width: 1180, height: 560 };
const APART = 232;
/** How much lower each rung is than the one before it. */
const STEP = 16;
/** Where players stand above the middle. */
const ABOVE = 22;

/** Five rungs, the highest at the left. */
export default () => {
  const players = [-2, -1, 0, 1, 2].map(
    (i) =>
      buildPlayer()
        .setPosition(i * APART, ABOVE - i * STEP)
        .getComponent(highladderplayeritem)!,
  );
  return group({ name: 'highladderitem', ...PAGE }, ...players).with(highladderitem, { players });
};
