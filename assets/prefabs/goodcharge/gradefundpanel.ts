/*
 * Builds a sheet with a keeper before a lamp at the left and a list of fund levels with a button
 * below it at the right.
 */
import { button, group, listView, paperPanel } from '../../../src/kit';
import { gradefundpanel } from '../../../src/offers/funds/gradefundpanel';
import { lampBehind } from '../charge/bundle';
import buildLevel from './gradefunditem';

const KEEPER = { x: -326, y: 0, radius: 140 };
const ROW = 610;

export default () => {
  // An empty group at the lamp's x, handed to the gradefundpanel component along with the list.
  const keeper = group({ name: 'keeper', x: KEEPER.x, y: -222, scale: 1.1 });
  const look = { width: ROW, height: 372, x: 156, y: 30, spaceY: 6 };
  // ROW sets both the list and its rows, so the two widths stay equal.
  const list = listView({ name: 'list', ...look, cell: () => buildLevel(ROW), bar: false });
  const gobtn = button('gobtn', { kind: 'red', tip: 'gotoactive', x: 156, y: -208, width: 210, height: 64, size: 27 });
  return paperPanel(
    'gradefundpanel',
    { size: [990, 540], title: '等级基金', valance: 'teal' },
    lampBehind(KEEPER),
    keeper,
    list,
    gobtn,
  ).with(gradefundpanel, { keeper, list });
};
