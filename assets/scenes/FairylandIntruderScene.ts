/*
 * Lays out a sea of berths over a scenery backdrop and hands the empty sea node, the boat builder,
 * the sweep button and the cost node to fairylandIntruderscene.
 */
import { sceneryFor } from '../../src/art/scenery';
import { button, group, pin, sceneRoot } from '../../src/kit';
import { fairylandIntruderscene } from '../../src/outings/fairyland/fairylandIntruderscene';
import { scenerybehind } from '../../src/shell/backdrop';
import { corners } from '../prefabs/fairyland/corners';
import buildBoat from '../prefabs/fairyland/fairylandboatitem';

/** All berths on one screen. */
const SEA = { x: -641, y: -12, scale: 0.75 };

export default () => {
  // Starts empty, and whatever joins it is shrunk to three quarters: a berth at x 100 shows at
  // -641 + 75 = -566.
  const uinode = group({ name: 'uinode', ...SEA });
  const oneKeySweep = button('oneKeySweep', { text: '一键扫荡', width: 200, height: 64, size: 25 });
  pin(oneKeySweep.node, { right: 20, bottom: 22 });
  const { costnode, ways } = corners();
  return sceneRoot(...[scenerybehind(sceneryFor('FairylandIntruderScene')), uinode, oneKeySweep, costnode, ...ways]).with(
    fairylandIntruderscene,
    { ...{ uinode, boatPrefab: buildBoat }, oneKeySweep, costnode },
  );
};
