/*
 * Builds one cell of the award grid, an item icon above its name, sized 100 by 118 to match the
 * list in commonawardpanel.
 */
import { itemCell } from '../../../src/common/cells';
import { commonawardpanelitem } from '../../../src/common/commonawardpanelitem';
import { group, label } from '../../../src/kit';

export default () => {
  const icon = itemCell({ y: 20, size: 75 });
  icon.setLongEnable(false);
  const lblName = label({ name: 'lblName', size: 15, y: -38, width: 92, height: 22 });
  return group({ name: 'commonawardpanelitem', width: 100, height: 118 }, icon, lblName).with(commonawardpanelitem, {
    icon,
    lblName,
  });
};
