import { AlphaFilter, Container, type RenderGroup } from 'pixi.js';
import { Component, Dirty } from '../engine/component';
import type { Node } from '../engine/node';
import { awaitsLooks } from '../engine/services';
import { type Screen, stage } from '../engine/stage';
import { display } from './display';
import { tickEffects } from './effects';
import { drawWhole } from './faults';
import { overlays } from './overlays';
import { Order, pictures } from './pictures';
import { emptyUnused } from './sheets';
import { stillness } from './stillness';
import { sweepViews, View, viewOf } from './view';

/** Frames between two searches for views that are no longer needed. */
const SWEEP = 600;
/** Even if nothing has changed, the screen is drawn anew after so many frames. */
const STILL = 30;
/** For so many frames and seconds a new scene may still add things, so it doesn't count as complete yet. */
const SETTLING = { frames: 3, seconds: 0.3 };
/** If a panel opens in a new scene at once, the finished scene waits so many more seconds for the panel's pictures. */
const GRACE = 0.6;
/** Of a panel's veil, to 255: nothing to speak of is seen through it. */
const DARK = 200;
/** Waiting for a scene ends after so many seconds without a newly finished picture, and after so many seconds in all. */
const PATIENCE = { next: 3, all: 15 };
/** Once the window has kept its size for so many seconds, everything is drawn anew in the right resolution. */
const REST = 0.2;

/** A wait until a scene has been painted, with a time limit. */
class Wait {
  readonly begin = stage.time;
  readonly frame = stage.frames;
  private moved = stage.time;
  private finished = pictures.finished;
  /** The time since which the scene itself has been complete; null before that. */
  stood: number | null = null;
  constructor(
    readonly end: () => void,
    /** The prepared scene that was there when it began. */
    readonly rehearsed: View | null,
  ) {}

  get isTooLong(): boolean {
    const { time } = stage;
    if (this.finished !== pictures.finished) [this.finished, this.moved] = [pictures.finished, time];
    return time - this.moved > PATIENCE.next || time - this.begin > PATIENCE.all;
  }
}

/** Brings what has changed in the node tree to the screen; the rest stays as it is. */
export class PixiScreen implements Screen {
  /** The middle of the screen in design units. */
  readonly world = new Container();
  private readonly top = new Container({ children: [this.world] });
  private trees = -1;
  private frames = 0;
  /** Views of which some children come into sight or leave it. */
  private readonly parents = new Set<View>();
  /** The running scene is not to be seen yet. */
  private curtain: Wait | null = null;
  /** When everything is to be drawn anew. */
  private redraws = Number.POSITIVE_INFINITY;
  private rehearsed: View | null = null;
  private rehearsal: Wait | null = null;
  /** What the page itself shows until the first scene is there. */
  private greeting = document.querySelector('.begin');
  /** Frames since something has changed. */
  private still = 0;

  follow(node: Node, changes: number): void {
    if (stillness.holds(node, changes)) return;
    this.still = 0;
    if (this.curtain) this.inOrder(node, () => this.update(node, changes));
    else this.update(node, changes);
  }
  /**
   * While a curtain hides the scene, it waits for the scene's pictures until a panel opens there. Things in front of the
   * curtain are painted first, but it doesn't wait for them.
   */
  private inOrder(node: Node, show: () => void): void {
    const isBehind = stage.scene?.contains(node);
    if (!this.curtain || (stage.veils.length === 0 && isBehind)) show();
    else pictures.later(isBehind ? Order.Soon : Order.Cover, show);
  }
  private update(node: Node, changes: number): void {
    const view = node.view as View | null;
    // The most frequent change by far is a new position, so it takes a short way.
    if (changes === Dirty.Place && view?.parent) return view.place();
    view?.update(changes);
    const parent = node.parent?.view as View | null | undefined;
    if (parent && node.active !== Boolean(view?.parent)) this.parents.add(parent);
  }

  draw(seen: boolean): void {
    for (const [node, changes] of stillness.catchUp()) if (node.isValid) this.follow(node, changes);
    for (const view of this.parents) if (!view.destroyed) this.inOrder(view.node, () => view.update(Dirty.Tree));
    this.parents.clear();
    if (this.trees !== stage.treesVersion) this.matchTrees();
    if (stage.time >= this.redraws) this.redraw();
    pictures.work();
    if (this.curtain) this.lookBehind(this.curtain);
    if (this.rehearsal && ((pictures.isIdle && !awaitsLooks()) || this.rehearsal.isTooLong)) this.endRehearsal();
    if (tickEffects() || this.curtain || hasNews(this.top.renderGroup)) this.still = 0;
    if (this.greeting && stage.isShown) {
      this.greeting.remove();
      this.greeting = null;
    }
    for (const place of overlays) place();
    if (++this.frames % SWEEP === 0) sweepViews();
    if (!seen || this.still++ % STILL) return;
    // While the new scene is hidden and nothing covers it, nothing is drawn: the last frame stays on the screen.
    if (!this.curtain || this.isCovered || this.sceneView?.renderable) drawWhole(this.top, this.world);
    emptyUnused();
  }

  private get sceneView(): View | null {
    return (stage.scene?.view as View | undefined) ?? null;
  }
  /** Something stands before the whole scene. */
  private get isCovered(): boolean {
    const { width, height } = stage.size;
    return this.world.children.some((view) => {
      const box = view === this.sceneView ? null : view.getLocalBounds();
      return box !== null && box.width >= width && box.height >= height;
    });
  }

  get isPainting(): boolean {
    return pictures.waiting > 0 || pictures.waitingAt(Order.Soon) > 0;
  }

  ready(): Promise<void> {
    this.curtain?.end();
    // Whoever turns the clock by hand gets everything painted at once.
    if (pictures.budget === Number.POSITIVE_INFINITY) return Promise.resolve();
    pictures.hurries = true;
    // Fading figures need a shader that the graphics card takes time to prepare: better now than in the middle of a fight.
    if (stage.isLively) display.renderer?.shader.bind(new AlphaFilter(), true);
    return new Promise((resolve) => {
      this.curtain = new Wait(resolve, this.rehearsed);
    });
  }

  /** The scene appears as a whole, once everything is there that comes at its beginning. */
  private lookBehind(curtain: Wait): void {
    const { scene, time, frames } = stage;
    const grows = frames - curtain.frame < SETTLING.frames || isGrowing(scene, curtain.begin + SETTLING.seconds - time);
    const { veils } = stage;
    // Before so dark a scene the panel is what there is to see.
    const isHidden = veils.some((veil) => veil.children.some(({ opacity }) => opacity > DARK));
    const loads = awaitsLooks() && (veils.length === 0 || isHidden);
    const stands = !(grows || pictures.waiting > 0 || loads);
    if (stands) curtain.stood ??= time;
    const isPatient = isHidden || time - (curtain.stood ?? time) < GRACE;
    const dresses = veils.length > 0 && pictures.waitingAt(Order.Soon) > 0 && isPatient;
    const ends = (stands && !dresses) || curtain.isTooLong;
    if (this.sceneView) this.sceneView.renderable = ends || (pictures.waiting === 0 && !this.isCovered);
    if (!ends) return;
    pictures.hurries = false;
    this.curtain = null;
    if (this.rehearsed === curtain.rehearsed) this.freeRehearsed();
    curtain.end();
  }

  rehearse(scene: Node, hurried: boolean): Promise<void> {
    if (pictures.budget === Number.POSITIVE_INFINITY) return Promise.resolve();
    // The new view is made before the old one goes, so that pictures of both are kept.
    const view = pictures.later(hurried ? Order.Next : Order.Ahead, () => new View(scene));
    this.freeRehearsed();
    this.rehearsed = view;
    return new Promise((resolve) => {
      this.rehearsal = new Wait(resolve, this.rehearsed);
    });
  }
  private endRehearsal(): void {
    const { rehearsal } = this;
    this.rehearsal = null;
    rehearsal?.end();
  }
  private freeRehearsed(): void {
    this.endRehearsal();
    this.rehearsed?.free();
    this.rehearsed = null;
  }

  /** Draws everything anew, as after a change of resolution. The old pictures stay until the new ones are ready. */
  refresh(): void {
    this.redraws = pictures.budget === Number.POSITIVE_INFINITY ? 0 : stage.time + REST;
  }
  private redraw(): void {
    this.redraws = Number.POSITIVE_INFINITY;
    const resting = sweepViews(true);
    pictures.repaint();
    const walk = (view: Container) => {
      if (view instanceof View) view.update(Dirty.Looks);
      for (const child of view.children.slice()) walk(child);
    };
    for (const view of [this.world, ...resting]) walk(view);
  }

  private matchTrees(): void {
    this.trees = stage.treesVersion;
    const trees = stage.trees();
    for (const view of this.world.children.slice()) {
      if (!(view instanceof View) || trees.includes(view.node)) continue;
      view.removeFromParent();
      view.leave();
    }
    trees.forEach((node, i) => {
      this.world.addChildAt(viewOf(node), i);
    });
  }
}

/** Whether the renderer has something to do for the next picture that it didn't have for the last one. */
function hasNews(group: RenderGroup | null): boolean {
  if (!group || group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true;
  for (const depth in group.childrenToUpdate) if (group.childrenToUpdate[depth].index > 0) return true;
  return group.renderGroupChildren.some(hasNews);
}

/** Whether a component of the scene has something planned within so many seconds. */
function isGrowing(scene: Node | null, seconds: number): boolean {
  return seconds > 0 && Boolean(scene?.getComponentsInChildren(Component).some((component) => component.isDueIn(seconds)));
}
