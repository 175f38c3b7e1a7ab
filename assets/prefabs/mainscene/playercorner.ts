/*
 * Builds the corner plate with the player's head, nickname, strength and VIP icon, and an empty
 * node for the purse beside it. The plate and its texts are children of the head node, so they are
 * placed from the head's centre and move with it. The playercorner component receives the nodes to
 * fill.
 */
import { nameBoard } from '../../../src/art/kit';
import { playercorner } from '../../../src/city/playercorner';
import { add, group, image, label } from '../../../src/kit';
import { vipicon } from '../../../src/offers/payments/vipicon';
import buildVip from '../vip/vipicon';

/** The player's plate, and the purse beside it. */
export default () => {
  // The root is anchored at its top left, so a 96 square centred at 48, -48 sits exactly in that
  // corner.
  const nodeHeadImage = group({ name: 'nodeHeadImage', width: 96, height: 96, x: 48, y: -48 });
  const plate = image(nameBoard(250, 66), { name: 'plate', x: 142, y: 2, width: 250, height: 66 });
  const lblNick = label({ name: 'lblNick', type: 'board', size: 19, x: 124, y: 17, width: 118, align: 'left' });
  const power = label({ type: 'board', size: 15, color: '#F0C878', tip: 'combatforce', x: 84, y: -11, align: 'left' });
  const strength = { type: 'number', size: 19, color: '#FFE6A8', x: 160, y: -11, width: 100, align: 'left' } as const;
  const powernum = label({ ...strength, name: 'powernum' });
  // The icon is wrapped in a group that carries its place, which is why its component is looked up
  // among the children below.
  const vip = group({ name: 'vipiconnode', x: 226, y: 16 }, buildVip());
  add(nodeHeadImage, plate, lblNick, power, powernum, vip);
  // Anchored at its left edge, it ends at 322 + 370 = 692, the full width of the root.
  const costnode = group({ name: 'costnode', width: 370, height: 44, x: 322, y: -30, anchor: [0, 0.5] });
  return group({ name: 'playercorner', width: 692, height: 96, anchor: [0, 1] }, costnode, nodeHeadImage).with(playercorner, {
    nodeHeadImage,
    lblNick,
    powernum,
    vip: vip.getComponentInChildren(vipicon)!,
    costnode,
  });
};
