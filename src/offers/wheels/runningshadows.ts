import { Component } from '../../engine';
import type { dialcirclegamectrl } from './dialcirclegamectrl';

/** At rest they stroll; the wheel makes them run. */
const [STROLL, RUN] = [16, 90];

/** Shadows that go round and round in the lantern. They stand in a row, twice, so that no gap is ever seen. */
export class runningshadows extends Component {
  wheel!: dialcirclegamectrl;
  length = 0;

  override update(dt: number): void {
    const { isRolling, isRefreshing, rollSpeed } = this.wheel;
    const speed = isRolling || isRefreshing ? STROLL + RUN * rollSpeed : STROLL;
    this.node.x = -((speed * dt - this.node.x) % this.length);
  }
}
