/*
 * Builds one task row: award at the left, texts and progress bar in the middle, button or finished
 * seal at the right. The parts are made first, then placed in the row and handed to the component
 * that fills them.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { kingpeaktaskitem } from '../../../src/contests/kingspeak/kingpeaktaskitem';
import { button, group, image, label, valueBar } from '../../../src/kit';

const ROW = { width: 370, height: 104 };

/** A strip of paper: what the task asks and how far it is, its award, and what can be done. */
export default () => {
  // Texts start at -98. The bar is placed by its middle, so -18 with width 160 gives it the same
  // left edge.
  const left = { anchor: [0, 0.5], align: 'left', x: -98, width: 168 } as const;
  const destitlelab = label({ ...left, name: 'destitlelab', type: 'heading', size: 23, y: 30 });
  const deslab = label({ ...left, name: 'deslab', size: 18, color: '#7A5A38', y: 1 });
  const bar = valueBar('gold', { x: -18, y: -30, width: 160, height: 20, text: true });
  const itempos = group({ name: 'itempos', x: -174, width: 70 }).addComponent(awardrow);
  itempos.size = 64;
  itempos.fromLeft = true;
  const btnGoto = button('btnGoto', { kind: 'jade', x: 124, width: 106, height: 54, size: 22 });
  const finishtimelab = label({ name: 'finishtimelab', size: 16, color: '#7A5A38', y: -38, width: 120 });
  // Shares x 124 with btnGoto, so the two are meant for different states of the task.
  const finishicon = group({ name: 'finishicon', x: 124, y: 10 }, image(sealPicture('成', 56), { angle: 8 }), finishtimelab);
  return group(
    { name: 'kingpeaktaskitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    destitlelab,
    deslab,
    bar,
    itempos,
    btnGoto,
    finishicon,
  ).with(kingpeaktaskitem, { destitlelab, deslab, bar, itempos, btnGoto, finishicon, finishtimelab });
};
