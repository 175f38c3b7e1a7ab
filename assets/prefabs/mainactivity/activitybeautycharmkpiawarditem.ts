/*
 * Builds one award row: a plain row picture with a heading above four item cells and two buttons
 * on the right. The finished node gets its component through with, which hands over the heading,
 * the cells and both buttons.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';
import { activitybeautycharmkpiawarditem } from '../../../src/offers/activities/tasks/activitybeautycharmkpiawarditem';

export const AWARD = { width: 478, height: 112 };

export default () => {
  const left = { align: 'left', anchor: [0, 0.5], x: -226 } as const;
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 19, y: 38, width: 330 });
  // Cells are 70 wide and step by 78, leaving 8 between them: centres fall at -192, -114, -36 and
  // 42.
  const cells = [0, 1, 2, 3].map((i) => itemCell({ size: 70, x: -192 + 78 * i, y: -14 }));
  // Both buttons take this one spot, so showing them together would stack one on the other.
  const place = { x: 172, width: 116, height: 50, size: 21, y: -8 };
  const btnGoto = button('btnGoto', { ...place, kind: 'wood', tip: 'giftgive' });
  const btnGet = button('btnGet', { ...place, kind: 'jade', tip: 'receive_' });
  return group(
    { name: 'activitybeautycharmkpiawarditem', ...AWARD },
    image(rowPicture(false, AWARD.width, AWARD.height), AWARD),
    ...[lblTitle, ...cells, btnGoto, btnGet],
  ).with(activitybeautycharmkpiawarditem, { lblTitle, cells, btnGoto, btnGet });
};
