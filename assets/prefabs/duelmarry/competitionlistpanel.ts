/*
 * Builds the panel with the full ranking: four group tabs on top, the list of suitors in the
 * middle, and the player's own rank, score and group along the foot. The tabs, the list and the
 * three value labels are passed to the competitionlistpanel component, which fills them.
 */
import { competitionlistpanel } from '../../../src/contests/tournament/competitionlistpanel';
import { getTips } from '../../../src/data/configdata';
import { group, label, listView, paperPanel, tabs } from '../../../src/kit';
import { suitorRow } from './competitionlistitem';

/**
 * Shared by the list and its rows, which must agree.
 */
const WIDTH = 600;

export default () => {
  const lanterns = tabs(
    [1, 2, 3, 4].map((i) => ({ name: `toggle${i}`, tip: `pkrankgrouptip${i}` })),
    { y: 212, tabWidth: 136 },
  );
  for (const { node } of lanterns.toggles) node.height = 70;
  const list = listView({
    name: 'list',
    width: WIDTH,
    height: 350,
    y: 2,
    spaceY: 2,
    // Calls suitorRow itself, because that file's default builder would give rows 400 wide.
    cell: () => suitorRow(WIDTH),
    empty: '还没有人上榜',
  });
  // Starts at x 6, while the caption beside it ends at 0, so the pair meets at the middle of its
  // group for any length of text.
  const value = (name: string) => label({ name, type: 'number', size: 21, x: 6, anchor: [0, 0.5], width: 92, align: 'left' });
  const [ranklab, scorelab, grouplab] = ['ranklab', 'scorelab', 'grouplab'].map(value);
  const line = (tip: string, x: number, lab: ReturnType<typeof label>) => {
    // Takes a full-width colon out of the tip before adding one, so a text with the colon and one
    // without both end in a single colon.
    const caption = `${getTips(tip).replace('：', '')}：`;
    return group(
      { x, y: -208 },
      label({ type: 'note', size: 20, text: caption, anchor: [1, 0.5], width: 110, align: 'right' }),
      lab,
    );
  };
  return paperPanel(
    'competitionlistpanel',
    { size: [690, 540], title: 'duellist', valance: 'lacquer' },
    lanterns.node,
    list,
    line('myrank', -190, ranklab!),
    line('score', 10, scorelab!),
    line('mygroup', 210, grouplab!),
  ).with(competitionlistpanel, { toggles: lanterns.toggles, list, ranklab: ranklab!, scorelab: scorelab!, grouplab: grouplab! });
};
