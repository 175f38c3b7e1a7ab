/*
 * Builds one letter card for the grid. A single sheet lies under two alternative contents: the
 * letter's text with its seal, or a notice that it has not arrived. The card also hands over its
 * sets of papers and seals, so the component can change its look by swapping pictures instead of
 * rebuilding nodes.
 */
import { letterPaper } from '../../../src/art/books';
import { emblem } from '../../../src/art/emblem';
import { sealPicture, wellPicture } from '../../../src/art/kit';
import { pveintelligenceitem } from '../../../src/campaign/letters/pveintelligenceitem';
import { group, image, label, redDot, touchable } from '../../../src/kit';

const CARD = { width: 275, height: 175 };
const TEXT_WIDTH = 236;

export default () => {
  // The keys are what the component picks by; the sheet below starts as plain and the seal as new.
  const papers = { plain: letterPaper(false), secret: letterPaper(true), missing: wellPicture(CARD.width - 8, CARD.height - 8) };
  const seals = { new: sealPicture('启', 34), read: sealPicture('阅', 34), secret: sealPicture('密', 34) };
  const sheet = image(papers.plain, { name: 'sheet', ...CARD });
  // The left edge is -23 - 95 = -118, the same as that of the description and of both labels at
  // the lower left.
  const titlelab = label({ name: 'titlelab', type: 'heading', size: 22, align: 'left', width: 190, x: -23, y: 60 });
  const griddesclab = label({
    name: 'griddesclab',
    size: 17,
    width: TEXT_WIDTH,
    height: 96,
    lines: 4,
    align: 'left',
    valign: 'top',
    y: -6,
  });
  const foot = { type: 'note', size: 15, y: -66 } as const;
  const leftlab = label({ name: 'leftlab', ...foot, width: 112, align: 'left', x: -62 });
  // Begins at the same left edge and height as leftlab, so the two overlap if both have text
  // showing.
  const calllab = label({
    name: 'calllab',
    ...foot,
    color: '#B8200F',
    tip: 'intelligenceimportanttip',
    width: 100,
    align: 'left',
    x: -68,
  });
  const rightlab = label({ name: 'rightlab', ...foot, width: 124, align: 'right', x: 56 });
  const seal = image(seals.new, { name: 'seal', x: 104, y: 57 });
  const infonode = group({ name: 'infonode' }, titlelab, calllab, griddesclab, leftlab, rightlab, seal);
  const tiplab = label({ name: 'tiplab', type: 'heading', size: 20, width: TEXT_WIDTH, y: -20 });
  // Drawn over the same area as infonode, and neither starts hidden; the component has to show one
  // and hide the other.
  const notgettip = group(
    { name: 'notgettip' },
    image(emblem('letter'), { width: 58, height: 58, y: 32, opacity: 130 }),
    tiplab,
    label({ type: 'note', size: 17, text: '尚未收到', y: -52 }),
  );
  const redtip = redDot({ name: 'redtip', x: CARD.width / 2 - 8, y: CARD.height / 2 - 8 });
  const node = group({ name: 'pveintelligenceitem', ...CARD }, sheet, infonode, notgettip, redtip);
  touchable(node);
  return node.with(pveintelligenceitem, {
    sheet,
    seal,
    titlelab,
    calllab,
    griddesclab,
    leftlab,
    rightlab,
    infonode,
    notgettip,
    tiplab,
    redtip,
    papers,
    seals,
  });
};
