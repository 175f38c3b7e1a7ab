import { Visual } from '../component';
import { clips } from '../input';

/** Children are seen and touched only inside the node's box, or its ellipse. */
export class Mask extends Visual {
  shape: 'rect' | 'ellipse' = 'rect';

  override onEnable(): void {
    clips.add(this.node);
    this.touch();
  }
  override onDisable(): void {
    clips.delete(this.node);
    this.touch();
  }
}
