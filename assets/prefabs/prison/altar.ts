/*
 * Builds the foot shared by the altar's panels and gives back both its parts, ready to be put into
 * a panel, and the three of them that a panel has to reach later.
 */
import { currencyBar } from '../../../src/art/kit';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { button, group, image, label } from '../../../src/kit';
import { ITEMID_PRISON_CURE_BADGE } from '../../../src/proto';

/** What one has, what it costs, and the button: the foot of every panel of the altar. */
export function altarFoot(tip: string) {
  const costnode = group({ name: 'costnode', x: -74, y: -190 });
  // The 1 is only a first text; the label is given back so the real price can be set.
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 23, color: '#FFF0CC', text: '1', x: 16 });
  const price = group(
    { name: 'price', x: 144, y: -190 },
    image(currencyBar(110, 40), { width: 110, height: 40 }),
    image(getItemSpriteFrame(ITEMID_PRISON_CURE_BADGE), { x: -36, width: 42, height: 42 }),
    lblPrice,
  );
  const resurrectionbtn = button('resurrectionbtn', { tip, x: 330, y: -188, width: 210, height: 70, size: 29 });
  const needs = label({ type: 'note', size: 21, text: '需要', x: 54, y: -190 });
  // The note and the price board are reachable only through parts, which a caller has to add to
  // its own node.
  return { costnode, lblPrice, resurrectionbtn, parts: [costnode, needs, price, resurrectionbtn] };
}
