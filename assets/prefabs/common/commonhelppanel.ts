/*
 * Builds the rules window: a titled panel around a scrolling rich text. The page itself comes from
 * textPage, which is exported for use elsewhere.
 */
import { commonhelppanel } from '../../../src/common/commonhelppanel';
import { RichText } from '../../../src/engine';
import { addScrollBar, group, paperPanel, scrollArea } from '../../../src/kit';

const [WIDTH, HEIGHT] = [620, 350];

/** A long text in a window with a scroll bar. */
export function textPage(name: string, width: number, height: number, size = 19) {
  // Anchored at the middle of its top edge, so longer text grows downwards.
  const text = group({ name, anchor: [0.5, 1] }).addComponent(RichText);
  // Line height follows the size: 19 * 1.65 = 31.35, rounded to 31.
  Object.assign(text, { size, maxWidth: width, lineHeight: Math.round(size * 1.65) });
  text.node.color = '#3E2415';
  const scroller = scrollArea('scroller', { width, height }, group({ width, height }, text));
  addScrollBar(scroller, width / 2 + 16);
  return { text, scroller };
}

export default () => {
  const { text, scroller } = textPage('rchTxtDescribe', WIDTH, HEIGHT);
  scroller.node.y = -8;
  return paperPanel('commonhelppanel', { size: [740, 450], title: 'ruledescription' }, scroller).with(commonhelppanel, {
    rchTxtDescribe: text,
    scroller,
  });
};
