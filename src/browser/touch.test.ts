import { afterEach, expect, test, vi } from 'vitest';
import { Button, Node, stage } from '../engine';
import { listenToTouches } from './touch';

afterEach(() => {
  vi.unstubAllGlobals();
  stage.reset();
});

test('the second tap of a hasty finger leaves alone what the first one has uncovered', () => {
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
  scene.addChild(button('below'));
  scene.addChild(cross);
  stage.keep(scene);
  for (const time of [0, 150, 300]) tap(time);
  expect(taps).toEqual({ below: 0, cross: 3 });
  tap(450);
  expect(taps).toEqual({ below: 0, cross: 3 });
  tap(900);
  expect(taps).toEqual({ below: 1, cross: 3 });
});
