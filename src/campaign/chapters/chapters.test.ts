/*
 * Plays the second edition of the campaign map in a running game: the list of chapters, the book
 * of levels that each opens, the people on the road and the way into a fight. Each test enters the
 * scene through one helper, then taps buttons and lets game time pass before it looks at nodes,
 * toasts or the scene's name. Waiting is part of the steps, since panels and scenes need time to
 * come and go.
 */
import { afterEach, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { configDb } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { evnconf } from '../../data/evnconf';
import { GuideSceneType } from '../../data/guidekeys';
import { Button, stage } from '../../engine';
import { COMMCONF_PVE_QUICK_SKIP_RAND, TRAVEL_GRID_RAND_AWARD } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { SceneRequest } from '../../shell/shell';
import { reqFight } from '../level/fightlaunch';
import type { pvemainscene } from '../map/pvemainscene';
import type { pvemaintarqitem } from './pvemaintarqitem';
import type { pvemaintarqlevelitem } from './pvemaintarqlevelitem';

const { env } = evnconf;
// The environment is shared by the whole module and enter changes it, so it is put back even after
// a test that failed.
afterEach(() => {
  evnconf.env = env;
});

/** The channel that has the second edition. */
async function enter(settings: Parameters<typeof play>[0], request?: SceneRequest) {
  const game = await play({ level: 40, ...settings });
  evnconf.env = 'android_nalo';
  await game.go('PveMainScene', request);
  await game.run(2);
  // The request names PveMainScene, yet the other scene must come up; this shows that the channel
  // has taken effect before a test goes on.
  expect(game.scene()).toBe('PveMainTarqScene');
  return game;
}
type Game = Awaited<ReturnType<typeof enter>>;
/**
 * The row is found by its chapter number, not by its place in the list. It also works for a locked
 * chapter, where a toast appears instead of the book.
 */
async function openBook(game: Game, chapter: number): Promise<void> {
  const rows = stage.scene!.getComponentsInChildren<pvemaintarqitem>('pvemaintarqitem');
  const row = rows.find(({ data }) => data?.chapter === chapter)!;
  row.node.find('picture')!.getComponent(Button)!.click();
  await game.run(0.5);
}
async function enterLevel(game: Game, level: number): Promise<void> {
  const rows = stage.scene!.getComponentsInChildren<pvemaintarqlevelitem>('pvemaintarqlevelitem');
  rows
    .find(({ key }) => key % 1000 === level)!
    .getComponent(Button)!
    .click();
  await game.run(0.5);
}

test('after the first story a lesson leads to the first fight', async () => {
  // The request stands for somebody who arrives straight from the first story, which is what
  // starts the lesson.
  const arrival = { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 2 } };
  const game = await enter({ level: 1, chapter: 1, stage: 1 }, arrival);
  await game.tap('skipbtn');
  await game.run(2);
  await game.tap('tochArea');
  await game.run(3);
  expect(game.scene()).toBe('FightScene');
});

test('a chapter opens its book, and its next level the fight', async () => {
  const game = await enter({ chapter: 3, stage: 5 });
  expect(game.node('list')!.text).toContain('正在挑战: 3-5');
  await openBook(game, 4);
  // Chapter 4 lies beyond the player's 3-5, so there is a toast and no book.
  expect([game.toast(), game.node('pvemaintarqpanel')]).toEqual([expect.stringContaining('未解锁'), null]);

  await openBook(game, 2);
  expect([game.node('pvemaintarqpanel')!.text, game.node('bossTip')]).toEqual([expect.stringContaining('沉星江'), null]);
  await enterLevel(game, 1);
  // A level that is already passed can't be fought again from the book; it just says so.
  expect(game.toast()).toContain('已通关');
  await game.tap('btnclose');

  await openBook(game, 3);
  // Whoever comes by the book needn't rest.
  (getCurrentSceneScript() as pvemainscene).controls.canChallenge = false;
  await enterLevel(game, 5);
  expect(game.node('pvelevelinfopanel')!.text).toMatch(/关卡3-5.*首胜礼/);
  await game.tap('confirmbtn');
  await game.run(2);
  // The fight may be shown or skipped by chance. The check fails only if the player is still in
  // the book's scene and no result is there.
  expect([game.scene(), game.node('pveresult') !== null]).not.toEqual(['PveMainTarqScene', false]);
});

test('after a boss who falls at once neither his sheet nor the book stays open, and the list tells what comes next', async () => {
  const game = await enter({ chapter: 3, stage: 5 });
  game.empower();
  // Makes the skip certain for level 5 of chapter 3, so that the result appears without the fight
  // scene. The map is copied with one entry changed, not altered in place.
  configDb.mzonecommcfMap = { ...configDb.mzonecommcfMap, [COMMCONF_PVE_QUICK_SKIP_RAND]: '3005:10000' };
  await openBook(game, 3);
  await enterLevel(game, 5);
  await game.tap('confirmbtn');
  await game.run(2);
  expect([game.node('pveresult') !== null, game.node('pvelevelinfopanel'), game.node('pvemaintarqpanel')]).toEqual([
    true,
    null,
    null,
  ]);
  await game.run(4);
  await game.tap('clickarea');
  await game.run(2);
  // The victory has moved the list on from 3-5 to 3-6.
  expect([game.node('pveresult'), game.node('list')?.text]).toEqual([null, expect.stringContaining('正在挑战: 3-6')]);
});

test('while a leaf turns nothing can be touched, and a book that is opened again stays open', async () => {
  const game = await enter({ chapter: 3, stage: 5 });
  // The method is taken off its object here, so each call has to hand it the scene script as this.
  const { isBlocking } = getCurrentSceneScript()!;
  const isBlocked = () => isBlocking.call(getCurrentSceneScript());
  await openBook(game, 3);
  expect([isBlocked(), game.node('backnode'), game.node('left')?.text]).toEqual([false, null, expect.stringContaining('3-5')]);
  game.tap('btnclose');
  await game.run(0.1);
  // A tenth of a second after the tap the leaf is still turning: touches are blocked and the panel
  // is still there.
  expect([isBlocked(), game.node('pvemaintarqpanel') !== null]).toEqual([true, true]);
  // Opens the book while it is closing. The end of the first turn must not take away the book that
  // has just been opened.
  await openBook(game, 3);
  await game.run(0.5);
  expect([isBlocked(), game.node('left') !== null]).toEqual([false, true]);
  await game.tap('btnclose');
  await game.run(0.5);
  expect([isBlocked(), game.node('pvemaintarqpanel')]).toEqual([false, null]);
});

test('others are about, who can be challenged, and a bandit with whom time passes', async () => {
  const game = await enter({ level: 60, chapter: 5, stage: 3 });
  await game.run(2);
  const { rivals, land } = getCurrentSceneScript() as pvemainscene;
  // Starts the scene with the bandit directly instead of waiting for it to come about.
  rivals.createNormalPKAction_2();
  await game.run(1);
  expect([rivals.playerPkSmokePlaying, game.node('pvemonster') !== null]).toEqual([true, true]);
  const people = land.node.children.filter(({ name }) => ['playerother', 'pvemonster'].includes(name));
  // Compares each pair once, by setting everybody against those after them in the list: six people
  // make 15 distances. All are children of the same node, so their coordinates can be compared.
  const apart = people.flatMap((a, i) => people.slice(i + 1).map((b) => Math.hypot(a.x - b.x, a.y - b.y)));
  expect([people.length, Math.min(...apart) > 60], 'nobody stands before somebody else').toEqual([6, true]);
  await game.run(6);
  // Seven seconds after the start the bandit is gone and the flag is down again.
  expect([rivals.playerPkSmokePlaying, game.node('pvemonster')]).toEqual([false, null]);
  await game.tap('playerother');
  await game.run(1);
  await game.tap('confirmbtn');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
});

test('whatever is met on the way is met on the spot, and no sign hangs over nobody', async () => {
  const game = await enter({ chapter: 3, stage: 2, events: [TRAVEL_GRID_RAND_AWARD] });
  await game.tap('btnRemainEvent');
  // Looks every tenth of a second for five seconds, so that a sign that shows only briefly is
  // noticed too.
  for (let i = 0; i < 50; i++) {
    await game.run(0.1);
    expect(game.node('tanhao')).toBeNull();
  }
  expect(game.node('pvetraveleventpanel')).not.toBeNull();
});

test.each([
  [2, false],
  [3, true],
])('the way to the generals stands there from the third level of the second chapter on: %i', async (stage, isThere) => {
  const game = await enter({ chapter: 2, stage });
  expect(game.node('btnPet') !== null).toBe(isThere);
});

test('a beauty who is won there presents herself after the fight', async () => {
  const game = await enter({ chapter: 2, stage: 10 });
  game.empower();
  // Asks for the fight directly, without the book and the level's sheet.
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(2);
  // The beauty's id is already noted when the fight scene is up, before the fight has been watched
  // to its end.
  expect([game.scene(), mirror.beautyGotId]).toEqual(['FightScene', 30_004]);
});

test('at the end of the journey there is no next level', async () => {
  const game = await enter({ chapter: 12, stage: 11 });
  (getCurrentSceneScript() as pvemainscene).controls.showLevelInfoPanel();
  await game.run(0.5);
  // A toast appears and the scene stays, since there is no level that the panel could show.
  expect([game.scene(), game.toast().length > 0]).toEqual(['PveMainTarqScene', true]);
});
