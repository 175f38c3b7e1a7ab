/*
 * Builds the prefabs one by one outside their usual surroundings, to find those that fail and
 * buttons that nobody answers. The first test gathers faults in a list and judges it at the end,
 * so one broken prefab doesn't hide the next. The second only builds, shows nothing, and leaves
 * the judgement to deafButtons.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Node, reporter, stage } from '../src/engine';
import { laterScenes } from '../src/laterprefabs';
import { prefabs } from '../src/resources';
import { play } from './game';
import { deafButtons } from './hearers';

let game: Awaited<ReturnType<typeof play>>;
beforeAll(async () => {
  reporter.error = vi.fn();
  game = await play({ level: 40, chapter: 5, stage: 3 });
});

test('every prefab can be built, shown for a moment and taken away', async () => {
  const scene = new Node('Canvas').setSize(1280, 720);
  stage.findScene = async () => () => scene;
  await stage.loadScene('Looks');
  const faults: string[] = [];
  let path = '';
  // Reads path at the moment of the report, so a fault is listed under the prefab the loop has
  // reached.
  reporter.error = (message, cause) => faults.push(`${path}: ${message} ${cause instanceof Error ? cause.stack : (cause ?? '')}`);
  for (path of Object.keys(prefabs)) {
    const { default: build } = await prefabs[path]();
    // Pieces that several looks share.
    if (!build) continue;
    try {
      const node = build();
      scene.addChild(node);
      await game.run(0.1);
      node.destroy();
    } catch (error) {
      reporter.error('', error);
    }
  }
  expect(faults).toEqual([]);
});

test('every button has somebody who hears it', async () => {
  const deaf: string[] = [];
  for (const [path, load] of Object.entries({ ...prefabs, ...laterScenes })) {
    const { default: build } = await load();
    if (build) deaf.push(...deafButtons(build()).map((name) => `${path}: ${name}`));
  }
  expect(deaf).toEqual([]);
});
