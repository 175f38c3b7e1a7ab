import { GXMusic } from '../../data/gxmusic';
import { Component, Label, type Node } from '../../engine';
import { postEffect } from '../music';

/** Minus, plus, least and most: how many of something the player wants. */
export class selectcountctrl extends Component {
  btnmin?: Node;
  btnmax?: Node;
  max = 1;
  current = 1;
  /** Step of minus and plus. */
  changenum = 1;
  /** In fast mode the steps are larger, but no more than this can be chosen at once. */
  fastmodemax = 100;
  fastmodechangenum = 5;

  private fastmode = false;
  private automute = false;
  private target: unknown = this;
  private callback: (count: number) => void = this.refreshLblNumString;

  private get lblNum(): Label | null {
    return this.node.getChild('numbg')?.getChild('numlab')?.getComponent(Label) ?? null;
  }

  setData(max: number, current: number): void {
    if (max < 0) return;
    this.max = this.fastmode ? Math.min(max, this.fastmodemax) : max;
    this.current = this.fastmode ? Math.min(this.changenum, this.max) : current;
    this.refreshLblNumString();
  }
  setFastMode(on: boolean): void {
    this.fastmode = on;
    this.changenum = on ? this.fastmodechangenum : 1;
    if (on) this.max = Math.min(this.max, this.fastmodemax);
  }
  setChangeNum(step: number): void {
    this.changenum = step;
  }
  setShowMinAndMax(visible: boolean): void {
    if (this.btnmin) this.btnmin.active = visible;
    if (this.btnmax) this.btnmax.active = visible;
  }
  /** Told of every change by a button; it then refreshes the number itself. */
  setCallBack(target: unknown, callback: (count: number) => void): void {
    this.target = target;
    this.callback = callback;
  }
  refreshLblNumString(): void {
    if (this.lblNum) this.lblNum.text = String(this.current);
  }

  private change(count: number): void {
    this.current = count;
    if (!this.automute) postEffect(GXMusic.Tap);
    this.automute = false;
    this.callback.call(this.target, count);
  }
  onBtnClickMinus(): void {
    if (this.max && this.current > this.changenum) this.change(Math.max(1, this.current - this.changenum));
  }
  onBtnClickPlus(): void {
    if (this.max && this.current < this.max) this.change(Math.min(this.max, this.current + this.changenum));
  }
  /** `mute`: an owner chooses the most for the player, without a click to be heard. */
  onBtnClickMax(_event?: unknown, mute = false): void {
    if (!this.max || this.current >= this.max) return;
    this.automute = mute === true;
    this.change(this.max);
  }
  onBtnClickMin(): void {
    if (this.max) this.change(Math.min(this.max, this.fastmode ? this.fastmodechangenum : 1));
  }
}
