/*
 * Lists the player's generals who may take a seat on the held kite, best score first. Opening the
 * panel draws the list at once from the data at hand, and again when hearOfTravellers calls back.
 * Each entry carries its score, the coins and the panel's opener, so that a row can ask for
 * confirmation without knowing the panel.
 */
import { getCommConfInt } from '../../data/configdata';
import { getGoldNum, ownGenerals } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { hearOfTravellers } from '../../generals/locks';
import {
  COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  type TGeneralDb,
} from '../../proto';
import { formatLongNum } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { heldKite, isNormal, seatScore } from './kites';
import type { TravelOwner } from './travelmanner';

/** A general who may board, and what he brings. */
export interface TravellerEntry {
  readonly general: TGeneralDb;
  readonly score: number;
  readonly coins: number;
  readonly father: TravelOwner | null;
}

/** Chooses the general who takes the seat. */
export class platformtravelmannerpanel extends panelbase<TravelOwner> {
  override bHideClickOut = true;
  generals!: listview;
  lblJade!: Label;
  lblNoInfo!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.refreshJadeShell();
    this.updateItem();
    // The answer may come after the panel has closed; the isShowing check then leaves the list
    // alone.
    hearOfTravellers(() => this.isShowing() && this.updateItem());
  }
  refreshJadeShell(): void {
    this.lblJade.text = formatLongNum(getGoldNum());
  }
  private updateItem(): void {
    // The bound is inclusive: purple is enough for a normal kite, while the other kind takes gold
    // or better.
    const least = isNormal(heldKite()?.itype ?? 0) ? GENERAL_PURPLE_LVL : GENERAL_GOLD_LVL;
    const coins = getCommConfInt(COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS);
    // Generals already flying are left out. Equal scores are settled by higher quality, then
    // higher level, then lower igeneralinsid, so the order doesn't depend on how ownGenerals lists
    // them.
    const entries = ownGenerals()
      .filter(({ bfly, shqualitylvl }) => !bfly && shqualitylvl >= least)
      .map(
        (general): TravellerEntry => ({
          general,
          score: seatScore(general.shqualitylvl),
          coins,
          father: this.father!,
        }),
      )
      .sort(
        (a, b) =>
          b.score - a.score ||
          b.general.shqualitylvl - a.general.shqualitylvl ||
          b.general.shlvl - a.general.shlvl ||
          a.general.igeneralinsid - b.general.igeneralinsid,
      );
    this.generals.show(entries, { at: 0 });
    this.lblNoInfo.active = !entries.length;
  }
}
