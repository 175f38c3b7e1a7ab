/*
 * Builds a speech bubble with up to three lines of text and hands both to talkitem.
 */
import { bubblePicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { talkitem } from '../../../src/shell/widgets/talkitem';

const PAPER = { width: 290, height: 116 };

/** What somebody says when she is touched. */
export default () => {
  const talkbg = image(bubblePicture('left', PAPER.width, PAPER.height), { name: 'talkbg', ...PAPER });
  // Set 9 higher than the middle, the text keeps 4 from the top edge and 22 from the bottom.
  const talklab = label({ name: 'talklab', size: 22, y: 9, width: 254, height: 90, lines: 3 });
  return group({ name: 'touchtalkbox', ...PAPER }, talkbg, talklab).with(talkitem, { talkbg, talklab });
};
