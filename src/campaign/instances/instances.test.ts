/*
 * Plays the daily trials from the player's side. The tests start a game with `play`, open a panel
 * or scene, tap nodes by name, and compare texts, toasts, items and the record from `getFBInfo`.
 * Time passes only on demand: `game.run` lets things happen after a tap, `game.later` moves the
 * clock, and `game.slow` holds a try on its way while its callback taps on. Jade left over is
 * compared as a number, so a try charged by mistake shows at once.
 */
import { expect, test } from 'vitest';
import { DAY, HOUR } from '../../../gateway/store/clock';
import { play } from '../../../tests/game';
import { getAcquireWays } from '../../data/configdata';
import { getFBInfo } from '../../data/datamanager';
import { type Component, LOOK, stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  INSTANCE_LUBAN_A,
  INSTANCE_MECHANIC_CITY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
} from '../../proto';
import { GoToScene } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { paidTries } from './ladder';

type Game = Awaited<ReturnType<typeof play>>;
/**
 * A paid try costs 20 jade here, so 100 jade covers five; tests that pay rely on not needing more.
 */
const SETTINGS = { date: '2026-03-02T06:00:00+08:00', level: 40, chapter: 6, vip: 4, items: { [ITEMID_SHELL_MONEY]: 100 } };

const levels = () =>
  stage.scene!.getComponentsInChildren<Component>('pvechallengeitem').filter(({ node }) => node.activeInHierarchy) as unknown as {
    index: number;
    node: Component['node'];
  }[];
/** Taps the button that a level shows. */
async function tapLevel(game: Game, level: number): Promise<void> {
  // Levels count from 1 and cells from 0: level 3 is the cell with index 2.
  const cell = levels().find(({ index }) => index === level - 1)!;
  // `setBtnStatus` leaves one of the four buttons active, so this finds whichever action the level
  // offers now, free or paid.
  const button = cell.node.children.find(({ name, active }) => name.startsWith('btn') && active)!;
  const { name } = button;
  // Cells share their button names, so a tap by name could land on another level. The button gets
  // a name of its own for the tap and its old one back afterwards, since later lookups go by the
  // `btn` prefix.
  button.name = 'this one';
  await game.tap('this one');
  button.name = name;
}
const record = (type = INSTANCE_LUBAN_A) => getFBInfo(type)!;

test('a level is fought through the line-up, then the next ones, and what is won can be swept', async () => {
  const game = await play(SETTINGS);
  await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
  expect(game.node('pvechallengemodule')?.text).toMatch(/镂刻秘境.*剩余3.*一灯/);
  // Nothing has been won yet, so level 2 is not next and `chooseTeam` answers with a toast before
  // the line-up opens; no try is spent.
  await tapLevel(game, 2);
  expect(game.toast()).toContain('请先通过上一关');
  await tapLevel(game, 1);
  await game.run(0.5);
  await game.tap('okbtn');
  await game.run(5);
  expect(game.item(ITEMID_MONEY)).toBe(20000);
  // Level 1 took the first free try; `climb` goes on to levels 2 and 3 with the other two.
  for (let more = 0; more < 2; more++) {
    await game.tap('fightagainbtn');
    await game.run(5);
  }
  expect([record().imaxlv, game.node('fightagainbtn')]).toEqual([3, null]);
  await game.tap('hurtlistbtn');
  await game.run(LOOK);

  // Today's free tries are used up; more of them cost jade.
  expect([game.node('pvechallengemodule')?.text, game.item(ITEMID_SHELL_MONEY)]).toEqual([expect.stringContaining('剩余0'), 100]);
  const most = paidTries(INSTANCE_LUBAN_A);
  const money = game.item(ITEMID_MONEY);
  // Level 3 has been won, so its button sweeps it directly, without a line-up. The award panel is
  // hidden each time before the next tap.
  for (let paid = 0; paid < most; paid++) {
    await tapLevel(game, 3);
    panelOf(getCurrentSceneScript(), 'luckdial/dialawardpanel')!.hide();
    await game.run(0.5);
  }
  const [earned, jade] = [game.item(ITEMID_MONEY) - money, game.item(ITEMID_SHELL_MONEY)];
  // With two paid tries, for example, this would be 66000 money earned and 60 jade left.
  expect([earned, jade]).toEqual([33000 * most, 100 - 20 * most]);
  // `ipktimes` now equals free plus paid tries, so `isUsedUp` refuses the sweep with a toast and
  // the jade stays as it was.
  await tapLevel(game, 3);
  expect([game.toast(), game.item(ITEMID_SHELL_MONEY)]).toEqual([expect.stringContaining('明日再来'), jade]);

  // The panel stays open over night.
  game.later(DAY);
  // The panel is not opened again: after the clock has moved, this request is all that happens
  // before the count must be back at 3.
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(1);
  expect(game.node('pvechallengemodule')?.text).toContain('剩余3');
  await tapLevel(game, 3);
  // The sweep of the new day is free and counts from zero again: one try, the same jade.
  expect([game.item(ITEMID_SHELL_MONEY), record().ipktimes]).toEqual([jade, 1]);
});

test('each trial has its own rules', async () => {
  const game = await play(SETTINGS);
  await game.open('pvefb/pvechallengepanel');
  // `entries` pairs each phrase with its tab number. `rulesOf` gives the town page 8 and the other
  // trials page 9, so each phrase must turn up under its own tab.
  for (const [tab, rules] of ['被丢掉的皮影', '做一只皮影有四步'].entries()) {
    await game.tap('mainactivitytypeitem', tab);
    await game.tap('btnHelp');
    expect(game.node('commonhelppanel')?.text).toContain(rules);
    panelOf(getCurrentSceneScript(), 'common/commonhelppanel')!.hide();
    await game.run(0.5);
  }
});

test('on the weekend of the trials the open panel says so until it is over', async () => {
  // This is a Monday at 03:30, when the weekend still counts. An hour later, at 04:30, it must be
  // over, so the day's change has to lie between the two.
  const game = await play({ ...SETTINGS, date: '2027-01-18T03:30:00+08:00' });
  await game.go('PveMainScene');
  await game.open('pvefb/pvechallengepanel', true, INSTANCE_LUBAN_A);
  // The first sign is on the page, the second on the tab; both must come and go together.
  const signs = () => [game.node('lblTips') !== null, game.node('mainactivitytypeitem/addSprite') !== null];
  expect(signs()).toEqual([true, true]);
  game.later(HOUR);
  await game.run(40);
  expect(signs()).toEqual([false, false]);
});

test('the town fights the level that comes next, and sells tries', async () => {
  const game = await play(SETTINGS);
  await game.open('pve/sitecitypanel');
  const town = () => getFBInfo(INSTANCE_MECHANIC_CITY)!;
  expect(game.node('sitecitypanel')?.text).toMatch(/第一层.*3\/3/);
  await game.tap('challengebtn');
  await game.run(5);
  await game.tap('fightagainbtn');
  await game.run(5);
  await game.tap('hurtlistbtn');
  // Two fights won: level 2 is the highest, and one of three free tries is left.
  expect([town().imaxlv, game.node('costlab')?.text]).toEqual([2, '1/3']);
  // While the last free try is on its way, another level would cost jade.
  await game.slow(async () => {
    await game.tap('challengebtn');
    await game.tap('sitecityitem', 0);
    await game.tap('challengebtn');
  });
  await game.run(3);
  // The second challenge is refused by `isRefused` while the first is unanswered. Had it gone
  // through, there would be four tries and 80 jade.
  expect([town().ipktimes, game.item(ITEMID_SHELL_MONEY)]).toEqual([3, 100]);
  await game.tap('hurtlistbtn');
  await game.tap('plusbtn');
  await game.tap('buybtn');
  // The bought try raises only the total, from 3 to 4; what is left shows as 1 because the free
  // ones were spent before.
  expect([game.toast(), game.node('costlab')?.text]).toEqual([expect.stringContaining('买到了'), '1/4']);
});

test('tries that were bought beforehand are used at the first tap once the free ones are gone', async () => {
  const game = await play({ ...SETTINGS, level: 25 });
  await game.open('pvefb/pvechallengepanel');
  // Two tries at 20 jade are paid here in advance, which leaves 60 before the first fight.
  ask(cmd.CMD_INSTANCE_BUY_PK_TIMES, { itype: INSTANCE_MECHANIC_CITY, itimes: 2 });
  await game.run(1);
  await tapLevel(game, 1);
  await game.run(0.5);
  // Four taps use four tries: three free ones, then one of the two bought. As `triesLeft` is still
  // above zero, the last tap is not held back as a payment by habit.
  for (const button of ['okbtn', 'fightagainbtn', 'fightagainbtn', 'fightagainbtn']) {
    await game.tap(button);
    await game.run(5);
  }
  const { imaxlv, istillpktimes } = record(INSTANCE_MECHANIC_CITY);
  expect([imaxlv, istillpktimes, game.item(ITEMID_SHELL_MONEY)]).toEqual([3, 1, 60]);
});

test('whoever leaves while a try is on its way finds it counted when he is back', async () => {
  const game = await play(SETTINGS);
  // Marks level 1 as won directly in the gateway's ledger, so that one tap sweeps it without a
  // line-up. The heartbeat below lets the client learn of it.
  game.gateway.ledger.run(() => (game.gateway.everyone(1)[0].touch('minstancedb', INSTANCE_LUBAN_A).imaxlv = 1));
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(1);
  const open = () => game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
  await open();
  // The scene changes and the panel opens anew before the sweep is answered; the page must still
  // go from 3 to 2 once the answer is there.
  await game.slow(async () => {
    await tapLevel(game, 1);
    await game.run(0.5);
    await game.go('BagScene');
    await open();
  });
  expect(game.node('pvechallengemodule')!.text).toContain('剩余2');
});

test('a watched fight leads over the stage to the town on the map, also from the city', async () => {
  const game = await play(SETTINGS);
  await game.go('MainScene');
  await game.open('pve/sitecitypanel');
  // Without skipping, `showFight` gets no outcome to show at once, and the fight plays on the
  // stage.
  await game.tap('toggleSkip');
  await game.tap('challengebtn');
  await game.run(3);
  expect(game.scene()).toBe('FightScene');
  // Ends the fight by hand instead of waiting for it to play out; the cast is needed because the
  // scene script's type does not offer the method.
  (getCurrentSceneScript() as unknown as { fightOver(): void }).fightOver();
  await game.run(4);
  // The fight began in the city, yet `challenge` names the map as the scene to return to, so the
  // town must open there with one try gone.
  expect([game.scene(), game.node('sitecitypanel')?.text]).toEqual(['PveMainScene', expect.stringContaining('2/3')]);
  expect(game.node('commTip')).not.toBeNull();
});

test.each([
  [1, '镂刻秘境'],
  [4, '点灯秘境'],
])('whoever lacks item %i is led to the very page of %s', async (item, trial) => {
  const game = await play(SETTINGS);
  await game.go('BagScene');
  GoToScene(getAcquireWays(item).find(({ name_desc }) => name_desc === trial));
  await game.run(1);
  // The page's text begins with the trial's name, so a match at the start tells the right page
  // from one that merely mentions it.
  expect(game.node('pvechallengemodule')?.text.startsWith(trial)).toBe(true);
});

test('the card of a territory opens its page', async () => {
  const game = await play(SETTINGS);
  await game.open('pve/secretpanel');
  // The last of the four is seen on top.
  await game.tap('secretitem');
  await game.run(1);
  expect(game.node('pvechallengemodule')?.text).toMatch(/^点灯秘境/);
});

test('the gate on the map leads into the town', async () => {
  // Level 22 and chapter 3 are far below the usual settings; the gate must already be open for
  // such a player.
  const game = await play({ ...SETTINGS, level: 22, chapter: 3 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('sitecitybuildbtn');
  await game.run(4);
  expect(game.node('sitecitypanel')).toBeTruthy();
});
