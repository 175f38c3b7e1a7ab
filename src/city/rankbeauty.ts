import type { item } from '../common/item';
import { getTips } from '../data/configdata';
import { getTodayBeautyCharmRankBeautyID } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node, stage } from '../engine';
import { createItemIcon } from '../shell/factories';

/** On the entrance of the race: the beauty whose charm is measured today. */
export class rankbeauty extends Component {
  slot!: Node;
  lblBeauty!: Label;

  private icon: item | null = null;
  private shown = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }
  private refresh(): void {
    const beauty = getTodayBeautyCharmRankBeautyID();
    if (beauty === this.shown) return;
    this.shown = beauty;
    // On a phone it would lie on the medal below.
    this.lblBeauty.text = beauty > 0 && !stage.isSmall ? getTips('officeriwantit') : '';
    if (beauty > 0) {
      this.icon ??= createItemIcon(this.slot);
      this.icon.node.scale = 0.425;
      this.icon.setCanClickShowDetail(false);
      this.icon.setItem(beauty);
    }
    if (this.icon) this.icon.node.active = beauty > 0;
  }
}
