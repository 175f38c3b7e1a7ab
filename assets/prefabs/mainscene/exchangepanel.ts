/*
 * Builds the dialog in which a player types a gift code. The same two buttons go to Form as its
 * submit and leave, while the panel component gets only the edit box, from which it can read the
 * code.
 */
import { emblem } from '../../../src/art/emblem';
import { exchangepanel } from '../../../src/city/identity/exchangepanel';
import { Form } from '../../../src/engine';
import { button, dialogPanel, editBox, image } from '../../../src/kit';

const CODE_LENGTH = 40;

export default () => {
  const box = editBox('edtCode', { x: 44, y: 26, width: 340, height: 48, size: 20, maxLength: CODE_LENGTH });
  const submit = button('btnOK', { tip: 'anotherconfirm', x: -100, y: -74, width: 150 });
  const leave = button('btnCancel', { kind: 'wood', tip: 'cancel_', x: 100, y: -74, width: 150 });
  // Built without the dialog's own close button, since btnCancel is the way out.
  return dialogPanel(
    'exchangepanel',
    { size: [540, 270], title: 'giftexchange', close: false },
    image(emblem('gift_1'), { x: -178, y: 28, width: 84, height: 84 }),
    box,
    leave,
    submit,
  )
    .with(Form, { submit, leave })
    .with(exchangepanel, { editBox: box });
};
