/*
 * Builds one treasure box, which can open or rattle. The prize holder and the plus sign lie
 * between box and lid and start hidden. The two clips move children by name through the player
 * that is shared with treasurehouseitem, and a touch on the box goes to its onTap().
 */
import { boxPicture, lidPicture } from '../../../src/art/fair/boxes';
import { signMedal } from '../../../src/art/kit';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, touchable } from '../../../src/kit';
import { treasurehouseitem } from '../../../src/offers/activities/treasure/treasurehouseitem';
import buildCell from '../pet/petdismissitem';

export const BOX = { width: 76, height: 98 };

/**
 * Each path must match a child's name, here lid or holder. card_2 changes scales alone: it does
 * not show the hidden holder. The rattle ends at angle 0, so the lid rests straight afterwards.
 */
const clips: Clip[] = [
  {
    name: 'card_2',
    seconds: 0.2,
    tracks: [
      {
        path: 'lid',
        property: 'scaleY',
        keys: [
          [0, 1, 'in'],
          [0.2, 0.02],
        ],
      },
      {
        path: 'holder',
        property: 'scale',
        keys: [
          [0, 0.7, 'backout'],
          [0.2, 1],
        ],
      },
    ],
  },
  {
    // Something inside wants out.
    name: 'rattle',
    seconds: 0.6,
    tracks: [
      {
        path: 'lid',
        property: 'angle',
        keys: [
          [0, 0],
          [0.06, 4],
          [0.14, -4],
          [0.22, 3],
          [0.3, -3],
          [0.38, 2],
          [0.46, -2],
          [0.6, 0],
        ],
      },
    ],
  },
];

export default () => {
  const plus = image(signMedal('plus', 40), { name: 'plus', active: false }).node;
  const holder = group({ name: 'holder', active: false });
  // Hung from its top edge, half of 98 above the centre, so the lid folds upwards when scaleY
  // shrinks and swings from the top when it rattles.
  const lid = image(lidPicture(BOX.width, BOX.height), { name: 'lid', anchor: [0.5, 1], y: BOX.height / 2 }).node;
  const node = group({ name: 'treasurehouseitem', ...BOX }, image(boxPicture(BOX.width, BOX.height)), holder, plus, lid);
  const player = node.addComponent(ClipPlayer);
  player.clips = clips;
  const result = node.with(treasurehouseitem, { holder, plus, lid, player, itemprefab: buildCell });
  touchable(node, () => node.getComponent(treasurehouseitem)!.onTap());
  return result;
};
