import { afterEach, expect, test, vi } from 'vitest';
import { Button, Label, Node, stage } from '../engine';
import { setButtonString } from '../shell/nodes';
import { listenToTouches } from './touch';

afterEach(() => {
  vi.unstubAllGlobals();
  stage.reset();
});

test('a hasty finger leaves alone what it has uncovered, what has just come up, and what says something else by now', () => {
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', new EventTarget());
  vi.stubGlobal('HTMLElement', class {});
  const canvas = Object.assign(new EventTarget(), {
    setPointerCapture() {},
    getBoundingClientRect: () => ({ top: 0 }),
    style: {},
  });
  listenToTouches(canvas as unknown as HTMLCanvasElement, (x, y) => ({ x, y }));
  const tap = (timeStamp: number) => {
    for (const type of ['pointerdown', 'pointerup']) {
      const event = new Event(type);
      for (const [name, value] of Object.entries({ timeStamp, clientX: 0, clientY: 0, pointerId: 1, pointerType: 'touch' }))
        Object.defineProperty(event, name, { value });
      canvas.dispatchEvent(event);
    }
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
  for (const time of [1450, 1900]) tap(time);
  expect(taps).toEqual({ below: 0, cross: 3 });
  tap(2500);
  expect(taps).toEqual({ below: 1, cross: 3 });

  words.text = '20';
  tap(2800);
  words.text = '40';
  tap(3400);
  tap(3600);
  expect(taps).toEqual({ below: 3, cross: 3 });

  // However long the last tap was ago.
  const label = new Node('text');
  label.addComponent(Label).text = '领取';
  below.addChild(label);
  for (const [text, meant] of [
    ['前往', 3],
    ['前往', 4],
  ] as const) {
    stage.frame(1);
    setButtonString(below, text);
    tap(5000 * meant);
    expect(taps.below).toBe(meant);
  }
});
