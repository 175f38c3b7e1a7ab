/*
 * Shows two generals by icon and name, each put in through the same helper, with a sentence about
 * fighting together. That sentence names just the user, so setUserGeneralID writes it and the
 * supporter can be set before or after.
 */
import { getTips } from '../../data/configdata';
import { getPetName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';

const SCALE = 0.75;

/** The two generals who fight together in a skill that both know. */
export class petskillconverging extends Component {
  usernode!: Node;
  supporternode!: Node;
  usernamelab!: Label;
  supporternamelab!: Label;
  describelab!: Label;

  setUserGeneralID(general: number): void {
    this.put(this.usernode, this.usernamelab, general);
    this.describelab.text = getTips('2peoplefighttogetherSuseskill', getPetName(general));
  }
  setSupporterGeneralID(general: number): void {
    this.put(this.supporternode, this.supporternamelab, general);
  }
  private put(holder: Node, name: Label, general: number): void {
    // Clears the former icon, so setting another general replaces it instead of stacking a second
    // one.
    holder.destroyAllChildren();
    const cell = createItemIcon(holder);
    cell.node.scale = SCALE;
    cell.setItem(general);
    cell.setBgVisible(true);
    name.text = getPetName(general);
  }
}
