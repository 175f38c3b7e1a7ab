/*
 * Lays out the panel where a house is picked: a grid of cards, two prices and the build button.
 */
import { button, paperPanel, scrollList } from '../../../src/kit';
import { fairylandselectpanel } from '../../../src/outings/fairyland/fairylandselectpanel';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../../src/proto';
import buildCard from './fairylandbuildselectitem';
import { pricePill } from './pieces';

export default () => {
  // Each card is 202 wide, so five of them fill the 1010 exactly; a wider card needs a wider list.
  const list = scrollList({
    ...{ name: 'list', width: 1010, height: 308, y: 40 },
    ...{ kind: 'grid', perLine: 5, gap: 0, bar: false, cell: buildCard },
  });
  // The order here is also that of costlabels, money before jade.
  const [money, jade] = [ITEMID_MONEY, ITEMID_SHELL_MONEY].map((item, i) => pricePill(item, { x: -220 + i * 176, y: -172 }));
  return paperPanel(
    'fairylandselectpanel',
    { size: [1080, 500], title: 'sanctum', valance: 'water' },
    ...[list, money.node, jade.node],
    button('buildbtn', { tip: 'building', width: 200, height: 62, size: 26, x: 178, y: -172 }),
  ).with(fairylandselectpanel, { list, costlabels: [money.value, jade.value] });
};
