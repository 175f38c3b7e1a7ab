/*
 * Builds a compact variant of the sortable list: it drives the same beautylist component with four
 * order tabs, but uses beautylistitem rows and its own measures. The rows are made by the list
 * view from the passed builder.
 */
import { beautylist } from '../../../src/beauties/beautylist';
import { group, listView, tabs } from '../../../src/kit';
import buildBeauty from './beautylistitem';

const ORDERS = ['default', 'time', '_favor', 'glamour'];

export default () => {
  const choice = tabs(
    ORDERS.map((tip, i) => ({ name: `toggle${i + 1}`, tip })),
    { x: -22, y: 262, tabWidth: 112, gap: 8 },
  );
  const list = listView({ name: 'list', y: -22, width: 528, height: 500, spaceY: 8, cell: buildBeauty, bar: false });
  return group({ name: 'beautypanel', width: 560, height: 600 }, choice.node, list).with(beautylist, {
    list,
    toggles: choice.toggles,
  });
};
