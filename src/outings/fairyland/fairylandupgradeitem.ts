/*
 * Fills one row in the list of a house's effects: the name, the value now and the value after the
 * next level. At the top level the later value and the arrow are hidden.
 */
import { Component, type Label, type Node } from '../../engine';
import { effectName, effectText } from './isles';

const [BETTER, SAME] = ['#2F7A34', '#3E2415'];

/** One thing that a house is good for: now, and after its next level. */
export class fairylandupgradeitem extends Component {
  bg!: Node;
  namelab!: Label;
  curlab!: Label;
  nextlab!: Label;
  gotoicon!: Node;

  setData(index: number, kind: number, value: number | undefined, next: number, isTop: boolean): void {
    if (value === undefined) return;
    // Every second row gets a background, beginning with index 1.
    this.bg.active = index % 2 > 0;
    this.namelab.text = `${effectName(kind)}：`;
    this.curlab.text = effectText(kind, value);
    this.nextlab.text = effectText(kind, next);
    // An equal value keeps the plain colour; any difference counts as better.
    this.nextlab.node.color = next === value ? SAME : BETTER;
    this.gotoicon.active = this.nextlab.node.active = !isTop;
  }
}
