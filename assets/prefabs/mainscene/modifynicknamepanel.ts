/*
 * Builds the dialog for changing the player's name: an edit box with a dice button beside it, a
 * line on the cost, and two buttons. Form gets the buttons, the panel component the edit box and
 * both cost labels.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture } from '../../../src/art/kit';
import { modifynicknamepanel } from '../../../src/city/identity/modifynicknamepanel';
import { getTips } from '../../../src/data/configdata';
import { Form } from '../../../src/engine';
import { add, button, dialogPanel, editBox, image, label, pictureButton } from '../../../src/kit';

const NAME_LENGTH = 12;

export default () => {
  const hint = getTips('inputnewnamehere');
  const box = editBox('edtName', { x: -32, y: 46, width: 340, height: 48, size: 20, maxLength: NAME_LENGTH, hint });
  // Shares its line at y -6 with lblPrice, which starts hidden. The two are alternatives, so
  // whoever shows one must hide the other.
  const lblFree = label({ name: 'lblFree', size: 17, color: '#2F7A34', y: -6, width: 440 });
  lblFree.text = getTips('modifynamefreeatfirsttime');
  // Anchored at its left end, so the picture added below keeps its distance from the first letter:
  // its middle is 98 to the right, which is x 2 in the dialog. Centred text would shift against
  // it.
  const lblPrice = label({ name: 'lblPrice', x: -96, y: -6, anchor: [0, 0.5], align: 'left', style: { spacing: 3 } });
  lblPrice.node.active = false;
  // Stands in the gap that the text leaves for it.
  add(lblPrice, image(emblem('item_9'), { x: 98, width: 23, height: 23 }));
  const dice = image(emblem('dice_1'), { width: 34, height: 34 });
  const submit = button('btnConfirm', { tip: 'anotherconfirm', x: -100, y: -82, width: 150 });
  const leave = button('btnCancel', { kind: 'wood', tip: 'cancel_', x: 100, y: -82, width: 150 });
  return dialogPanel(
    'modifynicknamepanel',
    { size: [540, 290], title: 'modifyname', close: false },
    box,
    pictureButton('btnDice', medalPicture('red', 56), { x: 178, y: 46 }, dice),
    lblFree,
    lblPrice,
    leave,
    submit,
  )
    .with(Form, { submit, leave })
    .with(modifynicknamepanel, { editBox: box, lblFree, lblPrice });
};
