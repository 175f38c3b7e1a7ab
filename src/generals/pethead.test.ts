/*
 * Draws single heads from list entries and checks what the player would see and what a tap sends
 * out. Each head hangs under one kept `list` node, which hears the events posted on its cells.
 * `show` fills in an enabled entry of a plain list, so a test names only what differs from that.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import build from '../../assets/prefabs/pet/pethead';
import { ready } from '../../tests/fixtures/ready';
import { framePicture } from '../art/kit';
import { PET_HEAD_TYPE } from '../data/constants';
import { userEvent } from '../data/userevent';
import { Node, settled, stage } from '../engine';
import { create, TGeneralDbSchema } from '../proto';
import { type PetHeadData, pethead } from './pethead';

const GOLDEN = 20043;
let list: Node;

beforeAll(async () => {
  await ready();
  list = new Node('list');
  stage.keep(list);
});

function show(data: Partial<PetHeadData>, index = 3): pethead {
  const cell = build().getComponent(pethead)!;
  list.addChild(cell.node);
  cell.updateItem(index, { type: PET_HEAD_TYPE.PET_LIST, isenable: true, ...data });
  return cell;
}
/**
 * No hit points are left in this record, so it counts as fallen wherever hit points are shown.
 */
const general = (shqualitylvl: number) =>
  create(TGeneralDbSchema, { iid: GOLDEN, igeneralinsid: 7, shqualitylvl, shlvl: 30, iprisoncurhp: 0 });

// A recipe without a quality counts as 0, and 0 falls back to the golden frame 5. The entry 200433
// is read as general 20043 in form 3.
test.each([
  ['a recipe of white quality', { ispiece: true, iscompose: true, petid: GOLDEN, qualitylv: 16 }, 'petframe_9'],
  ['a recipe of red quality', { ispiece: true, iscompose: true, petid: GOLDEN, qualitylv: 12 }, 'petframe_8'],
  ['a recipe without a quality', { ispiece: true, iscompose: true, petid: GOLDEN }, 'petframe_5'],
  ['the third form of a golden general', { ispiece: true, petid: 10 * GOLDEN + 3 }, 'petframe_8'],
  ['his first form', { ispiece: true, petid: 10 * GOLDEN + 1 }, 'petframe_5'],
  ['a record that has grown', { data: general(11) }, 'petframe_8'],
])('%s has its frame', (_name, data, frame) => {
  expect(show(data).frame.picture?.key).toBe(framePicture(frame)?.key);
});

test('a tap tells the list whom it meant, unless the head is taken, disabled or has a callback', () => {
  const heard = vi.fn();
  for (const name of [userEvent.clicklineuphead, userEvent.clickpeice, userEvent.clickpethead])
    list.listen(name, ({ data }: { data: { petid: number; petindex: number } }) => heard(name, data.petindex));
  show({ data: general(5) }).onClickEvent();
  show({ data: general(5), bPetMainScene: true }).onClickEvent();
  show({ ispiece: true, petid: 10 * GOLDEN + 1 }, 4).onClickEvent();
  expect(heard.mock.calls).toEqual([
    [userEvent.clicklineuphead, 3],
    [userEvent.clickpethead, 3],
    [userEvent.clickpeice, 4],
  ]);
  // Neither of these two may reach the list, so the count of events heard stays at three to the
  // end.
  show({ data: general(5), isenable: false }).onClickEvent();
  show({ data: general(5), type: PET_HEAD_TYPE.PET_LineHead, isgray: true }).onClickEvent();
  const own = vi.fn();
  const cell = show({ data: general(5) }, 9);
  // A callback takes the tap for itself, and no event is posted beside it.
  cell.setCallBack(null, own);
  cell.onClickEvent();
  expect(own).toHaveBeenCalledWith(9, cell.itemData);
  expect(heard).toHaveBeenCalledTimes(3);
});

test('whoever has come as far as one can shines, and nobody who takes his cell', async () => {
  const cell = show({ data: general(10) });
  // The shine's prefab may still be loading when the cell is first drawn.
  await settled();
  expect(cell.node.find('avatar')?.active).toBe(true);
  // The same cell is used again: the shine's node stays attached and is only switched off.
  cell.updateItem(0, { type: PET_HEAD_TYPE.PET_LIST, data: general(6) });
  expect(cell.node.find('avatar')?.active).toBe(false);
});

test('who has fallen in the prison shows it', () => {
  const cell = show({ data: general(5), bShowHp: true });
  expect(cell.deathnode.active).toBe(true);
  expect(cell.progressnode.active).toBe(true);
});
