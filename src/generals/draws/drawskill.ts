/*
 * Shows one skill as an icon with a name and opens a tip about it on request. `setItem` has to
 * come first, since `explain` reads the skill stored there; a skill of 0 hides the node and leaves
 * icon and name as they were.
 */
import { getStringValue } from '../../data/configdata';
import { getPetSkillNameDescribe, getSkillName, getSkillPicUrl } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';

/** One of a general's skills with its name; a tap tells what it does. */
export class drawskill extends Component {
  icon!: Sprite;
  lblName!: Label;
  private skill = 0;

  setItem(skill: number): void {
    this.skill = skill;
    this.node.active = skill > 0;
    if (!skill) return;
    const name = getSkillPicUrl(getStringValue('petskillbase', skill, 'skill_pic'));
    this.icon.picture = resmanager.picture('skill', name);
    this.lblName.text = getSkillName(skill);
  }
  explain(): void {
    // The node's origin goes through world space into the canvas's, because the tip is placed
    // there.
    const { x, y } = getCanvas()!.node.toNode(this.node.toWorld({ x: 0, y: 0 }));
    void commpanelmanager.showCommonTipDialogPanel(getCanvas(), x, y + 60, getPetSkillNameDescribe(this.skill));
  }
}
