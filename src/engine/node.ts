import type { Action } from './action';
import { Component, type ComponentClass, Dirty, Life } from './component';
import { guard } from './report';
import { stage } from './stage';

export interface Point {
  x: number;
  y: number;
}

/** Affine matrix: x' = a·x + c·y + tx, y' = b·x + d·y + ty. */
interface Matrix {
  a: number;
  b: number;
  c: number;
  d: number;
  tx: number;
  ty: number;
}

type Handler = (event: never) => void;

type IsWidget<V> = V extends Component | Node
  ? true
  : V extends readonly (infer E)[]
    ? E extends Component | Node
      ? true
      : false
    : false;

/**
 * The widgets that a component's looks must hand over: its public fields that hold components or nodes
 * and are not optional. Fields that the component fills by itself are private or optional.
 */
type Widgets<T extends Component> = {
  [K in keyof T as K extends keyof Component
    ? never
    : undefined extends T[K]
      ? never
      : IsWidget<T[K]> extends true
        ? K
        : never]: T[K];
} & { [K in keyof T as K extends keyof Component ? never : T[K] extends (...args: never[]) => unknown ? never : K]?: T[K] };

/** One thing on the stage: a place, a size, children and components. Angles are degrees, counter-clockwise; y points upward. */
export class Node {
  parent: Node | null = null;
  children: Node[] = [];
  components: Component[] = [];
  /** Bits of `Dirty`; the node stands in the stage's list of changes while any is set. */
  dirty = 0;
  /** Grows with every change by which the children stand in a row: which there are, their order and sizes, its own size. */
  arrangement = 0;
  /** The renderer's own object for this node. */
  view: unknown = null;
  isValid = true;

  private px = 0;
  private py = 0;
  private sx = 1;
  private sy = 1;
  private turn = 0;
  private w = 0;
  private h = 0;
  private ax = 0.5;
  private ay = 0.5;
  private tint = '#ffffff';
  private alpha = 255;
  private order = 0;
  private on = true;
  private onStage = false;
  /** When it last came on the stage, by its clock; panels and scenes note when they can be seen. */
  shownAt = Number.NEGATIVE_INFINITY;
  private handlers: Map<string, { handler: Handler; target: unknown; once: boolean }[]> | null = null;

  constructor(public name = '') {}

  // ---- place and looks

  get x() {
    return this.px;
  }
  set x(value: number) {
    if (value === this.px) return;
    this.px = value;
    this.mark(Dirty.Place);
  }
  get y() {
    return this.py;
  }
  set y(value: number) {
    if (value === this.py) return;
    this.py = value;
    this.mark(Dirty.Place);
  }
  setPosition(x: number, y: number): this {
    if (x !== this.px || y !== this.py) {
      this.px = x;
      this.py = y;
      this.mark(Dirty.Place);
    }
    return this;
  }
  get scaleX() {
    return this.sx;
  }
  set scaleX(value: number) {
    if (value === this.sx) return;
    this.sx = value;
    this.mark(Dirty.Pose);
    this.takeRoom();
  }
  get scaleY() {
    return this.sy;
  }
  set scaleY(value: number) {
    if (value === this.sy) return;
    this.sy = value;
    this.mark(Dirty.Pose);
    this.takeRoom();
  }
  get scale() {
    return this.sx;
  }
  set scale(value: number) {
    this.scaleX = value;
    this.scaleY = value;
  }
  get angle() {
    return this.turn;
  }
  set angle(value: number) {
    if (value === this.turn) return;
    this.turn = value;
    this.mark(Dirty.Pose);
  }
  get width() {
    return this.w;
  }
  set width(value: number) {
    this.setSize(value, this.h);
  }
  get height() {
    return this.h;
  }
  set height(value: number) {
    this.setSize(this.w, value);
  }
  setSize(width: number, height: number): this {
    if (width !== this.w || height !== this.h) {
      this.w = width;
      this.h = height;
      this.arrangement++;
      this.mark(Dirty.Looks);
      this.takeRoom();
      if (this.handlers) this.emit('resize');
    }
    return this;
  }
  get anchorX() {
    return this.ax;
  }
  get anchorY() {
    return this.ay;
  }
  /** The point of the node's box that stands at its position; 0 is left and bottom, 1 right and top. */
  setAnchor(x: number, y: number): this {
    this.ax = x;
    this.ay = y;
    this.arrangement++;
    this.mark(Dirty.Looks);
    this.takeRoom();
    return this;
  }
  /** Colour that the looks are multiplied with, as #rrggbb. */
  get color() {
    return this.tint;
  }
  set color(value: string) {
    if (value === this.tint) return;
    this.tint = value;
    this.mark(Dirty.Looks);
  }
  /** 0 to 255; children fade along. */
  get opacity() {
    return this.alpha;
  }
  set opacity(value: number) {
    const opacity = Math.max(0, Math.min(255, value));
    if (opacity === this.alpha) return;
    this.alpha = opacity;
    this.mark(Dirty.Pose);
  }
  /** Draw order among siblings; equal ones keep the order in which they were added. */
  get zIndex() {
    return this.order;
  }
  set zIndex(value: number) {
    if (value === this.order) return;
    this.order = value;
    if (this.parent?.sortChildren()) this.parent.rearrange();
  }

  /** Puts the node on the list of what the renderer has to look at. */
  mark(bits: number): void {
    if (this.dirty === 0) stage.changed.push(this);
    this.dirty |= bits;
  }

  /** Tells the parent that its children may have to be arranged anew. */
  private takeRoom(): void {
    if (this.parent) this.parent.arrangement++;
  }

  // ---- tree

  addChild(child: Node, zIndex?: number, name?: string): this {
    if (child === this || child.contains(this)) throw new Error(`${child.name} cannot hang below itself`);
    if (child.parent) child.removeFromParent();
    if (zIndex !== undefined) child.order = zIndex;
    if (name !== undefined) child.name = name;
    child.parent = this;
    this.children.push(child);
    this.sortChildren();
    this.rearrange();
    child.refreshLife();
    return this;
  }

  /** Adds a child before the one that stands at `index` now. */
  insertChild(child: Node, index: number): this {
    this.addChild(child);
    this.children.splice(index, 0, this.children.splice(this.children.indexOf(child), 1)[0]);
    this.sortChildren();
    this.rearrange();
    return this;
  }

  removeFromParent(): void {
    const parent = this.parent;
    if (!parent) return;
    parent.children.splice(parent.children.indexOf(this), 1);
    this.parent = null;
    parent.mark(Dirty.Tree);
    parent.arrangement++;
    this.refreshLife();
  }

  removeAllChildren(): void {
    for (const child of this.children.slice()) child.removeFromParent();
  }

  destroyAllChildren(): void {
    for (const child of this.children.slice()) child.destroy();
  }

  /** Answers whether they stood otherwise before. */
  private sortChildren(): boolean {
    const { children } = this;
    const isSorted = children.every(({ order }, i) => i === 0 || order >= children[i - 1].order);
    if (!isSorted) children.sort((a, b) => a.order - b.order);
    return !isSorted;
  }
  private rearrange(): void {
    this.mark(Dirty.Tree);
    this.arrangement++;
  }

  contains(other: Node): boolean {
    for (let node: Node | null = other; node; node = node.parent) if (node === this) return true;
    return false;
  }

  getChild(name: string): Node | null {
    return this.children.find((child) => child.name === name) ?? null;
  }

  /** The first node of that name below this one, nearest level first; of `row/button`, the button below that row. */
  find(path: string): Node | null {
    const end = path.indexOf('/');
    const name = end < 0 ? path : path.slice(0, end);
    const queue = this.children.slice();
    for (const node of queue) {
      if (node.name === name) return end < 0 ? node : node.find(path.slice(end + 1));
      queue.push(...node.children);
    }
    return null;
  }

  get active(): boolean {
    return this.on;
  }
  set active(value: boolean) {
    if (value === this.on) return;
    this.on = value;
    this.mark(Dirty.Pose);
    this.takeRoom();
    this.refreshLife();
  }

  /** Active itself, like all its parents, in the running scene. */
  get activeInHierarchy(): boolean {
    return this.onStage;
  }
  /** Neither it nor what it belongs to is faded out or waits behind the curtain. */
  get inSight(): boolean {
    for (let at: Node | null = this; at; at = at.parent)
      if (!at.on || !at.alpha || (at === stage.scene && !stage.isShown)) return false;
    return true;
  }

  /** The tree's top becomes live (or not) as a whole; called by the stage. */
  setRoot(live: boolean): void {
    this.root = live;
    this.refreshLife();
  }
  private root = false;

  destroy(): void {
    if (!this.isValid) return;
    this.removeFromParent();
    if (this.root) this.setRoot(false);
    this.dispose();
  }

  private dispose(): void {
    this.isValid = false;
    for (const child of this.children.slice()) child.dispose();
    for (const component of this.components) this.bury(component);
    this.stopAllActions();
    this.emit('destroy');
    this.handlers = null;
  }

  private bury(component: Component): void {
    if (component.life & Life.Destroyed) return;
    component.life |= Life.Destroyed;
    component.unscheduleAll();
    if (component.life & Life.Loaded) guard(component.name, () => component.onDestroy());
  }

  // ---- components

  addComponent<T extends Component>(type: ComponentClass<T>): T {
    const component = new type();
    component.node = this;
    this.components.push(component);
    this.refreshLife();
    this.mark(Dirty.Looks);
    return component;
  }

  /** Attaches the behaviour and hands it its widgets by name. */
  with<T extends Component>(
    type: ComponentClass<T>,
    ...[widgets]: Partial<Widgets<T>> extends Widgets<T> ? [Widgets<T>?] : [Widgets<T>]
  ): this {
    const component = new type();
    component.node = this;
    Object.assign(component, widgets);
    this.components.push(component);
    this.refreshLife();
    this.mark(Dirty.Looks);
    return this;
  }

  removeComponent(component: Component): void {
    const index = this.components.indexOf(component);
    if (index < 0) return;
    if (component.life & Life.Enabled) {
      component.life &= ~Life.Enabled;
      stage.leave(component);
      guard(component.name, () => component.onDisable());
    }
    this.components.splice(index, 1);
    this.bury(component);
    this.mark(Dirty.Looks);
  }

  getComponent<T extends Component>(type: ComponentClass<T> | string): T | null {
    for (const component of this.components) {
      if (typeof type === 'string' ? isNamed(component, type) : component instanceof type) return component as T;
    }
    return null;
  }

  getComponentInChildren<T extends Component>(type: ComponentClass<T> | string): T | null {
    return this.getComponentsInChildren(type)[0] ?? null;
  }

  getComponentsInChildren<T extends Component>(type: ComponentClass<T> | string): T[] {
    const found: T[] = [];
    const walk = (node: Node) => {
      for (const component of node.components) {
        if (typeof type === 'string' ? isNamed(component, type) : component instanceof type) found.push(component as T);
      }
      node.children.forEach(walk);
    };
    walk(this);
    return found;
  }

  /** Brings every component below in line with what is active now. */
  refreshLife(): void {
    const live = this.on && this.isValid && (this.root || (this.parent?.onStage ?? false));
    const changed = live !== this.onStage;
    this.onStage = live;
    if (live && changed) this.shownAt = stage.time;
    for (const component of this.components.slice()) {
      if (live && !(component.life & (Life.Loaded | Life.Destroyed))) {
        component.life |= Life.Loaded;
        guard(component.name, () => component.onLoad());
      }
      const enabled = live && component.enabled && !(component.life & Life.Destroyed);
      if (enabled && !(component.life & Life.Enabled)) {
        component.life |= Life.Enabled;
        stage.enter(component);
        guard(component.name, () => {
          component.onEnable();
          component.onResize();
        });
      } else if (!enabled && component.life & Life.Enabled) {
        component.life &= ~Life.Enabled;
        stage.leave(component);
        guard(component.name, () => component.onDisable());
      }
    }
    if (changed) for (const child of this.children.slice()) child.refreshLife();
    else for (const child of this.children) if (child.onStage !== (live && child.on)) child.refreshLife();
  }

  // ---- events

  private subscribe(name: string, handler: Handler, target: unknown, once: boolean): void {
    this.handlers ??= new Map();
    const list = this.handlers.get(name) ?? [];
    if (list.some((entry) => entry.handler === handler && entry.target === target)) return;
    this.handlers.set(name, [...list, { handler, target, once }]);
  }

  listen<E = void>(name: string, handler: (event: E) => void, target?: unknown): void {
    this.subscribe(name, handler as Handler, target, false);
  }

  listenOnce<E = void>(name: string, handler: (event: E) => void, target?: unknown): void {
    this.subscribe(name, handler as Handler, target, true);
  }

  /** Ends one subscription, or all of that event when no handler is given. */
  unlisten(name: string, handler?: (event: never) => void, target?: unknown): void {
    const list = this.handlers?.get(name);
    if (!list) return;
    const rest = handler ? list.filter((entry) => entry.handler !== handler || entry.target !== target) : [];
    if (rest.length) this.handlers!.set(name, rest);
    else this.handlers!.delete(name);
  }

  hears(name: string): boolean {
    return this.handlers?.has(name) ?? false;
  }

  emit(name: string, event?: unknown): void {
    const list = this.handlers?.get(name);
    if (!list) return;
    for (const entry of list) {
      const dead = isDead(entry.target);
      if (entry.once || dead) this.unlisten(name, entry.handler, entry.target);
      if (dead) continue;
      guard(`${this.name} ${name}`, () => entry.handler.call(entry.target, event as never));
    }
  }

  // ---- actions

  runAction(action: Action, tag = 0): Action {
    stage.actions.add(this, action, tag);
    return action;
  }
  stopAction(action: Action): void {
    stage.actions.stop(this, (entry) => entry.action === action);
  }
  stopActionByTag(tag: number): void {
    stage.actions.stop(this, (entry) => entry.tag === tag);
  }
  stopAllActions(): void {
    stage.actions.stop(this, () => true);
  }
  hasActions(tag?: number): boolean {
    return stage.actions.has(this, tag);
  }

  // ---- coordinates

  /** From this node's space to its parent's. */
  matrix(): Matrix {
    const angle = (this.turn * Math.PI) / 180;
    const cos = this.turn ? Math.cos(angle) : 1;
    const sin = this.turn ? Math.sin(angle) : 0;
    return { a: cos * this.sx, b: sin * this.sx, c: -sin * this.sy, d: cos * this.sy, tx: this.px, ty: this.py };
  }

  worldMatrix(): Matrix {
    let m = this.matrix();
    for (let node = this.parent; node; node = node.parent) {
      const p = node.matrix();
      m = {
        a: p.a * m.a + p.c * m.b,
        b: p.b * m.a + p.d * m.b,
        c: p.a * m.c + p.c * m.d,
        d: p.b * m.c + p.d * m.d,
        tx: p.a * m.tx + p.c * m.ty + p.tx,
        ty: p.b * m.tx + p.d * m.ty + p.ty,
      };
    }
    return m;
  }

  toWorld(point: Point): Point {
    const m = this.worldMatrix();
    return { x: m.a * point.x + m.c * point.y + m.tx, y: m.b * point.x + m.d * point.y + m.ty };
  }

  toNode(world: Point): Point {
    const m = this.worldMatrix();
    const det = m.a * m.d - m.b * m.c;
    if (det === 0) return { x: Number.NaN, y: Number.NaN };
    const x = world.x - m.tx;
    const y = world.y - m.ty;
    return { x: (m.d * x - m.c * y) / det, y: (m.a * y - m.b * x) / det };
  }

  /** Whether the point of the world lies in the node's box. */
  hits(world: Point): boolean {
    const { x, y } = this.toNode(world);
    return x >= -this.ax * this.w && x <= (1 - this.ax) * this.w && y >= -this.ay * this.h && y <= (1 - this.ay) * this.h;
  }

  /** The upright box around the node in the world. */
  worldBox(): { x: number; y: number; width: number; height: number } {
    const left = -this.ax * this.w;
    const bottom = -this.ay * this.h;
    const corners = [
      [left, bottom],
      [left + this.w, bottom],
      [left, bottom + this.h],
      [left + this.w, bottom + this.h],
    ].map(([x, y]) => this.toWorld({ x, y }));
    const xs = corners.map((corner) => corner.x);
    const ys = corners.map((corner) => corner.y);
    const [x, y] = [Math.min(...xs), Math.min(...ys)];
    return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
  }
}

/** Whoever has been destroyed hears nothing more. */
export const isDead = (target: unknown): boolean => (target instanceof Component || target instanceof Node) && !target.isValid;

function isNamed(component: Component, name: string): boolean {
  for (let type = component.constructor; type && type !== Component; type = Object.getPrototypeOf(type)) {
    if (type.name === name) return true;
  }
  return false;
}

/** Nodes kept for reuse; they come back as they were put in. */
export class NodePool {
  private nodes: Node[] = [];

  get size(): number {
    return this.nodes.length;
  }
  put(node: Node): void {
    if (!node.isValid || this.nodes.includes(node)) return;
    node.removeFromParent();
    this.nodes.push(node);
  }
  get(): Node | null {
    return this.nodes.pop() ?? null;
  }
  clear(): void {
    for (const node of this.nodes) node.destroy();
    this.nodes = [];
  }
}
