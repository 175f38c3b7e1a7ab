/*
 * Builds the record panel with two tabs, each with a list of its own, and a note for when there is
 * nothing to list. Lists and note share one place over the same well, so the component has to
 * switch between them.
 */
import { wellPicture } from '../../../src/art/kit';
import { darknightbattlefieldrecordpanel } from '../../../src/contests/championships/darknightbattlefieldrecordpanel';
import { emptyNote, image, paperPanel, scrollList, tabs } from '../../../src/kit';
import buildRow, { ROW } from './darknightbattlefieldrecordpanelitem';

const VIEW = { width: ROW.width, height: ROW.height * 4, y: -20 };

export default () => {
  const choice = tabs(
    [
      { name: 'toggle_FightRecord', tip: 'battlerecord' },
      { name: 'toggle_EnemyRecord', tip: 'foerecord' },
    ],
    { x: -270, y: 218, tabWidth: 140 },
  );
  // In the order of the tabs: `fights` belongs to the first toggle, `foes` to the second.
  const tabNodes = ['fights', 'foes'].map((name) => scrollList({ name, ...VIEW, gap: 0, cell: buildRow }));
  const lblNoRecord = emptyNote({ name: 'lblNoRecord', size: 24, tip: 'norecord', y: VIEW.y }).node;
  return paperPanel(
    'darknightbattlefieldrecordpanel',
    { size: [900, 560], title: 'battlerecord', valance: 'lacquer' },
    image(wellPicture(VIEW.width + 16, VIEW.height + 12), { y: VIEW.y }),
    choice.node,
    ...tabNodes,
    lblNoRecord,
  ).with(darknightbattlefieldrecordpanel, { toggles: choice.toggles, tabNodes, lblNoRecord });
};
