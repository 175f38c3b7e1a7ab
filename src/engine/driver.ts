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

type Box = ReturnType<Node['worldBox']>;

/** What two boxes share; nothing when they only touch. */
function shared(a: Box, b: Box): Box | null {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  const width = Math.min(a.x + a.width, b.x + b.width) - x;
  const height = Math.min(a.y + a.height, b.y + b.height) - y;
  // A node without a size of its own is where its place is.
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

/** The node of that name that is drawn last. */
export function topmost(name: string): Node | null {
  const search = (node: Node): Node | null => {
    if (!node.activeInHierarchy) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const found = search(node.children[i]);
      if (found) return found;
    }
    return node.name === name && seenPart(node) ? node : null;
  };
  for (const tree of stage.trees().reverse()) {
    const found = search(tree);
    if (found) return found;
  }
  return null;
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
      x: (stage.size.width / 2 + box.x) * scale,
      y: (stage.size.height / 2 - box.y - box.height) * scale,
      width: box.width * scale,
      height: box.height * scale,
      text: textOf(node),
      enabled: node.getComponent(Button)?.interactable ?? true,
    };
  },

  /** Touches the middle of what is seen of the node; what lies above it gets the touch. */
  tap(name: string): void {
    const node = topmost(name);
    if (!node) throw new Error(`no visible node ${name}`);
    const { x, y, width, height } = seenPart(node)!;
    const [atX, atY] = [x + width / 2, y + height / 2];
    input.touch('touchstart', 0, atX, atY);
    input.touch('touchend', 0, atX, atY);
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
