/*
 * Draws one formation of a list and reports taps on it. updateItem sets each property for both
 * outcomes, so nothing lingers when the same item is given another row. A tap decides nothing
 * here: it posts an event that carries the item itself, with its row in auraBase.
 */
import { getTips } from '../../data/configdata';
import { type FormationChoice, getEmbattleFrame } from '../../data/datamanager';
import { postCustomEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../../engine';

const [RED, GREEN, DARK, LIT] = ['#FF411C', '#4EEA6B', '#AAAAAA', '#FFFFFF'];

/** A formation in the list: learned, to be learned, or still unknown. */
export class embattlepanelitem extends Component {
  selectedBG!: Node;
  icon!: Sprite;
  /** On the one that the line-up uses. */
  iconOpened!: Node;
  lblEmbattleName!: Label;
  iconLock!: Node;
  lblLearnStatus!: Label;
  auraBase: FormationChoice | null = null;

  updateItem(_index: number, row: FormationChoice): void {
    this.auraBase = row;
    this.icon.picture = getEmbattleFrame(row.aura_id);
    this.lblEmbattleName.text = row.name;
    this.selectedBG.active = row.isSelected;
    this.iconOpened.active = row.isOpened;
    // Formation '0' counts as learned without a database entry, so it is never locked.
    const learned = row.auraDB !== null || row.aura_id === '0';
    const learnable = (row.itemAmount ?? 0) > 0;
    this.iconLock.active = this.lblLearnStatus.node.active = !learned;
    // The name moves up by 12 while the status label is visible beneath it.
    this.lblEmbattleName.node.y = learned ? 0 : 12;
    this.lblLearnStatus.text = getTips(learnable ? 'can_learn' : 'haventlearn');
    this.lblLearnStatus.node.color = learnable ? GREEN : RED;
    for (const { node } of [this.icon, this.lblEmbattleName]) node.color = learned ? LIT : DARK;
  }
  onClickEvent(): void {
    postCustomEvent(this.node, this, userEvent.clickedEmbattlePanelItem, true);
  }
}
