/*
 * Plays the panel for stronger teams in a whole game, by opening it, tapping nodes by name and
 * reading the texts they show. The first two tests follow the scores, from the line-up that is
 * judged to the page of a single general. The last one goes through the other tabs, where the
 * first entry has to be chosen without a tap.
 */
import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getNumberValue } from '../../data/configdata';
import { getOnLineList } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { ScrollView, stage } from '../../engine';
import { pethead } from '../../generals/pethead';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GRADE_NORMAL,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
} from '../../proto';
import type { strongpage } from './strongpage';

test('each general of the team is compared with the best in the realm, and a button leads to what raises him', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.go('MainScene');
  await game.open('common/wantstrongpanel');
  // The text has the form own/best.
  const [own, best] = game.node('total')!.text.split('/').map(Number);
  // The bar's maximum is never below the player's own score, even where the reference is lower.
  expect(best).toBeGreaterThanOrEqual(own!);
  expect(Object.keys(getUserDb('generalScoreDbList')!)).toHaveLength(5);
  const first = game.node('nameholder')!.text;
  await game.tap('head2');
  expect(game.node('nameholder')!.text).not.toBe(first);
  const chosen = game.node('nameholder')!.text;
  // A second tap on him moves nothing.
  const { list } = stage.scene!.getComponentInChildren<strongpage>('strongpage')!;
  // Choosing a general shows his list from the top again, so the list is moved away from there
  // first: a needless reload would change its place.
  list.setListStartIndex(1);
  const place = () => list.getComponent(ScrollView)!.content!.y;
  const before = place();
  await game.tap('head2');
  expect(place()).toBe(before);
  // Back to the top before the first row's button is tapped.
  list.setListStartIndex(0);
  await game.tap('gotobtn', 0);
  await game.run(2);
  // The scene has to name the second general, who was chosen, and not the first.
  expect([game.scene(), game.node('PetMainScene') ?? game.node('Canvas')!.text]).toEqual([
    'PetMainScene',
    expect.stringContaining(chosen),
  ]);
});

test('from a level of the campaign its own team is judged, whoever guards the battlefield', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  // The last one in the team of the campaign will stand alone as guard.
  const [last] = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE)!).slice(-1);
  // Now the two line-ups differ in size, 1 against 5, and the number of scores tells which of them
  // was judged.
  ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, mindexidlist: { 1: last.iid } });
  await game.go('PveMainScene');
  // Without a line-up the panel takes the guards.
  for (const [lineUp, places] of [
    [undefined, 1],
    [LINEUP_GENERAL_TEAM_PVE, 5],
  ]) {
    const panel = await game.open('common/wantstrongpanel', lineUp);
    // Time for the scores to arrive before they are counted.
    await game.run(0.5);
    expect(Object.keys(getUserDb('generalScoreDbList')!)).toHaveLength(places!);
    panel.hide();
    await game.run(0.5);
  }
});

test('every tab shows its first entry, and what is tapped after it', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.open('common/wantstrongpanel');
  await game.tap('toggle_recommendlineup');
  // Rare ones wear their crest, also those whom the player doesn't have.
  const heads = stage.scene!.getComponentsInChildren(pethead).filter(({ bHeadGray }) => bHeadGray);
  const isRare = ({ petid }: pethead) => getNumberValue('petbase', petid, 'grade') > GENERAL_GRADE_NORMAL;
  expect(heads.some(isRare)).toBe(true);
  // The crest depends on the grade alone; being grey must not hide it.
  expect(heads.map(({ sprTopFrame }) => sprTopFrame.node.active)).toEqual(heads.map(isRare));
  const book = game.node('lblBook')!.text;
  // A tap on another entry has to replace the text of the first one.
  await game.tap('wantstrongitem3');
  expect(game.node('lblBook')!.text).not.toBe(book);
  await game.tap('toggle_faq');
  const answers = game.node('answers')!.text;
  await game.tap('wantstrongitem5');
  expect(game.node('answers')!.text).not.toBe(answers);
  await game.tap('toggle_getres');
  // Nothing was tapped in this tab: the ways belong to the thing that is chosen at first.
  expect(game.node('ways')!.text).toContain('点金手');
});
