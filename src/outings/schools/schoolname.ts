import { getStringValue } from '../../data/configdata';
import { getSchoolColorByLv, getSchoolPrestigeLevel, getSchoolPrestigeTips } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';

/** The board below a school: its name, and what they call the player there. */
export class schoolname extends Component {
  namelab!: Label;
  levelnode!: Node;
  lvlab!: Label;

  setData(school: number): void {
    this.namelab.text = getStringValue('schoolbase', school, 'sect_name');
    const level = getSchoolPrestigeLevel(school);
    this.levelnode.active = level > 0;
    if (!level) return;
    this.lvlab.text = getSchoolPrestigeTips(level);
    this.lvlab.node.color = getSchoolColorByLv(level + 1);
  }
}
