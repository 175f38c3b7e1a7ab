import { commonawardpanelitem } from '../../../src/common/commonawardpanelitem';
import { group, label } from '../../../src/kit';

export default () => {
  const lblName = label({ name: 'lblName', size: 15, y: -38, width: 92, height: 22 });
  return group({ name: 'commonawardpanelitem', width: 100, height: 118 }, lblName).with(commonawardpanelitem, { lblName });
};
