import { twinkle } from '../../../../src/art/cells';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

/** Just on the rim of an activity's medal. */
const RADIUS = 25;

/** Two sparks that run around a round button. */
export default () => {
  const spark = (x: number) => image(twinkle(), { x, width: 34, height: 34, additive: true });
  const node = group({ name: 'ui_light_1' }, group({ name: 'sparks' }, spark(-RADIUS), spark(RADIUS)));
  const player = node.addComponent(ClipPlayer);
  const round = [
    [0, 0],
    [3, -360],
  ] as const;
  player.clips = [{ name: 'run', seconds: 3, loop: true, tracks: [{ path: 'sparks', property: 'angle', keys: round }] }];
  player.first = 'run';
  return node;
};
