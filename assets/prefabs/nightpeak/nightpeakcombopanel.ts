/*
 * Builds the panel with a scrolling ranking and, at its foot, the player's own rank and best
 * result. The list makes its rows with the builder of the ranking row, while the captions stay as
 * built and just the two values go to the component.
 */
import { nightpeakcombopanel } from '../../../src/contests/nightpeak/nightpeakcombopanel';
import { listView, paperPanel } from '../../../src/kit';
import buildRow, { ROW } from './nightpeakaltarrankitem';
import { ownValue } from './ownplace';

export default () => {
  // The row width is 500, so the list is 504 wide and leaves 2 on either side.
  const ranks = listView({ name: 'ranks', y: 18, width: ROW.width + 4, height: 436, cell: buildRow });
  const [rank, best] = [ownValue('lblMyRank', 'myrank', -250, -236), ownValue('lblBest', 'bestrecordseason', 10, -236)];
  return paperPanel(
    'nightpeakcombopanel',
    { size: [600, 580], title: 'comborank', valance: 'night' },
    ...[ranks, rank.caption, rank.value, best.caption, best.value],
  ).with(nightpeakcombopanel, { ranks, lblMyRank: rank.value, lblBest: best.value });
};
