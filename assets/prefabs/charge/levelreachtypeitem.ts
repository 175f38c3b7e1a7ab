/*
 * Builds one entry of the tab list in levelreachchargepanel: three left-aligned lines of text over
 * a highlight and a dividing line, all handed to the levelreachtypeitem component.
 */
import { dividerPicture, rowPicture } from '../../../src/art/kit';
import { group, image, label, touchable } from '../../../src/kit';
import { levelreachtypeitem } from '../../../src/offers/payments/gifts/levelreachtypeitem';

/**
 * The panel takes its list width and the width of the well around it from here, so a wider tab
 * moves that whole column.
 */
export const TAB = { width: 230, height: 92 };

export default () => {
  const { width, height } = TAB;
  // The shared left edge is -115 + 18 = -97, and the width of 194 leaves the same margin of 18 on
  // the right.
  const left = { align: 'left', anchor: [0, 0.5], x: -width / 2 + 18, width: width - 36 } as const;
  const selectbg = image(rowPicture(true, width, height - 4), { name: 'selectbg' }).node;
  const nodeGapLine = image(dividerPicture(width - 30), { name: 'nodeGapLine', y: -height / 2 }).node;
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 22, y: 27 });
  const lblReason = label({ ...left, name: 'lblReason', type: 'note', size: 16, y: 1 });
  const lblTime = label({ ...left, name: 'lblTime', type: 'number', size: 17, color: '#B8200F', y: -23 });
  const node = group({ name: 'levelreachtypeitem', ...TAB }, nodeGapLine, selectbg, lblTitle, lblReason, lblTime);
  touchable(node);
  return node.with(levelreachtypeitem, { selectbg, nodeGapLine, lblTitle, lblReason, lblTime });
};
