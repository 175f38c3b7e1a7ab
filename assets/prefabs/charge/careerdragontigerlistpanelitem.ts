/*
 * Builds one row of the ranking: medal and rank, head, name, flag with class, and score. Its size
 * and columns are exported because the panel measures its list and sets its headings by them.
 */
import { medalPicture, rowPicture } from '../../../src/art/kit';
import { careerdragontigeritem } from '../../../src/career/careerdragontigeritem';
import { playerHead } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 800, height: 84 };
/** The columns of the list, also for the words above them. */
export const COLUMN = { rank: -350, nick: -130, class: 120, score: 318 };

export default () => {
  // Lies at the same place as `lblRank`, behind the number. It is passed as a node, which is
  // enough to switch it on and off.
  const banner = image(medalPicture('red', 58), { name: 'banner', x: COLUMN.rank, width: 58, height: 58 }).node;
  const lblRank = label({ name: 'lblRank', type: 'heading', size: 28, x: COLUMN.rank, y: 1, width: 60 });
  const head = playerHead({ size: 66, x: -264 });
  const lblNick = label({ name: 'lblNick', type: 'heading', size: 23, x: -212, width: 210, anchor: [0, 0.5], align: 'left' });
  // Flag and class name count as one column: the flag begins at 29 and the name's space ends at
  // 212, so their common middle is about 120, as in `COLUMN.class`.
  const flag = image(null, { name: 'flag', x: 50, width: 42, height: 65 });
  const lblClass = label({ name: 'lblClass', size: 22, x: 82, width: 130, anchor: [0, 0.5], align: 'left' });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 24, color: '#B8591C', x: COLUMN.score, width: 130 });
  return group(
    { name: 'careerdragontigerlistpanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    banner,
    lblRank,
    head,
    lblNick,
    flag,
    lblClass,
    lblScore,
  ).with(careerdragontigeritem, { banner, lblRank, head, lblNick, flag, lblClass, lblScore });
};
