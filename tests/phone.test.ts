import { beforeEach, expect, test } from 'vitest';
import { getTips } from '../src/data/configdata';
import { getProfileDb } from '../src/data/datamanager';
import { input, Label, nodeAt, type Point, stage } from '../src/engine';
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

/** Corners of the window: on the page's curtains, where there are some, or above and below the stage. */
function corners(): Point[] {
  const [x, y] = [stage.window.width, stage.window.height].map((pixels) => pixels / stage.pixels / 2 - 1);
  return [x, -x].flatMap((side) => [
    { x: side, y },
    { x: side, y: -y },
  ]);
}
/** There, too, a finger must not reach what lies below a panel. */
const isTight = ({ node, blackbg }: panelbase): boolean =>
  corners().every((point) =>
    [node, blackbg!.node, ...stage.persistent].some((own) => own.contains(nodeAt(point) ?? stage.scene!)),
  );
const ANYWHERE = ['tapspacehide', 'click_anywhere_to_continue'];
const hearsAnywhere = ({ node }: panelbase): boolean =>
  node.getComponentsInChildren(Label).some(({ text }) => ANYWHERE.some((tip) => text === getTips(tip)));

test.each([
  ['so they can in every panel, and its cross leads out of it', 844, 390, /./],
  ['below a browser’s bars nothing is lost, either', 800, 280, /outside|cut off|covered|on top|touch$|cross$|Error|finger/],
  ['whatever promises to hear a tap anywhere hears it on a tablet, too', 820, 1180, /finger/],
])('%s', async (_, width, height, counts) => {
  stage.resize(width, height);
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
    if (panel.isShowing() && !isTight(panel)) found.push(`${path} lets a finger through`);
    if (cross) {
      await game.tap(`${panel.node.name}/${cross}`);
      if (panel.isShowing()) found.push(`${path} can't be left by its cross`);
    } else if (panel.isShowing() && hearsAnywhere(panel)) {
      // What it celebrates comes first.
      await game.run(4);
      for (const { x, y } of corners().slice(0, 2)) {
        for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 1, x, y);
        await game.run(1);
      }
      if (panel.isShowing()) found.push(`${path} doesn't hear a finger beside it`);
    }
  }
  expect(found.filter((flaw) => counts.test(flaw))).toEqual([]);
});
