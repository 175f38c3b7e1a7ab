/*
 * Builds the buying side of the charm packages: a heading, the time left, and a list of offers.
 */
import { beautycharmpackagebuy } from '../../../src/beauties/gifts/beautycharmpackagebuy';
import { getTips } from '../../../src/data/configdata';
import { group, label, listView, row } from '../../../src/kit';
import buildGift, { ROW } from './beautycharmpackagebuyitem';

export default () => {
  const left = { anchor: [0, 0.5], align: 'left', x: -232 } as const;
  const lblTips = label({ name: 'lblTips', size: 21, color: '#8A5A2C' });
  // The text is set by hand because a colon follows the tip.
  lblTips.text = `${getTips('activityremaintime')}:`;
  const lblTime = label({ name: 'lblTime', type: 'number', size: 22, color: '#B8200F' });
  // Three offers need 3 x 134 + 2 x 4 = 410, more than the 388 here, so the list scrolls from the
  // third on.
  const nodeItems = listView({ name: 'nodeItems', width: ROW.width, height: 388, x: -6, y: -50, spaceY: 4, cell: buildGift });
  return group(
    { name: 'beautycharmpackagebuy', width: 500, height: 540 },
    label({ name: 'lblTitle', ...left, type: 'heading', tip: 'limitgiftbag', size: 27, y: 212 }),
    row({ anchor: [0, 0.5], x: -232, y: 176 }, lblTips, lblTime),
    nodeItems,
  ).with(beautycharmpackagebuy, { lblTime, nodeItems });
};
