/*
 * Builds a 230 by 54 group with a wooden button and a small corner flag that carries a label, and
 * hands both to the iteminfoway component. The flag starts inactive, so it stays unseen until
 * something activates it.
 */
import { cornerFlag } from '../../../src/art/cells';
import { iteminfoway } from '../../../src/common/iteminfoway';
import { add, button, group, image, label } from '../../../src/kit';

export default () => {
  const btnGoToSource = button('btnGoToSource', { kind: 'wood', width: 222, height: 51, size: 18 });
  const jiao = add(
    image(cornerFlag(52, 22), { name: 'jiao', x: -88, y: 16, active: false }),
    label({ name: 'jiaolab', tip: 'recommend', size: 13, color: '#FFF0C8', width: 44, height: 18 }),
  ).node;
  return group({ name: 'iteminfoway', width: 230, height: 54 }, btnGoToSource, jiao).with(iteminfoway, { btnGoToSource, jiao });
};
