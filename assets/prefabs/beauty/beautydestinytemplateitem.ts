/*
 * Builds one fate cell: an empty place for a head, and a name below it.
 */
import { beautydestinytemplateitem } from '../../../src/beauties/house/beautydestinytemplateitem';
import { group, label } from '../../../src/kit';

export default () => {
  // Raised by 14 to leave room for the name at the cell's foot.
  const nodeHead = group({ name: 'nodeHead', y: 14 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 21, y: -46, width: 98 });
  return group({ name: 'beautydestinytemplateitem', width: 98, height: 120 }, nodeHead, lblName).with(beautydestinytemplateitem, {
    nodeHead,
    lblName,
  });
};
