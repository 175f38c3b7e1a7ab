import { Component } from '../component';
import { services, type TextField } from '../services';
import { typeset } from '../text';
import type { Label } from './label';

/** Takes a text from the keyboard. */
export class EditBox extends Component implements TextField {
  label: Label | null = null;
  /** Shown while the box is empty. */
  hint: Label | null = null;
  kind: TextField['kind'] = 'text';
  autofill = '';
  maxLength = 100;
  onChanged: ((text: string) => void) | null = null;
  onBegan: (() => void) | null = null;
  onEnded: ((text: string) => void) | null = null;
  focused = false;
  private value = '';

  get text(): string {
    return this.value;
  }
  set text(text: string) {
    this.value = [...text].slice(0, this.maxLength).join('');
    this.refresh();
  }

  override onLoad(): void {
    this.refresh();
    this.node.listen('touchend', (event: { stopPropagation(): void }) => {
      event.stopPropagation();
      this.focus();
    });
  }
  override onDisable(): void {
    if (this.focused) services.keyboard.close();
  }

  focus(): void {
    if (this.focused) return;
    this.focused = true;
    this.blink = 0;
    this.refresh();
    this.onBegan?.();
    services.keyboard.open(this);
  }
  box() {
    return this.node.worldBox();
  }
  input(text: string): void {
    const before = this.value;
    this.text = text;
    if (this.value !== before) this.onChanged?.(this.value);
  }
  done(): void {
    if (!this.focused) return;
    this.focused = false;
    this.refresh();
    this.onEnded?.(this.value);
  }

  private blink = 0;
  override update(dt: number): void {
    if (!this.focused) return;
    const before = Math.floor(this.blink * 2) % 2;
    this.blink += dt;
    if (Math.floor(this.blink * 2) % 2 !== before) this.refresh();
  }
  private refresh(): void {
    const shown = this.kind === 'password' ? '●'.repeat([...this.value].length) : this.value;
    const cursor = this.focused && Math.floor(this.blink * 2) % 2 === 0 ? '|' : '';
    if (this.label) this.label.text = this.tail(shown) + cursor;
    if (this.hint) this.hint.node.active = !this.value && !this.focused;
  }
  /** The end of a long line stays in sight while writing. */
  private tail(text: string): string {
    const label = this.label!;
    if (this.kind === 'lines' || label.node.width <= 0) return text;
    const letters = [...text];
    const cursor = this.focused ? '|' : '';
    while (letters.length > 1 && services.measure(typeset(letters.join('') + cursor), label.fontAt()) > label.node.width)
      this.focused ? letters.shift() : letters.pop();
    return letters.join('');
  }
}
