import { beautycharmpackagebuy } from '../../../src/beauties/gifts/beautycharmpackagebuy';
import { getTips } from '../../../src/data/configdata';
import { group, label, listView } from '../../../src/kit';
import buildGift, { ROW } from './beautycharmpackagebuyitem';

export default () => {
  const left = { anchor: [0, 0.5], align: 'left', x: -232 } as const;
  const lblTips = label({ name: 'lblTips', ...left, size: 21, color: '#8A5A2C', y: 176 });
  lblTips.text = `${getTips('activityremaintime')}:`;
  const lblTime = label({ name: 'lblTime', ...left, type: 'number', size: 22, x: -136, y: 176, color: '#B8200F' });
  const nodeItems = listView({ name: 'nodeItems', width: ROW.width, height: 388, x: -6, y: -50, spaceY: 4, cell: buildGift });
  return group(
    { name: 'beautycharmpackagebuy', width: 500, height: 540 },
    label({ name: 'lblTitle', ...left, type: 'heading', tip: 'limitgiftbag', size: 27, y: 212 }),
    lblTips,
    lblTime,
    nodeItems,
  ).with(beautycharmpackagebuy, { lblTime, nodeItems });
};
