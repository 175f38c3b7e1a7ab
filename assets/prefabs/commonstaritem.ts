/*
 * Builds a 28 by 28 star from a filled and an empty picture in the same place. The filled one
 * starts active and the empty one inactive.
 */
import { starPicture } from '../../src/art/kit';
import { commonstaritem } from '../../src/common/commonstaritem';
import { group, image } from '../../src/kit';

export default () => {
  const middlestar = image(starPicture(true, 28), { name: 'middlestar' }).node;
  const emptystar = image(starPicture(false, 28), { name: 'emptystar', active: false }).node;
  return group({ name: 'commonstaritem', width: 28, height: 28 }, emptystar, middlestar).with(commonstaritem, {
    middlestar,
    emptystar,
  });
};
