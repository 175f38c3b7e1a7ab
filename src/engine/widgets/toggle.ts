import { Component } from '../component';
import type { Node } from '../node';
import { Button } from './button';

/** A button that stays in or out. */
export class Toggle extends Button {
  /** Seen while checked, and only then. */
  mark: Node | null = null;
  /** Seen while not checked. */
  unmark: Node | null = null;
  onChange: ((toggle: Toggle) => void) | null = null;
  private isOn = false;
  private row: ToggleGroup | null = null;

  /** It belongs to its group at once: what is checked before the first frame counts too. */
  get group(): ToggleGroup | null {
    return this.row;
  }
  set group(group: ToggleGroup | null) {
    this.row?.remove(this);
    this.row = group;
    group?.add(this);
  }
  get checked(): boolean {
    return this.isOn;
  }
  set checked(value: boolean) {
    this.set(value, false);
  }

  override onLoad(): void {
    super.onLoad();
    this.zoom = 1;
    this.group ??= this.node.parent?.getComponent(ToggleGroup) ?? null;
    // Before all others, so that they find it as it is now.
    this.handlers.unshift(() => this.set(!this.isOn, true));
    this.showMark();
  }
  override onDestroy(): void {
    this.group?.remove(this);
  }

  /** Changes it, and tells the listener when a finger did. */
  set(value: boolean, tell: boolean): void {
    if (value === this.isOn || (!value && tell && this.group && !this.group.mayBeEmpty)) return;
    this.isOn = value;
    this.showMark();
    if (value) this.group?.chosen(this);
    if (tell) this.onChange?.(this);
  }
  private showMark(): void {
    if (this.mark) this.mark.active = this.isOn;
    if (this.unmark) this.unmark.active = !this.isOn;
  }
}

/** Of its toggles one is checked at a time. */
export class ToggleGroup extends Component {
  mayBeEmpty = false;
  readonly toggles: Toggle[] = [];

  add(toggle: Toggle): void {
    if (!this.toggles.includes(toggle)) this.toggles.push(toggle);
  }
  remove(toggle: Toggle): void {
    const index = this.toggles.indexOf(toggle);
    if (index >= 0) this.toggles.splice(index, 1);
  }
  chosen(toggle: Toggle): void {
    for (const other of this.toggles) if (other !== toggle && other.checked) other.checked = false;
  }
  get current(): Toggle | null {
    return this.toggles.find((toggle) => toggle.checked) ?? null;
  }
}
