/*
 * Builds a 180 by 60 tile with an icon at the left, a name and a number on the upper line, and one
 * line of text below. The parts go to the personalinfoattr component along with the four pictures
 * the icon can take.
 */
import { emblem } from '../../../src/art/emblem';
import { inlay } from '../../../src/art/honours';
import { personalinfoattr } from '../../../src/city/identity/personalinfoattr';
import { group, image, label, left } from '../../../src/kit';

export default () => {
  // The icon starts on the first picture, and the component gets the whole array, so the order
  // here is the order it indexes by.
  const iconFrames = [emblem('cup_7'), emblem('tent_1'), emblem('bow_3'), emblem('item_7')];
  const icon = image(iconFrames[0], { name: 'icon', x: -66, width: 38, height: 38 });
  const lblName = label({ ...left, name: 'lblName', type: 'note', x: -42, y: 13, width: 72 });
  const lblNum = label({ ...left, name: 'lblNum', type: 'number', size: 16, x: 30, y: 13, width: 54, align: 'right' });
  const lblFull = label({ ...left, name: 'lblFull', size: 15, color: '#2F7A34', x: -42, y: -12, width: 110 });
  // Shares its place and width with lblFull, so text in both at once would overlap.
  const lblCountdown = label({ ...left, name: 'lblCountdown', type: 'number', size: 15, x: -42, y: -12, width: 110 });
  return group(
    { name: 'personalinfoattr', width: 180, height: 60 },
    image(inlay(180, 60), { name: 'bg', width: 180, height: 60 }),
    icon,
    lblName,
    lblNum,
    lblFull,
    lblCountdown,
  ).with(personalinfoattr, { icon, lblNum, lblCountdown, lblFull, lblName, iconFrames });
};
