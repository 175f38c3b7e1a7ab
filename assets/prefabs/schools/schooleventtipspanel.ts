/*
 * Builds a small dialog with the school emblem and a count beside it, a text of up to two lines,
 * and two buttons, one for later and one for going at once. Only the count is handed to the
 * component; the buttons have names but get no handler here.
 */
import { emblem } from '../../../src/art/emblem';
import { button, dialogPanel, image, label } from '../../../src/kit';
import { schooleventtipspanel } from '../../../src/outings/schools/schooleventtipspanel';

export default () => {
  const countlab = label({ name: 'countlab', type: 'number', size: 30, color: '#B8200F', x: 42, y: 62 });
  return dialogPanel(
    'schooleventtipspanel',
    { size: [460, 300], title: 'eventtriggering' },
    image(emblem('school'), { x: -24, y: 62, width: 76, height: 76 }),
    countlab,
    label({ size: 22, tip: 'disposablehundredschoolevent', y: -2, width: 400, lines: 2 }),
    button('waitbtn', { kind: 'wood', tip: 'disposelater', width: 160, height: 54, size: 22, x: -96, y: -88 }),
    button('goawaybtn', { tip: 'goimmediately', width: 160, height: 54, size: 22, x: 96, y: -88 }),
  ).with(schooleventtipspanel, { countlab });
};
