/*
 * Checks how the engine fits its stage, touch areas and letters to windows of many sizes. Each
 * test builds nodes in a fresh scene on the shared stage, resizes the window or feeds touches to
 * `input`, then compares places, taps or letter sizes with numbers worked out by hand. Nodes are
 * laid out in design units, while fingers and legible letters are measured in window pixels, and
 * `stage.pixels` converts between the two.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Align, Button, DESIGN, input, Label, Mask, Node, RichText, ScrollView, scaleTo, stage } from '.';

let scene: Node;
beforeEach(async () => {
  stage.reset();
  scene = new Node('Canvas').setSize(1280, 720);
  stage.findScene = async () => () => scene;
  await stage.loadScene('Test');
});
// The stage is shared, and tests with fixed touch positions count on one pixel per unit, so no
// window size may leak into the next test.
afterEach(() => stage.resize(DESIGN.width, DESIGN.height));

const put = (parent: Node, x: number, y: number, width: number, height: number) => {
  const node = new Node().setSize(width, height).setPosition(x, y);
  parent.addChild(node);
  return node;
};

// Columns are the window in pixels, the stage in rounded units, and the margin at the sides. The
// tablet has 1024 / 1280 = 0.8 pixels per unit, so its height is 768 / 0.8 = 960 units.
test.each([
  ['the design itself', [1280, 720], [1280, 720], 0],
  ['a phone: all of the width, less of the height', [844, 390], [1281, 592], 70],
  ['an old phone', [667, 375], [1280, 720], 16],
  ['a tablet', [1024, 768], [1280, 960], 0],
  ['a wide screen', [2400, 1080], [1600, 720], 70],
  ['a phone below its browser’s bars: curtains keep things away from its corners', [800, 280], [1315, 592], 16],
])('%s', (_, [width, height], units, margin) => {
  stage.resize(width, height);
  expect([stage.size.width, stage.size.height].map(Math.round)).toEqual(units);
  expect(stage.margin).toBe(margin);
  const [left, right] = [-1, 1].map((side) => {
    const node = put(scene, 0, 0, 100, 50);
    node.addComponent(Align).set(side < 0 ? { left: 10, top: 0 } : { right: 10, top: 0 });
    return node;
  });
  // 60 is the distance of 10 plus half the node's width of 100; in the design window that gives
  // 640 - 0 - 60 = 580.
  expect(right.x).toBeCloseTo(stage.size.width / 2 - margin - 60);
  expect(left.x).toBeCloseTo(-right.x);
  stage.showsWhole = true;
  expect(stage.size.height).toBeGreaterThan(719.9);
});

test('a free piece keeps the proportion of the room above and below it', () => {
  const node = put(scene, 0, 0, 400, 200);
  node.addComponent(Align).set({ middle: -65 });
  expect(node.y).toBeCloseTo(-65);
  stage.resize(844, 390);
  const { height } = stage.size;
  // Half the design height less half the node is 260, so 325 units lie above and 195 below. At a
  // height of 592 the same 5 : 3 splits 392 into 245 and 147, which puts the node near -49.
  expect((height / 2 - node.y - 100) / (height / 2 + node.y - 100)).toBeCloseTo((260 + 65) / (260 - 65));
});

test('a finger that just misses a small button means it, unless it hits another one', () => {
  const taps: string[] = [];
  const button = (name: string, parent: Node, x: number, side: number) => {
    const node = put(parent, x, 0, side, side);
    node.addComponent(Button).onClick(() => taps.push(name));
    return node;
  };
  const tap = (x: number) => {
    input.touch('touchstart', 1, x, 0);
    input.touch('touchend', 1, x, 0);
    // Emptying the list keeps taps apart; if two listeners answered one tap, both names would show
    // up, joined by a comma.
    return taps.splice(0).join();
  };
  const panel = put(scene, 0, 0, 600, 300);
  panel.listen('touchend', () => taps.push('panel'));
  button('large', panel, 50, 60);
  button('small', panel, 0, 20);
  const tiny = button('tiny', panel, -38, 10);
  // The small one reaches 28 to each side, the tiny one as well: between them the nearest wins.
  expect([0, 15, 21, -15, -25, -65, -67].map(tap)).toEqual(['small', 'small', 'large', 'small', 'tiny', 'tiny', 'panel']);
  // Who pays must have come nearer.
  tiny.getComponent(Button)!.price = '1';
  // The reach is now (40 - 10) / 2 = 15 beyond the edge at -43: -57 misses by 14 and counts, -65
  // misses by 22.
  expect([-57, -65].map(tap)).toEqual(['tiny', 'panel']);
  const cover = put(scene, 0, 0, 600, 300);
  cover.listen('touchend', () => taps.push('cover'));
  expect(tap(15)).toBe('cover');
  // What a list cuts off of a row doesn't lie below the button beside the list.
  const list = put(cover, -100, 0, 200, 100);
  list.addComponent(Mask);
  button('row', list, 80, 100);
  button('beside', cover, 15, 20);
  // The row spans -70 to 30 but is cut off at 0. The middle of the other button, 15, is thus not
  // over a visible row, and its near miss of 10 gives way to the direct hit.
  expect(tap(-5)).toBe('row');
});

test.each([
  [568, 320],
  [667, 375],
  [844, 390],
  [1920, 1080],
])('no finger stands still: in a window of %i × %i, nine pixels are a tap', (width, height) => {
  stage.resize(width, height);
  const list = put(scene, 0, 0, 400, 300).addComponent(ScrollView);
  list.content = put(list.node, 0, 0, 400, 900);
  const click = vi.fn();
  put(list.content, 0, 300, 400, 300).addComponent(Button).onClick(click);
  list.place();
  /** From the very edge of the button outward, or along the list; and back. */
  const touch = (across: number, down: number) => {
    input.touch('touchstart', 1, 199, 0);
    // Goes the whole way first and then half back, because a finger that has strayed once is no
    // tap even if it returns.
    for (const share of [1, 0.5]) {
      input.touch('touchmove', 1, 199 + (across * share) / stage.pixels, (down * share) / stage.pixels);
      stage.frame(0.01);
    }
    input.touch('touchend', 1, 199 + (across * 0.5) / stage.pixels, (down * 0.5) / stage.pixels);
    stage.frame(0.2);
    return [click.mock.calls.splice(0).length, list.getScrollOffset().y > 0];
  };
  // The order matters: only the last touch scrolls the list, and its offset would carry over into
  // any touch after it.
  expect([touch(9, 0), touch(0, 9), touch(40, 0), touch(0, 12)]).toEqual([
    [1, false],
    [1, false],
    [0, false],
    [0, true],
  ]);
});

test('a number that others write in a text leaves room for the texts beside it', () => {
  const rich = put(scene, 0, 0, 0, 0).addComponent(RichText);
  // As JavaScript numbers these are infinity, minus infinity, zero and NaN.
  for (const size of ['1e999', '-1e999', '0', 'x']) {
    rich.text = `<size=${size}>灯</size>`;
    expect(rich.node.height, size).toBeGreaterThan(0);
    expect(rich.node.height, size).toBeLessThan(200);
  }
});

test('letters grow until they can be read where they stand, but not with what only pops in', () => {
  stage.resize(844, 390);
  const panel = put(scene, 0, 0, 300, 200);
  const cell = put(panel, 0, 0, 100, 100);
  const label = put(cell, 0, 0, 0, 0).addComponent(Label).setStyle({ size: 14 });
  label.text = '河灯';
  const rich = put(cell, 0, 0, 0, 0).addComponent(RichText);
  rich.text = '一盏<size=12>两盏</size>';
  const pixels = (size: number) => size * cell.scale * stage.pixels;
  cell.scale = 0.8;
  stage.frame(0.1);
  for (const size of [label.fittedSize, ...rich.runs.map((run) => run.size)]) expect(pixels(size)).toBeCloseTo(11.2);
  panel.scale = 0.2;
  panel.runAction(scaleTo(0.4, 1));
  const { version } = label;
  for (let i = 0; i < 5; i++) stage.frame(0.1);
  // The panel grows from 0.2 to 1 during these frames; an unchanged version shows that the label
  // was not fitted anew for it.
  expect(label.version).toBe(version);
  // In a box they shrink no further than that.
  label.node.setSize(20, 20);
  label.setStyle({ size: 30, overflow: 'shrink' });
  expect(pixels(label.fittedSize)).toBeCloseTo(11.2);
  stage.resize(1920, 1080);
  stage.frame(0.1);
  // At 1.5 pixels per unit the limit is 11.2 / (0.8 × 1.5), about 9.3, so the box may shrink the
  // letters further than on the phone.
  expect(label.fittedSize).toBeLessThan(11);
});
