/*
 * Builds one row of a ranking, a strip of 420 by 60 with a rank, a name and a floor figure, and
 * hands its changing parts to the ghostvalleyranknameitem component.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { ghostvalleyranknameitem } from '../../../src/contests/rankings/ghostvalleyranknameitem';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 420, height: 60 };

export default () => {
  // Starts without a picture on the same spot as lblRank. The banners for 1, 2 and 3 go along in
  // silkbanners at indexes 0, 1 and 2.
  const sprRank = image(null, { name: 'sprRank', x: -172, width: 44, height: 52 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 21, x: -172, width: 60 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 20, x: -28, width: 200 });
  const lblFloor = label({ name: 'lblFloor', type: 'number', size: 20, color: '#B8391C', x: 140, width: 120 });
  return group(
    { name: 'ghostvalleyranknameitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[sprRank, lblRank, lblName, lblFloor],
  ).with(ghostvalleyranknameitem, { sprRank, silkbanners: [1, 2, 3].map(silkBanner), lblRank, lblName, lblFloor });
};
