/*
 * Builds a row that shows a place or a range of places with up to five awards. The component class
 * is a parameter, so another list can use the same layout with its own way of naming places.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { itemCell } from '../../../src/common/cells';
import { dowryrankrewardpanelitem } from '../../../src/contests/tournament/dowryrankrewardpanelitem';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 600, height: 86 };

/** A row for whoever knows how to name its places. */
export function placeAward(kind: typeof dowryrankrewardpanelitem) {
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  // The first banner is just a start; the component holds all three frames to choose from.
  const sprite_RankIcon = image(silkBannerFrames[0], { name: 'sprite_RankIcon', x: -226 });
  const label_RankRange = label({ name: 'label_RankRange', size: 21, x: -222, width: 136 });
  // Cells of 70 in steps of 80 leave 10 between them: the middles run from -104 to 216, and the
  // last ends at 251, inside the edge at 300.
  const cells = [0, 1, 2, 3, 4].map((i) => itemCell({ size: 70, x: -104 + 80 * i }));
  // The node is named after the class passed in, so rows of different kinds differ in name too.
  return group(
    { name: kind.name, ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), { name: 'bg' }),
    sprite_RankIcon,
    label_RankRange,
    ...cells,
  ).with(kind, { sprite_RankIcon, silkBannerFrames, label_RankRange, cells });
}

export default () => placeAward(dowryrankrewardpanelitem);
