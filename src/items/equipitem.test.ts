/*
 * Builds cells from the real prefab and checks that each fill leaves nothing of the one before.
 * The table runs classes through setNotOwnData(), and the second test takes one cell from a worn
 * piece to a material through updateItem().
 */
import { beforeAll, expect, test } from 'vitest';
import build from '../../assets/prefabs/equip/equipitem';
import { ready } from '../../tests/fixtures/ready';
import { create, ITEMTYPE_NORMAL, TEquipmentDbSchema } from '../proto';
import { equipitem } from './equipitem';

beforeAll(() => ready({}, [[27, 230]]));

/** What a player sees of the class: its numeral, the flowers, and how many lights shine. */
function marks(cell: equipitem) {
  const flowers = cell.flowers.filter(({ node }) => node.active).length;
  // The circle has one child of its own, hence the minus one. Class 15 puts one light on the piece
  // and one in the circle: 1 + 2 - 1 = 2.
  const lights = cell.effectnode.children.length + cell.classcircle.node.children.length - 1;
  return [cell.classcircle.node.active ? cell.classlab.text : '', flowers, lights];
}

test.each([
  [3, '', 0, 0],
  [4, '', 0, 0],
  [5, '一', 0, 1],
  [7, '三', 2, 1],
  [9, '五', 2, 2],
  [10, '', 0, 1],
  [15, '五', 2, 2],
])('class %i shows numeral "%s", %i flowers and %i lights', (level, ...expected) => {
  const cell = build().getComponent(equipitem)!;
  // A recycled cell keeps nothing of the piece before.
  cell.setNotOwnData(15);
  cell.setNotOwnData(level);
  expect(marks(cell)).toEqual(expected);
});

test('who wears a piece shows; a material after it shows only its count', () => {
  const cell = build().getComponent(equipitem)!;
  const worn = (wearer: number) =>
    create(TEquipmentDbSchema, { iequipmentid: 40031, iuniqid: 1, igeneral: 20001, igeneralinsid: wearer, iclasslvl: 15 });
  cell.updateItem(0, { equipdb: worn(5), curPetID: 5 });
  expect([cell.selfequiped.active, cell.otherequiped.active]).toEqual([true, false]);
  cell.updateItem(0, { equipdb: worn(6), curPetID: 5, btrain: true, clicked: true });
  expect([cell.selfequiped.active, cell.otherequiped.active, cell.isSelected()]).toEqual([false, true, true]);
  // This entry has neither `btrain` nor `clicked`, so the selection goes out. Without a record the
  // effect level falls to 0, which removes the lights of class 15.
  cell.updateItem(1, { itemid: 27, itemType: ITEMTYPE_NORMAL });
  expect([cell.selfequiped.active, cell.otherequiped.active, cell.isSelected(), ...marks(cell)]).toEqual([
    false,
    false,
    false,
    '',
    0,
    0,
  ]);
  expect(cell.itemnode.find('numlab')?.active).toBe(true);
});
