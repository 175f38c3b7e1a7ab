import { beforeEach, expect, test, vi } from 'vitest';
import { emptyScene } from '../../tests/scene';
import { getTips, loadTipsString } from '../data/configdata';
import { Label, Node, reporter, stage } from '../engine';
import { driver } from '../engine/driver';
import { openPanel, openShared, panelOf } from './openpanel';
import { type PanelOwner, panelbase } from './panelbase';
import { persistroot } from './persistroot';
import { resmanager } from './resmanager';
import { shell } from './shell';
import { toastitem } from './toasts';
import { hideWaiting, waiting } from './waiting';

/** Files that arrive when the test says so. */
const files = vi.hoisted(() => new Map<string, Promise<() => unknown>>());
vi.mock('../resources', async (importActual) => ({
  ...(await importActual<typeof import('../resources')>()),
  hasPrefab: (path: string) => files.has(`prefabs/${path}`),
  loadPrefab: (path: string) => files.get(path),
}));

const log: unknown[] = [];
class riddlepanel extends panelbase {
  override show(father: PanelOwner | null, riddle?: number) {
    log.push(riddle);
    super.show(father, true, true);
  }
}
class line extends toastitem {
  override showToast(text: string) {
    log.push(text);
  }
}
const build = () => new Node('riddlepanel').setSize(100, 100).with(riddlepanel);

let owner: panelbase;
let arrive: (file: () => unknown) => void;
let fail: (reason: Error) => void;
const riddle = (number: number) => openPanel<riddlepanel>(owner, 'riddlepanel', number);

beforeEach(async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  await loadTipsString();
  const scene = await emptyScene();
  const parts = Object.fromEntries(['scenebg', 'leftcloud', 'rightcloud'].map((name) => [name, new Node(name)]));
  shell.PersistRootNode = new Node('root').with(persistroot, parts as Record<'scenebg' | 'leftcloud' | 'rightcloud', Node>);
  stage.keep(shell.PersistRootNode);
  resmanager.prefabCache.set('toast', () =>
    new Node('toast').with(line, { contentlab: new Node('l').addComponent(Label) } as toastitem),
  );
  resmanager.prefabCache.set('waiting', () => new Node('waiting'));
  owner = new Node('owner').with(panelbase).getComponent(panelbase)!;
  owner.show({ node: scene }, false, true);
  await driver.run(0.1);
  log.length = 0;
  const file = new Promise<() => unknown>((resolve, reject) => {
    arrive = resolve;
    fail = reject;
  });
  files.set('prefabs/riddlepanel', file);
});

test('two taps while it loads show one panel, with what the first asked for; later it opens with other values', async () => {
  const opened = [riddle(1), riddle(2)];
  await driver.run(0.9);
  expect([log, panelOf(owner, 'riddlepanel'), waiting.Waiting?.parent]).toEqual([[], null, undefined]);
  await driver.run(0.2);
  expect(waiting.Waiting?.parent).toBe(shell.PersistRootNode);
  arrive(build);
  const [panel, same] = await Promise.all(opened);
  expect([log, panel === same, panel?.node.parent, waiting.Waiting?.parent]).toEqual([[1], true, owner.node, null]);
  await driver.run(0.1);
  panel!.hide();
  expect(await riddle(3)).toBe(panel);
  expect(log).toEqual([1, 3]);
  expect(panelOf(owner, 'riddlepanel')).toBe(panel);
  hideWaiting();
});

test('a panel called back while it leaves stays', async () => {
  arrive(build);
  const panel = (await riddle(1))!;
  await driver.run(0.1);
  panel.hide(true);
  await driver.run(0.1);
  await riddle(2);
  await driver.run(0.5);
  expect([panel.node.parent, panel.node.opacity, panel.isShowing()]).toEqual([owner.node, 255, true]);
});

test.each<[string, () => void]>([
  ['has gone', () => owner.node.destroy()],
  ['has been closed', () => owner.hide()],
  ['leaves with its scene', () => Object.assign(shell, { ChangeScene: true })],
])('a panel that arrives when its owner %s is not shown', async (_, leave) => {
  const opened = riddle(1);
  leave();
  arrive(build);
  expect(await opened).toBeNull();
  Object.assign(shell, { ChangeScene: false });
  expect(log).toEqual([]);
});

test('a panel goes with its owner, also while it is hidden', async () => {
  arrive(build);
  const panel = (await riddle(1))!;
  panel.hide();
  owner.node.destroy();
  expect(panel.isValid).toBe(false);
});

test('what can not be had is told, and may be had the next time', async () => {
  expect(await openPanel(owner, 'nowhere')).toBeNull();
  const opened = riddle(1);
  fail(new Error('the line is cut'));
  expect(await opened).toBeNull();
  expect(log).toEqual([getTips('temporarynotopen'), getTips('networkerror')]);
  files.set('prefabs/riddlepanel', Promise.resolve(build));
  expect(await riddle(1)).not.toBeNull();
});

test('a shared panel moves to whoever asks last and shows what he wants', async () => {
  arrive(build);
  const scene = { node: stage.scene! };
  const first = await openShared<riddlepanel>(scene, 'riddlepanel', (panel) => panel.show(scene, 1));
  const second = await openShared<riddlepanel>(owner, 'riddlepanel', (panel) => panel.show(owner, 2));
  expect([first === second, log, second?.node.parent]).toEqual([true, [1, 2], owner.node]);
});
