/*
 * Builds the same pictures twice, with the game's engine and with bare PixiJS, so that the cost of
 * a frame can be compared. `open` prepares the renderer, builds the case of the given name and
 * gets back a function that shows one frame; `run` calls it with a number that keeps growing. Both
 * sides share the tile, the paths, the scrolling and the sizes, so a change to one side's scene
 * has to be made on the other too.
 */
import { Container, Graphics, Sprite as PixiSprite, Texture } from 'pixi.js';
import { Component, Mask, Node, type Picture, Sprite, stage } from '../src/engine';
import { display } from '../src/render/display';
import { pictures } from '../src/render/pictures';
import { openWindow } from '../src/render/window';

const NODES = 3000;
const ROWS = 10000;
const ROW = { width: 300, height: 40 };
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
/**
 * With the centre at 640, 360 these swings of 500 and 300 keep each sprite on the screen, so none
 * drops out of the work.
 */
const pathX = (i: number, time: number) => Math.sin(time + i) * 500;
const pathY = (i: number, time: number) => Math.cos(time * 0.7 + i * 1.3) * 300;
/**
 * Starts again before the end of the list comes into the view: the range is 400000 - 600 = 399400,
 * so frame 30723 is at 399399 and the next one at 12.
 */
const scroll = (frame: number) => (frame * 13) % (ROWS * ROW.height - 600);

/** Shows the frame of that number. */
type Frame = (count: number) => void;

// ---- the game's way

/** Each mover is a component of its own, as in the game. */
class mover extends Component {
  index = 0;
  override update() {
    this.node.setPosition(pathX(this.index, stage.time), pathY(this.index, stage.time));
  }
}

async function show(scene: Node, move: Frame): Promise<Frame> {
  // The scene is made by hand, so the search for it is replaced before `loadScene` asks.
  stage.findScene = async () => () => scene;
  await stage.loadScene('bench');
  return (count) => {
    move(count);
    stage.frame(1 / 60);
  };
}

function ourNodes(moving: number): Promise<Frame> {
  const scene = new Node('Canvas');
  for (let i = 0; i < NODES; i++) {
    const node = new Node().setPosition(pathX(i, 0), pathY(i, 0));
    node.addComponent(Sprite).picture = tile;
    // With 1 every index passes, with 0.1 only those ending in 0, which are 300 of 3000, and with
    // 0 none.
    if (i % 10 < moving * 10) node.addComponent(mover).index = i;
    scene.addChild(node);
  }
  return show(scene, () => {});
}

function ourList(): Promise<Frame> {
  const scene = new Node('Canvas');
  const view = new Node('view').setSize(ROW.width, 600);
  view.addComponent(Mask);
  // Anchored at its top edge, so that the rows go down from 0: the first has its middle at -20.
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
    // 300 is half the height of the view, which puts the top of the list at the top of the view in
    // frame 0.
    content.y = 300 + scroll(count);
  });
}

// ---- the same with nothing but PixiJS

function plainTile(): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  tile.paint!(canvas.getContext('2d')!);
  return Texture.from(canvas);
}

function plain(world: Container, move: Frame): Frame {
  const renderer = display.renderer!;
  // Places are given for a screen 1280 wide; a renderer 320 wide shows them at a quarter.
  const top = new Container({ children: [world], scale: renderer.width / 1280 });
  return (count) => {
    move(count);
    renderer.render(top);
  };
}

function plainNodes(moving: number): Frame {
  const texture = plainTile();
  const world = new Container({ x: 640, y: 360 });
  // PixiJS counts y downwards and the game upwards, hence the minus here and in the moves.
  const sprites = Array.from({ length: NODES }, (_, i) =>
    world.addChild(new PixiSprite({ texture, anchor: 0.5, x: pathX(i, 0), y: -pathY(i, 0) })),
  );
  const movers = sprites.map((sprite, i) => ({ sprite, i })).filter(({ i }) => i % 10 < moving * 10);
  return plain(world, (count) => {
    const time = count / 60;
    for (const { sprite, i } of movers) sprite.position.set(pathX(i, time), -pathY(i, time));
  });
}

function plainList(): Frame {
  const texture = plainTile();
  const content = new Container();
  for (let i = 0; i < ROWS; i++) {
    const row = content.addChild(new Container({ x: ROW.width / 2, y: (i + 0.5) * ROW.height }));
    for (const x of [-100, 100]) row.addChild(new PixiSprite({ texture, anchor: 0.5, x }));
  }
  const mask = new Graphics().rect(0, 0, ROW.width, 600).fill('#ffffff');
  // 490 is 640 - 150 and 60 is 360 - 300, so this view lies in the middle like the game's.
  const view = new Container({ x: 490, y: 60, children: [content, mask], mask });
  return plain(view, (count) => {
    content.y = -scroll(count);
  });
}

// ---- the clock

const cases: Record<string, () => Frame | Promise<Frame>> = {
  'ours all': () => ourNodes(1),
  'ours tenth': () => ourNodes(0.1),
  'ours rest': () => ourNodes(0),
  'ours list': ourList,
  'plain all': () => plainNodes(1),
  'plain tenth': () => plainNodes(0.1),
  'plain rest': () => plainNodes(0),
  'plain list': plainList,
};

export interface Bench {
  run(frames: number): void;
  /** Lets the graphics card finish, so that nobody has to wait for it in the next run. */
  settle(): void;
}

/** Both sides draw with the game's own renderer and its settings. */
export async function open(canvas: HTMLCanvasElement, name: string): Promise<Bench> {
  pictures.budget = Number.POSITIVE_INFINITY;
  // Has to come before the case is built, because the plain cases take the renderer from
  // `display`.
  await openWindow(canvas);
  const gl = display.renderer!.gl;
  const frame = await cases[name]();
  // Only the page's own work is measured: the graphics card gets every call, but with nothing to draw.
  const draw = gl.drawElements.bind(gl);
  gl.drawElements = (mode, _count, type, offset) => draw(mode, 0, type, offset);
  let count = 0;
  return {
    run(frames) {
      for (let i = 0; i < frames; i++) frame(count++);
    },
    settle() {
      // Reading a pixel back makes the page wait until everything drawn before is done.
      gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
    },
  };
}
