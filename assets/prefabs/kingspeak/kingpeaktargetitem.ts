/*
 * Builds one line of a list, a title on the left and a number on the right over a sheen, and hands
 * all three to its component.
 */
import { rowSheen } from '../../../src/art/limelight';
import { kingpeaktargetitem } from '../../../src/contests/kingspeak/kingpeaktargetitem';
import { group, image, label } from '../../../src/kit';

export const LINE = { width: 364, height: 34 };

export default () => {
  const nodeColorBg = image(rowSheen(LINE.width, LINE.height), { name: 'nodeColorBg', ...LINE }).node;
  // The anchors pin the outer ends at -170 and 170, 12 inside the line's edges at 182.
  const titlelab = label({ name: 'titlelab', size: 21, align: 'left', anchor: [0, 0.5], x: -170, width: 150 });
  const numlab = label({ name: 'numlab', size: 21, align: 'right', anchor: [1, 0.5], x: 170, width: 210, weight: 600 });
  return group({ name: 'kingpeaktargetitem', ...LINE }, nodeColorBg, titlelab, numlab).with(kingpeaktargetitem, {
    nodeColorBg,
    titlelab,
    numlab,
  });
};
