import { beforeAll, expect, test, vi } from 'vitest';
import { reporter, stage } from '../src/engine';
import { loadPrefab, prefabPaths } from '../src/resources';
import { getCurrentSceneScript } from '../src/shell/navigation';
import { releasePanels } from '../src/shell/openpanel';
import { panelbase } from '../src/shell/panelbase';
import { findFlaws } from '../src/workshop/flaws';
import { enterCity } from './city';
import { play } from './game';

reporter.error = vi.fn();

beforeAll(() => stage.resize(844, 390));

/** What isn't there without data is no matter of the screen's size. */
const flaws = () => findFlaws().filter((flaw) => !/^sprite without|^text is missing|"undefined"/.test(flaw));

test('in the city every button can be hit and every text be read', async () => {
  const game = await enterCity({ level: 40, chapter: 5 });
  await game.run(1);
  expect(flaws()).toEqual([]);
});

test('so they can in every panel', async () => {
  const game = await play({ level: 40, chapter: 5 });
  const found: string[] = [];
  for (const path of prefabPaths()) {
    const build = await loadPrefab(path).catch(() => null);
    if (!build?.().getComponent(panelbase)) continue;
    // Some can't open without being told what they are about.
    const opened = await game.open(path.replace('prefabs/', '')).catch(() => null);
    if (opened) found.push(...flaws());
    releasePanels(getCurrentSceneScript()!.node);
  }
  expect(found).toEqual([]);
});
