/*
 * Shows a general's head with a bar of the points he has used out of his gift. updateItem() serves
 * both as a list's row and for a single general set by a panel.
 */
import { Component, type Node } from '../../engine';
import type { PetHeadData, pethead } from '../../generals/pethead';
import { answersAt } from '../../kit';
import type { Prefab } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { allPoints, giftOf } from './standing';

/** A general's head, and below it how much of his gift he has used in the schools. */
export class schooldispatchitem extends Component {
  headpos!: Node;
  bar!: progressbar;
  prfbPetHead?: Prefab;
  private head: pethead | null = null;

  updateItem(index: number, entry: unknown): void {
    const data = entry as PetHeadData;
    // The head is made at the first update and reused afterwards, so repeated updates don't stack
    // heads.
    if (!this.head) {
      this.head = this.prfbPetHead!().getComponent<pethead>('pethead')!;
      this.headpos.addChild(this.head.node);
      answersAt(this.head.node, this.bar);
    }
    this.head.setData(data.petid ?? 0);
    this.head.updateItem(index, data);
    // Without the general's data the bar keeps its earlier state.
    if (data.data) this.bar.setMaxAndCurrent(giftOf(data.data), allPoints(data.data));
  }
}
