import { scaleTo } from '../action';
import { Component } from '../component';
import type { TouchEvent } from '../input';
import type { Node } from '../node';
import type { Picture } from '../picture';
import { guard } from '../report';
import { Sprite } from './sprite';

/** What a click handler gets; `data` is the custom data that the handler was added with. */
export interface ClickEvent {
  readonly target: Node;
  readonly touch: TouchEvent | null;
  readonly data: string;
}

export interface ClickHandler {
  readonly run: (event: ClickEvent) => void;
  readonly data: string;
}

export type ButtonState = 'normal' | 'hover' | 'pressed' | 'disabled';

const ZOOM_TAG = 990001;

/** A node that can be clicked. */
export class Button extends Component {
  handlers: ClickHandler[] = [];
  /** Pictures of the states, shown on `sprite`; a missing one keeps the normal look. */
  pictures: Partial<Record<ButtonState, Picture>> = {};
  sprite: Sprite | null = null;
  /** Size while pressed; 1 leaves it alone. */
  zoom = 0.95;
  /** Greyed when it can't be used and has no picture for that. */
  greys = true;
  private usable = true;
  private state: ButtonState = 'normal';
  private rest = { x: 1, y: 1 };

  get interactable(): boolean {
    return this.usable;
  }
  set interactable(value: boolean) {
    if (value === this.usable) return;
    this.usable = value;
    if (!value) this.release();
    this.show(value ? 'normal' : 'disabled');
  }

  /** Calls `run` on every click, with custom data for those who look for it. */
  onClick(run: (event: ClickEvent) => void, data = ''): this {
    this.handlers.push({ run, data });
    return this;
  }

  override onLoad(): void {
    this.sprite ??= this.getComponent(Sprite);
  }
  override onEnable(): void {
    this.node.listen('touchstart', this.onTouchStart, this);
    this.node.listen('touchmove', this.onTouchMove, this);
    this.node.listen('touchend', this.onTouchEnd, this);
    this.node.listen('touchcancel', this.release, this);
    this.show(this.usable ? 'normal' : 'disabled');
  }
  override onDisable(): void {
    this.release();
    this.node.unlisten('touchstart', this.onTouchStart, this);
    this.node.unlisten('touchmove', this.onTouchMove, this);
    this.node.unlisten('touchend', this.onTouchEnd, this);
    this.node.unlisten('touchcancel', this.release, this);
  }

  /** Clicks as a finger would, without a touch. */
  click(touch: TouchEvent | null = null): void {
    if (!this.usable) return;
    for (const { run, data } of this.handlers.slice()) guard(this.node.name, () => run({ target: this.node, touch, data }));
  }

  /** Start and move go on to the parents, so that a list can take the touch over. */
  private onTouchStart(): void {
    if (!this.usable) return;
    this.rest = this.node.hasActions(ZOOM_TAG) ? this.rest : { x: this.node.scaleX, y: this.node.scaleY };
    this.show('pressed');
    if (this.zoom !== 1) {
      this.node.stopActionByTag(ZOOM_TAG);
      this.node.runAction(scaleTo(0.06, this.rest.x * this.zoom, this.rest.y * this.zoom), ZOOM_TAG);
    }
  }
  private onTouchMove(event: TouchEvent): void {
    if (this.usable && this.state !== 'normal' && !this.node.hits(event.point)) this.release();
  }
  private onTouchEnd(event: TouchEvent): void {
    this.release();
    event.stopPropagation();
    this.click(event);
  }
  private release(): void {
    if (this.state !== 'pressed') return;
    this.show(this.usable ? 'normal' : 'disabled');
    if (this.zoom === 1) return;
    this.node.stopActionByTag(ZOOM_TAG);
    if (this.node.isValid && this.node.activeInHierarchy) this.node.runAction(scaleTo(0.08, this.rest.x, this.rest.y), ZOOM_TAG);
    else {
      this.node.scaleX = this.rest.x;
      this.node.scaleY = this.rest.y;
    }
  }
  private show(state: ButtonState): void {
    this.state = state;
    if (!this.sprite) return;
    const picture = this.pictures[state] ?? this.pictures.normal;
    if (picture) this.sprite.picture = picture;
    this.sprite.setEffect(state === 'disabled' && this.greys && !this.pictures.disabled ? 'grey' : 'none');
  }
}
