import { getAttName } from '../data/datamanager';
import { Component, type Label } from '../engine';

/** An attribute that has grown, and by how much. */
export class bufftoastitem extends Component {
  namelab!: Label;
  numlab!: Label;

  showToast(attribute: number, value: string): void {
    this.namelab.text = getAttName(attribute);
    this.numlab.text = value;
  }
}
