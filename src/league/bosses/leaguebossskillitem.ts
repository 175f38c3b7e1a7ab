import { getPetSkillClass, getSkillName } from '../../data/datamanager';
import { Component, type Label, type RichText, type Sprite } from '../../engine';
import { skillAt, skillPicture } from '../../generals/growth/skilltexts';

/** By the skill's class, from white to gold. */
const colours = ['#FFFFFF', '#5BA741', '#2D5292', '#742E92', '#FFD452'];

export interface BossSkill {
  readonly id: number;
  readonly level: number;
}

/** One skill of a guardian: its picture, its name, and what it does. */
export class leaguebossskillitem extends Component {
  icon!: Sprite;
  lblName!: Label;
  text!: RichText;

  updateItem(_index: number, { id, level }: BossSkill): void {
    this.icon.picture = skillPicture(id);
    this.lblName.text = getSkillName(id);
    this.lblName.node.color = colours[Math.min(5, Math.max(1, getPetSkillClass(id))) - 1];
    const row = skillAt(id, level);
    if (row) this.text.text = row.current_desc;
  }
}
