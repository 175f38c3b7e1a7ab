import { bubblePicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { talkitem } from '../../../src/shell/widgets/talkitem';

const PAPER = { width: 318, height: 104 };
const ROW = { width: 480, height: 104 };
/** The widget puts the speaker's head beside it. */
const BESIDE = 56;

/** A line of a talk: hers with its tail to the left, the player's to the right. */
export function talkBubble(side: 'left' | 'right'): talkitem {
  const x = side === 'left' ? BESIDE : -BESIDE;
  const talkbg = image(bubblePicture(side, PAPER.width, PAPER.height), { name: 'talkbg', ...PAPER, x });
  const talklab = label({ name: 'talklab', size: 21, x, y: 9, width: 286, height: 80, lines: 3, align: 'left' });
  return group({ name: `talk${side}`, ...ROW }, talkbg, talklab)
    .with(talkitem, { talkbg, talklab })
    .getComponent(talkitem)!;
}
