/*
 * Lays out the gift bag page: a banner across the top, a countdown over it and a scrolling list of
 * bags below. Both banners are built at once on the same spot, and salegiftbagmodule receives them
 * as an array, month first and week second. The list gets the row builder uncalled and makes its
 * own cells from it.
 */
import { silkBanner } from '../../../src/art/giftbanner';
import { group, image, label, listView } from '../../../src/kit';
import { salegiftbagmodule } from '../../../src/offers/payments/gifts/salegiftbagmodule';
import { PAGE } from './goodchargepanel';
import buildBag, { BAG } from './salegiftbagitem';

const BANNER = { width: 764, height: 118 };
const TOP = (PAGE.height - BANNER.height) / 2;

/** What the month brings, and what the week brings. */
const banners = [
  ['每月礼包', '半月一换，便宜给熟客'],
  ['每周礼包', '七天一换，便宜给熟客'],
] as const;

export default () => {
  const faces = banners.map(([title, text], i) =>
    group(
      { name: `banner_${i}`, y: TOP },
      image(silkBanner(i === 0 ? 'plum' : 'red', BANNER.width, BANNER.height)),
      label({ type: 'title', size: 44, text: title, x: -190, y: 16, width: 240 }),
      label({ type: 'board', size: 20, text, x: 60, y: 14, width: 300 }),
    ),
  );
  const lblCountDown = label({
    name: 'lblCountDown',
    type: 'number',
    size: 20,
    color: '#FFE6A8',
    x: -62,
    width: 110,
    align: 'right',
  });
  const lblEnd = label({ name: 'lblEnd', type: 'board', size: 20, x: 32, width: 72, align: 'left' });
  const endnode = group({ name: 'endnode', x: 286, y: TOP + 14 }, lblEnd, lblCountDown);
  // With page height H the list is H - 128 tall and centred at -64. Its foot then meets the page's
  // lower edge, and its head stops 10 below the banner.
  const height = PAGE.height - BANNER.height - 10;
  const list = listView({
    name: 'list',
    width: BAG.width,
    height,
    y: -BANNER.height / 2 - 5,
    spaceY: 6,
    cell: buildBag,
    bar: false,
  });
  return group({ name: 'salegiftbagmodule', ...PAGE }, ...faces, endnode, list).with(salegiftbagmodule, {
    list,
    banners: faces,
    endnode,
    lblEnd,
    lblCountDown,
  });
};
