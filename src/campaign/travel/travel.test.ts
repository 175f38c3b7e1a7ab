/*
 * Plays travel events through the real panels against a test gateway, and checks what the player
 * sees and what is stored. Each test starts its own game with `play`, opens a panel or sends a
 * request, then taps nodes by name. `game.run` lets time pass so that replies and animations can
 * finish before the expectations. The boss tests share `meetBoss`, which prepares the gateway's
 * data first and then has the player walk.
 */
import { expect, test, vi } from 'vitest';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { getTravelRandGrid } from '../../data/configdata';
import { getProfileDb, getTravelGridEventList, getUin } from '../../data/datamanager';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_SHELL_MONEY,
  TRAVEL_GRID_BOUNTY_HUNTER,
  TRAVEL_GRID_BRAVE,
  TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE,
  TRAVEL_GRID_EVENT_NO_DISPOSE,
  TRAVEL_GRID_NORMAL_GEN,
  TRAVEL_GRID_ONE_KEY,
  TRAVEL_GRID_RAND_AWARD,
  TravelBossDbSchema,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { boxappraiserselectpanel } from './boxappraiserselectpanel';
import type { conversation, Script } from './conversation';
import type { pvetraveleventpanel } from './pvetraveleventpanel';

type Game = Awaited<ReturnType<typeof play>>;

/** A boss whom the server has put in the player's way, with so much life left. */
async function meetBoss(game: Game, left: number, { ipknums = 3, iassistnums = 3 } = {}): Promise<void> {
  // The boss stays for 999 beyond the gateway's present time and has 1000 life when full, so
  // `left` reads as thousandths.
  const stbossinfo = { ibossid: 920001, ibosslv: 10, ibosslifetime: game.gateway.now() + 999, ifullhp: 1000, icurhp: left };
  const staward = { iawardid: 1005, iawardnums: 1 };
  // Written straight into the gateway's own profile of the player, so it has to be there before
  // the walk below is asked for.
  game.gateway.player(1, getUin())!.profile.sttravelbossdb = create(TravelBossDbSchema, {
    ipknums,
    iassistnums,
    stbossinfo,
    staward,
  });
  ask(cmd.CMD_TRAVEL_GRID, { ionekey: TRAVEL_GRID_ONE_KEY });
  await game.run(0.5);
}

test('one walk fills the list of what waits', async () => {
  const game = await play({ level: 40, chapter: 5 });
  ask(cmd.CMD_TRAVEL_GRID, { ionekey: TRAVEL_GRID_ONE_KEY });
  await game.run(0.5);
  const events = getTravelGridEventList();
  // Each event's `idx` must equal its place in the list, counting from 0 without gaps.
  expect([events.length > 2, events.map(({ idx }) => idx)]).toEqual([true, events.map((_, i) => i)]);
  // The one-key walk uses up all the walks that were left.
  expect(getProfileDb()?.sttravelgriddb?.istilltravelnums).toBe(0);
});

test.each([
  ['a gift is taken', TRAVEL_GRID_RAND_AWARD, '收下', '', 'btnConfirm', true],
  ['a choice has two ways, and this is the first', TRAVEL_GRID_BRAVE, '讲理', '自己划', 'btnSelectionA', true],
  ['and this the second', TRAVEL_GRID_BRAVE, '讲理', '自己划', 'btnSelectionB', false],
  ['a letter is opened', TRAVEL_GRID_NORMAL_GEN, '', '', 'btnConfirm', true],
  ['or declined', TRAVEL_GRID_NORMAL_GEN, '', '', '', false],
  ['nobody has to answer at once', TRAVEL_GRID_BRAVE, '讲理', '自己划', '', null],
])('%s', async (_, kind, left_btn_desc, right_btn_desc, button, answer) => {
  const game = await play({ level: 20 });
  const row = {
    actual_type: String(kind),
    title: '拦路',
    grid_desc: '。',
    pic_id: '2',
    monster: '3021',
    left_btn_desc,
    right_btn_desc,
  };
  const panel = (await game.open('pve/pvetraveleventpanel', row)) as pvetraveleventpanel;
  // An empty button name stands for a tap beside the panel, which closes it without pressing
  // anything.
  if (button) await game.tap(button);
  else panel.onClickPanelOut();
  await game.run(0.5);
  // The answer is read after closing: true or false for a decision, null where none was made. A
  // letter gives false even without a tap.
  expect([panel.isShowing(), panel.answer]).toEqual([false, answer]);
});

test('whoever asks what a wanted man can do gets on with the next tap', async () => {
  const game = await play({ level: 40, chapter: 6 });
  const hunt = await game.open('pve/pveeventpanel6', 0, getTravelRandGrid(TRAVEL_GRID_BOUNTY_HUNTER, 1));
  await game.tap('skill');
  expect(game.node('commontipdialogpanel')?.text).toMatch(/./);
  await game.tap('closebtn');
  // The first tap on 'closebtn' may close only the dialog on top; the panel beneath needs a tap of
  // its own.
  expect([game.node('commontipdialogpanel'), hunt.isShowing()]).toEqual([null, true]);
  await game.tap('closebtn');
  expect(hunt.isShowing()).toBe(false);
});

test('things of one kind are counted together', async () => {
  const game = await play();
  const award = (iawardid: number, iawardnums: number) => ({ iawardid, iawardnums });
  // Id 1 comes twice with another id between, so equal things must be joined even when they aren't
  // neighbours: 30 + 12 = 42.
  await game.open('pve/pvegiftgotpanel', [award(1, 30), award(16, 5), award(1, 12)]);
  expect(game.node('pvegiftgotpanel')?.text).toMatch(/X 42.*X 5/);
});

test('the boss shows what is left of him, and falls to a friend', async () => {
  const game = await play({ level: 30, chapter: 5 });
  // One life is left, so a single fight can end it, and no fights of the player's own remain, so a
  // friend is needed.
  await meetBoss(game, 1, { ipknums: 0 });
  const person = neighbours(1)[0];
  // The key joins the zone number and the friend's number with an underscore.
  ask(cmd.CMD_FRIEND_PROC_REQUEST, { brequest: true, mrequest: { [`1_${person.uin}`]: true } });
  await game.run(0.5);
  await game.open('pve/pvebossinfopanel');
  // One life of 1000 is 0.1 percent, yet the text must say 1%, so a living boss isn't shown with
  // 0%.
  expect(game.node('pvebossinfopanel')?.text).toMatch(/ 0 1% .*助战3\/3 .*独行巨影/);
  // With no fights left this button brings only a message; the other one leads to the friends.
  await game.tap('confirmbtn_right');
  expect(game.toast()).toContain('今日挑战次数用完了');
  await game.tap('confirmbtn_left');
  await game.run(0.5);
  expect(game.node('pveassistitem')?.text).toContain(person.nick);
  await game.tap('btnAct');
  // One of three assists is spent, and the boss's life goes from 1 to 0.
  expect(getProfileDb()?.sttravelbossdb).toMatchObject({ iassistnums: 2, stbossinfo: { icurhp: 0 } });
  await game.run(1);
  expect(game.scene()).toMatch(/FightScene/);
});

test('the boss leaves in time, and his panel with him', async () => {
  const game = await play({ level: 30, chapter: 5 });
  await meetBoss(game, 500);
  await game.open('pve/pvebossinfopanel');
  // 1000 is just past the 999 that `meetBoss` grants, so the boss's time runs out while the panel
  // is open.
  game.later(1000);
  await game.run(2);
  expect([game.node('pvebossinfopanel'), game.toast()]).toEqual([null, expect.stringMatching(/./)]);
});

test('an appraiser has to be paid, and the last one does it for nothing', async () => {
  const game = await play({ items: { [ITEMID_SHELL_MONEY]: 0 } });
  const panel = (await game.open('pve/boxappraiserselectpanel')) as boxappraiserselectpanel;
  await game.tap('btnOK');
  // Without money the first attempt fails with a message, and the panel must stay open for another
  // choice.
  expect([panel.isShowing(), game.toast()]).toEqual([true, expect.stringContaining('还差一些')]);
  await game.tap('toggle2');
  await game.tap('btnOK');
  // The second toggle can be confirmed with the same empty purse, and its index remains readable
  // after closing.
  expect([panel.isShowing(), panel.getCurSeletIndex()]).toEqual([false, 2]);
});

// The expected type grows with the answers reached: one right answer gives the first type, three
// give it plus 2. A wrong answer gives the type for no settlement even after a right one, and
// needs one more tap on 'box' to finish.
test.each([
  ['three right answers earn all three gifts', ['abtn', 'bbtn', 'abtn'], TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE + 2],
  ['who leaves keeps what he has reached', ['abtn', 'cbtn'], TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE],
  ['a wrong answer ends the talk', ['abtn', 'abtn', 'box'], TRAVEL_GRID_EVENT_NO_DISPOSE],
])('%s', async (_, taps, type) => {
  const game = await play();
  await game.open('pve/conversation');
  const settle = vi.fn();
  // Puts a spy in place of the scene's method, so the test sees the settlement itself and no
  // request goes out from it.
  Object.assign(getCurrentSceneScript()!, { reqTravelGridEvent: settle });
  const talk = await game.open('pve/conversation');
  // `Object()` returns the same object typed as any, which lets the test call the method without a
  // cast.
  Object(talk).loadTravelBeautyEvent({ irandtype: 4, irandidx: 1, idx: 7 });
  for (const name of taps) {
    // A sign tells that a tap goes on, and only then.
    expect(game.node('nexttipsnode') !== null).toBe(name === 'box');
    await game.tap(name);
    await game.run(0.6);
  }
  await game.run(3);
  // Exactly one settlement is allowed, carrying the event's `idx` of 7 and the expected type.
  expect(settle.mock.calls).toEqual([[7, type]]);
  expect([talk.isShowing(), stage.sceneName]).toEqual([false, 'Hall']);
});

test('a talk can be told by a file of its own, and end with a question', async () => {
  const game = await play();
  const talk = (await game.open('pve/conversation')) as conversation;
  const heard = vi.fn();
  // Two spoken lines and then a question; the callback handed to `select` hears which answer was
  // tapped.
  const script: Script = (speak, select) => {
    speak(30_001, '阿盏', '灯还亮着。');
    speak(20_008, '更夫', '要吹灭吗？');
    select('吹', '留着', heard);
  };
  // The script comes from a function that resolves to an object with a `default` export, the shape
  // of a dynamic import.
  await talk.loadScript(async () => ({ default: script }));
  await game.run(0.6);
  // The answers must not show yet while the first line is spoken.
  expect([game.node('beautytalk')?.text, game.node('abtn')]).toEqual([expect.stringMatching(/阿盏.*灯还亮着。/), null]);
  await game.tap('box');
  await game.run(0.6);
  // At the last line the sign for going on is absent, because the question now waits for an answer
  // rather than a tap on the box.
  expect([game.node('beautytalk')?.text, game.node('nexttipsnode')]).toEqual([expect.stringMatching(/更夫.*吹灭/), null]);
  await game.tap('bbtn');
  await game.run(0.5);
  // The second button is reported as 'B', once, and the talk closes after it.
  expect([heard.mock.calls, talk.isShowing()]).toEqual([[['B']], false]);
});
