import { vipBadge } from '../../art/honours';
import { Component, Sprite } from '../../engine';

/** The badge of a VIP level, wherever a player is shown. */
export class vipitem extends Component {
  setVipData(level: number): void {
    const sprite = this.getComponent(Sprite);
    if (sprite) sprite.picture = vipBadge(Math.max(0, level || 0));
  }
}
