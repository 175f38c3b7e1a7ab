/*
 * Plays whole games through the test harness while the player's data hold ids or numbers that the
 * page's tables lack, and checks that the rest goes on working. Each test logs a player in with
 * `play`, alters the data and then opens or taps the screen that reads them. Some changes go
 * straight into the page's own data through `getProfileDb`, others into the player that the
 * gateway holds. Two tests change the configuration itself: one adds entries to it, the other
 * takes a number away.
 */
import { expect, test } from 'vitest';
import { send } from '../../gateway/player/letters';
import { play } from '../../tests/game';
import { bagTabs, collect, EVERYTHING } from '../items/bag/contents';
import { reqGetScoreRank } from '../net/requestprotocol';
import {
  COMMCONF_MAX_GIFT_MSG,
  copy,
  create,
  EQUIPPOSTYPE_HELMET,
  FAIRYLAND_BUILDING_POS_0,
  SCORE_RANK_FIGHT,
  type TItemCF,
  TRAVEL_GRID_RAND_AWARD,
  TravelBossDbSchema,
} from '../proto';
import { readMail, receivedLetters } from '../social/mail/letters';
import { configDb } from './configdata';
import { getEquipByPos, getEquipName, getPetName, getProfileDb, getServerTime, getUin } from './datamanager';

/** A server that is newer than this page sends what no table here knows: it hides nothing else. */

const [HELMET, NEW_HELMET] = [40_011, 40_999];
const [GENERAL, NEW_GENERAL] = [20_001, 29_999];

/** The server's configuration knows a thing that is like an old one, but for its name. */
function announce(id: number, like: number, sitemname: string): void {
  const things = configDb.mitemcfMap as Record<number, TItemCF>;
  // The id has to change along with the key: 40999 becomes a copy of 40011 that calls itself
  // 40999.
  things[id] = copy(things[like], { iitemid: id, sitemname });
}

test('what was met before an encounter that no table tells of can still be played', async () => {
  const game = await play({ level: 60, chapter: 9, stage: 2, events: [TRAVEL_GRID_RAND_AWARD] });
  await game.go('PveMainScene');
  const { vevent } = getProfileDb()!.sttravelgriddb!;
  // Cut in place, so that the profile's own list changes: at most events 0 and 1 are left. With 1
  // unknown, `getTravelGridLastEvent` passes over it and gives 0.
  vevent.splice(2);
  vevent[1].irandidx = 999;
  await game.run(2);
  await game.tap('btnRemainEvent');
  // One by one, not all at once.
  await game.tap('cancelbtn');
  // Waits in steps of 0.5, at most 30 of them, and stops once the button is there. If it never
  // comes, the expectation below fails instead of the loop running on.
  for (let i = 0; i < 30 && !game.node('btnConfirm'); i++) await game.run(0.5);
  expect(game.node('btnConfirm')).not.toBeNull();
});

test('encounters of which no table here tells can all be settled at once', async () => {
  const game = await play({ level: 60, chapter: 9, stage: 2, events: [TRAVEL_GRID_RAND_AWARD] });
  await game.go('PveMainScene');
  const { vevent } = getProfileDb()!.sttravelgriddb!;
  // Now `getTravelGridLastEvent` finds nothing to give and returns null, although the list isn't
  // empty.
  for (const event of vevent) event.irandidx = 999;
  await game.run(2);
  await game.tap('btnRemainEvent');
  await game.tap('okbtn');
  expect(getProfileDb()!.sttravelgriddb!.vevent).toHaveLength(0);
});

test('a house on an isle that nobody here has seen leaves the others in their places', async () => {
  const game = await play({ level: 30, chapter: 6 });
  const { mbuildings } = game.gateway.player(1, getUin())!.login.stprofiledb!.stfairylanddb!;
  // Key and `ibuildingpos` agree, and the house is there before the scene is opened.
  mbuildings[99] = copy(mbuildings[FAIRYLAND_BUILDING_POS_0], { ibuildingpos: 99 });
  await game.go('FairylandScene');
  await game.run(1);
  expect([game.node('build_10') !== null, game.node('build_99')]).toEqual([true, null]);
});

test('a travel boss whom no table here knows waits on the map, and is reached', async () => {
  const game = await play({ level: 60, chapter: 9, stage: 2 });
  const stbossinfo = { ibossid: 999_999, ibosslifetime: getServerTime() + 999, ifullhp: 1000, icurhp: 500 };
  getProfileDb()!.sttravelbossdb = create(TravelBossDbSchema, { stbossinfo });
  await game.go('PveMainScene');
  await game.tap('bossitem');
  await game.run(8);
  expect(game.node('pvebossinfopanel')).not.toBeNull();
});

test('people and things of the next edition bear the names that the server gives them', async () => {
  await play({ level: 30, items: { [HELMET]: 1 } });
  announce(NEW_HELMET, HELMET, '新毡帽');
  announce(NEW_GENERAL, GENERAL, '新来的');
  Object.values(getEquipByPos(EQUIPPOSTYPE_HELMET)!)[0].iequipmentid = NEW_HELMET;
  const names = collect(bagTabs[EVERYTHING], () => ({})).map(({ itemCF }) => itemCF.sitemname);
  expect([names.includes('新毡帽'), getEquipName(NEW_HELMET), getPetName(NEW_GENERAL)]).toEqual([true, '新毡帽', '新来的']);
});

test('where the configuration names no number, letters and places come all the same', async () => {
  const game = await play({ level: 30 });
  send(game.gateway.player(1, getUin())!, 1);
  delete configDb.mzonecommcfMap![COMMCONF_MAX_GIFT_MSG];
  // Stays 0 if no answer comes, which fails the check for more than one place.
  let places = 0;
  readMail();
  reqGetScoreRank(0, 1, Number.NaN, SCORE_RANK_FIGHT, ({ vplayers }) => (places = vplayers.length));
  await game.run(1);
  expect([receivedLetters().length, places > 1]).toEqual([1, true]);
});
