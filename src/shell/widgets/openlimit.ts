import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** Tells at which level a locked entrance opens. */
export class openlimit extends Component {
  lvlab!: Label;

  setData(level: number): void {
    this.lvlab.text = getTips('limitlvopen', level);
  }
}
