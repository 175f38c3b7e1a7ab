/*
 * Builds the page of a fund: a banner with the total, a grid of ten days and a foot for buying or
 * claiming. offer and claims each make one half of that foot and return the parts that change.
 * Both results are spread into the fields of the chargefundmodule component, so their keys must
 * not clash. A freshly built page shows the offer, since nodeGet starts inactive.
 */
import { emblem } from '../../../src/art/emblem';
import { silkBanner } from '../../../src/art/giftbanner';
import { ribbonPicture, wellPicture } from '../../../src/art/kit';
import { jadeHeap } from '../../../src/art/treasure';
import { itemCell } from '../../../src/common/cells';
import { add, button, grid, group, image, label, row } from '../../../src/kit';
import { chargefunditem } from '../../../src/offers/funds/chargefunditem';
import { chargefundmodule } from '../../../src/offers/funds/chargefundmodule';
import buildDay, { DAY } from './chargefunditem';
import { PAGE } from './goodchargepanel';

const BANNER = { width: 776, height: 150 };
const DAYS = 10;
const GAP = 7;

/**
 * A function and not one shared image, because a node can hang under one parent only and the jade
 * appears in two rows.
 */
const jade = (side = 30) => image(emblem('item_9'), { width: side, height: side });

/** Money down: what comes at once, and the price. */
function offer() {
  const number = (name: string) => label({ name, type: 'number', size: 25, color: '#B8200F' });
  const [lblAtOnce, lblVip] = [number('lblAtOnce'), number('lblVip')];
  const btnBuy = button('btnBuy', { kind: 'gold', x: 272, width: 192, height: 66, size: 30 });
  const nodeBuy = group(
    { name: 'nodeBuy' },
    row({ x: -10, y: 17, gap: 8 }, label({ size: 20, tip: 'getafterbuy' }), jade(), lblAtOnce),
    row({ x: -10, y: -17, gap: 8 }, label({ size: 18, color: '#7A5A38', text: 'VIP经验' }), lblVip),
    btnBuy,
  );
  return { nodeBuy, lblAtOnce, lblVip, btnBuy };
}

/** Bought: how far it is, and today's share. */
function claims() {
  // With the anchor at the left, x is where a text begins: captions run from -196 to -92 and the
  // values start at -88, so the columns line up whatever the text length.
  const words = { anchor: [0, 0.5], align: 'left' } as const;
  const value = (name: string, y: number) => label({ ...words, name, type: 'number', size: 20, x: -88, y, width: 200 });
  const caption = (tip: string, y: number) => label({ ...words, size: 18, color: '#7A5A38', tip, x: -196, y, width: 104 });
  const [lblDays, lblPeriod] = [value('lblDays', 17), value('lblPeriod', -17)];
  const next = itemCell({ size: 70, x: 138 });
  const btnGet = button('btnGet', { kind: 'jade', x: 274, width: 184, height: 66, size: 27 });
  // Shares the foot with nodeBuy. The two have to be shown in turn, as btnGet at x 274 lies on
  // nearly the same spot as btnBuy at x 272.
  const nodeGet = group(
    { name: 'nodeGet', active: false },
    caption('chargefund_1', 17),
    lblDays,
    caption('chargefund_2', -17),
    lblPeriod,
    next,
    btnGet,
  );
  return { nodeGet, lblDays, lblPeriod, next, btnGet };
}

export default () => {
  // Both silks are drawn in advance and handed over as an array beside the banner, which starts
  // with index 0, the red one. The heaps follow the same pattern.
  const banners = (['red', 'plum'] as const).map((silk) => silkBanner(silk, BANNER.width, BANNER.height));
  const heaps = [jadeHeap(3), jadeHeap(6)];
  const banner = image(banners[0], { name: 'banner', y: 162, ...BANNER });
  const heap = image(heaps[0], { name: 'heap', x: -266, y: 164, width: 150, height: 119 });
  const lblTotal = label({ name: 'lblTotal', type: 'number', size: 46, color: '#FFE08A', outline: true });
  const lblLength = label({ name: 'lblLength', type: 'scenery', size: 20, tip: 'chargefund_3', x: 40, y: 134, width: 340 });
  // badge holds the ribbon image with the text added to it, so the component is given badge.node
  // to reach both at once.
  const badge = add(
    image(ribbonPicture(112, 38), { name: 'badge', x: 304, y: 190 }),
    label({ type: 'board', text: '更超值', size: 19, x: -4 }),
  );
  // buildDay attaches a chargefunditem to each node, which is why the components can be read back
  // from the nodes at the end.
  const days = Array.from({ length: DAYS }, buildDay);
  // Two lines of five make the grid 5 * 148 + 4 * 7 = 768 wide and 2 * 80 + 7 = 167 high. DAYS has
  // to stay even, or this becomes a fraction.
  const perLine = DAYS / 2;
  const [buying, claiming] = [offer(), claims()];
  return group(
    { name: 'chargefundmodule', ...PAGE },
    banner,
    heap,
    row({ x: 40, y: 176, gap: 10 }, label({ type: 'scenery', text: '共得', size: 26 }), jade(44), lblTotal),
    lblLength,
    badge,
    grid({ y: -8, width: perLine * DAY.width + (perLine - 1) * GAP, height: 2 * DAY.height + GAP, gap: GAP }, ...days),
    group(
      { name: 'foot', y: -170 },
      image(wellPicture(768, 108)),
      button('btnPreview', { kind: 'wood', tip: 'awardpreview', x: -290, width: 150, height: 54, size: 21 }),
      buying.nodeBuy,
      claiming.nodeGet,
    ),
  ).with(chargefundmodule, {
    ...buying,
    ...claiming,
    banner,
    banners,
    heap,
    heaps,
    badge: badge.node,
    lblTotal,
    lblLength,
    days: days.map((node) => node.getComponent(chargefunditem)!),
  });
};
