import { getStringValue } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';

/** Her story, as far as the player's dates with her have told it. */
export class fettertotal extends Component {
  lblTitle!: Label;
  lblContent!: Label[];
  /** The sheets on which the parts stand. */
  sheets!: Node[];

  show(beauty: number): void {
    this.node.active = true;
    const own = getBeautyDb(beauty);
    if (!own) return;
    this.lblTitle.text = getStringValue('beautybase', beauty, 'title');
    const parts = getStringValue('beautybase', beauty, 'summary').split('|').filter(Boolean);
    for (const [i, sheet] of this.sheets.entries()) {
      sheet.active = i <= own.shlvup && i < parts.length;
      this.lblContent[i].text = parts[i] ?? '';
    }
  }
}
