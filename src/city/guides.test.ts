/*
 * Plays the city's lessons in a simulated game and checks which one a player in a given state gets
 * to see. A test sets level, chapter, stage and bag with play, adds facts such as lessons learnt
 * or posters torn, and then usually enters MainScene. game.run lets time pass so that scenes and
 * answers can arrive before nodes are looked up by name. Where a lesson's id is compared, it is
 * read from the newguide component on top, with 0 for none. Whatever decides about a lesson has to
 * be in place before the scene is entered.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { newguide } from '../common/newguide';
import { getAllData, getDataBy1Key, getNumberValue } from '../data/configdata';
import { getOwnPet, getProfileDb, mirror, ownGenerals } from '../data/datamanager';
import { GuideSceneType } from '../data/guidekeys';
import { setUserDb } from '../data/userdata';
import { topmost } from '../engine/driver';
import { input } from '../engine/input';
import { ask } from '../net/ask';
import { reqLottery } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_ADVANCED_WANTED,
  ITEMID_DIVINE_JADE,
  ITEMID_USER_EXP,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_OP_LOTTERY,
  TPKReportSchema,
} from '../proto';
import { beginLesson, learn } from '../shell/lessons';
import { backScene, showScene } from '../shell/navigation';
import { shell } from '../shell/shell';
import { returnToGame } from '../workshop/visitor';

/**
 * The same number is the item id in the bag and the ibeautyid in the request that gives her a
 * place.
 */
const FIRST_BEAUTY = 30_005;

/** From the upper right corner to the lower left. */
function tear(): void {
  // The drag starts at (50, 50); the last move and the release share the spot (-50, -50).
  input.touch('touchstart', 0, 50, 50);
  for (const kind of ['touchmove', 'touchend'] as const) input.touch(kind, 0, -50, -50);
}

test('the lesson about leagues ends with their list, and then a hand points back to the campaign', async () => {
  const game = await play({ level: 13, chapter: 2, stage: 8 });
  mirror.guidepve = true;
  await game.go('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: 16 });
  await game.run(2);
  expect(game.node('hud/click')).toBeNull();
  await game.tap('tochArea');
  await game.run(1);
  await game.tap('leaguelistpanel/btnclose');
  await game.run(1);
  expect(game.node('pvebtn/click')).not.toBeNull();
});

// A row holds the level reached and the id of the lesson that must then run. The id is written out
// here while the scene gets guide_id from userLevel, so a change in that table shows up as a
// failure.
test.each([
  [3, 29],
  [10, 24],
  [11, 9],
  [12, 19],
  [14, 1],
  [16, 20],
  [17, 30],
  [18, 12],
  [20, 25],
  [27, 26],
  [28, 53],
])('who reaches level %i follows its guide to the end, though he taps on the ways out, too', async (level, lesson) => {
  // He starts one level short and is awarded the exp of that level's row: for level 3 he starts at
  // 2 and gets the exp of row 2. The award is made in the gateway's ledger, so a heartbeat and
  // half a second follow before the scene is entered.
  const game = await play({ level: level - 1, chapter: level < 7 ? 1 : 3 });
  const [player] = game.gateway.everyone(1);
  game.gateway.ledger.run(() => player!.award(ITEMID_USER_EXP, getNumberValue('userLevel', level - 1, 'exp')));
  ask(cmd.CMD_HEARTBEAT, {});
  // Whoever tears posters has been on the market before.
  learn(12);
  await game.run(0.5);
  await game.go('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: getNumberValue('userLevel', level, 'guide_id') });
  const steps: number[] = [];
  // Counts rounds in a row without anything to tap, at half a second each. The loop gives up after
  // 24 such rounds at the start, or after 23 behind a tap, because the reset to 0 is followed by
  // the loop's own increment.
  for (let waited = 0; waited < 24; waited++) {
    for (let tap = 0; tap < 5; tap++) {
      await game.run(0.1);
      const out = ['btnClose', 'closebtn'].find((name) => game.scene() !== 'MainScene' && game.node(name));
      if (out && !game.node('newguide')) game.tap(out);
    }
    const guide = topmost('newguide')?.getComponent(newguide);
    // Only steps of the expected lesson are noted. If another one runs, the list stays empty and
    // the check at the end fails.
    if (guide?.guideid === lesson && guide.isInside) steps.push(guide.insideStep);
    // The market has a poster of its own.
    if (game.node('redArrow')) tear();
    const isAwarded = game.node('dialawardpanel') !== null;
    const others = isAwarded ? ['closebtn'] : ['skipbtn', 'conversation', 'guidance', 'drawgeneral1', 'cancelbtn'];
    // An open guide takes the tap before anything else. Without one, an award panel has to be
    // closed first, and only then do the other names get their turn, in the order of the list.
    const next = (guide ? ['tochArea'] : others).find((name) => game.node(name));
    if (!next) continue;
    await game.tap(next);
    waited = 0;
  }
  // Steps with nothing to show are passed over.
  expect(steps.at(-1)).toBe(getDataBy1Key('insidenewguide', lesson).length);
});

test('a lesson that never begins keeps nobody for longer than a second', async () => {
  const game = await play({ level: 12, chapter: 2 });
  await game.go('MainScene');
  showScene('MysteryShopScene', { data: { indeguideid: 9999 } });
  await game.run(1);
  // This tap must come to nothing: 0.6 seconds later the shop is still there. The same tap after
  // that check leads out.
  game.tap('btnClose');
  await game.run(0.6);
  expect(game.scene()).toBe('MysteryShopScene');
  await game.tap('btnClose');
  await game.run(1);
  expect(game.scene()).toBe('MainScene');
});

test('whoever is led to the house of divination finds oil for a first look', async () => {
  const game = await play({ level: 23, chapter: 3 });
  await game.go('MainScene');
  await game.run(1);
  await game.tap('tochArea');
  await game.run(2);
  expect(game.node('divinationpanel')).not.toBeNull();
  expect(game.item(ITEMID_DIVINE_JADE)).toBe(1);
});

// The columns are level, posters owned, posters torn, and whether a lesson begins. The second row
// is the one that begins; the others differ from it in a single value, so a failure names the
// condition that broke.
test.each([
  [2, 2, 0, false],
  [3, 2, 0, true],
  [3, 2, 1, false],
  [3, 0, 0, false],
])(
  'at level %i, with %i posters and %i torn, the way leads from the market to the wall: %s',
  async (level, own, torn, begins) => {
    const game = await play({ level, stage: 2, items: { [ITEMID_ADVANCED_WANTED]: own } });
    learn(12);
    getProfileDb()!.mlotterydb[LOTTERY_ADVANCED_WANTED].ilifetimes = torn;
    mirror.nextguideid = 13;
    await game.go('MainScene');
    await game.run(1);
    // Either node counts as a beginning; the result is null only when both are missing.
    expect((game.node('newguide') ?? game.node('conversation')) !== null).toBe(begins);
  },
);

test('a night lifts a newcomer by several levels: he gets the lessons of all of them, one between two fights', async () => {
  const game = await play({ level: 6, stage: 6 });
  const [player] = game.gateway.everyone(1);
  // The exp of rows 6 to 13 together lifts him from level 6 to 14 in a single award.
  const exp = [6, 7, 8, 9, 10, 11, 12, 13].reduce((sum, level) => sum + getNumberValue('userLevel', level, 'exp'), 0);
  game.gateway.ledger.run(() => player!.award(ITEMID_USER_EXP, exp));
  ask(cmd.CMD_HEARTBEAT, {});
  await game.run(0.5);

  const visit = async () => {
    await game.go('MainScene');
    await game.run(1);
    const shown = topmost('newguide')?.getComponent(newguide)?.guideid ?? 0;
    if (shown) await game.tap('tochArea');
    await game.run(1);
    return shown;
  };
  const lessons: number[] = [];
  for (let fights = 0; fights < 3; fights++) {
    // A new report stands for one more fight. The first visit after it shows a lesson and the
    // second shows none, hence the zeros between 15, 16 and 14.
    setUserDb('pkReport', create(TPKReportSchema));
    lessons.push(await visit(), await visit());
  }
  expect(lessons).toEqual([15, 0, 16, 0, 14, 0]);
});

test.each([
  ['to somebody who hasn’t been there', [], 8, 15],
  ['but not to somebody who has', ['MysteryShopScene'], 8, 0],
  ['nor before the last two levels of a chapter', [], 9, 0],
])('the lesson of the shop is given %s', async (_, been, stage, lesson) => {
  const game = await play({ level: 10, chapter: 2, stage });
  // The visits happen before MainScene is entered for the check; an empty list means that he has
  // been nowhere.
  for (const scene of been) await game.go(scene);
  await game.go('MainScene');
  await game.run(1);
  expect(topmost('newguide')?.getComponent(newguide)?.guideid ?? 0).toBe(lesson);
});

test.each([
  ['comes from the road', 'PveMainScene', true, 26],
  ['comes back from a house', 'GhostValleyScene', true, 0],
  ['has nobody to send home', 'PveMainScene', false, 0],
])('the clinic is shown to whoever arrives, can use it, and has never been there: he %s', async (_, from, hasSpare, lesson) => {
  const game = await play({ level: 16, chapter: 3, stage: 5 });
  // Those of the levels before.
  for (const step of [14, 15, 16, 18, 25, 38]) learn(step);
  await game.run(0.5);
  // Without a spare general, the lock flag of his generals is 1; otherwise it is set to 0.
  for (const general of ownGenerals()) general.ilockflag = Number(!hasSpare);
  await game.go(from);
  backScene();
  await game.run(3);
  expect(topmost('newguide')?.getComponent(newguide)?.guideid ?? 0).toBe(lesson);
});

test.each([false, true])('new posters are news only to somebody who has torn none: %s', async (hasTorn) => {
  const game = await play({ level: 17, chapter: 3, items: { [ITEMID_ADVANCED_WANTED]: 1 } });
  if (hasTorn) reqLottery(LOTTERY_OP_LOTTERY, LOTTERY_ADVANCED_WANTED, 1);
  await game.run(0.5);
  await game.go('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: 28 });
  await game.run(1);
  expect(game.node('conversation') === null).toBe(hasTorn);
});

test.each([false, true])('the first beauty is led to a place beside somebody, unless she has one: %s', async (hasPlace) => {
  const game = await play({ level: 5, stage: 6, items: { [FIRST_BEAUTY]: 1 } });
  if (hasPlace) {
    // Object.keys gives strings, but the request takes a number. The first general found will do.
    const [igeneralinsid] = Object.keys(getOwnPet()!).map(Number);
    ask(cmd.CMD_SET_BEAUTY, { igeneralinsid, ibeautyid: FIRST_BEAUTY });
    await game.run(0.5);
  }
  await game.go('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: 5 });
  await game.run(1);
  // No guide at all counts as not being led, and so does a guide with another text.
  expect(game.node('newguide')?.text.includes('找个搭档') ?? false).toBe(!hasPlace);
});

test('nobody finds a companion on the market before he may tear posters', async () => {
  const game = await play({ level: 2, stage: 2 });
  Object.assign(shell.SceneData, { enable: false, data: { plotid: 0, mapid: 1, levelid: 1 } });
  await game.go('MainScene');
  await game.run(1);
  expect(game.node('newguide')).toBeNull();
});

test.each([
  ['on the road isn’t sent there again', 2, 3, 0],
  ['before the secret territories isn’t either', 38, 3, 0],
  ['in a shop is led back', 24, 3, 15],
  ['in a shop is led back also behind the last level', 24, 12, 15],
])('whoever loses the page with his first tap %s', async (_, lesson, chapter, shown) => {
  const game = await play({ level: 15, chapter, stage: chapter === 12 ? 11 : 5 });
  // With the whole table learnt, a lesson seen at the end can't be one that was simply still due.
  for (const known of Object.keys(getAllData('newguide'))) learn(Number(known));
  beginLesson(lesson);
  // For lesson 24 this marks 2401 as learnt, before the game is entered anew.
  learn(100 * lesson + 1);
  await game.run(2);
  await returnToGame();
  await game.run(4);
  expect(topmost('newguide')?.getComponent(newguide)?.guideid ?? 0).toBe(shown);
});
