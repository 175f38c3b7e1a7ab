import { rowPicture, sealPicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { leaguebossinforankitem } from '../../../src/league/bosses/leaguebossinforankitem';

const ROW = { width: 440, height: 52 };

export default () => {
  const banners = ['一', '二', '三'].map((place) => sealPicture(place, 38));
  const banner = image(banners[0]!, { name: 'banner', x: -186 });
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
