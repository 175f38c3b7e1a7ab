/*
 * Follows red points in the city of a rich, advanced player. One group of tests taps the lit
 * points of a scene and expects the picture to change; the other does the deed behind a point
 * until it goes out. Both work on one shared game, so what a test spends or collects is gone for
 * those after it.
 */
import { beforeAll, expect, test } from 'vitest';
import { getTips } from '../src/data/configdata';
import { Button, Label, type Node, ScrollView, stage } from '../src/engine';
import { input } from '../src/engine/input';
import { enterCity } from './city';

/**
 * One each of the items 20001 to 20040.
 */
const company = Object.fromEntries(Array.from({ length: 40 }, (_, i) => [20001 + i, 1]));
let game: Awaited<ReturnType<typeof enterCity>>;
beforeAll(async () => {
  game = await enterCity({ level: 60, chapter: 20, vip: 10, items: { ...company, 1: 100_000, 9: 5000 } });
});

/**
 * An inactive node hides its children too, so the walk stops there.
 */
const seenNodes = (node: Node): Node[] => (node.active ? [node, ...node.children.flatMap(seenNodes)] : []);
/** Names of what bears a red point. */
const litPoints = (): string[] => [
  ...new Set(seenNodes(stage.scene!).flatMap(({ name, parent }) => (name.startsWith('redpoint') && parent ? parent.name : []))),
];
/** What the player has before him, but for the numbers, which change by themselves. The second map's arrows move it. */
const view = (): string =>
  stage.sceneName +
  stage.scene!.getComponentsInChildren(ScrollView).map(({ content }) => Math.round(content?.x ?? 0)) +
  seenNodes(stage.scene!)
    .map((node) => node.name + (node.getComponent(Label)?.text.replace(/\d/g, '') ?? ''))
    .join();

async function arrive(scene: string): Promise<void> {
  await game.go(scene);
  await game.run(1);
}

test.each(['MainScene', 'SecondScene', 'PveMainScene', 'PetMainScene', 'BeautyOwnScene', 'CareerScene'])(
  'every red point of %s leads to something',
  async (scene) => {
    await arrive(scene);
    for (const point of litPoints().filter((name) => game.node(name))) {
      // The last tap may have opened a panel or left the scene, so each point starts from a fresh
      // arrival.
      await arrive(scene);
      const before = view();
      await game.tap(point);
      // Read before another second passes, since a short message may be gone by then.
      const toast = game.toast();
      await game.run(1);
      expect(toast, point).not.toContain(getTips('temporarynotopen'));
      expect(view() !== before, point).toBe(true);
    }
  },
);

/** Touches the first button of that name that can be used. */
async function use(name: string): Promise<void> {
  const button = seenNodes(stage.scene!).find((node) => node.name === name && node.getComponent(Button)?.interactable);
  if (!button) return;
  const { x, y, width, height } = button.worldBox();
  // The touch lands in the middle: a box at x 100 with width 80 is touched at 140.
  for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, x + width / 2, y + height / 2);
  await game.run(0.5);
}

/** How often a button may have to be used before its red point goes out. */
const PATIENCE = 9;

test.each([
  ['MainScene', 'btnAdd', 'btnBuy1'],
  ['PveMainScene', 'quickkillbtn', 'btnQuickKill'],
  ['BeautyOwnScene', 'btnAward', 'btnGet'],
])('in %s the point at %s goes when all has been done behind it', async (scene, point, deed) => {
  await arrive(scene);
  expect(litPoints()).toContain(point);
  // Stops as soon as the point is dark; after nine rounds the check below decides.
  for (let i = 0; i < PATIENCE && litPoints().includes(point); i++) {
    await game.tap(point);
    await game.run(0.5);
    await use(deed);
    await arrive(scene);
  }
  expect(litPoints()).not.toContain(point);
});
