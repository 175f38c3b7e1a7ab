/*
 * Assembles a tip bubble from paper, arrow and rich text, in that drawing order. The node name is
 * a parameter so that a panel can reuse the bubble under its own name.
 */
import { tipArrow, tipPaper } from '../../../src/art/cells';
import { commontipdialog } from '../../../src/common/commontipdialog';
import { RichText } from '../../../src/engine';
import { group, image } from '../../../src/kit';

export default (name = 'commontipdialog') => {
  const background = image(tipPaper(), { name: 'background' });
  // Its root lies on the box's edge, over the line around it.
  const arrow = image(tipArrow(), { name: 'arrow', anchor: [0.94, 0.5] });
  // With its anchor at the top left, the text grows rightwards and down.
  const richText = group({ name: 'richText', anchor: [0, 1] }).addComponent(RichText);
  Object.assign(richText, { size: 17, maxWidth: 300 });
  richText.node.color = '#3E2415';
  return group({ name }, background, arrow, richText).with(commontipdialog, { background, arrow, richText });
};
