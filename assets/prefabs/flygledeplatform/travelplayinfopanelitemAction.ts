/*
 * Builds one wide row about a journey, with an enter button and two ribbons at its left corner.
 * Labels and ribbons go to the row component, while the button is found by other means than a
 * field.
 */
import { ribbonPicture, rowPicture } from '../../../src/art/kit';
import { add, button, group, image, label } from '../../../src/kit';
import { travelplayinfopanelitemAction } from '../../../src/outings/kites/travelplayinfopanelitemAction';

export const ROW = { width: 860, height: 76 };

export default () => {
  // Makes a ribbon with a word on it. The tip serves as both node name and text key, and the node
  // is returned so that ribbon and word can be shown or hidden together.
  const mark = (tip: string) =>
    add(
      image(ribbonPicture(76, 28), { name: tip, x: -384, y: 18, width: 76 }),
      label({ type: 'board', size: 16, tip, width: 66 }),
    ).node;
  // Both ribbons stand at x -384, y 18 and cover each other when both are active.
  const [joined, ofLeague] = [mark('hasjoin'), mark('league')];
  // Centred at -264 and 180 wide, the name begins at -354, slightly under the ribbon's right end
  // at -346 but lower down.
  const lblName = label({ name: 'lblName', type: 'heading', size: 22, x: -264, width: 180 });
  const lblType = label({ name: 'lblType', size: 20, x: -92, width: 130 });
  const lblSeats = label({ name: 'lblSeats', type: 'number', size: 21, color: '#B8391C', x: 46, width: 110 });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 21, x: 188, width: 130 });
  return group(
    { name: 'travelplayinfopanelitemAction', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblName, lblType, lblSeats, lblTime, joined, ofLeague],
    button('btnEnter', { kind: 'jade', tip: 'enter', width: 124, height: 50, x: 344 }),
  ).with(travelplayinfopanelitemAction, { lblName, lblType, lblSeats, lblTime, joined, ofLeague });
};
