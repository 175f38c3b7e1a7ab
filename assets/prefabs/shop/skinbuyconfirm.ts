/*
 * Builds the dialog for buying a dress: picture in front of a light, upright name, a name plate,
 * and buttons to cancel or pay. The dialog's component receives the parts to fill, the ink effect
 * as a function, and a second component for the purchase.
 */
import { nameBoard, titleBoard } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { add, button, group, image, label } from '../../../src/kit';
import { shopitembuy } from '../../../src/offers/shops/shopitembuy';
import { skinbuyconfirm } from '../../../src/offers/shops/skins/skinbuyconfirm';
import makeInk from '../effect/inkclearing';

const BOARD = { width: 300, height: 76 };
const FOOT = -238;

export default () => {
  const inknode = group({ name: 'inknode' });
  const light = image(halo(), { name: 'light', y: 30, width: 640, height: 640 }).node;
  const picture = image(null, { name: 'picture', y: 26, width: 296, height: 430 });
  // Set on the same middle as the turned board, which covers 76 by 300, so 56 by 270 stays within
  // its edges. Move both together.
  const lblName = label({
    ...{ name: 'lblName', type: 'title', size: 40, x: 262, y: 70, width: 56, height: 270, lines: 6 },
    style: { spacing: 0 },
  });
  const lblBeauty = label({ name: 'lblBeauty', type: 'board', size: 24, y: 2, width: 140 });
  const btnCoin = button('btnCoin', { kind: 'gold', x: -120, y: FOOT, width: 200, height: 62, size: 27 });
  const coinicon = image(null, { name: 'coinicon', x: -48, y: 3, width: 44, height: 44 });
  // Makes room for the icon, which spans -70 to -26: the text now runs from -33 to 77, inside the
  // button's half width of 100.
  btnCoin.text!.node.x = 22;
  btnCoin.text!.node.width = 110;
  add(btnCoin, coinicon);
  // addComponent returns the component, so buyer goes into the group as a part and to the dialog
  // as the object to call.
  const buyer = group({ name: 'buyer' }).addComponent(shopitembuy);
  return group(
    { name: 'skinbuyconfirm', width: 760, height: 560 },
    inknode,
    light,
    picture,
    image(titleBoard(BOARD.width), { ...BOARD, x: 262, y: 70, angle: 90 }),
    lblName,
    add(image(nameBoard(160, 44), { x: -236, y: -150, width: 160, height: 44 }), lblBeauty),
    button('btnCancel', { kind: 'wood', tip: 'cancel_', x: 120, y: FOOT, width: 200, height: 62, size: 25 }),
    btnCoin,
    buyer,
  ).with(skinbuyconfirm, { light, inknode, picture, lblName, lblBeauty, btnCoin, coinicon, buyer, makeInk });
};
