import { emblem } from '../../../src/art/emblem';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import { leaguewarboxpanel } from '../../../src/league/war/leaguewarboxpanel';
import buildBox from './leaguewarboxitem';

const GRID = { width: 786, height: 440 };

export default () => {
  const boxes = listView({ name: 'boxes', ...GRID, y: -16, gridnum: 5, spaceX: 8, spaceY: 8, cell: buildBox });
  const lblWhen = label({ name: 'lblWhen', type: 'note', size: 21, width: 620, y: -114 });
  const lblnodata = group(
    { name: 'lblnodata' },
    image(emblem('treasure'), { y: 34, width: 150, height: 150, opacity: 110 }),
    label({ type: 'note', size: 24, tip: 'nodata', y: -76 }),
    lblWhen,
  );
  return paperPanel(
    'leaguewarboxpanel',
    { size: [870, 540], title: 'fightresultbox', valance: 'lantern' },
    boxes,
    lblnodata,
  ).with(leaguewarboxpanel, { boxes, lblnodata, lblWhen });
};
