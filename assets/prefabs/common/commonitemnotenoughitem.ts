import { cornerFlag } from '../../../src/art/cells';
import { rowPicture } from '../../../src/art/kit';
import { commonitemnotenoughitem } from '../../../src/common/commonitemnotenoughitem';
import { add, button, image, label } from '../../../src/kit';

export default () => {
  const titlelab = label({ name: 'titlelab', width: 250, align: 'left', x: -66, y: 1 });
  const jiao = add(
    image(cornerFlag(52, 22), { name: 'jiao', x: 76, y: 2, active: false }),
    label({ name: 'jiaolab', tip: 'recommend', size: 13, color: '#FFF0C8', width: 44, height: 18 }),
  ).node;
  return add(
    image(rowPicture(false, 460, 62), { name: 'commonitemnotenoughitem', width: 460, height: 62 }),
    titlelab,
    jiao,
    button('gotobtn', { tip: 'goto__', width: 112, height: 46, size: 18, x: 162, y: 1 }),
  ).node.with(commonitemnotenoughitem, { titlelab, jiao });
};
