/*
 * Builds one step of the award table: a rank, shown as a banner or a number, and up to four
 * prizes. Both backgrounds and all three banners are made here, so the component can swap
 * pictures.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { itemCell } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';
import { leaguebossawardrankitem } from '../../../src/league/bosses/leaguebossawardrankitem';

const ROW = { width: 560, height: 78 };

export default () => {
  const backgrounds = [rowPicture(false, ROW.width, ROW.height), rowPicture(true, ROW.width, ROW.height)] as const;
  const bg = image(backgrounds[0], { name: 'bg', ...ROW });
  const banners = [1, 2, 3].map(silkBanner);
  // Shares its place with lblRank; banners[0] is the one for 1.
  const banner = image(banners[0], { name: 'banner', x: -212 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 24, width: 110, x: -212 });
  // Middles fall at -60, 20, 100 and 180.
  const cells = [0, 1, 2, 3].map((i) => itemCell({ size: 66, x: -60 + 80 * i }));
  return group({ name: 'leaguebossawardrankitem', ...ROW }, bg, banner, lblRank, ...cells).with(leaguebossawardrankitem, {
    bg,
    backgrounds,
    banner,
    banners,
    lblRank,
    cells,
  });
};
