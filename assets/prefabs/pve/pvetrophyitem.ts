/*
 * Builds one cell of the trophy grid, with the item raised by 14 to leave room beneath it.
 */
import { pvetrophyitem } from '../../../src/campaign/pvetrophyitem';
import { itemCell } from '../../../src/common/cells';
import { group } from '../../../src/kit';

export default () => {
  const icon = itemCell({ y: 14, size: 90 });
  return group({ name: 'pvetrophyitem', width: 112, height: 128 }, icon).with(pvetrophyitem, { icon });
};
