/*
 * Puts a scrolling list and a note for the empty case into one paper panel, and hands both to the
 * component.
 */
import { equipsuiteffectivepanel } from '../../../src/items/equipment/equipsuiteffectivepanel';
import { emptyNote, paperPanel, scrollList } from '../../../src/kit';
import buildItem from './equipsuiteffectiveitem';

export default () => {
  // Three cards of 116 with two gaps of 8 take 364 of the 366 units of height.
  const list = scrollList({ name: 'list', y: -12, width: 520, height: 366, gap: 8, cell: buildItem });
  const emptytip = emptyNote({ name: 'emptytip', text: '暂未激活任何套装效果', width: 460 }).node;
  return paperPanel(
    'equipsuiteffectivepanel',
    { size: [610, 470], title: 'equipactivation', valance: 'fretwork' },
    list,
    emptytip,
  ).with(equipsuiteffectivepanel, { list, emptytip });
};
