import { beforeEach, expect, test } from 'vitest';
import { getProfileDb } from '../src/data/datamanager';
import { stage } from '../src/engine';
import { loadPrefab, prefabPaths } from '../src/resources';
import { isAnythingToTouch } from '../src/shell/blacklayer';
import { getCurrentSceneScript } from '../src/shell/navigation';
import { releasePanels } from '../src/shell/openpanel';
import { panelbase } from '../src/shell/panelbase';
import { findFlaws } from '../src/workshop/flaws';
import { enterCity } from './city';
import { play } from './game';
import { panelOwner, panelValues } from './panelvalues';

beforeEach(() => stage.resize(844, 390));

/** As long as a player's name may be. */
const nick = '桥头卖伞的老周和他的灯笼';

/** Flaws of the layout. Pictures and texts that are missing only for lack of data don't count. */
const flaws = () => findFlaws().filter((flaw) => !/^sprite without|^text is missing|"undefined"/.test(flaw));

test('in the city every button can be hit and every text be read', async () => {
  const game = await enterCity({ level: 40, chapter: 5, nick });
  await game.run(1);
  expect(flaws()).toEqual([]);
});

/** Names that a panel's cross may have. */
const CROSSES = ['btnclose', 'btnClose', 'closebtn'];

test.each([
  ['so they can in every panel, and its cross leads out of it', 390, /./],
  ['below a browser’s bars nothing is lost, either', 280, /outside|cut off|covered|on top|touch$|cross$|Error/],
])('%s', async (_, height, counts) => {
  stage.resize(844, height);
  const game = await play({ level: 40, chapter: 5, items: { 40011: 2 }, nick });
  await game.open('common/commonhelppanel', 1);
  const hall = getCurrentSceneScript()!;
  Object.assign(hall, panelOwner);
  // Marks the guide to the valley's towers as done.
  getProfileDb()!.stsysguiderecorddb!.msysguiderecord[5001] = 1;
  const found: string[] = [];
  for (const file of prefabPaths()) {
    const build = await loadPrefab(file).catch(() => null);
    if (!build?.().getComponent(panelbase)) continue;
    releasePanels(hall.node);
    const path = file.replace('prefabs/', '');
    const panel = await game.open(path, ...(panelValues[path]?.() ?? [])).catch((error) => void found.push(`${path}: ${error}`));
    if (!panel) continue;
    found.push(...flaws());
    const cross = CROSSES.find((name) => game.node(`${panel.node.name}/${name}`));
    if (panel.isShowing() && !isAnythingToTouch()) found.push(`${path} leaves nothing to touch`);
    if (!cross) continue;
    await game.tap(`${panel.node.name}/${cross}`);
    if (panel.isShowing()) found.push(`${path} can't be left by its cross`);
  }
  expect(found.filter((flaw) => counts.test(flaw))).toEqual([]);
});
