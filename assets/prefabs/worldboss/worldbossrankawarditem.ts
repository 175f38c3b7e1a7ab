/*
 * Builds one row of the rank award table, with the rank at the left and up to three item cells
 * beside it. The rank has a picture and a label on the same spot, and the worldbossrankawarditem
 * component gets both along with the three banners to choose from.
 */
import { dividerPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { itemCell } from '../../../src/common/cells';
import { worldbossrankawarditem } from '../../../src/contests/worldboss/worldbossrankawarditem';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 400, height: 84 };

export default () => {
  const sprRank = image(null, { name: 'sprRank', x: -154, width: 50, height: 59 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 21, color: '#8A2E26', x: -154, width: 88, text: '未入榜' });
  // Cells stand at -54, 30 and 114, which leaves 14 between them, and stay hidden until filled.
  const cells = [0, 1, 2].map((i) => itemCell({ x: -54 + 84 * i, size: 70, active: false }));
  return group(
    { name: 'worldbossrankawarditem', ...ROW },
    image(dividerPicture(ROW.width), { y: -ROW.height / 2, width: ROW.width, opacity: 130 }),
    ...[sprRank, lblRank, ...cells],
  ).with(worldbossrankawarditem, { sprRank, silkbanners: [1, 2, 3].map(silkBanner), lblRank, cells });
};
