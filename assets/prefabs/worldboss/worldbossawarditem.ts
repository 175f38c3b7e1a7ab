/*
 * Builds a small award card with a title, three item cells and a frame that marks it as chosen.
 * Cells, note and frame start hidden, and the worldbossawarditem component receives them to decide
 * what shows.
 */
import { cardPicture } from '../../../src/art/kit';
import { kindChosen } from '../../../src/art/ranking';
import { itemCell } from '../../../src/common/cells';
import { worldbossawarditem } from '../../../src/contests/worldboss/worldbossawarditem';
import { group, image, label, toOwner, touchable } from '../../../src/kit';

export const CARD = { width: 144, height: 96 };

export default () => {
  const lblTitle = label({
    name: 'lblTitle',
    type: 'heading',
    size: 17,
    color: '#8A2E26',
    y: 32,
    width: 134,
    style: { spacing: 0 },
  });
  // Stands at the same height as the cells and would lie across them, so it is meant as their
  // alternative.
  const lblNotInBoard = label({
    name: 'lblNotInBoard',
    type: 'note',
    size: 17,
    tip: 'lookallaward',
    y: -14,
    width: 124,
    lines: 2,
    active: false,
  });
  const cells = [-45, 0, 45].map((x) => itemCell({ x, y: -14, size: 46, tells: false, active: false }));
  // The frame is 14 larger than the card each way, so 7 stands out on every side.
  const nodeSelect = image(kindChosen(CARD.width + 14, CARD.height + 14), { name: 'nodeSelect', active: false }).node;
  const node = group(
    { name: 'btnGet', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    ...[nodeSelect, lblTitle, lblNotInBoard, ...cells],
  );
  touchable(node, toOwner);
  return node.with(worldbossawarditem, { lblTitle, lblNotInBoard, cells, nodeSelect });
};
