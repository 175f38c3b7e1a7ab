/*
 * Lays out an activity page that lists bags for sale under an empty banner node, with a daily gift
 * button over the banner. The button starts hidden.
 */
import { emblem } from '../../../src/art/emblem';
import { group, label, listView, pictureButton, redDot } from '../../../src/kit';
import { activitysinglebuymodule } from '../../../src/offers/activities/sales/activitysinglebuymodule';
import { PAGE } from '../goodcharge/goodchargepanel';
import { BANNER } from './activitycontentbg';
import buildBag, { BAG } from './singlechargepanelbuyitem';

const TOP = (PAGE.height - BANNER.height) / 2;

export default () => {
  const nodeBg = group({ name: 'nodeBg', y: TOP });
  const height = PAGE.height - BANNER.height - 8;
  const list = listView({
    ...{ name: 'list', width: BAG.width, height, y: (height - PAGE.height) / 2, spaceY: 6 },
    ...{ cell: buildBag, bar: false },
  });
  const giftDot = redDot({ x: 36, y: 36, active: false });
  // The dot and the caption are children of the button, so hiding its node hides them too. The
  // component also gets the inner sprite's node, which lets it handle the picture apart from the
  // button.
  const gift = pictureButton(
    'freegiftbtn',
    emblem('icon_25'),
    { x: 40, y: TOP - 4, width: 66, height: 66, active: false },
    giftDot,
    label({ type: 'scenery', size: 15, text: '每日一份', y: -42, width: 90 }),
  );
  return group({ name: 'activitysinglebuymodule', ...PAGE }, list, nodeBg, gift).with(activitysinglebuymodule, {
    ...{ nodeBg, list, giftDot },
    freegiftbtn: gift.node,
    nodeDailyGiftItem: gift.sprite!.node,
  });
};
