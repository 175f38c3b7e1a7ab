import { getTips } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { written } from './attributes';

/** An attribute that a piece's class has opened, a place that is still locked, or one that nobody knows yet. */
export class lockequipattitem extends Component {
  lblName!: Label;
  lblValue!: Label;
  lock!: Node;

  setData(type?: number, value = 0): void {
    const isLocked = type !== undefined && !value;
    this.lock.active = isLocked;
    this.lblValue.node.active = Boolean(type && value);
    if (type && value) {
      this.write(getAttName(type), '#FFFFFF');
      this.lblValue.text = written(type, value);
    } else if (isLocked) this.write(getTips('lock'), '#8A8A8A');
    else this.write(getTips('mysteryatttip'), '#E79BF2');
  }
  private write(text: string, color: string): void {
    this.lblName.text = text;
    this.lblName.node.color = color;
  }
}
