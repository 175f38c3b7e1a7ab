import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { ALTAR } from './seasons';

/** A grade of the night peak: its number, or the sign of the altar with the player's place there. */
export class nightpeakrankitem extends Component {
  common!: Node;
  altar!: Node;
  /** The altar's sign where there is no room for a place. */
  altarflat!: Node;
  lblNumber!: Label;
  private grade = 1;

  setData(grade: number): void {
    this.grade = Math.max(1, grade);
    const isAltar = this.grade >= ALTAR;
    this.altarflat.active = false;
    this.altar.active = isAltar;
    this.common.active = !isAltar;
    this.lblNumber.node.active = true;
    const number = isAltar ? getUserDb('nightPeakRoleInfo')?.irankno : ALTAR - this.grade;
    if (number !== undefined) this.lblNumber.text = String(number);
  }

  /** Sign and number side by side, as in a line of text; upright the number stands below. */
  setHorizontalShow(horizontal: boolean): void {
    const { node } = this.lblNumber;
    for (const sign of [this.common, this.altar, this.altarflat]) sign.setPosition(0, horizontal ? 0 : 32);
    node.setAnchor(horizontal ? 0 : 0.5, 0.5);
    node.setPosition(horizontal ? 49 : 0, horizontal ? 0 : -12);
    node.scale = horizontal ? 0.6 : 1;
    if (this.grade < ALTAR) return;
    this.altarflat.active = horizontal;
    this.altar.active = node.active = !horizontal;
  }
}
