/*
 * A text field that shows its value through a label and gets its letters from the keyboard
 * service. A tap focuses it and opens the keyboard, input() takes over changed text, and done()
 * ends the writing. The value is kept whole, while the label gets dots for a password or only the
 * part of a long line that fits.
 */
import { Component, Visual } from '../component';
import type { TouchEvent } from '../input';
import type { Node, Point } from '../node';
import { services, type TextField } from '../services';
import { stage } from '../stage';
import { typeset } from '../text';
import { Label } from './label';

type Box = ReturnType<Node['worldBox']>;

const overlaps = (a: Box, b: Box): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

/** Whether the node or something on it shows anything in the box. */
function showsIn(box: Box, node: Node): boolean {
  // Opacity 0 hides the children too, so the whole branch is skipped.
  if (!node.active || !node.opacity) return false;
  // A label without text covers nothing.
  const isSeen = node.components.some((part) => part instanceof Visual && part.enabled && !(part instanceof Label && !part.text));
  return (isSeen && overlaps(node.worldBox(), box)) || node.children.some((child) => showsIn(box, child));
}

/** Takes a text from the keyboard. */
export class EditBox extends Component implements TextField {
  label!: Label;
  /** Shown while the box is empty. */
  hint: Label | null = null;
  kind: TextField['kind'] = 'text';
  autofill = '';
  maxLength = 100;
  onChanged: ((text: string) => void) | null = null;
  onBegan: (() => void) | null = null;
  onEnded: ((text: string) => void) | null = null;
  focused = false;
  isProposed = false;
  private value = '';

  get text(): string {
    return this.value;
  }
  set text(text: string) {
    // Cuts by code points, so a surrogate pair is never split. Setting the text this way doesn't
    // call `onChanged`; input() does.
    this.value = [...text].slice(0, this.maxLength).join('');
    this.refresh();
  }

  override onLoad(): void {
    this.refresh();
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      this.focus(event.point);
    });
  }
  override onDisable(): void {
    if (this.focused) services.keyboard.close();
  }

  /** A finger means the place between two letters that it has touched. */
  focus(touched?: Point): void {
    if (this.focused) return;
    // Measured before `focused` is set, because the refresh may then change which end of a long
    // line the label shows.
    const cursor = touched && this.lettersBefore(touched);
    this.focused = true;
    this.refresh();
    this.onBegan?.();
    services.keyboard.open(this, cursor);
  }
  private lettersBefore(point: Point): number {
    const { label, value } = this;
    if (this.kind === 'lines' || this.kind === 'password') return value.length;
    const { node, style } = label;
    const free = style.align === 'center' ? (node.width - label.textWidth) / 2 : 0;
    // From the node's anchor to the left edge of the text: centred text starts half the free width
    // further in.
    const x = node.toNode(point).x + node.width * node.anchorX - free;
    const font = label.fontAt();
    let before = '';
    for (const letter of value) {
      // The middle of a letter decides: with letters 10 wide, a touch at 14 passes the first (5)
      // but not the second (15), so the cursor goes behind one letter.
      if (services.measure(before, font) + services.measure(letter, font) / 2 > x) break;
      before += letter;
    }
    // Counts UTF-16 units, not letters: an emoji may count as two.
    return before.length;
  }
  get isFree(): boolean {
    const box = this.label.node.worldBox();
    for (let node: Node | null = this.node; node; node = node.parent) {
      // Later siblings are taken as lying on top, at each level up to the trees of the stage; one
      // that shows something over the label, or an ancestor that isn't fully opaque, makes the box
      // not free.
      const row: readonly Node[] = node.parent?.children ?? stage.trees();
      if (node.opacity < 255 || row.slice(row.indexOf(node) + 1).some((later) => showsIn(box, later))) return false;
    }
    return true;
  }
  input(text: string): void {
    const before = this.value;
    this.text = text;
    // Compared after the cut to `maxLength`, so letters beyond the limit report no change.
    if (this.value === before) return;
    this.isProposed = false;
    this.onChanged?.(this.value);
  }
  done(): void {
    if (!this.focused) return;
    // Cleared first, so that a second call does nothing and the refresh shows the start of the
    // line again.
    this.focused = false;
    // Phones put a blank behind a word that they know.
    if (this.kind === 'text') this.input(this.value.trim());
    this.refresh();
    this.onEnded?.(this.value);
  }

  override lateUpdate(): void {
    if (this.focused) services.keyboard.follow();
  }
  private refresh(): void {
    const shown = this.kind === 'password' ? '●'.repeat([...this.value].length) : this.value;
    if (this.label) this.label.text = this.tail(shown);
    if (this.hint) this.hint.node.active = !this.value && !this.focused;
  }
  /** The end of a long line stays in sight while writing. */
  private tail(text: string): string {
    const { label } = this;
    if (this.kind === 'lines' || label.node.width <= 0) return text;
    const letters = [...text];
    // While writing, letters go from the front, otherwise from the end; one always stays, however
    // narrow the label.
    while (letters.length > 1 && services.measure(typeset(letters.join('')), label.fontAt()) > label.node.width)
      this.focused ? letters.shift() : letters.pop();
    return letters.join('');
  }
}
