/*
 * Plays the campaign map against a gateway and checks how confidantes are won, shown and rewarded.
 * Each test starts a game of its own with chosen progress and ownership, completes requests in the
 * gateway's record where it needs them, and then works through taps on named nodes. The runs
 * between taps give replies and animations time before the screen is read.
 */
import { expect, test } from 'vitest';
import { taskRow, tasksOf } from '../../../gateway/player/tasks';
import { play } from '../../../tests/game';
import { getAllTaskCF, getTips } from '../../data/configdata';
import { getUin } from '../../data/datamanager';
import { stage } from '../../engine';
import { topmost } from '../../engine/driver';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_TYPE_CONFIDANTE } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { awardpreview } from '../map/awardpreview';
import type { pvemainscene } from '../map/pvemainscene';
import { isWon, requestsOf } from './confidantes';
import type { pveconfidantepanel } from './pveconfidantepanel';

type Game = Awaited<ReturnType<typeof play>>;
const SEVEN = [30001, 30002, 30003, 30013, 30015, 30016, 30017];
async function onTheMap(won: readonly number[] = []): Promise<Game> {
  // Confidantes are owned as items, so [30001, 30002] becomes { 30001: 1, 30002: 1 }; with no ids
  // nobody has been won.
  const game = await play({ level: 30, chapter: 5, items: Object.fromEntries(won.map((id) => [id, 1])) });
  await game.go('PveMainScene');
  await game.run(2);
  return game;
}
/** All that she has asked for has been done. */
function fulfil(game: Game, beauty: number): void {
  const player = game.gateway.player(1, getUin())!;
  // A task does not say whose it is; only the igrade of its table row does.
  const hers = Object.values(tasksOf(player, TASK_TYPE_CONFIDANTE)!.mtasklist).filter(
    (task) => Number(taskRow(TASK_TYPE_CONFIDANTE, task)!.igrade) === beauty,
  );
  for (const task of hers) task.istatus = TASK_STATUS_COMPLETED;
}

test('whoever does what a confidante asks for wins her, and meets the next', async () => {
  const game = await onTheMap([30001]);
  fulfil(game, 30002);
  expect([game.node('sevenbeauty'), game.node('btnAwardPreview')!.text]).toEqual([null, expect.stringMatching(/^0\/\d$/)]);
  await game.tap('btnAwardPreview');
  expect([game.node('pveconfidantepanel')!.text, game.node('rightArrow')]).toEqual([expect.stringContaining('白翎'), null]);
  await game.tap('getawardbtn');
  const panel = panelOf<pveconfidantepanel>(getCurrentSceneScript(), 'pve/pveconfidantepanel')!;
  // The tap has already taken one award, and getAwardByIndex passes over any request that is no
  // longer completed, so counting from 0 is fine. She must be unwon before each step, hence only
  // the last index may win her.
  for (let i = 0; i < requestsOf(30002).length; i++) {
    expect(isWon(30002)).toBe(false);
    panel.getAwardByIndex(i);
    await game.run(0.5);
  }
  // She has been won and introduces herself; her page now tells about her.
  expect([isWon(30002), game.node('introducelab')!.text, game.node('rightArrow') !== null]).toEqual([
    true,
    expect.stringContaining('驯马人'),
    true,
  ]);
  // From now on the map counts all seven, and tells how far the next one is.
  const { sevenbeauty, lblCount } = stage.scene!.getComponentInChildren(awardpreview)!;
  expect([sevenbeauty.node.active && sevenbeauty.picture!.key, lblCount.text]).toEqual([
    expect.stringContaining('1100000'),
    expect.stringMatching(/^0\/\d$/),
  ]);
  await game.run(6);
  // The first tap may only close her introduction.
  const shown = () => game.node('pveconfidantepanel')!.text;
  for (let i = 0; i < 3 && !shown().includes('听汐'); i++) await game.tap('rightArrow');
  expect(shown()).toContain('听汐');
});

test('the seven stand side by side, and lead to each that may be visited', async () => {
  const game = await onTheMap([30001, 30002]);
  await game.tap('btnAwardPreview');
  await game.tap('confidantebtn');
  await game.run(1);
  const cards = topmost('cards')!.children;
  // Two of seven are won, so the gift is not due and its box has no dot. The confidante's own page
  // is gone because it hides itself before it opens the preview.
  expect([cards.length, game.hasDot('boxbtn'), game.node('pveconfidantepanel')]).toEqual([7, false, null]);
  await game.tap('boxbtn');
  await game.tap('confirmbtn');
  await game.run(0.5);
  // The last card is locked; the toast says from which level on she can be met.
  await game.tap('pveconfidantepreviewitem');
  expect(game.toast()).toContain('第7章第1关');
  await game.tap('btnclose');
  await game.run(1);
  expect(game.node('pveconfidantepanel')!.text).toContain('听汐');
});

test('whoever is locked without a level of her own waits for the one before her', async () => {
  const game = await onTheMap([30001]);
  // Without a request of kind STAGE, meetsAt returns 0 for the last of the seven, so there is no
  // level that the toast could name.
  for (const task of Object.values(getAllTaskCF(TASK_TYPE_CONFIDANTE)!)) if (task.igrade === SEVEN.at(-1)) task.icategory = 0;
  await game.open('pve/pveconfidantepreviewpanel');
  await game.tap('pveconfidantepreviewitem');
  expect(game.toast()).toContain(getTips('unlockbeautyopentip'));
});

test('all seven together have a gift, once', async () => {
  const game = await onTheMap(SEVEN);
  await game.tap('btnAwardPreview');
  expect(game.hasDot('confidantebtn')).toBe(true);
  await game.tap('confidantebtn');
  await game.run(1);
  expect(game.hasDot('boxbtn')).toBe(true);
  await game.tap('boxbtn');
  expect(game.node('dialawardpanel')).not.toBeNull();
  await game.run(1.5);
  // The dot depends on hasTakenGift as well as on the count, so it goes out although all seven are
  // still won.
  expect(game.hasDot('boxbtn')).toBe(false);
});

test('the guide leads to the first of them, whose first requests are done by then', async () => {
  const game = await play({ level: 12, chapter: 2, stage: 4 });
  await game.go('PveMainScene');
  await game.run(2);
  const { guide } = getCurrentSceneScript() as pvemainscene;
  guide.begin(32);
  fulfil(game, 30001);
  let steps = 0;
  // Guide steps appear at their own pace, so the loop polls up to 40 times and counts only the
  // rounds in which a step is on screen.
  for (let wait = 0; wait < 40 && steps < 6; wait++) {
    await game.run(0.5);
    // A milestone shows its awards first.
    if (game.node('dialawardpanel')) await game.tap('closebtn');
    if (!game.node('newguide')) continue;
    steps++;
    // The first five steps are tapped through the guide's touch area, the sixth through another
    // node.
    await game.tap(steps < 6 ? 'tochArea' : 'nomaskclicknode');
  }
  // All five requests were completed beforehand, but the guide takes the awards of the first two
  // only; the other three stay completed and are not yet over.
  expect(requestsOf(30001).map(({ task }) => task.istatus === TASK_STATUS_OVER)).toEqual([true, true, false, false, false]);
});
