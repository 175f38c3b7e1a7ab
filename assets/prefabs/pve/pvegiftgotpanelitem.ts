/*
 * Builds one grid cell, an item picture with its name and a red count stacked beneath, and hands
 * the three parts to the component that will fill them.
 */
import { pvegiftgotpanelitem } from '../../../src/campaign/travel/pvegiftgotpanelitem';
import { itemCell } from '../../../src/common/cells';
import { group, label } from '../../../src/kit';

export default () => {
  const cell = itemCell({ y: 26, size: 84 });
  const lblName = label({ name: 'lblName', size: 16, width: 124, y: -30 });
  const lblCount = label({ name: 'lblCount', type: 'number', size: 18, color: '#B8200F', width: 124, y: -52 });
  return group({ name: 'pvegiftgotpanelitem', width: 130, height: 138 }, cell, lblName, lblCount).with(pvegiftgotpanelitem, {
    cell,
    lblName,
    lblCount,
  });
};
