/*
 * Takes panels through showing, hiding and resizing on a stage that holds only a bare scene node.
 * A typical test makes a panel node, shows it on the scene or on another panel, lets `driver.run`
 * pass the seconds its timers and actions need, and then compares position, scale, opacity or
 * parent. The time run between the calls matters: `show` only schedules the appearance 0.02
 * seconds ahead, so it decides whether a following call meets the panel before, during or after
 * its pop-in.
 */
import { beforeEach, expect, test } from 'vitest';
import { DESIGN, Node, stage } from '../engine';
import { driver } from '../engine/driver';
import { titleSign } from '../kit';
import { panelbase } from './panelbase';

/**
 * Adds nothing, so the defaults of the base hold: `hide()` takes the panel off at once,
 * `hide(true)` fades it for 0.15 seconds first.
 */
class testpanel extends panelbase {}

beforeEach(() => {
  // The tests share one stage, and some leave it resized, so both the state and the size are set
  // back.
  stage.reset();
  stage.resize(DESIGN.width, DESIGN.height);
});

test('a panel that slid away stands in its place when it is shown again', async () => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  const owner = { node: stage.scene! };
  const panel = new Node('testpanel').setPosition(40, 10).with(testpanel).getComponent(testpanel)!;
  const open = async () => {
    // The third argument skips the pop-in: opacity goes from 0 to 255 as soon as the scheduled
    // appearance runs, so 0.1 seconds are enough.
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
  // The slide takes 0.3 seconds, so the panel is still moving here; `show` has to stop that action
  // before it restores the position, or the slide would carry it off again.
  await driver.run(0.15);
  expect(await open()).toEqual([40, 10, 255]);
});

test.each<[string, (panel: testpanel, owner: { node: Node }) => void, boolean]>([
  ['closed before it has popped in stays closed', (panel) => panel.hide(true), false],
  ['shown twice pops in once', (panel, owner) => panel.show(owner), true],
])('a panel %s', async (_, then, stays) => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  const popped: string[] = [];
  const owner = { node: stage.scene!, onPanelPopEvent: (name: string) => void popped.push(name) };
  const panel = new Node('testpanel').with(testpanel).getComponent(testpanel)!;
  panel.show(owner);
  // No time has passed since `show`, so the pop-in has not begun: `hide` cancels the scheduled
  // appearance, and a second `show` replaces it, which leaves one pop event.
  then(panel, owner);
  await driver.run(0.6);
  expect([panel.node.parent !== null, panel.playingActionIn, popped.length]).toEqual([stays, false, stays ? 1 : 0]);
  panel.hide();
  expect(panel.node.parent).toBeNull();
});

test('a panel that is told to go while it still comes goes as soon as it is there, unless it is wanted again', async () => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  const owner = { node: stage.scene! };
  const panel = new Node('testpanel').with(testpanel).getComponent(testpanel)!;
  const open = async () => {
    panel.show(owner);
    // The pop-in takes 0.35 seconds, so the `hide` below falls into it and is only kept for its
    // end.
    await driver.run(0.2);
    panel.hide(true);
  };
  await open();
  await driver.run(1);
  expect(panel.node.parent).toBeNull();
  await open();
  // Showing again drops the kept departure; otherwise the panel would leave when this pop-in ends.
  panel.show(owner);
  await driver.run(1);
  expect([panel.node.parent === owner.node, panel.isShowing()]).toEqual([true, true]);
});

test('on a small screen a panel fills the height with its title, also over another panel, and follows the window', async () => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  stage.resize(844, 390);
  const open = async (owner: { node: Node }, width: number, height: number) => {
    const panel = new Node('testpanel').setSize(width, height).with(testpanel).getComponent(testpanel)!;
    panel.show(owner);
    await driver.run(0.5);
    return panel;
  };
  const large = await open({ node: stage.scene! }, 900, 560);
  const small = await open(large, 400, 300);
  const { y, height } = large.node.worldBox();
  // The title stands 32 above the frame.
  expect([y + stage.size.height / 2, stage.size.height / 2 - y - height * (592 / 560)].map(Math.round)).toEqual([4, 4]);
  // Measured in world units, so the scale of the larger panel it stands on must not multiply its
  // own.
  expect(small.node.worldBox().width).toBeCloseTo(400 * 1.3);
  stage.resize(DESIGN.width, DESIGN.height);
  expect([large, small].map(({ node }) => [node.scale, node.y])).toEqual([
    [1, 0],
    [1, 0],
  ]);
});

test.each([
  [844, 390],
  [667, 375],
  [512, 768],
])('in a window of %i × %i also a panel that stands aside shows its cross', async (width, height) => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  stage.resize(width, height);
  // Half of 1010 plus 20 gives the 525 checked below; standing 50 to the right, the panel has less
  // room on that side.
  const panel = new Node('testpanel').setSize(1010, 560).setPosition(50, 0).with(testpanel).getComponent(testpanel)!;
  panel.show({ node: stage.scene! });
  await driver.run(0.5);
  // The cross stands out by 20.
  expect(panel.node.toWorld({ x: 525, y: 0 }).x).toBeLessThan(stage.size.width / 2);
});

test('a title below makes way while any panel that touches it is open', async () => {
  stage.findScene = async () => () => new Node('Canvas');
  await stage.loadScene('MainScene');
  const titles = [240, -240].map((y) => titleSign('云梯榜', { y }));
  for (const title of titles) stage.scene!.addChild(title);
  const show = (height: number) => {
    const board = new Node('bg').setSize(600, height);
    const panel = new Node('testpanel').setSize(600, height).with(testpanel).getComponent(testpanel)!;
    // The board's top stays at 240: with height 300 it reaches down to -60, with 400 to -160, so
    // neither touches the title at -240.
    panel.node.addChild(board.setPosition(0, 240 - height / 2));
    panel.node.addChild(titleSign('排行榜', { y: 240 }));
    panel.show({ node: stage.scene! });
    return panel;
  };
  const open = async (height: number) => {
    const panel = show(height);
    await driver.run(0.6);
    return panel;
  };
  const seen = () => titles.map(({ opacity }) => opacity);
  const [first, second] = [await open(300), await open(400)];
  expect([seen(), first.node.getChild('titlebg')!.opacity, second.node.getChild('titlebg')!.opacity]).toEqual([[0, 255], 0, 255]);
  first.hide();
  expect(seen()).toEqual([0, 255]);
  // Opened again elsewhere, without having been closed.
  second.node.y = -480;
  // The board's top now lies at 240 - 480 = -240, on the lower title, and this `show` alone must
  // free the upper one.
  second.show({ node: stage.scene! });
  await driver.run(0.6);
  expect(seen()).toEqual([255, 0]);
  second.hide();
  expect(seen()).toEqual([255, 255]);

  // One opens the next while it still comes itself; and what comes anew lies above what has covered it.
  const panels = [show(300), show(400)];
  const own = () => panels.map(({ node }) => node.getChild('titlebg')!.opacity);
  await driver.run(0.6);
  expect(own()).toEqual([0, 255]);
  // `show` takes the node off and adds it anew, so it now comes after the other panel.
  panels[0].show({ node: stage.scene! });
  await driver.run(0.6);
  expect(own()).toEqual([255, 0]);
  // What is open on a panel goes with it.
  panels[1].show(panels[0]);
  await driver.run(0.6);
  expect([seen(), own()]).toEqual([
    [0, 255],
    [0, 255],
  ]);
  panels[0].hide();
  expect(seen()).toEqual([255, 255]);
});
