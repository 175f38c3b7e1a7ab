/*
 * Writes the heading and the description of one skill level, looked up by skill and level.
 */
import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import { getChineseNumber } from '../../shell/numbers';
import { skillAt } from './skilltexts';

/** What a skill does at one of its levels. */
export class petskilllvdescribe extends Component {
  levellab!: Label;
  describelab!: Label;

  showSkillLvDesitem(skillId: number, level: number): void {
    this.node.active = true;
    // Levels up to 10 are written as Chinese numerals, from 11 on in digits.
    this.levellab.text = getTips('skillleveltips', level > 10 ? level : getChineseNumber(level));
    const row = skillAt(skillId, level);
    // Without a row the label keeps its former text.
    if (row) this.describelab.text = row.current_desc;
  }
}
