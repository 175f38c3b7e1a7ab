/*
 * Builds a touchable skill icon inside a ring; both pictures stay empty until the component sets
 * them.
 */
import { group, image, touchable } from '../../../src/kit';
import { leaguebossskill } from '../../../src/league/bosses/leaguebossskill';

const SIDE = 62;

export default () => {
  // Leaves 3.5 of the ring visible on each side.
  const icon = image(null, { name: 'icon', width: SIDE - 7, height: SIDE - 7 });
  const ring = image(null, { name: 'ring', width: SIDE, height: SIDE });
  const node = group({ name: 'leaguebossskill', width: SIDE, height: SIDE }, icon, ring);
  touchable(node);
  return node.with(leaguebossskill, { icon, ring });
};
