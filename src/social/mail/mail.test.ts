/*
 * Plays the mail panel against a running gateway: letters are sent on the server's side, opened
 * and taken by taps, and then titles, buttons, toasts and the bag are compared. The later tests
 * call `fillIn`, `inOrder`, `open` and `dayOf` directly. In the played tests a tap on `mailbtn` is
 * followed by a run, which gives the panel time to open before the next tap.
 */
import { expect, onTestFinished, test } from 'vitest';
import { NO_ROOM } from '../../../gateway/conf/charges';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { send } from '../../../gateway/player/letters';
import { enterCity } from '../../../tests/city';
import { configDb } from '../../data/configdata';
import { getUin } from '../../data/datamanager';
import { midnight } from '../../data/times';
import { stage } from '../../engine';
import { create, ITEMID_MONEY, ITEMID_TREASURE_MAP as MAP, TTitleRecordDbSchema } from '../../proto';
import { doCharge } from '../../shell/charge';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { openStandIn } from '../../workshop/standin';
import { checkNewMail, dayOf, fillIn, inOrder, open } from './letters';
import { mailitem } from './mailitem';

/**
 * The letter after it, `GIFT + 1`, belongs to the same series; their titles end in 一 and 二.
 */
const GIFT = 101;
const LANDLORD = 2;
/**
 * The first is the number of a letter, the second that of an item; they are counted separately.
 */
const [WELCOME, WELCOME_PACKET] = [1, 1001];
/** A roll of maps, for money. */
const MAPS = 49;

test('what a letter shows is the player’s at once, and not in a packet', async () => {
  const game = await enterCity();
  send(game.gateway.player(1, getUin())!, WELCOME);
  // Measured after sending, so the difference comes from taking the letter alone.
  const money = game.item(ITEMID_MONEY);
  await game.tap('mailbtn');
  await game.run(1);
  await game.tap('btnReceive');
  await game.run(0.5);
  // The 0 says that no packet is left in the bag to be opened: the contents have been paid out
  // directly.
  expect([game.item(ITEMID_MONEY) - money, game.item(WELCOME_PACKET)]).toEqual([20_000, 0]);
});

test.each([Gateway, PlainServer])('letters are taken and thrown away, one by one or all at once (%o)', async (Server) => {
  const game = await enterCity({}, Server);
  const player = game.gateway.player(1, getUin())!;
  // The time between them gives the letters different stamps. All three wait, so the stamp alone
  // decides their order, and the landlord's, sent first, comes last.
  for (const gift of [LANDLORD, GIFT, GIFT + 1]) {
    send(player, gift);
    game.later(60);
  }
  const titles = () => {
    // Sorted by index, since the order of the nodes in the scene needn't be that of the list.
    const rows = stage.scene!.getComponentsInChildren(mailitem).sort((a, b) => a.index - b.index);
    return rows.map(({ lblTitle }) => lblTitle.text);
  };
  const closeAwards = async () => {
    // Also proves that awards were shown at all; without this the hiding below would fail less
    // clearly.
    expect(game.node('dialawardpanel')).not.toBeNull();
    panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
    await game.run(0.5);
  };
  await game.tap('mailbtn');
  await game.run(1);
  expect(titles()).toEqual(['纸鸢宝箱·二', '纸鸢宝箱·一', '房东']);

  // The last letter of the list, which is signed: its money comes, and the first that waits is chosen.
  const money = game.item(ITEMID_MONEY);
  await game.tap('mailitem');
  expect(game.node('nodeDetail')?.text).toMatch(/房租的事.*房东/);
  await game.tap('btnReceive');
  expect(game.item(ITEMID_MONEY)).toBe(money + 2000);
  await closeAwards();
  // Signed letters have no expiry, so this word shows that the detail has moved on from the
  // landlord's letter to another.
  expect(game.node('nodeDetail')?.text).toContain('失效');
  await game.tap('mailitem');
  expect(game.node('btnReceive')?.text).toBe('删除');

  await game.tap('btnOneKeyReceive');
  await closeAwards();
  // 2000 from the landlord and 5000 from the other two together; the landlord's isn't paid a
  // second time.
  expect(game.item(ITEMID_MONEY)).toBe(money + 7000);
  expect(checkNewMail()).toBe(false);
  // Everything has been taken, so a tap now deletes the chosen letter, and the next one must be
  // chosen with its button ready.
  for (const left of [2, 1, 0]) {
    expect(game.node('btnReceive')).toMatchObject({ text: '删除', enabled: true });
    await game.tap('btnReceive');
    expect(titles()).toHaveLength(left);
  }
  expect([game.node('btnReceive'), game.node('lblNoMail')?.text]).toEqual([null, '没有邮件，清静']);
  await game.tap('btnOneKeyReceive');
  expect(game.toast()).toContain('没有邮件');
});

test('a letter whose answers got lost is found as it is by the next tap', async () => {
  const game = await enterCity();
  send(game.gateway.player(1, getUin())!, GIFT);
  await game.tap('mailbtn');
  await game.run(1);
  // The answers to this tap get lost, so the button still offers to take the letter. The second
  // tap finds it taken and moves on to deleting, where the same is tried again.
  await game.deaf(() => game.tap('btnReceive'));
  expect(game.node('btnReceive')?.text).toBe('领取');
  await game.tap('btnReceive');
  expect(game.node('btnReceive')?.text).toBe('删除');
  await game.deaf(() => game.tap('btnReceive'));
  await game.tap('btnReceive');
  expect(game.node('btnReceive')).toBeNull();
});

test('what there is no room for waits in its letter, also when all are taken at once', async () => {
  const game = await enterCity({ items: { [MAP]: 997 } });
  const player = game.gateway.player(1, getUin())!;
  send(player, WELCOME);
  // 997 and 5 would be 1002, more than the 999 that the next test ends with.
  send(player, NO_ROOM, { name: '影匣图卷' }, [[MAP, 5]]);
  await game.tap('mailbtn');
  await game.run(1);
  const money = game.item(ITEMID_MONEY);
  await game.tap('btnOneKeyReceive');
  panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
  await game.run(0.5);
  // The money shows that the other letter was taken. The maps stay at 997 and not 999: a gift that
  // doesn't fit isn't split.
  expect([game.item(ITEMID_MONEY) > money, game.item(MAP), game.node('btnReceive')?.text]).toEqual([true, 997, '领取']);
  await game.tap('btnReceive');
  expect([game.toast(), game.node('btnReceive')]).toEqual([
    expect.stringContaining('已经装满了'),
    expect.objectContaining({ text: '领取', enabled: true }),
  ]);
});

test('what is bought in the city and comes by letter lights the letter box there', async () => {
  const game = await enterCity({ items: { [MAP]: 997 } });
  // What `openStandIn` returns is run at the end of the test, also when it fails.
  onTestFinished(await openStandIn(null, async () => 'done'));
  expect(checkNewMail()).toBe(false);
  doCharge(MAPS);
  await game.run(4);
  // A purchase, unlike a letter, is split: two maps fill the bag up to 999, and the rest comes by
  // letter.
  expect([game.item(MAP), checkNewMail()]).toEqual([999, true]);
});

test('a letter is filled in once for every name, and keeps the places that nobody fills', () => {
  // In the third case the value of `a` is itself `{b}`: it stays as text, because what has been
  // put in isn't searched again, and the real `{b}` still gets its value.
  const cases = [
    ['{a}，{a}', { a: '一' }, '一，{a}'],
    ['{a}{b}', { b: '二', c: '三' }, '{a}二'],
    ['{a}{b}', { a: '{b}', b: '二' }, '{b}二'],
    ['', { a: '一' }, ''],
  ] as const;
  for (const [text, values, filled] of cases) expect(fillIn(text, values)).toBe(filled);
});

test('letters lie in the order of their state, then the latest first; equal ones stay as they came', () => {
  const letter = (ititleid: number, nstate: number, itimestamp: number) =>
    create(TTitleRecordDbSchema, { ititleid, nstate, itimestamp });
  // State 0 comes first: 4 with stamp 3, then 2 and 5, both with 1 and so in their old order.
  // Letter 1 has the latest stamp but state 2, and ends last.
  const letters = [letter(1, 2, 9), letter(2, 0, 1), letter(3, 1, 5), letter(4, 0, 3), letter(5, 0, 1)];
  expect(inOrder(letters).map(({ ititleid }) => ititleid)).toEqual([4, 2, 5, 3, 1]);
});

test('gifts of its own come before those of its kind, and a letter of no known kind still opens', async () => {
  await enterCity();
  const own = [{ iid: 9, ivalue: 5 }];
  // Makes sure that the kind is known and has gifts to offer; otherwise the next line wouldn't
  // show which of the two wins.
  expect(configDb.mgiftmsginfoMap![GIFT]).toBeDefined();
  expect(open(create(TTitleRecordDbSchema, { igiftid: GIFT, vaward: own })).awards).toEqual([{ id: 9, num: 5 }]);
  expect(open(create(TTitleRecordDbSchema, { igiftid: GIFT })).awards).toHaveLength(2);
  expect(open(create(TTitleRecordDbSchema, { igiftid: 9999 }))).toEqual({
    title: '',
    text: '',
    sender: null,
    expires: null,
    awards: [],
  });
  // The month counts from 1 here, unlike in a JavaScript `Date`, and both month and day are filled
  // up to two digits.
  expect(dayOf(midnight(2026, 1, 9))).toBe('2026/01/09');
});
