/*
 * Builds a desk with a ring, an arrow and a guest, who is a head with a name plate and stays
 * hidden until he is made active. The whole desk is a single place to tap.
 */
import { nameBoard } from '../../../src/art/kit';
import { deskPicture, seatArrow, seatRing } from '../../../src/art/kites/scenery';
import { Button } from '../../../src/engine';
import { pethead } from '../../../src/generals/pethead';
import { add, group, image, label, put, touchable } from '../../../src/kit';
import { deckdesk } from '../../../src/outings/kites/deckdesk';
import buildHead from '../pet/pethead';

/** A table on deck. */
export default () => {
  const ring = image(seatRing(), { name: 'quan', y: 18 }).node;
  const arrow = image(seatArrow(), { name: 'jiantou', y: 48 }).node;
  // The head builder has to give its node both a pethead and a Button, as both are taken here with
  // a !.
  const head = put(buildHead(), { y: 36, scale: 0.62 }).getComponent(pethead)!;
  // A tap on the guest is one on his seat.
  head.node.removeComponent(head.node.getComponent(Button)!);
  const lblName = label({ name: 'lblName', type: 'board', size: 17, width: 108 });
  const plate = add(image(nameBoard(122, 28), { y: -20, width: 122, height: 28 }), lblName);
  const guest = group({ name: 'guest', active: false }, head, plate);
  // The order is the order of drawing: the ring under the desk, the guest over it, the arrow above
  // all.
  const node = group(
    { name: 'deckdesk', width: 160, height: 104 },
    ring,
    image(deskPicture('bamboo'), { name: 'desk', y: -8 }),
    guest,
    arrow,
  );
  touchable(node);
  return node.with(deckdesk, { ring, arrow, guest, head, lblName });
};
