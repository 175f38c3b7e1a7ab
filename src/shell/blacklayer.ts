import { Component, type Node, stage, type TouchEvent } from '../engine';
import { createClickEffect } from './commonutils';

/** The dark veil below a panel: it holds every touch back and may tell of taps beside the panel. */
export class blacklayer extends Component {
  bg!: Node;
  private target: unknown = null;
  private callback: (() => void) | null = null;

  override onLoad(): void {
    this.fit();
    stage.resizeListeners.add(this.fit);
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      createClickEffect(event.point.x, event.point.y);
      this.callBack();
    });
    this.node.listen('touchmove', (event: TouchEvent) => event.stopPropagation());
  }
  override onDestroy(): void {
    stage.resizeListeners.delete(this.fit);
  }
  private readonly fit = () => {
    this.node.setSize(stage.size.width, stage.size.height);
    this.bg.setSize(stage.size.width, stage.size.height);
  };

  /** 0 to 255. */
  addShadow(opacity: number): void {
    this.bg.opacity = opacity;
  }
  setCallBack(target: unknown, callback: () => void): void {
    this.target = target;
    this.callback = callback;
  }
  callBack(): void {
    if (this.target) this.callback?.call(this.target);
  }
}
