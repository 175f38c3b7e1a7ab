/*
 * Builds a ranking panel with two tabs, a list for leagues and another for members, and a line of
 * facts below. The lists lie in the same place and share the headings, of which only the middle
 * one is passed to the component, so its words can change with the tab. The note for an empty
 * ranking lies at the height of the lists.
 */
import { wellPicture } from '../../../src/art/kit';
import { darknightbattlefieldalliancerankinglistpanel } from '../../../src/contests/battlefield/darknightbattlefieldalliancerankinglistpanel';
import { emptyNote, group, image, label, listView, paperPanel, tabs } from '../../../src/kit';
import { COLUMN, leaguePlace, ROW } from './leagueplace';

const SIZE = [700, 560] as const;
/**
 * The list reaches from 128 down to -212, which leaves room for the headings at 152 and for the
 * facts at -244. Change the height or y only together with those two.
 */
const LIST = { width: ROW.width + 4, height: 340, y: -42 };

export default () => {
  const choice = tabs(
    [
      { name: 'toggleAllianceRank', tip: 'leaguerank' },
      { name: 'toggleAllianceInnerRank', tip: 'leagueinnerrank' },
    ],
    { y: 204, tabWidth: 160, gap: 10, scale: 1.14 },
  );
  const column = { type: 'heading', size: 21, color: '#7A5A38', y: 152 } as const;
  const lblTitleName = label({ ...column, name: 'lblTitleName', width: 180 });
  // The flag picks both the name and the kind of row, so ranks[0] holds leagues and ranks[1]
  // members, the order of the two tabs above.
  const ranks = [false, true].map((ofMembers) =>
    listView({ name: ofMembers ? 'members' : 'leagues', ...LIST, cell: () => leaguePlace(ofMembers), spaceY: 4 }),
  );
  const fact = { type: 'heading', size: 22, color: '#8A2E26', y: -244 } as const;
  const lblAllianceName = label({ ...fact, name: 'lblAllianceName', x: -180, width: 260 });
  const lblRank = label({ ...fact, name: 'lblRank', x: 60, width: 190 });
  const lblScore = label({ ...fact, name: 'lblScore', x: 240, width: 170 });
  const nobody = emptyNote({ name: 'lblNoRankData', size: 21, tip: 'notdatainsideboard', width: 400, y: LIST.y });
  return paperPanel(
    'darknightbattlefieldalliancerankinglistpanel',
    { size: SIZE, title: 'ranktitle', valance: 'night' },
    choice.node,
    label({ ...column, tip: 'ranking', x: COLUMN.rank }),
    lblTitleName,
    label({ ...column, tip: 'score', x: COLUMN.score }),
    image(wellPicture(LIST.width + 14, LIST.height + 10), { y: LIST.y }),
    ...ranks,
    nobody,
    group({ name: 'own' }, lblAllianceName, lblRank, lblScore),
  ).with(darknightbattlefieldalliancerankinglistpanel, {
    ...{ toggles: choice.toggles, ranks, lblTitleName, lblAllianceName, lblRank, lblScore, nobody },
  });
};
