/*
 * Builds the panel with a sideways list of guardian cards.
 */
import { getTips } from '../../../src/data/configdata';
import { paperPanel, scrollList } from '../../../src/kit';
import { leaguebossselectpanel } from '../../../src/league/bosses/leaguebossselectpanel';
import buildLamp from './leaguebossselectitem';

export default () => {
  // Three cards of 240 with two gaps of 16 take 752 of the 760.
  const list = scrollList({ name: 'list', width: 760, height: 344, y: -8, kind: 'row', gap: 16, cell: buildLamp });
  // The title is joined from four separate tips, in this order.
  const title = ['huang', 'ling', 'shi', 'lian'].map((key) => `imperialmausoleum_${key}`);
  return paperPanel(
    'leaguebossselectpanel',
    { size: [840, 450], title: title.map((key) => getTips(key)).join(''), valance: 'lantern' },
    list,
  ).with(leaguebossselectpanel, { list });
};
