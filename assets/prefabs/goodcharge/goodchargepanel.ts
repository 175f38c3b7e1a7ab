/*
 * Builds a sheet with a column of tabs in a well at the left and an empty area for a page at the
 * right. The goodchargepanel component receives both the tab list and the area.
 */
import { wellPicture } from '../../../src/art/kit';
import { group, image, listView, paperPanel } from '../../../src/kit';
import { goodchargepanel } from '../../../src/offers/payments/goodchargepanel';
import buildTab, { TAB } from './goodchargetypeitem';

const [WIDTH, HEIGHT] = [1090, 560];
const WELL = { width: TAB.width + 20, height: 486 };
/**
 * Comes to -397, the centre shared by the well and the tab list.
 */
const LEFT = (WELL.width - WIDTH) / 2 + 32;
/** Room for a page. */
export const PAGE = { width: 780, height: 480 };

export default () => {
  const nodeTypeList = listView({
    name: 'nodeTypeList',
    width: TAB.width,
    height: WELL.height - 16,
    x: LEFT,
    y: -14,
    spaceY: 6,
    cell: buildTab,
    bar: false,
  });
  // Left empty here. Its centre is 155 - 26 = 129, so its left edge at -261 keeps 20 clear of the
  // well.
  const nodeRight = group({ name: 'nodeRight', ...PAGE, x: (WIDTH - PAGE.width) / 2 - 26, y: -14 });
  return paperPanel(
    'goodchargepanel',
    { size: [WIDTH, HEIGHT], title: '细水长流', valance: 'awning' },
    image(wellPicture(WELL.width, WELL.height), { x: LEFT, y: -14 }),
    nodeTypeList,
    nodeRight,
  ).with(goodchargepanel, { nodeTypeList, nodeRight });
};
