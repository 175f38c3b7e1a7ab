/*
 * Builds a small tappable card with a name above two flags, one for an effect and one for a count.
 * The component gets the flag pictures ready made, as arrays, and can change a flag by picking
 * another entry. A second background, hidden at first, lies exactly over the plain one.
 */
import { cornerFlag } from '../../../src/art/cells';
import { rowPicture } from '../../../src/art/kit';
import { equipsuitsimpleItem } from '../../../src/items/equipment/equipsuitsimpleItem';
import { add, group, image, label, touchable } from '../../../src/kit';

const SIZE = { width: 130, height: 68 };
/** High enough for the letters of a phone. */
const FLAG = 30;
/** Life, attack, defence, speed, and everything else. */
const colours = ['#3E8A4E', '#B83A24', '#3A6E9E', '#B07A1E', '#7A4A8A'];

export default () => {
  const background = image(rowPicture(false, SIZE.width, SIZE.height), { name: 'bg', ...SIZE });
  const selected = image(rowPicture(true, SIZE.width, SIZE.height), { name: 'selected', ...SIZE, active: false }).node;
  const lblName = label({ name: 'lblName', type: 'heading', size: 20, width: 112 });
  const lblEffect = label({ name: 'lblEffect', size: 15, weight: 700, color: '#FFF6DC', width: 86, x: -2, y: 1 });
  // Keeps the order of the colours, so an index into one fits the other.
  const effectFrames = colours.map((colour) => cornerFlag(94, FLAG, colour));
  // Starts with the last entry, the one for everything else. The flag spans -64 to 30 and the
  // count flag 32 to 62, so they sit side by side with 2 units between.
  const effectbg = add(image(effectFrames[4], { name: 'effectbg', x: -17, y: -16, width: 94, height: FLAG }), lblEffect);
  const tagFrames = ['#B8200F', '#9A8E78'].map((colour) => cornerFlag(30, FLAG, colour));
  const lblCount = label({ name: 'lblCount', type: 'number', size: 15, color: '#FFF6DC', width: 28, x: -1, y: 1 });
  const counttag = add(image(tagFrames[0], { name: 'counttag', x: 47, y: -16, width: 30, height: FLAG }), lblCount);
  // Holds the effect flag alone; hiding this group leaves the count in place.
  const suitarea = group({ name: 'suitarea' }, effectbg);
  // Its picture would crowd so small a card.
  const icon = image(null, { name: 'icon', opacity: 0 });
  const node = group({ name: 'equipsuitsimpleItem', ...SIZE }, background, selected, icon, lblName, suitarea, counttag).with(
    equipsuitsimpleItem,
    {
      background,
      selected,
      lblName,
      lblEffect,
      effectbg,
      effectFrames,
      lblCount,
      counttag,
      tagFrames,
      suitarea,
      icon,
      nameHeight: 14,
    },
  );
  touchable(node, () => node.getComponent(equipsuitsimpleItem)?.onTap());
  return node;
};
