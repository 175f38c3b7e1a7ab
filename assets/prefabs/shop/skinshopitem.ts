import { emblem } from '../../../src/art/emblem';
import { cardPicture, nameBoard, sealPicture } from '../../../src/art/kit';
import { add, button, group, image, label, touchable } from '../../../src/kit';
import { skinshopitem } from '../../../src/offers/shops/skins/skinshopitem';

export const CARD = { width: 232, height: 322 };
const PICTURE = { width: 212, height: 308 };
const FOOT = -128;

export default () => {
  const skinimg = image(null, { name: 'skinimg', ...PICTURE, x: 14, y: 40 });
  touchable(skinimg.node);
  const lblName = label({
    ...{ name: 'lblName', type: 'board', size: 20, lines: 7, width: 26, height: 178 },
    style: { spacing: 0 },
  });
  const board = add(image(nameBoard(178, 36), { name: 'board', width: 190, height: 36, angle: 90, x: -88, y: 46 }));
  const btnRMB = button('btnRMB', { kind: 'wood', x: -56, y: FOOT, width: 104, height: 46, size: 19 });
  const btnCoin = button('btnCoin', { kind: 'gold', x: 54, y: FOOT, width: 108, height: 46, size: 20 });
  const coinicon = image(emblem('item_9'), { name: 'coinicon', x: -32, y: 2, width: 30, height: 30 });
  btnCoin.text!.node.x = 14;
  btnCoin.text!.node.width = 60;
  add(btnCoin, coinicon);
  const owned = image(sealPicture('藏', 54), { name: 'owned', x: 74, y: 112, angle: -8 }).node;
  return group(
    { name: 'skinshopitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height)),
    skinimg,
    board,
    group({ x: -88, y: 46 }, lblName),
    owned,
    btnRMB,
    btnCoin,
  ).with(skinshopitem, { lblName, skinimg, btnRMB, btnCoin, coinicon, owned });
};
