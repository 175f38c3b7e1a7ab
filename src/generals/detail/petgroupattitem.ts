import { Component, type Label } from '../../engine';

const [REACHED, AHEAD] = ['#ffeb99', '#ffffff'];
const FAINT = 150;

/** What a bond gives on one of its levels. */
export class petgroupattitem extends Component {
  text!: Label;

  setData(text: string, reached: boolean): void {
    this.text.text = text;
    this.text.node.color = reached ? REACHED : AHEAD;
    this.text.node.opacity = reached ? 255 : FAINT;
  }
}
