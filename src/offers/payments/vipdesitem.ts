import { Component, type Label, type Node } from '../../engine';

/** A privilege and how much of it. */
export class vipdesitem extends Component {
  index = 0;
  bg!: Node;
  lblLeft!: Label;
  lblRight!: Label;

  updateItem(index: number, line: { text: string; row: number } | null): void {
    this.index = index;
    if (line) this.setData(line.text, line.row);
  }
  /** `row` counts all lines of the page: every second one is dark. */
  setData(text: string, row: number): void {
    const [left = '', right = ''] = text.split('|');
    this.lblLeft.text = left;
    this.lblRight.text = right;
    this.bg.active = row % 2 === 1;
  }
}
