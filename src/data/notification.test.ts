/*
 * Checks who hears an event of the bus when handlers come, go or die around it. `heard` collects
 * names in the order of the calls, and each test begins with an empty one and no handlers for
 * `bell`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Component, Node } from '../engine';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from './notification';

let heard: string[] = [];
const hear = (name: string) => () => void heard.push(name);
beforeEach(() => {
  heard = [];
  removeNotificationCenterEvent('bell');
});

test('all hear it in their order; who is sent away meanwhile does not, who comes meanwhile hears the next', () => {
  const late = hear('late');
  const [second, third] = [hear('second'), hear('third')];
  const first = () => {
    heard.push('first');
    removeNotificationCenterEvent('bell', second, heard);
    registeNotificationCenter('bell', late, heard);
  };
  // `third` is given twice, but the same handler with the same target is registered once.
  for (const handler of [first, second, third, third]) registeNotificationCenter('bell', handler, heard);
  postEvent('bell');
  expect(heard).toEqual(['first', 'third']);
  postEvent('bell');
  expect(heard.slice(2)).toEqual(['first', 'third', 'late']);
  // Without a target this clears the whole name, not only `first`: the count stays at 2 + 3.
  removeNotificationCenterEvent('bell', first);
  postEvent('bell');
  expect(heard).toHaveLength(5);
});

test('the dead hear nothing: neither of the game nor of a node that lives on', () => {
  const [node, row] = [new Node('panel'), new Node('row')];
  const component = node.addComponent(Component);
  const [gone, alone] = [vi.fn(), vi.fn()];
  registeNotificationCenter('bell', gone, node);
  registeNotificationCenter('bell', gone, component);
  const single = row.addComponent(Component);
  registeNotificationCenter('bell', alone, single);
  row.listen('resize', gone, component);
  row.listen('resize', alone, single);
  // Only the component dies here; its node `row` lives on and is resized below.
  single.destroy();
  node.destroy();
  postEvent('bell');
  row.setSize(1, 1);
  expect([gone.mock.calls.length, alone.mock.calls.length, row.hears('resize')]).toEqual([0, 0, false]);
});
