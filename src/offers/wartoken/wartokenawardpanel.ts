/*
 * Sums up what the season's levels give on the chosen track, and how much of each thing the player
 * has claimed. Opening the panel or tapping a toggle runs loadInfo, which reads the pass afresh
 * and refills the list from its start. Tab 0 is everybody's track and tab 1 the paid one.
 */
import type { AwardEntry } from '../../data/datamanager';
import type { Node, Toggle } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { freeAwards, premiumAwards, readPass, totalOf } from './pass';

/** One thing: all of it that the season gives, and what the player has. */
export interface SeasonAward extends AwardEntry {
  readonly taken: number;
}

/** Everything that a season of the night watch gives, thing by thing. */
export class wartokenawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  /** Everybody's, and those of the paid track. */
  toggles!: readonly Toggle[];
  list!: listview;
  jinjiebtn!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo(0);
  }
  private loadInfo(tab: number): void {
    this.toggles[tab].checked = true;
    const { rows, mine, isPremium } = readPass();
    this.jinjiebtn.active = !isPremium;
    const awardsOf = tab ? premiumAwards : freeAwards;
    const claimed = (tab ? mine?.mpremiumaward : mine?.maward) ?? {};
    // The claimed record is keyed by level, so a level counts as soon as its key is there,
    // whatever the value. If a thing totals 15 over all levels and 10 over the claimed ones, its
    // row shows 10 of 15; a thing not claimed yet falls back to 0.
    const taken = new Map(
      totalOf(
        rows.filter(({ ilvl }) => ilvl in claimed),
        awardsOf,
      ).map(({ id, num }) => [id, num]),
    );
    this.list.show(
      totalOf(rows, awardsOf).map((award): SeasonAward => ({ ...award, taken: taken.get(award.id) ?? 0 })),
      { at: 0 },
    );
  }

  protected override readonly taps: Taps = {
    toggle1: () => this.loadInfo(0),
    toggle2: () => this.loadInfo(1),
    jinjiebtn: () => {
      this.hide();
      void commpanelmanager.showWarTokenUpgradeLvPanel(getCurrentSceneScript());
    },
  };
}
