import type { Node } from './node';
import { guard } from './report';

/** Constructor of a component; its name is the component's name, also after minification. */
export type ComponentClass<T extends Component = Component> = new () => T;

interface Timer {
  readonly callback: (elapsed: number) => void;
  readonly interval: number;
  left: number;
  elapsed: number;
  repeat: number;
}

/** Components that have a turn in each frame. Few frames change them, so the list of them is kept. */
export class Turns {
  private readonly members = new Set<Component>();
  private kept: readonly Component[] | null = null;

  add(component: Component): void {
    if (this.members.has(component)) return;
    this.members.add(component);
    this.kept = null;
  }
  delete(component: Component): void {
    if (this.members.delete(component)) this.kept = null;
  }
  /** Who is there now, in the order in which they came; later changes leave this list as it is. */
  get list(): readonly Component[] {
    this.kept ??= [...this.members];
    return this.kept;
  }
}

/** Live components that wait for a timer. */
export const timed = new Turns();

export const Life = {
  Loaded: 1,
  Enabled: 2,
  Started: 4,
  Destroyed: 8,
} as const;

/** Behaviour that is attached to a node. Subclasses override the life-cycle methods they need. */
export class Component {
  node!: Node;
  private on = true;
  private timers: Timer[] = [];
  /** Steps of its life that the component has behind it, bits of `Life`; kept by the node. */
  life = 0;

  /** Once, when the node is first active in a scene. */
  onLoad(): void {}
  onEnable(): void {}
  /** Once, before the first update. */
  start(): void {}
  update(_dt: number): void {}
  /** After every component has been updated. */
  lateUpdate(_dt: number): void {}
  /** Each time it is enabled, and whenever the screen has got another size. */
  onResize(): void {}
  onDisable(): void {}
  onDestroy(): void {}

  get name(): string {
    return this.constructor.name;
  }

  get enabled(): boolean {
    return this.on;
  }

  set enabled(value: boolean) {
    if (value === this.on) return;
    this.on = value;
    this.node?.refreshLife();
    this.node?.mark(Dirty.Looks);
  }

  /** False once the component or its node has been destroyed. */
  get isValid(): boolean {
    return !(this.life & Life.Destroyed);
  }

  getComponent<T extends Component>(type: ComponentClass<T> | string): T | null {
    return this.node.getComponent(type);
  }

  destroy(): void {
    this.node.removeComponent(this);
  }

  /** Calls back every `interval` seconds (0: every frame), `repeat` times more after the first; the same callback is never scheduled twice. */
  schedule(callback: (elapsed: number) => void, interval = 0, repeat = Number.POSITIVE_INFINITY, delay = interval): void {
    this.unschedule(callback);
    this.timers.push({ callback, interval, left: delay, elapsed: 0, repeat });
    if (this.life & Life.Enabled) timed.add(this);
  }

  scheduleOnce(callback: (elapsed: number) => void, delay = 0): void {
    this.schedule(callback, 0, 0, delay);
  }

  unschedule(callback: (elapsed: number) => void): void {
    this.timers = this.timers.filter((timer) => timer.callback !== callback);
  }

  unscheduleAll(): void {
    this.timers = [];
  }

  get isTimed(): boolean {
    return this.timers.length > 0;
  }
  /** Whether something comes up within so many seconds that is scheduled once. */
  isDueIn(seconds: number): boolean {
    return this.timers.some(({ left, repeat }) => repeat === 0 && left <= seconds);
  }

  /** Moves the timers on; called by the stage while the component is enabled. */
  tick(dt: number): void {
    if (!this.isTimed) timed.delete(this);
    for (const timer of this.timers.slice()) {
      timer.left -= dt;
      timer.elapsed += dt;
      // After a slow frame each missed call is made up for; a timer of interval 0 runs once a frame.
      while (timer.left <= 1e-9 && this.timers.includes(timer)) {
        const elapsed = timer.elapsed;
        timer.elapsed = 0;
        if (timer.repeat-- <= 0) this.timers = this.timers.filter((other) => other !== timer);
        guard(this.name, () => timer.callback(elapsed));
        if (timer.interval <= 0) {
          timer.left = 0;
          break;
        }
        timer.left += timer.interval;
      }
    }
  }
}

/** A component that shows something. The renderer looks at `version` to see that it must draw anew. */
export class Visual extends Component {
  version = 0;

  /** Tells the renderer that the looks have changed. */
  touch(): void {
    this.version++;
    this.node?.mark(Dirty.Looks);
  }
}

/** What has changed on a node since the last frame. */
export const Dirty = {
  Place: 1,
  /** Scale, angle, opacity, and whether it is active. */
  Pose: 2,
  Looks: 4,
  Tree: 8,
} as const;
