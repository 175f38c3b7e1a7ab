/*
 * Builds the paper that holds a scrolling list of chest rows, with a purse at the upper left and a
 * total at the upper right.
 */
import { group, label, listView, paperPanel } from '../../../src/kit';
import { boxdescpanel } from '../../../src/outings/prison/boxdescpanel';
import buildItem, { ROW } from './boxdescitem';

export default () => {
  // Three rows of 92 with gaps of 8 show whole; a fourth would need 392.
  const list = listView({ name: 'list', width: ROW.width, height: 390, y: -36, spaceY: 8, cell: buildItem });
  const purse = group({ name: 'purse', x: -330, y: 196 });
  // Anchored at its right edge, so longer text grows leftwards from x 420.
  const lblTotal = label({
    name: 'lblTotal',
    type: 'heading',
    size: 23,
    x: 420,
    y: 196,
    anchor: [1, 0.5],
    width: 240,
    align: 'right',
  });
  return paperPanel(
    'boxdescpanel',
    { size: [940, 520], title: 'trialtreasurebox', valance: 'night' },
    purse,
    lblTotal,
    list,
  ).with(boxdescpanel, {
    list,
    lblTotal,
    purse,
  });
};
