import { bannerPicture } from '../../../src/art/banner';
import { emblem } from '../../../src/art/emblem';
import { cardPicture, currencyBar } from '../../../src/art/kit';
import { button, group, image, label, pictureButton, redDot } from '../../../src/kit';
import { activitycontentbg } from '../../../src/offers/activities/hub/activitycontentbg';

export const BANNER = { width: 768, height: 124 };
const PICTURE = { width: 418, height: 112 };

export default () => {
  const bannerbg = image(bannerPicture('banner_1'), { name: 'bannerbg', x: -169, ...PICTURE });
  const fact = { align: 'left', anchor: [0, 0.5], x: 54 } as const;
  const lblActivityTime = label({
    ...fact,
    name: 'lblActivityTime',
    type: 'note',
    size: 16,
    color: '#2F7A34',
    y: 20,
    width: 316,
  });
  const lblActivityContent = label({
    ...fact,
    ...{ name: 'lblActivityContent', size: 17, y: -24, width: 316, lines: 2 },
  });
  const iconJadeSeal = image(null, { name: 'iconJadeSeal', x: -66, width: 44, height: 44 });
  const lblJadeSealAmount = label({ name: 'lblJadeSealAmount', type: 'number', size: 19, color: '#FFF0CC', width: 90, x: 8 });
  const giftDot = redDot({ x: 26, y: 24, active: false });
  const nodeDailyGift = pictureButton('btnDailyGift', emblem('icon_25'), { x: 152, y: -24, width: 58, height: 58 }, giftDot).node;
  const btnGoTo = button('btnGoTo', { kind: 'red', tip: 'goto', width: 116, height: 44, size: 19, x: 60, y: -26 }).node;
  const nodeRankActive = group({ name: 'nodeRankActive', x: -169, active: false }, btnGoTo, nodeDailyGift);
  return group(
    { name: 'activitycontentbg', ...BANNER },
    image(cardPicture('normal', BANNER.width, BANNER.height), BANNER),
    bannerbg,
    label({ ...fact, type: 'heading', size: 18, color: '#8A2E26', tip: 'activitytime', y: 40, width: 200 }),
    lblActivityTime,
    lblActivityContent,
    group({ name: 'currency', x: -290, y: -34, active: false }, image(currencyBar(150, 32)), iconJadeSeal, lblJadeSealAmount),
    nodeRankActive,
  ).with(activitycontentbg, {
    ...{ bannerbg, lblActivityTime, lblActivityContent, iconJadeSeal, lblJadeSealAmount },
    ...{ nodeRankActive, btnGoTo, nodeDailyGift, giftDot },
  });
};
