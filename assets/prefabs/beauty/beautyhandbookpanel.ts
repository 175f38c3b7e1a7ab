/*
 * Builds the handbook, a list that scrolls sideways over a painted landscape, with `buildBeauty`
 * making its cells.
 */
import { landscape } from '../../../src/art/doors';
import { beautyhandbookpanel } from '../../../src/beauties/own/beautyhandbookpanel';
import { image, listView, paperPanel } from '../../../src/kit';
import buildBeauty from './beautyhandbookitem';

const [WIDTH, HEIGHT] = [1120, 560];

export default () => {
  // Landscape and list share this size and the same y, so the figures keep within the picture's
  // edges.
  const inside = { width: WIDTH - 56, height: HEIGHT - 60 };
  const list = listView({
    name: 'listnode',
    ...inside,
    y: -4,
    spaceX: 6,
    paddingX: 16,
    horizontal: true,
    cell: buildBeauty,
  });
  return paperPanel(
    'beautyhandbookpanel',
    { size: [WIDTH, HEIGHT], title: 'handbook', valance: 'silk' },
    image(landscape(inside.width, inside.height), { y: -4 }),
    list,
  ).with(beautyhandbookpanel, { list });
};
