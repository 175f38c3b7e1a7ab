import { Component, type Picture, Sprite } from '../../engine';
import { image } from '../../kit';

/** At least so many stars are shown, lit or not. */
const LEAST = 3;

/** How close two friends are: a lit star for each level. */
export class closeness extends Component {
  lit!: Picture;
  unlit!: Picture;

  show(level: number): void {
    const count = Math.max(LEAST, level);
    while (this.node.children.length < count) this.node.addChild(image(this.unlit).node);
    for (const [i, star] of this.node.children.entries()) {
      star.active = i < count;
      star.getComponent(Sprite)!.picture = i < level ? this.lit : this.unlit;
    }
  }
}
