/*
 * Builds a card on a wide tablet, with a hostess before a moon at the left and the offer at the
 * right: the daily and monthly sums on paper, a list of awards and a recharge button. Texts for
 * what comes at once and for the days that remain stand on one line. The parts that change are
 * handed to the monthcardpanel component.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, closeMedal } from '../../../src/art/kit';
import { tabletPicture } from '../../../src/art/tablet';
import { itemCell } from '../../../src/common/cells';
import { button, figureOf, group, image, label, listView, pictureButton, row } from '../../../src/kit';
import { monthcardpanel } from '../../../src/offers/payments/monthcardpanel';
import { lampBehind } from '../charge/bundle';

const HOSTESS = 30_011;
const TABLET = { width: 900, height: 520 };
/**
 * The hostess takes her x from here too, so moon and figure move together.
 */
const MOON = { x: -250, y: -4, radius: 166 };
/**
 * Centre of the right column; the texts, awards and recharge button are placed from it.
 */
const RIGHT = 150;
const ON_SILK = '#FFF0CC';

export default () => {
  // Called anew for each of the three rows, since one node cannot hang under several parents.
  const jade = () => image(emblem('item_9'), { width: 36, height: 36 });
  const number = (name: string, size: number, color = '#B8200F') => label({ name, type: 'number', size, color });
  const [lblDaily, lblMonthly] = [number('lblDaily', 32), number('lblMonthly', 28)];
  const lblNow = number('lblNow', 26, '#FFD25A');
  // Nearly on the spot of nodeLastDays, x 262 against 288 at the same height, so the two rows are
  // meant to be shown one at a time. Both are handed over for that.
  const nodeNow = row(
    { name: 'nodeNow', x: RIGHT + 112, y: -20, gap: 6 },
    label({ size: 20, color: ON_SILK, text: '买下立得' }),
    jade(),
    lblNow,
  );
  const lblLastDays = number('lblLastDays', 22, '#FFD25A');
  const lblVip = label({ name: 'lblVip', size: 20, color: ON_SILK, x: RIGHT - 100, y: -20, width: 210, align: 'left' });
  // Scrolls sideways; 300 wide around x 95, it spans from -55 to 245.
  const awards = listView({
    name: 'awards',
    width: 300,
    height: 72,
    x: RIGHT - 55,
    y: -78,
    horizontal: true,
    // itemCell returns an object that holds the node, and the list is given the bare node.
    cell: () => itemCell().node,
  });
  const nodeLastDays = row(
    { name: 'nodeLastDays', x: RIGHT + 138, y: -20, gap: 5 },
    label({ size: 19, color: ON_SILK, tip: 'remain' }),
    lblLastDays,
    label({ size: 19, color: ON_SILK, tip: 'day' }),
  );
  const rechargebtn = button('rechargebtn', { kind: 'gold', x: RIGHT, y: -176, width: 230, height: 66, size: 27 });
  // The order of children sets what covers what: tablet first, then the lamp, then the hostess
  // before it. The close button comes last, at 424 and 220, inside the upper right corner.
  return group(
    { name: 'monthcardpanel', ...TABLET },
    image(tabletPicture('moon', TABLET.width, TABLET.height, false), { name: 'bg', ...TABLET }),
    lampBehind(MOON),
    figureOf(HOSTESS, { x: MOON.x, y: -222, tall: 400 }),
    label({
      ...{ name: 'lblTitle', type: 'title', size: 58, text: '月卡', color: '#FFF2CC', x: RIGHT, y: 184, width: 300 },
      style: { spacing: 14, outline: { color: '#173C63', width: 7 } },
    }),
    image(cardPicture('normal', 430, 126), { x: RIGHT, y: 74, width: 430, height: 126 }),
    row({ x: RIGHT, y: 100, gap: 10 }, label({ size: 22, tip: 'dailyreceive' }), jade(), lblDaily),
    row({ x: RIGHT, y: 50, gap: 10 }, label({ size: 22, text: '三十天共得' }), jade(), lblMonthly),
    lblVip,
    awards,
    nodeLastDays,
    nodeNow,
    rechargebtn,
    pictureButton('btnclose', closeMedal(), { x: TABLET.width / 2 - 26, y: TABLET.height / 2 - 40 }),
  ).with(monthcardpanel, { nodeNow, lblNow, lblDaily, lblMonthly, lblVip, awards, nodeLastDays, lblLastDays, rechargebtn });
};
