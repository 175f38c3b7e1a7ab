/*
 * Builds a dialog for typing a declaration of several lines, with buttons to confirm or cancel
 * below. One limit feeds both the edit box and the note about it, so the two cannot disagree. The
 * component receives the edit box alone.
 */
import { battleannouncepanel } from '../../../src/contests/tournament/battleannouncepanel';
import { button, dialogPanel, editBox, label } from '../../../src/kit';

/** As long as a bubble can hold. */
const LONGEST = 30;

export default () => {
  const Announcementedit = editBox('Announcementedit', {
    ...{ width: 500, height: 130, y: 34, size: 24, kind: 'lines', maxLength: LONGEST },
    hint: '想对全城说点什么？',
  });
  const action = { width: 190, height: 58, size: 24, y: -112 };
  return dialogPanel(
    'battleannouncepanel',
    { size: [600, 360], title: 'declaration', close: false },
    Announcementedit,
    label({ type: 'note', size: 19, text: `最多${LONGEST}个字，新娘会念出来`, y: -52 }),
    button('cancelbtn', { ...action, kind: 'wood', tip: 'cancel', x: 116 }),
    button('okbtn', { ...action, tip: 'confirm', x: -116 }),
  ).with(battleannouncepanel, { Announcementedit });
};
