import { rowPicture, sealPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';
import { leaguewarawarditem } from '../../../src/league/war/leaguewarawarditem';

const ROW = { width: 600, height: 76 };

export default () => {
  const medals = ['一', '二', '三'].map((place) => sealPicture(place, 48));
  const medal = image(medals[0], { name: 'medal', x: -226 });
  const lblrank = label({ name: 'lblrank', type: 'number', size: 25, width: 130, x: -226 });
  const cells = [0, 1, 2, 3].map((i) => itemCell({ size: 66, x: -76 + 84 * i }));
  const bg = image(rowPicture(false, ROW.width, ROW.height), ROW);
  return group({ name: 'leaguewarawarditem', ...ROW }, bg, medal, lblrank, ...cells).with(leaguewarawarditem, {
    ...{ medal, medals, lblrank, cells },
  });
};
