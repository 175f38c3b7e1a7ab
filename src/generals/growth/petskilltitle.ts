import { Component, type Label } from '../../engine';

/** The heading over a kind of skills. */
export class petskilltitle extends Component {
  titlelab!: Label;

  setskillname(text: string): void {
    this.titlelab.text = text;
  }
}
