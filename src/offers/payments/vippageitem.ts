/*
 * Fills one page of the VIP levels: the level's badge, a mark for players below it, the awards and
 * the list of privileges. Each call of updateItem works the page out again from its row, and looks
 * up the level's sale, the server time and the player's VIP afresh. Awards and privileges share
 * one count of lines, so their row numbers run on without a gap.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getKpiActiveCF, getKpiActiveDB, getServerTime, getVip } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import { KPI_ACTIVE_VIP_ODDS_ITEM, type TVipPrivilegeCF } from '../../proto';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { VipAward, vipawarditem } from './vipawarditem';
import type { vipitem } from './vipitem';

/** The bag that is sold to players of a VIP level. */
function offerOf(level: number): VipAward['offer'] {
  const sale = getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_VIP_ODDS_ITEM);
  const now = getServerTime();
  if (!sale || now < sale.ibegintime || now > sale.iendtime) return undefined;
  // Without a bag for this level the place is -1, the gift is undefined, and so is the whole
  // offer.
  const place = sale.vgift.findIndex(({ iflag }) => iflag === level);
  const gift = sale.vgift[place];
  // The mere presence of the level as a key marks the bag as bought, whatever its value.
  return gift && { gift, place, isBought: level in (getKpiActiveDB(KPI_ACTIVE_VIP_ODDS_ITEM)?.mrecord ?? {}) };
}

/** A VIP level: what it gives once, and what it allows for good. */
export class vippageitem extends Component {
  index = 0;
  title!: vipitem;
  /** Tells that the player isn't there yet. */
  nonprivileged!: Node;
  awards!: vipawarditem[];
  lines!: scrollview;

  updateItem(index: number, row: TVipPrivilegeCF | null): void {
    this.index = index;
    if (!row) return;
    const { iviplvl: level, ivipawardid, ivipawardnums, vmonthaward, svipdesc } = row;
    const extra = vmonthaward[0];
    const offer = offerOf(level);
    // The order is fixed, and a missing kind leaves no gap: without an offer the extra award moves
    // up to second place.
    const shown: VipAward[] = [
      ...(ivipawardnums ? [{ level, award: { id: ivipawardid } }] : []),
      ...(offer ? [{ level, offer }] : []),
      ...(extra?.iawardnums ? [{ level, extra: { id: extra.iawardid, count: extra.iawardnums } }] : []),
    ];
    this.title.setVipData(level);
    this.nonprivileged.active = getVip() < level;
    for (const [i, award] of this.awards.entries()) {
      award.node.active = shown[i] !== undefined;
      if (shown[i]) award.setData(shown[i], i + 1);
    }
    const privileges = extra ? svipdesc.split('\n').filter(Boolean) : [];
    // Counting goes on after the awards: with two of them the first privilege is row 3, an odd one
    // and so dark.
    this.lines.show(privileges.map((text, i) => ({ text, row: shown.length + i + 1 })));
  }
}
