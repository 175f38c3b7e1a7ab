import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** What a formation gives to one place of the line-up, and what it costs there. */
export class lineattitem extends Component {
  lblname!: Label;
  lbladd!: Label;
  lblsub!: Label;

  setData(position: number, bonus: string, malus?: string): void {
    this.lblname.text = position + getTips('linepos');
    this.lbladd.text = bonus;
    this.lblsub.node.active = Boolean(malus);
    if (malus) this.lblsub.text = malus;
  }
}
