import { Component, type Node, stage, type TouchEvent } from '../engine';
import { createClickEffect } from './taps';

/** What lies over a scene: the veil below a panel or a guide, and whoever introduces himself. */
const COVERS = ['blacklayer', 'petals', 'petskinaward'];
export const isSceneCovered = (): boolean =>
  stage.scene?.children.some((child) => child.active && COVERS.some((name) => child.getComponent(name))) ?? false;

/** The dark veil below a panel: it holds every touch back and may tell of taps beside the panel. */
export class blacklayer extends Component {
  bg!: Node;
  private target: unknown = null;
  private callback: (() => void) | null = null;

  override onLoad(): void {
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      createClickEffect(event.point.x, event.point.y);
      this.callBack();
    });
    this.node.listen('touchmove', (event: TouchEvent) => event.stopPropagation());
  }
  override onEnable(): void {
    if (this.bg.opacity > 0) stage.veils.push(this.node);
  }
  override onDisable(): void {
    const at = stage.veils.indexOf(this.node);
    if (at >= 0) stage.veils.splice(at, 1);
  }
  /** Covers the window also below a panel that belongs to another one, which may be smaller and stand elsewhere. */
  override onResize(): void {
    const { node, bg } = this;
    if (!node.parent || !stage.scene) return;
    const middle = stage.scene.toWorld({ x: 0, y: 0 });
    const at = node.parent.toNode(middle);
    const unit = node.parent.toNode({ x: middle.x + 1, y: middle.y }).x - at.x;
    node.setPosition(at.x, at.y);
    for (const each of [node, bg]) each.setSize(stage.size.width * unit, stage.size.height * unit);
  }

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
