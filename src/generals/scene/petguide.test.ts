/*
 * Plays lessons of `petguide` in the running scene, on a stage of phone size. The first test
 * follows the finger `tochArea` from button to button and measures how far apart their middles
 * lie; the second enters with a lesson about levels and expects no finger, since `turnToPupil`
 * finds nobody to teach.
 */
import { beforeAll, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { mirror } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { stage } from '../../engine';
import { ITEMID_GENERAL_EXP_STUFF, ITEMID_MONEY } from '../../proto';

const FIRST_BEAUTY = 30_005;

beforeAll(() => stage.resize(844, 390));

const middle = (path: string) => {
  const node = path.split('/').reduce((at, name) => at.find(name)!, stage.scene!);
  const { x, y, width, height } = node.worldBox();
  return { x: x + width / 2, y: y + height / 2 };
};

test.each([
  [6, ['moreinfobtn', 'btnPutOn']],
  [21, ['trainbtn', 'petupgradelv/upgradebtn']],
])('on a phone, too, the finger of guide %i lies on what it speaks of', async (indeguideid, buttons) => {
  const items = { [ITEMID_MONEY]: 9000, [ITEMID_GENERAL_EXP_STUFF]: 900, [FIRST_BEAUTY]: 1 };
  const game = await play({ level: 5, items });
  // He has looked at others before.
  mirror.noShowBeautyPanel = true;
  await game.go('PetMainScene', { type: GuideSceneType.PetFirstGuide, data: { indeguideid } });
  for (const name of buttons) {
    // Waits up to 8 × 0.5 = 4 seconds for the finger, then half a second more before its place is
    // measured.
    for (let i = 0; i < 8 && !game.node('tochArea'); i++) await game.run(0.5);
    await game.run(0.5);
    const [finger, button] = ['tochArea', name].map(middle);
    // The name stands on both sides so that a failure tells which button was missed.
    expect([name, Math.hypot(finger.x - button.x, finger.y - button.y) < 5]).toEqual([name, true]);
    game.tap('tochArea');
    await game.run(1);
  }
});

test('nobody is led to a level that none of his team can rise', async () => {
  const game = await play({ level: 5 });
  await game.go('PetMainScene', { type: GuideSceneType.PetFirstGuide, data: { indeguideid: 28 } });
  await game.run(3);
  expect(game.node('tochArea')).toBeNull();
});
