import { rankFlag } from '../art/rankflag';
import { Component, type Sprite } from '../engine';

const [HELD, LOCKED] = ['#ffffff', '#888888'];

/** The badge of an official rank. */
export class careerlevelflag extends Component {
  badge!: Sprite;

  updateShield(badge: string, degree: string, unlocked: boolean): void {
    if (!badge) return;
    this.badge.picture = rankFlag(Number(badge), degree);
    this.badge.node.color = unlocked ? HELD : LOCKED;
  }
}
