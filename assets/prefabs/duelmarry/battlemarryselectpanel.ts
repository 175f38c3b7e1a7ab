/*
 * Builds a panel with a horizontal list of wedding cards, under a title joined from four tips.
 * Three cards fit without scrolling: 3 * 310 + 2 * 12 = 954 of 970.
 */
import { battlemarryselectpanel } from '../../../src/contests/tournament/battlemarryselectpanel';
import { getTips } from '../../../src/data/configdata';
import { listView, paperPanel } from '../../../src/kit';
import buildItem from './battlemarryselectitem';

export default () => {
  const title = ['huntext', 'litext', 'leitext', 'xingtext'].map((tip) => getTips(tip)).join('');
  const list = listView({ name: 'list', width: 970, height: 486, y: -14, horizontal: true, spaceX: 12, cell: buildItem });
  return paperPanel('battlemarryselectpanel', { size: [1040, 580], title, valance: 'lacquer' }, list).with(
    battlemarryselectpanel,
    { list },
  );
};
