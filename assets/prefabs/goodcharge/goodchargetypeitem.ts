import { dividerPicture, rowPicture } from '../../../src/art/kit';
import { group, image, label, redDot, touchable } from '../../../src/kit';
import { goodchargetypeitem } from '../../../src/offers/payments/goodchargetypeitem';

export const TAB = { width: 208, height: 76 };

export default () => {
  const { width, height } = TAB;
  const selectbg = image(rowPicture(true, width, height - 4), { name: 'selectbg' }).node;
  const sprIcon = image(null, { name: 'sprIcon', x: -70, width: 52, height: 52 });
  const lblTitle = label({
    name: 'lblTitle',
    type: 'heading',
    size: 21,
    align: 'left',
    anchor: [0, 0.5],
    x: -38,
    y: 2,
    width: 132,
  });
  const lblCountDown = label({
    name: 'lblCountDown',
    type: 'note',
    size: 16,
    color: '#2F7A34',
    align: 'left',
    anchor: [0, 0.5],
    x: -38,
    y: -23,
    width: 132,
  });
  const nodeGapLine = image(dividerPicture(width - 30), { name: 'nodeGapLine', y: -height / 2 }).node;
  const nodeRedPoint = redDot({ name: 'nodeRedPoint', x: width / 2 - 12, y: height / 2 - 14 });
  const node = group(
    { name: 'goodchargetypeitem', ...TAB },
    nodeGapLine,
    selectbg,
    sprIcon,
    lblTitle,
    lblCountDown,
    nodeRedPoint,
  ).with(goodchargetypeitem, { lblTitle, sprIcon, selectbg, nodeGapLine, nodeRedPoint, lblCountDown });
  touchable(node);
  return node;
};
