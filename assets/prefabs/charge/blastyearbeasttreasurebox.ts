/*
 * Builds one treasure box of the beast page: a chest with a value beneath it, and a player with
 * two clips, one that loops while the box waits and one for its opening. A tap is passed on to the
 * component, which holds the player and the chest pictures and so decides what follows.
 */
import { emblem } from '../../../src/art/emblem';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';
import { blastyearbeasttreasurebox } from '../../../src/offers/activities/beast/blastyearbeasttreasurebox';

const CHEST = { width: 74, height: 82 };

/**
 * Six keys, 0.07 seconds apart, that begin and end upright. `shake(0.1, 9)` gives 0 at 0.1, then
 * 9, -9, 9, -9, and 0 again at 0.45; the waiting chest then rests until 2.4.
 */
const shake = (from: number, far: number) => [0, 1, -1, 1, -1, 0].map((side, i) => [from + i * 0.07, side * far] as const);
/**
 * The tracks find the chest by its node name, so `icon` must keep it. Opening ends at a scale of
 * 1.2, not 1.
 */
const clips: Clip[] = [
  {
    name: 'waits',
    seconds: 2.4,
    loop: true,
    tracks: [{ path: 'icon', property: 'angle', keys: [[0, 0], ...shake(0.1, 9), [2.4, 0]] }],
  },
  {
    name: 'opens',
    seconds: 0.7,
    tracks: [
      { path: 'icon', property: 'angle', keys: [[0, 0], ...shake(0, 12), [0.7, 0]] },
      {
        path: 'icon',
        property: 'scale',
        keys: [
          [0.3, 1, 'in'],
          [0.6, 1.35, 'out'],
          [0.7, 1.2],
        ],
      },
    ],
  },
];

export default () => {
  const iconFrames = ['item_chest_11', 'item_chest_12', 'item_openchest_12'].map(emblem);
  const icon = image(iconFrames[0], { name: 'icon', y: 8, width: 60, height: 60 });
  const lblValue = label({ name: 'lblValue', type: 'number', size: 17, color: '#FFF0CC', y: -32, width: 76, outline: true });
  const node = group({ name: 'blastyearbeasttreasurebox', ...CHEST }, icon, lblValue);
  const player = node.addComponent(ClipPlayer);
  player.clips = clips;
  const result = node.with(blastyearbeasttreasurebox, { icon, lblValue, player, iconFrames });
  // The component is looked up when the tap comes, not while the box is built.
  touchable(node, () => node.getComponent(blastyearbeasttreasurebox)!.onTap());
  return result;
};
