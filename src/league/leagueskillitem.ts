/*
 * Draws one skill in the list of the skill panel: its picture, its level out of the present cap,
 * and its gain at that level.
 */
import { getPetSkillNameDescribe, getSkillName } from '../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../engine';
import { capOfSkills, percent, rowOfSkill } from './skills';

interface SkillEntry {
  readonly id: number;
  readonly level: number;
  readonly isChosen: boolean;
}

/** A board on the martial wall: what it teaches, and how far the player has come. */
export class leagueskillitem extends Component {
  bg!: Sprite;
  boards!: readonly [other: Picture, chosen: Picture];
  icon!: Sprite;
  icons!: { readonly [skill: number]: Picture };
  lblName!: Label;
  lblLevel!: Label;
  lblGain!: Label;
  /**
   * Read by leagueskillpanel to find out which skill was tapped.
   */
  id = 0;

  updateItem(_index: number, { id, level, isChosen }: SkillEntry): void {
    this.id = id;
    // False becomes 0 and true 1, matching the order of boards.
    this.bg.picture = this.boards[Number(isChosen)];
    this.icon.picture = this.icons[id];
    this.lblName.text = getSkillName(id);
    this.lblLevel.text = `(${level}/${capOfSkills()})`;
    // Without a row for this level, percent is given undefined.
    this.lblGain.text = getPetSkillNameDescribe(id) + percent(rowOfSkill(id, level)?.can_val);
  }
}
