/*
 * Builds a sortable list of beauties on a paper panel: a row of four order tabs above a list view
 * whose rows come from the beautylistglamouritem builder. The builder is passed uncalled, so the
 * list view makes the rows itself.
 */
import { panelPicture } from '../../../src/art/kit';
import { beautylist } from '../../../src/beauties/beautylist';
import { group, image, listView, tabs } from '../../../src/kit';
import buildBeauty from './beautylistglamouritem';

const ORDERS = ['default', 'time', '_favor', 'glamour'];
const [WIDTH, HEIGHT] = [540, 638];

/** Slides in over the left of her house; its host gives the rows their room. */
export default () => {
  const choice = tabs(
    ORDERS.map((tip, i) => ({ name: `toggle${i + 1}`, tip })),
    { name: 'sorttab', x: 28, y: HEIGHT / 2 - 30, tabWidth: 106, gap: 6 },
  );
  // The height of 568 centred on y -26 spans 258 down to -310, which stays inside the background's
  // 594 and below the tabs at y 289.
  const list = listView({ name: 'list', y: -26, width: WIDTH, height: HEIGHT - 70, spaceY: 6, cell: buildBeauty, bar: false });
  return group(
    { name: 'beautylist', width: WIDTH, height: HEIGHT },
    image(panelPicture(WIDTH + 20, HEIGHT - 44), { name: 'bg', y: -26 }),
    choice.node,
    list,
  ).with(beautylist, { list, toggles: choice.toggles });
};
