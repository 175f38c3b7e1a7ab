/*
 * Builds a 566 by 100 row with a title above a content text of up to two lines.
 */
import { rowPicture } from '../../../src/art/kit';
import { wantstrongitem4 } from '../../../src/items/strong/wantstrongitem4';
import { group, image, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [566, 100];

export default () => {
  // The texts begin at -283 + 26 = -257 and are 514 wide, so both sides keep a margin of 26.
  const left = { anchor: [0, 0.5], align: 'left', x: -WIDTH / 2 + 26, width: WIDTH - 52 } as const;
  const title = label({ ...left, name: 'title', type: 'heading', size: 21, y: 26 });
  const content = label({ ...left, name: 'content', size: 18, lines: 2, y: -18, valign: 'top' });
  return group(
    { name: 'wantstrongitem4', width: WIDTH, height: HEIGHT },
    image(rowPicture(false, WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT }),
    title,
    content,
  ).with(wantstrongitem4, { title, content });
};
