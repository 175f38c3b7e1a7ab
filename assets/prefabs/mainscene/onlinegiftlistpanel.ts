import { wellPicture } from '../../../src/art/kit';
import { image, label, listView, paperPanel } from '../../../src/kit';
import { onlinegiftlistpanel } from '../../../src/offers/activities/onlinegiftlistpanel';
import buildGift from './onlineitem';

export default () => {
  const onlinegiftlist = listView({
    name: 'onlinegiftlist',
    width: 606,
    height: 266,
    y: -26,
    gridnum: 5,
    spaceX: 14,
    // Room for the glow around the gift that waits.
    paddingX: 13,
    paddingY: 13,
    cell: buildGift,
  });
  const lblNextAward = label({ name: 'lblNextAward', type: 'heading', size: 20, x: -60, y: 134, width: 160, align: 'right' });
  const timecangetlab = label({
    name: 'timecangetlab',
    type: 'number',
    size: 20,
    color: '#B8200F',
    x: 100,
    y: 134,
    width: 150,
    align: 'left',
  });
  return paperPanel(
    'onlinegiftlistpanel',
    { size: [680, 400], title: '闲坐有礼' },
    image(wellPicture(610, 270), { y: -26 }),
    lblNextAward,
    timecangetlab,
    onlinegiftlist,
  ).with(onlinegiftlistpanel, { lblNextAward, timecangetlab, onlinegiftlist });
};
