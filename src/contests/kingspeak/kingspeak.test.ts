/*
 * Plays the king's peak by tapping nodes by name, and reads the outcome from texts, toasts, items
 * and the player's profile. Each test starts a game of its own, since awards and titles change
 * what the next step sees. The tests go from the first rise in title, over taps on a row whose
 * task changes under the finger, to the highest title. The last one needs no scene and builds a
 * flag by itself.
 */
import { expect, it } from 'vitest';
import { buildPennant } from '../../../assets/prefabs/kingspeak/kingpeakflag';
import { play } from '../../../tests/game';
import { configDb } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { stage } from '../../engine';
import { ITEMID_KINGS_JUE_EXP, ITEMID_MONEY, ITEMID_SHELL_MONEY } from '../../proto';
import { kingpeakflag } from './kingpeakflag';
import { kingpeaktaskitem } from './kingpeaktaskitem';

/** Far enough for the first title, but for its merits. */
const CLIMBER = { level: 40, chapter: 9 };
/**
 * Reads the profile at each call, so it can be compared before and after a tap; it needs a game
 * that has been started.
 */
const title = () => getProfileDb()!.stkingspeakdb!.ikingsjuelv;
/** The tasks from above; their buttons get names by which they can be tapped. */
const tasks = () =>
  stage
    .scene!.getComponentsInChildren(kingpeaktaskitem)
    .sort((a, b) => a.index - b.index)
    .map(({ btnGoto, deslab }, i) => {
      // Names follow the order on the screen at the time of the call. Call this before tapping
      // task0, and again once the rows have changed.
      btnGoto.node.name = `task${i}`;
      return deslab.text;
    });

it('a first visit earns merits by a task, rises, and takes what the title gives', async () => {
  // With 200 of the 300 merits asked, the first try to rise fails and the title stays 0; the award
  // of the first task closes the gap.
  const game = await play({ ...CLIMBER, items: { [ITEMID_KINGS_JUE_EXP]: 200 } });
  await game.go('KingPeakScene');
  expect([game.node('nodeLeftFlag')!.text, game.node('nodeRightFlag')!.text]).toEqual(['白身', '萤士']);
  await game.tap('btnLvUp');
  expect([game.toast(), title()]).toEqual(['四项都达成后才能升阶', 0]);

  // Each row has a red point of its own.
  const rows = stage.scene!.getComponentsInChildren(kingpeaktaskitem).map(({ btnGoto: { node }, isDone }) => ({ node, isDone }));
  const lit = rows.filter(({ node }) => node.getChild('redpoint')?.active);
  // The first check is needed because every() also holds for an empty list: without it, a scene
  // with no red point at all would pass.
  expect([lit.length > 0, lit.length < rows.length, lit.every(({ isDone }) => isDone)]).toEqual([true, true, true]);

  // The first task that waits gives what is missing, and the next of its kind takes its place.
  expect(tasks()[0]).toBe('通过5-10');
  await game.tap('task0');
  expect(game.node('conditions')!.text).toContain('300/300');
  expect(tasks()).not.toContain('通过5-10');
  await game.tap('btnLvUp');
  expect([title(), game.toast()]).toEqual([1, expect.stringContaining('王爵晋升：萤士')]);
  await game.run(1);
  expect(tasks()[0]).toBe('通过6-10');

  const [jade, money] = [game.item(ITEMID_SHELL_MONEY), game.item(ITEMID_MONEY)];
  await game.tap('btnDailyGift');
  expect([game.item(ITEMID_SHELL_MONEY), game.node('btnDailyGift')]).toEqual([jade + 10, null]);
  await game.tap('btnGetGift');
  await game.run(1);
  expect(game.item(ITEMID_MONEY)).toBeGreaterThan(money);
  expect(game.node('dialawardpanel')).toBeTruthy();
});

it('a second tap on the last award sends nobody away', async () => {
  const game = await play(CLIMBER);
  await game.go('KingPeakScene');
  const last = () => {
    const rows = stage.scene!.getComponentsInChildren(kingpeaktaskitem).sort((a, b) => a.index - b.index);
    return rows.findLast(({ isDone }) => isDone)!;
  };
  // Tasks that can be taken stand first, so this is the last row before those still to be done.
  // Once it is paid, the same row shows a task whose button leads away.
  const row = last();
  row.btnGoto.node.name = 'last';
  await game.tap('last');
  expect(row.isDone).toBe(false);
  // This tap comes at once and falls into the second for which the button rests after an award, so
  // the scene stays.
  await game.tap('last');
  await game.run(2);
  expect(game.scene()).toBe('KingPeakScene');
  // By now the rest is over, and the same button does lead away.
  await game.tap('last');
  await game.run(2);
  expect(game.scene()).not.toBe('KingPeakScene');
});

it('at the top one flag stands, and there is nothing left to win', async () => {
  const game = await play(CLIMBER);
  const [player] = game.gateway.everyone(1);
  // A state of 0 means that the award of title 10 waits, so it can be taken once; the empty
  // mdayaward offers no daily one.
  Object.assign(player!.touch('stkingspeakdb'), { ikingsjuelv: 10, maward: { 10: 0 }, mdayaward: {} });
  await game.go('MainScene');
  // The clone gives the client an object of its own, so a later change on the server's side
  // doesn't reach the client unnoticed.
  getProfileDb()!.stkingspeakdb = structuredClone(player!.profile.stkingspeakdb);
  await game.go('KingPeakScene');
  expect([game.node('nodeFlagTop')!.text, game.node('nodeFlagUpgrade')]).toEqual(['照世王', null]);
  expect([game.node('btnLvUp')!.text, game.node('btnLvUp')!.enabled]).toEqual(['满 级', false]);
  await game.tap('btnGetGift');
  await game.run(1);
  expect([game.node('btnGetGift')!.text, game.node('btnGetGift')!.enabled]).toEqual(['已领取', false]);
});

it('a flag keeps the name of the last title that it knew', async () => {
  await play(CLIMBER);
  const flag = buildPennant().getComponent(kingpeakflag)!;
  flag.setLevel('3');
  // No title 99 is configured: the name stays that of title 3, while the picture already follows
  // the new number.
  flag.setLevel(99);
  expect([flag.lblName.text, flag.sprfFlag.picture!.key]).toEqual([
    configDb.mKingsPeakJueCF![3].ijuename,
    expect.stringContaining('99'),
  ]);
});
