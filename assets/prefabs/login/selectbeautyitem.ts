import { nameBoard } from '../../../src/art/kit';
import { add, button, group, image, label } from '../../../src/kit';
import { selectbeautyitem } from '../../../src/login/selectbeautyitem';

/** A puppet at the height of a human, her name below, and the button that remembers her. */
const TALL = 1.4;

export default () => {
  const beautypos = group({ name: 'beautypos', width: 150, height: 270, anchor: [0.5, 0], scale: TALL });
  const namelbl = label({ name: 'namelbl', type: 'board', size: 22, width: 100, height: 34 });
  const plate = add(image(nameBoard(136, 44), { name: 'plate', width: 136, height: 44, y: -30 }), namelbl);
  const wordslbl = label({ name: 'wordslbl', width: 240, lines: 2, y: 480, active: false });
  const okbtn = button('okbtn', { width: 150, y: -92, active: false }).node;
  return group({ name: 'selectbeautyitem' }, beautypos, plate, wordslbl, okbtn).with(selectbeautyitem, {
    beautypos,
    namelbl,
    wordslbl,
    okbtn,
  });
};
