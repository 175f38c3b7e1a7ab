/*
 * Builds one fighter's row: rank, name and damage over a strip of paper. The component gets the
 * three banners along with the labels, so it can dress a row by rank.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { group, image, label } from '../../../src/kit';
import { leaguebossinforankitem } from '../../../src/league/bosses/leaguebossinforankitem';

const ROW = { width: 440, height: 52 };

export default () => {
  const banners = [1, 2, 3].map(silkBanner);
  // Scaled down to suit a row only 52 high, and placed under the rank number at the same x.
  const banner = image(banners[0], { name: 'banner', x: -186, scale: 0.72 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 21, width: 60, x: -186 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 21, width: 210, x: -40 });
  const lblHurt = label({ name: 'lblHurt', type: 'number', size: 20, width: 130, x: 142 });
  return group(
    { name: 'leaguebossinforankitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    banner,
    lblRank,
    lblName,
    lblHurt,
  ).with(leaguebossinforankitem, { banner, banners, lblRank, lblName, lblHurt });
};
