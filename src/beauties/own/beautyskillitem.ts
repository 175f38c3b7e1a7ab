/*
 * Fills one cell with the icon, ring, name and description of a skill. showPanel sets the look for
 * locked or open and stores the id, and loadInfo draws the rest from that stored id, so it needs
 * showPanel to have run before.
 */
import { getNumberValue, getSkillDescribe, getTips } from '../../data/configdata';
import { getBeautySkillSpriteFrame, getSkillName } from '../../data/datamanager';
import { Component, type Label, type Node, type RichText, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';

const [OPEN, LOCKED] = ['#FFFFFF', '#808080'];

/** One of a beauty's two skills in a row: what it does, or what it still waits for. */
export class beautyskillitem extends Component {
  skillicon!: Sprite;
  circlesprite!: Sprite;
  lock!: Node;
  namelab!: Label;
  descrichlab!: RichText;
  conditionlab!: Label;
  skillID = 0;

  showPanel(skill: number, isLocked: boolean): void {
    this.node.active = true;
    this.skillID = skill;
    this.lock.active = this.conditionlab.node.active = isLocked;
    this.skillicon.node.color = isLocked ? LOCKED : OPEN;
    this.conditionlab.text = getTips('needheartgeneral');
    this.loadInfo();
  }
  hidePanel(): void {
    this.node.active = false;
  }

  loadInfo(): void {
    const { skillID } = this;
    // A class of 0 is drawn with the ring of class 1, circle_1.
    const frame = `circle_${getNumberValue('petskillbase', skillID, 'skill_class') || 1}`;
    this.skillicon.picture = getBeautySkillSpriteFrame(getNumberValue('petskillbase', skillID, 'skill_pic'));
    this.circlesprite.picture = resmanager.picture('frame', frame);
    this.namelab.text = getSkillName(skillID);
    // Only the first description is shown; a skill without one leaves the text empty.
    this.descrichlab.text = getSkillDescribe(skillID)[0]?.current_desc ?? '';
  }
}
