/*
 * Plays the map's lessons in a simulated game and tells by the names of nodes what the player
 * sees: `tochArea` for the lesson's finger, `newguide` for its words, `commTip` for the next
 * level. A test sets up a player with `play`, enters the map, lets game time run and then taps. A
 * lesson comes about by a direct call of `guide.begin`, by `oweLesson`, by the `indeguideid` with
 * which the map is entered, or from the player's own progress. Whatever decides on it has to be
 * set before the map looks for a lesson, so debts and records mostly come before `game.go`.
 * Configuration and services are shared, so a test that changes them puts them back.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { play } from '../../../tests/game';
import type { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { configCSV, getMaxExp } from '../../data/configdata';
import { getProfileDb, getPveCurrentLevelData, ownGenerals } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { getUserDb, setUserDb } from '../../data/userdata';
import { input, stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { services } from '../../engine/services';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_REWARD_POINTS,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_WIN,
  TASK_STATUS_COMPLETED,
  type TPKReport,
  TPKReportSchema,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { oweLesson } from '../tidings';
import type { pvemainscene } from './pvemainscene';

test.each(['2026-03-02', '2026-03-03', '2026-03-04', '2026-03-05'])(
  'somebody who has just won 3-1 sends his first generals for a bounty (%s)',
  async (date) => {
    const game = await play({ level: 14, chapter: 3, stage: 2, date: `${date}T06:00:00+08:00` });
    await game.go('PveMainScene');
    await game.run(3);
    // Starting from nothing, the 50 points asked for at the end can't be left over from before the
    // lesson.
    expect(game.item(ITEMID_REWARD_POINTS)).toBe(0);
    (getCurrentSceneScript() as pvemainscene).guide.begin(33);
    // The four turns match the four steps of lesson 33: open the bounties, pick the first one,
    // fill its line-up, dispatch. A step added to the lesson or left out of it changes this count.
    for (let step = 0; step < 4; step++) {
      await game.run(1.5);
      expect(game.node('tochArea'), `step ${step + 1}`).not.toBeNull();
      await game.tap('tochArea');
    }
    await game.run(1);
    expect(ownGenerals().some(({ brewardsystem }) => brewardsystem)).toBe(true);
    // The lesson leaves the player enough points to send out others.
    expect(game.item(ITEMID_REWARD_POINTS)).toBeGreaterThanOrEqual(50);
    expect(stage.sceneName).toBe('PveMainScene');
  },
);

test('a lesson may lead into the next level', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  const { tabledata } = configCSV.insidenewguide!;
  // Lesson 31 borrows the first row of lesson 7, whose first step also points at the marker and
  // enters the level. The table outlives the test, so the row is deleted when the test ends, even
  // if it fails.
  tabledata[31] = [tabledata[7][0]];
  onTestFinished(() => void delete tabledata[31]);
  await game.go('PveMainScene');
  await game.run(3);
  (getCurrentSceneScript() as pvemainscene).guide.begin(31);
  await game.run(1.5);
  await game.tap('tochArea');
  await game.run(3);
  // Lesson 31 has a single step and none for `confirmbtn`, so one tap on the marker has to be
  // enough to reach the fight.
  expect(stage.sceneName).toBe('FightScene');
});

test('the finger waits for bounties that come late', async () => {
  const game = await play({ level: 14, chapter: 3, stage: 2 });
  await game.go('PveMainScene');
  await game.run(3);
  (getCurrentSceneScript() as pvemainscene).guide.begin(33);
  await game.run(1);
  const { http } = services;
  const held: (() => void)[] = [];
  // Requests are queued instead of sent, which keeps the panel without its bounties for as long as
  // the test wants. The caller still gets an object with `abort`, as it would from a real request.
  services.http = (request) => {
    held.push(() => http(request));
    return { abort() {} };
  };
  game.tap('tochArea');
  await game.run(3);
  // The panel is open, but the second step points at a `pickupbtn` inside it. Until there is one,
  // no finger may appear.
  expect([game.node('pverewardsyspanel') !== null, game.node('tochArea')]).toEqual([true, null]);
  // The real `http` comes back before the queue is sent, so that requests made from here on go
  // straight out and don't join the queue.
  services.http = http;
  for (const send of held) send();
  await game.run(1);
  await game.tap('tochArea');
  expect(game.node('pverewardsyslinepanel')).not.toBeNull();
});

test('nothing is pointed at for somebody who comes back with his first companion and has a task done', async () => {
  const game = await play({ level: 7, chapter: 1, stage: 7 });
  await game.go('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 48 } });
  // An open task would make both steps of lesson 48 vain, too. With the task completed, the
  // silence below isn't owed to that; being in chapter 1 is enough for `needsNoTask`.
  expect(getUserDb('maintaskinfo')?.istatus).toBe(TASK_STATUS_COMPLETED);
  await game.run(8);
  expect(game.node('tochArea')).toBeNull();
});

test('the first finger points at the way into the city that it speaks of', async () => {
  const game = await play({ level: 1 });
  await game.go('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 2 } });
  // A slow device paints the land for longer than the story takes.
  let painted = () => {};
  // The promise is made at once, so `painted` is its `resolve` before the first second runs. Each
  // call of `prepare` gets this same promise, and a single `painted()` releases them together.
  vi.spyOn(services, 'prepare').mockReturnValue(new Promise((resolve) => (painted = resolve)));
  onTestFinished(() => void vi.restoreAllMocks());
  for (let i = 0; i < 10; i++) {
    await game.run(1);
    if (game.node('conversation')) game.tap('conversation');
  }
  // The story has been tapped away, but the land isn't painted yet: the finger has nothing to
  // point at and must stay away.
  expect([game.node('conversation'), game.node('tochArea')]).toEqual([null, null]);
  painted();
  await game.run(4);
  const [hand, city] = ['tochArea', 'commTip'].map((name) => game.node(name)!);
  // The distance between the two centres is measured, not between the corners, as the hand and the
  // marker may differ in size.
  expect(
    Math.hypot(hand.x + hand.width / 2 - city.x - city.width / 2, hand.y + hand.height / 2 - city.y - city.height / 2),
  ).toBeLessThan(3);
  // `click` is the marker's own finger, made by `createClickGuide`. Beside the lesson's hand it
  // would be a second one.
  expect(game.node('commTip/click')).toBeNull();
  // Nothing else is there yet.
  expect(game.node('onlinegiftitem')).toBeNull();
});

test('whoever taps the land on the way to the river still hears what waits there', async () => {
  const game = await play({ level: 5, chapter: 2, stage: 1 });
  await game.go('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 7 } });
  // Lesson 7 doesn't begin on entry: `welcome` sends the avatar off, and `tellOfTheRiver` begins
  // the lesson on arrival. Touches every half second, for ten seconds at most, try to disturb that
  // walk, and they stop as soon as the words are there.
  for (let i = 0; i < 20 && !game.node('newguide'); i++) {
    for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, -300, 100);
    await game.run(0.5);
  }
  expect(game.node('newguide')).not.toBeNull();
});

test('after a defeat only the lesson points, not the lost level as well', async () => {
  const game = await play({
    level: 1,
    chapter: 1,
    stage: 4,
    items: { [ITEMID_MONEY]: 50_000, [ITEMID_GENERAL_EXP_STUFF]: 5000 },
  });
  await game.go('PveMainScene');
  await game.run(2);
  const { guide, progress } = getCurrentSceneScript() as pvemainscene;
  expect(progress.marker()?.getChild('click')).toBeTruthy();
  // Lesson 39 is vain if nobody can be trained or a general has a `shlvl` above 1. This player has
  // money and books but has trained nobody, so `nextLesson` finds a use for it.
  oweLesson(39);
  // In a scene just entered the finger is still on its way when the lesson begins.
  commonprefabmanager.removeClickGuide(progress.marker());
  resmanager.releaseScenePrefabs();
  commonprefabmanager.createClickGuide(progress.marker());
  expect(guide.judgeCanGuide()).toBe(true);
  await game.run(2);
  expect(game.node('newguide')?.text).toContain('回城练练');
  // `onPanelPopEvent` takes the finger off the marker when the lesson comes up. Here that finger
  // was still being loaded, and it mustn't turn up afterwards either.
  expect(progress.marker()?.getChild('click')).toBeFalsy();
});

test('a lesson comes with the next visit when a new level has led elsewhere first', async () => {
  const game = await play({ level: 14, chapter: 3, stage: 2 });
  // The debt is made before the map is entered, so `lessonsToGive` already names 33 when the map
  // looks for a lesson. Nothing here calls `begin`.
  oweLesson(33);
  await game.go('PveMainScene');
  await game.run(3);
  expect(game.node('newguide')?.text).toContain('街坊有事相求');
});

test('gifts for time in the game lie on the map, too', async () => {
  const game = await play({ level: 14, chapter: 3 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('onlinegiftitem');
  expect(game.node('onlinegiftlistpanel')).not.toBeNull();
});

test.each([
  ['to win battles', 0, () => stage.sceneName, 'FightScene'],
  ['to read letters', 1, () => topmost('pveintelligencepanel')?.name, 'pveintelligencepanel'],
])('what a confidante asks for on this map begins at once: %s', async (_, place, seen, expected) => {
  // Level 2-8 lies behind 2-7, after which letters come. With `hasLetters` true, the request for
  // letters leads to `infobtn` instead of to a toast.
  const game = await play({ level: 40, chapter: 2, stage: 8 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('btnAwardPreview');
  // `place` picks one of several buttons of the same name, counted from 0. `seen` is a function
  // because its answer exists only after these taps.
  await game.tap('gotobtn', place);
  await game.run(1);
  await game.run(5);
  expect(seen()).toBe(expected);
});

test('whoever is asked to read letters before any can come hears when they do, and isn’t sent into a fight', async () => {
  const game = await play({ level: 40, chapter: 2, stage: 5 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('btnAwardPreview');
  await game.tap('gotobtn', 1);
  expect(game.toast()).toContain('第2章第7关');
  // At 2-5 `errandOn` returns the toast before it touches `errand.sought`, so no errand is left
  // that could press a button later. The wait would bring such a press to light.
  await game.run(5);
  expect(game.scene()).toBe('PveMainScene');
});

test('the first battles are seen to be won, and lead to the posters, and those to a choice for the stage', async () => {
  const game = await play({ level: 1 });
  // Looks every half second, up to 80 times, so a node has 40 seconds of game time to appear. If
  // it doesn't, the failure names it. The extra second lets the node settle before it is tapped or
  // measured.
  const until = async (name: string) => {
    for (let i = 0; i < 80 && !game.node(name); i++) await game.run(0.5);
    expect(game.node(name), name).not.toBeNull();
    await game.run(1);
  };
  const rise = async (level: string) => {
    await until('pveleveluppanel');
    expect(game.node('curlvLab')!.text).toBe(level);
    // The first tap may only hurry it.
    for (let i = 0; i < 3 && game.node('pveleveluppanel'); i++) await game.tap('undernode');
  };
  await game.go('PveMainScene');
  expect(game.node('chapteridleitem')).toBeNull();
  await until('commTip');
  await game.tap('commTip');
  game.later(60);
  await until('fightresult');
  await rise('2');
  // The camp stands now: she shows what has come in, and on to the next level.
  await until('newguide');
  // Centres are rounded to whole units, so that a finger and its target compare as equal whatever
  // their sizes and fractions.
  const middle = (name: string) => {
    const { x, y, width, height } = game.node(name)!;
    return [x + width / 2, y + height / 2].map(Math.round);
  };
  expect(middle('tochArea')).toEqual(middle('chapteridleitem/getbtn'));
  const coins = game.item(ITEMID_MONEY);
  await game.tap('tochArea');
  await until('pveidleawardpanel');
  expect(game.item(ITEMID_MONEY)).toBeGreaterThan(coins);
  await game.tap('pveidleawardpanel/btnclose');
  // Collecting has brought a new level, so `resume` holds lesson 4 up when the award panel closes.
  // It goes on once `pveleveluppanel` has closed, skips its second step, which is always vain, and
  // points at the marker.
  await rise('3');
  await until('newguide');
  expect(middle('tochArea')).toEqual(middle('commTip'));
  await game.tap('tochArea');
  await until('fightresult');
  await until('newguide');
  expect([stage.sceneName, game.node('newguide')!.text]).toEqual(['MainScene', expect.stringContaining('画像')]);

  // The guide is reported as seen by a plain request instead of being played through; the half
  // second gives the answer time to arrive before the map is entered.
  ask(cmd.CMD_SYS_GUIDE_RECORD, { isysguideid: 12 });
  await game.run(0.5);
  await game.go('PveMainScene');
  await until('newguide');
  expect(stage.sceneName).toBe('PveMainScene');
  // Lesson 54 points at nothing, as its step has no `at`. There is no `tochArea` to tap, and the
  // words are answered with a tap on `nomaskclicknode`.
  await game.tap('nomaskclicknode');
  await until('pvelinepanel');
  // Whoever is new comes to stand in front.
  const { slots } = panelOf<pvelinepanel>(getCurrentSceneScript(), 'pve/pvelinepanel')!;
  // `makeRoomInFront` leaves the first slot empty while the second is taken, so the next general
  // chosen can go to the front.
  expect(slots.slice(0, 2).map((slot) => slot.getPetInsId() > 0)).toEqual([false, true]);

  // One lesson for a visit: more posters hang there after the next fight.
  setUserDb('pkReport', { shpkret: PK_RET_WIN } as TPKReport);
  await game.go('PveMainScene');
  await until('conversation');
  expect(stage.sceneName).toBe('MainScene');
}, 30_000);

// Each row is the very level from which a choice is due: lessons 55, 56 and 57. The order of
// `choices` matters for the last: at 2-7 the entry for 2-3 would fit as well, since 7 >= 3, but 57
// stands before 56 and is found first.
test.each([
  [1, 5, '又空出一个位子'],
  [2, 3, '第四位'],
  [2, 7, '最后一位'],
])('the place that has opened on the stage at %i-%i is offered', async (chapter, stage, words) => {
  const game = await play({ level: 12, chapter, stage });
  const [first, ...others] = ownGenerals();
  expect(others.length).toBeGreaterThan(1);
  // With one general on stage there are places left, and the check above makes sure that others
  // are free to fill them. `hasFreePlace` must hold, or `choice` is 0.
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist: { 1: first.igeneralinsid }, iauraid: 0 });
  await game.run(0.5);
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('newguide')!.text).toContain(words);
  await game.tap('nomaskclicknode');
  await game.run(1);
  expect(game.node('pvelinepanel')).not.toBeNull();
});

test('whoever is too young for the next level is told from which one on it is open', async () => {
  const game = await play({ level: 11, chapter: 3 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('commTip');
  expect(game.toast()).toBe('12级开启');
  await game.run(3);
  expect(game.scene()).toBe('PveMainScene');
});

test('a new level is celebrated after the player has seen what the runner brought', async () => {
  const game = await play({ level: 11, chapter: 3 });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('quickkillbtn');
  await game.tap('btnQuickKill');
  await game.run(3);
  // The runner's awards have already raised the level, but its celebration must not cover them.
  expect([game.node('pveidleawardpanel') !== null, game.node('pveleveluppanel')]).toEqual([true, null]);
  await game.tap('pveidleawardpanel/btnclose');
  await game.run(2);
  expect([game.node('pveidleawardpanel'), game.node('pveleveluppanel') !== null]).toEqual([null, true]);
  // What the level has opened in the city waits until he goes there himself.
  for (let i = 0; i < 3 && game.node('pveleveluppanel'); i++) await game.tap('undernode');
  await game.run(3);
  expect([game.node('pveleveluppanel'), game.scene()]).toEqual([null, 'PveMainScene']);
});

test('the lesson about the secret territories waits until the runner’s panel is closed', async () => {
  const game = await play({ level: 14, chapter: 3, stage: 5 });
  await game.go('PveMainScene');
  await game.run(2);
  // One point short of the maximum of level 14, so the runner's next gain brings a new level. The
  // client's profile and the gateway's are set together, or the two would disagree about it.
  getProfileDb()!.iexp = game.gateway.everyone(1)[0].profile.iexp = getMaxExp(14) - 1;
  await game.tap('quickkillbtn');
  await game.tap('btnQuickKill');
  await game.run(3);
  await game.tap('pveidleawardpanel/btnclose');
  await game.run(2);
  for (let i = 0; i < 3 && game.node('pveleveluppanel'); i++) await game.tap('undernode');
  await game.run(2);
  // The awards and the celebration are closed, and the runner's own panel is the last thing open.
  // That alone has to hold the lesson back.
  expect([game.node('pvequickkillpanel') !== null, game.node('newguide')]).toEqual([true, null]);
  await game.tap('btnclose');
  await game.run(3.5);
  expect(game.node('communlockpanel')?.text).toContain('雕影秘境');
  await game.tap('communlockpanel');
  await game.run(2);
  expect(game.node('newguide')?.text).toContain('秘境');
});

test.each([
  { level: 1, stage: 5, next: 6, told: true },
  { level: 1, stage: 8, next: 8, told: true },
  { level: 25, stage: 8, next: 9, told: false },
])(
  'whoever has trained nobody hears of it after the first boss or a defeat: level $level at 1-$stage',
  async ({ level, stage: at, next, told }) => {
    const books = { [ITEMID_MONEY]: 50_000, [ITEMID_GENERAL_EXP_STUFF]: 5000 };
    const game = await play({ level, chapter: 1, stage: at, items: books });
    // A `next` beyond the stage means that the fight is to be won, which a weak player needs help
    // for. At 1-8 with `next` 8 he gets none and loses.
    if (next > at) game.empower();
    // He has found his first companions behind the posters.
    for (const isysguideid of [12, 13]) ask(cmd.CMD_SYS_GUIDE_RECORD, { isysguideid });
    await game.run(0.5);
    await game.go('PveMainScene');
    await game.run(2);
    game.tap(game.node('bossTip') ? 'bossTip' : 'commTip');
    await game.run(1);
    // Boss levels show their panel first and wait for `confirmbtn`; the others begin at once, as
    // `beginsAtOnce` has it.
    if (game.node('confirmbtn')) game.tap('confirmbtn');
    await game.run(4);
    expect(game.scene()).toBe('FightScene');
    let heard = '';
    // For a minute everything that can be tapped away is tapped away. The words are gathered every
    // second, because a lesson that was heard may be long gone at the end.
    for (let i = 0; i < 60; i++) {
      await game.run(1);
      heard += game.node('newguide')?.text ?? '';
      for (const name of ['skipbtn', 'conversation', 'clickarea', 'undernode', 'btnclose']) if (game.node(name)) game.tap(name);
    }
    // The level reached proves that the fight ended as the row intends, so that the words are
    // judged after the right outcome.
    expect([getPveCurrentLevelData().level, heard.includes('吃力')]).toEqual([next, told]);
  },
  60_000,
);

test.each([
  ['has filled one by himself', true],
  ['has been led to each of them', false],
])('the next free place is offered unless the player %s', async (_, alone) => {
  const game = await play({ level: 12, chapter: 2, stage: 3 });
  const [first, second] = ownGenerals();
  const lineUp = (mindexidlist: Record<number, number>) =>
    ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist, iauraid: 0 });
  lineUp({ 1: first.igeneralinsid });
  await game.run(0.5);
  // Both ways end with the same two generals on stage and a place still free. The difference is
  // that using the panel counts as having learned `Lesson.fillPlace`, which makes `choice` 0,
  // while a bare request leaves lesson 56 due.
  if (alone) {
    // Lessons have been given before the last fight.
    setUserDb('pkReport', create(TPKReportSchema));
    await game.open('pve/pvelinepanel', LINEUP_GENERAL_TEAM_PVE);
    await game.run(1);
    await game.tap('pvelinepanel/generals/pethead', 1);
    await game.tap('okbtn');
    await game.run(1);
  } else lineUp({ 1: first.igeneralinsid, 2: second.igeneralinsid });
  await game.run(0.5);
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('newguide')?.text.includes('第四位') ?? false).toBe(!alone);
});

test.each([0, 1])('the runner is shown while he goes for nothing: %i times', async (ifreetime) => {
  const game = await play({ level: 12, chapter: 2, stage: 6 });
  oweLesson(27);
  // The first step of lesson 27 is vain without free runs, and `nextLesson` then forgets the
  // lesson although it is owed. The number has to be set before the map is entered, where this is
  // decided.
  getProfileDb()!.stquickkilldb!.ifreetime = ifreetime;
  await game.go('PveMainScene');
  await game.run(3);
  expect(game.node('newguide')?.text.includes('冉捷') ?? false).toBe(ifreetime > 0);
});

test('the lesson about the towers is over when one of them has been entered', async () => {
  // On Sundays all of them are open, and he has people for each.
  const game = await play({ level: 40, chapter: 5, items: { 20001: 1 }, date: '2026-03-08T12:00:00+08:00' });
  oweLesson(50);
  await game.go('PveMainScene');
  await game.run(3);
  expect(game.node('newguide')?.text).toContain('塔');
  await game.tap('tochArea');
  await game.run(3);
  expect(game.scene()).toBe('GhostValleyScene');
  // An empty report counts as another fight, so lessons may be given again. The silence after it
  // shows that `endLesson` has closed lesson 50, although two of its three steps were never taken.
  setUserDb('pkReport', create(TPKReportSchema));
  await game.go('PveMainScene');
  await game.run(3);
  expect(game.node('newguide')).toBeNull();
});
