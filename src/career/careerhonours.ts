import { Component } from '../engine';
import type { listview } from '../shell/widgets/listview';
import { achievementsOf } from './achievements';

/** The achievements of one kind, below the next official class. */
export class careerhonours extends Component {
  list!: listview;
  private kind = 0;

  /** Shows the honours of a kind, from the top of the list. */
  show(kind: number): void {
    this.kind = kind;
    this.list.show(achievementsOf(kind), { at: 0, staggered: true });
  }
  refresh(): void {
    this.list.show(achievementsOf(this.kind));
  }
}
