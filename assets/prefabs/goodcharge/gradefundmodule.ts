import { silkBanner } from '../../../src/art/giftbanner';
import { jadeHeap } from '../../../src/art/treasure';
import { button, group, image, label, listView, row } from '../../../src/kit';
import { gradefundmodule } from '../../../src/offers/funds/gradefundmodule';
import { PAGE } from './goodchargepanel';
import buildLevel, { LEVEL } from './gradefunditem';

const BANNER = { width: 776, height: 150 };

export default () => {
  const lblRebate = label({ name: 'lblRebate', type: 'number', size: 50, color: '#FFE08A', outline: true });
  const lblVip = label({ name: 'lblVip', type: 'number', size: 22, color: '#FFE08A', outline: true });
  const btnBuy = button('btnBuy', { kind: 'gold', x: 272, y: 164, width: 186, height: 66, size: 30 });
  const list = listView({ name: 'list', ...LEVEL, height: 312, y: -76, spaceY: 6, cell: buildLevel, bar: false });
  return group(
    { name: 'gradefundmodule', ...PAGE },
    image(silkBanner('red', BANNER.width, BANNER.height), { y: 162, ...BANNER }),
    image(jadeHeap(5), { x: -270, y: 164, width: 146, height: 116 }),
    row({ x: -10, y: 178, gap: 10 }, label({ type: 'scenery', text: '升级就返', size: 26 }), lblRebate),
    row({ x: -10, y: 135, gap: 6 }, label({ type: 'scenery', text: 'VIP经验', size: 18 }), lblVip),
    btnBuy,
    list,
  ).with(gradefundmodule, { lblRebate, lblVip, btnBuy, list });
};
