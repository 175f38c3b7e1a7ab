/*
 * Builds the award preview: two tabs, a list in two columns and a button for the advanced token.
 * Both tabs share the one list, which the wartokenawardpanel component receives together with the
 * toggles.
 */
import { button, listView, paperPanel } from '../../../src/kit';
import { wartokenawardpanel } from '../../../src/offers/wartoken/wartokenawardpanel';
import { modeTabs, tabRow } from '../bag/itemsheet';
import buildRow, { ROW } from './wartokenawarditem';

const [WIDTH, HEIGHT] = [840, 540];
const GAP = 8;

export default () => {
  const toggles = modeTabs(
    [
      { name: 'toggle1', tip: 'eliteaward' },
      { name: 'toggle2', tip: 'advancedaward' },
    ],
    { x: 0, width: WIDTH, height: HEIGHT },
  );
  // Two columns with their gaps: 2 * (372 + 8) = 760, well inside the 840 wide panel. The width
  // follows ROW, so a wider row needs a wider panel too.
  const look = { width: 2 * (ROW.width + GAP), height: 370, y: 26, gridnum: 2, spaceX: GAP, spaceY: GAP };
  const list = listView({ name: 'list', ...look, cell: buildRow });
  const jinjiebtn = button('jinjiebtn', { kind: 'gold', tip: 'advancedwartoken', y: -208, width: 210, height: 62, size: 25 });
  return paperPanel(
    'wartokenawardpanel',
    { size: [WIDTH, HEIGHT], title: 'awardpreview', x: 50 },
    tabRow(toggles),
    list,
    jinjiebtn,
  ).with(wartokenawardpanel, { toggles, list, jinjiebtn: jinjiebtn.node });
};
