/*
 * Builds a tab with an icon, a title, a countdown and a red dot on a wooden board. A paper card of
 * the same size lies over the board to mark the chosen tab, and the goodchargetypeitem component
 * receives it with the other changing parts.
 */
import { buttonPicture, cardPicture } from '../../../src/art/kit';
import { cordsPicture } from '../../../src/art/tablet';
import { group, image, label, redDot, touchable } from '../../../src/kit';
import { goodchargetypeitem } from '../../../src/offers/payments/goodchargetypeitem';

export const TAB = { width: 212, height: 74 };

/** A tab beside pages of offers: a wooden board, paper while it is chosen, from which the next one hangs. */
export default () => {
  const { width, height } = TAB;
  // Centred 3 below the board's lower edge and added before the board, so the upper part of the
  // cords disappears behind it.
  const nodeGapLine = image(cordsPicture(width - 76), { name: 'nodeGapLine', y: -height / 2 - 3 }).node;
  const selectbg = image(cardPicture('chosen', width, height), { name: 'selectbg', ...TAB }).node;
  const sprIcon = image(null, { name: 'sprIcon', x: -70, y: 1, width: 48, height: 48 });
  // Both texts share a left edge at -36, which keeps them clear of the icon, whose right edge is
  // at -46.
  const beside = { align: 'left', anchor: [0, 0.5], x: -36, width: 136 } as const;
  const lblTitle = label({ name: 'lblTitle', type: 'button', size: 21, ...beside, y: 2 });
  const lblCountDown = label({ name: 'lblCountDown', type: 'number', size: 15, color: '#FFE6A8', ...beside, y: -17 });
  const nodeRedPoint = redDot({ name: 'nodeRedPoint', x: width / 2 - 10, y: height / 2 - 10 });
  const node = group(
    { name: 'goodchargetypeitem', ...TAB },
    nodeGapLine,
    image(buttonPicture('wood', 'normal', width, height), { name: 'bg', ...TAB }),
    selectbg,
    sprIcon,
    lblTitle,
    lblCountDown,
    nodeRedPoint,
  ).with(goodchargetypeitem, { lblTitle, sprIcon, selectbg, nodeGapLine, nodeRedPoint, lblCountDown });
  // No callback is passed, so a tap's effect is not decided here.
  touchable(node);
  return node;
};
