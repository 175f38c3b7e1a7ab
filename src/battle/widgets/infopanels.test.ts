/*
 * Opens the formation panel in one game shared by all tests and compares the texts it shows. The
 * cases go through openFormation, which also closes the panel again.
 */
import { beforeAll, expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { lineattitem } from '../lineup/lineattitem';
import type { fightlineinfopanel } from './fightlineinfopanel';

let game: Awaited<ReturnType<typeof play>>;
beforeAll(async () => {
  game = await play();
});

async function openFormation(own: number, other: number, level: number): Promise<fightlineinfopanel> {
  const panel = (await game.open('pve/fightlineinfopanel', own, other, level)) as fightlineinfopanel;
  // The labels keep their texts after closing, so callers can still read them.
  panel.onClickPanelOut();
  expect(panel.isShowing()).toBe(false);
  return panel;
}

// The same formation on both sides gives 0% without a plus, while an opponent with no rate of its
// own counts as 0 and keeps the sign, +0%.
test.each([
  ['it is held down by the other one', 1, 12, '被克制-7%', '#ff0000'],
  ['it holds down the other one', 1, 2, '克制+6%', '#00ff00'],
  ['both have the same', 1, 1, '克制0%', '#00ff00'],
  ['nobody knows the other one', 1, 99, '克制+0%', '#00ff00'],
])('a formation: %s', async (_how, own, other, text, colour) => {
  const panel = await openFormation(own, other, 3);
  expect([panel.resultlab.text, panel.resultlab.node.color, panel.lvlab.text]).toEqual([text, colour, 'Lv.3']);
});

test('the same panel tells of the other side, and of a formation without levels', async () => {
  const first = await openFormation(1, 12, 1);
  const lines = () => first.node.getComponentsInChildren(lineattitem).map(({ lblname, lbladd }) => lblname.text + lbladd.text);
  expect([lines().length, lines()[0]]).toEqual([5, '1号位攻击加成+3%']);
  // Still five lines after three openings, because the panel makes one per place and uses it
  // again.
  for (const level of [1, 40]) {
    expect(await openFormation(0, 1, level)).toBe(first);
    expect([lines().length, lines()[4], first.lvlab.node.active]).toEqual([5, '5号位这个站位没有加成', false]);
  }
});
