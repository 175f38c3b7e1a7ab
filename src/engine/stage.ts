import { Actions } from './action';
import { Component, Life, Turns, timed } from './component';
import type { Node } from './node';
import { guard, reporter } from './report';

/** Width and height for which the screens are drawn. */
export const DESIGN = { width: 1280, height: 720 };
/** Windows that give a design unit fewer pixels than this are small: there everything is as large as can be. */
const SMALL = 2 / 3;
/** Small windows leave out what is free above and below; this height is always in sight. */
export const LEAST_HEIGHT = 592;
/** Sceneries are painted up to this shape. In a wider window the stage stands in the middle, between the page's curtains. */
const WIDEST = 20 / 9;
/** A phone's rounded corners and camera take this much at the sides of a wide window. */
const NOTCH = 70;
/** Letters that grow on a small window need some room there. */
const EDGE = 16;

/** The renderer's side of a frame. */
export interface Screen {
  /** Takes over what has changed on a node: bits of `Dirty`. */
  follow(node: Node, changes: number): void;
  /** Brings the picture up to date; `seen` is false when the next frame follows before anybody could look. */
  draw(seen: boolean): void;
  /** Something on the stage has nothing to show yet. */
  readonly isPainting?: boolean;
  /** Settles once a new scene is painted, or has kept its curtain waiting for too long. */
  ready(): Promise<void>;
  /** Paints what a scene will show that is not on yet, as far as the present one leaves time; the next one takes its place. */
  rehearse(scene: Node, hurried: boolean): Promise<void>;
}

/**
 * What runs now: the scene, the nodes that outlive scenes, and the clock that somebody else turns.
 * A frame goes: timers and updates, actions, late updates, then the screen gets the changed nodes.
 */
class Stage {
  /** Size of the window in its pixels, and how many of them a curtain takes at each side. */
  readonly window = { width: DESIGN.width, height: DESIGN.height, curtain: 0 };
  /** The page asks an upright phone to turn, and shows nothing of the stage until then. */
  awaitsTurn = false;
  /** Pixels of the window for one design unit. */
  pixels = 1;
  /** The window is a phone's, or hardly larger. */
  isSmall = false;
  /** Size of the visible area in design units; the middle of the screen is (0, 0). */
  readonly size = { width: DESIGN.width, height: DESIGN.height };
  private whole = false;
  /** Nodes that the screen has to look at. */
  changed: Node[] = [];
  private looked: Node[] = [];
  readonly actions = new Actions();
  scene: Node | null = null;
  sceneName = '';
  /** The scene is painted, or has kept its curtain waiting for too long. */
  isShown = false;
  /** Draws every frame, also while nobody touches the screen: set where much is moving. */
  isLively = false;
  /** Dark layers below open panels, the topmost last; what lies below them need not move. */
  readonly veils: Node[] = [];
  readonly persistent: Node[] = [];
  screen: Screen | null = null;
  /** Speeds everything up or slows it down. */
  timeScale = 1;
  paused = false;
  /** Seconds and frames since the start. */
  time = 0;
  frames = 0;
  /** Whether there is a scene of that name, and its looks; installed by the resources. */
  hasScene: (name: string) => boolean = () => true;
  findScene: (name: string) => Promise<() => Node> = (name) => Promise.reject(new Error(`no scene ${name}`));

  /** Live components that have a turn in each frame; most of them just stand there. */
  private readonly updated = new Turns();
  private readonly updatedLate = new Turns();
  private loading = 0;

  enter(component: Component): void {
    if (component.isTimed) timed.add(component);
    if (!(component.life & Life.Started) || component.update !== Component.prototype.update) this.updated.add(component);
    if (component.lateUpdate !== Component.prototype.lateUpdate) this.updatedLate.add(component);
    if (component.onResize !== Component.prototype.onResize) this.resized.add(component);
  }
  leave(component: Component): void {
    timed.delete(component);
    this.updated.delete(component);
    this.updatedLate.delete(component);
    this.resized.delete(component);
  }
  private start(component: Component): void {
    component.life |= Life.Started;
    if (component.update === Component.prototype.update) this.updated.delete(component);
    guard(component.name, () => component.start());
  }
  private each(components: readonly Component[], turn: (component: Component) => void): void {
    for (const component of components) {
      if ((component.life & (Life.Enabled | Life.Started)) === Life.Enabled) this.start(component);
      if (!(component.life & Life.Enabled)) continue;
      try {
        turn(component);
      } catch (error) {
        reporter.error(`${component.name}:`, error);
      }
    }
  }

  private sleepers: { readonly until: number; readonly wake: () => void }[] = [];
  /** Settles so many seconds later, whatever scene runs then. */
  after(seconds: number): Promise<void> {
    return new Promise((wake) => this.sleepers.push({ until: this.time + seconds, wake }));
  }
  private wakeSleepers(): void {
    if (!this.sleepers.some(({ until }) => until <= this.time)) return;
    const due = this.sleepers.filter(({ until }) => until <= this.time);
    this.sleepers = this.sleepers.filter(({ until }) => until > this.time);
    for (const { wake } of due) wake();
  }

  /** Turns the clock by `seconds`. */
  frame(seconds: number, seen = true): void {
    if (!this.paused) {
      const dt = seconds * this.timeScale;
      this.time += dt;
      this.frames++;
      this.wakeSleepers();
      // Components that are added during this frame begin with the next one.
      const [timers, updates, lateUpdates] = [timed.list, this.updated.list, this.updatedLate.list];
      this.each(timers, (component) => component.tick(dt));
      this.each(updates, (component) => component.update(dt));
      this.actions.step(dt);
      this.each(lateUpdates, (component) => component.lateUpdate(dt));
    }
    this.show(seen);
  }

  /** For what has just come: whether it still lacks pictures. After so many seconds in sight it has waited long enough. */
  awaitPictures(seconds: number): () => boolean {
    const { frames } = this;
    let since = this.time;
    return () => {
      if (!this.isShown) since = this.time;
      // They are asked for when it is drawn for the first time.
      const isNew = this.frames < frames + 2;
      return this.screen !== null && this.time - since < seconds && (isNew || Boolean(this.screen.isPainting));
    };
  }

  /** What changes while the screen follows is the next frame's. */
  private show(seen: boolean): void {
    const { changed, screen } = this;
    [this.changed, this.looked] = [this.looked, changed];
    for (const node of changed) {
      const changes = node.dirty;
      node.dirty = 0;
      screen?.follow(node, changes);
    }
    changed.length = 0;
    screen?.draw(seen);
  }

  /**
   * Puts another scene on: its looks are loaded, the old scene is destroyed, the new one starts. Settles when it can be seen.
   * The last call wins; a scene that can't be loaded leaves the old one running.
   */
  async loadScene(name: string): Promise<boolean> {
    const ticket = ++this.loading;
    try {
      const build = await this.findScene(name);
      if (ticket !== this.loading) return false;
      // Built before the old one goes, so that a faulty scene leaves it running.
      const scene = build();
      const old = this.scene;
      this.scene = null;
      old?.destroy();
      this.sceneName = name;
      this.scene = scene;
      this.isShown = false;
      this.showTrees();
      scene.setRoot(true);
      if (this.screen) await this.screen.ready();
      if (this.scene === scene) this.isShown = true;
      return true;
    } catch (error) {
      reporter.error(`scene ${name}:`, error);
      return false;
    }
  }

  /** Prepares a scene that will soon be put on, in the time that the running one leaves free, or `hurried`. */
  async rehearse(name: string, hurried = false): Promise<void> {
    const [{ screen }, ticket] = [this, this.loading];
    try {
      const build = await this.findScene(name);
      if (screen && ticket === this.loading) await screen.rehearse(build(), hurried);
    } catch (error) {
      reporter.error(`rehearsal of ${name}:`, error);
    }
  }

  /** Keeps a node across scene changes, above every scene. */
  keep(node: Node): void {
    if (this.persistent.includes(node)) return;
    node.removeFromParent();
    this.persistent.push(node);
    this.persistent.sort((a, b) => a.zIndex - b.zIndex);
    this.showTrees();
    node.setRoot(true);
  }

  drop(node: Node): void {
    const index = this.persistent.indexOf(node);
    if (index < 0) return;
    this.persistent.splice(index, 1);
    node.setRoot(false);
    this.showTrees();
  }

  /** Trees on the screen, back to front. */
  trees(): Node[] {
    return this.scene ? [this.scene, ...this.persistent] : this.persistent.slice();
  }
  /** Grows with every change of the trees, for the screen to see. */
  treesVersion = 0;
  private showTrees(): void {
    this.treesVersion++;
  }

  /**
   * Fits the stage into a window of so many pixels. The whole design is in sight, but for small windows: a wider one shows
   * more at its sides, a higher one more above and below.
   */
  resize(width: number, height: number): void {
    const curtain = Math.max(0, Math.round((width - height * WIDEST) / 2));
    Object.assign(this.window, { width, height, curtain });
    const all = Math.min(width / DESIGN.width, height / DESIGN.height);
    this.isSmall = all < SMALL;
    const larger = Math.min(SMALL, width / DESIGN.width, height / LEAST_HEIGHT);
    this.setPixels(this.isSmall && !this.whole ? Math.max(all, larger) : all);
  }
  private fitted = '';
  private setPixels(pixels: number): void {
    const { width, height, curtain } = this.window;
    const fitted = [width, height, pixels].join();
    if (fitted === this.fitted) return;
    this.fitted = fitted;
    this.pixels = pixels;
    this.size.width = (width - curtain * 2) / pixels;
    this.size.height = height / pixels;
    for (const tree of this.trees()) tree.emit('resizewindow');
    for (const listener of this.resizeListeners) listener();
    for (const component of this.resized) component.onResize();
  }
  /** Scenes that use all of the design's height keep it on small windows, too. */
  set showsWhole(whole: boolean) {
    if (whole === this.whole) return;
    this.whole = whole;
    this.resize(this.window.width, this.window.height);
  }
  /** What stays free at both sides of the stage, in design units. */
  get margin(): number {
    const isWide = this.size.width / DESIGN.width - this.size.height / DESIGN.height > 0.01;
    return Math.max(isWide ? NOTCH - this.window.curtain / this.pixels : 0, this.isSmall ? EDGE : 0);
  }
  /** For those who are no live components; these have `onResize`. */
  readonly resizeListeners = new Set<() => void>();
  private readonly resized = new Set<Component>();

  /** Everything gone, as before the first scene. */
  reset(): void {
    this.loading++;
    this.scene?.destroy();
    this.scene = null;
    this.sceneName = '';
    for (const node of this.persistent.splice(0)) node.destroy();
    this.sleepers = [];
    this.showTrees();
    this.timeScale = 1;
    this.paused = false;
    this.showsWhole = false;
    this.isLively = false;
  }
}

export const stage = new Stage();
