/*
 * Builds a bargain card: ribbon and title, the goods on a glow, their name, price and tip, and a
 * pay button with a coin on it. The title and the button's node name are parameters, so one
 * builder serves both an ordinary and a VIP card. The card's own component gets the button by
 * reference and does not depend on that name.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, ribbonPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label } from '../../../src/kit';
import { carnivalbargain } from '../../../src/offers/welfare/carnivalbargain';

const CARD = { width: 430, height: 424 };

/** A bargain on a card of its own; the button is named as its panel knows it. */
export default (title = 'commonbuy', name = 'btnBuy') => {
  const cell = itemCell({ name: 'itemnode', size: 128, y: 46 });
  const namelabel = label({ name: 'namelabel', type: 'heading', size: 26, y: -46, width: 300 });
  const lblOriginalPrice = label({ name: 'lblOriginalPrice', type: 'note', size: 20, y: -82, width: 240 });
  const lblviptip = label({ name: 'lblviptip', type: 'note', size: 19, color: '#7A5A38', y: -186, width: 360 });
  const paybutton = button(name, { kind: 'gold', y: -136, width: 190, height: 64, size: 30 });
  const coin = image(emblem('item_9'), { name: 'coin', x: -58, y: 2, width: 40, height: 40 }).node;
  // As a child of the button the coin moves and hides with it; its -58, 2 counts from the button's
  // centre, which puts it at -58, -134 on the card.
  add(paybutton, coin);
  return group(
    { name: 'carnivalbargain', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    image(ribbonPicture(220, 50), { y: 168, width: 220, height: 50 }),
    label({ type: 'button', size: 25, tip: title, y: 170, width: 180 }),
    image(halo(), { y: 46, width: 300, height: 260 }),
    cell,
    namelabel,
    lblOriginalPrice,
    lblviptip,
    paybutton,
  ).with(carnivalbargain, { cell, namelabel, lblOriginalPrice, lblviptip, paybutton, coin });
};
