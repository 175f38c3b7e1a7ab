import type { item } from '../../common/item';
import { setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getGiftMsgCF, getTips } from '../../data/configdata';
import type { Label, Node, RichText } from '../../engine';
import {
  COMMCONF_FLYING_KITE_LUXURY_PERFECT_OVER_FLY_SHOP_NUMS,
  COMMCONF_FLYING_KITE_NORMAL_PERFECT_OVER_FLY_SHOP_NUMS,
  type TFlyingKiteInfo,
  type TFlyingKitePlayer,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { gain, heldKite, onDark, treasures } from './kites';

/** By kind: seats up to which the flight counts as failed, and those of a perfect one with what it brings. */
const outcomes = [
  { failed: 3, perfect: 10, bonus: COMMCONF_FLYING_KITE_NORMAL_PERFECT_OVER_FLY_SHOP_NUMS },
  { failed: 10, perfect: 50, bonus: COMMCONF_FLYING_KITE_LUXURY_PERFECT_OVER_FLY_SHOP_NUMS },
] as const;

export interface Companion {
  readonly snick: string;
  readonly score: number;
}

/** One line for everybody aboard, with what all of their generals have brought. */
function companionsOf(seats: readonly TFlyingKitePlayer[]): Companion[] {
  const rows = new Map<string, { snick: string; score: number; iseattype: number }>();
  for (const { snick, iaddscore, iseattype } of seats) {
    const row = rows.get(snick);
    if (row) row.score += iaddscore;
    else rows.set(snick, { snick, score: iaddscore, iseattype });
  }
  return [...rows.values()].sort((a, b) => a.iseattype - b.iseattype);
}

/** The player's kite has landed: how it went, what it brought, and who was aboard. */
export class travelplayawardpanel extends panelbase {
  override bHideClickOut = true;
  /** Shown for a kite without a free seat. */
  perfect!: Node;
  lblBonus!: RichText;
  lblPeople!: Label;
  lblCoins!: RichText;
  lblScore!: RichText;
  lblNoInfo!: Node;
  companions!: listview;
  lblChests!: Label;
  cells!: readonly item[];

  override show(father: PanelOwner | null): void {
    super.show(father);
    const kite = heldKite();
    if (kite) this.tell(kite);
  }
  private tell(kite: TFlyingKiteInfo): void {
    const seats = Object.values(kite.mplayer);
    const outcome = outcomes[kite.itype];
    const perfect = seats.length === outcome?.perfect;
    if (outcome) setPanelTitle(this.node, getTips(seats.length <= outcome.failed ? 'assassinationfailed' : 'travelplayaward'));
    this.perfect.active = perfect;
    if (perfect) this.lblBonus.text = onDark(`+${getCommConfInt(outcome.bonus)}`);
    this.lblPeople.text = `（${getTips('thereareXpeopleonthistrip', seats.length)}）`;
    this.lblCoins.text = `${getTips('rewardsactioncoinstitle')} ${gain(kite.igamescore)}`;
    this.lblScore.text = `${getTips('travelplayscore')} ${gain(kite.igamegrade)}`;
    this.companions.show(companionsOf(seats), { at: 0 });
    this.lblNoInfo.active = !seats.length;
    this.showChests(kite.itotalscore);
  }
  /** What lay in the chests on the way, each thing once. */
  private showChests(score: number): void {
    const reached = treasures().filter(({ threshold }) => threshold <= score);
    const things = new Map<number, number>();
    for (const { iid, ivalue } of reached.flatMap(({ gift }) => getGiftMsgCF(gift)?.vaward ?? []))
      things.set(iid, (things.get(iid) ?? 0) + ivalue);
    this.lblChests.node.active = things.size > 0;
    for (const [i, cell] of this.cells.entries()) {
      const [id, count] = [...things][i] ?? [];
      cell.node.active = id !== undefined;
      if (id) cell.setItem(id, count);
    }
  }
}
