import { label, listView, paperPanel } from '../../../src/kit';
import { leaguewarawardpanel } from '../../../src/league/war/leaguewarawardpanel';
import buildAward from './leaguewarawarditem';

export default () => {
  const awards = listView({ name: 'awards', width: 604, height: 400, y: -34, spaceY: 4, cell: buildAward });
  return paperPanel(
    'leaguewarawardpanel',
    { size: [700, 540], title: 'fightresultaward', valance: 'lantern' },
    label({ type: 'note', size: 21, tip: 'ranking', x: -226, y: 194 }),
    label({ type: 'note', size: 21, tip: 'awardtitle__', x: 50, y: 194 }),
    awards,
  ).with(leaguewarawardpanel, { awards });
};
