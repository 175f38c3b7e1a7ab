/*
 * Builds a node with a title, a divider and four cards of text stacked downwards, and hands title,
 * texts and sheets to the fettertotal component. Texts and sheets run in the same order, so sheet
 * i holds text i.
 */
import { cardPicture, dividerPicture } from '../../../src/art/kit';
import { fettertotal } from '../../../src/beauties/talks/fettertotal';
import { group, image, label } from '../../../src/kit';

const SHEET = { width: 476, height: 96 };
/** Before the first date, and after each. */
const PARTS = 4;

export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 29, y: 222 });
  const lblContent = Array.from({ length: PARTS }, (_, i) =>
    label({ name: `lblContent${i}`, size: 22, width: 430, height: 64, lines: 2, align: 'left' }),
  );
  // Steps of 104 leave 8 between sheets 96 high: their middles lie at 136, 32, -72 and -176.
  const sheets = lblContent.map((text, i) =>
    group({ y: 136 - i * 104 }, image(cardPicture('normal', SHEET.width, SHEET.height)), text),
  );
  return group({ name: 'totalnode' }, lblTitle, image(dividerPicture(360), { y: 198 }), ...sheets).with(fettertotal, {
    lblTitle,
    lblContent,
    sheets,
  });
};
