/*
 * Builds a titled paper panel around an empty 430 by 268 node, which the component receives as
 * nodeScrollView.
 */
import { acquirewaypanel } from '../../../src/common/acquirewaypanel';
import { group, paperPanel } from '../../../src/kit';

export default () => {
  const nodeScrollView = group({ name: 'nodeScrollView', width: 430, height: 268, y: -10 });
  return paperPanel('acquirewaypanel', { size: [520, 370], title: 'acquireway' }, nodeScrollView).with(acquirewaypanel, {
    nodeScrollView,
  });
};
