/*
 * Checks when a visit to the city sends the requests that its red points depend on. Both tests put
 * a counting handler in the place of the game's own rule for one command, enter MainScene and
 * count the calls; the first one looks at the red point as well. The former rule is put back at
 * the end of each test.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { commands, ruleInGame } from '../../gateway/commands';
import { PlainServer } from '../../gateway/doors/plain';
import { play } from '../../tests/game';
import { configDb } from '../data/configdata';
import { getServerTime, getZoneID, ownBeauties } from '../data/datamanager';
import { DAY } from '../data/times';
import { stage } from '../engine';
import { topmost } from '../engine/driver';
import { create, ParamWrapper_SORP, TChampionShipsServerCFSchema } from '../proto';

test('the city asks what is new in the contests that can be entered, and tells it at home', async () => {
  const asked = vi.fn();
  const rule = ruleInGame(ParamWrapper_SORP.CMD_CHAMPIONSHIPS_INFO) as () => object;
  // Registered before the rule is replaced, so it is restored even if an expectation fails.
  onTestFinished(() => commands({ CMD_CHAMPIONSHIPS_INFO: rule }));
  commands({
    CMD_CHAMPIONSHIPS_INFO() {
      asked();
      return { stchampionshipsroledb: { mgradeawardstatus: { 1: 0 } } };
    },
  });
  const way = 'btn_championships';
  const visit = async (level: number, isBuilt: boolean) => {
    const game = await play({ level, chapter: 8, stage: 1 });
    // Only a level of zero is raised to 1; higher ones stay.
    for (const beauty of ownBeauties()) beauty.shfavorlvl ||= 1;
    // A season that has begun, ends 9999 after the server's present time and names the player's
    // zone.
    const season = { ibegintime: 1, iendtime: getServerTime() + 9999, mzoneid: { [getZoneID()]: 1 } };
    configDb.mChampionShipsServerCF = { 1: create(TChampionShipsServerCFSchema, season) };
    // The function found here goes on answering for the other scenes. On a later visit it may be
    // the wrapper of the visit before, but the newest one decides about ChampionshipsScene.
    const { hasScene } = stage;
    stage.hasScene = (name) => (name === 'ChampionshipsScene' ? isBuilt : hasScene(name));
    // The three visits share one mock, so each starts its count from zero.
    asked.mockClear();
    await game.go('MainScene');
    await game.run(3);
    return [asked.mock.calls.length, Boolean(topmost(way)?.getChild('redpoint')?.active)];
  };
  expect(await visit(60, true)).toEqual([1, true]);
  expect(await visit(60, false)).toEqual([0, false]);
  // The scene exists this time, but level 20 is too low for it, so nothing is asked.
  expect(await visit(20, true)).toEqual([0, false]);
});

test('the city asks for the fights of the night peak once a day', async () => {
  const game = await play({ level: 60, chapter: 8, stage: 1 }, PlainServer);
  const asked = vi.fn();
  const rule = ruleInGame(ParamWrapper_SORP.CMD_NIGHT_PEAK_GET_ROLE_INFO) as (...told: unknown[]) => object;
  onTestFinished(() => commands({ CMD_NIGHT_PEAK_GET_ROLE_INFO: rule }));
  commands({
    CMD_NIGHT_PEAK_GET_ROLE_INFO(...told) {
      asked();
      // The real rule still has to answer, because the role info must be stored before a second
      // request is held back.
      return rule(...told);
    },
  });
  // The counts are totals over all rounds: 1 after the first, still 1 on the same day, 2 a day
  // later.
  for (const [wait, times] of [
    [0, 1],
    [0, 1],
    [DAY, 2],
  ] as const) {
    game.later(wait);
    await game.go('BagScene');
    await game.go('MainScene');
    await game.run(3);
    expect(asked).toHaveBeenCalledTimes(times);
  }
});
