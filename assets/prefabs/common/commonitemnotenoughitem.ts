/*
 * Builds one row of the list of ways to get an item: a picture, a title, a corner flag and a go
 * button. The commonitemnotenoughitem component receives the first three.
 */
import { cornerFlag } from '../../../src/art/cells';
import { rowPicture } from '../../../src/art/kit';
import { commonitemnotenoughitem } from '../../../src/common/commonitemnotenoughitem';
import { add, button, image, label } from '../../../src/kit';

export default () => {
  const view = image(null, { name: 'view', x: -166, y: 1, width: 104, height: 46 });
  const titlelab = label({ name: 'titlelab', width: 150, align: 'left', x: -26, y: 1 });
  // Hidden at first. It fills 50 to 102, between the title's end at 49 and the button's start at
  // 106.
  const jiao = add(
    image(cornerFlag(52, 22), { name: 'jiao', x: 76, y: 2, active: false }),
    label({ name: 'jiaolab', tip: 'recommend', size: 13, color: '#FFF0C8', width: 44, height: 18 }),
  ).node;
  return add(
    image(rowPicture(false, 460, 62), { name: 'commonitemnotenoughitem', width: 460, height: 62 }),
    view,
    titlelab,
    jiao,
    button('gotobtn', { tip: 'goto__', width: 112, height: 46, size: 18, x: 162, y: 1 }),
  ).node.with(commonitemnotenoughitem, { view, titlelab, jiao });
};
