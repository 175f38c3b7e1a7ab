/*
 * Runs the number and news widgets in an empty scene that is built anew for each test. Time moves
 * by hand, through `stage.frame` and `pass`, so that positions, texts and picture keys can be read
 * at known moments. The expected values follow from the widgets' speeds and sizes and have to
 * change with them.
 */
import { beforeEach, expect, test } from 'vitest';
import { emptyScene, pass } from '../../../tests/scene';
import { digitPicture } from '../../art/digits';
import { configDb } from '../../data/configdata';
import { type Node, Sprite, stage } from '../../engine';
import { add, group, newsTicker, rollingNumber, valueBar } from '../../kit';
import { create, TMsgTitleDbSchema, TTitleTemplateCFSchema } from '../../proto';
import { splicenumber } from './splicenumber';

let scene: Node;
beforeEach(async () => {
  scene = await emptyScene();
});

test('a bar shows a value of its maximum and grows to it', () => {
  const head = group({ name: 'head' });
  const bar = valueBar('jade', { width: 200, text: true, head });
  add(scene, bar);
  const steps: number[] = [];
  bar.setMaxAndCurrent(10, 2);
  // Registered after the first value, so `steps` doesn't hold its 0.2.
  bar.setPercentCallback((value) => steps.push(value));
  // A maximum of 0 is ignored: text and fill stay at 2 of 10.
  bar.setMaxAndCurrent(0, 3);
  expect([bar.lab?.text, bar.getCurProgress()]).toEqual(['2/10', 0.2]);

  bar.setMaxAndCurrent(10, 8, true);
  // Halfway through the 0.2 seconds from 0.2 to 0.8 the bar is at 0.5, and the marker at 0.5 * 200
  // - 100 = 0.
  stage.frame(0.1);
  expect(bar.getCurProgress()).toBeCloseTo(0.5);
  expect(head.x).toBeCloseTo(0);
  pass(0.3);
  expect(bar.getCurProgress()).toBeCloseTo(0.8);
  expect(steps[0]).toBeCloseTo(0.5);
  expect(steps.at(-1)).toBeCloseTo(0.8);

  // More than full ends too, with the marker at the bar's end.
  bar.setPercent(1.4, true);
  pass(0.4);
  // The change is over by now, so further time must not add steps.
  const { length } = steps;
  pass(0.2);
  expect([head.x, steps.length]).toEqual([100, length]);
});

/**
 * Reads the number from the last character of each upper picture's key.
 */
const digitsOf = (node: Node) =>
  node.children.map((digit) => digit.children[0].getComponent(Sprite)!.picture!.key.at(-1)).join('');

test.each([12, 60, 240])('at %i pictures a second rolling digits settle from left to right on the number', (rate) => {
  const number = rollingNumber();
  add(scene, number);
  number.setNumber(undefined);
  expect(digitsOf(number.node)).toBe('0');
  number.setNumber('12345');
  number.startRolling();
  const settled = new Map<number, number>();
  for (let frame = 1; !number.isAllStopRolling(); frame++) {
    stage.frame(1 / rate);
    number.node.children.forEach((digit, i) => {
      // At rest the upper picture is at 0 and the following one a digit's height, 40, below it.
      const still = digit.children[0].y === 0 && digit.children[1].y === -40;
      if (still && !settled.has(i) && frame > rate / 10) settled.set(i, frame / rate);
    });
    if (frame > 2 * rate) throw new Error('it rolls for ever');
  }
  expect(digitsOf(number.node)).toBe('12345');
  // Digit 0 starts 72 units ahead and has four heights of 40 to pass: 88 units at 480 a second,
  // about 0.18 seconds. Digit 4 starts at 0 and passes eight, 320 units or 0.67 seconds. Stopping
  // falls on a whole picture, hence the leeway.
  for (const [digit, seconds] of [
    [0, 0.2],
    [4, 0.68],
  ])
    expect(Math.abs(settled.get(digit)! - seconds)).toBeLessThan(1 / Math.min(60, rate));
});

test.each([
  [0, ['0'], [10]],
  [305, ['3', '0', '5'], [-10, 10, 30]],
])('%i is put together from its digits', (value, digits, places) => {
  const number = group().addComponent(splicenumber);
  number.spraNum = { path: '', getSpriteFrame: (digit) => digitPicture(digit) };
  // A longer number first, so that the shorter one has to get rid of surplus digits.
  number.setNum(999999);
  number.setNum(value);
  const sprites = number.node.children.slice().sort((a, b) => a.x - b.x);
  expect(sprites.map((node) => node.getComponent(Sprite)!.picture!.key.at(-1))).toEqual(digits);
  expect(sprites.map((node) => node.x)).toEqual(places);
  expect([number.node.width, number.node.height]).toEqual([20 * digits.length, 50]);
});

test('news pass one after another, with the names filled in', () => {
  const template = (itemplateid: number, smsgcont: string) => create(TTitleTemplateCFSchema, { itemplateid, smsgcont });
  // There is no template 3, so message 3 shows an empty text; `{general}` gets no value and
  // vanishes.
  configDb.mtitletemplateMap = { 1: template(1, '{name}请来了{general}！'), 2: template(2, '灯会开始') };
  const message = (ntemplateid: number, mparam: Record<string, string>) => create(TMsgTitleDbSchema, { ntemplateid, mparam });
  const news = newsTicker({ width: 300 });
  add(scene, news);
  // A name that looks like a placeholder stays a name.
  news.setInfo([message(1, { name: '{name}' }), message(2, {}), message(3, {})]);
  const texts = [news.lab.text];
  // Twenty seconds are enough for three changes of text, the last one back to the first message.
  for (let i = 0; i < 200; i++) {
    pass(0.1);
    if (news.lab.text !== texts.at(-1)) texts.push(news.lab.text);
  }
  expect(texts.slice(0, 4)).toEqual(['{name}请来了！', '灯会开始', '', '{name}请来了！']);
  news.setInfo([]);
  pass(5);
  expect(news.lab.text).toBe('');
});

test('news that are too long for their window pass through it from the first letter to the last', () => {
  configDb.mtitletemplateMap = { 1: create(TTitleTemplateCFSchema, { itemplateid: 1, smsgcont: '灯'.repeat(40) }) };
  const news = newsTicker({ width: 300 });
  add(scene, news);
  news.setInfo([create(TMsgTitleDbSchema, { ntemplateid: 1 })]);
  // Functions, because the boxes have to be measured again after time has passed.
  const [window, letters] = [() => news.node.worldBox(), () => news.lab.node.worldBox()];
  // The rise takes 0.75 seconds, so the sideways pass has just begun; 2.9 seconds later it is
  // about to end.
  pass(0.8);
  expect([letters().y < window().y + window().height, letters().x]).toEqual([true, expect.closeTo(window().x, 0)]);
  pass(2.9);
  expect(letters().x + letters().width).toBeCloseTo(window().x + window().width, 0);
});
