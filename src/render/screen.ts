import { Container } from 'pixi.js';
import { Dirty } from '../engine/component';
import type { Node } from '../engine/node';
import { reporter } from '../engine/report';
import { type Screen, stage } from '../engine/stage';
import { display } from './display';
import { tickEffects } from './effects';
import { overlays } from './overlays';
import { pictures } from './pictures';
import { sweepViews, View, viewOf } from './view';

/** Frames between two looks for views that nobody needs. */
const SWEEP = 600;
/** Frames in which a new scene may still grow, and milliseconds after which it is shown as it is. */
const SETTLING = 6;
const PATIENCE = 2500;

/** Brings what has changed in the node tree to the screen; the rest stays as it is. */
export class PixiScreen implements Screen {
  /** The middle of the screen in design units. */
  readonly world = new Container();
  private readonly top = new Container({ children: [this.world] });
  private trees = -1;
  private frames = 0;
  /** Some of their children, out of sight until now, have changed. */
  private readonly parents = new Set<View>();

  follow(node: Node, changes: number): void {
    if (node.view) (node.view as View).update(changes);
    // Nodes that are not on the screen yet come as a whole with their parent.
    else if (node.parent?.view) this.parents.add(node.parent.view as View);
  }

  draw(seen: boolean): void {
    for (const view of this.parents) if (!view.destroyed) view.childChanged();
    this.parents.clear();
    if (this.trees !== stage.treesVersion) this.matchTrees();
    pictures.work();
    tickEffects();
    for (const place of overlays) place();
    if (++this.frames % SWEEP === 0) sweepViews();
    if (seen) this.render();
  }

  private render(): void {
    try {
      display.renderer?.render(this.top);
    } catch (error) {
      // The prepared list of what to draw named a picture that has gone; hung in anew, the tree gets a new list.
      reporter.error('drawing:', error);
      this.top.removeChild(this.world);
      this.top.addChild(this.world);
    }
  }

  async ready(): Promise<void> {
    // Whoever turns the clock by hand gets everything painted at once.
    if (pictures.budget === Number.POSITIVE_INFINITY) return;
    const [first, start] = [this.frames, performance.now()];
    pictures.hurries = true;
    // Many a scene fills itself in its first frames.
    const unfinished = () => this.frames - first < SETTLING || pictures.waiting > 0;
    while (unfinished() && performance.now() - start < PATIENCE) await new Promise((resolve) => setTimeout(resolve, 30));
    pictures.hurries = false;
  }

  /** Draws everything anew, as for a screen of another fineness. */
  refresh(): void {
    const walk = (view: Container) => {
      if (view instanceof View) view.update(Dirty.Looks);
      for (const child of view.children.slice()) walk(child);
    };
    walk(this.world);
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
