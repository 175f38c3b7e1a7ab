import { vipBadge } from '../../art/honours';
import { Component, type Sprite } from '../../engine';

/** The player's VIP level in the city; a tap tells what it is good for. */
export class vipicon extends Component {
  badge!: Sprite;

  private target: unknown = null;
  private callback: ((icon: vipicon) => void) | null = null;

  setData(level: number): void {
    this.badge.picture = vipBadge(Math.max(0, level || 0));
  }

  setCallBack(target: unknown, callback: (icon: vipicon) => void): void {
    this.target = target;
    this.callback = callback;
  }
  onBtnClick(): void {
    this.callback?.call(this.target, this);
  }
}
