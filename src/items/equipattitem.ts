import { getAttName, isAttRate } from '../data/datamanager';
import { Component, type Label } from '../engine';

/** An attribute that equipment gives, and what comes on top of it. */
export class equipattitem extends Component {
  lblName!: Label;
  lblValue!: Label;
  lblAdd!: Label;

  setData(type: number, value: number): void {
    this.lblName.text = getAttName(type);
    this.lblValue.text = isAttRate(type) ? `${value / 100}%` : String(value);
    this.lblName.node.active = this.lblValue.node.active = true;
    this.showAddValue(false);
  }
  showAddValue(visible: boolean, text?: string): void {
    this.lblAdd.node.active = visible;
    if (text) this.lblAdd.text = `(${text})`;
  }
  /** Room between two kinds of attributes. */
  setEmptyItem(): void {
    for (const label of [this.lblName, this.lblValue, this.lblAdd]) label.node.active = false;
  }
}
