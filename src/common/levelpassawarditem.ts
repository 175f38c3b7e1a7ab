/*
 * Draws a milestone as a row of award cells, with a title and a button whose words and state
 * follow its status. showAwards fills the cells and stands apart from the row's class, so that
 * other components can use it on their own nodes. A tap goes back to whoever supplied the entry.
 */
import { getTips } from '../data/configdata';
import { type Button, Component, type Label, type Node } from '../engine';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER } from '../proto';
import { createItemIcon } from '../shell/factories';
import { setButtonString } from '../shell/nodes';
import type { item } from './item';
import type { Milestone } from './milestones';

const SIDE = 70;

/** Shows awards side by side, one cell each; those of a taken milestone are ticked. */
export function showAwards(parent: Node, { awardArray, status }: Pick<Milestone, 'awardArray' | 'status'>): readonly item[] {
  // Cells are added but not removed, so a parent can be filled again and again: with five cells
  // and three awards, the last two are hidden below and only the first three returned.
  while (parent.children.length < awardArray.length) createItemIcon(parent);
  const cells = parent.children.map((child) => child.getComponent<item>('item')!);
  for (const [i, cell] of cells.entries()) {
    const award = awardArray[i];
    cell.node.active = Boolean(award);
    if (!award) continue;
    cell.setSize(SIDE);
    cell.setBgVisible(true);
    cell.setItem(award.id, award.num);
    cell.showSelectStatusNode(status === TASK_STATUS_OVER);
  }
  return cells.slice(0, awardArray.length);
}

/** A milestone with its awards, and the button that takes them. */
export class levelpassawarditem extends Component {
  lblTitle!: Label;
  nodeItems!: Node;
  btnGet!: Button;
  /** Given with each milestone. */
  private entry: (Milestone & { readonly callfn: (taskid: number, status: number) => void }) | null = null;

  updateItem(_index: number, entry: NonNullable<levelpassawarditem['entry']>): void {
    this.entry = entry;
    this.lblTitle.text = entry.title;
    showAwards(this.nodeItems, entry);
    setButtonString(this.btnGet, getTips(entry.status === TASK_STATUS_OVER ? 'alreadyreceive' : 'othergetlab'));
    // An unfinished milestone reads the same as one that waits, but can't be pressed.
    this.btnGet.interactable = entry.status === TASK_STATUS_COMPLETED;
  }
  onBtnClick(): void {
    if (this.entry) this.entry.callfn(this.entry.taskid, this.entry.status);
  }
}
