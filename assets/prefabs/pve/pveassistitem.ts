/*
 * Builds a row that shows one player, and from it the assist item. playerRow attaches no
 * component: it returns the placed parts, the size and the widgets to be filled, so that rows with
 * another button can share the layout. The default builder groups those parts and attaches
 * pveassistitem.
 */
import { emblem } from '../../../src/art/emblem';
import { type ButtonKind, rowPicture } from '../../../src/art/kit';
import { pveassistitem } from '../../../src/campaign/travel/pveassistitem';
import { playerHead } from '../../../src/common/cells';
import { button, group, image, label } from '../../../src/kit';

const SIZE = { width: 600, height: 92 };

/** A player as a row: his head, his name, his strength, a time, and something to do. */
export function playerRow(tip: string, kind: ButtonKind) {
  const head = playerHead({ x: -246, size: 70 });
  // The anchor makes x the start of the text. Keys after the spread win, so lblPower starts at
  // -160 instead of -192, clear of the sword, which ends at -178 + 14 = -164.
  const text = { align: 'left', anchor: [0, 0.5], x: -192 } as const;
  const lblNickName = label({ ...text, name: 'lblNickName', type: 'heading', size: 21, width: 230, y: 18 });
  const lblPower = label({ ...text, name: 'lblPower', type: 'number', size: 19, width: 120, x: -160, y: -18 });
  const lblTime = label({ ...text, name: 'lblTime', type: 'note', size: 16, width: 130, x: 16, y: -18 });
  const parts = [
    image(rowPicture(false, SIZE.width, SIZE.height - 6), { ...SIZE, height: SIZE.height - 6 }),
    head,
    lblNickName,
    image(emblem('sword'), { x: -178, y: -18, width: 28, height: 28 }),
    lblPower,
    lblTime,
    button('btnAct', { kind, tip, width: 120, height: 50, x: 222 }),
  ];
  return { head, lblNickName, lblPower, lblTime, parts, size: SIZE };
}

export default () => {
  // Whatever playerRow returns besides parts and size goes to the component as a field, so a key
  // added there arrives here too.
  const { parts, size, ...widgets } = playerRow('assistfighting', 'jade');
  return group({ name: 'pveassistitem', ...size }, ...parts).with(pveassistitem, widgets);
};
