/*
 * Checks the beast's activity on two levels. The first tests call shareOf and pendingTurn with
 * plain values; the others open the activity panel in a running game, jump to the beast's tab and
 * tap nodes by name. Time has to run between the taps, since awards are shown only after the
 * animations or the rattling of a box, unless the player hurries them.
 */
import { expect, test } from 'vitest';
import { PlainServer } from '../../../../gateway/doors/plain';
import { play } from '../../../../tests/game';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getKpiActiveDB } from '../../../data/datamanager';
import {
  ITEMID_FIRECRACKER as CRACKER,
  create,
  KPI_ACTIVE_YEAR_MONSTER,
  KpiActiveDbSchema,
  type TScoreAward,
  TScoreAwardSchema,
} from '../../../proto';
import type { mainactivitypanel } from '../hub/mainactivitypanel';
import { pendingTurn, shareOf } from './turns';

// Each of the three boxes owns a third of the bar. For 200 the next threshold is 300, at index 1,
// and half the way from 100 is done: (1 + 100 / 200) / 3 = 0.5. At 300 the second third is just
// full, and at 600 no threshold is left.
test.each([
  [0, 0],
  [200, 0.5],
  [300, 2 / 3],
  [600, 1],
])('%i of damage fill the bar to %d', (damage, share) => expect(shareOf(damage, [100, 300, 600])).toBeCloseTo(share));

test('a box of an earlier turn holds the next one up', () => {
  const box = create(TScoreAwardSchema, { igettimes: 0, ibuffpktid: 1, ialreadytimes: 0 });
  // With three boxes and iround 1, the search covers turn 0, which is keys 1 to 3. Key 2 waits
  // there, so the answer is 0; once collected it no longer counts, and key 4 lies beyond the
  // search.
  const at = (mscoreaward: Record<number, TScoreAward>) => pendingTurn(create(KpiActiveDbSchema, { iround: 1, mscoreaward }), 3);
  expect([at({ 2: box }), at({ 2: { ...box, igettimes: 1 } }), at({ 4: box })]).toEqual([0, 1, 1]);
});

test('firecrackers frighten the beast, and its boxes open', async () => {
  const game = await play({ level: 20, items: { [CRACKER]: 109 } });
  const hub = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.BLAST_YEAR_BEAST);
  await game.run(1);
  await game.tap('btnFire10');
  expect(game.node('dialawardpanel')).toBeNull();
  await game.run(3);
  expect([game.node('dialawardpanel') !== null, game.item(CRACKER)]).toEqual([true, 99]);
  const beside = () => game.tap('mainactivitypanel/btnclose');
  await beside();
  await game.tap('blastyearbeasttreasurebox', 0);
  // Whoever can't wait for the lid taps the beast.
  await game.tap('hurry');
  // No time has run since the box was tapped, so this panel comes from the tap on hurry and not
  // from the box's timer.
  expect(game.node('dialawardpanel')).not.toBeNull();
  await beside();
  expect(getKpiActiveDB(KPI_ACTIVE_YEAR_MONSTER)!.mscoreaward[1].igettimes).toBe(1);
  // The page is left before the awards of this throw have been told, and a toast is expected in
  // their place.
  await game.tap('btnFire1');
  await game.tap('toggle2');
  await game.run(0.5);
  expect(game.toast()).not.toBe('');
  // Whoever has left in the middle finds the beast as it was hit.
  hub.shiftMode(0);
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.BLAST_YEAR_BEAST);
  await game.run(0.5);
  expect(game.node('lblDamageTotal')!.text).toBe(String(getKpiActiveDB(KPI_ACTIVE_YEAR_MONSTER)!.icurcount));
});

test('a throw that wins nothing counts, and opens boxes', async () => {
  const game = await play({ level: 20, items: { [CRACKER]: 10 } }, PlainServer);
  const hub = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.BLAST_YEAR_BEAST);
  await game.run(1);
  // Ten crackers are just enough, as light refuses only when there are fewer than the count. With
  // no awards to show, the total must still be brought up to date at the end of the blow.
  await game.tap('btnFire10');
  await game.run(3);
  expect(game.node('lblDamageTotal')!.text).toBe(String(getKpiActiveDB(KPI_ACTIVE_YEAR_MONSTER)!.icurcount));
  await game.tap('blastyearbeasttreasurebox', 0);
  await game.run(1);
  expect(game.node('dialawardpanel')).not.toBeNull();
});

test('in its second turn the beast can be frightened on while a box waits, as in the first', async () => {
  const game = await play({ level: 20, items: { [CRACKER]: 300 } });
  const hub = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.BLAST_YEAR_BEAST);
  await game.run(1);
  const record = () => getKpiActiveDB(KPI_ACTIVE_YEAR_MONSTER)!;
  const waiting = () => Object.values(record().mscoreaward).filter(({ ibuffpktid }) => ibuffpktid > 0).length;
  const frighten = async (boxes: number) => {
    // The limit keeps a refused throw from looping forever. Two calls use at most 2 * 15 * 10 =
    // 300 crackers, which is what the player starts with.
    for (let i = 0; i < 15 && waiting() < boxes; i++) {
      await game.tap('btnFire10');
      await game.run(3);
      // A tap beside the awards closes them; the panel below has its cross there.
      await game.tap('mainactivitypanel/btnclose');
    }
  };
  await frighten(5);
  for (let box = 0; box < 5; box++) {
    await game.tap('blastyearbeasttreasurebox', box);
    await game.run(1);
    await game.tap('mainactivitypanel/btnclose');
  }
  expect([record().iround, waiting()]).toEqual([1, 0]);
  // A page that refused to throw while one box of the running turn waits could get stuck at a
  // single box here.
  await frighten(2);
  expect(waiting()).toBe(2);
});
