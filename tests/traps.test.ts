/*
 * Plays the game as a player would, lets something go wrong, and checks by scenes, nodes and
 * toasts that he can go on. A test starts a game with `play`, walks to the place with helpers such
 * as `onTheMap`, causes the trouble, and then taps or waits until the goal shows. What `game.lose`
 * takes away comes back through the function kept in `found`, which runs after each test, even a
 * failed one. `offline` and `deaf` instead take the steps that are played under the trouble.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { reqFight } from '../src/campaign/level/fightlaunch';
import type { pvemainscene } from '../src/campaign/map/pvemainscene';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../src/data/activitykinds';
import { getTips } from '../src/data/configdata';
import { getProfileDb, setGuideValue } from '../src/data/datamanager';
import { WAKE_GUIDE_KEY } from '../src/data/guidekeys';
import { postEvent } from '../src/data/notification';
import { userEvent } from '../src/data/userevent';
import { reporter, services } from '../src/engine';
import type { mainactivitypanel } from '../src/offers/activities/hub/mainactivitypanel';
import { carnivaltaskdaycontentitem } from '../src/offers/welfare/carnivaltaskdaycontentitem';
import * as proto from '../src/proto';
import { getCurrentSceneScript } from '../src/shell/navigation';
import { play } from './game';

type Game = Awaited<ReturnType<typeof play>>;
type Settings = Parameters<typeof play>[0];

/**
 * Does nothing until a test loses a file. Nothing sets it back, so the last one runs again after
 * later tests, and calling it twice must do no harm.
 */
let found = () => {};
beforeEach(() => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  // Stories that have been told are left out.
  services.storage.remove('localuserdata');
});
afterEach(() => found());

/** Taps whatever leads on, until the player sees what he wants or stands in that scene. */
async function reach(game: Game, goal: string, seconds = 60): Promise<boolean> {
  // The order counts, as the first enabled name is tapped: with `cancelbtn` and `bignode` both on
  // the screen, `cancelbtn` wins.
  const ways = ['cancelbtn', 'conversation', 'skipbtn', 'clickarea', 'chuanghu', 'bignode', 'btnRemainEvent'];
  for (let i = 0; i < seconds; i++) {
    await game.run(1);
    // Asked before anything is tapped, because `conversation` is a goal as well as a way and would
    // otherwise be tapped when it is reached.
    if (game.scene() === goal || game.node(goal)?.enabled) return true;
    const way = ways.find((name) => game.node(name)?.enabled);

    if (way) game.tap(way);
  }
  // Running out of time is an answer and not an error, so callers have to expect `true`.
  return false;
}
const onTheMap = async (game: Game) => {
  await game.go('PveMainScene');
  await game.run(2);
};
/**
 * The fight is asked for with the script of the current scene, taken as that of the map, so the
 * map has to be entered first.
 */
const inTheFight = async (game: Game) => {
  await onTheMap(game);
  game.empower();
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(3);
};
/**
 * Both values are set before the scene opens, and the profile must already be there, so this can
 * only follow `play`.
 */
const asleep = async (game: Game, chosen = 0) => {
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_NPC_ID, chosen || '');
  getProfileDb()!.iheadpic = 0;
  await game.go('CreateRoleScene');
};

/** A file that is loaded only when it is needed, how the player gets there, and where he must arrive without it. */
test.each<[path: string, Settings, enter: (game: Game) => Promise<void>, goal: string]>([
  ['guaji_1/qiyu_04', { level: 60, chapter: 9, stage: 2, events: [proto.TRAVEL_GRID_RAND_AWARD] }, onTheMap, 'btnConfirm'],
  ['effect/scene/fightresult', { level: 12, chapter: 2, stage: 2 }, inTheFight, 'PveMainScene'],
  ['effect/chuanghu', { level: 6, chapter: 1, stage: 4 }, inTheFight, 'PveMainScene'],
  ['effect/beauty_picture', { level: 6, chapter: 1, stage: 4 }, inTheFight, 'PveMainScene'],
  ['pve/dicepointpanel', { level: 60, chapter: 6, stage: 3 }, inTheFight, 'PveMainScene'],
  ['effect/xinglai', {}, (game) => asleep(game, 30_012), 'conversation'],
  ['worldboss/worldbosspanel', { level: 60, chapter: 9 }, (game) => game.go('WorldBossScene'), 'MainScene'],
])('%s never comes, and the player gets on', async (path, settings, enter, goal) => {
  const game = await play(settings);
  await game.go('MainScene');
  // Lost only once the main scene stands, so that the start of the game is not what fails, but the
  // way that `enter` takes.
  found = game.lose(path);
  await enter(game);
  expect(await reach(game, goal)).toBe(true);
  // Arriving alone would also pass if nobody had asked for the file; the report shows that it was
  // asked for and missed.
  expect(reporter.error).toHaveBeenCalledWith(expect.anything(), new Error(`${path} is lost`));
});

test('the choice of a beauty comes late, and the player wakes', async () => {
  const game = await play();
  found = game.lose('login/selectbeautypanel');
  await asleep(game);
  await game.run(15);
  // Without this the test would prove nothing: the panel must still be missing after the wait, so
  // that its coming is due to `found()`.
  expect(game.node('selectbeautypanel')).toBeNull();
  found();
  expect(await reach(game, 'selectbeautypanel', 5)).toBe(true);
});

test('the dice lead back to the map when their last question is never answered', async () => {
  const game = await play({ level: 60, chapter: 6, stage: 3 });
  await inTheFight(game);
  await game.offline(async () => {
    // Ends as soon as the fight is left, or after 60 rounds; the scene expected below tells the
    // two apart.
    for (let i = 0; i < 60 && game.scene() === 'FightPlotScene'; i++) {
      const way = ['conversation', 'dicepointpanel/closebtn', 'bignode'].find((name) => game.node(name)?.enabled);
      if (way) game.tap(way);
      await game.run(1);
    }
  });
  expect(game.scene()).toBe('PveMainScene');
});

test('a won trial keeps its result until the next one is granted', async () => {
  const game = await play({ level: 60, chapter: 9, vip: 5 });
  game.empower();
  await onTheMap(game);
  await game.open('pve/sitecitypanel');
  await game.tap('toggleSkip');
  await game.tap('challengebtn');
  expect(await reach(game, 'fightagainbtn')).toBe(true);
  await game.run(3);
  // Only this tap is made without a network. The button must keep its text, so that the same tap
  // can be repeated with the network back.
  await game.offline(async () => game.tap('fightagainbtn'));
  expect([game.node('fightagainbtn')?.text, game.toast()]).toEqual(['下一关', getTips('networkerror')]);
  await game.tap('fightagainbtn');
  expect(await reach(game, 'PveMainScene')).toBe(true);
});

test('the end of a session lies above whatever opens later', async () => {
  const game = await play({ level: 30 });
  await game.go('MainScene');
  // Posted before the other two windows open, so that its button can only be tapped if they don't
  // cover it.
  postEvent(userEvent.sessionerror, { msg: '请重新登录' });
  await game.run(1);
  await game.open('common/newguide', 1);
  await game.open('mainscene/settingspanel');
  await game.run(1);
  await game.tap('yesnocommonpanel/okbtn');
  await game.run(2);
  expect([game.scene(), game.node('yesnocommonpanel')]).toEqual(['LoginScene', null]);
});

test('after a gap in the network the city has its task and its chat', async () => {
  const game = await play({ level: 30 });
  await game.go('MainScene');
  await game.run(3);
  const seen = () => ['maintask', 'chatsysitem'].map((name) => game.node(name)?.text);
  const before = seen();
  // Two missing texts would equal two missing texts later, so both must be there before they are
  // compared.
  expect(before.every(Boolean)).toBe(true);
  await game.go('BagScene');
  await game.offline(async () => {
    await game.go('MainScene');
    await game.run(3);
    // Compared while still offline; after the callback, an answer from the server could have
    // filled the gap.
    expect(seen()).toEqual(before);
  });
});

test('a claim whose answer got lost is settled by the next tap', async () => {
  const game = await play({ level: 30 });
  const hub = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  await game.run(1);
  hub.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_CONTINUE_LOGIN);
  await game.run(1);
  await game.deaf(() => game.tap('btnGet', 0));
  expect([game.node('btnGet')?.text, game.toast()]).toEqual(['领取', getTips('networkerror')]);
  await game.tap('btnGet', 0);
  expect(game.node('btnGet')).toBeNull();
});

test('two parts of a screen ask the same as the morning comes, and both hear the answer', async () => {
  const game = await play({ level: 30, date: '2026-03-05T03:50:00+08:00' });
  await game.go('MainScene');
  const carnival = await game.open('carnivaltask/carnivaltaskpanel');
  await game.run(2);
  // Looks the items up anew at each call, so the second count sees what the answer has changed.
  const locked = () => carnival.node.getComponentsInChildren(carnivaltaskdaycontentitem).filter((day) => day.daytaplock.active);
  const before = locked().length;
  game.later(1200);
  await game.run(4);
  expect(before - locked().length).toBe(1);
});
