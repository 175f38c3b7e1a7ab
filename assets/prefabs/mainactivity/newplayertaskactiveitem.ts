/*
 * Builds one task row: a description over a progress bar at the left, four item cells in the
 * middle and three buttons at the right. The component receives these parts, with the bar under
 * the name progressbar.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, valueBar } from '../../../src/kit';
import { newplayertaskactiveitem } from '../../../src/offers/activities/tasks/newplayertaskactiveitem';

export const TASK = { width: 764, height: 88 };

export default () => {
  const deslab = label({ name: 'deslab', type: 'heading', size: 20, x: -230, y: 16, width: 276 });
  const progress = valueBar('gold', { name: 'progressnode', x: -230, y: -17, width: 260, height: 19, text: true });
  // Centres fall at -34, 41, 116 and 191. The last cell ends at 226, and the buttons begin at 309
  // - 61 = 248.
  const cells = [0, 1, 2, 3].map((i) => itemCell({ size: 70, x: -34 + 75 * i }));
  // All three buttons stand here, one for each state of the task, so showing one means hiding the
  // other two.
  const place = { x: 309, width: 122, height: 50, size: 20 };
  const btnNotAble = button('btnNotAble', { ...place, kind: 'wood', tip: 'alreadyreceive' });
  // It only tells that the award has been taken, so it does not answer presses.
  btnNotAble.interactable = false;
  const btnGet = button('btnGet', { ...place, kind: 'jade', tip: 'othergetlab' });
  const btnGoto = button('btnGoto', { ...place, kind: 'wood', tip: 'goto' });
  return group(
    { name: 'newplayertaskactiveitem', ...TASK },
    image(rowPicture(false, TASK.width, TASK.height), { name: 'bg', ...TASK }),
    ...[deslab, progress],
    group({ name: 'content' }, ...cells),
    ...[btnGet, btnGoto, btnNotAble],
  ).with(newplayertaskactiveitem, { deslab, progressbar: progress, cells, btnGet, btnGoto, btnNotAble });
};
