/*
 * Builds a boss's mark for the map from the common lineup head, made smaller, with a caption
 * beneath it.
 */
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { bossitem } from '../../../src/campaign/map/bossitem';
import { group, label, put } from '../../../src/kit';
import buildHead from './pvelinehead';

export default () => {
  const head = put(buildHead(), { y: 6, scale: 0.62 });
  const lab = label({ name: 'lab', type: 'scenery', size: 16, y: -36 });
  // The component gets the head's pvelinehead component, not its node.
  return group({ name: 'bossitem', width: 76, height: 76 }, head, lab).with(bossitem, {
    head: head.getComponent(pvelinehead)!,
    lab,
  });
};
