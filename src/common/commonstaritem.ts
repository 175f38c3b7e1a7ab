import { Component, type Node } from '../engine';

/** One star of a row: filled, empty, or not there. */
export class commonstaritem extends Component {
  middlestar!: Node;
  emptystar!: Node;

  /** 1 is filled, 2 empty. */
  setData(kind: number): void {
    this.middlestar.active = kind === 1;
    this.emptystar.active = kind === 2;
  }
}
