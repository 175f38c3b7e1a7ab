/*
 * Builds the small board on the main scene that shows the current task, with a place for an item
 * on the left and title and progress beside it. The component receives both backgrounds, the
 * item's place and the two labels.
 */
import { buttonPicture, nameBoard } from '../../../src/art/kit';
import { maintaskinfo } from '../../../src/career/maintaskinfo';
import { group, image, label, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [250, 60];

export default () => {
  const size = { width: WIDTH, height: HEIGHT };
  const bg = image(nameBoard(WIDTH, HEIGHT), { name: 'bg', ...size }).node;
  // Same size as bg and drawn over it, so activating it lights up the whole board without moving
  // anything.
  const lighteff = image(buttonPicture('jade', 'normal', WIDTH, HEIGHT), { name: 'lighteff', ...size, active: false }).node;
  // The text fills -59 to 111, to the right of the item's middle at 34 - 125 = -91.
  const text = { x: 26, width: WIDTH - 80, align: 'left' } as const;
  const titlelab = label({ ...text, name: 'titlelab', type: 'board', size: 18, y: 12 });
  const progresslab = label({ ...text, name: 'progresslab', type: 'note', size: 14, color: '#F0DDB4', y: -10 });
  const itempos = group({ name: 'itempos', x: 34 - WIDTH / 2, y: 2 });
  const maintaskbg = group({ name: 'maintaskbg', ...size }, bg, lighteff, itempos, titlelab, progresslab);
  touchable(maintaskbg);
  return group({ name: 'maintask', ...size }, maintaskbg).with(maintaskinfo, {
    itempos,
    lighteff,
    bg,
    titlelab,
    progresslab,
  });
};
