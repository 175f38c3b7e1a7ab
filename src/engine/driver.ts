import { input } from './input';
import type { Node } from './node';
import { breathe, busy, services, settled } from './services';
import { stage } from './stage';
import { Button } from './widgets/button';
import { EditBox } from './widgets/editbox';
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

function visible(node: Node): boolean {
  for (let at: Node | null = node; at; at = at.parent)
    if (!at.active || at.opacity === 0 || at.scaleX === 0 || at.scaleY === 0) return false;
  return true;
}

/** The node of that name that is drawn last. */
export function topmost(name: string): Node | null {
  const search = (node: Node): Node | null => {
    if (!node.activeInHierarchy) return null;
    for (let i = node.children.length - 1; i >= 0; i--) {
      const found = search(node.children[i]);
      if (found) return found;
    }
    return node.name === name && visible(node) ? node : null;
  };
  for (const tree of stage.trees().reverse()) {
    const found = search(tree);
    if (found) return found;
  }
  return null;
}

const textOf = (node: Node): string =>
  [...node.getComponentsInChildren(Label), ...node.getComponentsInChildren(RichText)]
    .filter((label) => label.node.activeInHierarchy && label.text)
    .map((label) => (label instanceof RichText ? label.runs.map((run) => run.text).join('') : label.text))
    .join(' ');

/** Plays the game as a player would: by what is on the screen, through the ordinary input, with a clock that only `run` turns. */
export const driver = {
  /** Pixels of the window for one design unit. */
  scale: () => 1,

  scene: (): string => stage.sceneName,

  node(name: string): Seen | null {
    const node = topmost(name);
    if (!node) return null;
    const box = node.worldBox();
    const scale = driver.scale();
    return {
      x: (stage.size.width / 2 + box.x) * scale,
      y: (stage.size.height / 2 - box.y - box.height) * scale,
      width: box.width * scale,
      height: box.height * scale,
      text: textOf(node),
      enabled: node.getComponent(Button)?.interactable ?? true,
    };
  },

  /** Touches the middle of the node; what lies above it gets the touch. */
  tap(name: string): void {
    const node = topmost(name);
    if (!node) throw new Error(`no visible node ${name}`);
    const { x, y, width, height } = node.worldBox();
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
    box.done(false);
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
