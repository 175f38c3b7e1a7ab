/*
 * Checks battles from two sides. The first part runs fifty fights between the same two teams in
 * one game in Node, compares counts of nodes, timers, listeners and caches with those taken after
 * the second fight, and then uses garbage collection to find scenes still held in memory. The
 * second part plays a fight in a browser and samples the round and life labels until the result
 * appears.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { afterEach, describe, expect, test } from 'vitest';
import { battle } from '../gateway/battle/battle';
import { teamOfNeighbour } from '../gateway/battle/fighter';
import { neighbours } from '../gateway/world/people';
import { FightType } from '../src/data/constants';
import { setUserDb } from '../src/data/userdata';
import { type Node, services, stage } from '../src/engine';
import { timed } from '../src/engine/component';
import { resmanager } from '../src/shell/resmanager';
import { findBrowser } from '../tools/browser';
import { play } from './game';
import { screen } from './screen';

const [ours, theirs] = [2, 9].map((place) => teamOfNeighbour(neighbours(1)[place]));

describe('fifty battles', () => {
  afterEach(() => services.storage.remove('mutifight'));

  // Counts the node itself and its descendants: a node with two childless children gives 3.
  const nodesOf = (node: Node): number => node.children.reduce((sum, child) => sum + nodesOf(child), 1);
  /** What outlives a scene, and may collect what battles leave behind. */
  const census = (): Record<string, number> => ({
    nodes: stage.persistent.reduce((sum, node) => sum + nodesOf(node), 0),
    timers: timed.list.length,
    windows: stage.resizeListeners.size,
    prefabs: resmanager.prefabCache.size + resmanager.scenePrefabCache.size,
    skeletons: Object.values(resmanager.spineCache).reduce((sum, kind) => sum + ('data' in kind ? kind.data : kind).size, 0),
  });
  /** The city alone varies by a few things; if every battle left one behind, there would be fifty more. */
  const LIFE = 10;

  test('leave nothing behind, whether they are watched or skipped, one by one or all at once', async () => {
    // The flag is set while Node is already running, so the present global object has no `gc`; a
    // context created afterwards does.
    setFlagsFromString('--expose-gc');
    const collect: () => void = runInNewContext('gc');
    const game = await play({ level: 40, chapter: 5 });
    await game.go('MainScene');
    const stages: WeakRef<Node>[] = [];
    const before: Record<string, number> = {};
    for (let i = 0; i < 50; i++) {
      // Odd rounds store 'true', even ones 'false'. Rounds 10 and 11 are both watched, so each
      // setting is tried to the end as well as skipped.
      services.storage.set('mutifight', String(i % 2 === 1));
      setUserDb('pkReport', battle(ours, theirs, i));
      await game.go('FightScene', { fromscene: 'MainScene', usefromscene: true, data: { fighttype: FightType.PvpFriend } });
      // A weak reference, because a plain one in this list would itself keep the scene alive.
      stages.push(new WeakRef(stage.scene!));
      // Some are watched to their end, the others break off at this moment or that.
      const watched = i % 10 < 2;
      await game.run(i % 7);
      // Waits in turns of one second, 300 at most, and looks for the skip button anew in each, as
      // it may not be there at first.
      for (let wait = 0; wait < 300 && !game.node('pveresult'); wait++) {
        if (!watched && game.node('skipbtn')) game.tap('skipbtn');
        await game.run(1);
      }
      await game.run(3);
      game.tap('clickarea');
      await game.run(3);
      expect(stage.sceneName).toBe('MainScene');
      // The first two fights load things that are kept, so the count begins after them.
      if (i === 1) Object.assign(before, census());
    }
    // 48 fights follow the first count, so one timer left per fight would give 48 more, well above
    // the 10 allowed.
    expect(Object.entries(census()).filter(([name, count]) => count > before[name] + LIFE)).toEqual([]);
    // A listener, action or timer that is left behind would keep its scene in memory.
    await new Promise((resolve) => setTimeout(resolve, 50));
    collect();
    expect(stages.filter((scene) => scene.deref())).toHaveLength(0);
  });
});

describe.skipIf(!findBrowser())('on a screen', () => {
  const game = screen();

  test('a battle is watched to its result, and nothing is missing on the way', async () => {
    await game.open(`driver&show=/tests/fixtures/fight.ts`);
    await game.page.waitForFunction(() => document.documentElement.dataset.ready);
    // Errors count from here on; those from loading the page are dropped.
    game.errors.length = 0;
    const rounds = new Set<string>();
    const lives = new Set<string>();
    for (let i = 0; i < 100 && !(await game.play((d) => d.node('pveresult'))); i++) {
      rounds.add((await game.play((d) => d.node('round')?.text)) ?? '');
      lives.add((await game.play((d) => d.node('hpL')?.text)) ?? '');
      await game.play((d) => d.run(2));
    }
    // At least six different texts of each label must have turned up in the samples, taken 2
    // seconds apart; an absent label counts as one empty text.
    expect([rounds.size > 5, lives.size > 5]).toEqual([true, true]);
    await game.play((d) => d.run(3));
    expect((await game.play((d) => d.node('pveresult')))!.text).toMatch(/大捷|惜败|不敌/);
    expect(await game.page.evaluate('window.findFlaws().filter((flaw) => flaw.startsWith("missing"))')).toEqual([]);
    expect(game.errors).toEqual([]);
  });
});
