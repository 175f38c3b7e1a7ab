/*
 * Plays the real scene with thirty generals and checks whom its list shows, in which order, and
 * who is chosen. The tests tap the scene's own buttons, or change records and rebuild the list,
 * and then read the list again. `shown` is a function for that reason: it asks the list anew at
 * each call.
 */
import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getGenaralCollectList, getNumberValue } from '../data/configdata';
import { ownGenerals } from '../data/datamanager';
import { ATTR_CATEGORY_FIRE } from '../proto';
import { getCurrentSceneScript } from '../shell/navigation';
import type { petmainscene } from './scene/petmainscene';

/**
 * One each of the ids 20001 to 20030.
 */
const everybody = Object.fromEntries(Array.from({ length: 30 }, (_, i) => [20_001 + i, 1]));

async function openList() {
  const game = await play({ level: 60, chapter: 6, stage: 1, items: everybody });
  await game.go('PetMainScene');
  const { list } = getCurrentSceneScript() as petmainscene;
  const shown = () => Array.from({ length: list.getListCount() }, (_, i) => list.getGeneral(i)!);
  return { ...game, list, shown };
}

test('the list keeps whom its buttons ask for, and chooses the first of them', async () => {
  const { list, shown, ...game } = await openList();
  const all = shown().length;
  expect(all).toBe(ownGenerals().length);
  await game.tap('petelement1');
  const fiery = shown();
  expect(fiery.length).toBeGreaterThan(0);
  // Compared with an empty list, so that a failure names those who don't belong.
  expect(fiery.filter(({ iid }) => getNumberValue('petbase', iid, 'attr_category') !== ATTR_CATEGORY_FIRE)).toEqual([]);
  expect((getCurrentSceneScript() as petmainscene).curpetuid).toBe(fiery[0].igeneralinsid);
  await game.tap('petfilter');
  await game.tap('petprofession2');
  const both = shown().map(({ iid }) => getNumberValue('petbase', iid, 'profession_type'));
  // The two filters work together: the profession narrows the fiery ones and doesn't replace the
  // element.
  expect([both.length < fiery.length, new Set(both)]).toEqual([true, new Set([2])]);
  expect(game.node('petfilter')!.text).toBe('卫');
  await game.tap('petfilter');
  await game.tap('petprofession0');
  expect(game.node('petfilter')!.text).toBe('筛选');
  // A finger that goes elsewhere closes the menu on its way.
  await game.tap('petfilter');
  // One tap does both: the menu is gone and the element is chosen.
  await game.tap('petelement2');
  expect([game.node('petprofession0'), shown().length < all]).toEqual([null, true]);
  await game.tap('petelement0');
  expect(shown().length).toBe(all);
});

test('everybody who can be collected stands under one of the elements', async () => {
  const { list, ...game } = await openList();
  await game.tap('petpiecebtn');
  // A set, because only being found somewhere counts, not how often.
  const found = new Set<number>();
  for (const element of [1, 2, 3, 4]) {
    await game.tap(`collected${element}`);
    for (let i = 0; i < list.getListCount(); i++) found.add(Number(list.getItemData(i)!.petid));
  }
  // Both sides are sorted by the same default order, so only their members matter.
  expect([...found].sort()).toEqual(getGenaralCollectList().map(Number).sort());
});

test('the strongest come first: by quality from the first star on, before it by level', async () => {
  const { list, shown } = await openList();
  const [a, b, c, d] = shown();
  // Chooses b before the order changes, to see whether the choice follows him to his new place.
  list.changePet(1);
  // With quality 4 and level 190, a comes before b with quality 5 and level 150: neither has a
  // star, so the level decides. The stars of c and d outweigh their levels of 2 and 1.
  Object.assign(a, { shqualitylvl: 4, shlvl: 190 });
  Object.assign(b, { shqualitylvl: 5, shlvl: 150 });
  Object.assign(c, { shqualitylvl: 6, shlvl: 2 });
  Object.assign(d, { shqualitylvl: 8, shlvl: 1 });
  // The records were changed behind the list's back, so it has to be sorted again by hand.
  list.buildList();
  expect(shown().slice(0, 4)).toEqual([d, c, a, b]);
  // Whoever was chosen still is.
  expect((getCurrentSceneScript() as petmainscene).curpetuid).toBe(b.igeneralinsid);
});
