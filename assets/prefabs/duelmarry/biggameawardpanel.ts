/*
 * Builds a panel with a note about mail above a scrolling list of awards. The rows come from
 * placeAward, which is told to use this list's own component.
 */
import { biggameawarditem, biggameawardpanel } from '../../../src/contests/tournament/biggameawardpanel';
import { label, paperPanel, scrollList } from '../../../src/kit';
import { placeAward } from './dowryrankrewardpanelitem';

const cell = () => placeAward(biggameawarditem);

export default () => {
  const list = scrollList({ name: 'list', width: 604, height: 380, y: -22, gap: 4, cell });
  return paperPanel(
    'biggameawardpanel',
    { size: [690, 500], title: 'competitionaward', valance: 'lacquer' },
    label({ type: 'note', size: 20, tip: 'rewardsawardedmail', y: 188 }),
    list,
  ).with(biggameawardpanel, { list });
};
