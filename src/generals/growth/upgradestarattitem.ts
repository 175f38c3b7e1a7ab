import { getAttName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';

/** One attribute of a general, and how much the next awakening adds. */
export class upgradestarattitem extends Component {
  bg!: Node;
  typelab!: Label;
  attlab!: Label;
  addlab!: Label;
  icon!: Node;

  setData(type: number, value: number, increase = 0): void {
    this.typelab.text = getAttName(type);
    this.attlab.text = String(value);
    this.addlab.text = `+${Math.floor(increase) || 0}`;
  }
  setMaxShow(atMaximum: boolean): void {
    this.addlab.node.active = this.icon.active = !atMaximum;
  }
}
