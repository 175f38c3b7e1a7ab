/*
 * Builds a page with a red banner on top, which carries the title, a period and a countdown, and a
 * sideways list of gift bags below. The list and both time labels go to the limittimegiftbag
 * component.
 */
import { silkBanner } from '../../../src/art/giftbanner';
import { group, image, label, listView } from '../../../src/kit';
import { limittimegiftbag } from '../../../src/offers/payments/gifts/limittimegiftbag';
import { PAGE } from './goodchargepanel';
import buildBag, { BAG } from './limittimegiftbagitem';

const BANNER = { width: 764, height: 118 };
/**
 * Comes to 181, which puts the banner's upper edge at 240, level with the page's top.
 */
const TOP = (PAGE.height - BANNER.height) / 2;

export default () => {
  const lblPeriod = label({ name: 'lblPeriod', type: 'board', size: 20, x: 186, y: TOP + 24, width: 340 });
  const lblCountDown = label({ name: 'lblCountDown', type: 'board', size: 20, x: 186, y: TOP - 4, width: 340 });
  // Four bags take 4 * 186 + 3 * 6 = 762, so four fit in the width of 764 and further ones need
  // scrolling.
  const list = listView({
    ...{ name: 'list', width: 764, height: BAG.height, y: -60 },
    ...{ horizontal: true, spaceX: 6, cell: buildBag, bar: false },
  });
  return group(
    { name: 'limittimegiftbag', ...PAGE },
    image(silkBanner('red', BANNER.width, BANNER.height), { y: TOP }),
    label({ type: 'title', size: 44, tip: 'limitgiftbag', x: -240, y: TOP + 16, width: 230 }),
    lblPeriod,
    lblCountDown,
    list,
  ).with(limittimegiftbag, { list, lblPeriod, lblCountDown });
};
