import { Component, Figure, type FigureData, fadeTo } from '../engine';
import { spinectrl } from '../shell/widgets/spinectrl';

/** Somebody in full height, wherever one is shown large: fades in as soon as the puppet is there. */
export abstract class livingfigure extends Component {
  /** He moves; a picture otherwise. */
  protected bspine = true;
  protected dataloaded = false;
  /** Opacity to which he fades in. */
  presence = 255;
  private nodeColor = '';

  protected get spine(): Figure {
    return this.getComponent(Figure)!;
  }
  protected get ctrl(): spinectrl {
    return this.getComponent(spinectrl)!;
  }

  /** `wear` puts on what the puppet is to be seen in. */
  protected enter(data: FigureData, wear: () => void): void {
    this.ctrl.enter(data, this.bspine);
    this.dataloaded = true;
    wear();
    if (this.nodeColor) this.node.color = this.nodeColor;
    this.node.opacity = 0;
    this.node.runAction(fadeTo(0.5, this.presence));
  }
  /** The tint outlasts loads; a dark one makes a silhouette of somebody who isn't there yet. */
  setNodeColor(color: string, now = false): void {
    this.nodeColor = color;
    if (now && this.dataloaded && color) this.node.color = color;
  }

  isSpine(): boolean {
    return this.bspine;
  }
  getWidth(): number {
    return this.spine.data?.width ?? this.node.width;
  }
  getHeight(): number {
    return this.spine.data?.height ?? this.node.height;
  }
  pauseAni(): void {
    this.spine.paused = true;
  }
}
