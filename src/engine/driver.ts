import { clips, input } from './input';
import type { Node } from './node';
import { breathe, busy, services, settled } from './services';
import { stage } from './stage';
import { Button } from './widgets/button';
import { EditBox } from './widgets/editbox';
import { Form } from './widgets/form';
import { Label } from './widgets/label';
import { RichText } from './widgets/richtext';

/** What a player sees of a node; place and size in pixels of the window, from its upper left. */
export interface Seen {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly text: string;
  readonly enabled: boolean;
}

const STEP = 1 / 30;
/** No finger stands still: how far one strays in a tap, in pixels of the window. */
const STRAY = 9;

type Box = ReturnType<Node['worldBox']>;

/** What two boxes share; nothing when they only touch. */
function shared(a: Box, b: Box): Box | null {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  const width = Math.min(a.x + a.width, b.x + b.width) - x;
  const height = Math.min(a.y + a.height, b.y + b.height) - y;
  // A node without a size counts as the point at which it stands.
  return width < 0 || height < 0 || (width === 0 && a.width > 0) || (height === 0 && a.height > 0)
    ? null
    : { x, y, width, height };
}

/** The part of the node that can be seen: lists show their rows only in their window. */
function seenPart(node: Node): Box | null {
  let box: Box | null = node.worldBox();
  for (let at: Node | null = node; at && box; at = at.parent) {
    if (!at.active || at.opacity === 0 || at.scaleX === 0 || at.scaleY === 0) return null;
    if (clips.has(at)) box = shared(box, at.worldBox());
  }
  return box;
}

/** Whether a node is meant by `button`, or by `row/button`: the button somewhere in that row. */
function isNamed(node: Node, path: string): boolean {
  const names = path.split('/');
  if (node.name !== names.pop()) return false;
  for (let at = node.parent; at && names.length; at = at.parent) if (at.name === names.at(-1)) names.pop();
  return !names.length;
}

/** What is seen of that name, the last drawn first. */
function* named(path: string, nodes = stage.trees()): Generator<Node> {
  for (let i = nodes.length - 1; i >= 0; i--) {
    const node = nodes[i];
    if (!node.activeInHierarchy) continue;
    yield* named(path, node.children);
    if (isNamed(node, path) && seenPart(node)) yield node;
  }
}

/** The node of that name that is drawn last. */
export const topmost = (path: string): Node | null => named(path).next().value ?? null;

/** One of several of the same name, counted as one reads: from above, and from the left. */
function placed(path: string, place: number): Node | undefined {
  const boxes = [...named(path)].map((node) => ({ node, ...node.worldBox() }));
  const sameLine = (a: Box, b: Box) => Math.abs(a.y - b.y) < Math.min(a.height, b.height) / 2;
  return boxes.sort((a, b) => (sameLine(a, b) ? a.x - b.x : b.y - a.y))[place]?.node;
}

const textOf = (node: Node): string =>
  [...node.getComponentsInChildren(Label), ...node.getComponentsInChildren(RichText)]
    .filter((label) => label.node.activeInHierarchy && label.text && seenPart(label.node))
    .map((label) => (label instanceof RichText ? label.runs.map((run) => run.text).join('') : label.text))
    .join(' ');

/** Plays the game as a player would: by what is on the screen, through the ordinary input, with a clock that only `run` turns. */
export const driver = {
  scene: (): string => stage.sceneName,

  node(name: string): Seen | null {
    const node = topmost(name);
    if (!node) return null;
    const box = node.worldBox();
    const scale = stage.pixels;
    return {
      x: stage.window.width / 2 + box.x * scale,
      y: stage.window.height / 2 - (box.y + box.height) * scale,
      width: box.width * scale,
      height: box.height * scale,
      text: textOf(node),
      enabled: node.getComponent(Button)?.interactable ?? true,
    };
  },

  /**
   * Touches the middle of what is seen of the node; what lies above it gets the touch. Of several of one name it is the last
   * drawn, or the one in a row, `tap('gift_3/btnget')`, or the one at a place, from 0: `tap('btnget', 2)`.
   */
  tap(name: string, place?: number): void {
    const node = place === undefined ? topmost(name) : placed(name, place);
    if (!node) throw new Error(`no visible node ${name}${place === undefined ? '' : ` at place ${place}`}`);
    const { x, y, width, height } = seenPart(node)!;
    const [atX, atY] = [x + width / 2, y + height / 2];
    input.touch('touchstart', 0, atX, atY);
    for (const kind of ['touchmove', 'touchend'] as const) input.touch(kind, 0, atX, atY - STRAY / stage.pixels);
  },

  /** Taps the edit box, writes the text in place of the old one and leaves it. */
  type(name: string, text: string): void {
    const box = topmost(name)?.getComponentInChildren(EditBox);
    if (!box) throw new Error(`no visible edit box ${name}`);
    driver.tap(name);
    if (!box.focused) throw new Error(`${name} is covered`);
    box.input(text);
    services.keyboard.close();
  },

  /** Presses Tab, Enter or Escape; `back` is Shift. */
  press(key: string, back = false): void {
    Form.front?.press(key, back);
  },
  /** Writes into the edit box that has the cursor. */
  write(text: string): void {
    const boxes = stage.trees().flatMap((tree) => tree.getComponentsInChildren(EditBox));
    const box = boxes.find(({ focused }) => focused);
    if (!box) throw new Error('no edit box has the cursor');
    box.input(text);
  },

  /** Turns the clock, waiting for loads and replies on the way. */
  async run(seconds: number): Promise<void> {
    for (let left = seconds; left > 1e-6; left -= STEP) {
      stage.frame(Math.min(STEP, left), false);
      await (busy() ? settled() : breathe());
    }
    await settled();
    // Letters that have just arrived may move what stands around them.
    for (let rounds = 0; stage.changed.length > 0 && rounds < 4; rounds++) {
      stage.frame(0, false);
      await settled();
    }
    stage.frame(0);
  },
};
