/*
 * Fills one zone cell with the player's nick, head and VIP badge, all read from a single hot-data
 * card. The nick is set at once, while the head waits for the 'item' prefab and the badge for a
 * prefab of its own, so both callbacks first check that the cell still exists. Head and badge are
 * made once and reused when the cell gets another card.
 */
import type { playerhead } from '../common/playerhead';
import type { Label, Node } from '../engine';
import type { vipitem } from '../offers/payments/vipitem';
import { HOT_DATA_NICK, HOT_DATA_VIP_LEVEL, type THotDataInfo } from '../proto';
import { createPlayerHead } from '../shell/factories';
import { resmanager } from '../shell/resmanager';
import { zonecell } from './zonecell';

/** A zone in which the player has a role, with his face there. */
export class myserveritem extends zonecell {
  headimagenode!: Node;
  namelab!: Label;
  private head: playerhead | null = null;
  private badge: vipitem | null = null;

  setData(card: THotDataInfo): void {
    this.showZone(card.izoneid);
    this.namelab.text = card.mhotdata[HOT_DATA_NICK] ?? '';
    resmanager.getPrefabCacheAsyn('item', 1, () => {
      if (this.isValid) this.showHead(card);
    });
  }

  updateItem(_index: number, card: THotDataInfo): void {
    this.setData(card);
  }

  private showHead(card: THotDataInfo): void {
    this.head ??= createPlayerHead(this.headimagenode, 0, 0);
    this.head.setBgVisible(true);
    this.head.createByServerData(card);
    this.showVip(card.mhotdata[HOT_DATA_VIP_LEVEL]);
  }
  private showVip(level: string | undefined): void {
    // The badge may be left from the card before, so a card without a VIP level has to hide it.
    if (this.badge) this.badge.node.active = level !== undefined;
    if (level === undefined) return;
    if (this.badge) return this.badge.setVipData(Number(level));
    resmanager.loadPrefabAsyn('vip/vipitem', (prefab) => {
      if (!this.isValid || this.badge) return;
      this.badge = prefab().getComponent<vipitem>('vipitem');
      if (!this.badge) return;
      this.head?.node.addChild(this.badge.node);
      this.badge.node.setPosition(35, 36).scale = 0.5;
      this.badge.setVipData(Number(level));
    });
  }
}
