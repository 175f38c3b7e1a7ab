import { Component } from '../component';
import { nodeAt } from '../input';
import { services } from '../services';
import type { Button } from './button';
import { EditBox } from './editbox';

/** Forms on the stage, the one shown last at the end. */
const shown = new Set<Form>();

/** Whether a finger in its middle would reach the button. */
function isInFront({ node }: Button): boolean {
  const { x, y, width, height } = node.worldBox();
  const hit = nodeAt({ x: x + width / 2, y: y + height / 2 });
  return hit !== null && node.contains(hit);
}

/**
 * What the keyboard does for a panel: Tab goes round its edit boxes, Enter to the next empty one and at last presses a
 * button, Escape another. `dialogPanel(…).with(Form, { submit: btnOK, leave: btnCancel })`
 */
export class Form extends Component {
  submit!: Button;
  leave?: Button;

  /** The form that keys are meant for, if any. */
  static get front(): Form | undefined {
    return [...shown].findLast((form) => isInFront(form.submit));
  }

  override onEnable(): void {
    shown.add(this);
  }
  override onDisable(): void {
    shown.delete(this);
  }

  private get boxes(): EditBox[] {
    return this.node.getComponentsInChildren(EditBox).filter(({ node }) => node.activeInHierarchy);
  }
  /** The box that is still to be filled in behind the present one. */
  get nextEmpty(): EditBox | undefined {
    const { boxes } = this;
    // On the way from one to the next, both are open.
    return boxes.slice(boxes.findLastIndex((box) => box.focused) + 1).find((box) => !box.text);
  }

  private readonly keys: Record<string, (back: boolean) => boolean> = {
    Tab: (back) => {
      const { boxes } = this;
      const at = boxes.findIndex((box) => box.focused);
      const next = back ? boxes.at(Math.max(at, 0) - 1) : boxes[(at + 1) % boxes.length];
      next?.focus();
      return next !== undefined;
    },
    Enter: () => {
      const { nextEmpty } = this;
      if (nextEmpty) nextEmpty.focus();
      else {
        services.keyboard.close();
        this.submit.click();
      }
      return true;
    },
    Escape: () => {
      this.leave?.click();
      return this.leave !== undefined;
    },
  };
  /** Tells whether the key meant something here; `back` is Shift. */
  press(key: string, back = false): boolean {
    return this.keys[key]?.(back) ?? false;
  }
}
