import { Container, Graphics, Sprite as PixiSprite, Texture, WebGLRenderer } from 'pixi.js';
import { Component, Mask, Node, type Picture, Sprite, stage } from '../src/engine';
import { openWindow } from '../src/render/window';

const NODES = 3000;
const ROWS = 10000;
const ROW = { width: 300, height: 40 };
const FRAMES = 40;
const ROUNDS = 7;
const SIDE = 24;

const tile: Picture = {
  key: 'bench/tile',
  width: SIDE,
  height: SIDE,
  paint(brush) {
    brush.fillStyle = '#D79A34';
    brush.fillRect(0, 0, SIDE, SIDE);
  },
};
const pathX = (i: number, time: number) => Math.sin(time + i) * 500;
const pathY = (i: number, time: number) => Math.cos(time * 0.7 + i * 1.3) * 300;
const scroll = (frame: number) => (frame * 13) % (ROWS * ROW.height - 600);

type Frame = (count: number) => void;

/** Each mover is a component of its own, as in the game. */
class mover extends Component {
  index = 0;
  override update() {
    this.node.setPosition(pathX(this.index, stage.time), pathY(this.index, stage.time));
  }
}

function ourNodes(): Frame {
  const scene = new Node('Canvas');
  for (let i = 0; i < NODES; i++) {
    const node = new Node();
    node.addComponent(Sprite).picture = tile;
    node.addComponent(mover).index = i;
    scene.addChild(node);
  }
  return show(scene, () => {});
}

function ourList(): Frame {
  const scene = new Node('Canvas');
  const view = new Node('view').setSize(ROW.width, 600);
  view.addComponent(Mask);
  const content = new Node('content').setSize(ROW.width, ROWS * ROW.height).setAnchor(0.5, 1);
  for (let i = 0; i < ROWS; i++) {
    const row = new Node().setSize(ROW.width, ROW.height).setPosition(0, -(i + 0.5) * ROW.height);
    for (const x of [-100, 100]) {
      const part = new Node().setPosition(x, 0);
      part.addComponent(Sprite).picture = tile;
      row.addChild(part);
    }
    content.addChild(row);
  }
  scene.addChild(view.addChild(content));
  return show(scene, (count) => {
    content.y = 300 + scroll(count);
  });
}

function show(scene: Node, move: Frame): Frame {
  stage.findScene = async () => () => scene;
  return (count) => {
    move(count);
    stage.frame(1 / 60);
  };
}

function plainNodes(renderer: WebGLRenderer, texture: Texture): Frame {
  const world = new Container({ x: 640, y: 360 });
  const sprites = Array.from({ length: NODES }, () => world.addChild(new PixiSprite({ texture, anchor: 0.5 })));
  const top = new Container({ children: [world], scale: renderer.width / 1280 });
  return (count) => {
    const time = count / 60;
    sprites.forEach((sprite, i) => {
      sprite.position.set(pathX(i, time), -pathY(i, time));
    });
    renderer.render(top);
  };
}

function plainList(renderer: WebGLRenderer, texture: Texture): Frame {
  const content = new Container();
  for (let i = 0; i < ROWS; i++) {
    const row = content.addChild(new Container({ x: ROW.width / 2, y: (i + 0.5) * ROW.height }));
    for (const x of [-100, 100]) row.addChild(new PixiSprite({ texture, anchor: 0.5, x }));
  }
  const mask = new Graphics().rect(0, 0, ROW.width, 600).fill('#ffffff');
  const view = new Container({ x: 490, y: 60, children: [content, mask], mask });
  const top = new Container({ children: [view], scale: renderer.width / 1280 });
  return (count) => {
    content.y = -scroll(count);
    renderer.render(top);
  };
}

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];

/** Milliseconds a frame, waiting for the graphics card too. */
function time(frame: Frame, renderer: WebGLRenderer, from: number): number {
  const start = performance.now();
  for (let i = 0; i < FRAMES; i++) frame(from + i);
  renderer.gl.readPixels(0, 0, 1, 1, renderer.gl.RGBA, renderer.gl.UNSIGNED_BYTE, new Uint8Array(4));
  return (performance.now() - start) / FRAMES;
}

/** Takes turns, so that whatever else the machine does hits both alike. */
export default async function bench(game: HTMLCanvasElement, plainCanvas: HTMLCanvasElement) {
  await openWindow(game);
  const { display } = await import('../src/render/display');
  const ours = display.renderer!;
  const plain = new WebGLRenderer();
  await plain.init({ canvas: plainCanvas, width: ours.width, height: ours.height, antialias: true, background: '#120805' });
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  tile.paint!(canvas.getContext('2d')!);
  const texture = Texture.from(canvas);
  const results: { name: string; ours: number; plain: number }[] = [];
  for (const [name, build, rival] of [
    [`${NODES} moving nodes`, ourNodes, plainNodes],
    [`a list of ${ROWS} rows`, ourList, plainList],
  ] as const) {
    const [frame, other] = [build(), rival(plain, texture)];
    await stage.loadScene(name);
    time(frame, ours, 0);
    time(other, plain, 0);
    const [mine, theirs]: [number[], number[]] = [[], []];
    for (let round = 1; round <= ROUNDS; round++) {
      mine.push(time(frame, ours, round * FRAMES));
      theirs.push(time(other, plain, round * FRAMES));
      await new Promise((resolve) => setTimeout(resolve));
    }
    results.push({ name, ours: median(mine), plain: median(theirs) });
  }
  return results;
}
