/*
 * Builds a wide row for one gift: a chest on the left, name and worth in the middle with the
 * contents below, and limit and price on the right. The component gets the labels, cells and
 * button, along with the chests and ribbons it can pick from.
 */
import { cornerFlag } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { qualityBoard, rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { add, button, group, image, label, row } from '../../../src/kit';
import { daygiftitem } from '../../../src/offers/payments/daygiftitem';

export const GIFT = { width: 640, height: 150 };
/**
 * Middle of the right column. The button, 140 wide, runs from 166 to 306 and so stays 14 within
 * the row's edge at 320.
 */
const BUTTON = 236;
const CELLS = 4;

export default () => {
  const { width, height } = GIFT;
  // Box and ribbon start without a picture. Theirs come from the lists boxes and ribbons, where
  // position decides, so keep the order.
  const box = image(null, { name: 'box', x: -252, y: -6, width: 112, height: 112 });
  // The boards in ribbons are drawn at 184 by 40 as well; change both sizes together.
  const ribbon = image(null, { name: 'ribbon', x: -94, y: 50, width: 184, height: 40 });
  const lblName = label({ name: 'lblName', type: 'board', size: 20, x: -94, y: 51, width: 150 });
  const number = (name: string) => label({ name, type: 'number', size: 18, color: '#B8200F' });
  // Made anew per call, as two rows need one.
  const jade = () => image(emblem('item_9'), { width: 26, height: 26 });
  const [lblJade, lblWorth] = [number('lblJade'), number('lblWorth')];
  // Middles at -154, -82, -10 and 62, with 8 between cells 64 wide. A fifth at 134 would reach 166
  // and touch the button.
  const cells = Array.from({ length: CELLS }, (_, i) => itemCell({ size: 64, x: -154 + i * 72, y: -36 }));
  // Its left edge, -166 - 20 = -186, is that of the first cell, so the flag sits in that cell's
  // upper corner.
  const double = add(
    image(cornerFlag(40, 24), { name: 'double', x: -166, y: -14 }),
    label({ type: 'button', size: 16, text: '双', x: -4, y: 1 }),
  );
  const lblLimit = label({ name: 'lblLimit', type: 'note', size: 17, x: BUTTON, y: 44, width: 136 });
  const buybtn = button('buybtn', { kind: 'gold', x: BUTTON, y: -8, width: 140, height: 58, size: 24 });
  const words = { size: 17 };
  return group(
    { name: 'daygiftitem', ...GIFT },
    image(rowPicture(false, width, height), { name: 'bg' }),
    box,
    ribbon,
    lblName,
    row({ x: 88, y: 51, gap: 3 }, jade(), lblJade, label({ ...words, text: `，${getTips('immediatelygive')}` })),
    row(
      { x: -66, y: 15, gap: 4 },
      label({ ...words, tip: 'andvalue' }),
      jade(),
      lblWorth,
      label({ ...words, tip: 'valuablegiftbag' }),
    ),
    ...cells,
    double,
    lblLimit,
    buybtn,
  ).with(daygiftitem, {
    lblName,
    lblLimit,
    lblJade,
    lblWorth,
    box,
    ribbon,
    boxes: ['chest_9', 'chest_8', 'chest_10'].map(emblem),
    ribbons: [qualityBoard(3, 184, 40), qualityBoard(4, 184, 40), qualityBoard(5, 184, 40)],
    cells,
    buybtn,
  });
};
