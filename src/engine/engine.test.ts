/*
 * Exercises the engine through its public exports, with time and touches supplied by hand. Before
 * each test a fresh 1280 by 720 scene is loaded, and `box` hangs nodes into it. Nothing moves on
 * until `stage.frame` is called with a number of seconds, while `input.touch` plays the finger at
 * scene coordinates with 0, 0 in the middle and y pointing up. Expected values are mostly worked
 * out from those seconds and sizes, so changing one of them means reckoning the results again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  Button,
  Component,
  call,
  delay,
  EditBox,
  Figure,
  input,
  Label,
  Layout,
  moveTo,
  Node,
  on,
  repeat,
  reporter,
  ScrollView,
  sequence,
  services,
  stage,
  type TouchKind,
  wrap,
} from '.';

let scene: Node;
beforeEach(async () => {
  stage.reset();
  scene = new Node('Canvas').setSize(1280, 720);
  // Set anew before every test: the last one swaps it by plain assignment, which `restoreAllMocks`
  // does not undo.
  stage.findScene = async () => () => scene;
  await stage.loadScene('Test');
});
// Gives `reporter.error` its own behaviour back; left silenced, it would hide faults in later
// tests.
afterEach(() => vi.restoreAllMocks());

const box = (name: string, width = 100, height = 100) => {
  const node = new Node(name).setSize(width, height);
  scene.addChild(node);
  return node;
};

test('a component lives through load, start, update and destroy, and a fault in one leaves the rest running', () => {
  const log: string[] = [];
  const error = vi.spyOn(reporter, 'error').mockImplementation((message) => void log.push(message));
  class broken extends Component {
    override update() {
      throw new Error('no');
    }
  }
  class steady extends Component {
    override onLoad() {
      log.push('load');
    }
    override start() {
      log.push('start');
    }
    override update() {
      log.push('update');
    }
    override onDestroy() {
      log.push('destroy');
    }
  }
  const node = new Node('a');
  node.addComponent(broken);
  node.addComponent(steady);
  // Adding components to a node outside the scene runs none of their life-cycle methods;
  // `addChild` below sets them off.
  expect(log).toEqual([]);
  scene.addChild(node);
  stage.frame(0.1);
  node.destroy();
  stage.frame(0.1);
  // The fault of `broken` comes before `start` of `steady`: each component is started just ahead
  // of its own first update, not all of them first. No second `update` shows that a destroyed node
  // gets no further turn.
  expect(log).toEqual(['load', 'broken:', 'start', 'update', 'destroy']);
  expect(error).toHaveBeenCalledTimes(1);
  // A destroyed component can still be looked up; were it gone, the result would be `undefined`
  // and not false.
  expect(node.getComponent('steady')?.isValid).toBe(false);
});

test('timers owe every call that fell into a slow frame, rest while switched off and can be cancelled from inside', () => {
  const timer = box('t').addComponent(Component);
  let calls = 0;
  const tick = () => {
    if (++calls === 3) timer.unschedule(tick);
  };
  timer.schedule(tick, 0.1);
  // 0.25 seconds hold two intervals of 0.1, and 0.05 remains until the third call.
  stage.frame(0.25);
  expect(calls).toBe(2);
  timer.enabled = false;
  stage.frame(1);
  expect(calls).toBe(2);
  timer.enabled = true;
  // The second spent switched off is not made up for. The third call cancels the timer from
  // inside, and `tick` looks for the timer before each further call, so what is still owed is
  // dropped.
  stage.frame(1);
  expect(calls).toBe(3);
});

test('a sequence hands on the time that is left, and repeats do not drift', () => {
  const node = box('m');
  let turns = 0;
  node.runAction(sequence(moveTo(0.1, 10, 0), delay(0.1), moveTo(0.2, 30, 0)));
  // The tag 7 lets `stopActionByTag` end this repetition alone. The call takes no time, so each
  // round lasts 0.1 seconds.
  node.runAction(
    repeat(
      sequence(
        delay(0.1),
        call(() => turns++),
      ),
    ),
    7,
  );
  stage.frame(0.3);
  // 0.1 seconds go to the first move and 0.1 to the delay; the last 0.1 is half of the way from 10
  // to 30.
  expect(node.x).toBeCloseTo(20);
  // Brings the total to 1.001 seconds: ten rounds of 0.1, with a little over so that rounding
  // cannot swallow the tenth.
  stage.frame(0.701);
  expect(node.x).toBe(30);
  expect(turns).toBe(10);
  node.stopActionByTag(7);
  stage.frame(1);
  expect(turns).toBe(10);
});

test('one sequence drives several nodes in turn, and passes by those that have gone', () => {
  const [leader, first, second] = ['leader', 'first', 'second'].map((name) => box(name));
  leader.runAction(sequence(on(first, moveTo(1, 10, 0)), on(second, moveTo(1, 10, 0))));
  stage.frame(0.5);
  first.destroy();
  stage.frame(0.5);
  // `first` stops at 5 when it is destroyed. Its step then hands on the whole second half second,
  // which takes `second` to 5, while the leader that carries the sequence never moves.
  expect([leader.x, first.x, second.x]).toEqual([0, 5, 5]);
});

test('only the topmost node is clicked, and a drag turns the touch over to the list', () => {
  const list = box('list', 200, 100);
  const content = new Node('content').setSize(200, 1000).setAnchor(0.5, 1);
  list.addChild(content);
  const cell = new Node('cell').setSize(200, 100).setPosition(0, -50);
  content.addChild(cell);
  let clicks = 0;
  cell.addComponent(Button).onClick(() => clicks++);
  const scroll = list.addComponent(ScrollView);
  scroll.content = content;
  scroll.place();
  const tap = (x: number, y: number) => {
    input.touch('touchstart', 1, x, y);
    input.touch('touchend', 1, x, y);
  };
  tap(0, 0);
  expect(clicks).toBe(1);
  input.touch('touchstart', 1, 0, -40);
  // The finger travels 80 units on the cell; lifting it there must not count as a click, because
  // the list has taken the touch over.
  for (let y = -40; y <= 40; y += 10) {
    input.touch('touchmove', 1, 0, y);
    stage.frame(1 / 60);
  }
  input.touch('touchend', 1, 0, 40);
  expect(clicks).toBe(1);
  expect(scroll.getScrollOffset().y).toBeGreaterThan(60);
  // Ten seconds of frames, enough for the throw to run out.
  for (let i = 0; i < 600; i++) stage.frame(1 / 60);
  expect(scroll.isScrolling()).toBe(false);
  scroll.scrollToBottom(0.2);
  for (let i = 0; i < 20; i++) stage.frame(1 / 60);
  // The content is 1000 high and the view 100, so the end lies at 900.
  expect(scroll.getScrollOffset().y).toBe(900);
  scroll.scrollToTop();
  // Added after the list and therefore above it; the empty listener makes it take the touch that
  // would have reached the cell.
  const cover = box('cover', 300, 300);
  cover.listen('touchend', () => {});
  tap(0, 0);
  expect(clicks).toBe(1);
});

test('a list that is thrown between two frames runs on; the finger that stops it taps no cell, and a second one changes nothing', () => {
  const list = box('list', 200, 100);
  const content = new Node('content').setSize(200, 3000).setAnchor(0.5, 1);
  const click = vi.fn();
  // As tall as the content, so that a cell lies under the finger wherever the list has run to.
  const cell = new Node('cell').setSize(200, 3000).setPosition(0, -1500);
  cell.addComponent(Button).onClick(click);
  // `addChild` returns the parent, so it is `content`, with the cell in it, that goes into the
  // list.
  list.addChild(content.addChild(cell));
  const scroll = Object.assign(list.addComponent(ScrollView), { content });
  const drag = (id: number, to: number) => input.touch('touchmove', id, 0, to);
  input.touch('touchstart', 1, 0, -40);
  // No frame passes between these touches, so the speed of the throw has to come from the touches
  // themselves.
  for (const y of [-20, 0, 20]) drag(1, y);
  input.touch('touchend', 1, 0, 40);
  const thrown = scroll.getScrollOffset().y;
  for (let i = 0; i < 5; i++) stage.frame(1 / 20);
  expect(scroll.getScrollOffset().y).toBeGreaterThan(thrown + 50);
  input.touch('touchstart', 1, 0, 0);
  input.touch('touchend', 1, 0, 0);
  const stopped = scroll.getScrollOffset().y;
  stage.frame(0.5);
  expect([scroll.getScrollOffset().y, click.mock.calls.length]).toEqual([stopped, 0]);
  input.touch('touchstart', 1, 0, -40);
  drag(1, -20);
  input.touch('touchstart', 2, 50, 0);
  drag(1, 10);
  // The first finger went from -40 to 10, and all 50 units count, although a second one came down
  // in between.
  expect(scroll.getScrollOffset().y).toBe(stopped + 50);
});

test('the same flick throws a list equally far, however seldom a phone draws and hears of the finger', () => {
  /** The finger comes down so much of a frame before the next one, and is lifted after 0.2 seconds and 300 units. */
  const throwList = (rate: number, early: number) => {
    const list = box('list', 200, 800);
    const content = new Node('content').setSize(200, 9000).setAnchor(0.5, 1);
    const scroll = Object.assign(list.addChild(content).addComponent(ScrollView), { content });
    // The finger moves 1500 units a second, and the last argument gives the time of the touch in
    // milliseconds: 0.2 seconds are 300 units and 200 ms.
    const hear = (type: TouchKind, seconds: number) => input.touch(type, 1, 0, 1500 * seconds, 1000 * seconds);
    hear('touchstart', 0);
    // Moves are heard once a frame, the first one `early` of a frame after the touch: at 12 a
    // second and 0.5 they come at about 0.042 and 0.125 seconds.
    for (let at = early / rate; at < 0.2; at += 1 / rate) {
      hear('touchmove', at);
      stage.frame(1 / rate);
    }
    hear('touchmove', 0.2);
    hear('touchend', 0.2);
    const { y } = scroll.getScrollOffset();
    for (let i = 0; i < 5 * rate; i++) stage.frame(1 / rate);
    list.destroy();
    // Only the way run after the finger was lifted; the drag itself is taken off.
    return scroll.getScrollOffset().y - y;
  };
  const usual = throwList(60, 1);
  // Makes sure that the list was really thrown, since the shares below would mean little beside a
  // tiny distance.
  expect(usual).toBeGreaterThan(400);
  for (const rate of [12, 16, 30, 60, 120])
    for (const early of [0.1, 0.5, 1]) {
      const share = throwList(rate, early) / usual;
      expect(Math.abs(share - 1), `${rate} a second, ${early}: ${share}`).toBeLessThan(0.05);
    }
});

test('of two thumbs the one that moves first draws the list, and neither taps what it is drawn over', () => {
  const list = box('list', 200, 100);
  const content = new Node('content').setSize(200, 1000).setAnchor(0.5, 1);
  const click = vi.fn();
  const row = new Node('row').setSize(200, 1000).setPosition(0, -500);
  row.addComponent(Button).onClick(click);
  list.addChild(content.addChild(row));
  const scroll = Object.assign(list.addComponent(ScrollView), { content });
  const offset = () => scroll.getScrollOffset().y;
  for (const id of [1, 2]) input.touch('touchstart', id, 0, -40);
  input.touch('touchmove', 1, 0, -10);
  const drawn = offset();
  expect(drawn).toBeGreaterThan(0);
  input.touch('touchmove', 2, 0, 20);
  // The second thumb has moved 60 units, but the list belongs to the first.
  expect(offset()).toBe(drawn);
  input.touch('touchend', 1, 0, -10);
  // The other one goes on with it.
  input.touch('touchmove', 2, 0, 30);
  // Only the 10 units from 20 to 30 count; what the second thumb moved while the first one drew is
  // not caught up.
  expect(offset()).toBe(drawn + 10);
  input.touch('touchend', 2, 0, 30);
  expect(click).not.toHaveBeenCalled();
});

test('a list whose button was tapped still scrolls by itself, and one that became shorter fills its view', () => {
  const view = box('view', 100, 100).addComponent(ScrollView);
  view.content = new Node('content').setSize(100, 300).setAnchor(0.5, 1);
  const button = new Node('button')
    .setSize(100, 300)
    .addComponent(Button)
    .onClick(() => {});
  button.node.y = -150;
  view.node.addChild(view.content.addChild(button.node));
  input.touch('touchstart', 1, 0, 0);
  input.touch('touchend', 1, 0, 0);
  view.scrollToBottom(0.2);
  for (let i = 0; i < 10; i++) stage.frame(0.03);
  // 300 of content in a view of 100 leave 200 to scroll, and the 0.3 seconds of frames outlast the
  // 0.2 of the scroll.
  expect([view.getScrollOffset().y, view.isScrolling()]).toEqual([200, false]);
  view.content.height = 150;
  view.place();
  // With the content at 150 only 50 can be scrolled, so `place` pulls the offset back from 200.
  expect(view.getScrollOffset().y).toBe(50);
});

// Text, width and the lines expected at size 20. In the first, 三四 would fit into 40, but the comma
// may not begin a line and takes 四 down with it. Brackets likewise stay with what they enclose,
// and an empty line is kept.
test.each([
  ['一二三四，五', 40, ['一二', '三', '四，', '五']],
  ['去（好）吧', 60, ['去', '（好）', '吧']],
  ['hello world', 90, ['hello', 'world']],
  ['一\n\n二', 100, ['一', '', '二']],
])('%s breaks as print does', (text, width, lines) => {
  expect(wrap(text, { font: '', size: 20 }, width)).toEqual(lines);
});

test('a colon behind Chinese letters is as wide as they are, but for a smile', () => {
  const label = box('l', 100, 30).addComponent(Label);
  label.text = '剩余: 3天 12:00 好:)';
  // The colon and its blank become one wide colon after 余; between digits, and before a bracket as
  // in the smile, it stays as typed.
  expect(label.lines).toEqual(['剩余：3天 12:00 好:)']);
});

test('a label shrinks into its box and a row takes the room of its children', () => {
  const label = box('l', 100, 30).addComponent(Label).setStyle({ size: 20, overflow: 'shrink' });
  label.text = '九个字的文字放不下';
  expect(label.textWidth).toBeLessThanOrEqual(101);
  const row = box('row', 0, 50);
  for (const width of [30, 50]) row.addChild(new Node().setSize(width, 20));
  row.addComponent(Layout).set({ kind: 'row', spaceX: 10 });
  stage.frame(0);
  expect(row.width).toBe(90);
  // The row is 30 + 10 + 50 = 90 wide and runs from -45 to 45, which puts the middles of the
  // children at -30 and 20. A hidden child gives up its gap too, hence 50 below.
  expect(row.children.map((child) => child.x)).toEqual([-30, 20]);
  row.children[0].active = false;
  stage.frame(0);
  expect(row.width).toBe(50);
});

// Name, what is shown, and the size of the letters. Nine letters at 11.2 take 100.8, just within
// the allowance of 101; a longer name is cut with an ellipsis instead of shrinking further.
test.each([
  ['听雪', '听雪', 20],
  ['桥头卖伞的老周和猫', '桥头卖伞的老周和猫', 11.2],
  ['桥头卖伞的老周abcd', '桥头卖伞的老周abcd', 11.2],
  ['桥头卖伞的老周和他的灯笼', '桥头卖伞的老周和他…', 11.2],
])('the name %s is written as %s', (name, shown, size) => {
  const label = box('l', 100, 30).addComponent(Label).setStyle({ size: 20, overflow: 'shrink', shortens: true });
  label.text = name;
  expect([label.lines, label.fittedSize, label.text]).toEqual([[shown], size, name]);
  expect(label.textWidth).toBeLessThanOrEqual(101);
});

test('a row closes up when one child comes as another of its size goes', () => {
  const row = box('row', 0, 50);
  for (const active of [false, true, true]) row.addChild(Object.assign(new Node().setSize(30, 20), { active }));
  row.addComponent(Layout).set({ kind: 'row' });
  stage.frame(0);
  const [first, second, third] = row.children;
  // The row's total width stays at 60, so the layout has to notice which children are active and
  // not just how much room they take.
  [first.active, third.active] = [true, false];
  stage.frame(0);
  expect([first.x, second.x]).toEqual([-15, 15]);
});

test('a figure plays, tells its events once and goes on with what is queued', () => {
  const figure = box('f').addComponent(Figure);
  figure.data = {
    key: 'f',
    width: 10,
    height: 10,
    bones: [{ name: 'root' }, { name: 'arm', parent: 'root', x: 10 }],
    slots: [],
    skins: { default: {} },
    animations: {
      hit: {
        duration: 0.5,
        tracks: [
          {
            bone: 'root',
            property: 'angle',
            keys: [
              [0, 0],
              [0.5, 90],
            ],
          },
        ],
        events: [{ time: 0.3, name: 'hurt' }],
      },
      idle: { duration: 1, tracks: [] },
    },
  };
  const log: string[] = [];
  figure.onEvent = (event) => log.push(event);
  figure.onComplete = (name) => log.push(name);
  figure.play('hit');
  figure.queue('idle', true);
  for (let i = 0; i < 4; i++) stage.frame(0.1);
  expect(log).toEqual(['hurt']);
  // After 0.4 of 0.5 seconds the root has turned by 72 of its 90 degrees, and the arm sits 10
  // units out along it.
  expect(figure.poses[1].ty).toBeCloseTo(Math.sin((72 * Math.PI) / 180) * 10);
  for (let i = 0; i < 3; i++) stage.frame(0.1);
  // 0.7 seconds in, `hit` has ended and `hurt` has not been told again; `idle` has taken over.
  expect(log).toEqual(['hurt', 'hit']);
  expect(figure.animation).toBe('idle');
  expect(figure.eventTime('hit', 'hurt')).toBe(0.3);
});

test('an edit box keeps to its length, counted in characters', () => {
  const edit = box('e').addComponent(EditBox);
  edit.maxLength = 3;
  // The second character takes two UTF-16 units, so a cut by string length would have lost 火.
  edit.input('灯𠮷火苗');
  expect(edit.text).toBe('灯𠮷火');
});

test('the letters of an edit box keep their size however long its line gets, and whatever marks are in it', () => {
  const label = box('label', 200, 30).addComponent(Label).setStyle({ size: 20, overflow: 'shrink' });
  const edit = Object.assign(box('e').addComponent(EditBox), { label });
  // Eighteen characters at size 20 are far wider than the 200 of the label, which by its own style
  // would shrink them.
  edit.input('你说:我说:她说:灯说:火说:影说:');
  expect(label.fittedSize).toBe(20);
  edit.focus();
  edit.input(`${edit.text}谁说:`);
  // The end of the line, where one is writing, must be in view, with its colon made wide.
  expect([label.fittedSize, label.lines[0].endsWith('谁说：')]).toEqual([20, true]);
});

test('an edit box lets a phone’s blank go, and is free while nothing that shows lies on its letters', () => {
  const edit = Object.assign(box('e', 300, 50).addComponent(EditBox), { label: box('label', 272, 40).addComponent(Label) });
  edit.node.addChild(edit.label.node);
  edit.focus();
  edit.input('沈青灯 ');
  services.keyboard.close();
  expect([edit.text, edit.focused]).toEqual(['沈青灯', false]);
  const toast = box('toast', 400, 60).addComponent(Label).setStyle({ overflow: 'clip' });
  const isFree = (text: string, y: number, opacity: number) => {
    toast.text = text;
    Object.assign(toast.node, { y, opacity });
    return edit.isFree;
  };
  // The toast is 60 high and the label 40, so they touch when 50 apart: 51 is clear, 40 overlaps
  // by 10. An empty or fully transparent toast does not count, even right on top.
  expect([isFree('', 0, 255), isFree('灯', 51, 255), isFree('灯', 0, 0), isFree('灯', 40, 255)]).toEqual([
    true,
    true,
    true,
    false,
  ]);
});

test('a scene that cannot be loaded leaves the old one running', async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  stage.findScene = () => Promise.reject(new Error('gone'));
  // A failed load is answered with false and does not reject, so a caller has to look at the
  // result.
  expect(await stage.loadScene('Nowhere')).toBe(false);
  expect(stage.scene).toBe(scene);
  expect(scene.activeInHierarchy).toBe(true);
});
