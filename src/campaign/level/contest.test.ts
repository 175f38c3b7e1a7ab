/*
 * Plays campaign levels through the real scenes and panels, then checks what the player would see
 * and what he has paid or won. A test seeds a player with play, lets reqFight enter the level he
 * stands at, and alternates taps on named nodes with stretches of game time. The time matters,
 * because panels, guides and steps of a scene arrive by schedule or animation, and a tap made too
 * early finds no node. Tests of the picker alone open its panel directly, without the contest
 * around it.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getNumberValue } from '../../data/configdata';
import { getCurrentVit, getLimitUpVit, getProfileDb, getPveCurrentLevelData } from '../../data/datamanager';
import { stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { ITEMID_SHELL_MONEY } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { pvemainscene } from '../map/pvemainscene';
import { reqFight } from './fightlaunch';
import type { pvebeautylistitem } from './pvebeautylistitem';
import type { pvebeautypanel } from './pvebeautypanel';

type Game = Awaited<ReturnType<typeof play>>;
const WITTY = { 30001: 1, 30011: 1, 30013: 1 };

/** Somebody asks to be woken with fine words; then the player chooses who answers. */
async function enterContest(chapter = 4, level = 3): Promise<Game> {
  // The player's level grows with the chapter, 40 for chapter 4 and 70 for chapter 7, since
  // reqFight turns away whoever is below the level's open_lv.
  const game = await play({ level: 10 * chapter, chapter, stage: level, items: WITTY });
  await game.go('PveMainScene');
  await game.run(2);
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(3);
  // The picker opens once the opening speech is closed, which moves the scene from Task to Choice.
  // Five rounds bound the wait.
  for (let i = 0; i < 5 && !game.node('pvebeautypanel'); i++) {
    if (game.node('conversation')) await game.tap('conversation');
    await game.run(1);
  }
  return game;
}

// Chapter 4 is needed here: the contest's guide is offered in that chapter alone, and only while
// its record is absent.
test('the contest explains itself; who is chosen answers, and the result follows', async () => {
  const game = await enterContest();
  const before = getCurrentVit();
  await game.run(0.6);
  // This tap lets the guide's first step pick the first beauty in the list.
  await game.tap('tochArea');
  await game.run(0.6);
  await game.tap('nomaskclicknode');
  await game.run(0.6);
  // The player fills the other places himself.
  await game.tap('pvebeautylistitem', 1);
  const { heads } = topmost('pvebeautypanel')!.getComponent<pvebeautypanel>('pvebeautypanel')!;
  expect(heads.map(({ cell }) => cell.getItemId() > 0)).toEqual([true, true, false]);
  await game.tap('okbtn');
  await game.run(1);
  expect([before - getCurrentVit(), game.node('pvebeautypanel')]).toEqual([getNumberValue('pvemap', 4, 'cost_vit'), null]);
  // With two chosen, steps 3 and 4 are their answers; at step 5 the third place yields 0, and the
  // result opens.
  for (let i = 0; i < 8 && !game.node('pveresult'); i++) {
    if (game.node('conversation')) await game.tap('conversation');
    await game.run(1);
  }
  expect(game.node('pveresult')).not.toBeNull();
  // Whoever has lost is shown the way to the beauties.
  await game.run(2);
  // Compares the centres across the screen only; with 0 digits they may differ by less than half a
  // unit.
  const [finger, way] = ['tochArea', 'beautybtn'].map((name) => stage.scene!.find(name)!.worldBox());
  expect(finger!.x + finger!.width / 2).toBeCloseTo(way!.x + way!.width / 2, 0);
});

// In chapter 7 no guide steps in. Closing the picker must not run on into the answers, which with
// nobody chosen would end in a result.
test('whoever takes the cross is back on the map, and has paid nothing', async () => {
  const game = await enterContest(7, 7);
  await game.run(1);
  const before = getCurrentVit();
  await game.tap('btnclose');
  await game.run(3);
  expect([game.scene(), getCurrentVit(), game.node('pveresult')]).toEqual(['PveMainScene', before, null]);
});

// Chapter 7 again, as the guide of chapter 4 would put a beauty on the stage by itself.
test('nobody is sent on an empty stage, and that costs nothing', async () => {
  const game = await enterContest(7, 7);
  await game.run(1);
  const before = getCurrentVit();
  await game.tap('okbtn');
  expect([game.toast(), getCurrentVit()]).toEqual([expect.stringContaining('美人'), before]);
  expect(game.node('pvebeautypanel')).not.toBeNull();
});

test('the dice have a verdict, too, and show what the level has brought', async () => {
  // Chapter 6, level 3 gives the key 1000 * 6 + 3 = 6003, the level that reqFight sends to the
  // dice scene.
  const game = await play({ level: 60, chapter: 6, stage: 3 });
  game.empower();
  await game.go('PveMainScene');
  await game.run(2);
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(3);
  for (let i = 0; i < 120 && !game.node('pveresult'); i++) {
    // The order sets the priority: an open conversation is dealt with before the dice panel, and
    // that before bignode.
    const name = ['conversation', 'dicepointpanel/closebtn', 'bignode'].find((each) => game.node(each));
    if (name) game.tap(name);
    await game.run(1);
  }
  await game.run(4);
  expect(game.node('awardlist/item')).not.toBeNull();
  game.tap('goonbtn');
  await game.run(4);
  // The move from level 3 to 4 shows that the win was recorded.
  expect([game.scene(), getPveCurrentLevelData()]).toEqual(['PveMainScene', { chapter: 6, level: 4 }]);
});

test('three may go; the place of one who is sent back is taken first', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 3, items: WITTY });
  const panel = (await game.open('pve/pvebeautypanel', { mapid: 4, levelid: 3, plotid: 403 })) as pvebeautypanel;
  // Read anew at each call, because the toggles reorder the list and a kept array would go stale.
  const cells = () => topmost('list')!.getComponentsInChildren<pvebeautylistitem>('pvebeautylistitem');
  const ids = cells().map(({ candidate }) => candidate!.id);
  const chosen = () => cells().flatMap(({ candidate }) => (candidate!.chosen ? [candidate!.id] : []));
  // The fourth pick finds all three places taken and changes nothing.
  for (const place of [1, 2, 3, 4]) panel.newGuideClickItem(place);
  expect(chosen()).toEqual(ids.slice(0, 3));
  // Places count from 0, so this sends back the second beauty, ids[1].
  await game.tap('head_1');
  await game.tap('toggle3');
  const [first, ...others] = cells().map(({ candidate }) => candidate!);
  expect([first.charm >= Math.max(...others.map(({ charm }) => charm)), chosen().sort()]).toEqual([
    true,
    [ids[0], ids[2]].sort(),
  ]);
  // Brings back the first order, so that place 4 means ids[3] again; she must land in the gap in
  // the middle, not behind ids[2].
  await game.tap('toggle1');
  panel.newGuideClickItem(4);
  expect(panel.heads.map(({ cell }) => cell.getItemId())).toEqual([ids[0], ids[3], ids[2]]);
});

test('who chooses sees what he can spend on it, and buys more there', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 3, items: { [ITEMID_SHELL_MONEY]: 500 } });
  getProfileDb()!.ivit = 0;
  await game.open('pve/pvebeautypanel', { mapid: 4, levelid: 3, plotid: 403 });
  const label = () => game.node('vitnode')!.text;
  const colour = () => topmost('okbtn/lblCost')!.color;
  // Both are taken before the purchase: the colour of a cost that can't be met, and the upper
  // limit that the label shows.
  const [lacking, most] = [colour(), getLimitUpVit()];
  expect(label()).toBe(`0/${most}`);
  await game.tap('vitnode/btnAdd');
  await game.run(1);
  await game.tap('buybtn');
  await game.run(1);
  expect([label(), colour() === lacking]).toEqual([`${getCurrentVit()}/${most}`, false]);
});

test('the board with the next level tells of the next great award, and of the levels before it', async () => {
  const game = await play({ level: 16, chapter: 4, stage: 6 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('levelbg');
  const { text } = game.node('pveawardpreviewpanel')!;
  expect(text).toMatch(/通关4-10.*踏云.*关卡4-6.*Lv\d+解锁/);
});
