/*
 * Lays out a ranking: column titles, a list of rows, a note for when there are none, and a line at
 * the bottom with the player's own rank and score.
 */
import { emptyNote, group, label, listView, paperPanel } from '../../../src/kit';
import { flygledeplatformlistpanel } from '../../../src/outings/kites/flygledeplatformlistpanel';
import buildRow, { ROW } from './flygledeplatformlistpanelitem';
import { columns } from './parts';

export default () => {
  const players = listView({ name: 'players', width: ROW.width, height: 372, y: -10, spaceY: 4, cell: buildRow });
  const lblNoInfo = emptyNote({ name: 'lblNoInfo', width: 420 }).node;
  // Shared by titles and values alike. All are anchored at the left, so a title from -330 to -200
  // is followed by its value at -190.
  const fact = { type: 'heading', size: 21, y: -232, align: 'left', anchor: [0, 0.5] } as const;
  const lblMyRank = label({ name: 'lblMyRank', ...fact, color: '#B8391C', x: -190, width: 130 });
  const lblMyScore = label({ name: 'lblMyScore', ...fact, color: '#B8391C', x: 200, width: 170 });
  // The four x values are those of the cells in flygledeplatformlistpanelitem; move them together.
  return paperPanel(
    'flygledeplatformlistpanel',
    { size: [850, 570], title: 'flygledeplatformranklist', valance: 'water' },
    columns(202, [
      ['ranking', -310],
      ['headimage', -186],
      ['player', 8],
      ['travelplayscore', 266],
    ]),
    players,
    lblNoInfo,
    group(
      { name: 'mine' },
      label({ tip: 'myrank', ...fact, x: -330, width: 130 }),
      label({ tip: 'travelplayscore', ...fact, x: 70, width: 120 }),
      lblMyRank,
      lblMyScore,
    ),
  ).with(flygledeplatformlistpanel, { players, lblMyRank, lblMyScore, lblNoInfo });
};
