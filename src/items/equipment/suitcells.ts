import { getEquipPicUrl } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { SuitEntry } from './equiplist';

const [LIT, DARK] = ['#FFFFFF', '#CDC2AC'];

/** What both lists of suits have in common: a suit of which nothing lies in store can't be chosen. */
export abstract class suitcell extends Component {
  background!: Sprite;
  lblName!: Label;
  lblCount!: Label;
  counttag!: Sprite;
  /** With pieces, and without. */
  tagFrames: readonly Picture[] = [];
  icon!: Sprite;

  index = -1;
  protected entry: SuitEntry | null = null;

  updateItem(index: number, entry: SuitEntry): void {
    this.index = index;
    this.entry = entry;
    this.lblName.text = entry.name;
    this.lblCount.text = String(entry.ownNum);
    this.updateCanBeSelect();
    // The second piece of a suit is its coat.
    const coat = entry.equips.split('|')[1];
    this.icon.node.active = Boolean(coat);
    if (coat) this.icon.picture = resmanager.picture('equip', getEquipPicUrl(coat));
  }
  isCanBeSelect(): boolean {
    return (this.entry?.ownNum ?? 0) > 0;
  }
  updateCanBeSelect(): void {
    const hasSome = this.isCanBeSelect();
    this.background.node.color = this.icon.node.color = hasSome ? LIT : DARK;
    this.counttag.picture = this.tagFrames[hasSome ? 0 : 1];
  }
  onTap(): void {
    if (this.entry && this.isCanBeSelect()) this.entry.callfn(this.entry);
  }
}
