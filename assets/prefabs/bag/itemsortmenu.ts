/*
 * Builds the unfolding sort menu: a board, one touchable key for each entry of sortKeys, dividing
 * lines and an arrow. The itemsortmenu component gets them all.
 */
import { dividerPicture, nameBoard, unfoldMark } from '../../../src/art/kit';
import { itemsortmenu, KEY, sortKeys } from '../../../src/items/bag/itemsortmenu';
import { group, image, label, touchable } from '../../../src/kit';

const MOST = 5;

export default () => {
  // Anchored at its lower right corner, so it grows up and to the left.
  const board = image(nameBoard(KEY.width, KEY.height), { name: 'board', anchor: [1, 0] }).node;
  // Each entry's name serves as node name and as text key alike.
  const keys = Object.keys(sortKeys).map((name) => {
    const text = label({ name: 'text', type: 'board', tip: name, size: 24 });
    const key = group({ name, width: KEY.width, height: KEY.height }, text);
    touchable(key);
    return key;
  });
  // Five keys need four lines between them, at one to four key heights above the board's foot.
  const lines = Array.from(
    { length: MOST - 1 },
    (_, i) => image(dividerPicture(KEY.width - 24), { name: 'line', x: -KEY.width / 2, y: (i + 1) * KEY.height }).node,
  );
  const arrow = group({ name: 'arrow', width: 22, height: 22 }, image(unfoldMark(), { angle: 180 }));
  return group({ name: 'itemsortmenu', anchor: [1, 0] }, board, ...lines, ...keys, arrow).with(itemsortmenu, {
    board,
    keys,
    lines,
    arrow,
  });
};
