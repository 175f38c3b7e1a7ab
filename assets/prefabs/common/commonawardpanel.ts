/*
 * Builds the trophy window as one column: a rich text tip, a tray with the award grid, a count
 * picker, a cost bar and two buttons. The column and its parts are all handed to the
 * commonawardpanel component, with the cost bar passed as a node and its icon and number passed
 * apart.
 */
import { currencyBar } from '../../../src/art/kit';
import { commonawardpanel } from '../../../src/common/commonawardpanel';
import { tray } from '../../../src/common/tray';
import { RichText } from '../../../src/engine';
import { add, button, column, countPicker, group, image, label, paperPanel, scrollList } from '../../../src/kit';
import buildAward from './commonawardpanelitem';

const WIDTH = 600;

export default () => {
  // addComponent returns the RichText and not its node, so the colour below has to be set through
  // tipslab.node.
  const tipslab = group({ name: 'tipslab', width: WIDTH - 80, height: 28 }).addComponent(RichText);
  Object.assign(tipslab, { size: 17, align: 'center', maxWidth: WIDTH - 80 });
  tipslab.node.color = '#6E4A28';
  // The 100 by 118 here matches the node that buildAward returns; five to a line take 500 of the
  // tray's 540.
  const list = scrollList({ name: 'list', width: 100, height: 118, kind: 'grid', perLine: 5, gap: 0, cell: buildAward });
  const selectctrl = countPicker({ name: 'selectctrlnode' });
  const costicon = image(null, { name: 'costicon', x: -56, width: 34, height: 34 });
  const costlab = label({ name: 'costlab', type: 'number', size: 20, width: 100, height: 28, x: 10 });
  const costnode = add(image(currencyBar(160, 34), { name: 'costnode' }), costicon, costlab).node;
  const openbtn = button('openbtn', { width: 170, height: 54, size: 23 });
  const certainbtn = button('certainbtn', { width: 170, height: 54, size: 23 });
  const content = column(
    { name: 'content', width: WIDTH - 60, gap: 12 },
    tipslab,
    tray({ width: WIDTH - 60, top: 14, bottom: 4 }, list),
    selectctrl,
    costnode,
    openbtn,
    certainbtn,
  );
  return paperPanel('commonawardpanel', { size: [WIDTH, 400], title: 'trophy' }, content).with(commonawardpanel, {
    content,
    tipslab,
    list,
    selectctrl,
    costnode,
    costicon,
    costlab,
    openbtn,
    certainbtn,
  });
};
