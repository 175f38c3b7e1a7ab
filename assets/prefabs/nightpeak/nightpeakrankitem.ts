/*
 * Builds the rank badge used by the promotion row and the result panel: three medals in one place
 * with a number over their lower part. The component receives the medals as nodes, to switch
 * between them.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture } from '../../../src/art/kit';
import { nightpeakrankitem } from '../../../src/contests/nightpeak/nightpeakrankitem';
import { add, group, image, label } from '../../../src/kit';

const UP = 32;

export default () => {
  const sign = (name: string, motif: string, colour: 'blue' | 'plum') =>
    add(image(medalPicture(colour, 72), { name, y: UP }), image(emblem(motif), { y: 2, width: 48, height: 48 })).node;
  const common = sign('common', 'star_1', 'blue');
  const altar = sign('altar', 'lamp_9', 'plum');
  const altarflat = sign('altarflat', 'lamp_1', 'plum');
  // The common medal alone is visible at first; the three overlap, so one should be active at a
  // time.
  altar.active = altarflat.active = false;
  const lblNumber = label({ name: 'lblNumber', type: 'scenery', size: 30, y: -12 });
  return group({ name: 'nightpeakrankitem', width: 80, height: 110 }, common, altar, altarflat, lblNumber).with(
    nightpeakrankitem,
    {
      ...{ common, altar, altarflat, lblNumber },
    },
  );
};
