/*
 * Builds one prize of the round wheel as a spoke: two picture nodes without a picture yet, and an
 * item cell further out.
 */
import { WHEEL } from '../../../src/art/wheels';
import { itemCell } from '../../../src/common/cells';
import { group, image } from '../../../src/kit';
import { luadialcircleawarditem } from '../../../src/offers/wheels/luadialcircleawarditem';

/** Its foot is the middle of the ring. */
export default () => {
  const [nodeHighLight, nodeGray] = ['nodeHighLight', 'nodeGray'].map((name) =>
    image(null, { name, anchor: [0.5, 0], active: false }),
  );
  const cell = itemCell({ size: 74 });
  // The cell is moved out along the spoke, so turning the spoke about its foot carries the cell
  // round the ring.
  const nodeItem = group({ name: 'nodeItem', y: WHEEL.items }, cell);
  const spoke = group({ name: 'spoke' }, nodeGray, nodeHighLight, nodeItem);
  return group({ name: 'luadialcircleawarditem' }, spoke).with(luadialcircleawarditem, {
    ...{ spoke, nodeHighLight, nodeGray, nodeItem, cell },
  });
};
