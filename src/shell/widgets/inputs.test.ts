/*
 * Puts the widgets through what a player does and checks what he then sees. The driver finds nodes
 * by name and taps them, while drags and held buttons go to the input as raw touches. Counts,
 * texts, pictures and parents are then read back from the widgets. Tests that depend on time move
 * it on themselves, through `pass` or single frames. The scene is a variable shared by the tests,
 * and what they build has to be added to it by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { emptyScene, pass } from '../../../tests/scene';
import { configDb } from '../../data/configdata';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { input, Label, Node, stage } from '../../engine';
import { driver } from '../../engine/driver';
import type { TouchKind } from '../../engine/input';
import { add, countPicker, countSlider, group, image, label, tabs } from '../../kit';
import { create, TItemCFSchema } from '../../proto';
import { labelshadow } from './labelshadow';
import { rankitem } from './rankitem';
import { talkitem } from './talkitem';
import { togglecontainer } from './togglecontainer';

let scene: Node;
// A fresh scene for each test keeps nodes of equal name, such as two pickers with a `Plus`, from
// being mixed up by the driver.
beforeEach(async () => {
  scene = await emptyScene();
});

// Each row gives a title, the settings, the button to tap and the count expected after one tap. A
// step that would leave the range is handled differently at each end: 5 - 5 would be 0, so minus
// leaves the 5 alone, whereas 98 + 5 is cut to the most, 100.
test.each([
  ['minus stops at the step', { max: 100, current: 5, step: 5 }, 'Minus', 5],
  ['minus never falls below one', { max: 100, current: 7, step: 5 }, 'Minus', 2],
  ['plus stops at the most', { max: 100, current: 98, step: 5 }, 'Plus', 100],
  ['most', { max: 100, current: 3, step: 1 }, 'Max', 100],
  ['least', { max: 100, current: 30, step: 1 }, 'Min', 1],
  ['least in fast mode', { max: 3, current: 3, step: 5, fast: true }, 'Min', 3],
  ['nothing to choose from', { max: 0, current: 0, step: 1 }, 'Plus', 0],
])('count picker: %s', (_, { max, current, step, ...mode }, name, expected) => {
  const picker = countPicker();
  add(scene, picker);
  // The presence of the key decides here, not its value, so a row with `fast: false` would switch
  // fast mode on as well.
  if ('fast' in mode) picker.setFastMode(true);
  picker.setData(max, current);
  picker.setChangeNum(step);
  driver.tap(name);
  expect(picker.current).toBe(expected);
  expect(driver.node('numlab')?.text).toBe(String(expected));
});

// No step is set here, so the five comes from fast mode itself. A most of 250 is cut to 100, and a
// most of 3 is below the step, so the count starts at 3 instead of 5.
test('the fast count picker offers a hundred at most and starts at its step', () => {
  const picker = countPicker();
  picker.setFastMode(true);
  picker.setData(250, 1);
  expect([picker.max, picker.current]).toEqual([100, 5]);
  picker.setData(3, 1);
  expect(picker.current).toBe(3);
});

test('a plus that is held counts on, faster and faster, and no further when it is let go', () => {
  const picker = countPicker();
  add(scene, picker);
  picker.setData(100, 1);
  const { x, y, width, height } = driver.node('Plus')!;
  // Turns a place measured from the top left corner into one measured from the middle of a 1280 by
  // 720 screen with y upwards. A button of 100 by 40 at 600, 340 is touched at 10, 0.
  const touch = (type: TouchKind) => input.touch(type, 0, x + width / 2 - 640, 360 - y - height / 2);
  touch('touchstart');
  pass(0.3);
  // The first 0.3 seconds of holding must not count yet.
  expect(picker.current).toBe(1);
  pass(1);
  const soon = picker.current;
  pass(1);
  // The count began at 1, so `soon - 1` is what the first stretch added; the second, equally long,
  // has to add more.
  expect(picker.current - soon).toBeGreaterThan(soon - 1);
  const reached = picker.current;
  touch('touchend');
  pass(1);
  expect(picker.current).toBe(reached);
});

/** Drags the knob to a share of the rail, from there or from another place. */
function slideTo(share: number, from = share) {
  const rail = driver.node('slider')!;
  const touch = (type: TouchKind, at: number) =>
    input.touch(type, 0, rail.x + rail.width * at - 640, 360 - rail.y - rail.height / 2);
  // Without another starting place the touch begins and ends at the same spot with no move
  // between, which tests a plain tap on the rail.
  touch('touchstart', from);
  if (from !== share) touch('touchmove', share);
  touch('touchend', share);
}

// A share of 0.37 of ten is 3.7 and counts as 3, so fractions are dropped, not rounded. The limit
// of 2 stops the same drag at 2 while the rail still stands for ten, hence the progress of 0.2.
// Once the most is zero, neither the button nor a drag to 0.8 may bring a higher count.
test('a count slider takes whole counts up to its limit and rests when there is nothing to choose', () => {
  const counts: number[] = [];
  const picker = countSlider({ width: 500, name: 'picker' });
  add(scene, picker);
  picker.setCallBack(null, (count) => counts.push(count));
  picker.setData(10, 0);
  slideTo(0.37);
  picker.setUpLimit(2);
  slideTo(0.37);
  expect(picker.slider.progress).toBeCloseTo(0.2);
  driver.tap('btnright');
  driver.tap('btnleft');
  driver.tap('btnmaxmun');
  driver.tap('btnminimun');
  picker.setData(0, 0);
  driver.tap('btnright');
  slideTo(0.8);
  expect(counts).toEqual([3, 2, 2, 1, 2, 0]);
});

test('a knob can be dragged by each part of it that is seen, also at the ends of the rail', () => {
  const picker = countSlider({ width: 500, name: 'picker' });
  add(scene, picker);
  picker.setData(10, 0);
  // This is 0.4 of the knob's width as a share of the rail, just inside the knob's outer half.
  // With a knob of 50 on a rail of 500 it is 0.04, so the touch starts 20 units beyond the end of
  // the rail.
  const outer = driver.node('Handle')!.width / 2.5 / driver.node('slider')!.width;
  slideTo(0.6, -outer);
  expect(picker.slider.progress).toBeCloseTo(0.6);
  // Brings the knob to the right end first, so that the next touch beyond that end meets it.
  slideTo(1);
  slideTo(0.3, 1 + outer);
  expect(picker.slider.progress).toBeCloseTo(0.3);
});

test('a tab opens its panel and closes the others', () => {
  const panels = ['a', 'b', 'c'].map((name) => new Node(name));
  const choice = tabs([{ name: 'ta' }, { name: 'tb' }, { name: 'tc' }]).node.addComponent(togglecontainer);
  choice.allPanels = panels;
  add(scene, choice, ...panels);
  const open = () => panels.filter((panel) => panel.active).map((panel) => panel.name);
  expect(open()).toEqual(['a']);
  driver.tap('tb');
  expect(open()).toEqual(['b']);
  choice.toggleCheck(2);
  // There is no tab 7, so this call must leave the third panel open.
  choice.toggleCheck(7);
  expect(open()).toEqual(['c']);
});

function bubble(): { talk: talkitem; talklab: Label } {
  const talklab = label({});
  const node = group({ name: 'talkitem' }, talklab).with(talkitem, { talkbg: image(null), talklab });
  add(scene, node);
  return { talk: node.getComponent(talkitem)!, talklab };
}

test('a talk bubble types with moving dots, then says its line; cut short, it says nothing', () => {
  const answered = vi.fn();
  registeNotificationCenter(userEvent.notifyanswer, answered);
  const { talk, talklab } = bubble();
  talk.setData(true, 0, '今夜灯会');
  // A set keeps the order in which texts were first seen, so the check below proves that the dots
  // grow from one to three, and that no text without dots appeared in these 40 frames, about 1.3
  // seconds.
  const dots = new Set<string>();
  for (let i = 0; i < 40; i++) {
    stage.frame(1 / 30);
    dots.add(talklab.text);
  }
  expect([...dots].map((text) => /\.*$/.exec(text)![0].length)).toEqual([1, 2, 3]);
  pass(0.5);
  expect([talklab.text, talk.isInput(), answered.mock.calls.length]).toEqual(['今夜灯会', false, 1]);

  talk.setData(true, 0, '别走');
  talk.doInterrupt();
  // Two seconds is longer than the first line needed to appear, so a line that was still pending
  // would show up here. The one answer counted is that of the first line.
  pass(2);
  expect([talklab.text, answered.mock.calls.length]).toEqual(['...', 1]);
  // The listener was registered apart from the scene, so a new scene does not take it away.
  removeNotificationCenterEvent(userEvent.notifyanswer);
});

test('the shadow of a text goes where the text goes, says what it says, and never stays behind', () => {
  const text = label({ text: '灯', x: 10, y: 10 });
  text.node.addComponent(labelshadow);
  const [one, other] = [group(), group()];
  add(scene, add(one, text), other);
  const shadow = () => [one, other].flatMap(({ children }) => children.filter(({ name }) => name === 'shadow'));
  text.text = '灯会';
  text.node.setPosition(50, 40);
  pass(0.1);
  // The shadow lies 6 below its text, so 40 becomes 34.
  expect(shadow().map((node) => [node.parent, node.x, node.y, node.getComponent(Label)?.text])).toEqual([[one, 50, 34, '灯会']]);
  expect(one.children.indexOf(shadow()[0])).toBe(0);
  // No frame is run after the move, so the shadow has to change parents along with the text
  // instead of waiting for the next update.
  add(other, text);
  expect(shadow().map((node) => node.parent)).toEqual([other]);
  text.node.active = false;
  expect(shadow()).toEqual([]);
});

test('a quality badge changes only for the qualities that it has pictures of', () => {
  const pictures = [1, 2, 3, 4, 5].map((quality) => ({ key: `quality${quality}`, width: 1, height: 1 }));
  configDb.mitemcfMap = {
    7: create(TItemCFSchema, { iitemid: 7, shquality: 4 }),
    8: create(TItemCFSchema, { iitemid: 8, shquality: 6 }),
  };
  const [rankcircle, ranklv] = [image(null), image(null)];
  const badge = group().with(rankitem, { rankcircle, ranklv, rarityArtwordFrames: pictures, colorCircleFrames: pictures });
  const rank = badge.getComponent(rankitem)!;
  rank.setRank(7, true);
  expect([ranklv.picture?.key, rankcircle.picture?.key, rankcircle.node.active]).toEqual(['quality4', 'quality4', true]);
  // Quality 6 has no picture and item 999 has no entry; both must leave the badge, circle
  // included, as item 7 set it.
  rank.setRank(8);
  rank.setRank(999);
  expect([ranklv.picture?.key, rankcircle.node.active]).toEqual(['quality4', true]);
  rank.setRank(7);
  expect(rankcircle.node.active).toBe(false);
});
