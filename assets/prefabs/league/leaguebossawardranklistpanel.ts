/*
 * Builds the panel that lists awards by rank, with the player's own line below the list.
 */
import { label, listView, paperPanel } from '../../../src/kit';
import { leaguebossawardranklistpanel } from '../../../src/league/bosses/leaguebossawardranklistpanel';
import buildStep from './leaguebossawardrankitem';

export default () => {
  const lblMine = label({ name: 'lblMine', type: 'heading', size: 21, width: 400, y: -226 });
  // The list is centred, so row offsets hold for the headings too: -212 is the rank column, and 60
  // the middle of cells running from -60 to 180.
  const steps = listView({ name: 'steps', width: 564, height: 370, y: -18, spaceY: 4, cell: buildStep });
  return paperPanel(
    'leaguebossawardranklistpanel',
    { size: [660, 520], title: 'ranktitle', valance: 'lantern' },
    label({ type: 'note', size: 20, tip: 'ranking', x: -212, y: 190 }),
    label({ type: 'note', size: 20, tip: 'awardtitle', x: 60, y: 190 }),
    steps,
    lblMine,
  ).with(leaguebossawardranklistpanel, { lblMine, steps });
};
