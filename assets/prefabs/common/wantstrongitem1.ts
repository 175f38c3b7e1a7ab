/*
 * Builds one 566 by 74 row: a medal with an icon at the left, a title and a description, a value
 * bar, and a button at the right. The wantstrongitem1 component gets the parts that differ from
 * row to row, while the medal, the background and the button stay as built here.
 */
import { medalPicture, rowPicture } from '../../../src/art/kit';
import { wantstrongitem1 } from '../../../src/items/strong/wantstrongitem1';
import { add, button, group, image, label, left, valueBar } from '../../../src/kit';

const [WIDTH, HEIGHT] = [566, 74];

/** A row with a medal, what it is about, how far one has come, and the way there. */
export default () => {
  // The icon starts without a picture, but its size is fixed at 46, which leaves 8 on each side
  // inside the medal of 62.
  const icon = image(null, { name: 'icon', width: 46, height: 46, y: 1 });
  const medal = add(image(medalPicture('teal', 62), { x: -246, width: 62, height: 62 }), icon);
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 21, x: -204, y: 15, width: 150 });
  const lblDesc = label({ ...left, name: 'lblDesc', size: 16, color: '#6E4A28', x: -204, y: -14, width: 356 });
  const bar = valueBar('jade', { name: 'bar', width: 176, height: 20, x: 64, y: 16, text: true });
  const go = button('gotobtn', { kind: 'wood', tip: 'goto__', width: 104, height: 50, size: 19, x: 218 });
  return group(
    { name: 'wantstrongitem1', width: WIDTH, height: HEIGHT },
    image(rowPicture(false, WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT }),
    medal,
    lblTitle,
    lblDesc,
    bar,
    go,
  ).with(wantstrongitem1, { icon, lblTitle, lblDesc, bar });
};
