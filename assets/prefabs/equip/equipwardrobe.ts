/*
 * Surrounds a general's card with six equipment slots and puts the attribute sums, two medals and
 * the buttons for strengthening below. The card has a component of its own, equipwearer, which
 * takes its taps; the page component gets that one along with the slots and the list. The list is
 * created without rows.
 */
import { trayPicture } from '../../../src/art/awards';
import { emblem } from '../../../src/art/emblem';
import { emptyTile, medalPicture, unfoldMark } from '../../../src/art/kit';
import { Layout, ScrollView } from '../../../src/engine';
import { petabilityequip } from '../../../src/generals/detail/petabilityequip';
import { equipwearer } from '../../../src/items/equipment/equipwearer';
import { group, image, label, type Part, pictureButton, scrollList, touchable } from '../../../src/kit';
import { allatonce } from '../petmainscene/allatonce';

/**
 * Flattened row by row, left before right: pos1 is at the upper left, pos2 at the upper right and
 * pos3 below pos1. Reordering this would renumber the slots.
 */
const SLOTS = [198, 94, -10].flatMap((y) => [
  [-172, y],
  [172, y],
]);
const TOTALS = { y: -134, width: 440, height: 128 };

const medal = (name: string, text: string, x: number, ...face: Part[]) => {
  const words = label({ type: 'body', text, size: 18, weight: 700, x: 52 });
  return pictureButton(name, medalPicture('wood', 58), { x, y: -34 }, ...face, words).node;
};

/** The general on his card between what he wears, the sums below, and what can be done with all of it. */
export default () => {
  // Rows are 104 apart and tiles 94 wide, which leaves 10 between them.
  const poslist = SLOTS.map(([x, y], i) => group({ name: `pos${i + 1}`, x, y }, image(emptyTile(94))));
  const card = image(null, { name: 'card', width: 196, height: 254 });
  const floor = group({ name: 'floor', y: -82, scale: 0.62 });
  const lblName = label({ name: 'lblName', type: 'board', size: 22, color: '#FFF0C8', y: -106, width: 170, outline: true });
  // Its half width of 98 ends well before the slots, whose inner edges are at 172 - 47 = 125.
  const wearer = group({ name: 'wearer', y: 124, width: 196, height: 254 }, card, floor, lblName).with(equipwearer, {
    card,
    floor,
    lblName,
  });
  touchable(wearer, () => wearer.getComponent(equipwearer)?.onTap());

  const attnode = scrollList({ ...TOTALS, name: 'attnode', kind: 'grid', perLine: 2, gap: 0, bar: false });
  attnode.node.scale = 0.94;
  // The list was made with no gap at all; this sets the one between columns. Two columns of 212
  // and these 16 fill the width of 440.
  attnode.getComponent(ScrollView)!.content!.getComponent(Layout)!.set({ spaceX: 16 });
  touchable(attnode.node);
  const arrowicon = image(unfoldMark(), { name: 'arrowicon', x: 204, y: -186 }).node;
  const sprfSuitBtn = ['silk_1', 'silk_5'].map(emblem);
  const sprSuitBtn = image(sprfSuitBtn[0], { width: 32, height: 32 });
  // The result serves twice: its ownbuttons go into the tree, and its fields are spread into the
  // component.
  const atonce = allatonce(149, '一键强化', { y: -242, width: 142, height: 54, size: 20 });
  const medals = [
    medal('btnSuit', '套装', -74, sprSuitBtn),
    medal('btnEquipMaster', '大师', 32, image(emblem('medal_3'), { width: 32, height: 32 })),
  ];
  // Larger than the list by 4 at each side and 6 above and below; the new measures must come after
  // the spread to take effect.
  const tray = image(trayPicture(TOTALS.width + 8, TOTALS.height + 12), {
    ...TOTALS,
    width: TOTALS.width + 8,
    height: TOTALS.height + 12,
  });
  return group({ name: 'petabilityequip' }, ...poslist, wearer, tray, attnode, arrowicon, ...medals, ...atonce.ownbuttons).with(
    petabilityequip,
    {
      poslist,
      attnode,
      arrowicon,
      sprSuitBtn,
      sprfSuitBtn,
      ...atonce,
      wearer: wearer.getComponent(equipwearer)!,
    },
  );
};
