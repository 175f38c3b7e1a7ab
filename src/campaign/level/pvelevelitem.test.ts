/*
 * Builds the real prefab against the real tables and checks one cell twice: what setData makes
 * visible, then how often a tap reaches the callback.
 */
import { expect, test } from 'vitest';
import buildLevel from '../../../assets/prefabs/pve/pvelevelitem';
import { emptyScene, pass } from '../../../tests/scene';
import { loadAllTables } from '../../data/configdata';
import { driver } from '../../engine/driver';
import type { pvelevelitem } from './pvelevelitem';

test.each([
  { chapter: 1, level: 4, stars: 2, beauty: false, plot: true },
  { chapter: 1, level: 6, stars: 0, beauty: true, plot: false },
  // A contest of words has a plot, but no other paper.
  { chapter: 4, level: 3, stars: 3, beauty: false, plot: false },
])('the cell of $chapter-$level tells what waits there, and is chosen once', async ({ chapter, level, stars, beauty, plot }) => {
  await loadAllTables();
  const node = buildLevel();
  (await emptyScene()).addChild(node);
  pass(0.1);
  const cell = node.getComponent<pvelevelitem>('pvelevelitem')!;
  // The tables must be loaded by now, since setData looks up row 1000 * chapter + level: 4-3 is
  // row 4003.
  cell.setData(chapter, level, stars);
  const lit = cell.stars.filter(({ middlestar }) => middlestar.active).length;
  expect([cell.lblLevel.text, lit, cell.beautyflag.active, cell.plotbg.active]).toEqual([String(level), stars, beauty, plot]);
  const chosen: number[] = [];
  cell.setCallBack(null, (tapped) => {
    chosen.push(tapped.getLevel());
    // The cell ignores taps while its effect is active, so this line makes the second tap below go
    // unheard.
    tapped.showEffect(true);
  });
  for (const _ of [1, 2]) driver.tap('pvelevelitem');
  expect(chosen).toEqual([level]);
});
