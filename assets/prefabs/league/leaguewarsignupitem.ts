import { rowPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { checkBox, group, image, label } from '../../../src/kit';
import { lineHeads } from '../../../src/league/war/cells';
import { leaguewarsignupitem } from '../../../src/league/war/leaguewarsignupitem';

const ROW = { width: 930, height: 90 };

export default () => {
  const itemHeadImage = playerHead({ name: 'head', size: 72, x: -410 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 22, align: 'left', width: 170, x: -275, y: 16 });
  const lblPower = label({ name: 'lblPower', type: 'number', size: 20, align: 'left', width: 110, x: -253, y: -17 });
  const { node, heads } = lineHeads({ x: 60 });
  const toggle = checkBox('toggle', { text: '出战', x: 392 });
  return group(
    { name: 'leaguewarsignupitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    itemHeadImage,
    lblName,
    label({ type: 'note', size: 18, text: '战力', x: -342, y: -17 }),
    ...[lblPower, node, toggle],
  ).with(leaguewarsignupitem, { itemHeadImage, lblName, lblPower, heads, toggle });
};
