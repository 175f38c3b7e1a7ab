/*
 * Builds one request as a row: an item cell, a name with a description, a progress bar, and at the
 * right end the way to go there, the button to receive the award, or a seal when it is done. All
 * of these go to the pveconfidanteitem component.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { pveconfidanteitem } from '../../../src/campaign/confidantes/pveconfidanteitem';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, valueBar } from '../../../src/kit';

const ROW = { width: 606, height: 86 };

export default () => {
  const cell = itemCell({ name: 'itemnode', x: -256, y: 1, size: 66 });
  const text = { align: 'left', width: 190, x: -112 } as const;
  const namelab = label({ name: 'namelab', ...text, type: 'heading', size: 21, y: 18 });
  const desclab = label({ name: 'desclab', ...text, size: 17, y: -16 });
  const bar = valueBar('jade', { name: 'prossbar', x: 84, y: -2, width: 158, height: 20, text: true });
  // Both buttons and the seal share x 234, and none starts hidden. They lie on top of each other
  // until the component hides those that do not apply.
  const place = { x: 234, width: 112, height: 50 };
  const gotobtn = button('gotobtn', { ...place, kind: 'wood', tip: 'goto__' });
  const getawardbtn = button('getawardbtn', { ...place, kind: 'jade', tip: 'receive_2' });
  const done = image(sealPicture('谢', 46), { name: 'done', x: 234, opacity: 180, angle: 8 }).node;
  // The picture is 4 lower than the row, which leaves 2 free above and below it.
  return group(
    { name: 'pveconfidanteitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 4), { width: ROW.width, height: ROW.height - 4 }),
    cell,
    namelab,
    desclab,
    bar,
    gotobtn,
    getawardbtn,
    done,
  ).with(pveconfidanteitem, { namelab, desclab, bar, cell, gotobtn, getawardbtn, done });
};
