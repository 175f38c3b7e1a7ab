/*
 * Switches between two pages: the flights that carry the player's people, fetched anew at each
 * showing, and a search by number. Both pass on the panel's father, which does the actual looking
 * at a kite.
 */
import { getUserDb } from '../../data/userdata';
import type { EditBox, Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { searchKite } from './search';

/** Finds somebody's kite by number, or those that carry the player's own people. */
export class platformaccountquerypanel extends panelbase {
  override bHideClickOut = true;
  pages!: readonly Node[];
  toggles!: readonly Toggle[];
  editBox!: EditBox;
  journeys!: listview;
  lblNoInfo!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    // With no toggle checked the index is -1, which hides the pages and requests nothing.
    this.showInfoPanel(this.toggles.findIndex(({ checked }) => checked));
  }
  private showInfoPanel(index: number): void {
    for (const [i, page] of this.pages.entries()) page.active = i === index;
    if (index === 0) this.reqFlyingKiteJourneyInfo();
  }
  private reqFlyingKiteJourneyInfo(): void {
    ask(cmd.CMD_FLYING_KITE_JOURNEY_INFO, {}, () => {
      // The reply may come after the panel is gone, when its nodes must not be touched.
      if (!this.isValid) return;
      const kites = getUserDb('flyingKiteInfoList') ?? [];
      // Soonest landing first; toSorted leaves the stored list in its own order.
      this.journeys.show(
        kites.toSorted((a, b) => a.iovertime - b.iovertime).map((kite) => ({ kite, harbour: this.father })),
        { at: 0 },
      );
      this.lblNoInfo.active = !kites.length;
    });
  }

  protected override readonly taps: Taps = {
    toggle_AccountTravel: () => this.showInfoPanel(0),
    toggle_FlyGledeQuery: () => this.showInfoPanel(1),
    btnQuery: () => searchKite(this.editBox.text, this.father),
    btnConfirm: () => this.hide(true),
  };
}
