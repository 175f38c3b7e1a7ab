/*
 * Builds one row of the players' ranking: rank, name and score column. The first picture is empty
 * and shares its spot with the rank label, so that the worldbossrankplayeritem component can show
 * either a banner or a number.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { worldbossrankplayeritem } from '../../../src/contests/worldboss/worldbossrankplayeritem';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 470, height: 68 };

export default () => {
  const sprRank = image(null, { name: 'sprRank', x: -192, width: 50, height: 59 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 22, x: -192, width: 66 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 21, x: -36, width: 210 });
  const lblFloor = label({ name: 'lblFloor', type: 'number', size: 22, color: '#B8391C', x: 158, width: 130 });
  // The row picture comes first so that it lies behind the rest. The banners are handed over in
  // order, the one for 1 at index 0.
  return group(
    { name: 'worldbossrankplayeritem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[sprRank, lblRank, lblName, lblFloor],
  ).with(worldbossrankplayeritem, { sprRank, silkbanners: [1, 2, 3].map(silkBanner), lblRank, lblName, lblFloor });
};
