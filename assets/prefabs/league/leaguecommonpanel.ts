/*
 * Builds one dialog with two alternative bodies: a create group with a name box and a cost, and a
 * nominate group with a two-line text. Both share the title label and the pair of buttons below.
 * Form gets the two buttons, while leaguecommonpanel gets the groups and the labels.
 */
import { emblem } from '../../../src/art/emblem';
import { titleBoard } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { Form } from '../../../src/engine';
import { button, dialogPanel, editBox, group, image, label } from '../../../src/kit';
import { leaguecommonpanel } from '../../../src/league/leaguecommonpanel';

const SIZE = [540, 310] as const;
const NAME_LENGTH = 7;

export default () => {
  // With a height of 310 the title's centre is at y 157, 4 above the centre of its board at 153.
  const lblTitle = label({ name: 'lblTitle', type: 'title', y: SIZE[1] / 2 + 2, width: 240, height: 54 });
  const hint = getTips('input1-7chinese');
  const edtName = editBox('edtName', { x: 56, y: 48, width: 300, height: 50, size: 20, maxLength: NAME_LENGTH, hint });
  const lblCost = label({
    name: 'lblCost',
    type: 'number',
    size: 21,
    align: 'left',
    anchor: [0, 0.5],
    width: 110,
    x: 34,
    y: -14,
  });
  const create = group(
    { name: 'create' },
    label({ type: 'heading', size: 20, tip: 'leaguename', width: 110, x: -164, y: 48 }),
    edtName,
    label({ type: 'heading', size: 20, tip: 'consume', align: 'right', anchor: [1, 0.5], width: 90, x: -20, y: -14 }),
    image(emblem('item_9'), { x: 10, y: -13, width: 30, height: 30 }),
    lblCost,
  );
  // This text covers y -9 to 61, the space of the name row at y 48, so showing both groups at once
  // would lay one over the other.
  const lblNominate = label({ name: 'lblNominate', size: 21, width: 440, lines: 2, height: 70, y: 26 });
  const nominate = group({ name: 'nominate' }, lblNominate);
  const submit = button('okbtn', { tip: 'confirm', x: -104, y: -92, width: 150 });
  const leave = button('cancelbtn', { kind: 'wood', tip: 'cancel', x: 104, y: -92, width: 150 });
  return dialogPanel(
    'leaguecommonpanel',
    { size: SIZE, close: false },
    image(titleBoard(290), { y: SIZE[1] / 2 - 2 }),
    lblTitle,
    create,
    nominate,
    leave,
    submit,
  )
    .with(Form, { submit, leave })
    .with(leaguecommonpanel, { lblTitle, create, nominate, edtName, lblCost, lblNominate });
};
