/*
 * Checks the bag's dots against an invented item and recipe that are written straight into the
 * loaded tables. Each case sets the item and its count, collects the names that light up, and
 * compares them with the expected ones. The camp is filled only at the end, because that change
 * stays and would silence the keepsakes in every later case.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { configDb } from '../data/configdata';
import { getLoginDataOut, setItemCount } from '../data/datamanager';
import {
  create,
  GENERAL_BLUE_LVL,
  ITEMSUBTYPE_DIRECT,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMTYPE_AURASHARD,
  ITEMTYPE_EQUIPCHIP,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_PACKET,
  TComposeItemCFSchema,
  TItemCFSchema,
} from '../proto';
import { dots } from './items.dots';

const THING = 990001;
const RECIPE = 990002;
const EMPTY_RECIPE = 990003;

/**
 * One above the blue quality, the lowest that still calls; a case below takes the blue one and
 * expects silence.
 */
const keepsake = { shitemtype: ITEMTYPE_GENERALCHIP, shquality: GENERAL_BLUE_LVL + 1 };
const chest = { shitemtype: ITEMTYPE_PACKET, shsubitemtype: ITEMSUBTYPE_DIRECT };
const shard = { shitemtype: ITEMTYPE_AURASHARD, shquality: 1 };

test('the bag and its tabs call when enough of something has come together, or a chest waits', async () => {
  await play();
  // The second amount of 99 is never reached by the 10 that light the dot, so only the first
  // material may count.
  const recipe = (...amounts: number[]) => create(TComposeItemCFSchema, { vusegoods: amounts.map((inums) => ({ inums })) });
  Object.assign(configDb.mcomposeitemcfMap!, { [RECIPE]: recipe(10, 99), [EMPTY_RECIPE]: recipe() });
  const lit = (count: number, item: object) => {
    const whole = { iitemid: THING, icomposeid: RECIPE, ...item };
    configDb.mitemcfMap![THING] = create(TItemCFSchema, whole);
    setItemCount(THING, count);
    const names = ['bagbtn', 'toggle_Equipment', 'toggle_Debris', 'toggle_Others'].filter((name) => dots[name]());
    // Takes the item away again, so that no case inherits a count from the one before.
    setItemCount(THING, 0);
    return names;
  };
  const cases: [number, object, string[]][] = [
    [10, keepsake, ['bagbtn', 'toggle_Equipment']],
    [9, keepsake, []],
    [999, { ...keepsake, shquality: GENERAL_BLUE_LVL }, []],
    [10, shard, ['bagbtn', 'toggle_Debris']],
    [10, { ...shard, bdisplay: true }, ['bagbtn', 'toggle_Debris']],
    [999, { ...shard, bdisplay: false }, []],
    [999, { ...shard, icomposeid: 0 }, []],
    [999, { ...shard, icomposeid: EMPTY_RECIPE }, []],
    [999, { ...shard, shitemtype: ITEMTYPE_EQUIPCHIP }, []],
    [1, chest, ['bagbtn', 'toggle_Others']],
    [1, { ...chest, bdisplay: false }, []],
    [1, { ...chest, shsubitemtype: ITEMSUBTYPE_MULITSELECT_ONE }, []],
  ];
  // The message names the failing case, which a bare list of dots would not.
  for (const [count, item, names] of cases) expect(lit(count, item), JSON.stringify({ count, item })).toEqual(names);
  getLoginDataOut('stgeneralgridinfo')!.inormalgridnums = 0;
  expect(lit(10, keepsake)).toEqual([]);
});
