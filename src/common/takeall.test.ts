/*
 * Plays through panels that hand out awards and checks the outcome in the task data, the item
 * counts and the nodes on show. Two tests let several tasks wait, tap the button that takes all,
 * and expect none to be left and the button to be gone. The third opens the same chest in an early
 * and a late chapter and compares the coins and the text shown beforehand.
 */
import { expect, test } from 'vitest';
import { tasksOf } from '../../gateway/player/tasks';
import { play } from '../../tests/game';
import { CommAwardType } from '../data/constants';
import { getTaskInfoByType, getUin, getZoneID } from '../data/datamanager';
import { ITEMID_MONEY, TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_TYPE_GEN, TASK_TYPE_PVE_PK } from '../proto';

/**
 * A type without task data counts as 0 instead of throwing.
 */
const countOf = (type: number, status: number): number =>
  Object.values(getTaskInfoByType(type)?.mtasklist ?? {}).filter(({ istatus }) => istatus === status).length;

test('one tap takes all milestones that wait, and one sheet shows them', async () => {
  const game = await play({ level: 30, chapter: 5 });
  await game.open('ghostvalley/levelpassawardpanel', TASK_TYPE_PVE_PK);
  const waiting = countOf(TASK_TYPE_PVE_PK, TASK_STATUS_COMPLETED);
  // With a single milestone waiting, the test couldn't tell taking all from taking one.
  expect(waiting).toBeGreaterThan(1);
  await game.tap('btnTakeAll');
  await game.run(1);
  expect([countOf(TASK_TYPE_PVE_PK, TASK_STATUS_COMPLETED), countOf(TASK_TYPE_PVE_PK, TASK_STATUS_OVER)]).toEqual([0, waiting]);
  expect([game.node('dialawardpanel') !== null, game.node('btnTakeAll')]).toEqual([true, null]);
});

test('what the letters of all writers are worth comes at once', async () => {
  const game = await play({ level: 30, chapter: 5 });
  await game.go('PveMainScene');
  const player = game.gateway.playerByKey(`${getZoneID()}_${getUin()}`)!;
  // Up to six tasks are marked as completed on the gateway's side before the panel opens.
  const due = Object.values(tasksOf(player, TASK_TYPE_GEN)!.mtasklist).slice(0, 6);
  game.gateway.ledger.run(() => {
    for (const task of due) task.istatus = TASK_STATUS_COMPLETED;
  });
  await game.open('pve/pveintelligencepanel');
  await game.tap('outAward');
  await game.run(1);
  await game.tap('btnTakeAll');
  await game.run(1);
  expect([countOf(TASK_TYPE_GEN, TASK_STATUS_COMPLETED), game.node('btnTakeAll')]).toEqual([0, null]);
  // A lower bound, since other tasks of this type may be over as well.
  expect(countOf(TASK_TYPE_GEN, TASK_STATUS_OVER)).toBeGreaterThanOrEqual(due.length);
});

test('a chest from which the first lands live is worth opening in the last ones, and says so before', async () => {
  const CHEST = 1002;
  const found = async (chapter: number) => {
    const game = await play({ level: 40, chapter, items: { [CHEST]: 1 } });
    // Taken before the chest is opened, so that the difference holds the chest's coins without the
    // starting money.
    const before = game.item(ITEMID_MONEY);
    await game.open('common/commonawardpanel', CommAwardType.Open, CHEST);
    const shown = game.node('commonawardpanel')!.text;
    await game.tap('openbtn');
    const coins = game.item(ITEMID_MONEY) - before;
    return { coins, shown };
  };
  // The awaits inside the array run in order: the second game starts after the first has finished.
  const [early, late] = [await found(2), await found(10)];
  expect(early.coins).toBe(5000);
  expect(late.coins).toBeGreaterThan(2 * early.coins);
  expect(early.shown).not.toBe(late.shown);
});
