/*
 * Builds one day on the string of lanterns: the lantern with number, lock and red dot at the left,
 * the day's label or award at the right. Both lantern pictures go to the component, so it can
 * change the one shown without drawing anew. Height and chosen mark use `STRIP.every`, the
 * distance at which the panel stacks the days.
 */
import { chosenLeaf, feastLantern, STRIP } from '../../../src/art/feast';
import { lockPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, redDot, touchable } from '../../../src/kit';
import { carnivaltaskdaycontentitem } from '../../../src/offers/welfare/carnivaltaskdaycontentitem';

const LANTERN = -62;
const RIGHT = 32;

export default () => {
  const lanterns = [feastLantern(false), feastLantern(true)] as const;
  // Starts with the picture made for `true`.
  const lantern = image(lanterns[1], { name: 'daytapopen', x: LANTERN });
  const selectani = image(chosenLeaf(152, STRIP.every), { name: 'selectani', x: RIGHT }).node;
  const numlabel = label({
    name: 'numlabel',
    type: 'title',
    size: 30,
    color: '#5A1E0C',
    x: LANTERN,
    y: 1,
    width: 44,
    height: 40,
  });
  const daylabel = label({ name: 'daylabel', type: 'heading', size: 22, x: RIGHT, width: 120 });
  const cell = itemCell({ name: 'itemnode', size: 44, y: 11, tells: false });
  const itemdesc = label({ name: 'itemdesc', type: 'board', size: 16, y: -21, width: 136 });
  // Its children count from the group's centre, which is also that of `daylabel`; shown together
  // the two would overlap.
  const awarditem = group({ name: 'awarditem', x: RIGHT }, cell, itemdesc);
  // Lock and dot hang on the lantern's right side, the lock below and the dot above, so they don't
  // cover its middle, where the number is.
  const daytaplock = image(lockPicture(), { name: 'daytaplock', x: LANTERN + 22, y: -18, width: 24, height: 24 }).node;
  const dot = redDot({ x: LANTERN + 24, y: 24 });
  const node = group(
    { name: 'carnivaltaskdaycontentitem', width: STRIP.width, height: STRIP.every },
    selectani,
    lantern,
    numlabel,
    daylabel,
    awarditem,
    daytaplock,
    dot,
  );
  touchable(node);
  return node.with(carnivaltaskdaycontentitem, {
    ...{ lantern, lanterns, numlabel, daylabel, awarditem, cell, itemdesc, daytaplock, selectani, dot },
  });
};
