/*
 * Builds a wide row with an empty place for heads at its left and a notice for when there is none.
 */
import { beautygroupitem } from '../../../src/beauties/beautygroupitem';
import { group, label } from '../../../src/kit';

export default () => {
  const headnode = group({ name: 'headnode', x: -218 });
  const nobeautytip = label({ name: 'nobeautytip', tip: 'none', size: 24, color: '#CDB48C' }).node;
  return group({ name: 'beautygroupitem', width: 540, height: 120 }, headnode, nobeautytip).with(beautygroupitem, {
    headnode,
    nobeautytip,
  });
};
