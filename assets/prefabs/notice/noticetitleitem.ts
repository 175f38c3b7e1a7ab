/*
 * Builds one title in the list of notices: a button-like strip with a coloured corner flag and a
 * short text on it. The component gets the nodes as well as the sets of pictures and colours it
 * may switch between, so the look of each state is settled here.
 */
import { cornerFlag } from '../../../src/art/cells';
import { buttonPicture, buttonText } from '../../../src/art/kit';
import { noticetitleitem } from '../../../src/city/notice/noticetitleitem';
import { add, group, image, label, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [214, 60];

export default () => {
  const size = { width: WIDTH, height: HEIGHT };
  // Red is index 0 and wood index 1, and titleColors below follows the same order. The cell starts
  // with wood.
  const buttonFrames = [buttonPicture('red', 'normal', WIDTH, HEIGHT), buttonPicture('wood', 'normal', WIDTH, HEIGHT)];
  const bg = image(buttonFrames[1], { ...size, name: 'bg' });
  const lblTitle = label({ name: 'lblTitle', type: 'button', size: 21, width: 170, height: 30, y: 2 });
  // Three flags of one size, differing in colour; the badge starts with the first.
  const badgeFrames = ['#BFE0F0', '#F6BFA4', '#F4D488'].map((colour) => cornerFlag(46, 24, colour));
  const lblBadge = label({ name: 'lblBadge', size: 14, weight: 700, x: -3, y: 1, width: 36, height: 20 });
  const badge = add(image(badgeFrames[0], { name: 'badge', x: -82, y: 20 }), lblBadge);
  const underLine = group({ name: 'underLine' });
  const cell = group({ ...size, name: 'noticetitleitem' }, bg, lblTitle, badge, underLine);
  // The component is attached after this line, so it is looked up at the tap and not now.
  touchable(cell, () => cell.getComponent(noticetitleitem)?.onClick());
  return cell.with(noticetitleitem, {
    bg,
    lblTitle,
    badge,
    lblBadge,
    underLine,
    badgeFrames,
    buttonFrames,
    titleColors: [buttonText.red, buttonText.wood],
  });
};
