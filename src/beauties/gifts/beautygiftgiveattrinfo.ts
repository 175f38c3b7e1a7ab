import type { Node } from '../../engine';
import type { TGlamourDb } from '../../proto';
import { capOf, giftOf } from './charms';
import { glamouritem } from './glamouritem';

/** A charm in the list of the gift panel, where its level is shown against what it can reach. */
export class beautygiftgiveattrinfo extends glamouritem {
  nodeSelFrame!: Node;

  get gift(): number {
    return giftOf(this.index);
  }
  protected override levelText(beauty: number, charm?: TGlamourDb | null): string {
    return charm ? `Lv.${charm.shlvl}/${capOf(beauty, this.index, charm)}` : 'Lv.-';
  }
  override setSelected(selected: boolean): void {
    super.setSelected(selected);
    this.nodeSelFrame.active = selected;
  }
}
