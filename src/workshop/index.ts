import { driver } from '../engine/driver';
import { Node } from '../engine/node';
import { stage } from '../engine/stage';
import { pictures } from '../render/pictures';
import { findFlaws } from './flaws';

/**
 * What only development pages have. `?driver` lets a test play (`window.driver`). `?player` starts as somebody who is in
 * the game already. `?show=/assets/prefabs/….ts` puts what the file builds on an empty scene; a panel is opened with
 * the values of `with`, a list in JSON, or else with what tests open it with.
 */
export async function openWorkshop(query: URLSearchParams): Promise<void> {
  const driven = query.has('driver');
  if (driven) pictures.budget = Number.POSITIVE_INFINITY;
  const missing = () => [...pictures.failed].map((key) => `missing picture: ${key}`);
  Object.assign(window, { driver, findFlaws: () => [...missing(), ...findFlaws()] });
  const shown = query.get('show');
  if (query.has('player')) await (await import('./visitor')).enterGame();
  else if (shown || query.has('scene')) await loadTexts();
  if (shown) await show(shown, JSON.parse(query.get('with') ?? 'null'));
  else if (driven || query.has('player')) await stage.loadScene(query.get('scene') ?? 'PreloadScene');
  if (driven && query.get('scene') === 'MainScene') await (await import('./visitor')).closeGreetings();
  if (!driven) return;
  await driver.run(0);
  document.documentElement.dataset.ready = 'yes';
}

/** Loads the game's texts. Usually this happens while the logo is shown. */
async function loadTexts(): Promise<void> {
  const { loadTipsString, tablesLoaded } = await import('../data/configdata');
  loadTipsString();
  await tablesLoaded();
}

async function show(file: string, values: readonly unknown[] | null): Promise<void> {
  const { default: build }: { default: () => Node } = await import(/* @vite-ignore */ file);
  const { findScene } = stage;
  const node = build();
  const scene = node.name === 'Canvas' ? node : new Node('Canvas').setSize(stage.size.width, stage.size.height);
  stage.findScene = async () => () => scene;
  await stage.loadScene(file);
  stage.findScene = findScene;
  if (node === scene) return;
  const panel = node.getComponent<Panel>('panelbase');
  if (!panel) return void scene.addChild(node);
  const { panelOwner, panelValues } = await import('../../tests/panelvalues');
  const path = file.replace(/^\/assets\/prefabs\/|\.ts$/g, '');
  panel.show({ node: scene, ...panelOwner }, ...(values ?? panelValues[path]?.() ?? []));
}

type Panel = import('../shell/panelbase').panelbase & { show(owner: { node: Node }, ...values: readonly unknown[]): void };
