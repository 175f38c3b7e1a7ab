import { getTips } from '../../../src/data/configdata';
import { button, label, listView, paperPanel, tabs } from '../../../src/kit';
import { GROUPS, leaguewarsignuppanel } from '../../../src/league/war/leaguewarsignuppanel';
import buildMember from './leaguewarsignupitem';

export default () => {
  const sizes = GROUPS.map((size) => ({ name: `toggle_${size}`, text: getTips('peoplegroup', size) }));
  const { node, toggles } = tabs(sizes, { x: -226, y: 224 });
  const groupnumlab = label({ name: 'groupnumlab', type: 'heading', size: 22, width: 380, x: 270, y: 224 });
  const members = listView({ name: 'members', width: 934, height: 376, y: 8, spaceY: 4, cell: buildMember });
  const okbtn = button('okbtn', { tip: 'confirm__', width: 200, height: 58, size: 24, y: -224 });
  return paperPanel(
    'leaguewarsignuppanel',
    { size: [1010, 560], title: 'selectionmembersinthewar', valance: 'lantern' },
    ...[node, groupnumlab, members, okbtn],
  ).with(leaguewarsignuppanel, { toggles, groupnumlab, members, okbtn });
};
