/*
 * Lays out the subscription page: three cards side by side for a week, a month and a season, with
 * two wider-ranging buttons below. The cards differ just by the rows of `offers`. No references
 * are handed to subscribemodule, so the node names are the one link this layout offers to its
 * buttons.
 */
import { cardPicture } from '../../../src/art/kit';
import { jadeHeap } from '../../../src/art/treasure';
import { button, group, image, label } from '../../../src/kit';
import { subscribemodule } from '../../../src/offers/payments/subscribemodule';
import { PAGE } from './goodchargepanel';

const CARD = { width: 240, height: 360 };
/**
 * Each row gives the button's node name, the title, the days in words and the argument for the
 * heap picture.
 */
const offers = [
  ['btnBuyWeek', '周订阅', '七天', 2],
  ['btnBuyMonth', '月订阅', '三十天', 3],
  ['btnBuySeason', '季订阅', '九十天', 5],
] as const;

/**
 * Cards stand 252 apart, so (i - 1) puts them at -252, 0 and 252; a fourth would land at 504 and
 * break the centring.
 */
export default () =>
  group(
    { name: 'subscribemodule', ...PAGE },
    ...offers.map(([name, title, days, heap], i) =>
      group(
        { name: `offer_${i}`, x: (i - 1) * (CARD.width + 12), y: 50, ...CARD },
        image(cardPicture('normal', CARD.width, CARD.height), { name: 'bg' }),
        label({ type: 'heading', size: 26, text: title, y: 140, width: 200 }),
        image(jadeHeap(heap), { y: 48 }),
        label({ size: 20, text: `每${days}续一回`, y: -46, width: 200 }),
        button(name, { kind: 'gold', tip: 'buysoon', y: -126, width: 180, height: 58, size: 23 }),
      ),
    ),
    button('btnSearch', { kind: 'jade', tip: 'recharge', x: -110, y: -186, width: 190, height: 54 }),
    button('btnApple', { kind: 'wood', text: '管理订阅', x: 110, y: -186, width: 190, height: 54 }),
  ).with(subscribemodule, {});
