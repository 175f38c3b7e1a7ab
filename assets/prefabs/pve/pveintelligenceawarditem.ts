/*
 * Builds one row of the award list: a title over a progress bar and its number, the rewards in the
 * middle, and the claim button or its seal at the right.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { pveintelligenceawarditem } from '../../../src/campaign/letters/pveintelligenceawarditem';
import { button, group, image, label, progressBar, row } from '../../../src/kit';

const ROW = { width: 558, height: 104 };

export default () => {
  const titlelab = label({ name: 'titlelab', size: 19, width: 250, align: 'left', x: -132, y: 18 });
  const bar = progressBar('jade', { width: 170, height: 12, x: -172, y: -20 });
  const numlab = label({ name: 'numlab', type: 'number', size: 17, width: 60, align: 'left', x: -50, y: -20 });
  // Anchored at its left end, so rewards extend rightwards from x 6; the button begins at 137.
  const awardnode = row({ name: 'awardnode', anchor: [0, 0.5], x: 6, height: 70, spaceX: 6 });
  const get = button('btnGet', { kind: 'jade', tip: 'othergetlab', width: 118, height: 52, x: 196 });
  // In the same place as the button, and neither starts hidden, so the component has to choose
  // between them.
  const gettip = group({ name: 'gettip', x: 196 }, image(sealPicture('领', 48), { opacity: 170, angle: 8 }));
  return group(
    { name: 'pveintelligenceawarditem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 6), { width: ROW.width, height: ROW.height - 6 }),
    titlelab,
    bar,
    numlab,
    awardnode,
    get,
    gettip,
  ).with(pveintelligenceawarditem, { titlelab, numlab, bar, awardnode, button: get, gettip });
};
