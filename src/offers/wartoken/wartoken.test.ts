/*
 * Plays the night watch panel through a simulated game, from claiming level awards to buying
 * levels, opening the paid track and finishing tasks. Each test sets the player's points and jade
 * through start(), acts by tapping named nodes, and then checks both the screen and the stored
 * pass. The numbers rest on 100 points to a level, with the first level at zero points, so the
 * level is floor(points / 100) + 1.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Deed, did } from '../../../gateway/player/deeds';
import { play } from '../../../tests/game';
import { getProfileDb, getUin, getZoneID } from '../../data/datamanager';
import { topmost } from '../../engine/driver';
import { ITEMID_SHELL_MONEY as JADE, ITEMID_BLACK_DRAGON_POINTS as POINTS } from '../../proto';
import { doCharge } from '../../shell/charge';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import type { listview } from '../../shell/widgets/listview';
import { openStandIn } from '../../workshop/standin';

const PANEL = 'mainscene/wartokenpanel';
let leave: () => void;
beforeEach(async () => {
  leave = await openStandIn(null, async () => 'done');
});
afterEach(() => leave());

const start = async (points: number, jade = 500) => {
  const game = await play({ level: 40, items: { [POINTS]: points, [JADE]: jade } });
  await game.open(PANEL);
  await game.run(0.5);
  return game;
};
/**
 * Reads the pass afresh at each call; the keys of its maward are the levels whose awards have been
 * taken.
 */
const pass = () => getProfileDb()!.stdragonpassdb!;

test('the street begins at the player’s level, and a box shows the next great one that is out of sight', async () => {
  // 2000 points are level 21, so the next multiple of ten is 30.
  const game = await start(2000);
  expect(game.node('wartokenitem1')!.text).toContain('Lv.');
  expect(game.node('milestone')!.text).toContain('30级');
  const strip = topmost('strip')!.getComponent<listview>('listview')!;
  for (const [first, shown] of [
    [23, '40级'],
    [1, '10级'],
  ] as const) {
    // The index counts from 0, so level 23 is at 22. From there level 30 is already in sight and
    // the box moves on to 40.
    strip.setListStartIndex(first - 1);
    await game.run(0.3);
    expect(game.node('milestone')!.text).toContain(shown);
  }
  // At the end no later milestone has a row, so the box hides itself.
  strip.scrollToEnd();
  await game.run(0.3);
  expect(game.node('milestone')).toBeNull();
});

test('a level gives its award once, and one key takes the rest', async () => {
  // 250 points are level 3, the one whose award the first tap takes; levels 1 and 2 are left for
  // the one-key button.
  const game = await start(250);
  await game.tap('itembtn');
  expect(Object.keys(pass().maward)).toEqual(['3']);
  expect(game.node('dialawardpanel')).not.toBeNull();
  await game.run(1);
  panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
  await game.run(0.5);
  await game.tap('onekeygetbtn');
  expect(Object.keys(pass().maward)).toEqual(['1', '2', '3']);
  expect(game.node('itembtn')).toBeNull();
});

test('levels are bought for jade; the new one is celebrated, and the last one ends the sale', async () => {
  // 9700 points are level 98, so two levels lead to 100, the last.
  const game = await start(9700, 100);
  await game.tap('buybtn');
  await game.tap('Plus');
  expect(game.node('wartokenbuylvpanel')!.text).toContain('100');
  // A further Plus leaves the number at two, as the next check shows.
  await game.tap('Plus');
  expect(game.node('wartokenbuylvpanel')!.text).toContain('购买2级');
  game.tap('buybtn');
  await game.run(1);
  // Two levels cost all 100 jade and bring 200 points: 9700 + 200 = 9900.
  expect([game.item(JADE), game.item(POINTS)]).toEqual([0, 9900]);
  expect(game.node('wartokenuptippanel')!.text).toContain('100');
  game.tap('wartokenuptippanel');
  await game.run(1);
  await game.tap('buybtn');
  expect(game.toast()).toContain('已经满级');
});

test('the paid track opens with its own purchase and no other', async () => {
  const game = await start(500);
  await game.tap('jinjiebtn');
  // A charge for something else must leave the paid track shut.
  doCharge(1);
  await game.run(4);
  expect(pass().bpremium).toBe(false);
  await game.tap('btnBuy');
  await game.run(4);
  expect(pass().bpremium).toBe(true);
  // The purchase brings 1000 points along: 500 + 1000 = 1500.
  expect(game.item(POINTS)).toBe(1500);
  expect(game.node('nodeLock')).toBeNull();
  expect(game.node('dialawardpanel')!.text).toContain('1000');
});

test('a done task comes first and brings points, and with them a level', async () => {
  const game = await start(0);
  did(game.gateway.playerByKey(`${getZoneID()}_${getUin()}`)!, Deed.visit, 2);
  await game.tap('toggle2');
  const claim = topmost('getawardbtn')!.parent!;
  // The task ready to claim has the greatest y among its siblings, which puts it at the top.
  expect([claim.y, game.node('getawardbtn')!.enabled]).toEqual([Math.max(...claim.parent!.children.map(({ y }) => y)), true]);
  await game.tap('getawardbtn');
  expect(game.toast()).toContain('巡夜积分+100');
  await game.run(0.5);
  // The 100 points from the task lift the player from level 1 to level 2.
  expect(game.node('wartokenuptippanel')!.text).toContain('2');
});

test('one key takes what all done tasks bring, and the gifts of the levels that they light', async () => {
  const game = await start(0);
  const player = game.gateway.playerByKey(`${getZoneID()}_${getUin()}`)!;
  did(player, Deed.visit, 2);
  did(player, Deed.poster, 2);
  await game.tap('toggle2');
  const before = game.item(POINTS);
  await game.tap('onekeygetbtn');
  await game.run(1);
  // One visit task brings 100, so a greater gain shows that more than one task was claimed.
  expect(game.item(POINTS)).toBeGreaterThan(before + 100);
  // No claim button stays enabled, and the awards are shown without the level-up panel.
  expect([game.node('getawardbtn')?.enabled ?? false, game.node('wartokenuptippanel')]).toEqual([false, null]);
  expect(game.node('dialawardpanel')).not.toBeNull();
  // Level 2 is out of reach at zero points, so its gift can only be here if the task points were
  // counted first.
  expect(Object.keys(pass().maward)).toContain('2');
});

test('a new round needs its level and its day', async () => {
  const game = await start(6000);
  await game.tap('refreshbtn');
  // The message may come in either of two panels, so the test reads whichever is open.
  expect(game.node('commontipspanel')?.text ?? game.node('yesnocommonpanel')!.text).toContain('赛季只剩10天');
});
