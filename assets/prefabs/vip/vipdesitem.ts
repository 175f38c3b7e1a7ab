/*
 * Builds one line of a list, with a text at the left and a green value at the right, and gives
 * both to vipdesitem.
 */
import { rowPicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { vipdesitem } from '../../../src/offers/payments/vipdesitem';

export const LINE = { width: 330, height: 36 };

export default () => {
  const { width, height } = LINE;
  const bg = image(rowPicture(false, width, height), { name: 'bg' }).node;
  // This text may reach from -149 to 27 and the value starts at 29, so neither can be widened
  // alone.
  const lblLeft = label({ name: 'lblLeft', size: 19, align: 'left', anchor: [0, 0.5], x: -width / 2 + 16, width: 176 });
  const lblRight = label({
    name: 'lblRight',
    type: 'number',
    size: 19,
    color: '#2F7A34',
    align: 'right',
    anchor: [1, 0.5],
    x: width / 2 - 16,
    width: 120,
  });
  return group({ name: 'vipdesitem', ...LINE }, bg, lblLeft, lblRight).with(vipdesitem, { bg, lblLeft, lblRight });
};
