/*
 * Drives the question dialogs, the tip bubble and the currency label by simulated taps on a fresh
 * 1280 by 720 canvas. Callbacks write what they are told into heard, which the tests then compare.
 * driver.run lets time pass, so a panel has to be given its half second to open or close before it
 * is checked.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import buildTip from '../../assets/prefabs/common/commontipdialog';
import buildLabel from '../../assets/prefabs/common/itemlabel';
import { ready } from '../../tests/fixtures/ready';
import { Direction } from '../data/constants';
import { setItemCount } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Node, stage } from '../engine';
import { driver } from '../engine/driver';
import { input } from '../engine/input';
import { ITEMID_MONEY } from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { commontipdialog } from './commontipdialog';
import { itemlabel } from './itemlabel';

beforeAll(() => ready({}, [[ITEMID_MONEY, 1_864_000]]));

let canvas: Node;
const owner = () => ({ node: canvas });
const heard: unknown[] = [];

beforeEach(async () => {
  // Emptied in place, since the callbacks and the tests share this one array.
  heard.length = 0;
  stage.reset();
  commpanelmanager.destroyAllPanel();
  canvas = new Node('Canvas').setSize(1280, 720);
  // Whatever scene name is asked for, the stage gets this test's canvas.
  stage.findScene = async () => () => canvas;
  await stage.loadScene('gallery');
  await driver.run(0);
});

/** Opens the question and waits until it stands. */
async function ask(okText = '', okOnly = false, onOk = () => void heard.push('ok')) {
  // The arguments are kept as an array: [] means closed without any, [true] is what cancelling
  // passes.
  const onClose = (...answer: unknown[]) => void heard.push(answer);
  const panel = await commpanelmanager.showOkCancelPanel(owner(), '真要走？', onOk, { okText, okOnly, onClose });
  await driver.run(0.5);
  return panel!;
}

// Accepting is heard twice, first from onOk and then from onClose without arguments; the other two
// buttons reach onClose alone.
test.each([
  ['okbtn', ['ok', []]],
  ['cancelbtn', [[true]]],
  ['btnclose', [[]]],
])('%s answers once and closes the question', async (name, expected) => {
  const panel = await ask();
  driver.tap(name);
  // The second tap comes before any time has passed, while the panel is still closing, and must
  // add nothing to heard.
  driver.tap(name);
  await driver.run(0.5);
  expect(heard).toEqual(expected);
  expect(panel.node.parent).toBeNull();
});

test('a tap outside closes it without an answer', async () => {
  const panel = await ask();
  input.touch('touchstart', 0, 600, 340);
  input.touch('touchend', 0, 600, 340);
  await driver.run(0.5);
  expect([heard, panel.isShowing()]).toEqual([[[]], false]);
});

test('every opening starts afresh, also from its own answer', async () => {
  await ask('知道了', true, () => void ask());
  expect([driver.node('okbtn')?.text, driver.node('cancelbtn')]).toEqual(['知道了', null]);
  driver.tap('okbtn');
  await driver.run(1);
  expect([driver.node('okbtn')?.text, driver.node('cancelbtn')?.text]).toEqual(['确定', '取 消']);
  // Each ask passes an onClose that would write here, so the first question must not report its
  // closing once its answer has opened it anew.
  expect(heard).toEqual([]);
});

test('ticked and accepted, the question about jade is not asked again', async () => {
  setUserDb('shellexchangedontshowdoubleconfirm', false);
  const spend = async (button: string) => {
    commpanelmanager.showShellMoneyxchangeConfirm(owner(), '，换一匹马？', 460, () => void heard.push('spent'));
    await driver.run(0.5);
    // Without the button the question was skipped, and the callback has already run.
    if (!driver.node(button)) return;
    driver.tap('toggle');
    driver.tap(button);
    await driver.run(0.5);
  };
  // A tick counts only together with accepting: after this cancel the question still appears, and
  // only the third call goes through without it.
  await spend('cancelbtn');
  expect(heard).toEqual([]);
  await spend('okbtn');
  await spend('okbtn');
  expect(heard).toEqual(['spent', 'spent']);
  expect(driver.node('okbtn')).toBeNull();
});

// An arrow pointing down puts the bubble above its target: 18 up, with the box's centre another
// half of its height higher.
test.each([
  [Direction.Down, [0, 18], [0, 0.5]],
  [Direction.Up, [0, -18], [0, -0.5]],
  [Direction.Left, [18, 0], [0.5, 0]],
  [Direction.Right, [-18, 0], [-0.5, 0]],
])('a bubble lies beside its target, arrow %i', (direction, place, centre) => {
  const node = buildTip();
  canvas.addChild(node);
  const bubble = node.getComponent(commontipdialog)!;
  bubble.setTipContent('一弦两断<br/>三级');
  bubble.setArrowDirection(direction);
  bubble.arrowTo({ x: 0, y: 0 });
  const box = bubble.background.node;
  expect([box.width, box.height]).toEqual([bubble.richText.node.width + 30, bubble.richText.node.height + 30]);
  // Adding 0 turns -0 into 0, which toEqual would otherwise tell apart.
  expect([node.x, node.y].map((value) => value + 0)).toEqual(place);
  expect([box.x / box.width + 0, box.y / box.height + 0]).toEqual(centre);
});

test('the plus of a currency runs its action once; the amount keeps up', async () => {
  const node = buildLabel();
  const label = node.getComponent(itemlabel)!;
  canvas.addChild(node);
  label.setItemID(ITEMID_MONEY);
  let taps = 0;
  label.setBtnAddCallback(() => taps++);
  driver.tap('btnAdd');
  // 1,864,000 is 186.4 times 万 (10,000), and the fraction is dropped.
  expect([taps, label.lblValue.text]).toEqual([1, '186万']);
  setItemCount(ITEMID_MONEY, 250);
  // The label is checked only after this event, which tells it to read the amount again.
  postEvent(userEvent.pulse);
  expect(label.lblValue.text).toBe('250');
  // Whoever holds more than grows by itself still sees how much that is.
  label.setValue(130, 120);
  expect(label.lblValue.text).toBe('130/120');
});
