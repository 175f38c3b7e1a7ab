import { beforeEach, expect, test } from 'vitest';
import { Node, stage } from '../engine';
import { driver } from '../engine/driver';
import { panelbase } from './panelbase';

class testpanel extends panelbase {}

beforeEach(() => stage.reset());

test('a panel that slid away stands in its place when it is shown again', async () => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  const owner = { node: stage.scene! };
  const panel = new Node('testpanel').setPosition(40, 10).with(testpanel).getComponent(testpanel)!;
  const open = async () => {
    panel.show(owner, true, true);
    await driver.run(0.1);
    return [panel.node.x, panel.node.y, panel.node.opacity];
  };
  expect(await open()).toEqual([40, 10, 255]);
  panel.hide(true, true);
  await driver.run(0.5);
  expect(panel.node.parent).toBeNull();
  expect(await open()).toEqual([40, 10, 255]);
  // Called back half-way.
  panel.hide(true, true);
  await driver.run(0.15);
  expect(await open()).toEqual([40, 10, 255]);
});
