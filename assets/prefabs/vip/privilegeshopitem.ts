/*
 * Builds the tall card of one offer and hands its widgets to the privilegeshopitem component
 * through `with`. The keys given there are the component's fields, so they must keep these names.
 * Node names, positions and starting pictures are settled here, while texts, cells and the picture
 * of `box` are left open for the component to fill.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, ribbonPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label, row } from '../../../src/kit';
import { privilegeshopitem } from '../../../src/offers/payments/privilegeshopitem';

/**
 * Exported since vippanel reckons the width and height of its list from these numbers.
 */
export const PRIVILEGE = { width: 180, height: 412 };
const CELLS = 5;

export default () => {
  const { width, height } = PRIVILEGE;
  // Begins without a picture; the four it may take go to the component as `boxes`, where their
  // order counts.
  const box = image(null, { name: 'box', y: 130, width: 108, height: 108 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 22, y: 58, width: width - 20 });
  const lblDescription = label({ name: 'lblDescription', size: 17, y: 14, width: width - 22, lines: 2 });
  const lblLimit = label({ name: 'lblLimit', type: 'button', size: 17, x: -4, y: 1, width: 46 });
  const lblReturn = label({ name: 'lblReturn', type: 'note', size: 17, y: -116, width: width - 20 });
  const cells = Array.from({ length: CELLS }, () => itemCell({ size: 64 }));
  const things = row({ name: 'things', y: -58, gap: 6 }, ...cells);
  // Shared by both buttons, which therefore cover each other exactly. Change the place here, not
  // on one button alone.
  const place = { y: -162, width: 150, height: 54, size: 22 };
  const buybtn = button('buybtn', { kind: 'gold', ...place });
  const buybtn2 = button('buybtn2', { kind: 'jade', ...place });
  const jade = image(emblem('item_9'), { name: 'jade', x: -38, y: 2, width: 34, height: 34 }).node;
  add(buybtn2, jade);
  return group(
    { name: 'privilegeshopitem', ...PRIVILEGE },
    image(cardPicture('normal', width, height), { name: 'bg' }),
    box,
    add(image(ribbonPicture(62, 30), { x: -width / 2 + 32, y: height / 2 - 22, width: 62, height: 30 }), lblLimit),
    lblName,
    lblDescription,
    things,
    lblReturn,
    buybtn,
    buybtn2,
  ).with(privilegeshopitem, {
    box,
    boxes: ['scroll_1', 'ticket_4', 'ticket_5', 'openchest_5'].map(emblem),
    lblName,
    lblDescription,
    lblLimit,
    lblReturn,
    cells,
    things,
    buybtn,
    buybtn2,
    jade,
  });
};
