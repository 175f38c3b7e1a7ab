import { expect, test, vi } from 'vitest';
import { play } from '../../../tests/game';
import { getPveCurrentLevelData } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { reporter, stage } from '../../engine';
import { PVE_NORMAL } from '../../proto';
import { showScene } from '../../shell/navigation';

reporter.error = vi.fn();

/** Taps away whatever is told, and fights until the result stands. */
async function watch(game: Awaited<ReturnType<typeof play>>): Promise<string> {
  let told = '';
  for (let i = 0; i < 200 && !game.node('pveresult'); i++) {
    await game.run(1);
    told += game.node('conversation')?.text ?? '';
    if (game.node('skipbtn')) game.tap('skipbtn');
    else if (game.node('conversation')) game.tap('conversation');
  }
  return told;
}

test('from the city to a level, through its story and battle, and on to the next; the story is told once', async () => {
  const game = await play({ level: 12, chapter: 2, stage: 2 });
  await game.go('MainScene');
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('curlevel')!.text).toContain('2-2');
  game.tap('commTip');
  await game.run(3);
  expect(stage.sceneName).toBe('FightScene');
  expect(await watch(game)).toContain('石桥');
  await game.run(4);
  const entry = structuredClone({
    fromscene: 'PveMainScene',
    type: 0,
    result: 2,
    data: { mapid: 2, levelid: 2, plottype: 1, plotpreid: 3202 },
  });
  const report = getUserDb('pkReport');
  game.tap('clickarea');
  await game.run(4);
  expect(stage.sceneName).toBe('PveMainScene');
  expect(getPveCurrentLevelData(PVE_NORMAL)).toEqual({ chapter: 2, level: 3 });
  expect(game.node('curlevel')!.text).toContain('2-3');

  setUserDb('pkReport', report);
  showScene('FightScene', entry);
  await game.run(2);
  expect(await watch(game)).toBe('');
});
