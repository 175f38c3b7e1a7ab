/*
 * Checks the pool of painters with a worker played by hand. The browser's globals are replaced
 * first, then `hire` loads the pool and reports its painter ready, without which `paint` would
 * find nobody. The tests read the recorded jobs and answer, fail or keep silent through the same
 * `Hand`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stage } from '../engine/stage';
import type { Job } from './painters';

/** A worker that does what it is told to by the test. */
class Hand {
  static all: Hand[] = [];
  onmessage!: (event: { data: object }) => void;
  onerror!: (event: { preventDefault(): void }) => void;
  readonly jobs: Job[] = [];
  gone = false;
  constructor() {
    Hand.all.push(this);
  }
  postMessage(job: Job): void {
    this.jobs.push(job);
  }
  terminate(): void {
    this.gone = true;
  }
  say(data: object): void {
    this.onmessage({ data });
  }
}

/** What the graphics card makes of a white pixel, a quarter opaque. */
let arrives = 64;
/**
 * Looks up `arrives` at each call, so a test can change it between two pools.
 */
const readPixels = (...values: unknown[]) => (values.at(-1) as Uint8Array).fill(arrives);
const card = new Proxy({}, { get: (_, name) => (name === 'readPixels' ? readPixels : () => false) });

beforeEach(() => {
  Hand.all = [];
  vi.stubGlobal('Worker', Hand);
  vi.stubGlobal('Path2D', class {});
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => card }) });
  // Two cores give max(1, min(3, 2 - 1)) = 1 painter, so a single hand gets all orders.
  vi.stubGlobal('navigator', { hardwareConcurrency: 2 });
});

async function hire() {
  const { Painters } = await import('./painters');
  const painters = new Painters();
  const [hand] = Hand.all;
  hand.say({ id: 0 });
  await painters.ready;
  const order = () => painters.paint(painters.open(8, 8, 1), false, false);
  return { painters, hand, order };
}

test('canvases are copied only where half-clear paint would arrive as bright as whole paint', async () => {
  for (arrives of [255, 64]) {
    const { hand, order } = await hire();
    void order();
    expect(hand.jobs[0].copies).toBe(arrives === 255);
    // Otherwise `hire` would pick the previous pool's hand again.
    Hand.all = [];
  }
});

test('whoever fails or keeps silent gives his pictures back', async () => {
  for (const leave of ['silent', 'broken']) {
    const { painters, hand, order } = await hire();
    const done = order();
    // Expected before the failure happens, so that the rejection never goes unhandled.
    const lost = expect(order()).rejects.toBeUndefined();
    hand.say({ id: hand.jobs[0].id, image: 'picture' });
    expect(await done).toMatchObject({ image: 'picture' });
    // The answer above restarted the count: 300 frames of silence are within the 480 allowed, 600
    // are not.
    for (let i = 0; i < 300; i++) stage.frame(0.01);
    painters.watch();
    expect(painters.areThere).toBe(true);
    if (leave === 'broken') hand.onerror({ preventDefault() {} });
    else for (let i = 0; i < 300; i++) stage.frame(0.01);
    painters.watch();
    await lost;
    expect([painters.areThere, hand.gone]).toEqual([false, true]);
    Hand.all = [];
  }
});

test('what a painter keeps is told anew after he has failed at it', async () => {
  const { painters, hand } = await hire();
  const tile = painters.open(4, 4, 1);
  const order = () => {
    const canvas = painters.open(8, 8, 1);
    painters.write(canvas, (brush) => brush.drawImage(tile as never, 0, 0));
    return painters.paint(canvas, false, false);
  };
  // Whether the latest job carries the tile's own runs or relies on the painter's memory of them.
  const tells = () => hand.jobs.at(-1)!.runs.some(({ canvas }) => canvas === tile.id);
  void order();
  expect(tells()).toBe(true);
  const second = expect(order()).rejects.toBeUndefined();
  expect(tells()).toBe(false);
  // The error empties that memory, so the third job must carry the tile again.
  hand.say({ id: hand.jobs[1].id, error: 'no memory' });
  await second;
  void order();
  expect(tells()).toBe(true);
});
