import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getUserDb } from '../../data/userdata';

test('each general of the team is compared with the best in the realm, and a button leads to what raises him', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.go('MainScene');
  await game.open('common/wantstrongpanel');
  const [own, best] = game.node('total')!.text.split('/').map(Number);
  expect(best).toBeGreaterThanOrEqual(own!);
  expect(Object.keys(getUserDb('generalScoreDbList')!)).toHaveLength(5);
  const first = game.node('nameholder')!.text;
  await game.tap('head2');
  expect(game.node('nameholder')!.text).not.toBe(first);
  const chosen = game.node('nameholder')!.text;
  await game.tap('gotobtn', 0);
  await game.run(2);
  expect([game.scene(), game.node('PetMainScene') ?? game.node('Canvas')!.text]).toEqual([
    'PetMainScene',
    expect.stringContaining(chosen),
  ]);
});

test('every tab shows its first entry, and what is tapped after it', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3 });
  await game.open('common/wantstrongpanel');
  await game.tap('toggle_recommendlineup');
  const book = game.node('lblBook')!.text;
  await game.tap('wantstrongitem3');
  expect(game.node('lblBook')!.text).not.toBe(book);
  await game.tap('toggle_faq');
  const answers = game.node('answers')!.text;
  await game.tap('wantstrongitem5');
  expect(game.node('answers')!.text).not.toBe(answers);
  await game.tap('toggle_getres');
  expect(game.node('ways')!.text).toContain('点金手');
});
