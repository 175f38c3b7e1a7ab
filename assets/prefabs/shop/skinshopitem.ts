/*
 * Builds a hanging scroll with a dress picture, an upright name slip, a seal for owned ones and
 * two ways to pay. Scroll and picture start empty, and the component also gets dressScroll.
 */
import { emblem } from '../../../src/art/emblem';
import { sealPicture } from '../../../src/art/kit';
import { dressScroll, nameSlip, SCROLL } from '../../../src/art/shopfront/scrolls';
import { add, button, group, image, label, touchable } from '../../../src/kit';
import { skinshopitem } from '../../../src/offers/shops/skins/skinshopitem';

/**
 * Passed on so that the shelf can space its scrolls by their real width.
 */
export { SCROLL };

const PICTURE = { width: 332, height: 482 };
const FOOT = -200;

export default () => {
  const scroll = image(null, { name: 'scroll', ...SCROLL });
  const skinimg = image(null, { name: 'skinimg', ...PICTURE, x: 16, y: 60 });
  // An empty node that takes taps on the picture. It ends at 24 - 186 = -162, while the buttons
  // begin at -200 + 27 = -173, so the two areas don't overlap.
  const sheet = group({ name: 'sheet', width: 232, height: 372, y: 24 });
  touchable(sheet);
  const lblName = label({
    ...{ name: 'lblName', type: 'heading', size: 23, color: '#8E2A1E', lines: 7, width: 30, height: 176 },
    style: { spacing: 0 },
  });
  const slip = group({ name: 'slip', x: -92, y: 112 }, image(nameSlip()), lblName);
  const btnRMB = button('btnRMB', { kind: 'wood', x: -60, y: FOOT, width: 112, height: 54, size: 21 });
  const btnCoin = button('btnCoin', { kind: 'gold', x: 60, y: FOOT, width: 112, height: 54, size: 24 });
  const coinicon = image(emblem('item_9'), { name: 'coinicon', x: -32, y: 2, width: 34, height: 34 });
  // Shifted for the icon, which ends at -15; the text starts at 16 - 32 = -16.
  btnCoin.text!.node.x = 16;
  btnCoin.text!.node.width = 64;
  add(btnCoin, coinicon);
  const owned = image(sealPicture('藏', 54), { name: 'owned', x: 84, y: 178, angle: -8 }).node;
  return group({ name: 'skinshopitem', ...SCROLL }, scroll, skinimg, sheet, slip, owned, btnRMB, btnCoin).with(skinshopitem, {
    ...{ lblName, skinimg, btnRMB, btnCoin, coinicon, owned },
    ...{ scroll, scrollOf: dressScroll },
  });
};
