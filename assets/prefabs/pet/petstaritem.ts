/*
 * Builds a small star strip: an empty row for stars, overlapping by 4 units, and one hidden high
 * star, both handed to petstaritem.
 */
import { rankStar } from '../../../src/art/cells';
import { petstaritem } from '../../../src/common/petstaritem';
import { group, image, row } from '../../../src/kit';

export default () => {
  const starnode = row({ name: 'starnode', gap: -4, height: 20 });
  const higheststar = image(rankStar('high'), { name: 'higheststar', active: false }).node;
  return group({ name: 'petstaritem', width: 96, height: 20 }, starnode, higheststar).with(petstaritem, {
    starnode,
    higheststar,
  });
};
