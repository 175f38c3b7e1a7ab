import { scaleTo } from '../action';
import { Component } from '../component';
import { dear, reaches, type TouchEvent } from '../input';
import type { Node } from '../node';
import type { Picture } from '../picture';
import { guard, reporter } from '../report';
import { stage } from '../stage';
import { Sprite } from './sprite';

export interface ClickEvent {
  readonly target: Node;
  readonly touch: TouchEvent | null;
}
type ClickHandler = (event: ClickEvent) => void;

export type ButtonState = 'normal' | 'hover' | 'pressed' | 'disabled';

const ZOOM_TAG = 990001;
/** How much of white a button takes on below the mouse. */
const GLEAM = 0.16;
/** Seconds until a held button clicks by itself, between its first two such clicks, at least between two, and how fast they close up. */
const HOLD = { until: 0.4, first: 0.16, least: 0.05, pace: 0.92 };

/** A node that can be clicked. */
export class Button extends Component {
  /** The game's answer to every tap on a button, whatever else comes of it. */
  static answer: (event: ClickEvent) => void = () => {};

  handlers: ClickHandler[] = [];
  /** Can be tapped as fast as the finger can. */
  tireless = false;
  /** Counts something: it is tireless, too, and while it is held it clicks on, faster and faster. */
  repeats = false;
  /** Pictures of the states, shown on `sprite`; a missing one keeps the normal look. */
  pictures: Partial<Record<ButtonState, Picture>> = {};
  sprite: Sprite | null = null;
  /** The text on it, with its other colour: the one for a button that can't be used, or the usual one meanwhile. */
  text: { readonly node: Node; other: string } | null = null;
  /** Size while pressed; 1 leaves it alone. */
  zoom = 0.95;
  /** Greyed when it can't be used and has no picture for that. */
  greys = true;
  private cost = '';
  private usable = true;
  private invites = true;
  private resting = false;
  private state: ButtonState = 'normal';
  private hovered = false;
  /** Clicks by itself since it was touched. */
  private repeated = 0;
  private effect: 'none' | 'grey' | 'flash' = 'none';
  /** Scale while nobody touches it. */
  private scale = { x: 1, y: 1 };

  /** What a tap costs: a hasty finger doesn't pay a price that it hasn't read, nor one that has missed the button. */
  get price(): string {
    return this.cost;
  }
  set price(price: string) {
    this.cost = price;
    if (price) dear.add(this.node);
    else dear.delete(this.node);
  }
  get interactable(): boolean {
    return this.usable;
  }
  set interactable(value: boolean) {
    if (value === this.usable) return;
    this.usable = value;
    if (!value) this.release();
    this.show(this.idle);
  }
  /** Off while something lacks for what it does: it looks as if it couldn't be used, but a tap tells what that is. */
  get inviting(): boolean {
    return this.invites;
  }
  set inviting(value: boolean) {
    if (value === this.invites) return;
    this.invites = value;
    this.show(this.idle);
  }
  private get idle(): ButtonState {
    if (!this.usable || !this.invites) return 'disabled';
    return this.hovered ? 'hover' : 'normal';
  }

  /** Deaf to clicks for a moment, which nobody sees: the second tap of a hasty finger. */
  rest(seconds: number): void {
    if (this.tireless || this.repeats) return;
    this.resting = true;
    this.scheduleOnce(this.wake, seconds);
  }
  private readonly wake = (): void => {
    this.resting = false;
  };

  /** Calls `run` on every click. */
  onClick(run: ClickHandler): this {
    this.handlers.push(run);
    return this;
  }

  override onLoad(): void {
    this.sprite ??= this.getComponent(Sprite);
  }
  private readonly hears = [
    ['touchstart', this.onTouchStart],
    ['touchmove', this.onTouchMove],
    ['touchend', this.onTouchEnd],
    ['touchcancel', this.release],
    ['hoverstart', () => this.onHover(true)],
    ['hoverend', () => this.onHover(false)],
  ] as const;
  /** It is another button now, as far as a finger is concerned. */
  renew(): void {
    this.node.shownAt = stage.time;
  }
  override onEnable(): void {
    for (const [name, handler] of this.hears) this.node.listen(name, handler, this);
    this.show(this.idle);
  }
  override onDisable(): void {
    for (const [name, handler] of this.hears) this.node.unlisten(name, handler, this);
    this.hovered = false;
    this.release();
    this.wake();
  }

  /** Clicks as a finger would, without a touch. */
  click(touch: TouchEvent | null = null): void {
    const { node, handlers } = this;
    guard(node.name, () => Button.answer({ target: node, touch }));
    if (!this.usable || this.resting) return;
    if (!handlers.length) reporter.error(`${node.name} can be tapped, but nothing comes of it`);
    for (const run of handlers.slice()) guard(node.name, () => run({ target: node, touch }));
  }

  private readonly clickOn = (): void => {
    // Whoever hears the clicks may have closed the button meanwhile.
    if (this.state !== 'pressed') return;
    this.scheduleOnce(this.clickOn, Math.max(HOLD.least, HOLD.first * HOLD.pace ** this.repeated));
    this.repeated++;
    this.click();
  };

  private onHover(hovered: boolean): void {
    this.hovered = hovered;
    if (this.state !== 'pressed') this.show(this.idle);
  }
  /** Start and move go on to the parents, so that a list can take the touch over. */
  private onTouchStart(): void {
    if (!this.usable) return;
    if (!this.node.hasActions(ZOOM_TAG)) this.scale = { x: this.node.scaleX, y: this.node.scaleY };
    this.show('pressed');
    this.repeated = 0;
    if (this.repeats) this.scheduleOnce(this.clickOn, HOLD.until);
    if (this.zoom !== 1) {
      this.node.stopActionByTag(ZOOM_TAG);
      this.node.runAction(scaleTo(0.06, this.scale.x * this.zoom, this.scale.y * this.zoom), ZOOM_TAG);
    }
  }
  private onTouchMove(event: TouchEvent): void {
    const isOver = event.isTap || reaches(this.node, event.point);
    if (isOver === (this.state === 'pressed')) return;
    if (isOver) this.onTouchStart();
    else this.release();
  }
  private onTouchEnd(event: TouchEvent): void {
    this.release();
    event.stopPropagation();
    if (!this.repeated) this.click(event);
  }
  private release(): void {
    this.unschedule(this.clickOn);
    if (this.state !== 'pressed') return;
    this.show(this.idle);
    if (this.zoom === 1) return;
    this.node.stopActionByTag(ZOOM_TAG);
    if (this.node.isValid && this.node.activeInHierarchy)
      this.node.runAction(scaleTo(0.08, this.scale.x, this.scale.y), ZOOM_TAG);
    else {
      this.node.scaleX = this.scale.x;
      this.node.scaleY = this.scale.y;
    }
  }
  private show(state: ButtonState): void {
    const { text } = this;
    if (text && (state === 'disabled') !== (this.state === 'disabled'))
      [text.node.color, text.other] = [text.other, text.node.color];
    this.state = state;
    if (!this.sprite) return;
    const own = this.pictures[state];
    const picture = own ?? this.pictures.normal;
    if (picture) this.sprite.picture = picture;
    const effect = own ? 'none' : this.effectOf(state);
    if (effect === this.effect) return;
    this.effect = effect;
    this.sprite.setEffect(effect, effect === 'flash' ? GLEAM : 1);
  }
  /** What has no picture for its state turns grey or lights up; an area that was only made touchable does not. */
  private effectOf(state: ButtonState): 'none' | 'grey' | 'flash' {
    if (state === 'disabled' && this.greys) return 'grey';
    const free = this.zoom !== 1 && this.sprite?.effect === this.effect;
    return state === 'hover' && free ? 'flash' : 'none';
  }
}
