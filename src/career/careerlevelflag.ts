import { enlarged } from '../art/career';
import { rankFlag } from '../art/rankflag';
import { Component, type Sprite } from '../engine';

const [HELD, LOCKED] = ['#ffffff', '#888888'];

/** The badge of an official rank. */
export class careerlevelflag extends Component {
  badge!: Sprite;
  /** Above 1 it is painted finer, for flags that come close. */
  detail = 1;

  updateShield(badge: string, degree: string, unlocked: boolean): void {
    if (!badge) return;
    const picture = rankFlag(Number(badge), degree);
    this.badge.picture = this.detail === 1 ? picture : enlarged(picture, this.detail);
    this.badge.node.color = unlocked ? HELD : LOCKED;
  }
}
