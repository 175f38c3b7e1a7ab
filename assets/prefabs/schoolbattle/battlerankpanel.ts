/*
 * Builds the ranking panel: four column heads over a list of rows, with a text for when the list
 * is empty.
 */
import { label, listView, paperPanel } from '../../../src/kit';
import { battlerankpanel } from '../../../src/outings/schoolbattle/battlerankpanel';
import buildRow, { COLUMNS, ROW } from './battlerankitem';

const HEADS = ['ranking', 'headimage', 'player', 'combatforce'];

export default () => {
  const list = listView({
    name: 'list',
    width: ROW.width,
    height: 396,
    y: -32,
    spaceY: 2,
    cell: buildRow,
    empty: '还没有人上榜',
  });
  // Pairs heads with columns by index, so both arrays need the same order; 'player' at index 2
  // lands on x -24.
  const heads = HEADS.map((tip, i) => label({ tip, size: 21, color: '#7A5A38', x: COLUMNS[i], y: 192 }));
  return paperPanel('battlerankpanel', { size: [840, 540], title: 'ranktitle', valance: 'lacquer' }, ...heads, list).with(
    battlerankpanel,
    { list },
  );
};
