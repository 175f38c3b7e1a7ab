import { emblem } from '../../../src/art/emblem';
import { cardPicture, shade } from '../../../src/art/kit';
import { group, image, label, touchable } from '../../../src/kit';
import { leaguebossselectitem } from '../../../src/league/bosses/leaguebossselectitem';

const CARD = { width: 240, height: 310 };

export default () => {
  const lamps = ['lantern_3', 'lantern_6', 'lantern_2'].map(
    (name) => image(emblem(name), { y: 40, width: 150, height: 150 }).node,
  );
  const veil = image(shade(0.45), { name: 'veil', ...CARD }).node;
  const lblName = label({ name: 'lblName', type: 'scenery', size: 28, width: 200, y: -74 });
  const lblDays = label({ name: 'lblDays', type: 'scenery', size: 19, width: 220, y: -120 });
  const node = group(
    { name: 'leaguebossselectitem', ...CARD },
    image(cardPicture('normal', 240, 310)),
    ...lamps,
    veil,
    lblName,
    lblDays,
  );
  touchable(node);
  return node.with(leaguebossselectitem, { lamps, veil, lblName, lblDays });
};
