/*
 * Builds one row and hands its five labels to the row component through `with`, which is how that
 * component gets at the nodes laid out here. The button is not handed over.
 */
import { rowPicture } from '../../../src/art/kit';
import { button, group, image, label } from '../../../src/kit';
import { platformaccountquerypanelitem } from '../../../src/outings/kites/platformaccountquerypanelitem';

export const ROW = { width: 740, height: 104 };

export default () => {
  // With the anchor at [0, 0.5] x is the left edge of the text, so the three labels at -346 share
  // a margin 24 in from the row's edge at -370.
  const fact = { size: 19, align: 'left', anchor: [0, 0.5], width: 250 } as const;
  // The size of 21 must follow the spread, or the 19 in fact would win.
  const lblHost = label({ name: 'lblHost', ...fact, type: 'heading', size: 21, x: -346, y: 28 });
  const lblKind = label({ name: 'lblKind', ...fact, x: -346, y: -2 });
  const lblSeats = label({ name: 'lblSeats', ...fact, x: -346, y: -31 });
  const lblTreasure = label({ name: 'lblTreasure', ...fact, x: -70, y: 14 });
  const lblCountDown = label({ name: 'lblCountDown', ...fact, color: '#B8391C', x: -70, y: -18 });
  return group(
    { name: 'platformaccountquerypanelitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    ...[lblHost, lblKind, lblSeats, lblTreasure, lblCountDown],
    button('btnForward', { kind: 'jade', tip: 'goto', width: 124, height: 50, x: 284 }),
  ).with(platformaccountquerypanelitem, { lblHost, lblKind, lblSeats, lblTreasure, lblCountDown });
};
