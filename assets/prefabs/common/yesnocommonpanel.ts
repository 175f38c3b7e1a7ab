/*
 * Builds a dialog with a rich text message, a tick box, a note and two buttons, and hands them to
 * commontipspanel. The labels inside the box and the buttons are passed too, so the component can
 * change their words without searching for them.
 */
import { dividerPicture } from '../../../src/art/kit';
import { commontipspanel } from '../../../src/common/commontipspanel';
import { type Button, Label, RichText } from '../../../src/engine';
import { button, checkBox, dialogPanel, group, image, label } from '../../../src/kit';

/**
 * Takes the first label found below the button's node, so a second label added before it would be
 * picked instead.
 */
const textOf = ({ node }: Button) => node.getComponentInChildren(Label)!;

/** A question on a small panel: the message, a box to tick, and two buttons. */
export default () => {
  const contentlab = group({ name: 'contentlab' }).addComponent(RichText);
  Object.assign(contentlab, { size: 22, maxWidth: 450, align: 'center' });
  contentlab.node.color = '#3E2415';
  // The box at -36 and the note at -40 share one place above the divider. Both start inactive, and
  // they would overlap if shown together.
  const toggle = checkBox('toggle', { tip: 'nevertipduringthislogin', y: -36, active: false });
  const noteslab = label({ name: 'noteslab', type: 'note', width: 440, height: 24, y: -40, active: false });
  const btnOK = button('okbtn', { kind: 'red', x: -125, y: -104, width: 160, tip: 'completeconfirm_' });
  const btnCancel = button('cancelbtn', { kind: 'wood', x: 125, y: -104, width: 160, tip: 'cancel_' });
  const divider = image(dividerPicture(420), { name: 'divider', y: -66 });
  return dialogPanel(
    'yesnocommonpanel',
    { size: [540, 320], title: 'tipstitle' },
    divider,
    group({ name: 'content', y: 30 }, contentlab),
    toggle,
    noteslab,
    btnOK,
    btnCancel,
  ).with(commontipspanel, {
    contentlab,
    toggle,
    lblNeverTipDuringThisLogin: toggle.node.getComponentInChildren(Label)!,
    noteslab,
    divider: divider.node,
    btnOK,
    btnOKlab: textOf(btnOK),
    btnCancel,
    btnCancellab: textOf(btnCancel),
  });
};
