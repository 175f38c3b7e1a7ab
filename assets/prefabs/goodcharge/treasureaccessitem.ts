/*
 * Builds one row of the list of ways to get treasure maps. It holds two complete faces: a task
 * with title, progress, award and buttons, and a plain line leading to the shop. The shop face
 * starts hidden, and treasureaccessitem receives both so that it can swap them.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, valueBar } from '../../../src/kit';
import { treasureaccessitem } from '../../../src/offers/activities/treasure/treasureaccessitem';

export const ACCESS = { width: 640, height: 78 };

export default () => {
  // All three buttons share this place. gobtn and getbtn both start visible there, so one has to
  // be hidden for the other to be seen alone.
  const place = { x: 238, width: 128, height: 50, size: 21 };
  const titlelab = label({ name: 'titlelab', size: 20, align: 'left', anchor: [0, 0.5], x: -204, y: 14, width: 350 });
  // Its left edge is -44 - 160 = -204, in line with the title above.
  const progressbar = valueBar('jade', { name: 'progressbar', x: -44, y: -18, width: 320, height: 18, text: true });
  const award = itemCell({ x: -260, size: 64 });
  const gobtn = button('gobtn', { kind: 'wood', tip: 'goto', ...place });
  const getbtn = button('getbtn', { kind: 'jade', tip: 'othergetlab', ...place });
  const tasknode = group({ name: 'tasknode' }, titlelab, progressbar, award, gobtn, getbtn);
  const goshopnode = group(
    { name: 'goshopnode', active: false },
    label({
      name: 'goshoptitlelab',
      type: 'heading',
      tip: 'gettreasuremaps',
      align: 'left',
      anchor: [0, 0.5],
      x: -290,
      width: 400,
    }),
    button('goshopbtn', { kind: 'gold', tip: 'goto', ...place }),
  );
  return group(
    { name: 'treasureaccessitem', ...ACCESS },
    image(rowPicture(false, ACCESS.width, ACCESS.height), ACCESS),
    tasknode,
    goshopnode,
  ).with(treasureaccessitem, {
    ...{ goshopnode, tasknode, titlelab, progressbar, award, gobtn, getbtn },
  });
};
