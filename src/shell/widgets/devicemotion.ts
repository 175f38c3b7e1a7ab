import { Component, type Node, type Point, services } from '../../engine';

/** Weaker tilts are a hand at rest. */
const STILL = 0.2;
/** A change from one reading to the next that counts as a shake. */
const SHAKE = 0.07;
/** Units a second by which it gets faster in each second. */
const RAMP = 300;

const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value));

/** A scenery that moves a little when the player tilts the device, and its nearer parts with it. */
export class devicemotion extends Component {
  target!: Node;
  speed = 200;
  othernode: Node[] = [];

  private open = false;
  private range1: Point = { x: 0, y: 0 };
  private range2: Point = { x: 0, y: 0 };
  private pos: Point = { x: 0, y: 0 };
  private rate: readonly number[] = [];
  private orignpos: Point = { x: 0, y: 0 };
  private curspeed = 0;
  private time = 0;
  private move = false;
  /** On the way back to the resting place. */
  private automove = false;
  private shake = false;
  private previous: Point | null = null;

  /** The target may move between the two offsets from where it stands now; the others move by their rate of it. */
  setDeviceMotionOpen(lower: Point, upper: Point, rates: readonly number[] = []): void {
    if (this.open || !services.device.native) return;
    const { x, y } = this.target;
    this.open = true;
    this.range1 = { x: x + lower.x, y: y + lower.y };
    this.range2 = { x: x + upper.x, y: y + upper.y };
    this.orignpos = { x, y };
    this.rate = rates;
    services.device.onMotion((tiltX, tiltY) => this.onDeviceMotion({ x: tiltX, y: tiltY }));
  }
  override onDestroy(): void {
    if (this.open) services.device.onMotion(null);
    this.open = false;
  }

  private onDeviceMotion(now: Point): void {
    const { previous } = this;
    this.previous = now;
    if (previous && (Math.abs(now.x) > STILL || Math.abs(now.y) > STILL)) {
      this.curspeed = this.speed;
      this.time = 0;
      this.move = true;
      if (Math.abs(now.y - previous.y) > SHAKE) {
        this.pos = { x: Math.abs(now.x - previous.x) > SHAKE ? now.x : 0, y: now.y };
        this.automove = false;
        this.shake = true;
      } else if (!this.shake) this.pos = { x: now.x, y: this.pos.y };
    } else this.shake = false;
    if (!this.automove && Math.abs(this.target.y - this.range1.y) < 1) {
      this.move = false;
      this.goBack();
    }
  }
  private goBack(): void {
    if (Math.abs(this.target.y - this.orignpos.y) <= 1) return;
    this.pos = { x: 0, y: 0.1 };
    this.curspeed = this.speed / 2;
    this.time = 0;
    this.move = true;
    this.automove = true;
  }

  override update(dt: number): void {
    if (!this.move) return;
    const { target, range1, range2, pos } = this;
    this.time += RAMP * dt;
    const way = dt * (this.curspeed + this.time);
    const x = clamp(target.x + pos.x * way, range1.x, range2.x);
    const y = clamp(target.y + pos.y * way, range1.y, range2.y);
    if (x === range1.x || x === range2.x || y === range1.y || y === range2.y) this.time = 0;
    if (this.othernode.length === this.rate.length)
      this.othernode.forEach((node, i) => {
        node.setPosition(node.x + (x - target.x) * this.rate[i], node.y + (y - target.y) * this.rate[i]);
      });
    target.setPosition(x, y);
    if (this.automove && Math.abs(y - this.orignpos.y) < 1) this.move = this.automove = false;
  }
}
