/*
 * Builds one dialog for several uses: texts with a cost, two edit boxes for notices of different
 * length, and either a confirm and cancel pair or a single button that carries a price. Parts that
 * overlap are created together and handed to leaguesetmessagepanel. Form is tied to the pair, not
 * to the paying button.
 */
import { emblem } from '../../../src/art/emblem';
import { titleBoard } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { Form } from '../../../src/engine';
import { add, button, dialogPanel, editBox, image, label, row } from '../../../src/kit';
import { leaguesetmessagepanel } from '../../../src/league/leaguesetmessagepanel';

const SIZE = [560, 330] as const;
/**
 * A function, since the coin is needed in two rows and a node can have just one parent.
 */
const coin = () => image(emblem('item_9'), { width: 30, height: 30 });

/** A box for so many letters. */
const notice = (name: string, maxLength: number) => {
  // The same maxLength goes into the hint and the box, so the number told to the player and the
  // limit agree.
  const hint = getTips('pleaseinputnotgreaterthenDwords', maxLength);
  return editBox(name, { kind: 'lines', y: 24, width: 450, height: 116, size: 20, maxLength, hint });
};

export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'title', y: SIZE[1] / 2 + 2, width: 240, height: 54 });
  const lblText = label({ name: 'lblText', size: 21, width: 460, lines: 3, height: 84, y: 50 });
  const lblMore = label({ name: 'lblMore', type: 'note', size: 18, width: 460, y: -18 });
  const lblCost = label({ name: 'lblCost', type: 'number', size: 21 });
  const cost = row({ name: 'cost', gap: 6, y: -16 }, coin(), lblCost);
  // Both boxes lie at y 24 with the same size, so one covers the other unless it is switched off.
  const [Declarationedit, Announcementedit] = [notice('Declarationedit', 25), notice('Announcementedit', 50)];
  const submit = button('okbtn', { tip: 'anotherconfirm', x: -104, y: -102, width: 150, height: 54 });
  const leave = button('cancelbtn', { kind: 'wood', tip: 'cancel_', x: 104, y: -102, width: 150, height: 54 });
  const lblPay = label({ name: 'lblPay', type: 'number', size: 20 });
  // It spans x -110 to 110 on the line of the other two buttons, which reach in to -29 and 29, so
  // it has to take their place.
  const pay = button('okcostbtn', { kind: 'gold', y: -102, width: 220, height: 56 });
  const price = row({ gap: 6, y: 2 }, label({ type: 'button', size: 21, tip: 'confirm', color: '#4A2408' }), coin(), lblPay);
  add(pay, price);
  return dialogPanel(
    'leaguesetmessagepanel',
    { size: SIZE },
    image(titleBoard(290), { y: SIZE[1] / 2 - 2 }),
    lblTitle,
    lblText,
    lblMore,
    cost,
    Declarationedit,
    Announcementedit,
    leave,
    submit,
    pay,
  )
    .with(Form, { submit, leave })
    .with(leaguesetmessagepanel, {
      lblTitle,
      lblText,
      lblMore,
      cost,
      lblCost,
      Declarationedit,
      Announcementedit,
      okbtn: submit.node,
      cancelbtn: leave.node,
      okcostbtn: pay.node,
      lblPay,
    });
};
