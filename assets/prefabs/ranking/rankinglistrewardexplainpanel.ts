/*
 * Builds a titled paper panel with two lines of explanation above a list of award rows. Only the
 * list goes to the component, since the two lines get their text from their tip keys.
 */
import { rankinglistrewardexplainpanel } from '../../../src/contests/rankings/rankinglistrewardexplainpanel';
import { label, listView, paperPanel } from '../../../src/kit';
import buildAward from '../darknightbattlefield/trankawardcf';

export default () => {
  const awards = listView({ name: 'awards', y: -44, width: 584, height: 370, cell: buildAward, spaceY: 6 });
  // The key also serves as the node's name.
  const explain = (tip: string, y: number) => label({ name: tip, size: 20, tip, y, width: 580 });
  return paperPanel(
    'rankinglistrewardexplainpanel',
    { size: [680, 540], title: 'rankawardtitle', valance: 'lacquer' },
    explain('rankinglistdailyawardexplainA', 206),
    explain('rankinglistdailyawardexplainB', 172),
    awards,
  ).with(rankinglistrewardexplainpanel, { awards });
};
