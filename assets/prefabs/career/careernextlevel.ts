/*
 * Builds the board that shows the way to the next level: flag, level name, progress bar, a caption
 * and the awards in one line. It fills nothing in itself; careernextlevel gets all five parts for
 * that.
 */
import { lacquerBoard } from '../../../src/art/limelight';
import { awardrow } from '../../../src/career/awardrow';
import { careernextlevel } from '../../../src/career/careernextlevel';
import { group, image, label, valueBar } from '../../../src/kit';
import { levelFlag } from './careerlevelflag';

const BOARD = { width: 912, height: 104 };

/** A dark board above the achievements. */
export default () => {
  const flag = levelFlag({ x: -406, y: 1, scale: 0.56 });
  const lblName = label({ name: 'lblName', type: 'board', size: 24, x: -300, y: 1, width: 132 });
  // Covers -220 to 120, between the name, which ends at -234, and the caption, which begins at
  // 138.
  const bar = valueBar('gold', { x: -50, width: 340, height: 24, text: true });
  const lblCaption = label({ name: 'lblCaption', type: 'board', size: 20, color: '#E8CFA0', x: 190, width: 104 });
  const awards = group({ name: 'awards', x: 254, width: 180 }).addComponent(awardrow);
  awards.fromLeft = true;
  return group(
    { name: 'careernextlevel', ...BOARD },
    image(lacquerBoard(BOARD.width, BOARD.height), BOARD),
    flag,
    lblName,
    bar,
    lblCaption,
    awards,
  ).with(careernextlevel, { flag, lblName, bar, lblCaption, awards });
};
