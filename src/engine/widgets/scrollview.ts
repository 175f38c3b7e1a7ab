import { Component } from '../component';
import { type TouchEvent, TREMBLING } from '../input';
import type { Node, Point } from '../node';
import { stage } from '../stage';

/** Units a second at which a list runs on visibly. */
const RUNNING = 60;
/** Seconds that a turn of the mouse wheel takes. */
const ROLLING = 0.2;
const BRAKE = 0.06;
/** Seconds: a throw has the speed of the finger's last moments, and what lies twice as far back hardly counts. */
const MOMENT = 0.047;
/** Seconds: a finger that is heard of after a longer pause has rested first. */
const REST = 0.12;
/** Seconds: a slow phone goes several steps in a frame, so that a list runs as far there as anywhere. */
const STEP = 1 / 60;
const MAX_OVERSHOOT = 0.35;

/**
 * Moves a content that is larger than its view. The offset is (0, 0) at the upper left and grows to the right and downward.
 * Events on its node: scrollbegan, scrolling, scrolltobottom, and bouncebottom beyond that.
 */
export class ScrollView extends Component {
  /** The window, an ancestor of the content; the node itself when left out. */
  view: Node | null = null;
  content: Node | null = null;
  vertical = true;
  horizontal = false;
  inertia = true;
  bounce = true;

  private offset: Point = { x: 0, y: 0 };
  private speed: Point = { x: 0, y: 0 };
  private glide: { from: Point; to: Point; time: number; seconds: number } | null = null;
  /** The finger that draws it. */
  private dragging = -1;
  private atBottom = false;

  private get window(): Node {
    return this.view ?? this.node;
  }
  override onLoad(): void {
    this.node.listen('touchstart', this.onTouchStart, this);
    this.node.listen('touchmove', this.onTouchMove, this);
    this.node.listen('touchend', this.onTouchEnd, this);
    this.node.listen('touchcancel', this.onTouchEnd, this);
    this.place();
  }

  /** How far the content can be moved. */
  getMaxScrollOffset(): Point {
    const { content, window } = this;
    if (!content) return { x: 0, y: 0 };
    return {
      x: Math.max(0, content.width * Math.abs(content.scaleX) - window.width),
      y: Math.max(0, content.height * Math.abs(content.scaleY) - window.height),
    };
  }
  getScrollOffset(): Point {
    return { ...this.offset };
  }
  isScrolling(): boolean {
    return this.dragging >= 0 || this.glide !== null || this.speed.x !== 0 || this.speed.y !== 0;
  }
  /** Still on its way after a throw: the next touch stops it, and taps nothing. */
  isRunning(): boolean {
    return Math.hypot(this.speed.x, this.speed.y) > RUNNING;
  }
  stopAutoScroll(): void {
    this.glide = null;
    this.speed = { x: 0, y: 0 };
  }
  scrollToOffset(offset: Partial<Point>, seconds = 0): void {
    this.stopAutoScroll();
    const max = this.getMaxScrollOffset();
    const to = {
      x: Math.max(0, Math.min(max.x, offset.x ?? this.offset.x)),
      y: Math.max(0, Math.min(max.y, offset.y ?? this.offset.y)),
    };
    if (seconds > 0) this.glide = { from: { ...this.offset }, to, time: 0, seconds };
    else this.moveTo(to);
  }
  scrollToTop(seconds = 0): void {
    this.scrollToOffset({ y: 0 }, seconds);
  }
  scrollToBottom(seconds = 0): void {
    this.scrollToOffset({ y: this.getMaxScrollOffset().y }, seconds);
  }
  scrollToLeft(seconds = 0): void {
    this.scrollToOffset({ x: 0 }, seconds);
  }
  scrollToRight(seconds = 0): void {
    this.scrollToOffset({ x: this.getMaxScrollOffset().x }, seconds);
  }

  /** The mouse wheel turns it by so many units; false when there is nothing more to see that way. */
  roll(distance: number): boolean {
    const axis = this.vertical ? 'y' : 'x';
    const from = this.glide?.to[axis] ?? this.offset[axis];
    const to = Math.max(0, Math.min(this.getMaxScrollOffset()[axis], from + distance));
    if (!this.enabled || to === from) return false;
    this.scrollToOffset({ [axis]: to }, ROLLING);
    return true;
  }

  /** Brings a child of the content to the beginning of the view. */
  scrollToChild(child: Node, seconds = 0): void {
    const content = this.content!;
    const x = child.x - child.anchorX * child.width * child.scaleX + content.anchorX * content.width;
    const y = (1 - content.anchorY) * content.height - child.y - (1 - child.anchorY) * child.height * child.scaleY;
    this.scrollToOffset({ x: x * content.scaleX, y: y * content.scaleY }, seconds);
  }

  private onTouchStart(event: TouchEvent): void {
    if (this.dragging >= 0) return;
    const runs = this.isRunning();
    this.stopAutoScroll();
    if (runs) this.take(event);
  }
  private take(event: TouchEvent): void {
    event.capture(this.node);
    this.dragging = event.id;
  }
  /** A cell keeps the touch until the finger clearly drags; a list inside a list takes only its own direction. */
  private isDrawn({ point, begin }: TouchEvent): boolean {
    const across = this.horizontal ? Math.abs(point.x - begin.x) : 0;
    const down = this.vertical ? Math.abs(point.y - begin.y) : 0;
    return Math.max(across, down) * stage.pixels >= TREMBLING;
  }
  private onTouchMove(event: TouchEvent): void {
    if (event.id !== this.dragging) {
      if (!this.isDrawn(event)) return;
      if (this.dragging >= 0) {
        // A second finger moves nothing, nor does it tap what it is drawn over.
        event.capture(this.node);
        return event.stopPropagation();
      }
      this.take(event);
      this.node.emit('scrollbegan', this);
    }
    event.stopPropagation();
    const scale = this.worldScale();
    const dx = this.horizontal ? (event.previous.x - event.point.x) / scale : 0;
    const dy = this.vertical ? (event.point.y - event.previous.y) / scale : 0;
    const max = this.getMaxScrollOffset();
    const pull = (value: number, end: number, step: number, length: number) => {
      const beyond = value < 0 ? -value : value > end ? value - end : 0;
      const next = value + (beyond > 0 ? step * Math.max(0, 1 - beyond / (length * MAX_OVERSHOOT)) * 0.6 : step);
      return this.bounce ? next : Math.max(0, Math.min(end, next));
    };
    const { width, height } = this.window;
    this.moveTo({
      x: this.horizontal ? pull(this.offset.x, max.x, dx, width) : this.offset.x,
      y: this.vertical ? pull(this.offset.y, max.y, dy, height) : this.offset.y,
    });
    this.measure(event, dx, dy);
  }
  /** The finger's speed goes by its own times: a slow phone hears of it late, and seldom. */
  private measure({ since }: TouchEvent, dx = 0, dy = 0): void {
    const seconds = Math.max(0.001, since / 1000);
    const took = Math.min(REST, seconds);
    const kept = Math.exp(-seconds / MOMENT);
    const added = (1 - Math.exp(-took / MOMENT)) / took;
    this.speed = { x: this.speed.x * kept + dx * added, y: this.speed.y * kept + dy * added };
  }
  private onTouchEnd(event: TouchEvent): void {
    if (event.id !== this.dragging) return;
    this.dragging = -1;
    if (this.inertia) this.measure(event);
    else this.speed = { x: 0, y: 0 };
  }
  private worldScale(): number {
    const m = this.node.worldMatrix();
    return Math.hypot(m.a, m.b) || 1;
  }

  override update(dt: number): void {
    if (dt <= 0 || this.dragging >= 0) return;
    if (this.glide) {
      const glide = this.glide;
      glide.time += dt;
      const t = Math.min(1, glide.time / glide.seconds);
      const ease = 1 - (1 - t) ** 3;
      if (t === 1) this.glide = null;
      this.moveTo({ x: glide.from.x + (glide.to.x - glide.from.x) * ease, y: glide.from.y + (glide.to.y - glide.from.y) * ease });
      return;
    }
    const { offset } = this;
    let next = offset;
    for (let left = dt; left > 0; left -= STEP) next = this.runOn(next, Math.min(left, STEP));
    if (next.x !== offset.x || next.y !== offset.y) this.moveTo(next);
  }
  /** Where a thrown list is a moment later; from beyond its end it springs back. */
  private runOn(offset: Point, dt: number): Point {
    const max = this.getMaxScrollOffset();
    const axis = (value: number, speed: number, end: number): [number, number] => {
      const goal = value < 0 ? 0 : value > end ? end : null;
      if (goal !== null) {
        const next = goal + (value - goal) * Math.exp(-dt * 12) + speed * dt * 0.2;
        return Math.abs(next - goal) < 0.5 && Math.abs(speed) < 200 ? [goal, 0] : [next, speed * Math.exp(-dt * 20)];
      }
      const next = value + speed * dt;
      const slower = speed * BRAKE ** dt;
      if (!this.bounce && (next < 0 || next > end)) return [Math.max(0, Math.min(end, next)), 0];
      return [next, Math.abs(slower) < 12 ? 0 : slower];
    };
    const [x, speedX] = axis(offset.x, this.speed.x, max.x);
    const [y, speedY] = axis(offset.y, this.speed.y, max.y);
    this.speed = { x: speedX, y: speedY };
    return { x, y };
  }

  private moveTo(offset: Point): void {
    this.offset = offset;
    this.put();
    this.node.emit('scrolling', this);
    const below = offset.y - this.getMaxScrollOffset().y;
    if (below >= 0 && !this.atBottom) this.node.emit('scrolltobottom', this);
    this.atBottom = below >= 0;
    if (below > 20) this.node.emit('bouncebottom', this);
  }

  /** Call it after the content or the view changed its size: a list that became shorter doesn't leave its view empty. */
  place(): void {
    const max = this.getMaxScrollOffset();
    if (!this.isScrolling()) this.offset = { x: Math.min(this.offset.x, max.x), y: Math.min(this.offset.y, max.y) };
    this.put();
  }
  private put(): void {
    const { content, window } = this;
    if (!content) return;
    const width = content.width * content.scaleX;
    const height = content.height * content.scaleY;
    if (this.horizontal) content.x = -window.anchorX * window.width + width * content.anchorX - this.offset.x;
    if (this.vertical) content.y = (1 - window.anchorY) * window.height - height * (1 - content.anchorY) + this.offset.y;
  }
}
