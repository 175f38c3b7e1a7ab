/*
 * Builds one prize place for the lamp board: an item cell between a lower and an upper layer, with
 * a corner mark that starts inactive. The component also receives the pictures for the frames and
 * grounds, which are not placed here.
 */
import { lampCrown, lampPlace, runningLamp, treasureMark } from '../../../src/art/wheels';
import { itemCell } from '../../../src/common/cells';
import { group, image } from '../../../src/kit';
import { luadialawarditem } from '../../../src/offers/wheels/luadialawarditem';

export default () => {
  const cell = itemCell({ size: 70 });
  const [nodeBotton, nodeTop] = [group({ name: 'nodeBotton' }), group({ name: 'nodeTop' })];
  const nodeItem = group({ name: 'nodeItem' }, cell);
  const nodeJiao = image(treasureMark(), { name: 'nodeJiao', x: -30, y: 30, active: false }).node;
  // The order of the children is the order of the layers: the ground group under the cell, the
  // mark over it, the top group over all.
  return group({ name: 'luadialawarditem' }, nodeBotton, nodeItem, nodeJiao, nodeTop).with(luadialawarditem, {
    ...{ nodeBotton, nodeItem, nodeTop, nodeJiao, cell },
    sprfBigAwardBg: lampCrown(),
    sprfSelectFrame: [runningLamp(216, 146, 2 * 7.8), runningLamp(92), lampPlace(false)],
    sprfFloorBg: lampPlace(true),
  });
};
