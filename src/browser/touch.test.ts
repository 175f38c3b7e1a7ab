/*
 * Sends made-up pointer and wheel events through listenToTouches and checks which of them reach
 * buttons, lists and plain nodes on the real stage. Two clocks run apart: stage.frame moves the
 * stage's time in seconds, by which a node counts as just shown, while timeStamp gives the
 * milliseconds between taps. A test has to move both to look like a patient player. World and
 * window units are the same here, with the origin in the middle of the nodes.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { Button, Label, Node, ScrollView, stage } from '../engine';
import { setButtonString } from '../shell/nodes';
import { listenToTouches } from './touch';

// All tests share one stage, and a screen left behind by one would still be there for the next.
afterEach(() => {
  vi.unstubAllGlobals();
  stage.screen = null;
  stage.reset();
});

/** Touches on a canvas of which each pixel is a unit; gives back how the browser tells of them. */
function listen(): (type: string, fields: object) => void {
  // These must be in place before listenToTouches runs, which listens on window and document; a
  // touch also asks whether the focused element is an HTMLElement. Each call sets up a new guard,
  // so a test begins without a last tap.
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', new EventTarget());
  vi.stubGlobal('HTMLElement', class {});
  const canvas = Object.assign(new EventTarget(), {
    setPointerCapture() {},
    getBoundingClientRect: () => ({ top: 0 }),
    style: {},
  });
  listenToTouches(canvas as unknown as HTMLCanvasElement, (x, y) => ({ x, y }));
  return (type, fields) => {
    const event = new Event(type);
    // An event's own timeStamp can't be assigned, so the fields are defined over it.
    for (const [name, value] of Object.entries({ clientX: 0, clientY: 0, ...fields }))
      Object.defineProperty(event, name, { value });
    canvas.dispatchEvent(event);
  };
}

test('the mouse wheel turns the list below it, and at its end the one around it', () => {
  const tell = listen();
  const list = (name: string, length: number, ...inside: Node[]) => {
    const node = new Node(name).setSize(100, 100);
    const scroll = node.addComponent(ScrollView);
    scroll.content = new Node('content').setSize(100, length);
    node.addChild(scroll.content);
    for (const each of inside) scroll.content.addChild(each);
    return scroll;
  };
  const inner = list('inner', 150);
  // At the upper end of what the outer one holds.
  const outer = list('outer', 300, inner.node.setPosition(0, 100));
  stage.keep(outer.node);
  const turn = (deltaY: number) => {
    // The wheel's distance is divided by stage.pixels, so multiplying here makes 40 mean 40 units
    // of the list.
    tell('wheel', { deltaX: 0, deltaY: deltaY * stage.pixels, deltaMode: 0 });
    stage.frame(1);
    return [inner, outer].map((each) => Math.round(each.getScrollOffset().y));
  };
  // The inner list can go 150 - 100 = 50 units. The second turn stops there and its rest is lost;
  // only the third, which finds the inner list at its end, moves the outer one. Back up, the inner
  // list goes first again.
  expect([turn(40), turn(40), turn(40), turn(-60)]).toEqual([
    [40, 0],
    [50, 0],
    [50, 40],
    [0, 40],
  ]);
});

test('a hasty finger leaves alone what it has uncovered, what has just come up, and what says something else by now', () => {
  const tell = listen();
  const tap = (timeStamp: number) => {
    for (const type of ['pointerdown', 'pointerup']) tell(type, { timeStamp, pointerId: 1, pointerType: 'touch' });
  };
  const taps = { below: 0, cross: 0 };
  const button = (name: keyof typeof taps, run = () => {}) => {
    const node = new Node(name).setSize(60, 60);
    node.addComponent(Button).onClick(() => {
      taps[name]++;
      run();
    });
    return node;
  };
  const scene = new Node('scene');
  const cross = button('cross', () => {
    cross.active = taps.cross < 3;
  });
  const below = button('below');
  const words = below.addComponent(Label);
  words.text = '免费';
  scene.addChild(below);
  scene.addChild(cross);
  stage.keep(scene);
  tap(0);
  expect(taps).toEqual({ below: 0, cross: 0 });
  stage.frame(1);
  for (const time of [1000, 1150, 1300]) tap(time);
  expect(taps).toEqual({ below: 0, cross: 3 });
  // Both hit the button that the cross has uncovered. 1450 is 150 ms after the last tap, and
  // although refused it restarts the wait, so 1900 is only 450 ms late, less than the 500 a button
  // needs. 2500 is 600 ms late and counts.
  for (const time of [1450, 1900]) tap(time);
  expect(taps).toEqual({ below: 0, cross: 3 });
  tap(2500);
  expect(taps).toEqual({ below: 1, cross: 3 });

  words.text = '20';
  // Refused, 300 ms after a tap on other words. 3400 comes 600 ms later and counts whatever is
  // written there, and 3600 finds the same words again.
  tap(2800);
  words.text = '40';
  tap(3400);
  tap(3600);
  expect(taps).toEqual({ below: 3, cross: 3 });

  // Nor what costs more by now.
  const dear = below.getComponent(Button)!;
  for (const [price, time] of [
    ['1000', 4500],
    ['1000', 4700],
    ['5000', 4900],
    ['5000', 5100],
  ] as const) {
    dear.price = price;
    tap(time);
  }
  // 4500 and 4700 count. A refused tap renews the time but keeps the old words and price, so 5100
  // fails just as 4900 did.
  expect(taps.below).toBe(5);

  // However long the last tap was ago.
  const label = new Node('text');
  label.addComponent(Label).text = '领取';
  below.addChild(label);
  for (const [text, meant] of [
    ['前往', 5],
    ['前往', 6],
  ] as const) {
    stage.frame(1);
    // No frame follows the change, so on the stage's clock the new words have just appeared. The
    // second round sets the same words, which doesn't make them new again.
    setButtonString(below, text);
    tap(5000 * meant);
    expect(taps.below).toBe(meant);
  }
});

test('the other half of a double click doesn’t reach what a question has covered', () => {
  const tell = listen();
  let heard = 0;
  const row = new Node('row').setSize(60, 60);
  row.listen('touchend', () => heard++);
  const question = new Node('question').setSize(60, 60);
  question.addComponent(Button).onClick(() => {
    question.active = false;
  });
  stage.keep(new Node('scene').addChild(row).addChild(question));
  stage.frame(1);
  const clicks = (...times: number[]) => {
    question.active = true;
    for (const time of times) {
      // 0.4 seconds are enough to aim at the question that has just come up again, for which 0.3
      // are needed.
      stage.frame(0.4);
      for (const type of ['pointerdown', 'pointerup'])
        tell(type, { timeStamp: time, pointerId: 1, pointerType: 'mouse', button: 0 });
    }
    return heard;
  };
  // The row is no button and would need only 320 ms, but it lay below the question all along, so
  // the 500 of a button hold: 400 is too soon, 600 is not.
  expect(clicks(1000, 1400)).toBe(0);
  expect(clicks(5000, 5600)).toBe(1);
});

test('no finger means what can’t be seen yet, however often it taps', async () => {
  const tell = listen();
  const panel = new Node('panel').addChild(new Node('button').setSize(60, 60).with(Button));
  let taps = 0;
  panel.children[0].getComponent(Button)!.onClick(() => taps++);
  let rise = () => {};
  const ready = () => new Promise<void>((resolve) => (rise = resolve));
  stage.screen = { follow() {}, draw() {}, ready, rehearse: ready };
  stage.findScene = async () => () => new Node('scene').addChild(panel);
  // Not awaited yet, since the taps have to fall while the screen isn't ready.
  const entered = stage.loadScene('scene');
  await vi.waitFor(() => expect(panel.activeInHierarchy).toBe(true));
  let time = 0;
  /** Impatiently, then after a while. */
  const tap = (...pauses: number[]) => {
    stage.frame(1);
    for (const pause of pauses) {
      time += pause;
      for (const type of ['pointerdown', 'pointerup']) tell(type, { timeStamp: time, pointerId: 1, pointerType: 'touch' });
    }
    return taps;
  };
  expect(tap(1000, 150, 150, 2000)).toBe(0);
  // A message of the whole game lies before the curtain.
  const message = new Node('message').setSize(60, 60).with(Button);
  const answer = vi.fn();
  message.getComponent(Button)!.onClick(answer);
  stage.keep(message);
  expect([tap(1000), answer.mock.calls.length]).toEqual([0, 1]);
  stage.drop(message);
  rise();
  await entered;
  expect(tap(1000)).toBe(1);
  // As a panel does that waits for its pictures.
  panel.shownAt = Number.POSITIVE_INFINITY;
  expect(tap(1000, 150, 2000)).toBe(1);
  panel.shownAt = stage.time;
  expect(tap(1000)).toBe(2);
});

test('quick strokes are all heard, and whoever slips while he taps has tapped all the same', () => {
  const tell = listen();
  /** From one height to another. */
  const touch = (timeStamp: number, from: number, to = from) => {
    const finger = { timeStamp, pointerId: 1, pointerType: 'touch' };
    for (const type of ['pointerdown', 'pointermove', 'pointerup'])
      tell(type, { ...finger, clientY: type === 'pointerdown' ? from : to });
  };
  const list = new Node('list').setSize(100, 100).addComponent(ScrollView);
  list.content = new Node('content').setSize(100, 1000);
  list.node.addChild(list.content);
  const tapped: string[] = [];
  const button = (name: string, height: number, run = () => {}) => {
    const node = new Node(name).setSize(100, height);
    node.addComponent(Button).onClick(() => {
      tapped.push(name);
      run();
    });
    return node;
  };
  for (let i = 0; i < 20; i++) list.content.addChild(button(`${i}`, 50).setPosition(0, 475 - 50 * i));
  stage.keep(list.node);
  stage.frame(1);
  const strokes = (...times: number[]) =>
    times.map((time) => {
      touch(time, -30, 30);
      return Math.round(list.getScrollOffset().y);
    });
  expect(strokes(1000, 1360, 1720, 2080)).toEqual([60, 120, 180, 240]);
  // A finger on a running list would only stop it.
  list.stopAutoScroll();
  // At offset 240 the finger, 80 below the list's upper edge, is at 320 in the content: row 6,
  // from 300 to 350.
  touch(2440, -30);
  expect(tapped).toEqual(['6']);

  // Something else has come up: the first stroke may come too early, but it keeps none of the next ones back.
  list.scrollToOffset({ y: 300 });
  // 2740 is 300 ms after the tap on row 6 and hits row 7, so it is refused. As it moves 60 units,
  // lifting it brings back the tap of 2440 as the last one, and 3100 is 660 ms away from that.
  expect(strokes(2740, 3100, 3460)).toEqual([300, 360, 420]);

  // Rows that come up in a running list are no surprise.
  stage.frame(0.05);
  for (const row of list.content.children) {
    row.active = false;
    row.active = true;
  }
  const { y } = list.getScrollOffset();
  expect(strokes(3820)).toEqual([Math.round(y) + 60]);

  const cover = button('cover', 100, () => {
    cover.active = false;
  });
  list.node.addChild(cover);
  stage.frame(1);
  // A slip of 40 is more than the 24 that would make a stroke of a refused touch, but this one was
  // let in, so input decides, and it remains a tap. The one at 5150 is therefore too soon for the
  // row below.
  touch(5000, -30, 10);
  list.stopAutoScroll();
  touch(5150, -30);
  expect(tapped).toEqual(['6', 'cover']);
});

test('on the curtains beside the stage a finger finds only what lies over all of it', () => {
  stage.resize(800, 280);
  onTestFinished(() => stage.resize(1280, 720));
  const tell = listen();
  const heard: string[] = [];
  const put = (name: string, x: number, width: number) => {
    const node = new Node(name).setSize(width, 600).setPosition(x, 0);
    node.listen('touchend', () => heard.push(name));
    stage.keep(node);
    return node;
  };
  put('story', 0, 2600);
  // Parked beside the stage, where nobody sees it.
  const parked = put('parked', 800, 200);
  stage.frame(1);
  const tap = (timeStamp: number, x: number) => {
    for (const type of ['pointerdown', 'pointerup']) tell(type, { pointerId: 1, timeStamp, clientX: x });
  };
  // 790 is beyond the stage's edge and lies on both nodes. Only the uppermost is asked, and
  // parked, from 700 to 900, doesn't span the stage, so story below it hears nothing either.
  tap(1000, 790);
  expect(heard).toEqual([]);
  parked.destroy();
  tap(3000, 790);
  expect(heard).toEqual(['story']);
});
