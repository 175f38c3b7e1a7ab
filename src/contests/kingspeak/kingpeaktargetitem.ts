import { Component, type Label, type Node } from '../../engine';

const [MET, UNMET] = ['#FFFFFF', '#7a7a7a'];

/** One of the things that the next title asks for. */
export class kingpeaktargetitem extends Component {
  titlelab!: Label;
  numlab!: Label;
  /** Tells every other line from its neighbours. */
  nodeColorBg!: Node;

  setData(index: number, caption: string, value: string, isMet: boolean): void {
    this.titlelab.text = caption;
    this.numlab.text = value;
    for (const { node } of [this.titlelab, this.numlab]) node.color = isMet ? MET : UNMET;
    this.nodeColorBg.active = index % 2 === 1;
  }
}
