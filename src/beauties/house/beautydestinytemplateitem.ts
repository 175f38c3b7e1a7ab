/*
 * Shows one general as an icon with a name below the same cell; the icon is made by the first
 * setGeneralID and reused by later ones, so a cell can be filled again with somebody else.
 */
import type { item } from '../../common/item';
import { getPetName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';

const SCALE = 0.82;

/** One of the generals whom she trusts. */
export class beautydestinytemplateitem extends Component {
  nodeHead!: Node;
  lblName!: Label;
  private head: item | null = null;

  setGeneralID(general: number): void {
    if (!this.head) {
      this.head = createItemIcon(this.nodeHead);
      this.head.node.scale = SCALE;
      this.head.setBgVisible(true);
    }
    this.head.setItem(general);
    this.lblName.text = getPetName(general);
  }
}
