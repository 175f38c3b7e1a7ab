import { Component, type Label } from '../../engine';

/** The board that opens a duel: which one it is. */
export class turnstart extends Component {
  turnlab!: Label;

  setData(number: number): void {
    if (number) this.turnlab.text = String(number);
  }
}
