/*
 * Keeps a row of hearts as long as a level asks for. setFavor adds or removes hearts at the end
 * and layOut places them; removed ones wait in a pool for the next rise, until the bar is
 * destroyed.
 */
import { Component, Node, NodePool, type Picture, Sprite } from '../../engine';

/** How fond she is: a full heart for each level, one that is empty for none. */
export class beautyfavorbar extends Component {
  heartFrame!: Picture;
  emptyHeartFrame!: Picture;
  heartScale = 0.32;
  heartOffset = 30;
  private readonly pool = new NodePool();

  setFavor(level: number): void {
    if (level < 0) return;
    const hearts = this.node.children;
    const count = Math.max(1, level);
    while (hearts.length < count) this.node.addChild(this.pool.get() ?? this.makeHeart());
    while (hearts.length > count) this.pool.put(hearts.at(-1)!);
    // Only the first heart can be the empty one. It never goes to the pool, since count is at
    // least 1.
    hearts[0].getComponent(Sprite)!.picture = level ? this.heartFrame : this.emptyHeartFrame;
    this.layOut();
  }
  setHeartStyle(scale: number, spacing: number): void {
    Object.assign(this, { heartScale: scale, heartOffset: spacing });
    this.layOut();
  }

  private makeHeart(): Node {
    const heart = new Node('heart');
    heart.addComponent(Sprite).picture = this.heartFrame;
    return heart;
  }
  private layOut(): void {
    for (const [i, heart] of this.node.children.entries()) {
      heart.scale = this.heartScale;
      // With a spacing of 30 the hearts sit at 15, 45 and 75.
      heart.setPosition(this.heartOffset * (i + 0.5), 0);
    }
  }
  override onDestroy(): void {
    this.pool.clear();
  }
}
