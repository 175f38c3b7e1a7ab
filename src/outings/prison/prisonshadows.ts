import { Component, type Node } from '../../engine';

/** Seconds of a flight across the moon, and how far it leads. */
const [FLIGHT, AWAY] = [20, 190];
const [SOONEST, LATEST] = [3, 9];

/** Shadows of the tower: some fly home past the moon, those on the steps turn when nobody looks. */
export class prisonshadows extends Component {
  flight!: Node;
  waiting!: readonly Node[];
  private time = 0;
  private turns: number[] = [];

  override update(dt: number): void {
    this.time += dt;
    const way = (this.time % FLIGHT) / FLIGHT;
    this.flight.setPosition(AWAY * (1 - 2 * way), 18 * Math.sin(way * Math.PI * 3) - 10);
    for (const [i, node] of this.waiting.entries()) {
      this.turns[i] ??= this.time + SOONEST + ((i * 2.3) % LATEST);
      if (this.time < this.turns[i]) continue;
      node.scaleX *= -1;
      this.turns[i] = this.time + SOONEST + ((this.time * 7 + i) % LATEST);
    }
  }
}
