/*
 * Moves a main bar and an optional front bar to new values, independently of each other.
 * `setPercent` and `setFrontPercent` either set the value at once or store a change that `update`
 * carries on. Steps of the main bar go through `show`, which keeps fill, marker and callback
 * together. Labels, marker and effects are optional and skipped when absent.
 */
import {
  ClipPlayer,
  Component,
  type Label,
  type Node,
  Particles,
  type Picture,
  type ProgressBar,
  type RichText,
  type Sprite,
} from '../../engine';
import type { Prefab } from './cells';

/** A change of a bar that is under way. */
interface Growth {
  from: number;
  /**
   * May be above 1, as in a bar that is more than full.
   */
  to: number;
  useTime: number;
}

/**
 * So near to its target a change counts as finished.
 */
const CLOSE = 0.001;

/** A bar that grows to its new value, with the value written on it and a marker at its head. */
export class progressbar extends Component {
  progressBar!: ProgressBar;
  /** Drawn over the first bar. */
  frontprogress?: ProgressBar;
  head?: Node;
  headOffset = 0;
  lab?: Label;
  richtextlab?: RichText;
  barsprite?: Sprite;
  /** Window over the effects on the filled part. */
  maskAnim?: Node;
  prfbAnimIdle?: Prefab;
  prfbAnimFill?: Prefab;
  /** Flashes when the value changes. */
  animFlashNode?: Node;
  /** Seconds of a change. */
  duration = 0.2;

  private isVertical = false;
  /**
   * Null at rest. A new change replaces one under way.
   */
  private main: Growth | null = null;
  private front: Growth | null = null;
  private fillEffect: Node | null = null;
  private precentCallfn: ((value: number) => void) | null = null;

  override onLoad(): void {
    const mask = this.maskAnim;
    if (!mask) return;
    const place = (prefab: Prefab | undefined, y: number): Node | null => {
      if (!prefab) return null;
      // Minus the window's own x, so that the effect lies at x 0 of the window's parent.
      const node = prefab().setPosition(-mask.x, y);
      mask.addChild(node);
      return node;
    };
    place(this.prfbAnimIdle, -1.5);
    // Kept because animated changes start it again; the idle effect isn't touched after this.
    this.fillEffect = place(this.prfbAnimFill, 0);
  }

  setMaxAndCurrent(max: number, current: number, animate = false): void {
    // Nothing can be divided by 0, so text and fill stay as they were.
    if (!max) return;
    this.setLabString(`${current}/${max}`);
    this.setRichTextLabString(`${current}/${max}`);
    // The text already shows the new value while the bar is still growing.
    this.setPercent(current / max, animate);
  }

  setPercent(value: number, animate = false): void {
    if (!animate) {
      // Otherwise the next update would go on with the old change and overwrite this value.
      this.main = null;
      this.show(value);
      return;
    }
    // Starts from what is seen now, so a change in the middle of another doesn't jump.
    this.main = { from: this.getCurProgress(), to: value, useTime: 0 };
    for (const node of [this.fillEffect, this.animFlashNode]) if (node) playEffect(node);
    if (!this.maskAnim) return;
    if (this.isVertical) this.maskAnim.height = this.getCurProgress() * this.node.height;
    else this.maskAnim.width = this.getCurProgress() * this.node.width;
    // Reached only with an effects window: the callback then hears the target first and the steps
    // afterwards.
    this.precentCallfn?.(value);
  }
  /**
   * The front bar moves without marker, text or callback.
   */
  setFrontPercent(value: number, animate = false): void {
    const bar = this.frontprogress;
    if (!bar) return;
    this.front = animate ? { from: bar.progress, to: value, useTime: 0 } : null;
    if (!animate) bar.progress = value;
  }
  private show(value: number): void {
    this.progressBar.progress = value;
    this.setHeadPos();
    this.precentCallfn?.(value);
  }

  override update(dt: number): void {
    if (this.main) {
      const { main } = this;
      // Checked before moving, so the step at the full time is still drawn. The time also ends a
      // change to 1.4, which a bar that stops at 1 never comes near.
      if (main.useTime >= this.duration || Math.abs(this.getCurProgress() - main.to) < CLOSE) this.main = null;
      else this.show(this.advance(main, dt));
    }
    if (this.front && this.frontprogress) {
      this.frontprogress.progress = this.advance(this.front, dt);
      if (this.front.useTime >= this.duration) this.front = null;
    }
  }
  private advance(growth: Growth, dt: number): number {
    growth.useTime += dt;
    // From 0.2 to 0.8, after 0.1 of 0.2 seconds: 0.2 + 0.6 * 0.5 = 0.5. A duration of 0 goes to
    // the target in one step.
    return growth.from + (growth.to - growth.from) * (this.duration > 0 ? Math.min(1, growth.useTime / this.duration) : 1);
  }

  /** Puts the marker where the fill ends, and the effects' window over the fill. */
  setHeadPos(): void {
    const { head, progressBar: bar, maskAnim: mask } = this;
    // Without a marker the effects' window isn't fitted here either.
    if (!head) return;
    const { progress } = bar;
    // The first length that isn't 0 counts.
    const total = bar.total || bar.bar?.node.width || bar.node.width;
    // Measured from the middle of the bar: half of 200 gives 100 - 100 = 0.
    head.x = progress * total - bar.node.width / 2 + this.headOffset;
    head.active = progress > 0;
    if (mask && this.isVertical) mask.height = progress * total;
    else if (mask) mask.width = progress * total;
  }

  getCurProgress(): number {
    return this.progressBar.progress;
  }
  setPercentCallback(callback: (value: number) => void): void {
    this.precentCallfn = callback;
  }
  setLabVisible(visible: boolean): void {
    if (this.lab) this.lab.node.active = visible;
  }
  setLabString(text: string): void {
    if (this.lab) this.lab.text = text;
  }
  setRichTextLabVisible(visible: boolean): void {
    if (this.richtextlab) this.richtextlab.node.active = visible;
  }
  setRichTextLabString(text: string): void {
    if (this.richtextlab) this.richtextlab.text = text;
  }
  setBarSpriteFrame(picture: Picture): void {
    if (this.barsprite) this.barsprite.picture = picture;
  }
  setVertical(vertical: boolean): void {
    this.isVertical = vertical;
  }
}

/** Starts what an effect node carries: its first clip and its particles. */
function playEffect(node: Node): void {
  const player = node.getComponent(ClipPlayer);
  if (player?.clips.length) player.play(player.clips[0].name);
  node.getComponent(Particles)?.play();
}
