/*
 * Plays the book of letters through the running game: reading, taking an award, a secret letter
 * that writes itself, and the guide's walk through the book, with a last check of the config
 * tables. The played tests start on the map with letters already held, tap nodes by name and let
 * game time pass between taps, so their waits follow the panels' animations. Results are read from
 * the nodes as well as from the player's profile.
 */
import { expect, test } from 'vitest';
import { rows, rowsWith } from '../../../gateway/store/tables';
import { play } from '../../../tests/game';
import { getProfileDb } from '../../data/datamanager';
import type { Button } from '../../engine';
import { topmost } from '../../engine/driver';
import {
  create,
  GenDbSchema,
  ITEMID_GENERAL_EXP_STUFF,
  RED_DOT_NO_LOOK,
  TASK_STATUS_OVER,
  TASK_TYPE_GEN,
  TRAVEL_GRID_INPORTANT_GEN,
  TRAVEL_GRID_NORMAL_GEN,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { pvemainscene } from '../map/pvemainscene';
import { FIRST_SOURCE, firstToShow, letterTasks, unreadLetters } from './letters';
import type { pveintelligencepanel } from './pveintelligencepanel';

/** On the map, with as many letters as a day brings. */
async function onTheWay() {
  // Chapter 5 is past the point (chapter 2, level 9) from which infobtn may show a dot at all.
  const game = await play({ level: 30, chapter: 5, events: [TRAVEL_GRID_INPORTANT_GEN, TRAVEL_GRID_NORMAL_GEN] });
  await game.go('PveMainScene');
  await game.run(2);
  return game;
}

test('letters are read one after the other, and pay', async () => {
  const game = await onTheWay();
  expect([unreadLetters().length > 3, game.hasDot('infobtn')]).toEqual([true, true]);
  await game.tap('infobtn');
  await game.tap('outSecret');
  await game.run(1);
  // The book opens on the house that wrote the first secret letter.
  expect(game.node('letterlist')!.text).toContain('退款');
  expect(['upOrdinarybtn', 'upSecretbtn', 'leaguebtn'].map(game.hasDot)).toEqual([true, true, true]);
  // From a source that the book doesn't know; the last one has written nothing.
  getProfileDb()!.stgentypedb!.mgendb[10_038] = create(GenDbSchema, { mgenevent: { 1: { istatus: RED_DOT_NO_LOOK } } });
  // Group 10038 is a secret one, as (10038 - 10001) % 2 is 1, and belongs to source (10038 - 10001
  // - 1) / 2 = 18, one past the last known, 17.
  await game.tap('upSecretbtn');
  const { BigReds } = topmost('pveintelligencepanel')!.getComponent<pveintelligencepanel>('pveintelligencepanel')!;
  expect(BigReds.at(-1)!.active).toBe(false);
  // newsOn would still count this group, though unreadLetters doesn't, and upSecretbtn would keep
  // its dot to the end.
  delete getProfileDb()!.stgentypedb!.mgendb[10_038];
  const unread = unreadLetters().length;
  const title = game.node('titlelab')!.text.trim();
  // Looked up before the tap, because opening the letter takes it off the unread list.
  const [letter] = unreadLetters().filter(({ row }) => row.title === title);
  await game.tap('titlelab');
  expect(game.node('pveintelligencegetpanel')!.text).toContain(letter!.row.grid_desc);
  // One letter was read by the tap above, so the count begins at unread - 1 and each nextBtn takes
  // one more away; at 0 no button is left.
  for (let left = unread - 1; left > 0; left--) {
    expect([unreadLetters().length, game.node('nextBtn') !== null]).toEqual([left, true]);
    await game.tap('nextBtn');
  }
  expect([unreadLetters().length, game.node('nextBtn')]).toEqual([0, null]);
  await game.tap('closetip');
  await game.run(0.5);
  expect([game.node('pveintelligencegetpanel'), game.hasDot('upSecretbtn'), game.hasDot('upAwardbtn')]).toEqual([
    null,
    false,
    true,
  ]);

  await game.tap('upAwardbtn');
  const books = game.item(ITEMID_GENERAL_EXP_STUFF);
  const buttons = topmost('awardlist')!
    .getComponentsInChildren<Button>('Button')
    .filter(({ interactable }) => interactable);
  expect(buttons.length).toBe(1);
  buttons[0].click();
  await game.run(0.5);
  expect([game.item(ITEMID_GENERAL_EXP_STUFF) - books, game.toast()]).toEqual([200, expect.stringContaining('操练簿')]);
  expect(letterTasks().filter(({ task }) => task.istatus === TASK_STATUS_OVER).length).toBe(1);
});

test('the first secret letter stays until it has written itself', async () => {
  const game = await onTheWay();
  const { encounters } = getCurrentSceneScript() as pvemainscene;
  const first = unreadLetters().find(({ isSecret }) => isSecret)!;
  // With the other groups emptied, the count of secret letters can come down to 1, the case in
  // which the panel refuses to be tapped away.
  for (const [group, letters] of Object.entries(getProfileDb()!.stgentypedb!.mgendb))
    if (Number(group) !== first.group) letters.mgenevent = {};
  encounters.showIntelligenceGetPanel(true, true, first.row);
  // The notice blinks 3 times for 1 s and rests 0.1 s, so at 3.2 s the scroll is 0.1 s into its
  // 0.25 s of opening.
  await game.run(3.2);
  // The scroll still opens; its heading waits for the room.
  expect([game.node('importantbg') !== null, game.node('sectitlelab')]).toEqual([true, null]);
  // 6 s in all leave 2.9 s since the scroll came; 1.5 s of waiting and then 0.08 s a character
  // make about 17 characters, too few for the whole letter.
  await game.run(2.8);
  expect(game.node('sectitlelab')?.text).toBe('首领密信');
  await game.tap('foot');
  const written = game.node('importantlab')!.text.trim();
  expect([written.length > 0, written.length < first.row.grid_desc.length]).toEqual([true, true]);
  await game.run(10);
  expect(game.node('ink')).not.toBeNull();
  await game.tap('closetip');
  await game.run(0.5);
  expect(game.node('pveintelligencegetpanel')).toBeNull();
});

test.each([
  ['and opens a letter', false, 7, false],
  ['past a letter that has just written itself', true, 5, false],
  ['and on to the awards when letter and book are closed before that', false, 6, true],
])('the guide leads through the book by itself, %s', async (_, hasCome, steps, isInHaste) => {
  const game = await onTheWay();
  const { encounters, guide } = getCurrentSceneScript() as pvemainscene;
  // Once this letter has been shown, firstToShow no longer offers it, and the guide needs 5 steps
  // in place of 7.
  if (hasCome) {
    encounters.showIntelligenceGetPanel(true, true, firstToShow(FIRST_SOURCE)!.row);
    await game.run(6);
    await game.tap('closetip');
    await game.run(0.5);
  }
  guide.begin(14);
  for (let step = 1; step <= steps; step++) {
    // Nobody has to read as long as it takes.
    if (isInHaste && step === 4)
      for (const cross of ['pveintelligencegetpanel/closetip', 'mainbg/btnclose']) {
        await game.run(0.3);
        expect(game.node('tochArea')).toBeNull();
        game.tap(cross);
      }
    // Up to 5 s are given for the next pointer; the step number in the expectation tells where the
    // guide got stuck.
    for (let wait = 0; wait < 10 && !game.node('tochArea'); wait++) await game.run(0.5);
    expect([step, game.node('tochArea') !== null]).toEqual([step, true]);
    await game.tap('tochArea');
    await game.run(0.6);
  }
  await game.run(1);
  expect([game.node('pveintelligencepanel'), game.node('newguide')]).toEqual([null, null]);
  expect(letterTasks().filter(({ task }) => task.istatus === TASK_STATUS_OVER).length).toBe(1);
});

test('tasks and the achievement ask for letters that exist', () => {
  const letters = rows('t_travel_rand_grid').filter(({ type }) => Number(type) > 10_000);
  const tasks = rowsWith('t_task', 'icategory', 22);
  const everyLetter = tasks.find(({ sname }) => sname === '知无不言');
  expect(Number(everyLetter?.icount)).toBe(letters.length);
  const ofSource = tasks.filter(({ type }) => Number(type) === TASK_TYPE_GEN);
  // If the largest task asks for 10 letters of a source and t_spy has 18 rows, there have to be
  // 180 letters in all.
  expect(Math.max(...ofSource.map(({ icount }) => Number(icount))) * rows('t_spy').length).toBe(letters.length);
  expect(new Set(letters.map(({ grid_desc }) => grid_desc)).size).toBe(letters.length);
});
