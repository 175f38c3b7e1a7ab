/*
 * Builds an open book with the chapter on the left leaf and the scrolling list of its levels on
 * the right. backnode, a leaf with a lantern sign, lies over the list; it goes to pvemaintarqpanel
 * together with left, so both leaves can be handled from there. bg starts empty, and landOf
 * supplies a landscape at the size of the view.
 */
import { bookLeaf, lanternSign, openBook } from '../../../src/art/books';
import { cardPicture, closeMedal, dividerPicture } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvemaintarqpanel } from '../../../src/campaign/chapters/pvemaintarqpanel';
import { pveoutputitem } from '../../../src/campaign/idle/pveoutputitem';
import { grid, group, image, label, pictureButton, scrollList } from '../../../src/kit';
import { output } from './pvechapterpanel';
import buildLevel from './pvemaintarqlevelitem';

const BOOK = { width: 700, height: 476 };
const VIEW = { width: 276, height: 186 };
const LEFT = -172;
const LEAF = { width: BOOK.width / 2 - 13, height: BOOK.height - 30 };

export default () => {
  const bg = image(null, { name: 'bg', ...VIEW });
  const chaptername = label({ name: 'chaptername', type: 'title', size: 40, color: '#8A1E14', x: LEFT, y: -42 });
  const chaptername2 = label({ name: 'chaptername2', type: 'note', size: 18, x: LEFT, y: -84, width: 280 });
  const outputs = Array.from({ length: 4 }, output);
  const list = scrollList({ name: 'list', width: 284, height: 420, x: 166, gap: 4, cell: buildLevel });
  // A function, since the two groups need a leaf of their own. The anchor lies on the spine at x =
  // 0, so a leaf of 350 - 13 = 337 reaches from 0 to 337.
  const leaf = () => image(bookLeaf(LEAF.width, LEAF.height), { ...LEAF, y: 2, anchor: [0, 0.5] });
  const back = group({}, leaf());
  // Mirrored about the spine, the same leaf covers -337 to 0. The flip is on this inner group, so
  // the texts beside it stay readable.
  back.scaleX = -1;
  const left = group(
    { name: 'left' },
    back,
    image(cardPicture('normal', VIEW.width + 18, VIEW.height + 20), {
      x: LEFT,
      y: 107,
      width: VIEW.width + 18,
      height: VIEW.height + 20,
    }),
    group({ x: LEFT, y: 108 }, bg),
    chaptername,
    chaptername2,
    image(dividerPicture(260), { x: LEFT, y: -108 }),
    grid({ name: 'outputitemnode', x: LEFT, y: -158, width: 256, height: 76, gap: 10 }, ...outputs),
  );
  const backnode = group({ name: 'backnode' }, leaf(), image(lanternSign(190), { x: LEAF.width / 2 }));
  const book = group(
    { name: 'book', ...BOOK },
    image(openBook(BOOK.width, BOOK.height, BOOK.width / 2), BOOK),
    list,
    left,
    backnode,
    pictureButton('btnclose', closeMedal(), { x: BOOK.width / 2 - 6, y: BOOK.height / 2 - 6 }),
  );
  return group({ name: 'pvemaintarqpanel', ...BOOK }, book).with(pvemaintarqpanel, {
    left,
    backnode,
    bg,
    chaptername,
    chaptername2,
    outputitemlist: outputs.map((node) => node.getComponent(pveoutputitem)!),
    list,
    landOf: (chapter) => landPicture(chapter, VIEW.width, VIEW.height),
  });
};
