import { Container } from 'pixi.js';
import { Dirty } from '../engine/component';
import type { Node } from '../engine/node';
import { type Screen, stage } from '../engine/stage';
import { display } from './display';
import { tickEffects } from './effects';
import { overlays } from './overlays';
import { pictures } from './pictures';
import { sweepViews, View, viewOf } from './view';

/** Frames between two looks for views that nobody needs. */
const SWEEP = 600;

/** Brings what has changed in the node tree to the screen; the rest stays as it is. */
export class PixiScreen implements Screen {
  /** The middle of the screen in design units. */
  readonly world = new Container();
  private readonly top = new Container({ children: [this.world] });
  private trees = -1;
  private frames = 0;

  draw(changed: readonly Node[]): void {
    for (const node of changed) {
      if (node.view) (node.view as View).update(node.dirty);
      // Nodes that are not on the screen yet come as a whole with their parent.
      else if (node.parent?.view) (node.parent.view as View).childChanged();
    }
    if (this.trees !== stage.treesVersion) this.matchTrees();
    pictures.work();
    tickEffects();
    for (const place of overlays) place();
    if (++this.frames % SWEEP === 0) sweepViews();
    display.renderer?.render(this.top);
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
