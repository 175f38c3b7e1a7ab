/*
 * Builds one wide award row: a caption, five item cells and, at the right, either a plain button
 * to receive or an offer with its price. The two forms lie on the same spot, so the vipawarditem
 * component gets `receivebtn` and `offernode` separately to switch between them.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, rowPicture, shade } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { Label } from '../../../src/engine';
import { add, button, group, image, label, put } from '../../../src/kit';
import { vipawarditem } from '../../../src/offers/payments/vipawarditem';

export const AWARD = { width: 500, height: 120 };
const BUTTON = 176;
const CELLS = 5;

export default () => {
  const { width, height } = AWARD;
  const paper = image(cardPicture('normal', width, height), { width, height });
  const bg = image(rowPicture(true, width - 8, height - 8), { name: 'bg', opacity: 120 }).node;
  const lblCaption = label({
    name: 'lblCaption',
    type: 'heading',
    size: 19,
    align: 'left',
    anchor: [0, 0.5],
    x: -width / 2 + 18,
    y: 40,
    width: 300,
  });
  // Centres run -200, -130, -60, 10, 80. The last cell ends at 112 and the buttons begin at 176 -
  // 63 = 113, so a wider step would push the cells under them.
  const cells = Array.from({ length: CELLS }, (_, i) => itemCell({ size: 64, x: -width / 2 + 50 + i * 70, y: -14 }));
  const receivebtn = button('receivebtn', { kind: 'jade', tip: 'receive_', x: BUTTON, y: -10, width: 126, height: 54, size: 22 });
  const lblOriginal = label({ name: 'lblOriginal', type: 'number', size: 18, color: '#7A5A38', x: BUTTON + 26, y: 38 });
  const btnBuy = button('btnBuy', { kind: 'gold', x: BUTTON, y: -10, width: 126, height: 54, size: 22 });
  // The price is written into the button's own text, moved right and narrowed to make room for the
  // picture beside it.
  const lblPrice = put(btnBuy.text!.node, { x: 16, width: 72 }).getComponent(Label)!;
  add(btnBuy, image(emblem('item_9'), { name: 'jade', x: -34, y: 2, width: 36, height: 36 }));
  // Old price, the line through it and the buy button share one parent, so that hiding it hides
  // them together. The line has the same centre as lblOriginal and must move with it.
  const offernode = group(
    { name: 'offernode' },
    label({ type: 'note', size: 17, tip: 'originalprice', x: BUTTON - 26, y: 38 }),
    lblOriginal,
    image(shade(0.5), { x: BUTTON + 26, y: 38, width: 44, height: 2 }),
    btnBuy,
  );
  return group({ name: 'vipawarditem', ...AWARD }, paper, bg, lblCaption, ...cells, receivebtn, offernode).with(vipawarditem, {
    bg,
    lblCaption,
    cells,
    receivebtn,
    offernode,
    lblOriginal,
    lblPrice,
    btnBuy,
  });
};
