/*
 * Builds the award panel with two tabs, a line about the rank, a note at the right and a list of
 * award rows. Both tabs share that one list: their node is placed in the panel, and their toggles
 * go to the component.
 */
import { label, listView, paperPanel, tabs } from '../../../src/kit';
import { battleawardpanel } from '../../../src/outings/schoolbattle/battleawardpanel';
import buildRow, { ROW } from './battleawarditem';

export default () => {
  const choice = tabs(
    [
      { name: 'dayaward', tip: 'dayaward' },
      { name: 'rankaward', tip: 'rankaward0' },
    ],
    { x: -300, y: 212, tabWidth: 140 },
  );
  // Ends at x 130 by its right anchor, while ranklab starts at 140 by its left one, so the two
  // read as one line.
  const ranktipslab = label({ name: 'ranktipslab', size: 22, anchor: [1, 0.5], align: 'right', x: 130, y: 212, width: 200 });
  const ranklab = label({
    ...{ name: 'ranklab', type: 'heading', size: 26, color: '#B8391C', anchor: [0, 0.5], align: 'left' },
    ...{ x: 140, y: 212, width: 90 },
  } as const);
  const tipslab = label({
    ...{ name: 'tipslab', type: 'note', size: 21, anchor: [1, 0.5], align: 'right', x: 446, y: 212, width: 240 },
  } as const);
  // The heads at -340 and -130 match the x of the place mark and the first item cell in
  // battleawarditem, so they must move together.
  const head = (tip: string, x: number) => label({ tip, size: 21, color: '#7A5A38', x, y: 170 });
  const list = listView({ name: 'list', width: ROW.width, height: 408, y: -48, spaceY: 0, cell: buildRow });
  return paperPanel(
    'battleawardpanel',
    { size: [960, 560], title: 'award_', valance: 'lacquer' },
    choice.node,
    ranktipslab,
    ranklab,
    tipslab,
    head('ranking', -340),
    head('acquirehonor', -130),
    list,
  ).with(battleawardpanel, { toggles: choice.toggles, ranktipslab, ranklab, tipslab, list });
};
