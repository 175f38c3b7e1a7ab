/*
 * Builds the panel of awards by rank: a note on top, the scrolling rows, and the player's current
 * rank at the foot. The dowryrankrewardpanel component gets the list and the rank label; the
 * caption is fixed when the panel is built.
 */
import { dowryrankrewardpanel } from '../../../src/contests/tournament/dowryrankrewardpanel';
import { getTips } from '../../../src/data/configdata';
import { label, paperPanel, scrollList } from '../../../src/kit';
import buildItem from './dowryrankrewardpanelitem';

export default () => {
  const scrollView_Items = scrollList({ name: 'scrollView_Items', width: 604, height: 306, y: 6, gap: 4, cell: buildItem });
  // Grows to the right from 22, while its caption grows to the left from 10, so the 12 between
  // them stays the same for any text.
  const lblMyRank = label({
    name: 'lblMyRank',
    type: 'number',
    size: 23,
    x: 22,
    y: -176,
    anchor: [0, 0.5],
    width: 200,
    align: 'left',
  });
  const caption = `${getTips('yourcurrentrank')}：`;
  return paperPanel(
    'dowryrankrewardpanel',
    { size: [690, 480], title: 'rankaward', valance: 'lacquer' },
    label({ name: 'tiplab', type: 'note', size: 20, tip: 'rewardsawardedmail', y: 178 }),
    scrollView_Items,
    label({ name: 'lab', size: 21, text: caption, x: 10, y: -176, anchor: [1, 0.5], width: 220, align: 'right' }),
    lblMyRank,
  ).with(dowryrankrewardpanel, { lblMyRank, scrollView_Items });
};
