/*
 * Builds a panel with five touchable boards in a column, one for each round. buildRound returns
 * the component instead of the node, so one array fills the column and goes to the panel, where
 * index 0 is round 1.
 */
import { nameBoard, titleBoard } from '../../../src/art/kit';
import { biggameprocessitem, biggameprocesspanel } from '../../../src/contests/tournament/biggameprocesspanel';
import { column, group, image, label, paperPanel, touchable } from '../../../src/kit';

const ROW = { width: 400, height: 68 };

function buildRound(round: number) {
  const titlelab = label({ name: 'titlelab', type: 'board', size: 25, y: 2 });
  // Added between the plain board and the title, so showing or hiding it leaves the text alone.
  const current = image(titleBoard(ROW.width), { name: 'current', width: ROW.width }).node;
  const node = group({ name: `round${round}`, ...ROW }, image(nameBoard(ROW.width - 30, 54), { name: 'bg' }), current, titlelab);
  touchable(node);
  return node.with(biggameprocessitem, { titlelab, current }).getComponent(biggameprocessitem)!;
}

export default () => {
  const items = [1, 2, 3, 4, 5].map(buildRound);
  return paperPanel(
    'biggameprocesspanel',
    { size: [520, 480], title: 'courseofevents', valance: 'lacquer' },
    column({ name: 'rounds', gap: 8, y: -14, fits: true }, ...items),
  ).with(biggameprocesspanel, { items });
};
