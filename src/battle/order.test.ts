import { expect, test } from 'vitest';
import { create, PK_RET_FAIL, PK_RET_WIN, TOneRoundDataSchema } from '../proto';
import { betterOrder } from './order';

const [WATER, FIRE, WOOD] = [1, 2, 3];
const people = (...list: [element: number, strength: number][]) => list.map(([element, strength]) => ({ element, strength }));
/** Who met whom, by places from 1, and whether the foe fell. */
const duels = (...list: [own: number, foe: number, won: boolean][]) => ({
  vonerounddata: list.map(([shinipos, shpaspos, won]) =>
    create(TOneRoundDataSchema, { shinipos, shpaspos, shpkret: won ? PK_RET_WIN : PK_RET_FAIL }),
  ),
});
const ours = people([WATER, 100], [WOOD, 100], [FIRE, 90]);
const lost = duels([1, 1, false], [2, 1, false], [3, 1, false]);

test.each([
  ['somebody behind beats the foe', lost, ours, people([WOOD, 110]), [0, 2]],
  ['he is too weak beside the one before him', lost, people([WATER, 120], [WOOD, 100], [FIRE, 90]), people([WOOD, 110]), null],
  ['the foe is a giant', lost, ours, people([WOOD, 300]), null],
  ['the first has the better element himself', lost, ours, people([FIRE, 110]), null],
  [
    'he was tired when he met that foe',
    duels([1, 1, true], [1, 2, false], [2, 2, false]),
    ours,
    people([FIRE, 90], [WOOD, 100]),
    null,
  ],
])('whether two should change places when %s', (_, report, team, foes, swap) => {
  expect(betterOrder(report, team, foes)).toEqual(swap);
});
