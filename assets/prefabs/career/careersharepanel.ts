/*
 * Builds the node tree of an opened scroll: paper first, then the rods, so that they come over its
 * side edges, then the writing, stamp and close button. The component attached at the end gets the
 * three labels and the stamp by reference, so the rest stays as built here.
 */
import { scrollPaper, scrollRod } from '../../../src/art/books';
import { closeMedal, dividerPicture, sealPicture } from '../../../src/art/kit';
import { careersharepanel } from '../../../src/career/careersharepanel';
import { group, image, label, pictureButton } from '../../../src/kit';

const PAPER = { width: 640, height: 360 };
const ROD = { height: 400 };

/** A scroll between its two rods. */
export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'title', size: 44, color: '#8A2016', y: 96, width: 500 });
  const lblContent = label({ name: 'lblContent', size: 25, y: 10, width: 480, height: 80, lines: 2 });
  const lblDate = label({ name: 'lblDate', type: 'number', size: 21, color: '#7A5A38', x: -130, y: -100, width: 200 });
  // Seal and caption share one group, so moving or hiding `stamp` takes both along.
  const stamp = group(
    { name: 'stamp', x: 170, y: -54 },
    image(sealPicture('成', 92), { angle: 8 }),
    label({ tip: 'alreadyfinished', size: 18, color: '#8A2016', y: -62 }),
  );
  // The rods stand centred on the paper's side edges, at x -320 and 320 for a width of 640.
  const rods = [-1, 1].map((side) => image(scrollRod(ROD.height), { x: (side * PAPER.width) / 2 }));
  return group(
    { name: 'careersharepanel', width: PAPER.width + 60, height: ROD.height },
    image(scrollPaper(PAPER.width, PAPER.height), PAPER),
    ...rods,
    lblTitle,
    image(dividerPicture(320), { y: 56 }),
    lblContent,
    lblDate,
    stamp,
    pictureButton('btnclose', closeMedal(), { x: PAPER.width / 2 + 6, y: ROD.height / 2 - 10 }),
  ).with(careersharepanel, { lblTitle, lblContent, lblDate, stamp });
};
