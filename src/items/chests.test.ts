/*
 * Plays a game with two kinds of chest: `chestWith` names the fuller kind, or gives 0 when all of
 * them hold too little.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { ITEMID_MONEY } from '../proto';
import { chestWith } from './chests';

const [WOODEN, IRON] = [1002, 1003];

test('of several chests that are needed, those that hold most are named', async () => {
  await play({ level: 40, items: { [ITEMID_MONEY]: 0, [WOODEN]: 1, [IRON]: 3 } });
  expect([chestWith([[ITEMID_MONEY, 50_000]]), chestWith([[ITEMID_MONEY, 5_000_000]])]).toEqual([IRON, 0]);
});
