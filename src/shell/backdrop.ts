import { type Drift, joined, type Scenery } from '../art/scenery';
import { Component, DESIGN, Node, Sprite, stage } from '../engine';

/** A scenery that is shown smaller need not be painted larger than that: it costs more than all the rest of a scene. */
export const finenessAt = (scale: number): number => Math.min(1, Math.ceil(scale * 100) / 100);

/** The painted scenery behind a scene: it covers every screen, and its clouds and waters move. */
export class backdrop extends Component {
  private readonly drifting: { node: Node; x: number; y: number; drift: Drift }[] = [];
  private time = 0;
  /** On a tall screen, too. One in which others have their places keeps its size, and woodwork lies above and below it. */
  grows = true;

  /** Shows another scenery. */
  setScenery(scenery: Scenery): void {
    this.node.destroyAllChildren();
    this.drifting.length = 0;
    this.node.setSize(scenery.width, scenery.height);
    for (const { name, picture, x, y, drift } of joined(scenery)) {
      const layer = new Node(name).setPosition(x, y);
      layer.addComponent(Sprite).picture = picture;
      this.node.addChild(layer);
      if (drift) this.drifting.push({ node: layer, x, y, drift });
    }
    this.onResize();
  }

  /** As large as it takes to leave no edge free, and on a low screen no larger than all of it can be seen. */
  override onResize(): void {
    const { width, height } = stage.size;
    const scale = Math.max(
      Math.min(1, height / DESIGN.height),
      width / (this.node.width || DESIGN.width),
      this.grows ? height / (this.node.height || DESIGN.height) : 0,
    );
    this.node.scale = scale / this.within;
    for (const layer of this.node.getComponentsInChildren(Sprite)) layer.fineness = finenessAt(scale);
  }
  /** Scale of what the scenery stands in, where that isn't the scene itself. */
  private within = 1;
  fitInto(scale: number): void {
    this.within = scale;
    this.onResize();
  }

  override update(dt: number): void {
    this.time += dt;
    for (const { node, x, y, drift } of this.drifting) {
      const away = Math.sin((this.time / drift.seconds) * Math.PI * 2);
      node.setPosition(x + drift.x * away, y + drift.y * away);
    }
  }
}

/** A node with the scenery, to lie below everything else. */
export function scenerybehind(scenery: Scenery, { grows = true } = {}): Node {
  const node = new Node('backdrop');
  Object.assign(node.addComponent(backdrop), { grows }).setScenery(scenery);
  return node;
}
